/*
 * Turns the source tree of a layout into a tree of LayoutElement, with attribute texts read into
 * numbers, colours, measures and words. On the way down, compile applies the styles and reads
 * kind, box and attributes; on the way up, it connects timelines, because an element's children
 * must be finished before its tracks can look for targets among them. An attribute goes to the
 * common readers first, then to those of boxes, then to the table behind layoutAttributes().
 * Tracks name their targets by text: compileTimeline turns the names into indexes of a list, and
 * connectTimelines turns those into numbers kept in the elements. Text that is refused is reported
 * through layoutMistake with its place, and compiling goes on.
 */
#include "engine/layouts/LayoutElement.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <map>
#include <unordered_map>

// --- Values ---

std::vector<std::string> splitLayoutText(const std::string& text, char separator)
{
    // Holds at least one part, so callers may take front() and back() unchecked: empty text gives
    // one empty part, and "a,,b," gives "a", "", "b" and "".
    std::vector<std::string> parts;
    for (size_t from = 0; from <= text.size();) {
        const size_t to = std::min(text.find(separator, from), text.size());
        const size_t first = text.find_first_not_of(" \n\t", from);
        const size_t last = to > 0 ? text.find_last_not_of(" \n\t", to - 1) : 0;
        // In a blank part the first other character is the separator or lies beyond it, so
        // comparing with `to` keeps the next part's text out of this one.
        parts.push_back(first < to ? text.substr(first, last - first + 1) : "");
        from = to + 1;
    }
    return parts;
}

namespace
{
// `part` is on the scale of a percentage: "right" counts as much as "100%", but also sets the side
// of the measure.
struct SideWord {
    const char* word;
    float part;
    Measure::Side side;
    int axis; // 0 x, 1 y, 2 both
};
constexpr SideWord kSides[] = {
    {"left", 0, Measure::Side::Low, 0},         {"right", 1, Measure::Side::High, 0},
    {"bottom", 0, Measure::Side::Low, 1},       {"top", 1, Measure::Side::High, 1},
    {"center", 0.5f, Measure::Side::Middle, 2}, {"middle", 0.5f, Measure::Side::Middle, 2},
};

const SideWord* findSide(std::string_view word)
{
    for (const SideWord& side : kSides)
        if (side.word == word)
            return &side;
    return nullptr;
}
} // namespace

/// A sum of products: "50%+20", "%d*90+20", "right-20".
Measure Measure::parse(const std::string& text, const std::string& place)
{
    Measure sum;
    const char* at = text.c_str();
    auto skip = [&] { at += std::strspn(at, " "); };
    // Hands back what was summed so far and leaves isSet as a new Measure has it.
    auto fail = [&] {
        layoutMistake(place, "\"" + text + "\" is no length");
        return sum;
    };
    // Each round takes one term with its sign: "50%+20" gives part 0.5 and points 20; "right-20"
    // gives part 1, points -20 and the High side.
    for (skip(); *at; skip()) {
        const float sign = *at == '-' ? -1 : 1;
        if (*at == '+' || *at == '-')
            ++at;
        float product = sign;
        // One percentage or side word makes the whole product a part: "50%*3" is part 1.5, while
        // "3*90" is 270 points.
        bool isPart = false;
        for (bool more = true; more;) {
            skip();
            if (std::isalpha(static_cast<unsigned char>(*at))) {
                // Counts small letters only, so a capital gives length 0, no side is found and the
                // text is refused.
                const size_t length = std::strspn(at, "abcdefghijklmnopqrstuvwxyz");
                const SideWord* side = findSide({at, length});
                if (!side)
                    return fail();
                at += length;
                product *= side->part;
                isPart = true;
                sum.side = side->side;
            } else {
                char* end = nullptr;
                product *= std::strtof(at, &end);
                // No number was there, as after the sign in "20+".
                if (end == at)
                    return fail();
                at = end;
                if (*at == '%') {
                    ++at;
                    product /= 100;
                    isPart = true;
                }
            }
            skip();
            more = *at == '*';
            at += more;
        }
        (isPart ? sum.part : sum.points) += product;
        // Only a sign or the end may follow a product. Without this check, "20 30" would be read
        // as two terms and add up to 50.
        if (*at && *at != '+' && *at != '-')
            return fail();
    }
    // Empty text is no mistake, it just leaves the measure unset.
    sum.isSet = !text.empty();
    return sum;
}

// The remainder spreads few numbers over four sides: "8" is 8 everywhere, "8,4" is 8, 4, 8, 4.
// With three, the first serves again as the fourth; beyond four the rest is ignored; both are
// logged. Only points are kept, so a percentage adds nothing here.
std::array<float, 4> parseSides(const std::string& text, const std::string& place)
{
    const std::vector<std::string> parts = splitLayoutText(text, ',');
    std::array<float, 4> sides{};
    for (size_t i = 0; i < sides.size(); ++i) // one for all, or x and y, or left, top, right and bottom
        sides[i] = Measure::parse(parts[i % parts.size()], place).points;
    if (parts.size() == 3 || parts.size() > 4)
        layoutMistake(place, "\"" + text + "\" needs one, two or four numbers");
    return sides;
}

// The styles translate the text first; what they return has to be "#RRGGBB" or "#RGB".
Color parseColor(const std::string& text, const std::string& place)
{
    const std::string& code = layoutStyles().color(text);
    char* end = nullptr;
    const unsigned long value = code.size() > 1 && code[0] == '#' ? std::strtoul(code.c_str() + 1, &end, 16) : 0;
    // `end` is still null when the code doesn't start with '#', and points at a character other
    // than the closing zero when something in it is no hexadecimal digit.
    if (!end || *end || (code.size() != 7 && code.size() != 4)) {
        layoutMistake(place, "there is no colour \"" + text + "\"");
        return {};
    }
    auto at = [&](int shift, unsigned mask) { return static_cast<uint8_t>(value >> shift & mask); };
    // Times 17 doubles a digit, as 15 becomes 255 and 8 becomes 136: "#f80" is 255, 136, 0.
    if (code.size() == 4)
        return {uint8_t(at(8, 15) * 17), uint8_t(at(4, 15) * 17), uint8_t(at(0, 15) * 17)};
    return {at(16, 255), at(8, 255), at(0, 255)};
}

// Empty text means no, without a mistake; any other unknown word is also no, but logged.
bool parseYes(const std::string& text, const std::string& place)
{
    if (text == "yes" || text == "true" || text == "1")
        return true;
    if (text != "no" && text != "false" && text != "0" && !text.empty())
        layoutMistake(place, "\"" + text + "\" is neither yes nor no");
    return false;
}

namespace
{
/// "left top" as 0, 1; what isn't said stays.
Point parseAlign(const std::string& text, Point otherwise, const std::string& place)
{
    // The order of the words doesn't matter. "center" and "middle" belong to neither axis and
    // change nothing, so from 0.5, 0.5 both "top" and "center top" give 0.5, 1. Double blanks give
    // empty words, which are passed over.
    for (const std::string& word : splitLayoutText(text, ' ')) {
        if (const SideWord* side = findSide(word)) {
            if (side->axis == 0)
                otherwise.x = side->part;
            if (side->axis == 1)
                otherwise.y = side->part;
        } else if (!word.empty()) {
            layoutMistake(place, "\"" + word + "\" is no side");
        }
    }
    return otherwise;
}

// A single number serves as both x and y: "3" is 3, 3. Only points count, and of more than two
// numbers the first and the last are taken.
Point parsePoint(const std::string& text, const std::string& place)
{
    const std::vector<std::string> parts = splitLayoutText(text, ',');
    return {Measure::parse(parts.front(), place).points, Measure::parse(parts.back(), place).points};
}

// The type of the attribute decides whether the result lies in `number` or in `text`; whoever
// reads the value has to go by the same type.
LayoutValue parseValue(const LayoutAttribute& attribute, const std::string& text, const std::string& place)
{
    using Type = LayoutAttribute::Type;
    LayoutValue value;
    switch (attribute.type) {
    case Type::Number:
        value.number[0] = Measure::parse(text, place).points;
        break;
    case Type::Yes:
        value.number[0] = parseYes(text, place);
        break;
    case Type::Color: {
        const Color color = parseColor(text, place);
        value.number = {float(color.r), float(color.g), float(color.b), 0};
        break;
    }
    case Type::Point: {
        const Point point = parsePoint(text, place);
        value.number = {point.x, point.y, 0, 0};
        break;
    }
    case Type::Sides:
        value.number = parseSides(text, place);
        break;
    case Type::Text:
    case Type::File:
        value.text = text;
        break;
    case Type::Words:
        // Plain words are a key to look up, words in single quotes are shown as they are: 'Hello'
        // with its quotes becomes Hello and is no key. Without a closing quote the text stays
        // whole, but is no key either.
        value.isKey = !text.starts_with('\'') && !text.empty();
        value.text = value.isKey                              ? text
                     : text.size() > 1 && text.back() == '\'' ? text.substr(1, text.size() - 2)
                                                              : text;
        break;
    case Type::Choice: {
        // The value is the position in the list: with the choices "left center right", "center" is
        // 1. Reordering the choices in the table therefore changes what the number means to its
        // readers.
        const std::vector<std::string> choices = splitLayoutText(attribute.choices, ' ');
        const auto found = std::find(choices.begin(), choices.end(), text);
        if (found == choices.end())
            layoutMistake(place, std::string(attribute.name) + " is one of: " + attribute.choices);
        else
            value.number[0] = static_cast<float>(found - choices.begin());
        break;
    }
    }
    return value;
}

// --- What every element has ---

using Reader = void (*)(LayoutElement&, const std::string&);

// "parent" sets both measures and `fills`, while "width" and "height" set one measure and leave
// the element to be arranged by its box. "cover" and "contain" set no measure, only their flag.
void readFill(LayoutElement& element, const std::string& text)
{
    const Measure whole{1, 0, true};
    if (text == "parent" || text == "width")
        element.width = whole;
    if (text == "parent" || text == "height")
        element.height = whole;
    element.fills = text == "parent";
    element.covers = text == "cover";
    element.contains = text == "contain";
    if (!element.width.isSet && !element.height.isSet && !element.covers && !element.contains)
        layoutMistake(element.place, "fill is one of: parent width height cover contain");
}

// Cutting at 'x' works because no side word contains that letter. One half may be empty: "x50"
// sets the height and leaves the width unset.
void readSize(const std::string& text, Measure& width, Measure& height, const std::string& place)
{
    const std::vector<std::string> parts = splitLayoutText(text, 'x');
    if (parts.size() != 2)
        return layoutMistake(place, "\"" + text + "\" is no size: write WIDTHxHEIGHT");
    width = Measure::parse(parts[0], place);
    height = Measure::parse(parts[1], place);
}

// The readers for elements of every kind. "id" is accepted but not stored, since findTarget looks
// it up in the source.
const std::map<std::string, Reader, std::less<>> kCommon = {
    {"id", [](LayoutElement&, const std::string&) {}},
    {"name", [](LayoutElement& e, const std::string& text) { e.name = text; }},
    {"class", [](LayoutElement& e, const std::string& text) { e.className = text; }},
    {"press", [](LayoutElement& e, const std::string& text) { e.handler = text; }},
    {"layout", [](LayoutElement& e, const std::string& text) { e.nested = text; }},
    {"tag",
     [](LayoutElement& e, const std::string& text) { e.tag = static_cast<int>(Measure::parse(text, e.place).points); }},
    {"z",
     [](LayoutElement& e, const std::string& text) { e.z = static_cast<int>(Measure::parse(text, e.place).points); }},
    {"at",
     [](LayoutElement& e, const std::string& text) {
         // One measure alone is used for both axes: "50%" means the middle of both.
         const std::vector<std::string> parts = splitLayoutText(text, ',');
         e.x = Measure::parse(parts.front(), e.place);
         e.y = parts.size() > 1 ? Measure::parse(parts.back(), e.place) : e.x;
     }},
    {"size", [](LayoutElement& e, const std::string& text) { readSize(text, e.width, e.height, e.place); }},
    {"width", [](LayoutElement& e, const std::string& text) { e.width = Measure::parse(text, e.place); }},
    {"height", [](LayoutElement& e, const std::string& text) { e.height = Measure::parse(text, e.place); }},
    {"fill", readFill},
    {"margin", [](LayoutElement& e, const std::string& text) { e.margin = parseSides(text, e.place); }},
    {"anchor",
     [](LayoutElement& e, const std::string& text) {
         // Text that starts with a digit is a point such as "0,1"; anything else is read as side
         // words, where an axis that isn't named gets 0.5.
         e.hasAnchor = true;
         e.anchor = text.find_first_of("0123456789") == 0 ? parsePoint(text, e.place)
                                                          : parseAlign(text, {0.5f, 0.5f}, e.place);
     }},
    {"stretch", [](LayoutElement& e, const std::string& text) { e.stretch = Measure::parse(text, e.place).points; }},
};

/// Attributes that boxes have on top of that.
const std::map<std::string, Reader, std::less<>> kOfBoxes = {
    {"gap", [](LayoutElement& e, const std::string& text) { e.gap = parsePoint(text, e.place); }},
    {"padding", [](LayoutElement& e, const std::string& text) { e.padding = parseSides(text, e.place); }},
    {"align",
     [](LayoutElement& e, const std::string& text) {
         e.align = parseAlign(text, {0.5f, 0.5f}, e.place);
     }},
    {"columns",
     [](LayoutElement& e, const std::string& text) {
         // Never below 1, so that an arrangement can divide by the number of columns.
         e.columns = std::max(1, static_cast<int>(Measure::parse(text, e.place).points));
     }},
    {"box", [](LayoutElement&, const std::string&) {}},
};

// The kinds that may arrange children; compile reports a box on any other.
bool isGroup(const LayoutKind& kind)
{
    return kind.grows == LayoutKind::Grows::Box || kind.grows == LayoutKind::Grows::Scroll ||
           kind.grows == LayoutKind::Grows::WithParent || kind.grows == LayoutKind::Grows::None;
}

// A row of the table with an empty list of kinds is for all of them.
bool isFor(const LayoutAttribute& attribute, const std::string& kind)
{
    const std::vector<std::string> kinds = splitLayoutText(attribute.kinds, ' ');
    return !*attribute.kinds || std::ranges::find(kinds, kind) != kinds.end();
}

/// The row of the table for an attribute on an element of that kind, or null. The table is searched once a kind.
const LayoutAttribute* findAttribute(const LayoutKind& kind, const std::string& name)
{
    // Keeps pointers to kinds and to rows of the table, so neither may move or go away while the
    // program runs. If two rows of one name fit a kind, the first one counts, as emplace doesn't
    // replace.
    static std::unordered_map<const LayoutKind*, std::unordered_map<std::string, const LayoutAttribute*>> known;
    const auto [place, added] = known.try_emplace(&kind);
    if (added)
        for (const LayoutAttribute& attribute : layoutAttributes())
            if (isFor(attribute, kind.name))
                place->second.emplace(attribute.name, &attribute);
    const auto found = place->second.find(name);
    return found == place->second.end() ? nullptr : found->second;
}

// Without the attribute the kind's own box counts; a wrong word gives no box at all rather than
// that default.
LayoutKind::Box readBox(const LayoutSource& source, const LayoutKind& kind)
{
    const std::string* text = source.find("box");
    if (!text)
        return kind.box;
    if (*text == "row")
        return LayoutKind::Box::Row;
    if (*text == "column")
        return LayoutKind::Box::Column;
    if (*text == "grid")
        return LayoutKind::Box::Grid;
    layoutMistake(source.place, "box is one of: row column grid");
    return LayoutKind::Box::None;
}

// Needs `kind` and `box` to be set already, as they decide which attributes are accepted.
void readAttributes(LayoutElement& element, const LayoutSource& source)
{
    const bool isBox = element.box != LayoutKind::Box::None;
    for (const auto& [name, text] : source.attributes) {
        bool known = false;
        if (const auto common = kCommon.find(name); common != kCommon.end()) {
            common->second(element, text);
            known = true;
        } else if (const auto ofBox = kOfBoxes.find(name); ofBox != kOfBoxes.end() && (isBox || name == "align")) {
            // "align" gets here without a box, too. It is then stored, but stays unknown, so that
            // the table still decides whether this kind has it and adds it as a property.
            ofBox->second(element, text);
            known = isBox;
        } else if (name == "content" && source.kind == "scroll") {
            readSize(text, element.contentWidth, element.contentHeight, source.place);
            known = true;
        }
        if (known)
            continue;
        if (const LayoutAttribute* attribute = findAttribute(*element.kind, name))
            element.properties.push_back({attribute, parseValue(*attribute, text, source.place)});
        else
            layoutMistake(source.place, "a " + source.kind + " has no attribute \"" + name + "\"");
    }
    // In the order of the table, which puts first what others build on.
    std::stable_sort(
        element.properties.begin(), element.properties.end(),
        [](const LayoutElement::Property& a, const LayoutElement::Property& b) { return a.attribute < b.attribute; });
}

/// Finds the elements that timelines change. One with timelines of its own belongs to the timelines around it, too.
LayoutElement* findTarget(LayoutElement& element, const LayoutSource& source, const std::string& wanted,
                          const char* attribute)
{
    // Counts compiled children only. Source and element are walked side by side, and compile makes
    // no element of a timeline, so the two positions drift apart after each timeline.
    size_t i = 0;
    for (const LayoutSource& child : source.children) {
        if (child.kind == "timeline")
            continue;
        LayoutElement& made = element.children[i++];
        // Asks the source and not the element, which doesn't keep the id.
        if (const std::string* name = child.find(attribute); name && *name == wanted)
            return &made;
        if (!made.ownsTimelines)
            if (LayoutElement* inside = findTarget(made, child, wanted, attribute))
                return inside;
    }
    return nullptr;
}

// Runs when all children are compiled, as it searches them and writes target numbers into them.
void connectTimelines(LayoutElement& element, const LayoutSource& source)
{
    // The empty name at index 0 stands for the element itself, which is what a track without "of"
    // changes. All timelines of the element share this list, so a name has the same index in each.
    std::vector<std::string> names{""};
    auto timelines = std::make_shared<Timelines::Set>();
    for (const LayoutSource& child : source.children)
        if (child.kind == "timeline")
            timelines->push_back(compileTimeline(child, names));
    std::vector<int> targets(names.size(), 0);
    element.targets = 1;
    for (size_t i = 1; i < names.size(); ++i) {
        // An id anywhere below wins over a name, even over a name that comes earlier.
        LayoutElement* target = findTarget(element, source, names[i], "id");
        if (!target)
            target = findTarget(element, source, names[i], "name");
        if (!target) {
            layoutMistake(source.place, "a timeline changes \"" + names[i] + "\", which isn't there");
            continue;
        }
        // A negative target has no number yet. If two names lead to the same element, one by id
        // and one by name, the second reuses the number. To its own timelines an owner is number
        // 0; its `target` is its number among the timelines around it.
        if (target->target < 0)
            target->target = element.targets++;
        targets[i] = target->target;
    }
    // Until here track.node is an index into `names`. With the names "", "a" and "b", where "a"
    // and "b" are the id and the name of one element, the indexes 0, 1, 2 become 0, 1, 1.
    for (Timelines::Timeline& timeline : *timelines)
        for (Timelines::Track& track : timeline.tracks)
            track.node = targets[track.node];
    element.timelines = std::move(timelines);
}

// Changes the source as well: styles are applied to it, and an unknown kind is overwritten.
LayoutElement compile(LayoutSource& source, bool isRoot)
{
    // Has to come first, as everything below reads the source with its styles in it.
    layoutStyles().apply(source);
    LayoutElement element;
    element.place = source.place;
    element.kind = findLayoutKind(source.kind);
    if (!element.kind) {
        layoutMistake(source.place, "there is no element \"" + source.kind + "\"");
        // Goes on as a plain node, so that the children are still compiled and their mistakes
        // found in the same run. The source's kind follows, because readAttributes uses it in its
        // checks and messages.
        element.kind = findLayoutKind("node");
        source.kind = "node";
    }
    element.box = readBox(source, *element.kind);
    if (element.box != LayoutKind::Box::None && !isGroup(*element.kind))
        layoutMistake(source.place, "a " + source.kind + " arranges nothing");
    readAttributes(element, source);
    // Only now are name and handler known, as readAttributes sets them; a later change to either
    // would need a new hash.
    element.nameHash = std::hash<std::string>()(element.name);
    element.handlerHash = std::hash<std::string>()(element.handler);

    bool hasTimelines = false;
    element.children.reserve(source.children.size());
    for (LayoutSource& child : source.children) {
        if (child.kind == "timeline")
            hasTimelines = true;
        else
            element.children.push_back(compile(child, false));
    }
    // Must be set before the parent's connectTimelines runs, since findTarget doesn't search
    // inside an owner. The root and an element with a class are owners even without a timeline and
    // then get an empty set.
    element.ownsTimelines = isRoot || hasTimelines || !element.className.empty();
    if (element.ownsTimelines)
        connectTimelines(element, source);
    return element;
}
} // namespace

// Knows only attributes from the table; those with a field of their own, such as name or width,
// aren't found here. The pointer is into `properties` and lasts only as long as that list is
// unchanged.
const LayoutValue* LayoutElement::find(std::string_view attribute) const
{
    for (const Property& property : properties)
        if (property.attribute->name == attribute)
            return &property.value;
    return nullptr;
}

// Tells whether a box gives this element its place. Looking at x is enough for "at", whose reader
// sets y along with it. An element that fills only the width or the height is still arranged.
bool LayoutElement::isArranged() const
{
    return !x.isSet && !fills && !covers && !contains && std::strcmp(kind->name, "mark") != 0 &&
           std::strcmp(kind->name, "fill") != 0;
}

LayoutElement compileLayout(LayoutSource& source)
{
    return compile(source, true);
}

// --- Timelines ---

namespace
{
struct PropertyName {
    const char* name;
    Timelines::Property property;
    // 0 marks properties whose key keeps its value as text instead of numbers.
    int values;
};
constexpr PropertyName kProperties[] = {
    {"move", Timelines::Property::Move, 2},         {"scale", Timelines::Property::Scale, 2},
    {"rotation", Timelines::Property::Rotation, 1}, {"skew", Timelines::Property::Skew, 1},
    {"opacity", Timelines::Property::Opacity, 1},   {"color", Timelines::Property::Color, 3},
    {"visible", Timelines::Property::Visible, 1},   {"percent", Timelines::Property::Percent, 1},
    {"image", Timelines::Property::Image, 0},       {"sound", Timelines::Property::Sound, 0},
};

// Tries the named curves, then "step", then the powers: "in", "out" or "in-out", with an optional
// rate as in "in-2".
void readEasing(Timelines::Key& key, const std::string& word, const std::string& place)
{
    using act::Curve;
    static const std::map<std::string, Curve, std::less<>> kCurves = {
        {"linear", Curve::Linear},
        {"exponential-in", Curve::ExponentialIn},
        {"exponential-out", Curve::ExponentialOut},
        {"exponential-in-out", Curve::ExponentialInOut},
        {"sine-in", Curve::SineIn},
        {"sine-out", Curve::SineOut},
        {"sine-in-out", Curve::SineInOut},
        {"back-in", Curve::BackIn},
        {"back-out", Curve::BackOut},
        {"back-in-out", Curve::BackInOut},
        {"elastic-in", Curve::ElasticIn},
        {"elastic-out", Curve::ElasticOut},
        {"elastic-in-out", Curve::ElasticInOut},
    };
    if (const auto curve = kCurves.find(word); curve != kCurves.end()) {
        key.curve = curve->second;
        return;
    }
    if (word == "step") {
        key.jumps = true;
        return;
    }
    // Cuts off the number and the dash before it: in "in-out-2" the digit is at 7, so the way is
    // the first 6 characters. A word that begins with a digit leaves the way empty and is refused
    // below.
    const size_t digit = word.find_first_of("0123456789");
    const std::string way = word.substr(0, digit == std::string::npos || digit == 0 ? digit : digit - 1);
    // Without a number the rate is 3. The lower limit keeps the division for "out" away from zero:
    // "out-0" becomes 1 / 0.01, which is 100.
    const float rate = digit == std::string::npos ? 3 : std::max(0.01f, std::strtof(word.c_str() + digit, nullptr));
    key.bothEnds = way == "in-out";
    // "out" is the inverse power of "in": "out-2" has the rate 0.5.
    key.rate = way == "out" ? 1 / rate : rate;
    if (way != "in" && way != "out" && way != "in-out") {
        key.rate = 0;
        layoutMistake(place, "there is no easing \"" + word + "\"");
    }
}

// The layout of `values` depends on the property, so whoever plays the track has to unpack it in
// the same way.
void readKeyValue(Timelines::Key& key, const PropertyName& property, const std::string& text, const std::string& place)
{
    if (property.property == Timelines::Property::Color) {
        const Color color = parseColor(text, place);
        key.values = {float(color.r), float(color.g), float(color.b), 0};
    } else if (property.property == Timelines::Property::Visible) {
        key.values[0] = parseYes(text, place);
    } else {
        const std::vector<std::string> parts = splitLayoutText(text, ',');
        const Measure first = Measure::parse(parts.front(), place), last = Measure::parse(parts.back(), place);
        // A move keeps points and part of each axis, as the part needs a size that isn't known
        // yet: "50%+10,20" is 10, 0.5, 20, 0. Others keep points only, and a single number fills
        // both places, so a scale of "2" is 2, 2.
        if (property.property == Timelines::Property::Move)
            key.values = {first.points, first.part, last.points, last.part};
        else
            key.values = {first.points, last.points, 0, 0};
    }
}

// Reads keys such as "0: 0,0; 0.5: 10,20 out-2". Empty pieces, as after a last semicolon, are
// skipped, and a piece without a colon is logged and left out.
Timelines::Track compileTrack(const PropertyName& property, const std::string& text, const std::string& place)
{
    Timelines::Track track;
    track.property = property.property;
    for (const std::string& part : splitLayoutText(text, ';')) {
        if (part.empty())
            continue;
        const size_t colon = part.find(':');
        if (colon == std::string::npos) {
            layoutMistake(place, "\"" + part + "\" is no key: write SECONDS: VALUE EASING");
            continue;
        }
        Timelines::Key key;
        key.time = std::max(0.0f, Measure::parse(part.substr(0, colon), place).points);
        // Only the line after the colon is used. It is split at blanks, so a value can't contain
        // one: "10, 20" would leave "20" to be read as an easing.
        const std::vector<std::string> words =
            splitLayoutText(splitLayoutText(part.substr(colon + 1), '\n').front(), ' ');
        std::vector<std::string> said;
        std::copy_if(words.begin(), words.end(), std::back_inserter(said),
                     [](const std::string& word) { return !word.empty(); });
        // A key with nothing after its colon gets an empty value, so that said[0] exists.
        if (said.empty())
            said.emplace_back();
        if (property.values == 0)
            key.text = said[0];
        else
            readKeyValue(key, property, said[0], place);
        for (size_t i = 1; i < said.size(); ++i)
            readEasing(key, said[i], place);
        track.keys.push_back(std::move(key));
    }
    // compileTimeline relies on the last key being the latest. Keys of the same time stay in the
    // order in which they were written.
    std::stable_sort(track.keys.begin(), track.keys.end(),
                     [](const Timelines::Key& a, const Timelines::Key& b) { return a.time < b.time; });
    return track;
}
} // namespace

// Adds names that are new to `targets` and leaves those already there in place, so indexes from
// earlier timelines stay valid.
Timelines::Timeline compileTimeline(const LayoutSource& source, std::vector<std::string>& targets)
{
    Timelines::Timeline timeline;
    for (const auto& [name, text] : source.attributes) {
        if (name == "name")
            timeline.name = text;
        else if (name == "next")
            timeline.next = text;
        else if (name == "loop")
            timeline.loops = parseYes(text, source.place);
        else if (name == "start")
            timeline.starts = parseYes(text, source.place);
        else if (name == "time")
            timeline.duration = Measure::parse(text, source.place).points;
        else
            layoutMistake(source.place, "a timeline has no attribute \"" + name + "\"");
    }
    for (const LayoutSource& child : source.children) {
        if (child.kind != "track")
            layoutMistake(child.place, "a timeline has only tracks");
        const std::string* of = child.find("of");
        const std::string wanted = of ? *of : "";
        auto target = std::find(targets.begin(), targets.end(), wanted);
        // Adding at the end may move the list's memory, so `target` is taken anew from insert.
        if (target == targets.end())
            target = targets.insert(target, wanted);
        const int node = static_cast<int>(target - targets.begin());
        for (const auto& [name, text] : child.attributes) {
            // Each property on a track element becomes a track of its own, all with the same
            // target: "move" and "opacity" together give two.
            const auto* property = std::find_if(std::begin(kProperties), std::end(kProperties),
                                                [&](const PropertyName& p) { return name == p.name; });
            if (property != std::end(kProperties)) {
                timeline.tracks.push_back(compileTrack(*property, text, child.place));
                timeline.tracks.back().node = node;
                // The attribute "time" is only a minimum: with a time of 1 and a last key at 1.5
                // the timeline takes 1.5, while a time of 3 stays 3.
                if (!timeline.tracks.back().keys.empty())
                    timeline.duration = std::max(timeline.duration, timeline.tracks.back().keys.back().time);
            } else if (name != "of") {
                layoutMistake(child.place, "a timeline can't change \"" + name + "\"");
            }
        }
    }
    return timeline;
}
