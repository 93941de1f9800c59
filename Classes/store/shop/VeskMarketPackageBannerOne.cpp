/*
 * Shows the packages of one list in turn on a single banner. make() loads the offers and fill()
 * starts the timer and the clock; from then on the timelines lead. The timer plays "hide", its end
 * moves mIndex on, refills the labels and plays "show", and the end of that gives the button back.
 * Everything on display is read through current(), so mPackages must not be empty once the banner
 * is filled.
 */
#include "store/shop/VeskMarketPackageBannerOne.h"

#include "core/Calendar.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "kv/KvTween.h"
#include "store/ItemSlots.h"
#include "store/Showpieces.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/shop/VeskMarketScene.h"

namespace
{
constexpr size_t kMostPackages = 50, kSlotsInARow = 4;
constexpr float kSlotWidth = 50;
/// Each banner takes a little longer by chance, so that they drift apart.
constexpr float kTurnSeconds = 10, kDriftSeconds = 0.1f;
// Indexed by the list minus kBeginnerBanner, so the order must follow the banner categories. A
// further category needs its title here, or the index runs past the end.
constexpr const char* kTitles[] = {"pack_beginner", "pack_starter", "pack_today", "pack_level"};
} // namespace

// Null means either that the list has no offers or that the layout could not be read; callers skip
// both alike. The list must be one of the banner categories, since the title index is not checked.
VeskMarketPackageBannerOne* VeskMarketPackageBannerOne::make(int list)
{
    // The banner keeps its own vector, so later changes to the offers reach it only when a new
    // banner is made.
    std::vector<Offer> packages = offersOf(list);
    auto* banner =
        packages.empty() ? nullptr : readLayout<VeskMarketPackageBannerOne>("ccb/VeskMarketPackageBannerOne");
    if (!banner)
        return nullptr;
    packages.resize(std::min(packages.size(), kMostPackages));
    // The end is looked up once for each package, so that every tick of the clock only has to work
    // out the difference.
    for (Offer& package : packages)
        package.ends = eventEndOf(package.product);
    banner->mList = list;
    banner->mPackages = std::move(packages);
    setText(banner->mTab, term(kTitles[list - category::kBeginnerBanner]));
    return banner;
}

void VeskMarketPackageBannerOne::bind(Binder& layout)
{
    BIND(layout, mBackButton, mTab, mPackBG, mPackDeco, mBannerImg, mName, mText, mTimeNode, mTimeLeft, mBonusNode,
         mBonusNum, mCrystalNode, mCrystalNumBM, mBuyType, mSalePrice, mShowPrice);
    // Not every banner layout needs to have these three.
    BIND_OPTIONAL(layout, mTimeLeftBM, mCrystalNum, mSlots);
    layout.members("mItemImg%d", mItemImg);
    layout.button("onBackButtonClicked", this, &VeskMarketPackageBannerOne::onBackButtonClicked);
}

// When a code occurs twice, the index of the first one is returned.
int VeskMarketPackageBannerOne::getPackageIndex(int code) const
{
    for (size_t index = 0; index < mPackages.size(); ++index)
        if (mPackages[index].code() == code)
            return static_cast<int>(index);
    return -1;
}

// --- Taking turns ---

void VeskMarketPackageBannerOne::fill()
{
    // Without a package neither the timer nor the clock may start, since both lead to current().
    if (mPackages.empty())
        return;
    // The button stays off until "show" has ended, so a touch cannot open a list while the banner
    // is still moving.
    setEnabled(mBackButton, false);
    schedule(&VeskMarketPackageBannerOne::goNextBanner, kTurnSeconds + KvTween::random() * kDriftSeconds);
    mClock.watch(kServerTime, {this, &VeskMarketPackageBannerOne::showTime});
    updateData();
    runTimeline("show");
}

void VeskMarketPackageBannerOne::goNextBanner(float)
{
    // A single package stays where it is. Returning before the button is switched off matters,
    // because no "show" would follow to switch it on again.
    if (mPackages.size() < 2)
        return;
    setEnabled(mBackButton, false);
    runTimeline("hide");
}

void VeskMarketPackageBannerOne::timelineEnded(const std::string& name)
{
    if (name == "hide") {
        // The content changes between the two timelines, while the banner is hidden. With three
        // packages index 2 is followed by (2 + 1) % 3 = 0, the first one again.
        mIndex = (mIndex + 1) % mPackages.size();
        updateData();
        runTimeline("show");
    } else if (name == "show") {
        setEnabled(mBackButton, true);
    }
}

// --- The package that is shown ---

void VeskMarketPackageBannerOne::updateData()
{
    setText(mName, current().field("sub_name"));
    setText(mText, current().field("sub_text"));
    showPackagePictures(current(), mPackBG, mPackDeco, mBannerImg);
    showPrice();
    // Called directly so that the new package does not wear the time of the last one until the
    // clock's next call. The argument is not used.
    showTime(0);
    showContents();
}

// Crystal packs cost money and show the show_price field with their crystals and bonus; other
// packages show sale_price beside mBuyType. Both price labels are always filled and only their
// visibility chooses. A bonus of 20 reads "+20%", and one of 0 hides its node.
void VeskMarketPackageBannerOne::showPrice()
{
    const bool forMoney = isCrystalPack(current().code());
    const DataText crystals = current().field("amount"), bonus = current().field("amount_effect");
    setShown(mBuyType, !forMoney);
    setShown(mSalePrice, !forMoney);
    setText(mSalePrice, current().field("sale_price"));
    setShown(mShowPrice, forMoney);
    setText(mShowPrice, current().field("show_price"));
    setShown(mCrystalNode, forMoney && crystals.number() > 0);
    setText(mCrystalNum, crystals);
    setText(mCrystalNumBM, crystals);
    setShown(mBonusNode, forMoney && bonus.number() > 0);
    setText(mBonusNum, "+" + bonus + "%");
}

void VeskMarketPackageBannerOne::showTime(int)
{
    // A negative rest hides the time and empties both labels, while 0 is still shown.
    const int64_t left = secondsUntil(current().ends);
    setShown(mTimeNode, left >= 0);
    const std::string time = left >= 0 ? time_format(left) : "";
    setText(mTimeLeft, time);
    setText(mTimeLeftBM, time);
}

// Starter packs begin with five fixed resource icons and go on with the items' own ids; the other
// lists use each item's icon number. Crystal packs outside the starter list show their bonus items
// in place of the pack's contents. Numbers of 0 or less are left out.
std::vector<std::string> VeskMarketPackageBannerOne::contentIcons() const
{
    const bool isStarter = mList == category::kStarterBanner;
    std::vector<std::string> icons;
    if (isStarter)
        for (const char* resource : {"gold", "mineral", "met-1", "met-2", "met-3"})
            icons.push_back(format("img/icon/i-r-%s.png", resource));
    const bool hasBonus = !isStarter && isCrystalPack(current().code());
    for (const PackItem& item : hasBonus ? bonusItemsOf(current().product) : packItemsOf(current().product))
        if (const int id = isStarter ? item.id : item.icon; id > 0)
            icons.push_back(Terms::getMyItemMiniImagePath(id));
    return icons;
}

void VeskMarketPackageBannerOne::showContents()
{
    const std::vector<std::string> icons = contentIcons();
    // Stops at the first slot that the layout lacks, so slots must be numbered without gaps. Icons
    // beyond the last slot are dropped: with eight slots, a starter pack has room for three items
    // after its five resources.
    for (size_t slot = 0; slot < mItemImg.size() && mItemImg[slot]; ++slot) {
        const bool used = slot < icons.size();
        mItemImg[slot]->setVisible(used);
        // The slot's parent also holds a child whose tag is the slot's number, and it has to
        // appear and vanish with the picture.
        setShown(mItemImg[slot]->parent()->childByTag(static_cast<int>(slot)), used);
        if (used)
            mItemImg[slot]->setImage(icons[slot]);
    }
    // Two icons make a row of 100, which starts at x = 100 on a banner 300 wide. Six icons count
    // as four, a full row of 200, and start at 50.
    const float width = kSlotWidth * static_cast<float>(std::min(icons.size(), kSlotsInARow));
    setX(mSlots, (contentSize().width - width) / 2); // a short row stands in the middle, too
}

// --- Its list ---

void VeskMarketPackageBannerOne::onBackButtonClicked()
{
    if (mPackages.empty())
        return;
    // Set before the list opens, so that the code is already there for whatever reads it while the
    // page is being made.
    calendar().packageBannerTarget = current().code();
    openList();
}

void VeskMarketPackageBannerOne::openList()
{
    pushStorePage(term(kTitles[mList - category::kBeginnerBanner]), VeskMarketShopDetail::make(mList));
}
