/*
 * Turns the English data into a longer, made-up language and looks for texts that no longer fit on
 * the screens. The translated files go into a package folder at the head of the search paths, and
 * the language is chosen before the hub is entered. Each way in is then opened in a copy of the
 * process, where the tree below the topmost node is measured in window coordinates. Faults come
 * back as one string, which is empty when all texts keep their places.
 */
#include "Folders.h"
#include "engine/controls/ScrollView.h"
#include "engine/services/Files.h"
#include "start/screens/WaysIn.h"
#include "tests/support/Fork.h"
#include "tests/whole/Places.h"

#include <filesystem>

namespace
{
constexpr int kRussian = 2, kParts = 8;

/// A made-up language with letters beyond Latin, about as much longer than English as German is.
std::string translated(std::string_view english)
{
    // Small a, e and o become two letters each, which makes the texts longer: "Home" has four
    // letters and comes out with six. Capitals stay single.
    static constexpr const char* kLetters[] = {"аа", "б",  "ц", "д", "ее", "ф", "г", "х", "и", "й", "к", "л", "м",
                                               "н",  "оо", "п", "к", "р",  "с", "т", "у", "в", "ш", "х", "ы", "з"};
    static constexpr const char* kCapitals[] = {"А", "Б", "Ц", "Д", "Е", "Ф", "Г", "Х", "И", "Й", "К", "Л", "М",
                                                "Н", "О", "П", "К", "Р", "С", "Т", "У", "В", "Ш", "Х", "Ы", "З"};
    std::string text;
    for (size_t i = 0; i < english.size(); ++i) {
        const char c = english[i];
        const std::string_view rest = english.substr(i);
        // Markup must survive: a {{...}} group, a percent sign with the character after it, and a
        // <...> tag are copied as they are. If the closing part is missing, npos wraps round to 1
        // for "{{" and to 0 for "<", so a single character is copied and the loop goes on.
        const size_t kept = rest.starts_with("{{") ? rest.find("}}") + 2
                            : c == '%'             ? 2
                            : c == '<'             ? rest.find('>') + 1
                                                   : 0;
        if (kept > 0)
            text += rest.substr(0, kept), i += kept - 1;
        else if (c >= 'a' && c <= 'z')
            text += kLetters[c - 'a'];
        else if (c >= 'A' && c <= 'Z')
            text += kCapitals[c - 'A'];
        else
            text += c;
    }
    return text;
}

/// Names and sentences; not files, addresses and keys.
bool isSaid(const std::string& value, bool isTerm)
{
    // A space outweighs a slash or underscore, so a sentence that holds one is still translated.
    // Without a space, "hero_1" is refused even as a term, "Attack" is accepted anywhere, and "OK"
    // only as a term because it is too short.
    const bool isSentence = value.find(' ') != std::string::npos;
    if (!isSentence && value.find_first_of("/_") != std::string::npos)
        return false;
    return isTerm || isSentence || (value.size() > 2 && value[0] >= 'A' && value[0] <= 'Z');
}

// Goes down through the elements and changes only the values of other nodes; attributes keep their
// English text.
void translate(pugi::xml_node node, bool isTerm)
{
    for (pugi::xml_node child : node.children())
        if (child.type() == pugi::node_element)
            translate(child, isTerm);
        else if (const std::string value = child.value(); isSaid(value, isTerm))
            child.set_value(translated(value).c_str());
}

/// As a package would bring it, in the place of Russian.
void provideLanguage()
{
    const std::string folder = files().writablePath() + "package/";
    for (const auto& file : std::filesystem::directory_iterator(MADE_ASSETS_FOLDER "/data/ENG")) {
        const std::string name = file.path().filename();
        if (name == "vqdata_sound.xml" || name == "vqdata_setting.xml" || name == "vqterm_abuse.xml")
            continue;
        pugi::xml_document document;
        document.load_file(file.path().c_str());
        // In these two files even short or small single words count as texts.
        translate(document, name == "vqterm.xml" || name == "vqbasic.xml");
        std::ostringstream content;
        // Raw format adds no indentation or line breaks that could end up in the texts.
        document.save(content, "", pugi::format_raw);
        files().write(folder + "data/RUS/" + name, content.str());
    }
    std::vector<std::string> paths = files().searchPaths();
    paths.insert(paths.begin(), folder);
    files().setSearchPaths(paths);
}

// A single-line label that has been measured already; later ones on the same surface are compared
// with it.
struct Written {
    const Node* surface;
    std::string text;
    Rect box; // in the window
};

// One hidden or nearly transparent parent is enough to hide a node, and so is a scroll view that
// doesn't show its middle.
bool isSeen(const Node* node)
{
    for (const Node* one = node; one; one = one->parent())
        if (!one->isVisible() || (one->canFade() && one->opacity() < 40))
            return false;
    return ScrollView::showsAt(middleOf(node), node);
}

// Transforms two opposite corners and sorts them, so a flipped node still gets a positive size:
// corners (50, 80) and (20, 100) give x 20, y 80, width 30, height 20.
Rect boxOf(const Node* node, Size size)
{
    const Transform world = node->worldTransform();
    const Point from = world({}), to = world({size.width, size.height});
    return {std::min(from.x, to.x), std::min(from.y, to.y), std::abs(to.x - from.x), std::abs(to.y - from.y)};
}

/// The blips of a search roam over the picture and say what they are.
bool roams(const Node* node)
{
    while (node && node->name() != "mDecoPointContainer")
        node = node->parent();
    return node;
}

/// Nodes that lie over a scene, such as a tooltip, may cover its texts.
const Node* surfaceOf(const Node* node)
{
    while (node->parent() && node->parent() != runningScene())
        node = node->parent();
    return node;
}

// The nearest nine-patch parent at least 60 wide; narrower ones are passed over. Null when the
// climb reaches the topmost node, and then the text isn't held against a frame.
const Node* frameAround(const Node* text)
{
    constexpr float kLeast = 60;
    const Node* frame = text->parent();
    while (frame && frame != topmost() &&
           (frame->contentSize().width < kLeast || !dynamic_cast<const NinePatch*>(frame)))
        frame = frame->parent();
    return frame == topmost() ? nullptr : frame;
}

/// A text in lines may fill its frame from top to bottom, unless it scrolls there.
bool overflows(const Label* label)
{
    const Node* frame = frameAround(label);
    if (!frame)
        return false;
    for (const Node* one = label; one != frame; one = one->parent())
        if (dynamic_cast<const ScrollView*>(one))
            return false;
    // The height is reckoned from the number of lines and sent through the label's own transform,
    // so its scale counts too.
    const float height = static_cast<float>(label->lines()) * label->fontSize() * Label::kLineHeight;
    return boxOf(label, {0, height}).height > boxOf(frame, frame->contentSize()).height + 2;
}

/// A text that leaves its button or frame, or lies on another one.
std::vector<std::string> misplacedTexts()
{
    std::vector<std::string> faults;
    std::vector<Written> lines;
    eachNode(topmost(), [&](Node* node) {
        if (!isSeen(node))
            return;
        if (const auto* button = dynamic_cast<Button*>(node)) {
            const Label* title = button->titleLabel(button->state());
            if (title && title->contentSize().width * title->scaleX() > button->contentSize().width + 1)
                faults.push_back("\"" + title->text() + "\" is wider than its button " + button->name());
        }
        const auto* label = dynamic_cast<Label*>(node);
        if (!label || label->text().empty() || roams(label))
            return;
        // Texts with a set width or several lines are checked for height alone and never join the
        // list for overlaps.
        if (label->dimensions().width > 0 || label->lines() > 1) {
            if (overflows(label))
                faults.push_back("\"" + label->text() + "\" (" + label->name() + ") is higher than its frame");
            return;
        }
        const Rect box = boxOf(label, label->contentSize());
        if (const Node* frame = frameAround(label)) {
            const Rect room = boxOf(frame, frame->contentSize());
            if (box.x < room.x - 2 || box.x + box.width > room.x + room.width + 2)
                faults.push_back("\"" + label->text() + "\" (" + label->name() + ") leaves its frame");
        }
        const Node* surface = surfaceOf(label);
        // The list holds only labels met earlier, so each pair is compared once.
        for (const Written& other : lines) {
            if (other.surface != surface)
                continue;
            const float across =
                std::min(box.x + box.width, other.box.x + other.box.width) - std::max(box.x, other.box.x);
            const float down =
                std::min(box.y + box.height, other.box.y + other.box.height) - std::max(box.y, other.box.y);
            // Both overlaps are negative when the boxes lie apart. With heights of 20 and 30 the
            // limit is 9: an overlap of 8 is let pass, one of 10 is a fault if the boxes also
            // share more than 3 across.
            if (across > 3 && down > 0.45f * std::min(box.height, other.box.height))
                faults.push_back("\"" + label->text() + "\" (" + label->name() + ") lies on \"" + other.text + "\"");
        }
        lines.push_back({surface, label->text() + "\" (" + label->name() + ")", box});
    });
    return faults;
}

class LanguageTest : public GameTest, public testing::WithParamInterface<int>
{
};
} // namespace

TEST_P(LanguageTest, LongerTextsInOtherLettersKeepTheirPlaces)
{
    launch();
    provideLanguage();
    session().languageIndex = kRussian;
    enterHub();
    const std::vector<std::string> ways = waysIn();
    // Part 3 of 8 takes the ways 3, 11, 19 and so on, so the parts share them all without overlap.
    for (size_t i = static_cast<size_t>(GetParam()); i < ways.size(); i += kParts) {
        const std::string faults = inACopy([&] {
            open(ways[i]);
            wait(1);
            std::string all = hasArrived() ? "" : "\n  there is no way in";
            for (const std::string& fault : misplacedTexts())
                all += "\n  " + fault;
            return all;
        });
        EXPECT_EQ(faults, "") << ways[i];
    }
}

INSTANTIATE_TEST_SUITE_P(Ways, LanguageTest, testing::Range(0, kParts));
