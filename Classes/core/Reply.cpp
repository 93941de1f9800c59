/*
 * Reads the payload, which lies under "data" in the body, copies it or the whole body into the
 * state store unless the name is empty, and builds replies without a transfer.
 */
#include "core/Reply.h"

JsonView Reply::data() const
{
    return body().at("data");
}

JsonView Reply::operator()(const std::string& path) const
{
    return data()(path);
}

void Reply::keepAs(const std::string& key) const
{
    if (!key.empty())
        storeTree()[key] = data().json();
}

void Reply::keepWhole() const
{
    if (!mId.empty())
        storeTree()[mId] = body().json();
}

Reply Reply::made(Json::Value body)
{
    Reply reply;
    const JsonView view = body;
    // Only texts count: a code that is a number is no success.
    reply.mId = view.at("rc").isText() ? view.at("rc").text() : "";
    reply.mError = view.at("err").isText() ? view.at("err").text() : "";
    // is() needs this flag. mRequest stays empty, so isAnswer() is false for such a reply.
    reply.mAccepted = true;
    reply.mBody = std::make_shared<Json::Value>(std::move(body));
    return reply;
}
