#include "data/Terms.h"
#include "engine/controls/TextField.h"
#include "engine/services/Files.h"
#include "practice/shared/WebPages.h"
#include "startup/DeviceId.h"
#include "tests/support/Environment.h"
#include "tests/support/Fork.h"
#include "tests/title/TitleTest.h"
#include "title/VeskInfoGuestSignInPopup.h"

#include <algorithm>
#include <filesystem>
#include <random>
#include <set>

namespace
{
/// Two people with accounts at Google and Facebook share a phone, and either may play as its guest. They press what is
/// offered by chance, while providers and login server answer well, badly or late, nothing can be stored, and the game
/// is killed at any moment. The guest's empire is both's until one links it; from then on its owner gets in, and nobody
/// else. In the end each empire is found again by the plain ways.
class AccountWalk : public TitleTest
{
protected:
    using Empires = std::set<int64_t>;
    /// The people who get into each empire.
    using Owners = std::map<int64_t, std::set<char>>;

    static constexpr const char* kHasGone = "now. Sign in there";

    /// "guest", "G" or "F" with the id at Google or Facebook.
    const std::vector<std::string> ways{"guest", "G71", "G72", "F81", "F82"};
    /// The first person is '1', the second '2'; 'g' is whoever plays as the guest.
    static char ownerOf(const std::string& way) { return way == "guest" ? 'g' : way.back(); }

    /// By the login server's books.
    std::string accountOf(const std::string& who)
    {
        const std::string id = who.substr(1);
        return who == "guest"  ? session().deviceId
               : who[0] == 'F' ? id + "2"
                               : std::to_string(server.world().accounts().linkedTo("ggl:" + id));
    }
    Empires empiresOf(const std::string& account)
    {
        const Json::Value homes = server.world().accounts().tree()["homes"];
        Empires empires;
        for (const Json::Value& empire : homes[account])
            empires.insert(empire.asInt64());
        return empires;
    }
    Empires reachOf(const std::string& who) { return empiresOf(accountOf(who)); }

    Owners owners()
    {
        Owners found;
        for (const std::string& way : ways)
            for (const int64_t empire : reachOf(way))
                found[empire].insert(ownerOf(way));
        return found;
    }

    // --- What the login server does ---

    void watch(const PracticeRequest& request, HttpResponse& response)
    {
        const std::string& id = request.id;
        if (id.starts_with("A010"))
            steps += " [" + id + "]";
        if (id == "A01200" && find("VeskTitle")) {
            const std::string account = moduleManager().getUID(); // what is founded and bought goes there
            const int64_t empire = request.longNumber("eid");
            EXPECT_TRUE(empiresOf(account).contains(empire)) << account << " enters another's empire";
            EXPECT_TRUE(account == session().deviceId || !reachOf("guest").contains(empire))
                << "guests get into the empire of " << account;
        }
        EXPECT_NE(linked, session().deviceId) << "guests get into a linked empire";
        linked.clear();

        Owners now = owners();
        for (const auto& [empire, had] : known) {
            EXPECT_FALSE(now[empire].empty()) << "empire " << empire << " is lost by " << id;
            // Where several lead, the phone hasn't heard of a link, or couldn't store it.
            EXPECT_TRUE(had.contains('g') || had.size() > 1 || now[empire] == had)
                << "empire " << empire << " changes hands by " << id;
        }
        for (const auto& [empire, has] : now)
            for (const char owner : has)
                EXPECT_TRUE(known[empire].contains(owner) || id == "A01100" || (owner == holder && agrees))
                    << owner << " gets empire " << empire << " by " << id;
        known = now;

        if (id == "A01200")
            std::erase_if(untold, [](const auto& move) { return move.second == moduleManager().getUID(); });
        EXPECT_FALSE(id == "A01100" && untold.contains(request.text("uuid"))) << "nobody was told where the empire is";

        const bool onlyAsks = id == "A01002" || id == "A01033" || id == "A01030";
        if (id.starts_with("A010") && chance() % (onlyAsks ? 8 : 3) == 0) {
            if (id == "A01003" && response.body.find("\"100\"") != std::string::npos)
                untold[request.text("uuid")] = request.text("uuid2");
            if (onlyAsks || chance() % 2) // the server has acted all the same
                response = {.error = "Connection reset"};
            else
                response.body = R"({"rc": "C)" + id.substr(1) + R"(", "err": "999"})";
        } else if (id == "A01032") {
            linked = request.text("uuid");
        } else if (onlyAsks && chance() % 8 == 0) {
            response.body =
                R"({"rc": "C)" + id.substr(1) + (chance() % 2 ? R"(", "err": "101"})" : R"(", "err": "100"})");
        }
    }

    // --- What the players do ---

    void press(const Ref<Button>& button)
    {
        const Point at = middleOf(button);
        touches().began(0, at);
        frame();
        if (!touches().isEnabled() || !whyUntouchable(button).empty())
            return touches().ended(0, at); // something has come in between
        agrees = button == find("mButtonGlueAccount") || button->title() == term("button_confirm_facebook");
        steps += " " + (button->title().empty() ? button->name() : button->title());
        touches().ended(0, at);
        touches().deliver(); // at the frame's place for it, a sign-in under way might have taken the touch
        frame();
    }

    std::vector<Button*> offered()
    {
        std::vector<Button*> buttons;
        const bool inHub = runningScene()->tag() == tags::kHub;
        const std::vector<const char*> places =
            inHub ? std::vector{"Popup1Full", "Popup2Full", "VeskInfoFacebookPopup", "VeskInfoGuestSignInPopup"}
                  : std::vector{""};
        for (const char* place : places)
            for (Button* button : allOf<Button>(*place ? find(place) : runningScene()))
                if (whyUntouchable(button).empty() && button->title() != term("button_quit_game"))
                    buttons.push_back(button);
        return buttons;
    }

    /// Most can go wrong where an empire moves, so that is pressed more often.
    Button* choice(const std::vector<Button*>& buttons)
    {
        const auto moves = [](const Button* button) {
            return button->name() == "mButtonGlueAccount" || button->name() == "mButtonGoogleToFacebook" ||
                   button->title() == term("button_confirm_facebook");
        };
        const auto move = std::ranges::find_if(buttons, moves);
        return move != buttons.end() && chance() % 2 ? *move : buttons[chance() % buttons.size()];
    }

    void takeAStep()
    {
        if (says(kHasGone))
            untold.clear();
        if (auto* title = find("VeskTitle"); title != lastTitle) {
            if (title) {
                const char next = chance() % 2 ? '1' : '2';
                if (std::exchange(holder, next) != next)
                    java().callNative("nativeGoogleLogout"); // Google's account is the whole phone's
                changeThePhone();
            }
            lastTitle = title ? title : lastTitle;
        }
        if (auto* name = find<TextField>("mEditBox"))
            name->setText("Walker");
        const std::vector<Button*> buttons = touches().isEnabled() ? offered() : std::vector<Button*>();
        if (!buttons.empty() && chance() % 8)
            press(choice(buttons));
        else if (runningScene()->tag() == tags::kHub && buttons.empty() && touches().isEnabled())
            leaveOrChangeAccount();
        else if (chance() % 4 == 0 && !popups().hasPopup(tags::Popup1Full) && runningScene()->tag() != tags::kHub)
            engine().backKey();
        frame(static_cast<int>(chance() % 90));
    }

    void leaveOrChangeAccount()
    {
        agrees = false;
        steps += " (hub)";
        if (chance() % 3 == 0)
            moduleManager().goTitle();
        else if (moduleManager().chosen() == SignInProvider::Guest)
            VeskInfoGuestSignInPopup::open(chance() % 2 ? SignInProvider::Google : SignInProvider::Facebook);
        else
            popups().addModalPopup(readLayout<VeskModalLayer>("ccb/VeskInfoFacebookPopup"));
    }

    void changeThePhone()
    {
        constexpr Outcome kMishaps[] = {Outcome::Cancelled, Outcome::Refused, Outcome::Fails, Outcome::Silent};
        const auto outcome = [&] { return chance() % 4 ? Outcome::Succeeds : kMishaps[chance() % 4]; };
        phone.google = {std::string("7") + holder, "Robin", "token", outcome()};
        phone.facebook = {std::string("8") + holder, "Robin", "token", outcome()};
        phone.googleKnowsPlayer = chance() % 2;
        phone.delay = chance() % 3 ? 0.1f : 2;
        const unsigned event = chance() % 12;
        if (event == 0)
            java().callNative("nativeModuleSetGoogleLoginInfo", {phone.google.id, "Robin", "token"});
        else if (event == 1)
            java().callNative("nativeGoogleLogout");
        else if (event == 2)
            java().callNative("nativeModuleSetLocalUserInfo", {phone.facebook.id, "Robin", "", "token", ""});
        else if (event == 3)
            engine().pause(), engine().resume();
        else if (event == 4)
            java().callNative("nativeModuleRunFuncCallback");
    }

    void wander()
    {
        server.everyAnswer = [this](const PracticeRequest& request, HttpResponse& response) {
            watch(request, response);
        };
        if (known.empty())
            known = owners();
        changeThePhone();
        VeskTitle::replaceAllScenes();
        for (unsigned left = 10 + chance() % 60; left > 0 && !HasFailure(); --left) {
            if (chance() % 5 == 0)
                changeThePhone();
            takeAStep();
        }
    }

    /// As its owner would look for it. The old way to an empire that has moved unheard tells where it is.
    void returnTo(const std::string& who)
    {
        const bool hasGone = reachOf(who).empty();
        phone.google = {who[0] == 'G' ? who.substr(1) : "79", "Robin", "token"};
        phone.facebook = {who[0] == 'F' ? who.substr(1) : "89", "Robin", "token"};
        const char* row = who == "guest"  ? "mButtonGuestSelect"
                          : who[0] == 'G' ? "mButtonGameCenterSelect"
                                          : "mButtonFacebookSelect";
        VeskTitle::replaceAllScenes();
        wait(4);
        for (int tries = 0; tries < 20 && !HasFailure(); ++tries) {
            if (hasGone ? says(kHasGone) : shown("VeskTitleServerPopup") && moduleManager().getUID() == accountOf(who))
                return;
            const char* next = shown("VeskTitleServerPopup")       ? "VeskTitleServerPopup/onButtonCloseClicked"
                               : shown("VeskInfoGuestSignInPopup") ? "mButtonAlreadyAccount"
                               : shown("Popup2Full")               ? "Popup2Full/mButton1"
                               : shown("VeskTitleSignInPopup")     ? row
                                                                   : nullptr;
            tap(next ? next : startButton());
            wait(3);
        }
        ADD_FAILURE() << who << " finds no way back";
    }

    // --- The game's lives ---

    /// A process of its own, until it is killed. What the login server has done stays, and what the walk knows.
    void live(const std::function<void()>& play)
    {
        const Json::Value end = json(inACopy(
            [&] {
                play();
                if (HasFailure() || std::getenv("SHOW_LOG"))
                    std::printf("%s\n", steps.c_str());
                std::fflush(nullptr);
                Json::Value left;
                left["hasFailed"] = HasFailure();
                left["accounts"] = server.world().accounts().tree();
                for (const auto& [empire, has] : known)
                    left["known"][std::to_string(empire)] = std::string(has.begin(), has.end());
                for (const auto& [account, to] : untold)
                    left["untold"][account] = to;
                return Json::FastWriter().write(left);
            },
            1000));
        ASSERT_FALSE(end["hasFailed"].asBool());
        known.clear();
        untold.clear();
        for (const std::string& empire : end["known"].getMemberNames())
            for (const char owner : end["known"][empire].asString())
                known[std::stoll(empire)].insert(owner);
        for (const std::string& account : end["untold"].getMemberNames())
            untold[account] = end["untold"][account].asString();

        const Json::Value accounts = end["accounts"];
        std::set<int64_t> founded;
        for (const Json::Value& homes : accounts["homes"])
            for (const Json::Value& empire : homes)
                founded.insert(empire.asInt64());
        for (const int64_t empire : founded)
            if (!server.world().empire(empire))
                server.world().found(1, "Walker", 1, "unborn");
        server.world().accounts() = Accounts(accounts);
    }

    std::mt19937 chance;
    std::string steps;
    char holder = '1';
    bool agrees = false; // to an empire's move
    /// The guest's account, when the game has just heard that it was linked.
    std::string linked;
    Owners known;
    /// Accounts whose empire has moved without an answer, and where it is.
    std::map<std::string, std::string> untold;
    Node* lastTitle = nullptr;
};
} // namespace

TEST_F(AccountWalk, WhoeverHasAnEmpireKeepsIt)
{
    constexpr unsigned kLivesOfAPhone = 6; // by then all have an empire, and little changes any more
    const unsigned seed = fromEnvironment("SEED", 1), lives = fromEnvironment("STEPS", 4);
    std::printf("SEED=%u\n", seed);
    chance.seed(seed);
    settings().flush();
    giveDeviceIdToGuest(); // who has an empire from the start
    const std::string settingsFile = files().writablePath() + "settings.json", newFile = settingsFile + ".new";
    const std::string newPhone = contentOf(settingsFile);
    const Accounts newGalaxy = server.world().accounts();
    const auto restart = [] {
        settings().load();
        loadDeviceId();
    };
    for (unsigned life = 1; life <= lives && !HasFailure(); ++life) {
        const unsigned fate = chance();
        const bool isFull = chance() % 6 == 0; // no room for a new file
        if (isFull)
            std::filesystem::create_directories(newFile + "/full");
        live([&] {
            chance.seed(fate);
            if (life > 1)
                restart();
            wander();
        });
        if (isFull) { // what couldn't be stored is forgotten
            std::filesystem::remove_all(newFile);
            known.clear();
            untold.clear();
        }
        if (life % kLivesOfAPhone != 0 && life != lives)
            continue;
        restart();
        for (const std::string& who : ways)
            if (!HasFailure() && (!reachOf(who).empty() || untold.contains(accountOf(who))))
                live([&] { returnTo(who); });
        known.clear();
        untold.clear();
        server.world().accounts() = newGalaxy;
        files().write(settingsFile, newPhone);
        restart();
    }
}
