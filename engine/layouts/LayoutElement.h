#pragma once

#include "engine/layouts/LayoutSource.h"
#include "engine/scene/Geometry.h"
#include "engine/time/Timelines.h"

#include <array>
#include <string>
#include <vector>

class Node;
struct LayoutElement;

/// A length or place in a layout: a part of the parent's, and points.
struct Measure {
    enum class Side : uint8_t { None, Low, Middle, High };
    float part = 0, points = 0;
    bool isSet = false;
    Side side = Side::None; // the side of the element that is put there

    float of(float whole) const { return part * whole + points; }
    static Measure parse(const std::string& text, const std::string& place);
};

/// An attribute's value, read once.
struct LayoutValue {
    std::array<float, 4> number{};
    std::string text;
    bool isKey = false; // a text to look up

    Color color() const { return {uint8_t(number[0]), uint8_t(number[1]), uint8_t(number[2])}; }
    bool yes() const { return number[0] != 0; }
    int integer() const { return static_cast<int>(number[0]); }
    /// The text itself, or what the text table says for it.
    std::string words() const;
};

/// One row of the table of attributes: what it is called, on which elements, how it reads and what it does.
struct LayoutAttribute {
    enum class Type { Number, Yes, Color, Text, Words, File, Point, Sides, Choice };

    const char* name;
    const char* kinds; // "" for all
    Type type;
    const char* choices;
    /// False when the node is of another kind (a registered class may be).
    bool (*apply)(Node&, const LayoutValue&, const LayoutElement&);
};

/// One row of the table of elements.
struct LayoutKind {
    enum class Box : uint8_t { None, Row, Column, Grid };
    enum class Grows : uint8_t { None, WithParent, Box, Scroll, Text, Picture, Progress };

    const char* name;
    Node* (*make)(const LayoutElement&);
    bool atCorner; // stands on its lower left corner, not on its centre
    Grows grows;
    Box box;
};

/// An element ready to be made a node, many times.
struct LayoutElement {
    using Box = LayoutKind::Box;

    struct Property {
        const LayoutAttribute* attribute;
        LayoutValue value;
    };

    const LayoutKind* kind = nullptr;
    std::string place, className, name, handler, nested;
    size_t nameHash = 0, handlerHash = 0;
    int tag = -1, z = 0;
    int target = -1; // among those that timelines change

    Measure x, y, width, height;
    bool fills = false, covers = false, contains = false;
    std::array<float, 4> margin{}, padding{};
    bool hasAnchor = false;
    Point anchor{0.5f, 0.5f};

    Box box = Box::None;
    Point gap;
    int columns = 1;
    float stretch = 0;
    Point align{0.5f, 0.5f};
    Measure contentWidth, contentHeight; // of a scroll view

    std::vector<Property> properties;
    std::vector<LayoutElement> children;

    bool ownsTimelines = false;
    std::shared_ptr<const Timelines::Set> timelines;
    int targets = 0;

    const LayoutValue* find(std::string_view attribute) const;
    bool isArranged() const;
};

/// Reads an element's attributes; mistakes are logged with their place.
LayoutElement compileLayout(LayoutSource& source);

const LayoutKind* findLayoutKind(const std::string& name);
const std::vector<LayoutAttribute>& layoutAttributes();

/// "appear", its tracks and keys; `targets` collects the names of the nodes that they change.
Timelines::Timeline compileTimeline(const LayoutSource& source, std::vector<std::string>& targets);

std::vector<std::string> splitLayoutText(const std::string& text, char separator);
std::array<float, 4> parseSides(const std::string& text, const std::string& place);
Color parseColor(const std::string& text, const std::string& place);
bool parseYes(const std::string& text, const std::string& place);
