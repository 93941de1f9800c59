#pragma once

#include "bases/ListCell.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "store/Catalogue.h"

#include <array>

/// Shows the packages of one kind in turn; a touch opens their list.
class VeskMarketPackageBannerOne : public ListCell
{
public:
    /// Makes the banner of this list's category; null when that offers nothing.
    static VeskMarketPackageBannerOne* make(int list);

    /// -1 when it holds no such package.
    int getPackageIndex(int code) const;
    void openList();

    void bind(Binder& layout) override;
    void timelineEnded(const std::string& name) override;

protected:
    void fill() override;

private:
    const Offer& current() const { return mPackages[mIndex]; }
    std::vector<std::string> contentIcons() const;
    void updateData();
    void showPrice();
    void showContents();
    void showTime(int);
    void goNextBanner(float dt);
    void onBackButtonClicked();

    int mList = 0;
    std::vector<Offer> mPackages;
    size_t mIndex = 0;
    StoredClock mClock;

    Ref<Button> mBackButton;
    Ref<Label> mTab, mName, mText, mTimeLeft, mTimeLeftBM, mCrystalNum, mCrystalNumBM, mBonusNum, mSalePrice,
        mShowPrice;
    Ref<Sprite> mPackBG, mPackDeco, mBannerImg, mBuyType;
    Ref<Node> mTimeNode, mBonusNode, mCrystalNode, mSlots;
    std::array<Ref<Sprite>, 8> mItemImg;
};
