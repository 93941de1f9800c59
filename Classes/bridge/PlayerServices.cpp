// The services of the platform module that depend on who is signed in.

#include "bridge/PendingReceipts.h"
#include "bridge/Receipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Recharges.h"
#include "core/Session.h"
#include "core/VeskPlatformModule.h"
#include "data/DataMarket.h"
#include "data/Terms.h"
#include "engine/services/Log.h"
#include "platform/JavaLayer.h"

namespace
{
// The flag goes down before the connection is asked about, so it is cleared even when no page
// opens.
void showGooglePage(const char* method)
{
    moduleManager().mGoogleSignedOut = false;
    if (moduleManager().isGoogleConnected())
        java().call(method);
}
} // namespace

void VeskPlatformModule::showLeaderboard()
{
    showGooglePage("javaShowLeaderBoard");
}

void VeskPlatformModule::showAchievement()
{
    showGooglePage("javaShowAchievements");
}

void VeskPlatformModule::acquireAchievement(int titleId)
{
    // A title without the key ends here; one whose key exists but holds an empty text is stopped
    // by the next check.
    if (!moduleManager().hasGameCenterConnectInfo() || !Terms::isTitleKeyExist(titleId, "googlecode"))
        return;
    if (const std::string code = Terms::getTitleByKey(titleId, "googlecode"); !code.empty())
        java().call("javaAcquireAchievement", {code});
}

void VeskPlatformModule::leaderboardUpdate(int score)
{
    if (moduleManager().hasGameCenterConnectInfo())
        java().call("javaLeaderboardScoreUpdate", {score});
}

// Outside QSDK, begin() notes the purchase before any store is called, so that a receipt, even one
// handed over in a later run, finds the empire and catalogue entry it was bought with. A non-empty
// answer is an error code, and then no store is called: a second tap 20 seconds after the first
// gets "926" unless the store has answered or closed in between.
void VeskPlatformModule::buyItem(int itemCode, bool flag)
{
    const auto field = [itemCode](const char* name) { return DataMarket::getDataByCode(itemCode, name); };
    const auto digits = [](const char* path) { return std::to_string(store(path).number()); };
    const int market = getMarketType();
    if (market != kMarketQsdk) { // whose payment names the empire
        if (const std::string obstacle = pendingReceipts().begin(itemCode); !obstacle.empty()) {
            commonErrorPopup1(obstacle);
            return receipts::enableBackKey();
        }
    }
    if (market == kMarketQsdk) {
        traceLine("buyItem market type = MARKET_QSDK");
        // Begun before Java is called: receipts::fromQsdk() later waits on the same object, and
        // this market leaves nothing in pendingReceipts().
        recharges().begin(itemCode);
        java().call("javaQsdkPay", {std::to_string(session().serverId), session().serverName, ownEmpireName(),
                                    std::to_string(ownEmpireId()), digits("info.level.cur"), "vip1",
                                    digits("info.user.credit"), term("crystal"), std::to_string(itemCode),
                                    field("amount_base").number(), field("price").number()});
    } else if (market == kMarketDmmGame || market == kMarketDmmEmulator) {
        traceLine("buyItem market type = MARKET_DMM_GAME or EMUL");
        java().call("javaDmmGamePay",
                    {session().gameBase + "/_content/cb_dmm_payment.php", "", field("inappcode_dmm"), field("sub_name"),
                     field("msg_desc"), field("dmm_img"), field("t_price").number(), 1, itemCode});
    } else {
        // The flag is turned round for Java: true goes as 0 and false as 1. The product id has a
        // column of its own for kMarketOneStore.
        java().call("buyItem", {itemCode, field(market == kMarketOneStore ? "t_productid" : "inappcode"), flag ? 0 : 1,
                                moduleManager().getUID(), field("sub_name")});
    }
}
