#pragma once

#include "core/Store.h"

#include <string>

/// The JSON of a reply. What is kept moves into the state store, at the reply's end or when the store is asked for it.
/// The copy is made only when the two could be told apart: when both are read, or the store may change while the reply
/// lives.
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

    /// Puts what has just been kept into the store, if that path leads to it.
    static void beforeStoreIsReadAt(const std::string& path);
    /// Gives the reply that has just been kept a copy of its own.
    static void beforeStoreChanges();
    /// The same, if that path leads to what it has kept.
    static void beforeStoreChangesAt(const std::string& path);

private:
    void give();
    void takeBack();

    Json::Value mJson;
    bool mViewed = false;
    Json::Value* mGap = nullptr;        // where in `mJson` the kept part is or was
    const Json::Value* mKept = nullptr; // where in the store it is
    std::string mKey;                   // and under which name
};

/// The store's tree for a change at that path and nowhere else.
Json::Value& storeTreeToChange(const std::string& path);
/// The tree as it lies there.
Json::Value& bareStoreTree();
