#include "core/Reply.h"

Reply::Reply() : mBody(std::make_shared<Json::Value>()) {}

void Reply::keepAs(const std::string& key) const
{
    if (!key.empty())
        storeTree()[key] = data().json();
}

void Reply::keepWhole() const
{
    if (!mId.empty())
        storeTree()[mId] = *mBody;
}

Reply Reply::made(Json::Value body)
{
    Reply reply;
    *reply.mBody = std::move(body);
    const JsonView view = reply.body();
    // Only texts count: a code that is a number is no success.
    reply.mId = view.at("rc").isText() ? view.at("rc").text() : "";
    reply.mError = view.at("err").isText() ? view.at("err").text() : "";
    reply.mAccepted = true;
    return reply;
}
