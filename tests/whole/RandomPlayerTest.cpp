#include "data/Terms.h"
#include "engine/controls/TextField.h"
#include "engine/services/Log.h"
#include "hub/VeskMainScene.h"
#include "start/EmpirePresets.h"
#include "start/screens/WaysIn.h"
#include "tests/support/Environment.h"
#include "tests/support/ScriptedChat.h"
#include "tests/whole/Places.h"

#include <random>
#include <set>

namespace
{
constexpr const char* kFromTheStart = "FromTheStart";
constexpr unsigned kStepsOfARound = 30;

/// The refusals that the game or a feature reacts to, and one that nobody knows.
const std::vector<std::string> kRefusals{"100", "101", "103", "105", "108", "109", "110", "114", "121", "147",
                                         "150", "153", "154", "157", "158", "161", "167", "183", "209", "239",
                                         "307", "309", "313", "334", "335", "347", "348", "999", "9999"};
/// These end the game or sign the player out, so they are kept for the last round.
const std::vector<std::string> kLastWords{"142", "143", "145"};

std::vector<std::string> allWays()
{
    std::vector<std::string> ways = waysIn();
    ways.push_back(kFromTheStart);
    return ways;
}

bool endsTheGame(const Node* control)
{
    const auto* button = dynamic_cast<const Button*>(control);
    return button && button->title() == term("button_disagree");
}

/// Goes in and finds the way back to the hub. Goes in again, and taps, drags and presses the back key by chance, while
/// the server answers well, badly, late or not at all. Whatever happens, nothing may crash, and the player must be left
/// with something to press. A long walk is made of rounds, each of which has to find back and goes in anew.
class RandomPlayer : public GameTest, public testing::WithParamInterface<std::string>
{
protected:
    RandomPlayer()
    {
        const unsigned seed = fromEnvironment("SEED", 1);
        say(format("SEED=%u", seed));
        std::seed_seq seeds{seed, static_cast<unsigned>(std::hash<std::string>()(GetParam()))};
        chance.seed(seeds);
        std::srand(seed);
        const char* preset = std::getenv("AS");
        EXPECT_TRUE(!preset || takePreset(server.world(), preset)) << "there is no such empire";
    }

    void walkIn()
    {
        if (GetParam() == kFromTheStart) {
            launch();
        } else if (!std::exchange(wasIn, true)) {
            open(GetParam());
        } else { // what was done since may have closed the way
            openByName(GetParam());
            waitUntil(hasArrived, 25);
            settle();
        }
    }

    /// The way may have closed by what he has done since.
    void walkInAgain()
    {
        if (openByName(GetParam()))
            settle();
    }

    /// Some buttons sign the player out, and by chance alone he would spend the rest of the walk on the title.
    void signInAgain()
    {
        say("signs in again");
        director().replace(create<Scene>()); // the phone's late answer to a title would drop the question
        ASSERT_TRUE(signInAtOnce(ScriptedServer::kAddress, [this] { frame(); }));
        openByName(kHubWayIn);
        settle();
    }

    /// The server's temper differs from round to round: it takes a calm one to get deep into a feature.
    void playRound(unsigned steps, bool isLast)
    {
        const int oneIn = isLast ? 1 : oneOf<int>({1, 2, 5, 20});
        server.everyAnswer = [=, this](const PracticeRequest& request, HttpResponse& response) {
            const bool isFirst = asked.insert(request.id).second;
            if (isFirst || below(oneIn) == 0)
                spoil(request, response, isLast);
        };
        for (; steps > 0 && !director().isEnding(); --steps, ++stepsTaken)
            step();
        server.everyAnswer = nullptr;
        server.release();
        waitUntil([&] { return director().isEnding() || (whyDeaf().empty() && !pressable().empty()); }, 40);
    }

    void step()
    {
        std::vector<Node*> controls = pressable();
        std::erase_if(controls, endsTheGame); // or most walks would be over after a few steps
        const int choice = below(100);
        if (says(term("msg_quit_game"))) {
            say("stays in the game");
            engine().backKey();
        } else if (TextField::focused() && choice < 70) {
            say("types");
            type(oneOf<std::string>({"Vega", "", "a", "Империя 제국 帝国", "%s%n&=#", std::string(300, 'x')}));
        } else if (choice < 60 && !controls.empty()) {
            tapOneOf(below(3) ? leastTapped(controls) : controls);
        } else if (choice < 70) {
            say("taps somewhere");
            tapAt(somewhere());
        } else if (choice < 80) {
            say("drags");
            drag(somewhere(), somewhere());
        } else if (choice < 92) {
            say("goes back");
            engine().backKey();
        } else if (choice < 95) {
            say("leaves and returns");
            engine().pause();
            engine().resume();
        } else if (chatServer().socket()) {
            spoilChat();
        }
        wait(oneOf<float>({kFrame, 0.1f, 0.4f, 0.4f, 0.8f, 1.5f}));
        if (server.holds() && below(2))
            server.release();
    }

    /// As one who wants to get out: in each new place the back key, then whatever can be pressed, with some patience.
    bool findsTheHub()
    {
        Weak<Node> triedBack, triedBefore;
        for (int steps = 0; steps < 200 && isAboveTheHub() && !isAtTheHub(); ++steps) {
            waitUntil([&] { return whyDeaf().empty(); });
            const Weak<Node> place = topmost();
            const std::vector<Node*> controls = pressable();
            // Where the back key only opens a question that the next one closes, a button has to lead on.
            const bool circles = std::exchange(triedBefore, triedBack) == place;
            const bool isNew = std::exchange(triedBack, place) != place && !circles;
            // The pages of one scene all look like one place, so the back key gets further chances. At last chance
            // decides, for the way out that is a question to be confirmed.
            if (TextField::focused() || (steps < 30 ? isNew || steps % 3 == 2 : below(3) == 0)) {
                say("goes back");
                engine().backKey();
            } else if (!controls.empty()) {
                tapOneOf(controls);
            } else {
                say("taps somewhere");
                tapAt(somewhere());
            }
            waitUntil([&] { return topmost() != place; }, 3);
            settle();
        }
        return isAtTheHub();
    }

    static bool isAboveTheHub() { return director().stackSize() > 1 || dynamic_cast<VeskMainScene*>(runningScene()); }
    bool isAtTheHub() const
    {
        return dynamic_cast<VeskMainScene*>(topmost()) && whyDeaf().empty() && !pressable().empty();
    }

    void spoil(const PracticeRequest& request, HttpResponse& response, bool mayEnd)
    {
        const int choice = below(100);
        const std::string about = "  " + request.id + " ";
        if (choice < 5) {
            say(about + "fails");
            response = {.error = "Connection refused"};
        } else if (choice < 9) {
            say(about + "is cut short");
            response.body.resize(response.body.size() / 2);
        } else if (choice < 15) {
            say(about + "is late");
            server.hold();
        } else if (Json::Value body; choice < 35 && Json::Reader().parse(response.body, body) && body.isObject()) {
            if (choice < 25)
                body["err"] = oneOf(mayEnd && below(6) == 0 ? kLastWords : kRefusals);
            else
                confuse(body);
            say(about + (choice < 25 ? "is refused with " + body["err"].asString() : "is of the wrong kind"));
            response.body = body.toStyledString();
        }
    }

    void spoilChat()
    {
        const int choice = below(4);
        say(format("  the chat misbehaves (%d)", choice));
        if (choice == 0) {
            chatServer().hangUp();
        } else if (choice == 1) {
            chatServer().answers = !chatServer().answers;
        } else if (choice == 2) {
            chatServer().sendText(oneOf<std::string>({"{\"data\":", "[]\n", std::string(9000, '[')}));
        } else {
            Json::Value data =
                json(R"({"user_id": "1", "user_name": "A@", "user_empire_id": "9001", "user_message": "%s",
                "timestamp": 1, "rooms": [{}], "last_chats": [{}], "notice": "", "error_code": 3})");
            confuse(data);
            chatServer().say(oneOf<std::string>({"res_login", "res_join_room", "notify_user_chat", "res_error"}), data);
        }
    }

    /// Told at once: a crash leaves no time for it.
    static void say(const std::string& words)
    {
        std::printf("%s\n", words.c_str());
        std::fflush(stdout);
    }

    bool wasIn = false;
    unsigned stepsTaken = 0;

private:
    void tapOneOf(const std::vector<Node*>& controls)
    {
        const Node* control = oneOf(controls);
        say("taps " + nameOf(control));
        ++taps[nameOf(control)];
        tapAt(middleOf(control));
    }

    /// Curiosity leads further than chance alone, which keeps closing what it has opened.
    std::vector<Node*> leastTapped(std::vector<Node*> controls)
    {
        const auto tapsOn = [this](const Node* control) { return taps[nameOf(control)]; };
        const int least = tapsOn(std::ranges::min(controls, {}, tapsOn));
        std::erase_if(controls, [&](const Node* control) { return tapsOn(control) > least; });
        return controls;
    }

    static std::string nameOf(const Node* control) { return control->name() + " " + control->handlerName(); }

    int below(size_t limit) { return static_cast<int>(chance() % limit); }
    template <class T> T oneOf(const std::vector<T>& things) { return things[below(things.size())]; }
    Point somewhere() { return {windowSize().width * below(1000) / 1000, windowSize().height * below(1000) / 1000}; }

    /// Puts something else in the place of some of its values.
    void confuse(Json::Value& value)
    {
        static const Json::Value others = json(R"([null, 0, -1, 2147483647, 1e30, "", "word", [], [7], {}, true])");
        for (Json::Value& member : value)
            if (below(8) == 0)
                member = others[below(others.size())];
            else
                confuse(member);
    }

    std::mt19937 chance;
    std::map<std::string, int> taps;
    std::set<std::string> asked;
};
} // namespace

TEST_P(RandomPlayer, BreaksNothingAndIsNeverStuck)
{
    walkIn();
    EXPECT_EQ(flaws(log), std::vector<std::string>());
    const bool beganAboveTheHub = isAboveTheHub();
    if (beganAboveTheHub) { // what comes before it, like the title, has tests of its own
        ASSERT_TRUE(findsTheHub()) << "no way leads back, though the server is honest";
        EXPECT_EQ(flaws(log), std::vector<std::string>());
        walkInAgain();
    }

    mayMissThings = true; // the server begins to talk nonsense
    const unsigned steps = fromEnvironment("STEPS", kStepsOfARound);
    while (stepsTaken < steps) {
        const bool isLast = steps - stepsTaken <= kStepsOfARound;
        playRound(isLast ? steps - stepsTaken : kStepsOfARound, isLast);
        if (director().isEnding())
            break;
        ASSERT_EQ(whyDeaf(), "");
        ASSERT_TRUE(!pressable().empty() || shown("VeskWarGuide")) << "nothing is left to press";
        if (isLast || !beganAboveTheHub)
            continue;
        say("looks for the hub");
        if (!findsTheHub()) {
            ASSERT_FALSE(isAboveTheHub()) << "no way leads back, though the server is honest again";
            signInAgain();
        }
        walkInAgain();
    }
    say(format("took %u steps%s", stepsTaken, director().isEnding() ? "; the game has ended" : ""));
}

INSTANTIATE_TEST_SUITE_P(Ways, RandomPlayer, testing::ValuesIn(allWays()), [](const auto& way) {
    std::string name = way.param;
    std::ranges::replace_if(
        name, [](unsigned char c) { return !std::isalnum(c); }, '_');
    return name;
});
