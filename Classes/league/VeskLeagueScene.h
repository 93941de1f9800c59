#pragma once

#include "bases/FeatureScene.h"
#include "core/StateWatch.h"
#include "league/LeagueState.h"

#include <pugixml.hpp>

class VeskLeagueFormationPopup;

/// The league, its shop and its hall of fame. The stored league record decides what the first tab shows.
class VeskLeagueScene : public FeatureScene
{
public:
    enum Mode { kEnd = 1, kBeforeApply, kAfterApply, kGoing, kReward, kMarket, kHOF, kHOFFirst };

    VeskLeagueScene();

    // --- The league's file of the chosen server; without one, every level may take part ---
    static int getMinLevel();
    static int getMinGrade();
    static int getMaxGrade();
    static pugi::xml_node getLeagueXmlNode(int grade);
    /// Empty for a grade that the file doesn't have.
    static std::string getLeagueName(int grade);
    /// Its children "league_data" are the grades, from the lowest up.
    static pugi::xml_node grades();

    // --- For the pages ---
    static void showLeagueHelpPopup(Node* owner, int tab = 0, int page = 0);
    /// Shows the formation that is stored as "C06005".
    static VeskLeagueFormationPopup* showLeagueFormationPopup(Node* owner, bool own, int race);
    static void goFleetFormation();
    static void requestFormation(int64_t empire, const ReplyHandler& next, const Question& question = {}); // "C06005"
    /// The stored setting that says the player has been told of the group.
    static std::string assignNoticeKey();

    void open(const SceneOpening&) override {}
    void bind(Binder& layout) override;
    void updateTab() override;
    /// Fetches what the season's page needs, then shows it.
    void checkLeague();
    /// The page stays until the league record is another.
    void showSeason(int mode);

protected:
    Node* makePage(int mode) override;
    void showFirstPage() override {}
    void fill() override { checkLeague(); }

private:
    void willSetLeague();
    void followSeason();
    static std::string neededRequest();
    void sendFor(const std::string& id, const std::function<void()>& next, const Question& question = {});
    void dataArrived(const std::string& request);
    void showGroupNotice();
    void showLeagueCancelPopup();
    void showLeagueAssignPopup();
    void goReceive();

    void onTabSubLeagueClicked() { checkLeague(); }
    void onTabSubSupplyClicked() { showPage(kMarket); }
    void onTabSubFameClicked();

    StateWatch mSeason;
    static inline int mLoadedServer = 0;
    static inline pugi::xml_document mLeagueDoc;

    Ref<Button> mTabSubLeague, mTabSubSupply, mTabSubFame;
};
