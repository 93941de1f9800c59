/*
 * Walks the game's screens and writes text files of what they show, with no expectations of its
 * own. For each way that the sweep hands over, write hooks the server and the browser, opens the
 * way and lets look describe it. From there look calls itself for the buttons it presses, and each
 * press gets a file named after the path of presses so far. What happens in between gathers in
 * mTold, which look empties, while seen compares places in mPlaces between two passes to tell
 * resting nodes from moving ones.
 */
#include "Folders.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/Progress.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "hub/VeskMainTop.h"
#include "platform/desktop/DesktopPhone.h"
#include "start/EmpirePresets.h"
#include "tests/whole/LongSweep.h"

#include <filesystem>
#include <fstream>

namespace
{
/// For tools/screens: writes down what each way in shows, and what a press on each button asks for, plays and shows.
class ScreensTest : public LongSweep
{
protected:
    // Replaces the inherited teardown without calling it, so nothing from there runs after a
    // sweep.
    void TearDown() override {}

    void write(const std::string& empire)
    {
        // Bounds the recursion in look: with 3, names go down to "way > a > b > c", where look
        // gets 0 presses and goes no further.
        constexpr int kPresses = 3;
        takePreset(server.world(), empire);
        // The slash at the end matters, since file names are appended to this as they are.
        mFolder = SOURCE_FOLDER "/build/screens/" + empire + "/";
        sweep([this](const std::string& way) {
            std::filesystem::create_directories(mFolder);
            // Both hooks are set before the way is opened, so that requests made while opening are
            // told too. They append to mTold, and the next look takes it.
            server.everyAnswer = [this](PracticeRequest request, HttpResponse&) {
                // These two fields would differ from run to run and make equal screens look
                // different.
                for (const char* drawnFromTheClock : {"uuid", "receipt"})
                    request.fields.erase(drawnFromTheClock);
                mTold += request.id.empty() ? "" : "asks " + asked(request) + "\n";
            };
            desktopPhone().browser = [this](const std::string& address) { mTold += "opens " + address + "\n"; };
            open(way);
            std::ofstream(mFolder + way) << look(way, {}, kPresses);
            return "";
        });
    }

private:
    /// What has been told since the press, and what is drawn now. What the buttons lead to goes into files of their
    /// own: those of the way in, then those that a popup adds.
    std::string look(const std::string& path, const Names& known, int presses)
    {
        constexpr unsigned kPatience = 1000;
        wait(3); // cards turn, bars fill
        // Taking mTold empties it, so that a press made further down tells of its own requests and
        // not of those before it.
        const std::string told =
            std::exchange(mTold, "") + "plays " + sound().lastEffect() + ", " + sound().currentMusic() + "\n";
        // The way in has no known names and gets its buttons pressed. After that, buttons are
        // pressed only while something lies over the running scene; a press that merely led to
        // another scene is described and left there.
        const bool hasNew = presses > 0 && (known.empty() || topmost() != runningScene());
        // The names on show now join the older ones and go down to the next look, so a popup's
        // buttons are pressed there but those beneath it are not pressed again.
        Names names = canBePressed();
        names.insert(known.begin(), known.end());
        std::map<std::string, int> count;
        for (Node* button : hasNew ? pressable() : std::vector<Node*>()) {
            const std::string name = nameOf(button);
            // Skips what an earlier look on this path already saw, and the buttons in VeskMainTop
            // unless the path began at the hub.
            if (known.contains(name) || (liesIn<VeskMainTop>(button) && !path.starts_with(kHubWayIn)))
                continue;
            // Buttons that share a name need files of their own: the first gets "way > name", the
            // second "way > name 2".
            const std::string next = path + " > " + name + (++count[name] > 1 ? format(" %d", count[name]) : "");
            const auto press = [&] {
                std::srand(1); // whatever was drawn by chance before
                tapAt(middleOf(button));
                if (TextField::focused())
                    type("7");
                settle();
                return look(next, names, presses - 1);
            };
            // The loop goes on with the same button pointers after a press, so it relies on
            // inACopy leaving the game here as it was.
            std::ofstream(mFolder + next) << inACopy(press, kPatience);
        }
        // This pass only fills mPlaces, and its text is dropped. The pass after the wait is the
        // one written, as it has places to compare with.
        seen(runningScene(), {});
        wait(0.4f);
        return told + seen(runningScene(), {});
    }

    /// In the order of drawing. What has moved or faded since the last call is nowhere in particular.
    std::string seen(Node* node, const Shade& outer)
    {
        // A frame more or less changes all of it.
        static const Names kBattlefield{"mWarBack", "mMyFleet", "mWarOverlay"};
        // Null is allowed, since a button may have no background or title. Returning here leaves
        // out the children as well.
        if (!node || !node->isVisible() || kBattlefield.contains(node->name()))
            return "";
        const Shade shade = node->shaded(outer);
        if (shade.a <= 0)
            return "";
        std::string all;
        if (const std::string look = lookOf(node); !look.empty()) {
            const Transform place = node->worldTransform();
            // Two opposite corners, both carried into world space. For a turned or mirrored node
            // the second may be smaller than the first.
            const Point from = place({}), to = place({node->contentSize().width, node->contentSize().height});
            // A share from 0 to 1 becomes 0 to 255, so 0.5 gives 127.5, is rounded to 128 and is
            // written as 80.
            const auto byte = [](float share) { return static_cast<int>(std::lround(share * 255)); };
            const std::string where = format("at %ld, %ld to %ld, %ld in #%02x%02x%02x%02x", std::lround(from.x),
                                             std::lround(from.y), std::lround(to.x), std::lround(to.y), byte(shade.r),
                                             byte(shade.g), byte(shade.b), byte(shade.a));
            // A node met for the first time has an empty entry and counts as moving. The text
            // holds the colour too, so a fade counts like a move, while a shift lost in rounding
            // does not.
            const bool isStill = std::exchange(mPlaces[node], where) == where;
            all = "  " + node->name() + " " + look + " " + (isStill ? where : "moves");
            // Keeps each node on one line, even when its text has several.
            std::ranges::replace(all, '\n', '|');
            all += "\n";
        }
        // Asked for by the button's current state, so that pictures and titles of its other states
        // stay out.
        if (const auto* button = dynamic_cast<Button*>(node)) {
            all += seen(button->background(button->state()), shade);
            all += seen(button->titleLabel(button->state()), shade);
        }
        for (const Ref<Node>& child : node->children())
            all += seen(child, shade);
        return all;
    }

    // Empty means that the node itself gets no line; seen still goes through its children. The
    // order of the casts decides: a Control returns before its text would be asked for.
    static std::string lookOf(const Node* node)
    {
        const auto* sprite = dynamic_cast<const Sprite*>(node);
        const auto* patch = dynamic_cast<const NinePatch*>(node);
        if (const Frame frame = sprite ? sprite->frame() : patch ? patch->frame() : Frame()) {
            const std::string file = std::filesystem::path(frame.texture->path()).filename().string();
            if (file.starts_with("ui_comp_")) // tiles, hundreds of them in a popup's decorations
                return "";
            // A part of a shared texture is told apart by its corner, as in "from 32, 64".
            return file + (frame.isWhole() ? "" : format(" from %g, %g", frame.rect.x, frame.rect.y));
        }
        if (const auto* control = dynamic_cast<const Control*>(node))
            return control->isEnabled() ? "" : "(off)";
        if (const auto* progress = dynamic_cast<const Progress*>(node))
            return format("%.0f%%", progress->percent());
        return dynamic_cast<const ColorLayer*>(node) ? "plain" : textOf(node);
    }

    std::string mFolder, mTold;
    std::map<const Node*, std::string> mPlaces;
};
} // namespace

TEST_P(ScreensTest, OfAVeteranAreWritten)
{
    write("veteran");
}

TEST_P(ScreensTest, OfANewcomerAreWritten)
{
    write("newcomer");
}

// Range leaves out its end, so the shares run from 0 to kShares - 1.
INSTANTIATE_TEST_SUITE_P(Shares, ScreensTest, testing::Range(0, kShares));
