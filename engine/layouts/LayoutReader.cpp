/*
 * Turns a tree of compiled elements into live nodes, depth first: an element is made, given its
 * properties and size, then its children, and is placed and noted last. Sizes run down the tree in
 * Around, and a box that is as large as its content sends its measured size back up through
 * arrange(). Beside each place in points the code keeps the same place as parts of the parent in
 * Node::Hanging. Names and handlers gather in Binders while the nodes are made and are handed out
 * when a class or the whole layout is complete. Once mFailed is set, every build() returns null
 * and read() gives no node at all.
 */
#include "engine/layouts/LayoutReader.h"

#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/drawing/BitmapLabel.h"
#include "engine/drawing/FittedLabel.h"
#include "engine/layouts/LayoutSource.h"
#include "engine/services/Log.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace
{
constexpr int kMostNodes = 20000; // in a layout and all that stand in it

using Grows = LayoutKind::Grows;
using Side = Measure::Side;

/// The room that a node takes up in its parent, unturned.
Size sizeIn(const Node* node)
{
    // A mirrored node has a negative scale but takes up the same room, hence std::abs.
    const Size size = node->contentSize();
    return {size.width * std::abs(node->scaleX()), size.height * std::abs(node->scaleY())};
}

/// Puts the lower left corner of a node's box there, wherever its anchor is.
void putCorner(Node* node, Point corner)
{
    const Size size = node->contentSize();
    // The pivot is the anchor's distance from the corner before scaling. With a size of 100x40, a
    // middle anchor, scale 2 and the corner (10, 10), the pivot is (50, 20) and the anchor stands
    // at (110, 50). A node that is placed by its corner gets (60, 30) instead, because the
    // unscaled pivot is taken off again.
    const Point pivot{node->anchor().x * size.width, node->anchor().y * size.height};
    const Point at{corner.x + pivot.x * std::abs(node->scaleX()), corner.y + pivot.y * std::abs(node->scaleY())};
    node->setPosition(node->isPlacedByCorner() ? at - pivot : at);
}

// Gives 0, 0.5 or 1 along an axis; a measure that names no side leaves the choice to the caller's
// value.
float sidePart(Side side, float otherwise)
{
    switch (side) {
    case Side::Low:
        return 0;
    case Side::Middle:
        return 0.5f;
    case Side::High:
        return 1;
    case Side::None:
        break;
    }
    return otherwise;
}

/// Labels grow when code sets their text: away from the side on which they stand.
bool isText(const LayoutElement& element)
{
    return element.kind->grows == Grows::Text;
}

// Each axis is decided alone: "left top" gives (0, 1), while "top" keeps the x of `otherwise`.
// Where both sides of an axis are named, left and bottom win.
Point textAlign(const LayoutElement& element, Point otherwise)
{
    const LayoutValue* align = element.find("align");
    if (!align)
        return otherwise;
    auto has = [&](const char* side) { return align->text.find(side) != std::string::npos; };
    return {has("left") ? 0 : has("right") ? 1 : otherwise.x, has("bottom") ? 0 : has("top") ? 1 : otherwise.y};
}
} // namespace

// Starts the tree with the window as the parent's size. The node count, the failure flag and the
// gathered names aren't reset here, so each layout needs a reader of its own.
Node* LayoutReader::read(const LayoutElement& root, Size window)
{
    Around around;
    around.size = window;
    around.isRoot = true;
    const Ref<Node> node = build(root, around);
    if (mFailed || !node)
        return nullptr;
    // The binder's entries hold pointers to strings in the elements, so they are used up here,
    // while the root and the files in mFiles are still there.
    if (mOwner)
        mNamesForOwner.fill(node, mOwner);
    mNamesForOwner.tellLeftOver();
    return node;
}

// An unregistered class costs a log line and falls back to the plain kind. A registered maker that
// returns null is graver: build() then gives up the whole layout.
Node* LayoutReader::make(const LayoutElement& element)
{
    if (element.className.empty())
        return element.kind->make(element);
    const std::function<Node*()>* maker = findLayoutClass(element.className);
    if (!maker) {
        logLine("%s: nobody registered the class %s; it becomes a %s", element.place.c_str(), element.className.c_str(),
                element.kind->name);
        return element.kind->make(element);
    }
    Node* node = (*maker)();
    if (!node)
        logLine("%s: %s refused to be made", element.place.c_str(), element.className.c_str());
    return node;
}

// The caller must add the returned node to a parent; build() itself doesn't. Null means that
// mFailed is set.
Node* LayoutReader::build(const LayoutElement& element, const Around& around)
{
    if (mFailed)
        return nullptr;
    // The count goes up before the branch to nested files, so those use up the same allowance.
    // Node 20000 is still made; the next one makes the layout fail.
    if (++mMade > kMostNodes)
        layoutMistake(element.place, "the layout holds too many nodes");
    else if (!element.nested.empty())
        return buildNested(element, around);
    const Ref<Node> node = mMade > kMostNodes ? nullptr : make(element);
    if (!node) {
        mFailed = true;
        return nullptr;
    }
    // Properties come before the size, because setSize() takes the node's content size as its
    // natural one, and a text or a scale must already be set by then.
    setProperties(node, element);
    setSize(node, element, around);
    // A room given by "fit" is set here; place() works one out for the fitted labels that have
    // none.
    if (const LayoutValue* room = element.find("fit"))
        if (auto* label = dynamic_cast<FittedLabel*>(&*node))
            label->setRoom(room->number[0]);

    Around inside;
    inside.size = node->contentSize();
    inside.names = around.names;
    inside.targets = around.targets;
    Binder ownNames;
    // An element whose class isn't registered has become a plain node, so its children's names go
    // on to the binder around it.
    const bool isClass = !element.className.empty() && findLayoutClass(element.className);
    if (isClass)
        inside.names = &ownNames;
    Targets ownTargets;
    // Slot 0 is the owner of the timelines itself, so `targets` must be at least 1. Elements below
    // write their nodes into the other slots through note(), and an inner owner starts a list of
    // its own.
    if (element.ownsTimelines) {
        ownTargets.resize(static_cast<size_t>(element.targets));
        ownTargets[0] = node;
        inside.targets = &ownTargets;
    }
    buildChildren(node, element, inside);
    if (mFailed)
        return nullptr;

    // Waits until the children are built: the list is moved away here, and a slot filled later
    // would be lost.
    if (element.ownsTimelines)
        node->setTimelines(create<Timelines>(node, element.timelines, std::move(ownTargets)));
    if (isClass) {
        // The class gets the first pick of the names below it. Entries still not taken go straight
        // to the owner's binder, even when another registered class stands in between. The name of
        // the class's own node isn't among them, as note() files it with the surroundings.
        ownNames.fill(node);
        // Names that the class doesn't know are the owner's.
        for (const auto& [from, to] : {std::pair(&ownNames.mNames, &mNamesForOwner.mNames),
                                       std::pair(&ownNames.mHandlers, &mNamesForOwner.mHandlers)})
            std::copy_if(from->begin(), from->end(), std::back_inserter(*to),
                         [](const Binder::Entry& entry) { return !entry.taken; });
    }
    // Must follow buildChildren(), since a box may get its size from its children and place()
    // reckons the corner from that size.
    place(node, element, around);
    note(node, element, around);
    return node;
}

// Puts the root of another layout file where this element stands. A file that can't be read, or
// one nested too deeply, is no failure: it is logged and an empty node takes its place.
Node* LayoutReader::buildNested(const LayoutElement& element, const Around& around)
{
    std::shared_ptr<const LayoutElement> file = mDepth < kDeepestNesting ? layoutFile(element.nested) : nullptr;
    Ref<Node> node;
    if (file) {
        mFiles.push_back(file);
        Around inside = around;
        // As a root, the file's node isn't positioned by its own element; the call of place()
        // below does that with the attributes of the element that refers to it.
        inside.isRoot = true;
        // Target numbers in the file count within its own timelines, so they must not write into
        // the list of the layout around it.
        inside.targets = nullptr;
        // A size given here beats the one in the file, because wanted() looks at Around first.
        // Half of a parent 400 wide plus 10 points makes the file's root 210 wide.
        if (element.width.isSet)
            inside.width = element.width.of(around.size.width);
        if (element.height.isSet)
            inside.height = element.height.of(around.size.height);
        ++mDepth;
        node = build(*file, inside);
        --mDepth;
        if (mFailed)
            return nullptr;
    } else {
        logLine("%s: %s can't be put here", element.place.c_str(), element.nested.c_str());
        node = create<Node>();
    }
    // The file's root has set its hanging size from its own measures, so the part given here has
    // to replace it.
    if (element.width.isSet)
        node->hanging().size.x = element.width.part;
    if (element.height.isSet)
        node->hanging().size.y = element.height.part;
    // This runs on a node that already has the properties of the file's root, so what the
    // referring element sets wins. It comes before place(), which needs the final scale.
    setProperties(node, element);
    place(node, element, around);
    // If the file's root has a name too, the node is now listed under both; setName() keeps this
    // later one.
    note(node, element, around);
    return node;
}

void LayoutReader::setProperties(Node* node, const LayoutElement& element)
{
    for (const auto& [attribute, value] : element.properties)
        if (!attribute->apply(*node, value, element))
            logLine("%s: %s is no %s and has no %s", element.place.c_str(), element.className.c_str(),
                    element.kind->name, attribute->name);
    // Unset tags and a z of 0 are passed over, so that a node keeps what its class or its nested
    // file has given it.
    if (element.tag != Node::kNoTag)
        node->setTag(element.tag);
    if (element.z != 0)
        node->setZ(element.z);
}

// Finds the size in points and, in hanging(), the parts of the parent that belong to it. The
// hanging corner is reset here and filled in later by place() or by a box.
void LayoutReader::setSize(Node* node, const LayoutElement& element, const Around& around)
{
    const Grows grows = element.kind->grows;
    // The first that applies wins: what the box decided, the element's own measure, the parent's
    // size, and else -1, which means that the node keeps its natural size. Margins come off a
    // plain 100% alone: in 400 with margins of 10 and 20 it gives 370, while 50% stays 200.
    auto wanted = [&](float given, const Measure& measure, float whole, float margins) {
        if (given >= 0)
            return given;
        if (measure.isSet)
            return std::max(0.0f, measure.of(whole) - (measure.part == 1 && measure.points == 0 ? margins : 0));
        // A plain element without a box fills its parent unless x is set; the same test on x
        // decides its height as well.
        const bool asParent = grows == Grows::WithParent ||
                              (grows == Grows::None && element.box == LayoutKind::Box::None && !element.x.isSet);
        return asParent ? whole : -1;
    };
    // Passing a whole of 1 turns the rule above into a part: 1 for an element as large as its
    // parent, 0 for one with a size of its own.
    auto share = [&](const Measure& measure) { return measure.isSet ? measure.part : wanted(-1, measure, 1, 0) > 0; };
    using Fit = Node::Hanging::Fit;
    node->hanging() = {{},
                       {share(element.width), share(element.height)},
                       element.covers     ? Fit::Cover
                       : element.contains ? Fit::Contain
                                          : Fit::Parts};
    constexpr float kLongest = 10'000; // what is filled with tiles or letters would take for ever
    const float width = std::min(
        kLongest, wanted(around.width, element.width, around.size.width, element.margin[0] + element.margin[2]));
    const float height = std::min(
        kLongest, wanted(around.height, element.height, around.size.height, element.margin[1] + element.margin[3]));

    // For a scroll view the measured size is that of the window on the content. The content is
    // measured against this new view, so a height of 200% in a view 300 high gives 600.
    if (auto* scroll = dynamic_cast<ScrollView*>(node)) {
        const Size old = scroll->viewSize();
        const Size view{width >= 0 ? width : old.width, height >= 0 ? height : old.height};
        scroll->setViewSize(view);
        scroll->setContentSize({element.contentWidth.isSet ? element.contentWidth.of(view.width) : view.width,
                                element.contentHeight.isSet ? element.contentHeight.of(view.height) : view.height});
        return;
    }
    const Size natural = node->contentSize();
    // A picture of 200x100 in a parent of 400x300 has the factors 2 and 3: covering takes 3 and
    // gives 600x300, containing takes 2 and gives 400x200. A natural side below 1 is divided as 1,
    // which keeps an empty node from dividing by zero.
    if (element.covers || element.contains) {
        const float x = around.size.width / std::max(1.0f, natural.width),
                    y = around.size.height / std::max(1.0f, natural.height);
        node->setContentSize(natural * (element.covers ? std::max(x, y) : std::min(x, y)));
        return;
    }
    if (width < 0 && height < 0)
        return;
    if (auto* label = dynamic_cast<Label*>(node)) {
        label->setDimensions({std::max(width, 0.0f), std::max(height, 0.0f)});
        return;
    }
    if (auto* button = dynamic_cast<Button*>(node)) {
        button->setPreferredSize({std::max(width, 0.0f), std::max(height, 0.0f)});
        return;
    }
    // With one side given, a sprite keeps its proportions: 200x100 with a width of 50 becomes
    // 50x25. Other nodes keep the natural length of the open side.
    Size size{width >= 0 ? width : natural.width, height >= 0 ? height : natural.height};
    if (auto* sprite = dynamic_cast<Sprite*>(node);
        sprite && (width < 0 || height < 0) && natural.width > 0 && natural.height > 0)
        size = width < 0 ? natural * (height / natural.height) : natural * (width / natural.width);
    node->setContentSize(size);
}

void LayoutReader::buildChildren(Node* node, const LayoutElement& element, const Around& inside)
{
    // A box without children still goes on, because its size may come from its padding.
    if (element.children.empty() && element.box == LayoutKind::Box::None)
        return;
    const bool wasInMenu = mInMenu;
    // Holds for everything below a menu, however deep, and is put back at the end for the siblings
    // that follow.
    mInMenu = wasInMenu || dynamic_cast<Menu*>(node);
    auto* scroll = dynamic_cast<ScrollView*>(node);
    Node* parent = scroll ? scroll->container() : node;
    Around around = inside;
    if (scroll)
        around.size = scroll->contentSize();

    std::vector<Node*> made(element.children.size());
    if (element.box != LayoutKind::Box::None) {
        // For these kinds a side of 0 or less counts as unknown, and -1 tells arrange() to make it
        // as long as the children need. Other kinds keep the 0 as a real length.
        const bool isOpen = element.kind->grows == Grows::Box || element.kind->grows == Grows::None;
        Size known = around.size;
        if (scroll) { // the content is as long as it needs to be
            const ScrollView::Direction direction = scroll->direction();
            if (direction != ScrollView::Direction::Horizontal && !element.contentHeight.isSet)
                known.height = -1;
            if (direction != ScrollView::Direction::Vertical && !element.contentWidth.isSet)
                known.width = -1;
        } else if (isOpen) {
            if (around.size.width <= 0)
                known.width = -1;
            if (around.size.height <= 0)
                known.height = -1;
        }
        const Size size = arrange(element, known, around, made);
        node->setContentSize(size);
        // Children that the box doesn't arrange are built below against its final size, padding
        // included.
        around.size = size;
    }
    for (size_t i = 0; i < made.size() && !mFailed; ++i) {
        // Slots that arrange() has filled are left as they are. Children are added in the order of
        // the layout, even where the box had to make them in another.
        if (!made[i] && std::strcmp(element.children[i].kind->name, "space") != 0)
            made[i] = build(element.children[i], around);
        if (made[i])
            add(parent, made[i], element.children[i]);
    }
    if (scroll && scroll->direction() == ScrollView::Direction::Vertical)
        scroll->setOffset({0, scroll->lowestOffset().y}); // lists begin at their top
    mInMenu = wasInMenu;
}

// A menu item outside a menu gets one of its own. The menu covers the parent from (0, 0), so the
// position worked out for the item still holds. It also takes the item's z, which inside the new
// menu would not order it among the parent's other children.
void LayoutReader::add(Node* parent, Node* child, const LayoutElement& element)
{
    if (mInMenu || !dynamic_cast<MenuItem*>(child)) {
        parent->addChild(child);
        return;
    }
    Menu* menu = create<Menu>();
    menu->setContentSize(parent->contentSize());
    menu->setPosition(0, 0);
    menu->addChild(child);
    parent->addChild(menu, element.z);
}

void LayoutReader::place(Node* node, const LayoutElement& element, const Around& around)
{
    // A mark is a bare point: parts, anchor and size play no role.
    if (std::strcmp(element.kind->name, "mark") == 0) {
        node->setPosition(element.x.points, element.y.points);
        return;
    }
    // The anchor falls back from the element's own to that of its kind: the corner or the centre.
    Point anchor = element.hasAnchor ? element.anchor : element.kind->atCorner ? Point{} : Point{0.5f, 0.5f};
    if (isText(element) && !element.hasAnchor)
        anchor = textAlign(element, anchor);
    // The point of the element, from 0 to 1 on each axis, that is laid on x and y; a side named by
    // the measure beats the anchor.
    const Point stands{sidePart(element.x.side, anchor.x), sidePart(element.y.side, anchor.y)};
    if (isText(element))
        node->setAnchor(stands);
    else if (element.hasAnchor || element.kind->box != LayoutKind::Box::None)
        node->setAnchor(anchor);
    // A root has its anchor by now; its position is left to whoever takes the node.
    if (around.isRoot)
        return;

    const Size size = sizeIn(node);
    const Point at{element.x.isSet ? element.x.of(around.size.width) : around.size.width * stands.x,
                   element.y.isSet ? element.y.of(around.size.height) : around.size.height * stands.y};
    // In a parent 400 wide, an element 100 wide whose right side stands at 390 gets its corner at
    // 290. With no x and a middle anchor it would be 200 - 50 = 150.
    Point corner{at.x - size.width * stands.x, at.y - size.height * stands.y};
    Node::Hanging& hanging = node->hanging();
    // The same sum with the parent's length as 1 and the points left out: a centred element of
    // half the width gets 0.5 - 0.5 * 0.5 = 0.25.
    hanging.corner = {
        (element.x.isSet ? element.x.part : stands.x) - hanging.size.x * std::abs(node->scaleX()) * stands.x,
        (element.y.isSet ? element.y.part : stands.y) - hanging.size.y * std::abs(node->scaleY()) * stands.y};
    // Margins run left, top, right, bottom, so the corner is made of the first and the last; x and
    // y no longer count.
    if (element.fills) {
        corner = {element.margin[0], element.margin[3]};
        hanging.corner = {};
    }
    putCorner(node, corner);
    constexpr float kLeastFrame = 60; // smaller ones are marks that a text may leave
    if (auto* label = dynamic_cast<FittedLabel*>(node);
        label && !element.find("fit") && around.size.width >= kLeastFrame) {
        // The room reaches from where the text stands to the edge it grows towards. A centred text
        // grows both ways, so the nearer edge counts twice: at 150 of 400 it gets 300. Dividing by
        // the scale turns this into the label's own units, 600 at a scale of 0.5.
        const float left = at.x, right = around.size.width - at.x;
        label->keepWithin((stands.x == 0 ? right : stands.x == 1 ? left : 2 * std::min(left, right)) / label->scaleX());
    }
}

// Files the node with the nearest timelines and the nearest registered class, or with the owner
// where there is none. The entries point to the element's strings rather than copying them, so the
// element must outlive the binder's use.
void LayoutReader::note(Node* node, const LayoutElement& element, const Around& around)
{
    if (element.target >= 0 && around.targets)
        (*around.targets)[static_cast<size_t>(element.target)] = node;
    Binder& binder = around.names ? *around.names : mNamesForOwner;
    if (!element.name.empty()) {
        node->setName(element.name);
        binder.mNames.push_back({element.nameHash, &element.name, node});
    }
    if (!element.handler.empty()) {
        node->setHandlerName(element.handler);
        binder.mHandlers.push_back({element.handlerHash, &element.handler, node});
    }
}

// --- Boxes ---

struct LayoutReader::Item {
    // An item without a node is a space, one that has to wait for the second pass, or one that
    // failed.
    const LayoutElement* element;
    Node* node = nullptr;
    Size size;
};

namespace
{
constexpr bool isLeftOpen(const Measure& measure, float known)
{
    // A part of a length that isn't known yet can't be reckoned, so such a child waits until the
    // others are measured.
    return measure.part != 0 && known < 0;
}

bool isSpace(const LayoutElement& element)
{
    return std::strcmp(element.kind->name, "space") == 0;
}

/// An element's share of the room that is left in a row or column.
float shares(const LayoutElement& element)
{
    // A stretch beats everything else. A space with no size of its own counts as one share, so it
    // pushes its neighbours apart.
    if (element.stretch > 0)
        return element.stretch;
    return isSpace(element) && !element.width.isSet && !element.height.isSet ? 1.0f : 0.0f;
}
} // namespace

/// Decides which child gets which share when a row or column grows, by the rules that have placed them.
void LayoutReader::hangLine(const LayoutElement& box, const std::vector<Item>& items, float allShares)
{
    // Works in parts of the box. In a row with one child of part 0.25 and two with the shares 1
    // and 2, the rest is 0.75, the shares become 0.25 and 0.5, and the corners 0, 0.25 and 0.5.
    const bool isRow = box.box == LayoutKind::Box::Row;
    float Point::*along = isRow ? &Point::x : &Point::y, Point::*across = isRow ? &Point::y : &Point::x;
    float rest = 1;
    for (const Item& item : items)
        if (item.node && shares(*item.element) <= 0)
            rest -= item.node->hanging().size.*along;
    // Without shares the rest is spread by the alignment. A column is counted from its top, hence
    // the turned y here and in the corner below.
    float passed = allShares > 0 ? 0 : rest * (isRow ? box.align.x : 1 - box.align.y);
    for (const Item& item : items) {
        Node::Hanging ofSpace;
        // A space has no node, but its share must still push on those after it, so a throwaway
        // Hanging stands in for it.
        Node::Hanging& hanging = item.node ? item.node->hanging() : ofSpace;
        if (const float share = shares(*item.element); share > 0)
            hanging.size.*along = rest * share / allShares;
        hanging.corner.*along = isRow ? passed : 1 - passed - hanging.size.y;
        hanging.corner.*across = (1 - hanging.size.*across) * box.align.*across;
        passed += hanging.size.*along;
    }
}

/// Makes and places the children that a box arranges; `known` is below 0 where the box is as large as they are.
Size LayoutReader::arrange(const LayoutElement& box, Size known, const Around& inside, std::vector<Node*>& made)
{
    const std::array<float, 4>& padding = box.padding; // left, top, right, bottom
    // The room is what padding leaves, never below 0 when the side is known, since a negative room
    // would be read as an open one.
    const float wide = padding[0] + padding[2], high = padding[1] + padding[3];
    const Size room{known.width < 0 ? -1 : std::max(0.0f, known.width - wide),
                    known.height < 0 ? -1 : std::max(0.0f, known.height - high)};

    std::vector<Item> items;
    std::vector<size_t> places;
    for (size_t i = 0; i < box.children.size(); ++i)
        if (box.children[i].isArranged()) {
            // Remembers the child's index, because children that aren't arranged are skipped here
            // and must stay null in `made` for buildChildren() to make them.
            items.push_back({&box.children[i]});
            places.push_back(i);
        }
    Around around = inside;
    around.size = {std::max(room.width, 0.0f), std::max(room.height, 0.0f)};
    const Size size = box.box == LayoutKind::Box::Grid ? arrangeGrid(box, room, around, items)
                                                       : arrangeLine(box, room, around, items);
    for (size_t i = 0; i < items.size(); ++i)
        made[places[i]] = items[i].node;
    return {size.width + wide, size.height + high};
}

// Two passes: children with a size of their own show how much is left, then the rest are built to
// fit it. The returned size is without padding.
Size LayoutReader::arrangeLine(const LayoutElement& box, Size room, const Around& inside, std::vector<Item>& items)
{
    const bool isRow = box.box == LayoutKind::Box::Row;
    auto along = [&](const Size& size) { return isRow ? size.width : size.height; };
    auto across = [&](const Size& size) { return isRow ? size.height : size.width; };
    // The check for an empty list keeps size() - 1 from wrapping round.
    const float gap = items.empty() ? 0 : (isRow ? box.gap.x : box.gap.y) * static_cast<float>(items.size() - 1);
    float length = along(room), breadth = across(room);

    auto makeItem = [&](Item& item, const Around& around) {
        item.node = build(*item.element, around);
        if (item.node)
            item.size = sizeIn(item.node);
    };

    // First what has a size of its own.
    float used = gap, widest = 0, allShares = 0;
    for (Item& item : items) {
        const LayoutElement& element = *item.element;
        allShares += shares(element);
        if (isSpace(element)) {
            const float own = (isRow ? element.width : element.height).points;
            item.size = isRow ? Size{own, 0} : Size{0, own};
        } else if ((shares(element) > 0 && length >= 0) || isLeftOpen(element.width, room.width) ||
                   isLeftOpen(element.height, room.height)) {
            // Put off are stretched children of a line with a known length and those that need an
            // open side. In a line of open length there is nothing to share out, so a stretched
            // child is built now at its own size.
            continue;
        } else {
            makeItem(item, inside);
        }
        used += along(item.size);
        widest = std::max(widest, across(item.size));
    }
    // An open breadth is that of the widest child so far; those still to come are fitted to it and
    // don't widen it.
    if (breadth < 0)
        breadth = widest;

    // Then what depends on the others.
    const float rest = length >= 0 ? std::max(0.0f, length - used) : 0;
    for (Item& item : items) {
        const float share = shares(*item.element);
        if (item.node || mFailed || (isSpace(*item.element) && share <= 0))
            continue;
        // With a length of 300 and 60 used by gaps and fixed children, 240 are left, and the
        // shares 1 and 2 get 80 and 160. With -1 the child sizes itself.
        const float own = share > 0 && length >= 0 ? rest * share / allShares : -1;
        if (isSpace(*item.element)) {
            item.size = isRow ? Size{std::max(own, 0.0f), 0} : Size{0, std::max(own, 0.0f)};
        } else {
            Around around = inside;
            around.size =
                isRow ? Size{length >= 0 ? length : used, breadth} : Size{breadth, length >= 0 ? length : used};
            (isRow ? around.width : around.height) = own;
            makeItem(item, around);
        }
        used += along(item.size);
    }
    if (length < 0)
        length = used;

    // Needs all items made, because it reads their hanging sizes and replaces the corners that
    // place() has set.
    hangLine(box, items, allShares);
    const float slack = length - used;
    // A row starts at its left and a column at its top, going down. With 300 long, 200 used and a
    // middle alignment, both leave 50 before the first child.
    float at = isRow ? box.padding[0] + slack * box.align.x : box.padding[3] + length - slack * (1 - box.align.y);
    for (Item& item : items) {
        const float aside = (breadth - across(item.size)) * (isRow ? box.align.y : box.align.x);
        // The corner is the lower one, so a column steps down by the child's height before placing
        // it; a row steps on afterwards.
        if (!isRow)
            at -= item.size.height;
        if (item.node) {
            // The anchor is changed before putCorner(), which reads it. Changed afterwards, it
            // would shift the label.
            if (isText(*item.element) && !item.element->hasAnchor) // grows away from where the line begins
                item.node->setAnchor(textAlign(*item.element, isRow ? Point{box.align.x == 1 ? 1.0f : 0.0f, 0.5f}
                                                                    : Point{box.align.x, 0.5f}));
            putCorner(item.node, isRow ? Point{at, box.padding[3] + aside} : Point{box.padding[0] + aside, at});
        }
        at += isRow ? item.size.width + box.gap.x : -box.gap.y;
    }
    return isRow ? Size{length, breadth} : Size{breadth, length};
}

Size LayoutReader::arrangeGrid(const LayoutElement& box, Size room, const Around& inside, std::vector<Item>& items)
{
    // Rounds up, so 7 items in 3 columns make 3 rows; `columns` must be at least 1.
    const int columns = box.columns, rows = (static_cast<int>(items.size()) + columns - 1) / columns;
    const float gapsAcross = box.gap.x * static_cast<float>(columns - 1),
                gapsDown = box.gap.y * static_cast<float>(std::max(rows - 1, 0));
    // A room of 320 with 3 columns and gaps of 10 gives cells 100 wide. The height starts at 0 and
    // grows to that of the tallest item, the same for all rows.
    Size cell{room.width < 0 ? -1 : std::max(0.0f, (room.width - gapsAcross) / static_cast<float>(columns)), 0};
    float widest = 0;
    for (const bool relative : {false, true}) { // what is as large as a cell comes after the others
        for (Item& item : items) {
            const LayoutElement& element = *item.element;
            const bool isRelative = element.width.part != 0 || element.height.part != 0;
            if (isRelative != relative || mFailed)
                continue;
            Around around = inside;
            // An open cell width is the widest item so far, which is why relative items wait for
            // the second round.
            around.size = {cell.width < 0 ? widest : cell.width, cell.height};
            item.node = build(element, around);
            item.size = item.node ? sizeIn(item.node) : Size{};
            widest = std::max(widest, item.size.width);
            cell.height = std::max(cell.height, item.size.height);
        }
    }
    if (cell.width < 0)
        cell.width = widest;
    const Size used{cell.width * static_cast<float>(columns) + gapsAcross,
                    cell.height * static_cast<float>(rows) + gapsDown};
    const float height = room.height < 0 ? used.height : room.height;
    // The upper edge of the first row. Room that the rows don't need is split by align.y, where 1
    // puts them at the top.
    const float top = box.padding[3] + height - (height - used.height) * (1 - box.align.y);
    for (size_t i = 0; i < items.size(); ++i) {
        const auto column = static_cast<float>(static_cast<int>(i) % columns),
                   row = static_cast<float>(static_cast<int>(i) / columns);
        const Size size = items[i].size;
        if (!items[i].node)
            continue;
        Node::Hanging& hanging = items[i].node->hanging();
        // The child's part was one of its cell; divided by the columns it becomes one of the whole
        // box, so a full cell of 4 columns hangs on 0.25. The height gets no part.
        hanging.size = {hanging.size.x / static_cast<float>(columns), 0};
        hanging.corner = {(column + 0.5f) / static_cast<float>(columns) - hanging.size.x / 2, box.align.y};
        // Centres the item in its cell. With the top at 300, a cell 100 high and an item of 60,
        // the lower edge is 300 - 80 = 220, which leaves 20 above and below.
        putCorner(items[i].node, {box.padding[0] + column * (cell.width + box.gap.x) + (cell.width - size.width) / 2,
                                  top - row * (cell.height + box.gap.y) - (cell.height + size.height) / 2});
    }
    return {room.width < 0 ? used.width : room.width, height};
}
