/*
 * Picks the season's page from the stored league record and first fetches what that page draws.
 * checkLeague() and followSeason() learn the request from neededRequest() and send it, and
 * dataArrived() then looks at the changed record again before it draws or asks for more.
 * showSeason() watches the record, so that a later change leads back to followSeason(). The grades
 * come from one static document that is loaded anew when the session's server changes.
 */
#include "league/VeskLeagueScene.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Settings.h"
#include "hub/HubNeeds.h"
#include "league/LeagueState.h"
#include "league/VeskLeagueHelpPopup.h"
#include "league/battles/VeskLeagueFormationPopup.h"
#include "league/round/VeskLeagueGoing.h"
#include "popups/VeskActionPopup.h"
#include "store/StoreApi.h"

namespace
{
constexpr int kView = 200;
constexpr int kAssignedAction = 112, kCancelledAction = 113;

/// 0 for a status that the game doesn't know.
int seasonMode(const LeagueState& league)
{
    using Scene = VeskLeagueScene;
    // Without taking part, an empire gets the page before application in the first three statuses.
    // During the rounds an entryRound of 0 has the same effect, even for one that takes part.
    switch (league.status) {
    case LeagueState::kApplications:
        return league.takesPart() ? Scene::kAfterApply : Scene::kBeforeApply;
    case LeagueState::kRounds:
        return league.takesPart() && league.entryRound != 0 ? Scene::kGoing : Scene::kBeforeApply;
    case LeagueState::kRewards:
        return league.takesPart() ? Scene::kReward : Scene::kBeforeApply;
    case LeagueState::kSeasonOver:
        return Scene::kEnd;
    default:
        return 0;
    }
}
} // namespace

VeskLeagueScene::VeskLeagueScene() : FeatureScene("ccb/VeskLeague", kView)
{
    setMode(kEnd);
}

void VeskLeagueScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mTabSubLeague, mTabSubSupply, mTabSubFame);
    layout.button("onTabSubLeagueClicked", this, &VeskLeagueScene::onTabSubLeagueClicked);
    layout.button("onTabSubSupplyClicked", this, &VeskLeagueScene::onTabSubSupplyClicked);
    layout.button("onTabSubFameClicked", this, &VeskLeagueScene::onTabSubFameClicked);
}

// --- The league's file ---

pugi::xml_node VeskLeagueScene::grades()
{
    // Loading into a pugixml document drops its old tree, so a node from here must not be kept
    // past a change of server. The server is noted whatever the load brought: a file without
    // grades isn't read again while the same id, 1 or higher, stays.
    if (mLoadedServer < 1 || mLoadedServer != session().serverId) {
        traceLine("mLoadedServer=%d mCurServerID=%d", mLoadedServer, session().serverId);
        loadLeagueServerXmlDoc(mLeagueDoc);
        mLoadedServer = session().serverId;
    }
    return mLeagueDoc.child("league").child("league_datas");
}

int VeskLeagueScene::getMinLevel()
{
    return numberOf(grades().child("league_data"), "level_min");
}

int features::leagueMinLevel()
{
    return VeskLeagueScene::getMinLevel();
}

int VeskLeagueScene::getMinGrade()
{
    return numberOf(grades().child("league_data"), "grade");
}

int VeskLeagueScene::getMaxGrade()
{
    // Compares the entries instead of relying on their order, and gives 0 when there are none.
    int highest = 0;
    for (const pugi::xml_node entry : grades().children("league_data"))
        highest = std::max(highest, numberOf(entry, "grade"));
    return highest;
}

pugi::xml_node VeskLeagueScene::getLeagueXmlNode(int grade)
{
    return childByKey(grades(), "league_data", "grade", grade);
}

std::string VeskLeagueScene::getLeagueName(int grade)
{
    return getLeagueXmlNode(grade).child_value("name");
}

// --- Pages ---

void VeskLeagueScene::updateTab()
{
    // Leans on the order of Mode: kGoing (4) lies below kMarket (6) and gives tab 0, while both
    // modes after kMarket give tab 2. A new season page must therefore stand before kMarket.
    chooseTab({mTabSubLeague, mTabSubSupply, mTabSubFame}, mode() < kMarket ? 0 : mode() == kMarket ? 1 : 2);
    showBack(false);
    showSubTitle("");
}

Node* VeskLeagueScene::makePage(int mode)
{
    switch (mode) {
    case kBeforeApply:
        return readLayout("ccb/VeskLeagueBeforeApply", this);
    case kAfterApply:
        return readLayout("ccb/VeskLeagueAfterApply", this);
    case kGoing:
    case kReward: {
        // Rounds and rewards share one layout, and rewardPeriod tells the page which of them it
        // shows.
        auto* page = readLayout<VeskLeagueGoing>("ccb/VeskLeagueGoing", this);
        if (page)
            page->rewardPeriod = mode == kReward;
        return page;
    }
    case kMarket:
        return makeLeagueShop();
    case kHOF:
        return readLayout("ccb/VeskLeagueHOF", this);
    case kHOFFirst:
        return readLayout("ccb/VeskLeagueHOFFirst", this);
    default:
        return readLayout("ccb/VeskLeagueEnd", this);
    }
}

/// The request whose answer the next page needs; empty when the stored record is enough.
std::string VeskLeagueScene::neededRequest()
{
    const LeagueState league;
    const int next = seasonMode(league);
    if (next == kAfterApply)
        return "A06005";
    if (next == kGoing || next == kReward)
        return "A06006";
    // Reached when the page is kBeforeApply, kEnd or none. A request is needed only while
    // applications run and the league is open to the player.
    return league.status == LeagueState::kApplications && league.isOpenToPlayer() ? "A06002" : "";
}

void VeskLeagueScene::checkLeague()
{
    if (const std::string id = neededRequest(); !id.empty())
        sendFor(id, [this, id] { dataArrived(id); });
    else
        willSetLeague();
}

/// Nobody has asked for the new page, so the player may be elsewhere when its answer comes.
void VeskLeagueScene::followSeason()
{
    // The shop and the hall of fame don't follow the season, so nothing is sent there. The first
    // tab calls checkLeague() when the player returns.
    if (mode() >= kMarket)
        return;
    const std::string id = neededRequest();
    if (id.empty())
        return willSetLeague();
    const auto arrived = [this, id] {
        if (mode() < kMarket && mSeason.mayDraw())
            dataArrived(id);
    };
    sendFor(id, arrived, {.unasked = true});
}

void VeskLeagueScene::sendFor(const std::string& id, const std::function<void()>& next, const Question& question)
{
    if (id == "A06005")
        requestFormation(ownEmpireId(), {this, next}, question);
    else if (id == "A06006")
        ask(id, "/_content/league_group_view.php", {}, {this, next}, question);
    else
        ask(id, "/_content/league_entry_info.php", {}, {this, next}, question);
}

void VeskLeagueScene::dataArrived(const std::string& request)
{
    // The reply's own record may be that of the next round, whose page is drawn from something else.
    const std::string next = neededRequest();
    // Say A06006 was sent for kGoing, but the reply moves the record to the next applications, in
    // which the player already takes part. Then A06005 is needed: nothing is drawn yet, the notice
    // is shown, and A06005 goes out, whose reply passes through here again. If A06006 is still
    // what the record needs, the page is drawn at once.
    const bool isEnough = next.empty() || next == request;
    if (isEnough)
        willSetLeague();
    if (request == "A06006")
        showGroupNotice(); // now: the next reply forgets the league that was left
    if (!isEnough)
        sendFor(next, [this, next] { dataArrived(next); });
}

void VeskLeagueScene::willSetLeague()
{
    showSeason(seasonMode(LeagueState()));
}

void VeskLeagueScene::showSeason(int mode)
{
    // Set even for mode 0: an unknown status leaves the page as it is, yet the next change of the
    // record is still followed.
    mSeason.watch([] { return LeagueState(); }, {this, &VeskLeagueScene::followSeason});
    if (mode != 0)
        showPage(mode);
}

void VeskLeagueScene::onTabSubFameClicked()
{
    // The page can be chosen only in the answer, because the size of the stored list decides it:
    // an empty list gives kHOFFirst.
    const auto arrived = [this] { showPage(store("C06013.hof_list").size() > 0 ? kHOF : kHOFFirst); };
    ask("A06013", "/_content/league_hof_info.php", {}, {this, arrived});
}

// --- Notices ---

std::string VeskLeagueScene::assignNoticeKey()
{
    return settingOfEmpire("ShowLeagueAssignPopup");
}

void VeskLeagueScene::showGroupNotice()
{
    const LeagueState league;
    // Round 0 in the current season means a cancelled entry. This returns before the setting is
    // read or written, so the cancel notice isn't limited by it and doesn't use up the assign
    // notice.
    if (league.entryRound == 0 && league.season == league.entrySeason)
        return showLeagueCancelPopup();
    if (league.status != LeagueState::kRounds || settings().number(assignNoticeKey()) != 0)
        return;
    // Once this is 1, later A06006 replies pass without the assign notice.
    settings().setNumber(assignNoticeKey(), 1);
    showLeagueAssignPopup();
}

static VeskActionPopup* showNotice(int action, int grade, const std::string& name, const std::string& desc = "")
{
    VeskActionPopup* popup = sharedPopups().showActionPopup(action);
    if (!popup)
        return nullptr;
    if (VeskLeagueScene::getLeagueXmlNode(grade))
        popup->setActionTitle(VeskLeagueScene::getLeagueName(grade));
    popup->setActionData(Terms::getLeagueIconPath(grade), name, desc);
    return popup;
}

void VeskLeagueScene::showLeagueCancelPopup()
{
    const int grade = store("prev_league.e_league_grade").integer();
    if (auto* popup = showNotice(kCancelledAction, grade, term("msg_league_cancel"), term("msg_league_return")))
        popup->setButton0KCallback(this, &VeskLeagueScene::goReceive);
}

void VeskLeagueScene::showLeagueAssignPopup()
{
    showNotice(kAssignedAction, LeagueState().grade,
               replaceString(term("msg_league_assign"), "{{group}}", store("C06006.lg_info.id").id()));
}

void VeskLeagueScene::goReceive()
{
    pushFeatureScene("VeskMailBoxScene");
}

// --- For the pages ---

void VeskLeagueScene::showLeagueHelpPopup(Node* owner, int tab, int page)
{
    if (auto* popup = readLayout<VeskLeagueHelpPopup>("ccb/VeskLeagueHelpPopup", owner)) {
        popups().addModalPopup(popup);
        popup->arrangeContents(tab, page);
    }
}

VeskLeagueFormationPopup* VeskLeagueScene::showLeagueFormationPopup(Node* owner, bool own, int race)
{
    auto* popup = readLayout<VeskLeagueFormationPopup>("ccb/VeskLeagueFormationPopup", owner);
    if (popup) {
        // Both must be set before the popup is handed over, because its fill() reads them to
        // choose the side, the buttons and the ship pictures.
        popup->own = own;
        popup->race = race;
        popups().addModalPopup(popup);
    }
    return popup;
}

void VeskLeagueScene::goFleetFormation()
{
    replaceWithFeatureScene("VeskFleetScene", {.formation = true});
}

void VeskLeagueScene::requestFormation(int64_t empire, const ReplyHandler& next, const Question& question)
{
    ask("A06005", "/_content/league_formation_view.php", {{"tid", empire}}, next, question);
}
