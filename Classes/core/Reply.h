#pragma once

#include "core/Store.h"

#include <memory>
#include <string>

/// A server's answer, after its common part has been handled. It reaches the handler also when it was refused.
class Reply
{
public:
    /// That id and success: a refused reply never looks done.
    bool is(const std::string& id) const { return mAccepted && isSuccess() && mId == id; }
    /// True for the successful answer to the request that was sent: "C16000" for "A16000".
    bool isAnswer() const { return !mRequest.empty() && is("C" + mRequest.substr(1)); }
    /// "153" is a success that also tells of the test server.
    bool isSuccess() const { return mError == "100" || mError == "153"; }
    /// None has come, or none that can be read: the server may have done what was asked, or not.
    bool isLost() const { return mError.empty(); }
    /// The transfer went well, the body was readable and no error dialog has taken over.
    bool isAccepted() const { return mAccepted; }
    const std::string& id() const { return mId; }
    const std::string& error() const { return mError; }
    const std::string& request() const { return mRequest; }

    /// The payload, and its members: reply("price").number().
    JsonView data() const;
    JsonView operator()(const std::string& path) const;
    JsonView body() const { return *mBody; }

    /// Copies the payload into the state store, under the reply's id or another name.
    void keep() const { keepAs(mId); }
    void keepAs(const std::string& key) const;
    /// Copies the whole body, envelope included.
    void keepWhole() const;

    /// For tests and code that replays a reply.
    static Reply made(Json::Value body);

private:
    friend class HttpGet;
    std::shared_ptr<const Json::Value> mBody = std::make_shared<Json::Value>();
    std::string mId, mError, mRequest;
    bool mAccepted = false;
};
