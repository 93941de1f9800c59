/*
 * Runs the scene that hosts the hero and tron pages, one at a time, chosen by mode. A table ties
 * each mode to its layout, its sub tab and the request for its list; fetchThenShow sends that
 * request first, while showPage goes by what is already stored. The tabs, back button, sub title
 * and bottom counts are all derived from the current mode in updateTab. Chosen positions and the
 * state of the own list are members of the scene, so they outlast the page that set them.
 */
#include "hero/VeskHeroScene.h"

#include "core/Format.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hero/HeroPage.h"
#include "hero/HeroRecord.h"
#include "hero/roster/RosterOrder.h"
#include "tron/TronRecord.h"

#include <algorithm>

namespace
{
using Mode = VeskHeroScene::Mode;

bool requestCollection(const ReplyHandler& next, const Question& question)
{
    return ask("A16064", "/_content/hero_collection.php", {}, next, question);
}

/// By mode: the page's layout, the sub tab that it lies under, and the list that it shows.
constexpr struct {
    const char* layout;
    int subTab;
    // Has the signature of requestCollection above, so that fetchThenShow and onEnter can call any
    // row's request alike.
    Requester source;
} kPages[] = {
    {"VeskHeroOwn", 0, requestHeroList},
    {"VeskHeroManage", 0, requestHeroList},
    {"VeskHeroNew3Hero", 1, requestHeroList},
    {"VeskHeroRecruitThisMonth", 1, requestHeroList},
    {"VeskHeroRecruitSpecial", 1, requestHeroList},
    {"VeskHeroRecruitAdvanced", 1, requestHeroList},
    {"VeskHeroRecruitNormal", 1, requestHeroList},
    {"VeskHeroWaiting", 1, requestHeroList},
    {"VeskHeroCollection", 2, requestCollection},
    {"VeskTronOwn", 0, requestTronList},
    {"VeskTronMake", 1, requestTronParts},
    {"VeskTronManage", 0, requestTronList},
    {"VeskTronParts", 2, requestTronParts},
    {"VeskExterOwn", 2, requestTronList},
    {"VeskHeroNew", 1, requestHeroList},
};

// A mode is valid if kPages has a row for it. Rows are found by number alone, so a new enumerator
// needs its row at the same position.
bool isMode(int mode)
{
    return mode >= 0 && mode < std::ssize(kPages);
}

/// By the number of their buttons.
constexpr int kInviteModes[] = {Mode::kRecruitSpecial, Mode::kRecruitAdvanced, Mode::kRecruitNormal, Mode::kVisitors,
                                Mode::kRecruitThisMonth};
// The place of kVisitors in kInviteModes; updateBottomInfo writes the visitor count on that
// button, so the two must change together.
constexpr size_t kVisitorsTab = 3;
constexpr const char* kHeroTabs[] = {"sub_own_hero", "sub_new_hero", "sub_hero_collection"};
constexpr const char* kTronTabs[] = {"sub_tron_list", "sub_tron_assemble", "sub_tron_part"};
} // namespace

VeskHeroScene::VeskHeroScene() : FeatureScene("ccb/hero/VeskHero2", kView) {}

// Hero and tron screens share the three sub tabs. Which of the two modes is meant is settled at
// the click: sub tab 1 leads to kMakeTron from a tron screen, otherwise to kRecruitThisMonth.
template <int heroMode, int tronMode> void VeskHeroScene::onTabSubClicked()
{
    fetchThenShow(isTronMode() ? tronMode : heroMode);
}

// The invitation pages all draw on the hero list, so changing among them sends no new request.
template <int mode> void VeskHeroScene::onInviteTabClicked()
{
    if (!popups().showServerErrorPopup())
        showPage(mode);
}

void VeskHeroScene::onLeftTab1Clicked()
{
    showPage(kOwnExters);
}

void VeskHeroScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    layout.members("mTabSub%d", mTabSub);
    layout.members("mLeftTab%d", mLeftTab, 0, Binder::Optional); // in a layout of their own
    layout.members("mInviteTab%d", mInviteTab);
    BIND(layout, mInviteTabNode, mInfoNode, mHeroOwnContent, mAmountNormal, mAmountAdvanced, mAmountSpecial);
    BIND_OPTIONAL(layout, mHeroRecruitLeftNode, mLeftTabNode);

    using Self = VeskHeroScene;
    layout.button("onTabSub0Clicked", this, &Self::onTabSubClicked<kOwnHeroes, kOwnTrons>);
    layout.button("onTabSub1Clicked", this, &Self::onTabSubClicked<kRecruitThisMonth, kMakeTron>);
    layout.button("onTabSub2Clicked", this, &Self::onTabSubClicked<kCollection, kTronParts>);
    layout.button("onLeftTab0Clicked", this, &Self::onLeftTab0Clicked);
    layout.button("onLeftTab1Clicked", this, &Self::onLeftTab1Clicked);
    layout.button("onInviteTab0Clicked", this, &Self::onInviteTabClicked<kInviteModes[0]>);
    layout.button("onInviteTab1Clicked", this, &Self::onInviteTabClicked<kInviteModes[1]>);
    layout.button("onInviteTab2Clicked", this, &Self::onInviteTabClicked<kInviteModes[2]>);
    layout.button("onInviteTab3Clicked", this, &Self::onInviteTabClicked<kInviteModes[3]>);
    layout.button("onInviteTab4Clicked", this, &Self::onInviteTabClicked<kInviteModes[4]>);
}

bool VeskHeroScene::init()
{
    FeatureScene::init();
    // Comes before the layout is read, while mLeftTabNode still refers to the scene's own tabs.
    setShown(mLeftTabNode, false); // a scene with such tabs of its own gets these in their place
    if (Node* tronTabs = readLayout("ccb/hero/VeskTronLeftTab", this))
        addChild(tronTabs);
    return true;
}

void VeskHeroScene::open(const SceneOpening& opening)
{
    FeatureScene::open(opening);
    mFetchesFirst = opening.fetchesFirst;
}

void VeskHeroScene::onEnter()
{
    // Has to be read before the base class enters, since a page may exist afterwards even on a
    // first visit.
    const bool wasCovered = page(); // by the shop, whose packages bring invitations, heroes and trons
    FeatureScene::onEnter();
    // These modes are all rows of kPages, so the lookup needs no isMode check. The reply refills
    // the page in place instead of building a new one.
    if (wasCovered && (isRecruiting() || mode() == kOwnHeroes || mode() == kOwnTrons))
        kPages[mode()].source({this, &VeskHeroScene::refill}, {});
}

void VeskHeroScene::onExit()
{
    FeatureScene::onExit();
    // After the tron list has left its state there: it is kept between modes, not between visits.
    for (const char* key : {"tron_own_sort_mode", "tron_own_scroll_offset", "tron_view_mode"})
        settings().setNumber(key, 0);
}

// --- Pages ---

Node* VeskHeroScene::makePage(int mode)
{
    if (!isMode(mode))
        return nullptr;
    Node* made = readLayout(std::string("ccb/hero/") + kPages[mode].layout, this);
    // Set before the page is handed back, so the page has its scene by the time it is shown.
    // Layouts whose root isn't a HeroPage go without.
    if (auto* own = dynamic_cast<HeroPage*>(made))
        own->scene = this;
    return made;
}

void VeskHeroScene::showFirstPage()
{
    if (mFetchesFirst)
        fetchThenShow(mode());
    else
        showPage(mode());
}

// A mode without a row is ignored, and no request goes out.
void VeskHeroScene::fetchThenShow(int mode)
{
    if (isMode(mode))
        requestPage(mode, kPages[mode].source);
}

// The bars are updated for any page; only a HeroPage is refilled.
void VeskHeroScene::refill()
{
    updateTab();
    if (auto* shown = pageAs<HeroPage>())
        shown->refill();
}

void VeskHeroScene::refreshAfterNewSlot()
{
    offers().setHeroUnlockCallback({this, &VeskHeroScene::refresh});
}

void VeskHeroScene::showHero(int index)
{
    // Set before showPage, because subTitle reads the index for the new page. showTron keeps the
    // same order.
    heroIndex = index;
    showPage(kManageHero);
}

void VeskHeroScene::showTron(int index)
{
    tronIndex = index;
    showPage(kManageTron);
}

void VeskHeroScene::showRecruits()
{
    // Replaces the whole memory, not just the sort key: the list opens on the heroes on duty, in
    // view 0 and scrolled to the start.
    roster = {.sortKey = kSortByRecruitment};
    showPage(kOwnHeroes);
}

void VeskHeroScene::goBack()
{
    // Modes not named here stay where they are.
    if (mode() == kManageHero)
        showPage(kOwnHeroes);
    else if (mode() == kMakeTron)
        fetchThenShow(kOwnTrons);
    else if (mode() == kManageTron && previousMode() == kManageHero)
        fetchThenShow(kManageHero);
    else if (mode() == kManageTron)
        showPage(kOwnTrons);
}

// --- The bars around the page ---

std::string VeskHeroScene::subTitle() const
{
    if (mode() == kManageHero)
        return filled(term("title_hero_info"), {{"{{name}}", heroName(heroAt(heroIndex))}});
    return mode() == kManageTron ? term("tron_info") + "-" + tronAt(tronIndex).title() : "";
}

void VeskHeroScene::updateTab()
{
    for (size_t i = 0; i < mTabSub.size(); ++i)
        setTitle(mTabSub[i], term((isTronMode() ? kTronTabs : kHeroTabs)[i]));
    // An invalid mode passes -1, which is no button's index.
    chooseTab(mTabSub, isMode(mode()) ? kPages[mode()].subTab : -1);
    showBack(mode() == kManageHero || mode() == kManageTron);
    showSubTitle(subTitle(), {mTabSub[0], mTabSub[1], mTabSub[2]});
    updateSideTabs();
    updateBottomInfo();
}

void VeskHeroScene::updateSideTabs()
{
    setShown(mLeftTabNode, mode() == kTronParts || mode() == kOwnExters);
    // kTronParts gives 0 and kOwnExters 1, which relies on the two being neighbours in Mode. Other
    // modes give numbers outside the pair, but then the bar is hidden.
    chooseTab(mLeftTab, mode() - kTronParts);

    setShown(mInviteTabNode, isRecruiting());
    // The position in kInviteModes is the button's index: kVisitors gives 3. A mode that isn't
    // found gives 5, one past the last button, while the bar is hidden.
    chooseTab(mInviteTab, static_cast<int>(std::ranges::find(kInviteModes, mode()) - kInviteModes));
}

void VeskHeroScene::updateBottomInfo()
{
    setShown(mInfoNode, isRecruiting());
    setShown(mHeroRecruitLeftNode, false); // the day's invitations, which stop nobody
    if (!isRecruiting())
        return;
    setTitle(mInviteTab[kVisitorsTab],
             format("%s %d/%d", term("tab_waiting").c_str(), visitorList().size(), setting("max_hero_waiting")));
    setText(mHeroOwnContent, heroesInSlots());
    // kInvitations runs normal, advanced, special, whereas the first three invitation tabs run the
    // other way round.
    setText(mAmountNormal, format("x%d", store(kInvitations[0]).integer()));
    setText(mAmountAdvanced, format("x%d", store(kInvitations[1]).integer()));
    setText(mAmountSpecial, format("x%d", store(kInvitations[2]).integer()));
}
