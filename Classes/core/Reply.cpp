#include "core/Reply.h"

#include "core/ReplyBody.h"

Reply::Reply() : mBody(std::make_shared<ReplyBody>()) {}

JsonView Reply::data() const
{
    return body().at("data");
}

JsonView Reply::operator()(const std::string& path) const
{
    return data()(path);
}

JsonView Reply::body() const
{
    return mBody->view();
}

void Reply::keepAs(const std::string& key) const
{
    if (!key.empty())
        mBody->keep(ReplyBody::Part::Payload, key);
}

void Reply::keepWhole() const
{
    if (!mId.empty())
        mBody->keep(ReplyBody::Part::Whole, mId);
}

Reply Reply::made(Json::Value body)
{
    Reply reply;
    const JsonView view = body;
    // Only texts count: a code that is a number is no success.
    reply.mId = view.at("rc").isText() ? view.at("rc").text() : "";
    reply.mError = view.at("err").isText() ? view.at("err").text() : "";
    reply.mAccepted = true;
    reply.mBody = std::make_shared<ReplyBody>(std::move(body));
    return reply;
}
