/*
 * Offers eight cells, described row by row in kGrid, and opens the page behind the one chosen. A
 * touch and a short opening code both end in doClicked(), while codes above 10000 skip the grid
 * and go straight to a package list. The pages are laid over the store's current tab by
 * pushStorePage(). The scene must call setOpeningCode() before this layer enters, since onEnter()
 * is where the code is read.
 */
#include "store/shop/VeskMarketShop.h"

#include "bases/Fill.h"
#include "core/Features.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "store/products/VeskMarketShopDetail.h"
#include "store/shop/VeskMarketScene.h"

#include <algorithm>

namespace
{
/// Above it an opening code is this number plus the category of a package list.
constexpr int kPackageCodes = 10000;

// A row with a layout has category 0, which stands for no shelf at all.
struct Cell {
    const char* title;
    int category;
    /// A second type of shelf that its list shows.
    int alsoShows;
    // Unused places are filled with 0, so {109} is really {109, 0}. That does no harm, since
    // onEnter() starts no search for code 0.
    std::array<int, 2> openingCodes;
    /// A page of its own, in place of a product list.
    const char* layout = nullptr;
};

// A row's position is its cell number in the layout's names, such as mName0, so moving a row moves
// its cell. There must be kCells rows, because the loops rely on that number.
constexpr Cell kGrid[] = {
    {"market_ap", category::kApItems, 0, {109}},
    {"market_hero", category::kHeroItems, 0, {154}},
    {"tab_skill_ld", 0, 0, {1002}, "ccb/VeskMarketLDShopSkill"},
    {"tab_train_ld", 0, 0, {}, "ccb/VeskMarketLDShopTrain"},
    {"market_resource", category::kResources, category::kMinerals, {108, 114}},
    {"market_element", category::kElements, 0, {161}},
    {"market_dark", category::kDarkMatter, 0, {209}},
    {"market_booster", category::kBoosters, category::kShields, {1001}},
};

// Also decides which lists may be opened by code: null makes goLimitShop() open nothing.
const char* packageTitle(int list, bool firstCrystal)
{
    switch (list) {
    case category::kStarter:
        return "market_pack";
    case category::kLevelPack:
        return "market_level";
    case category::kEventPack:
        return "market_event";
    case category::kMoneyPack:
        return firstCrystal ? "market_first_cry" : "market_event_cry";
    default:
        return nullptr;
    }
}
} // namespace

void VeskMarketShop::bind(Binder& layout)
{
    layout.members("mName%d", mName);
    layout.members("mSaleIcon%d", mSaleIcon);
    layout.members("mBackButton%d", mBackButton);
    // All eight handler names lead to one method, which tells the cells apart by the sender.
    for (int cell = 0; cell < kCells; ++cell)
        layout.button(format("onBackButton%dClicked", cell), this, &VeskMarketShop::onBackButtonClicked);
}

void VeskMarketShop::setOpeningCode(int code, bool firstCrystal)
{
    mOpeningCode = code;
    mFirstCrystal = firstCrystal;
}

void VeskMarketShop::onEnter()
{
    Layer::onEnter();
    for (int cell = 0; cell < kCells; ++cell)
        setText(mName[cell], term(kGrid[cell].title));
    setSaleIcon();
    features::tagForTutorial(mBackButton[0], 604, 601, 0);
    // A package list opens at once, whereas a cell's page waits for the scheduler's next turn,
    // after this onEnter() is over.
    if (mOpeningCode > kPackageCodes)
        goLimitShop();
    else if (mOpeningCode != 0)
        scheduleOnce(&VeskMarketShop::goMarketShopDetail, 0);
}

void VeskMarketShop::setSaleIcon()
{
    // The test for 0 keeps cells without a shelf from asking for a sale. The resource cell shows
    // its icon when either resources or minerals are on sale.
    const auto onSale = [](int type) { return type != 0 && hasSale(type); };
    for (int cell = 0; cell < kCells; ++cell)
        setShown(mSaleIcon[cell], onSale(kGrid[cell].category) || onSale(kGrid[cell].alsoShows));
}

void VeskMarketShop::goLimitShop()
{
    // Taking the code out means that the list opens only once and not on each return to this tab.
    // Code 10007 would give list 7.
    const int list = std::exchange(mOpeningCode, 0) - kPackageCodes;
    if (const char* title = packageTitle(list, mFirstCrystal))
        pushStorePage(term(title), VeskMarketShopDetail::make(list, mFirstCrystal));
}

void VeskMarketShop::goMarketShopDetail(float)
{
    // Code 114, for instance, is the second code of the fifth row and opens the resource list. A
    // code that no row has, such as 121, opens nothing.
    for (int cell = 0; cell < kCells; ++cell)
        if (std::ranges::count(kGrid[cell].openingCodes, mOpeningCode))
            doClicked(cell);
}

void VeskMarketShop::onBackButtonClicked(Object* sender)
{
    for (int cell = 0; cell < kCells; ++cell)
        if (sender == mBackButton[cell].get())
            doClicked(cell);
}

// A row's own layout goes before its category.
void VeskMarketShop::doClicked(int cell)
{
    const Cell& chosen = kGrid[cell];
    pushStorePage(term(chosen.title),
                  chosen.layout ? readLayout(chosen.layout) : VeskMarketShopDetail::make(chosen.category));
}
