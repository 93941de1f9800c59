#include "tests/support/Game.h"

#include "core/Addresses.h"
#include "core/VeskModalLayer.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "engine/time/SteadyClock.h"
#include "start/screens/WaysIn.h"
#include "tests/support/ScriptedChat.h"

#include <array>
#include <filesystem>
#include <ranges>

namespace
{
// Parts of log lines, compared as plain substrings: a message worded differently slips through
// unnoticed.
constexpr const char* kMissing[] = {"can't be loaded", "has the picture", "can't be played",  "no sound for",
                                    "no tile",         "can't be read",   "holds no particle"};
constexpr float kPopupSeconds = 0.7f, kHubSeconds = 2;
} // namespace

std::string textOf(const Node* node)
{
    if (auto* label = dynamic_cast<const Label*>(node))
        return label->text();
    if (auto* button = dynamic_cast<const Button*>(node))
        return button->title();
    if (auto* field = dynamic_cast<const TextField*>(node))
        return field->text();
    return "";
}

std::string pictureOf(const Node* node)
{
    const auto* sprite = dynamic_cast<const Sprite*>(node);
    return sprite && sprite->texture() ? std::filesystem::path(sprite->texture()->path()).stem().string() : "";
}

std::string whyUntouchable(Node* node)
{
    auto* control = dynamic_cast<Control*>(node);
    auto* item = dynamic_cast<MenuItem*>(node);
    // A menu item gets its touches through the layer above it, while another control is its own
    // layer; that layer has to be registered for touches.
    auto* layer = dynamic_cast<Layer*>(item ? item->parent() : node);
    const Point at = middleOf(node);
    if (!node->isRunning() || !node->isShown())
        return "it is not shown";
    if ((control && !control->isEnabled()) || (item && !item->isEnabled()))
        return "it is disabled";
    if ((control || item) && layer && !touches().has(layer))
        return "its touches are taken away; a popup may lie over it";
    if (at.x < 0 || at.y < 0 || at.x > windowSize().width || at.y > windowSize().height)
        return "it lies outside the window";
    return "";
}

void eachNode(Node* root, const std::function<void(Node*)>& visit)
{
    if (!root)
        return;
    visit(root);
    // The size is read anew on each turn, and the Ref keeps the child alive while its own subtree
    // is visited.
    for (size_t i = 0; i < root->children().size(); ++i) { // a visit may take nodes away
        const Ref<Node> child = root->children()[i];
        eachNode(child, visit);
    }
}

std::string wordsIn(Node* root)
{
    std::string words;
    eachNode(root, [&words](const Node* node) {
        if (const std::string text = textOf(node); !text.empty() && node->isShown())
            words += (words.empty() ? "" : " | ") + text;
    });
    return words;
}

Point middleOf(const Node* node)
{
    return node->toWorld({node->contentSize().width / 2, node->contentSize().height / 2});
}

// The server is the last member, so serverTime is set before the server can ask for it, and the
// server goes before the members its clock reads.
GameTest::GameTest() : server([this] { return static_cast<int64_t>(serverTime); })
{
    // Game and server read the same number, so they can't drift apart.
    setSteadyClock([this] { return serverTime; });
    setenv("LANGUAGE", "en", 1);
    setenv("LC_ALL", "C", 1);
    setenv("TZ", "UTC", 1);
    setLogSink([this](const std::string& line) { log.push_back(line); });
    sound().setSilent(true);
    setUpDesktop(mHome.path());
    setPracticeServer(ScriptedServer::kAddress);
    setWorldOfWaysIn(&server.world());
    standInForChat(server.world().settings().clock);
}

/// Pictures, sounds and texts: a screen without them looks or sounds wrong, and no other check would see it.
void GameTest::failOnMissingThings()
{
    for (const std::string& line : log) {
        const auto has = [&line](std::string_view words) { return line.find(words) != std::string::npos; };
        // A line fails the test when it holds one of kMissing and none of the words given to
        // logged(). As this runs at the end, logged() may also be called after the line was
        // written.
        if (std::ranges::any_of(kMissing, has) && std::ranges::none_of(mExpected, has))
            ADD_FAILURE() << "something is missing: " << line;
    }
}

// The order matters: missing things are reported first, so that HasFailure() counts them and the
// log is printed. The engine stops while the clock and the log sink still work; both hold this
// object and have to be unset before it goes.
GameTest::~GameTest()
{
    if (!mayMissThings)
        failOnMissingThings();
    server.release();
    engine().stop();
    standInForChat(nullptr);
    setSteadyClock(nullptr);
    setLogSink(nullptr);
    if (HasFailure() || std::getenv("SHOW_LOG"))
        for (const std::string& line : log)
            std::printf("log: %s\n", line.c_str());
}

// --- Starting ---

/// True the first time: the step to this stage has to be taken.
bool GameTest::reaches(Stage stage)
{
    // The stage is noted before its step runs, so a step that failed isn't tried again by the next
    // call. From Loaded, enterHub() takes just SignedIn and Hub.
    const bool isNew = mStage < stage;
    mStage = std::max(mStage, stage);
    return isNew;
}

void GameTest::launch()
{
    if (reaches(Stage::Launched)) {
        EXPECT_TRUE(engine().start(mGame, {.pixels = pixels, .draws = draws, .window = false}));
    }
}

void GameTest::load()
{
    launch();
    if (!reaches(Stage::Loaded))
        return;
    skipLoading();
    frame();
}

void GameTest::signIn()
{
    load();
    if (!reaches(Stage::SignedIn))
        return;
    EXPECT_TRUE(signInAtOnce(ScriptedServer::kAddress, [this] { frame(); }));
    settle();
    server.newRequests();
}

void GameTest::enterHub()
{
    signIn();
    if (!reaches(Stage::Hub))
        return;
    openByName(kHubWayIn);
    wait(kHubSeconds);
    server.newRequests();
}

void GameTest::open(const std::string& name, Where where)
{
    const testing::ScopedTrace trace(where.file_name(), static_cast<int>(where.line()), "opening " + name);
    enterHub();
    // enterHub() has already gone to the hub, so it isn't opened twice.
    EXPECT_TRUE(name == kHubWayIn || openByName(name)) << "there is no way in to " << name;
    EXPECT_TRUE(waitUntil(hasArrived, 25)) << "the way in to " << name << " ends too early";
    settle();
}

// --- Time ---

void GameTest::frame(int count)
{
    while (count-- > 0) {
        // Time moves first, then the server hears of it, then the game runs: in its frame the game
        // already sees the new time.
        serverTime += kFrame;
        server.timePassed();
        engine().frame(kFrame, false);
    }
}

void GameTest::wait(float seconds)
{
    // Rounded up, so 0.01 seconds is still one whole frame.
    frame(static_cast<int>(std::ceil(seconds / kFrame)));
}

void GameTest::sleep(int seconds)
{
    engine().pause();
    // Time jumps in one go, without frames between; the server hears of it with the frame after
    // resume().
    serverTime += seconds;
    engine().resume();
    frame();
}

bool GameTest::waitUntil(const std::function<bool()>& holds, float seconds)
{
    // Asked before each frame, so what holds already costs no time, and once more after the last
    // one.
    for (; seconds > 0 && !holds(); seconds -= kFrame)
        frame();
    return holds();
}

void GameTest::settle()
{
    // While the server holds replies back on purpose, waiting for them would only use up the time
    // limit.
    const auto quiet = [this] { return server.holds() || (http().waiting() == 0 && touches().isEnabled()); };
    // Lets what was just touched send its request; otherwise it could look quiet too early. The
    // second wait below is for requests that begin while a popup appears.
    frame();
    waitUntil(quiet, 5);
    wait(kPopupSeconds);
    waitUntil(quiet, 5);
}

// --- The player ---

namespace
{
constexpr std::array kMeans{"user.credit", "user.dark", "resource.gold.cur", "resource.mineral.cur"};
using Means = std::array<double, kMeans.size()>;

Means means()
{
    Means all;
    std::ranges::transform(kMeans, all.begin(), [](const char* path) { return store("info")(path).real(); });
    return all;
}

/// What stands in the cost rows of the popup that holds this button. What is red there is too much to be paid.
std::vector<double> costsAround(Node* button)
{
    // Climbs to the popup around the button. Without one the list stays empty, and tap() skips its
    // check of prices.
    while (button && !dynamic_cast<VeskModalLayer*>(button))
        button = button->parent();
    std::vector<double> costs;
    for (int row = 0; button && row < 6; ++row)
        if (const auto* cost = dynamic_cast<Label*>(findNamed(button, "mCostNum" + std::to_string(row)))) {
            // "1,200" has to lose its comma, or atof would stop at 1. A red cost becomes INFINITY,
            // which no payment comes near, so paying it fails the test.
            std::string digits = cost->text();
            std::erase(digits, ',');
            if (cost->isVisible())
                costs.push_back(cost->color() == Color{255, 0, 0} ? INFINITY : std::atof(digits.c_str()));
        }
    return costs;
}
} // namespace

void GameTest::tap(const std::string& name, Where where)
{
    const testing::ScopedTrace trace(where.file_name(), static_cast<int>(where.line()), "tapping " + name);
    ASSERT_TRUE(waitUntil([&] { return shown(name); })) << (find(name) ? "it stays hidden" : "there is none");
    // Looked up again, since frames have passed and the node may have been replaced.
    tap(find(name), where);
}

void GameTest::tap(Node* node, Where where)
{
    const testing::ScopedTrace trace(where.file_name(), static_cast<int>(where.line()), "tapping a node");
    // Keeps the node alive through the frames of waiting; it is asked again after them.
    const Ref<Node> held = node;
    ASSERT_TRUE(node);
    waitUntil([&] { return whyDeaf().empty() && whyUntouchable(node).empty(); });
    // The wait above may run out; these two then put the reason into the failure.
    ASSERT_EQ(whyDeaf(), "");
    ASSERT_EQ(whyUntouchable(node), "");
    EXPECT_TRUE(mayMissThings || !says("{{")) << "a placeholder has stayed";
    // Read before the touch, which may close the popup and change the means.
    const std::vector<double> costs = costsAround(node);
    const Means before = means();
    tapAt(middleOf(node));
    settle();
    const Means after = means();
    for (size_t i = 0; i < before.size() && !costs.empty() && !mayInventPrices; ++i) {
        // The first two means must match a cost exactly. The other two may grow while the game
        // settles: with a cost of 10,000 and 150 gained meanwhile, paid is 9,850 and grown 298.5,
        // so the gap of 150 passes. A payment no larger than grown counts as nothing taken.
        const double paid = before[i] - after[i], grown = i < 2 ? 0 : 200 + paid / 100;
        EXPECT_TRUE(paid <= grown ||
                    std::ranges::any_of(costs, [&](double cost) { return std::abs(cost - paid) <= grown; }))
            << "none of the costs shown is the " << paid << " paid of " << kMeans[i] << ", or it was red";
    }
}

void GameTest::pressIn(Node* cell, const std::string& button)
{
    ASSERT_TRUE(press(cell, button)) << button;
    settle();
}

void GameTest::tapAt(Point at)
{
    touches().began(0, at);
    // The game gets a frame between touch and release, as with a real finger.
    frame();
    touches().ended(0, at);
    frame();
}

void GameTest::drag(Point from, Point to)
{
    constexpr int kMoves = 6;
    touches().began(0, from);
    for (int i = 1; i <= kMoves; ++i) {
        frame();
        // Six equal moves, one a frame: from 0 to 60 they stand at 10, 20 and so on up to 60. One
        // more frame passes before the release.
        touches().moved(0, from + (to - from) * (static_cast<float>(i) / kMoves));
    }
    frame();
    touches().ended(0, to);
    frame();
}

void GameTest::type(const std::string& text, Where where)
{
    const testing::ScopedTrace trace(where.file_name(), static_cast<int>(where.line()), "typing " + text);
    const Ref<TextField> field = TextField::focused();
    ASSERT_TRUE(field) << "no field has the keyboard";
    while (!field->text().empty())
        field->erase();
    field->typed(text);
    field->returnPressed();
    settle();
}

void GameTest::back()
{
    engine().backKey();
    settle();
}

// --- What is seen ---

Node* GameTest::find(const std::string& name) const
{
    if (!runningScene())
        return nullptr;
    // The last child is searched first, so a popup's button wins over one of the same name below
    // it. The scene itself comes last, for names that begin with it.
    for (const Ref<Node>& child : runningScene()->children() | std::views::reverse)
        if (Node* found = findNamed(child, name))
            return found;
    return findNamed(runningScene(), name);
}

bool GameTest::shown(const std::string& name) const
{
    const Node* node = find(name);
    return node && node->isShown();
}

bool GameTest::enabled(const std::string& name) const
{
    const auto* button = find<Button>(name);
    EXPECT_TRUE(button) << "no button " << name;
    return button && button->isEnabled();
}

std::string GameTest::text(const std::string& name) const
{
    const Node* node = find(name);
    // A missing node gives words instead of an empty text, so a comparison shows what was wrong.
    return node ? textOf(node) : "(there is no " + name + ")";
}

std::string GameTest::picture(const std::string& name) const
{
    return pictureOf(find(name));
}

bool GameTest::says(const std::string& words) const
{
    return wordsIn(runningScene()).find(words) != std::string::npos;
}

bool GameTest::logged(const std::string& words)
{
    // Noted even when no line fits yet, so asking also excuses such a line that comes later.
    mExpected.push_back(words);
    return std::ranges::any_of(log, [&](const std::string& line) { return line.find(words) != std::string::npos; });
}

std::string GameTest::whyDeaf() const
{
    if (touches().isEnabled())
        return "";
    if (waiting().hasWaiting())
        return http().waiting() > 0 ? "the waiting indicator shows until a reply comes"
                                    : "the waiting indicator shows, and no request is under way";
    return waiting().hasLoadingBar() ? "the loading bar shows" : "touches were switched off and never on again";
}

void GameTest::shot(const std::string& path)
{
    // Goes past GameTest::frame, so serverTime stands still.
    engine().frame(kFrame);
    EXPECT_TRUE(renderer().save(path));
}

void GameTest::provide(const std::string& name, const std::string& content)
{
    const std::string folder = files().writablePath() + "provided/";
    files().write(folder + name, content);
    std::vector<std::string> paths = files().searchPaths();
    // Put in front just once, however many files a test provides.
    if (paths.front() != folder)
        paths.insert(paths.begin(), folder);
    files().setSearchPaths(paths);
    files().contentChanged();
}
