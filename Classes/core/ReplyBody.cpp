#include "core/ReplyBody.h"

#include <utility>

namespace
{
/// The body that lacks its kept part. One at most: to keep another changes the store.
ReplyBody* lender = nullptr;
} // namespace

ReplyBody::~ReplyBody()
{
    if (lender == this)
        lender = nullptr;
}

JsonView ReplyBody::view()
{
    if (lender == this)
        takeBack();
    mViewed = true;
    return mJson;
}

void ReplyBody::keep(Part part, const std::string& key)
{
    Json::Value& place = storeTree()[key];
    const JsonView kept = part == Part::Whole ? JsonView(mJson) : JsonView(mJson).at("data");
    if (mViewed || !kept.exists()) {
        place = kept.json();
        return;
    }
    mGap = part == Part::Whole ? &mJson : &mJson["data"];
    place = std::exchange(*mGap, {});
    mKept = &place;
    mKey = key;
    lender = this;
}

void ReplyBody::beforeStoreChanges()
{
    if (lender)
        lender->takeBack();
}

void ReplyBody::beforeStoreChangesAt(const std::string& path)
{
    if (lender && path.starts_with(lender->mKey))
        lender->takeBack();
}

void ReplyBody::takeBack()
{
    *mGap = *mKept;
    lender = nullptr;
}
