#include "core/ReplyBody.h"

#include <utility>

namespace
{
/// The body whose kept part is still to go into the store, and the one that lacks it since. One of them at most: to
/// keep another changes the store.
ReplyBody *keeper = nullptr, *lender = nullptr;
} // namespace

ReplyBody::~ReplyBody()
{
    forgetViews();
    if (keeper == this)
        give();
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
    if (!kept.exists()) {
        place = {};
        return;
    }
    mGap = part == Part::Whole ? &mJson : &mJson["data"];
    mKey = key;
    keeper = this;
}

void ReplyBody::give()
{
    keeper = nullptr;
    Json::Value& place = bareStoreTree()[mKey];
    if (mViewed) {
        place = *mGap;
        return;
    }
    place = std::exchange(*mGap, {});
    mKept = &place;
    lender = this;
}

void ReplyBody::beforeStoreIsReadAt(const std::string& path)
{
    if (keeper && path.starts_with(keeper->mKey))
        keeper->give();
}

void ReplyBody::beforeStoreChanges()
{
    if (keeper)
        keeper->give();
    if (lender)
        lender->takeBack();
}

void ReplyBody::beforeStoreChangesAt(const std::string& path)
{
    beforeStoreIsReadAt(path);
    if (lender && path.starts_with(lender->mKey))
        lender->takeBack();
}

void ReplyBody::takeBack()
{
    *mGap = *mKept;
    lender = nullptr;
}
