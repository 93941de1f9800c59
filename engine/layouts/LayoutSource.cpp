/*
 * Turns layout XML into a tree of LayoutSource elements in which conditions, repeats, slots and
 * templates have been worked out, and merges style sheet attributes into single elements. Text
 * goes from a file or a string into a Document, and an Expander walks its nodes. An extends
 * attribute opens another Document with a nested Expander, which shares the same budget of
 * elements. Mistakes go to one static list as well as the log, after which the functions return
 * null or carry on. LayoutStyles loads its sheet on first use and keeps it until forget.
 */
#include "engine/layouts/LayoutSource.h"

#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/ParseXml.h"

#include <algorithm>
#include <map>
#include <optional>

namespace
{
constexpr int kMostElements = 20000;   // that a file and its templates may stand for
constexpr size_t kLongestText = 65536; // of an attribute with everything filled in

std::vector<std::string>& mistakes()
{
    static std::vector<std::string> list;
    return list;
}
} // namespace

void layoutMistake(const std::string& place, const std::string& what)
{
    mistakes().push_back(place + ": " + what);
    logLine("%s", mistakes().back().c_str());
}

// Hands over the list and leaves it empty, so a second call returns only what came in since.
std::vector<std::string> takeLayoutMistakes()
{
    return std::exchange(mistakes(), {});
}

// --- LayoutSource ---

const std::string* LayoutSource::find(std::string_view name) const
{
    for (const Attribute& attribute : attributes)
        if (attribute.first == name)
            return &attribute.second;
    return nullptr;
}

// Removes the attribute as it returns it. An absent one gives an empty string, just as an
// attribute with an empty value does.
std::string LayoutSource::take(std::string_view name)
{
    for (auto attribute = attributes.begin(); attribute != attributes.end(); ++attribute) {
        if (attribute->first != name)
            continue;
        std::string value = std::move(attribute->second);
        attributes.erase(attribute);
        return value;
    }
    return {};
}

void LayoutSource::set(const std::string& name, std::string value)
{
    // Different ways to say the same thing: the last one counts.
    static const std::map<std::string, std::vector<std::string>, std::less<>> kReplaces = {
        {"size", {"width", "height", "fill"}}, {"fill", {"width", "height", "size"}}, {"image", {"images", "frame"}},
        {"images", {"image", "frame"}},        {"frame", {"image", "images"}},
    };
    // With width="10" and height="20" present, setting size removes both first. Width and height
    // have no entry of their own, so setting them removes nothing else.
    if (const auto replaced = kReplaces.find(name); replaced != kReplaces.end())
        for (const std::string& other : replaced->second)
            take(other);
    for (Attribute& attribute : attributes)
        if (attribute.first == name) {
            attribute.second = std::move(value);
            return;
        }
    attributes.emplace_back(name, std::move(value));
}

// --- Templates, conditions and repeats ---

namespace
{
void replaceAll(std::string& text, std::string_view what, std::string_view with)
{
    // The search goes on behind the inserted text, so a value that contains its own placeholder
    // can't loop forever. The length is checked before each replacement, so the last one may still
    // pass the limit.
    for (size_t at = text.find(what); at != std::string::npos && text.size() < kLongestText;
         at = text.find(what, at + with.size()))
        text.replace(at, what.size(), with);
}

bool isNo(const std::string& value)
{
    return value.empty() || value == "no" || value == "0" || value == "false";
}

std::vector<std::string> wordsOf(const std::string& text)
{
    std::vector<std::string> words;
    for (size_t from = text.find_first_not_of(' '); from != std::string::npos;) {
        const size_t to = std::min(text.find(' ', from), text.size());
        words.push_back(text.substr(from, to - from));
        from = text.find_first_not_of(' ', to);
    }
    return words;
}

// parse must run before placeAt, which needs lineEnds filled and in ascending order.
struct Document {
    std::string name, text;
    pugi::xml_document xml;
    std::vector<ptrdiff_t> lineEnds;

    bool parse()
    {
        // Collected before parsing, so that a fault can already be given its line.
        for (size_t end = text.find('\n'); end != std::string::npos; end = text.find('\n', end + 1))
            lineEnds.push_back(static_cast<ptrdiff_t>(end));
        ptrdiff_t place = 0;
        const std::string fault = parseXml(xml, text, &place);
        if (fault.empty() && xml.document_element())
            return true;
        layoutMistake(placeAt(place), fault.empty() ? "there is no element in it" : fault);
        return false;
    }
    std::string placeAt(ptrdiff_t offset) const
    {
        return name + ":" + std::to_string(std::ranges::lower_bound(lineEnds, offset) - lineEnds.begin() + 1);
    }
    std::string placeOf(pugi::xml_node node) const { return placeAt(node.offset_debug()); }
};

std::unique_ptr<Document> openDocument(const std::string& name)
{
    std::optional<std::string> text = files().read(name + ".xml", kLargestXml);
    if (!text) {
        // A missing file is passed over in silence, because extend tries a second folder and the
        // style sheet may be absent.
        if (files().exists(name + ".xml"))
            layoutMistake(name + ".xml", "it can't be read or is too large");
        return nullptr;
    }
    auto document = std::make_unique<Document>(Document{name + ".xml", std::move(*text)});
    return document->parse() ? std::move(document) : nullptr;
}

/// Turns a file's elements into what they stand for.
class Expander
{
public:
    /// `room`: for so many elements, with those of its templates.
    Expander(const Document& document, int& room, int depth = 0) : mDocument(document), mRoom(room), mDepth(depth) {}

    /// The values of a template's parameters, and what goes into its slots.
    std::map<std::string, std::string> values;
    std::vector<LayoutSource> contents;

    std::optional<LayoutSource> root()
    {
        const pugi::xml_node element = mDocument.xml.document_element();
        // emplace keeps a value that is already there, so what extend passed in wins over the
        // template's default.
        for (const pugi::xml_attribute parameter : element.child("parameters").attributes())
            values.emplace(parameter.name(), parameter.value());
        LayoutSource root;
        if (!expandOne(element, root))
            return std::nullopt;
        // Must follow expandOne, since the slots take their contents during it.
        giveRest(root);
        return root;
    }

private:
    std::string filled(std::string text) const
    {
        // Outside a repeat mNumber is empty and both marks stay as text. In a counted repeat mWord
        // is empty, so %s stays too.
        if (!mNumber.empty()) {
            replaceAll(text, "%d", mNumber);
            if (!mWord.empty())
                replaceAll(text, "%s", mWord);
        }
        // The map goes by name, so with a="{b}" and b="x" the text "{a}" ends as "x". A name
        // without a value keeps its braces.
        if (text.find('{') != std::string::npos)
            for (const auto& [name, value] : values)
                replaceAll(text, "{" + name + "}", value);
        return text;
    }

    // With gold="0", "{gold}" doesn't hold, while "not {gold}" becomes "not 0", which does.
    bool holds(const std::string& condition) const
    {
        const std::string value = filled(condition);
        return value.starts_with("not ") ? isNo(value.substr(4)) : value != "not" && !isNo(value);
    }

    void expand(pugi::xml_node element, std::vector<LayoutSource>& out)
    {
        if (element.type() != pugi::node_element || std::string_view(element.name()) == "parameters")
            return;
        // Tested once, before the repeat, so it sees the number and word of an outer repeat, not
        // of its own.
        if (const auto condition = element.attribute("if"); condition && !holds(condition.value()))
            return;
        if (std::string_view(element.name()) == "slot")
            return expandSlot(element, out);
        const auto repeat = element.attribute("repeat");
        if (!repeat) {
            if (LayoutSource source; expandOne(element, source))
                out.push_back(std::move(source));
            return;
        }

        std::vector<std::string> words = wordsOf(filled(repeat.value()));
        // repeat="3" becomes three empty words, repeat="red blue" goes through two words, and an
        // empty repeat gives nothing.
        if (words.size() == 1 && std::isdigit(static_cast<unsigned char>(words[0][0])))
            words.assign(static_cast<size_t>(std::clamp(std::atoi(words[0].c_str()), 0, 1000)), "");
        const std::string outerNumber = mNumber, outerWord = mWord;
        // Without first this is 0; with first="5", "red blue" gets 5 and 6. It is filled while the
        // outer number still holds, so an inner repeat can start from that.
        int64_t number = std::atoi(filled(element.attribute("first").value()).c_str());
        for (const std::string& word : words) {
            if (mRoom < 0)
                break;
            mNumber = std::to_string(number++);
            mWord = word;
            if (LayoutSource source; expandOne(element, source))
                out.push_back(std::move(source));
        }
        mNumber = outerNumber;
        mWord = outerWord;
    }

    // Matching contents move out of the list, so a second slot of the same name finds none and
    // shows its own children. Timelines stay behind for giveRest.
    void expandSlot(pugi::xml_node slot, std::vector<LayoutSource>& out)
    {
        const std::string name = filled(slot.attribute("name").value());
        const size_t first = out.size();
        for (auto content = contents.begin(); content != contents.end();) {
            const std::string* wanted = content->find("slot");
            if (content->kind == "timeline" || (wanted ? *wanted : "") != name) {
                ++content;
                continue;
            }
            // Left in place, the name would be matched again if these elements go on into another
            // template.
            content->take("slot");
            out.push_back(std::move(*content));
            content = contents.erase(content);
        }
        if (out.size() == first)
            for (const pugi::xml_node child : slot.children())
                expand(child, out);
        // Names a slot of the next template, the one that a surrounding element extends. This
        // works because expandOne expands the children before it calls extend.
        if (const auto passedOn = slot.attribute("slot"))
            for (size_t i = first; i < out.size(); ++i)
                out[i].set("slot", filled(passedOn.value()));
    }

    bool expandOne(pugi::xml_node element, LayoutSource& source)
    {
        // One count for the layout and its templates: the 20000th element leaves 0 and passes, the
        // next leaves -1 and is logged. Later ones go lower and stay silent.
        if (--mRoom < 0) {
            if (mRoom == -1)
                layoutMistake(mDocument.placeOf(element), "this stands for too many elements");
            return false;
        }
        source.kind = element.name();
        source.place = mDocument.placeOf(element);
        source.attributes.reserve(std::ranges::distance(element.attributes()));
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view name = attribute.name();
            if (name != "if" && name != "repeat" && name != "first")
                source.attributes.emplace_back(name, filled(attribute.value()));
        }
        for (const pugi::xml_node child : element.children())
            expand(child, source.children);
        const std::string extended = source.take("extends");
        return extended.empty() || extend(source, extended);
    }

    /// Replaces an element by the template that it names, changed by its attributes and children.
    bool extend(LayoutSource& source, const std::string& name)
    {
        std::unique_ptr<Document> document;
        if (mDepth < kDeepestNesting)
            document = openDocument("ccb/templates/" + name);
        if (!document && mDepth < kDeepestNesting)
            document = openDocument("ccb/" + name);
        // A missing template leaves the element as it stands. At the deepest level false is
        // returned instead, which ends templates that extend themselves.
        if (!document) {
            layoutMistake(source.place, "there is no template \"" + name + "\"");
            return mDepth < kDeepestNesting;
        }
        Expander inside(*document, mRoom, mDepth + 1);
        const pugi::xml_node parameters = document->xml.document_element().child("parameters");
        // Declared parameters are taken off the element, so they fill in the template and don't
        // also land on its root.
        for (const pugi::xml_attribute parameter : parameters.attributes())
            if (source.find(parameter.name()))
                inside.values[parameter.name()] = source.take(parameter.name());
        inside.contents = std::move(source.children);

        std::optional<LayoutSource> root = inside.root();
        if (!root)
            return false;
        // The element's attributes win over those of the template's root, but styles add up: "big"
        // there and "red" here give "big red".
        for (auto& [attribute, value] : source.attributes) {
            const std::string* old = attribute == "style" ? root->find(attribute) : nullptr;
            root->set(attribute, old ? *old + " " + value : std::move(value));
        }
        root->place = source.place;
        source = std::move(*root);
        return true;
    }

    /// Contents that no slot took: timelines replace those of the same name, the rest goes to the end.
    void giveRest(LayoutSource& root)
    {
        for (LayoutSource& content : contents) {
            if (const std::string* slot = content.find("slot"))
                layoutMistake(content.place, "the template has no slot \"" + *slot + "\"");
            content.take("slot");
            const std::string* name = content.kind == "timeline" ? content.find("name") : nullptr;
            if (name)
                std::erase_if(root.children, [&](const LayoutSource& old) {
                    return old.kind == "timeline" && old.find("name") && *old.find("name") == *name;
                });
            root.children.push_back(std::move(content));
        }
        contents.clear();
    }

    // Both references are borrowed and must outlive the expander; nested ones count down the same
    // mRoom.
    const Document& mDocument;
    int& mRoom;
    int mDepth;
    std::string mNumber, mWord;
};

std::unique_ptr<LayoutSource> expanded(const std::unique_ptr<Document>& document)
{
    if (!document)
        return nullptr;
    int room = kMostElements;
    std::optional<LayoutSource> root = Expander(*document, room).root();
    // Once the room is overspent the whole layout is refused, not returned with elements left out.
    return root && room >= 0 ? std::make_unique<LayoutSource>(std::move(*root)) : nullptr;
}
} // namespace

std::unique_ptr<LayoutSource> readLayoutSource(const std::string& name)
{
    if (!files().exists(name + ".xml")) {
        layoutMistake(name + ".xml", "there is no such layout");
        return nullptr;
    }
    return expanded(openDocument(name));
}

std::unique_ptr<LayoutSource> parseLayoutSource(std::string_view text)
{
    auto document = std::make_unique<Document>(Document{"a layout in memory", std::string(text)});
    return document->parse() ? expanded(document) : nullptr;
}

// --- Styles ---

LayoutStyles& layoutStyles()
{
    static LayoutStyles styles;
    return styles;
}

// Also clears mLoaded, so the next apply or color reads the sheet again. References that color
// returned from the old list must not be used after this.
void LayoutStyles::forget()
{
    *this = {};
}

void LayoutStyles::load()
{
    // Set before reading, so a missing or broken sheet isn't tried again at each call.
    if (std::exchange(mLoaded, true))
        return;
    const std::unique_ptr<Document> sheet = openDocument("ccb/styles");
    if (!sheet)
        return;
    for (const pugi::xml_node element : sheet->xml.document_element().children()) {
        if (element.type() != pugi::node_element)
            continue;
        Style style{element.name(), element.attribute("style").value(), element.attribute("extends").value(), {}};
        for (const pugi::xml_attribute attribute : element.attributes()) {
            const std::string_view name = attribute.name();
            if (name != "style" && name != "extends")
                style.attributes.emplace_back(name, attribute.value());
        }
        if (style.kind == "colors")
            mColors = std::move(style.attributes);
        else
            mStyles.push_back(std::move(style));
    }
}

const LayoutStyles::Style* LayoutStyles::find(const std::string& kind, const std::string& name) const
{
    for (const Style& style : mStyles)
        if (style.kind == kind && style.name == name)
            return &style;
    return nullptr;
}

void LayoutStyles::collect(const LayoutSource& element, const Style& style, LayoutSource& merged, int depth) const
{
    // The base goes in first, so that the style's own attributes replace it. The depth limit ends
    // styles that extend each other.
    if (!style.extends.empty() && depth < kDeepestNesting) {
        if (const Style* base = find(style.kind, style.extends))
            collect(element, *base, merged, depth + 1);
        else
            layoutMistake(element.place, "style \"" + style.name + "\" extends an unknown one");
    }
    for (const auto& [name, value] : style.attributes)
        merged.set(name, value);
}

// Merges from the weakest to the strongest: the kind's nameless style, the named styles in their
// order, then the element's own attributes. With text-size 20 in the first, 40 in a named style
// and none on the element, the result is 40.
void LayoutStyles::apply(LayoutSource& element)
{
    load();
    LayoutSource merged;
    merged.attributes.reserve(element.attributes.size() + 8);
    if (const Style* common = find(element.kind, ""))
        collect(element, *common, merged, 0);
    for (const std::string& name : wordsOf(element.take("style"))) {
        if (const Style* style = find(element.kind, name))
            collect(element, *style, merged, 0);
        else
            layoutMistake(element.place, "there is no style \"" + name + "\" for a " + element.kind);
    }
    for (auto& [name, value] : element.attributes)
        merged.set(name, std::move(value));
    element.attributes = std::move(merged.attributes);
}

// An unknown name comes back as the very reference passed in, so the argument must live as long as
// the result is used.
const std::string& LayoutStyles::color(const std::string& name)
{
    load();
    for (const auto& [known, value] : mColors)
        if (known == name)
            return value;
    return name;
}
