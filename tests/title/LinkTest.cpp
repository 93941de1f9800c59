/*
 * Plays the linking of a guest's empire to Facebook and Google, once for each row of kProviders.
 * The fixture opens the title and taps the provider's button, so each of these tests starts at the
 * question whether to take the guest's empire along. The tests answer it and compare the requests
 * sent, the texts shown and the empire reached, where 1001 is the guest's and 1002 the one that
 * giveAnEmpire founds.
 */
#include "data/Terms.h"
#include "tests/title/TitleTest.h"

namespace
{
struct Provider {
    const char *name, *row, *texts;
    // front() is the lookup and back() the request that makes the link; the tests rely on this
    // order.
    Requests linking;
    std::string login;
    std::function<void(World&)> giveAnEmpire;
};
void PrintTo(const Provider& provider, std::ostream* out)
{
    *out << provider.name;
}

const Provider kProviders[] = {
    {"Facebook",
     "mButtonFacebookSelect",
     "facebook",
     {"A01002", "A01003"},
     "A01030",
     [](World& world) { world.found(1, "Other", 2, "10002000300042"); }},
    {"Google",
     "mButtonGameCenterSelect",
     "googleplay",
     {"A01033", "A01032"},
     "A01031",
     [](World& world) {
         world.found(1, "Other", 2, "555");
         world.accounts().link("ggl:108204860001", 555);
     }},
};

class LinkTest : public TitleTest, public testing::WithParamInterface<Provider>
{
protected:
    LinkTest()
    {
        showTitle();
        tap(GetParam().row);
        // Throws away what the title has asked so far, so that later comparisons see the test's
        // own requests.
        server.newRequests();
    }
    bool tells(const std::string& key) { return says(term(key + GetParam().texts)); }
    int empireAfterSigningIn()
    {
        // 0 stands for a hub that was not reached and matches none of the expected ids.
        tap("mButtonConfirm");
        return reachesHub() ? store("info.user.e_id").integer() : 0;
    }
};
} // namespace

TEST_P(LinkTest, TakesTheGuestsEmpireAlongAndSignsInByItselfFromThenOn)
{
    EXPECT_TRUE(tells("msg_connect_"));
    EXPECT_TRUE(tells("msg_login_"));
    tap("mButtonGlueAccount");
    EXPECT_EQ(server.newRequests(), GetParam().linking);
    EXPECT_TRUE(tells("result_success_"));
    tap("Popup1Full/mButton0");
    EXPECT_EQ(empireAfterSigningIn(), 1001);

    session().deviceId = "31"; // another phone
    showTitle();
    EXPECT_EQ(empireAfterSigningIn(), 1001);
}

TEST_P(LinkTest, RefusesAnAccountThatHasAnEmpireAndLeavesTheGuestAsItWas)
{
    GetParam().giveAnEmpire(server.world());
    tap("mButtonGlueAccount");
    EXPECT_EQ(server.newRequests(), (Requests{GetParam().linking.front(), GetParam().login}));
    EXPECT_TRUE(tells("msg_fail_"));
    tap("Popup1Full/mButton0");
    tap(startButton());
    signInAsGuest();
    EXPECT_EQ(empireAfterSigningIn(), 1001);
}

TEST_P(LinkTest, SwitchesToTheAccountsOwnEmpire)
{
    GetParam().giveAnEmpire(server.world());
    tap("mButtonAlreadyAccount");
    EXPECT_EQ(empireAfterSigningIn(), 1002);
    // Signing in to the account's own empire must not link the guest's to it.
    EXPECT_EQ(server.count(GetParam().linking.back()), 0);

    const std::string account = moduleManager().getUID();
    java().callNative("nativeModuleSetLocalUserInfo", {"", "", "", "", ""});
    EXPECT_EQ(moduleManager().getUID(), account) << "a session there may run out";
}

TEST_P(LinkTest, CanBeTriedAgainAfterARefusalAndLinksNothingOnceClosed)
{
    server.refuse(GetParam().linking.back(), "101");
    tap("mButtonGlueAccount");
    tap("Popup1Full/mButton0");
    server.newRequests();

    // The box closes before the phone's answer, due after 3 seconds; waiting 4 lets it arrive late
    // and shows that nothing comes of it.
    phone.delay = 3;
    tap("mButtonGlueAccount");
    tap("VeskInfoGuestSignInPopup/mButton1");
    wait(4);
    EXPECT_EQ(server.newRequests(), Requests{});
    EXPECT_FALSE(moduleManager().hasLoginInfo());
    EXPECT_FALSE(moduleManager().hasGameCenterConnectInfo());
    EXPECT_NE(startButton(), "");
}

INSTANTIATE_TEST_SUITE_P(Title, LinkTest, testing::ValuesIn(kProviders), kRowName);

TEST_F(TitleTest, TheChoosersLookupIsRepeatedOnceAtMost)
{
    // The refusal stays in force, so a game that repeated without limit would go past two
    // requests.
    server.refuse("A01030", "153");
    showTitle();
    tap("mButtonFacebookSelect");
    EXPECT_EQ(server.count("A01030"), 2);
    EXPECT_EQ(startButton(), "mButtonGameStart");
}
