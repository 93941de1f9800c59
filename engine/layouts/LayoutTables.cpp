// The vocabulary of layouts: the table of elements and the table of their attributes.
#include "engine/controls/Menu.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TextField.h"
#include "engine/drawing/BitmapLabel.h"
#include "engine/drawing/ColorLayer.h"
#include "engine/drawing/FittedLabel.h"
#include "engine/drawing/Particles.h"
#include "engine/drawing/Progress.h"
#include "engine/drawing/SpriteBatch.h"
#include "engine/layouts/LayoutElement.h"
#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <cstring>

namespace
{
using Value = LayoutValue;
using Element = LayoutElement;

// The element isn't needed here; the parameter makes the function fit the same table column as
// madeLabel and madeBatch.
template <class T> Node* made(const Element&)
{
    return create<T>();
}

// A set width without fit gives a plain Label; no width, or a fit attribute, gives a FittedLabel.
// Since fit already counts when the node is made, its row in the attribute table does nothing.
Node* madeLabel(const Element& element)
{
    return element.width.isSet && !element.find("fit") ? create<Label>() : create<FittedLabel>();
}

// The batch gets its picture through its constructor, so image is looked up before the node exists
// and its row in the attribute table does nothing. Without one the name is empty.
Node* madeBatch(const Element& element)
{
    const Value* image = element.find("image");
    return create<SpriteBatch>(image ? image->text : "");
}

// The rows are filled by position, so the columns must keep the order of LayoutKind's fields.
// findLayoutKind searches from the top, so a second row with the same name would not be reached.
const LayoutKind kKinds[] = {
    // name, make, stands on its corner, size, arranges
    {"layout", made<Layer>, true, LayoutKind::Grows::WithParent, LayoutKind::Box::None},
    {"layer", made<Layer>, true, LayoutKind::Grows::WithParent, LayoutKind::Box::None},
    {"node", made<Node>, true, LayoutKind::Grows::None, LayoutKind::Box::None},
    {"row", made<Node>, false, LayoutKind::Grows::Box, LayoutKind::Box::Row},
    {"column", made<Node>, false, LayoutKind::Grows::Box, LayoutKind::Box::Column},
    {"grid", made<Node>, false, LayoutKind::Grows::Box, LayoutKind::Box::Grid},
    {"space", made<Node>, false, LayoutKind::Grows::Box, LayoutKind::Box::None},
    {"mark", made<Node>, true, LayoutKind::Grows::Box, LayoutKind::Box::None},
    {"sprite", made<Sprite>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"patch", made<NinePatch>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"label", madeLabel, false, LayoutKind::Grows::Text, LayoutKind::Box::None},
    {"bitmaplabel", made<BitmapLabel>, false, LayoutKind::Grows::Text, LayoutKind::Box::None},
    {"button", made<Button>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"item", made<MenuItem>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"menu", made<Menu>, true, LayoutKind::Grows::WithParent, LayoutKind::Box::None},
    {"slider", made<Slider>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"field", made<TextField>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"scroll", made<ScrollView>, true, LayoutKind::Grows::Scroll, LayoutKind::Box::None},
    {"progress", made<Progress>, false, LayoutKind::Grows::Picture, LayoutKind::Box::None},
    {"particles", made<Particles>, false, LayoutKind::Grows::Box, LayoutKind::Box::None},
    {"batch", madeBatch, true, LayoutKind::Grows::None, LayoutKind::Box::None},
    {"fill", made<ColorLayer>, true, LayoutKind::Grows::WithParent, LayoutKind::Box::None},
};

/// A row's action for nodes of one class; false for others.
template <class T, auto Code> bool on(Node& node, const Value& value, const Element& element)
{
    // The cast also accepts classes derived from T, which is how one row for Node or Control can
    // serve several kinds. On null the node stays unchanged.
    T* target = dynamic_cast<T*>(&node);
    if (!target)
        return false;
    // Chosen when compiling: an action that can be called with the element gets it, another gets
    // just the node and the value. So the lambdas in the table can leave out the element when they
    // don't use it.
    if constexpr (requires { Code(*target, value, element); })
        Code(*target, value, element);
    else
        Code(*target, value);
    return true;
}

// Looks a picture up by name among the loaded sheets. An unknown name is logged, and the empty
// frame still goes back to the caller, which sets it.
Frame frameOf(const Value& name, const Element& element)
{
    // Has to come before the search. sheet="ui/shop" loads "ui/shop.plist" with "ui/shop.png";
    // without a sheet attribute the picture must be in one that is loaded already.
    if (const Value* sheet = element.find("sheet"))
        frames().load(sheet->text + ".plist", sheet->text + ".png");
    const Frame frame = frames().find(name.text);
    if (!frame)
        logLine("%s: no loaded sheet has the picture %s", element.place.c_str(), name.text.c_str());
    return frame;
}

// Passes the four numbers on in the order in which the value holds them; without the attribute the
// result is a default Insets.
NinePatch::Insets insetsOf(const Element& element)
{
    const Value* value = element.find("insets");
    return value ? NinePatch::Insets{value->number[0], value->number[1], value->number[2], value->number[3]}
                 : NinePatch::Insets{};
}

// Makes a new node at each call, so button states and slider parts don't share one. Without insets
// the patch is made from the path alone, not from default insets.
NinePatch* patchOf(const std::string& path, const Element& element)
{
    return element.find("insets") ? create<NinePatch>(path, insetsOf(element)) : create<NinePatch>(path);
}

/// "img/ui/button-*.png" stands for a picture each state; those that aren't there are left out.
std::string pictureOf(const std::string& pattern, char state)
{
    std::string path = pattern;
    if (const size_t star = path.find('*'); star != std::string::npos)
        path[star] = state;
    // The normal picture is returned even when its file is absent; the other states then give an
    // empty path. With "button-*.png", 'h' gives "button-h.png" if that exists. A path without a
    // star is the same for each state.
    return state == 'n' || files().exists(path) ? path : "";
}

// A state whose picture is absent is skipped, so this sets no background for it. The element's
// insets go to the patch of each state.
void setImages(Button& button, const Value& value, const Element& element)
{
    constexpr std::pair<int, char> kStates[] = {
        {Button::Normal, 'n'}, {Button::Highlighted, 'h'}, {Button::Disabled, 'd'}, {Button::Selected, 's'}};
    for (const auto& [state, letter] : kStates)
        if (const std::string path = pictureOf(value.text, letter); !path.empty())
            button.setBackground(patchOf(path, element), state);
}

// Unlike setImages, this sets all three pictures, with null for a state that has no file. A path
// without a star gives each state a sprite of its own from the same file.
void setItemImages(MenuItem& item, const Value& value)
{
    auto picture = [&](char state) -> Sprite* {
        const std::string path = pictureOf(value.text, state);
        return path.empty() ? nullptr : create<Sprite>(path);
    };
    item.setNormalImage(picture('n'));
    item.setSelectedImage(picture('h'));
    item.setDisabledImage(picture('d'));
}

/// The title's own label, made before the text comes.
Label& titleOf(Button& button)
{
    // The font, size, colour and text rows of a button come through here, so the first to run
    // makes the label and the others change that same one.
    if (!button.titleLabel())
        button.setTitleLabel(create<Label>(""));
    return *button.titleLabel();
}

// Finds the word anywhere in the text, so one value such as "top left" serves both this and
// alignY. With neither side named the answer is the centre.
AlignX alignX(const Value& value)
{
    return value.text.find("left") != std::string::npos    ? AlignX::Left
           : value.text.find("right") != std::string::npos ? AlignX::Right
                                                           : AlignX::Center;
}

AlignY alignY(const Value& value)
{
    return value.text.find("top") != std::string::npos      ? AlignY::Top
           : value.text.find("bottom") != std::string::npos ? AlignY::Bottom
                                                            : AlignY::Center;
}

// Width and colour go into one call, so the colour is read here and the outline-color row does
// nothing by itself. Without a colour the outline is black.
void setOutline(Label& label, const Value& value, const Element& element)
{
    const Value* color = element.find("outline-color");
    label.setOutline(value.number[0], color ? color->color() : Color{0, 0, 0});
}

void setFrom(Progress& progress, const Value& value)
{
    // Indexed by the place of the chosen word in the "from" row, so the two lists must keep the
    // same order.
    constexpr Point kStarts[] = {{0, 0}, {1, 0}, {0, 1}, {0, 0}}; // left right top bottom
    // "right" is 1, which starts at {1, 0} and changes along x; "top" is 2, which starts at {0, 1}
    // and changes along y.
    const int side = value.integer();
    progress.setKind(Progress::Kind::Bar);
    progress.setMidpoint(kStarts[side]);
    progress.setChangeRate(side < 2 ? Point{1, 0} : Point{0, 1});
}

// The cast relies on the words of the kind row standing in the order of Progress::Kind, so a new
// kind has to take the same place in both.
void setProgressKind(Progress& progress, const Value& value, const Element& element)
{
    if (static_cast<Progress::Kind>(value.integer()) == Progress::Kind::Bar) {
        // The from row comes earlier in the table and has then set up the bar already; another
        // call with an empty value would overwrite its side.
        if (!element.find("from"))
            setFrom(progress, {});
        return;
    }
    // Runs after the from row, so it replaces the bar kind and the midpoint set there.
    progress.setKind(Progress::Kind::Radial);
    progress.setMidpoint({0.5f, 0.5f});
}

// The track row does the work for all three parts, since setParts takes them together; progress
// and thumb count only beside a track. The insets go to the track and progress patches, while the
// thumb is a plain sprite. An absent part is passed as null.
void setSliderParts(Slider& slider, const Value& track, const Element& element)
{
    const Value *progress = element.find("progress"), *thumb = element.find("thumb");
    slider.setParts(patchOf(track.text, element), progress ? patchOf(progress->text, element) : nullptr,
                    thumb ? create<Sprite>(thumb->text) : nullptr);
}

// Font and size go into one call, which hangs on the text-size row; the font row does nothing by
// itself. Without a font the name passed is empty.
void setFieldFont(TextField& field, const Value& size, const Element& element)
{
    const Value* font = element.find("font");
    field.setFont(font ? font->text : "", size.number[0]);
}

// Rows with this action still state an attribute's kinds and type, while code such as madeBatch or
// insetsOf reads the value through find. True is the same answer that on gives for a fitting node.
bool nothing(Node&, const Value&, const Element&)
{
    return true; // read together with another one
}

// The rows offer "normal add", so 1 is additive and other numbers are normal.
Blend blendOf(const Value& value)
{
    return value.integer() == 1 ? Blend::Additive : Blend::Normal;
}

// The opacity and color rows call this before setting their value. They come after the fades row,
// so they turn fading on whatever that row chose.
void letFade(Node& node)
{
    if (!node.canFade())
        node.setCanFade(true);
}
} // namespace

// Compares the whole name, with case. The pointer leads into the static table, so it stays valid
// and must not be freed; null means that there is no such kind.
const LayoutKind* findLayoutKind(const std::string& name)
{
    for (const LayoutKind& kind : kKinds)
        if (name == kind.name)
            return &kind;
    return nullptr;
}

// A row holds a name, its kinds, the value's type, the words of a choice and the action. A name
// may have several rows for different kinds, as image does. Order matters: a slider gets its track
// and limits before its value, and kind comes after from. Choices are used by number: in "no x y
// xy" the last is 3, so both bits are set and both flips happen. The words of mode, return and
// direction are cast to enums and must keep their order.
const std::vector<LayoutAttribute>& layoutAttributes()
{
    using T = LayoutAttribute::Type;
    // Applied in this order: what others build on comes first, texts last.
    // clang-format off
    static const std::vector<LayoutAttribute> kAttributes = {
        { "sheet", "sprite patch", T::File, "", nothing },
        { "insets", "button slider field", T::Sides, "", nothing },
        { "outline-color", "label", T::Color, "", nothing },
        { "fit", "label", T::Number, "", nothing },
        { "progress", "slider", T::File, "", nothing },
        { "thumb", "slider", T::File, "", nothing },
        { "image", "batch", T::File, "", nothing },

        { "image", "sprite", T::File, "", on<Sprite, [](Sprite& n, const Value& v) { n.setImage(v.text); }> },
        { "frame", "sprite", T::File, "", on<Sprite, [](Sprite& n, const Value& v, const Element& e) { n.setFrame(frameOf(v, e)); }> },
        { "flip", "sprite", T::Choice, "no x y xy", on<Sprite, [](Sprite& n, const Value& v) { n.setFlipped(v.integer() & 1, v.integer() & 2); }> },
        { "blend", "sprite", T::Choice, "normal add", on<Sprite, [](Sprite& n, const Value& v) { n.setBlend(blendOf(v)); }> },

        { "image", "patch", T::File, "", on<NinePatch, [](NinePatch& n, const Value& v) { n.setImage(v.text); }> },
        { "frame", "patch", T::File, "", on<NinePatch, [](NinePatch& n, const Value& v, const Element& e) { n.setFrame(frameOf(v, e)); }> },
        { "insets", "patch", T::Sides, "", on<NinePatch, [](NinePatch& n, const Value& v, const Element& e) { n.setInsets(insetsOf(e)); }> },
        { "blend", "patch", T::Choice, "normal add", on<NinePatch, [](NinePatch& n, const Value& v) { n.setBlend(blendOf(v)); }> },
        { "blend", "batch", T::Choice, "normal add", on<SpriteBatch, [](SpriteBatch& n, const Value& v) { n.setBlend(blendOf(v)); }> },

        { "font", "label", T::File, "", on<Label, [](Label& n, const Value& v) { n.setFontName(v.text); }> },
        { "text-size", "label", T::Number, "", on<Label, [](Label& n, const Value& v) { n.setFontSize(v.number[0]); }> },
        { "align", "label bitmaplabel", T::Text, "", on<Label, [](Label& n, const Value& v) { n.setAlign(alignX(v), alignY(v)); }> },
        { "outline", "label", T::Number, "", on<Label, setOutline> },
        { "shadow", "label", T::Point, "", on<Label, [](Label& n, const Value& v) { n.setShadow({ v.number[0], v.number[1] }, 255); }> },
        { "text", "label bitmaplabel", T::Words, "", on<Label, [](Label& n, const Value& v) { n.setText(v.words()); }> },
        { "font", "bitmaplabel", T::File, "", on<BitmapLabel, [](BitmapLabel& n, const Value& v) { n.setFont(v.text); }> },

        { "images", "button", T::File, "", on<Button, setImages> },
        { "image", "button", T::File, "", on<Button, [](Button& n, const Value& v, const Element& e) { n.setBackground(patchOf(v.text, e)); }> },
        { "font", "button", T::File, "", on<Button, [](Button& n, const Value& v) { titleOf(n).setFontName(v.text); }> },
        { "text-size", "button", T::Number, "", on<Button, [](Button& n, const Value& v) { titleOf(n).setFontSize(v.number[0]); }> },
        { "text-color", "button", T::Color, "", on<Button, [](Button& n, const Value& v) { titleOf(n).setColor(v.color()); }> },
        { "disabled-opacity", "button", T::Number, "", on<Button, [](Button& n, const Value& v) { n.setDisabledTitleOpacity(v.integer()); }> },
        { "text", "button", T::Words, "", on<Button, [](Button& n, const Value& v) { titleOf(n); n.setTitles(v.words()); }> },
        { "images", "item", T::File, "", on<MenuItem, setItemImages> },
        { "image", "item", T::File, "", on<MenuItem, setItemImages> },
        { "enabled", "item", T::Yes, "", on<MenuItem, [](MenuItem& n, const Value& v) { n.setEnabled(v.yes()); }> },
        { "silent", "item", T::Yes, "", on<MenuItem, [](MenuItem& n, const Value& v) { n.setSilent(v.yes()); }> },
        { "enabled", "menu", T::Yes, "", on<Menu, [](Menu& n, const Value& v) { n.setEnabled(v.yes()); }> },

        { "track", "slider", T::File, "", on<Slider, setSliderParts> },
        { "minimum", "slider", T::Number, "", on<Slider, [](Slider& n, const Value& v) { n.setMinimum(v.number[0]); }> },
        { "maximum", "slider", T::Number, "", on<Slider, [](Slider& n, const Value& v) { n.setMaximum(v.number[0]); }> },
        { "value", "slider", T::Number, "", on<Slider, [](Slider& n, const Value& v) { n.setValue(v.number[0]); }> },
        { "enabled", "button slider", T::Yes, "", on<Control, [](Control& n, const Value& v) { n.setEnabled(v.yes()); }> },
        { "highlighted", "button slider", T::Yes, "", on<Control, [](Control& n, const Value& v) { n.setHighlighted(v.yes()); }> },
        { "selected", "button slider", T::Yes, "", on<Control, [](Control& n, const Value& v) { n.setSelected(v.yes()); }> },
        { "silent", "button", T::Yes, "", on<Button, [](Button& n, const Value& v) { n.setSilent(v.yes()); }> },

        { "image", "field", T::File, "", on<TextField, [](TextField& n, const Value& v, const Element& e) { n.setBackground(patchOf(v.text, e)); }> },
        { "font", "field", T::File, "", nothing },
        { "text-size", "field", T::Number, "", on<TextField, setFieldFont> },
        { "text-color", "field", T::Color, "", on<TextField, [](TextField& n, const Value& v) { n.setFontColor(v.color()); }> },
        { "length", "field", T::Number, "", on<TextField, [](TextField& n, const Value& v) { n.setMaximumLength(v.integer()); }> },
        { "mode", "field", T::Choice, "any plain digits", on<TextField, [](TextField& n, const Value& v) { n.setMode(static_cast<TextField::Mode>(v.integer())); }> },
        { "return", "field", T::Choice, "default done send", on<TextField, [](TextField& n, const Value& v) { n.setReturnKey(static_cast<TextField::ReturnKey>(v.integer())); }> },
        { "secret", "field", T::Yes, "", on<TextField, [](TextField& n, const Value& v) { n.setSecret(v.yes()); }> },
        { "enabled", "field", T::Yes, "", on<TextField, [](TextField& n, const Value& v) { n.setEnabled(v.yes()); }> },
        { "placeholder", "field", T::Words, "", on<TextField, [](TextField& n, const Value& v) { n.setPlaceholder(v.words()); }> },
        { "text", "field", T::Words, "", on<TextField, [](TextField& n, const Value& v) { n.setText(v.words()); }> },

        { "direction", "scroll", T::Choice, "horizontal vertical both", on<ScrollView, [](ScrollView& n, const Value& v) { n.setDirection(static_cast<ScrollView::Direction>(v.integer())); }> },
        { "bounce", "scroll", T::Yes, "", on<ScrollView, [](ScrollView& n, const Value& v) { n.setBounces(v.yes()); }> },
        { "clip", "scroll", T::Yes, "", on<ScrollView, [](ScrollView& n, const Value& v) { n.setClips(v.yes()); }> },

        { "image", "progress", T::File, "", on<Progress, [](Progress& n, const Value& v) { n.setSprite(create<Sprite>(v.text)); }> },
        { "from", "progress", T::Choice, "left right top bottom", on<Progress, setFrom> },
        { "kind", "progress", T::Choice, "radial bar", on<Progress, setProgressKind> },
        { "percent", "progress", T::Number, "", on<Progress, [](Progress& n, const Value& v) { n.setPercent(v.number[0]); }> },
        { "reversed", "progress", T::Yes, "", on<Progress, [](Progress& n, const Value& v) { n.setReversed(v.yes()); }> },
        { "blend", "progress", T::Choice, "normal add", on<Progress, [](Progress& n, const Value& v) { n.setBlend(blendOf(v)); }> },

        { "file", "particles", T::File, "", on<Particles, [](Particles& n, const Value& v) { n.load(v.text); }> },
        { "blend", "particles", T::Choice, "normal add", on<Particles, [](Particles& n, const Value& v) { n.settings().blend = blendOf(v); }> },

        { "touch", "layout layer", T::Yes, "", on<Layer, [](Layer& n, const Value& v) { n.setTouchEnabled(v.yes()); }> },
        { "swallow", "layout layer button menu scroll slider field", T::Yes, "", on<Layer, [](Layer& n, const Value& v) { n.setSwallowsTouches(v.yes()); }> },
        { "priority", "layout layer button menu scroll slider field", T::Number, "", on<Layer, [](Layer& n, const Value& v) { n.setTouchPriority(v.integer()); }> },
        { "keys", "layout layer", T::Yes, "", on<Layer, [](Layer& n, const Value& v) { n.setKeysEnabled(v.yes()); }> },

        { "fades", "", T::Yes, "", on<Node, [](Node& n, const Value& v) { n.setCanFade(v.yes()); }> },
        { "opacity", "", T::Number, "", on<Node, [](Node& n, const Value& v) { letFade(n); n.setOpacity(v.integer()); }> },
        { "color", "", T::Color, "", on<Node, [](Node& n, const Value& v) { letFade(n); n.setColor(v.color()); }> },
        { "visible", "", T::Yes, "", on<Node, [](Node& n, const Value& v) { n.setVisible(v.yes()); }> },
        { "scale", "", T::Point, "", on<Node, [](Node& n, const Value& v) { n.setScale(v.number[0], v.number[1]); }> },
        { "rotation", "", T::Number, "", on<Node, [](Node& n, const Value& v) { n.setRotation(v.number[0]); }> },
        { "skew", "", T::Number, "", on<Node, [](Node& n, const Value& v) { n.setSkewX(v.number[0]); }> },
        { "screen", "", T::Number, "", on<Node, [](Node& n, const Value& v) { n.setScreenTag(v.integer()); }> },
        { "guide", "", T::Number, "", on<Node, [](Node& n, const Value& v) { n.setGuideTag(v.integer()); }> },
        { "param", "", T::Number, "", on<Node, [](Node& n, const Value& v) { n.setParamTag(v.integer()); }> },
    };
    // clang-format on
    return kAttributes;
}
