#pragma once

#include "core/Store.h"

#include <string>

/// The JSON of a reply. What is kept moves into the state store, and is copied only when the two could be told apart:
/// when the reply is read, before or after, or the store may change at its key while the reply lives.
class ReplyBody
{
public:
    enum class Part { Payload, Whole };

    explicit ReplyBody(Json::Value json = {}) : mJson(std::move(json)) {}
    ReplyBody(const ReplyBody&) = delete;
    ~ReplyBody();

    /// The body as it came; no view of it ever points into the store.
    JsonView view();
    /// No view that was handed out is in use any more.
    void forgetViews() { mViewed = false; }
    void keep(Part part, const std::string& key);

    /// Gives the reply that has just been kept a copy of its own.
    static void beforeStoreChanges();
    /// The same, if that path leads to what it has kept.
    static void beforeStoreChangesAt(const std::string& path);

private:
    void takeBack();

    Json::Value mJson;
    bool mViewed = false;
    Json::Value* mGap = nullptr;        // where in `mJson` the kept part was
    const Json::Value* mKept = nullptr; // where in the store it is
    std::string mKey;                   // and under which name
};

/// The store's tree for a change at that path and nowhere else.
Json::Value& storeTreeToChange(const std::string& path);
