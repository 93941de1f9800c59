#pragma once

#include "core/Calendar.h"
#include "core/DailyLimits.h"
#include "core/KeptCards.h"
#include "core/News.h"
#include "core/Offers.h"
#include "core/Popups.h"
#include "core/Recharges.h"
#include "core/RepeatBattle.h"
#include "core/Session.h"
#include "core/SharedPopups.h"
#include "core/Stage.h"
#include "core/Store.h"
#include "core/Tags.h"
#include "core/Tooltips.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "start/Desktop.h"
#include "startup/VeskApplication.h"
#include "tests/support/ScriptedServer.h"

#include <gtest/gtest.h>
#include <source_location>

/// Calls `visit` for a node and all below it, in the order of drawing.
void eachNode(Node* root, const std::function<void(Node*)>& visit);

template <class T> std::vector<T*> allOf(Node* root)
{
    std::vector<T*> found;
    eachNode(root, [&found](Node* node) {
        if (auto* one = dynamic_cast<T*>(node))
            found.push_back(one);
    });
    return found;
}

/// The real game without a window, on a hand-set clock, against a scripted practice galaxy. See tests/README.md.
class GameTest : public testing::Test
{
public:
    static constexpr float kFrame = 1 / 60.0f;
    /// A step that fails names the test's own line.
    using Where = std::source_location;

    GameTest();
    ~GameTest() override;

    // --- Starting: each takes the steps before it, unless they were taken ---
    /// As a player starts it: the loading scene comes next.
    void launch();
    /// Texts and tables are read; an empty scene is on stage.
    void load();
    /// The veteran is signed in, on the empty scene.
    void signIn();
    /// The hub is on stage and stands still.
    void enterHub();
    /// Goes to a screen, popup or layout on its way in, from the hub, and lets it appear.
    void open(const std::string& name, Where where = Where::current());

    // --- Time ---
    void frame(int count = 1);
    void wait(float seconds);
    /// The device sleeps; the player comes back to what was open, from an hour on to the hub.
    void sleep(int seconds);
    /// Lets time pass until it holds; false when it still doesn't after so many seconds.
    bool waitUntil(const std::function<bool()>& holds, float seconds = 20);
    /// Until the replies are in and touches are on, then long enough for a popup to appear or go.
    void settle();

    // --- The player. A name is a member's, a handler's or a class's; "Popup2Full/mButton0" looks inside the first ---
    /// Waits until it is shown and touches are on, touches its middle and settles. Fails with the reason when the touch
    /// can't reach it.
    void tap(const std::string& name, Where where = Where::current());
    void tap(Node* node, Where where = Where::current());
    /// Presses a button of a list's cell, wherever the list stands.
    void pressIn(Node* cell, const std::string& button);
    /// Only the touch, at once, in points.
    void tapAt(Point at);
    void drag(Point from, Point to);
    /// Into the field that has the keyboard, with the return key after it.
    void type(const std::string& text, Where where = Where::current());
    void back();
    /// The first button of the two-button dialog, and the tap that closes an action's result.
    void confirm(Where where = Where::current()) { tap("Popup2Full/mButton0", where); }
    void dismissResult(Where where = Where::current()) { tap("VeskActionPopup/mConfirmButton", where); }

    // --- The veteran in the practice galaxy; the game hears of a change with its next reply ---
    static constexpr int64_t kVeteran = World::kVeteran;
    Empire& veteran() { return *server.world().empire(kVeteran); }
    void changeEmpire(const std::function<void(Empire&)>& edit) { server.world().change(kVeteran, edit); }

    // --- What is seen ---
    /// On the running scene; the topmost popup first.
    Node* find(const std::string& name) const;
    template <class T> T* find(const std::string& name) const { return dynamic_cast<T*>(find(name)); }
    /// All of a class on the running scene, shown or not, in the order of drawing.
    template <class T> std::vector<T*> all() const { return allOf<T>(runningScene()); }
    bool shown(const std::string& name) const;
    /// Fails when there is no such button.
    bool enabled(const std::string& name) const;
    /// The text of a label, a button or a field.
    std::string text(const std::string& name) const;
    template <class... Names> std::vector<std::string> texts(const Names&... names) const { return {text(names)...}; }
    /// The file that a sprite shows, without folder and ending.
    std::string picture(const std::string& name) const;
    /// Some shown label or button holds these words.
    bool says(const std::string& words) const;
    /// A line in the log about something that is missing fails the test, unless it was asked for here.
    bool logged(const std::string& words);
    /// The reason why touches are off, in words; empty when they are on.
    std::string whyDeaf() const;
    /// Writes the picture; `draws` has to be set before the start.
    void shot(const std::string& path);
    /// A file of the test's own, in front of what ships.
    void provide(const std::string& name, const std::string& content);

    Size pixels{1136, 640};
    bool draws = false;
    /// The galaxy's time in seconds, a Wednesday's noon at first; it runs with the frames.
    double serverTime = 1797422400;
    std::vector<std::string> log;
    /// For a test whose server or files are odd.
    bool mayMissThings = false;
    /// For a test whose prices aren't the galaxy's: else what a tap in a popup takes has to stand among the costs
    /// shown, and not in red.
    bool mayInventPrices = false;

private:
    enum class Stage { Off, Launched, Loaded, SignedIn, Hub };
    void failOnMissingThings();
    bool reaches(Stage stage);

    PassingFolder mHome;
    VeskApplication mGame;
    Stage mStage = Stage::Off;
    std::vector<std::string> mExpected;

public:
    ScriptedServer server;
};

/// The text of a label, a button or a field.
std::string textOf(const Node* node);
/// The file that a sprite shows, without folder and ending.
std::string pictureOf(const Node* node);
/// All that is written in a node as it is shown, in the order of drawing: "Buy it? | 20 | OK". One line of a test then
/// finds wrong headings, captions and notes, too.
std::string wordsIn(Node* root);
/// The middle of a node, in the window's points.
Point middleOf(const Node* node);
/// Why a touch on this button or menu item would do nothing; empty when it would arrive.
std::string whyUntouchable(Node* node);
