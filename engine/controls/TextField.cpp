/*
 * Edits a line of UTF-8 text through SDL's text input, with a placeholder, hidden characters and a
 * blinking cursor. At most one field has the focus: a tap starts editing and opens the keyboard,
 * and typed, composed and erased text then changes the field until editing stops. `refresh`
 * derives the label from the text, the part still being composed and the focus, so it has to
 * follow each change of these. The delegate is told after the field has brought itself up to date.
 */
#include "engine/controls/TextField.h"

#include "engine/controls/Drag.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Director.h"

#include <SDL.h>

#include <algorithm>
#include <string_view>

namespace
{
constexpr float kPadding = 10;
constexpr float kBlink = 0.5f;

Weak<TextField>& focus()
{
    static Weak<TextField> field;
    return field;
}

/// The length in bytes of the character that begins here, 0 for a broken one.
size_t characterLength(std::string_view text)
{
    // The first byte tells the length: 0xe2 begins three bytes, while 0x80 to 0xc1 cannot begin a
    // character. The text must not be empty.
    const auto first = static_cast<unsigned char>(text[0]);
    const size_t length = first < 0x80                    ? 1
                          : first >= 0xc2 && first < 0xe0 ? 2
                          : first >= 0xe0 && first < 0xf0 ? 3
                          : first >= 0xf0 && first < 0xf5 ? 4
                                                          : 0;
    if (length > text.size())
        return 0;
    for (size_t i = 1; i < length; ++i)
        if ((static_cast<unsigned char>(text[i]) & 0xc0) != 0x80)
            return 0;
    return length;
}

int characters(const std::string& text)
{
    return static_cast<int>(std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xc0) != 0x80; }));
}

/// Shows or hides the phone's keyboard, and places the input method's window.
void useKeyboard(const TextField* field)
{
    if (!SDL_WasInit(SDL_INIT_VIDEO))
        return;
    if (!field)
        return SDL_StopTextInput();
    // SDL measures down from the top, the scene up from the bottom: in a window 600 high, a corner
    // at 100 and a scale of 2 give y = 1000.
    const Point corner = field->toWorld({0, field->contentSize().height});
    const float scale = director().pixelScale();
    const SDL_Rect place{static_cast<int>(corner.x * scale), static_cast<int>((windowSize().height - corner.y) * scale),
                         static_cast<int>(field->contentSize().width * scale),
                         static_cast<int>(field->contentSize().height * scale)};
    SDL_SetTextInputRect(&place);
    SDL_StartTextInput();
}
} // namespace

TextField::TextField()
{
    // An empty size lets the first background give its own.
    Layer::setContentSize({});
    setPlacedByCorner(false);
    setTouchPriority(1);
    setSwallowsTouches(true);
    setTouchEnabled(true);
    mParts.put(mLabel, create<Label>());
    mLabel->setAnchor(0, 0.5f);
}

// --- Look ---

void TextField::setBackground(NinePatch* background)
{
    mParts.put(mBackground, background);
    if (background && contentSize() == Size())
        setContentSize(background->contentSize());
    refresh();
}

void TextField::setContentSize(Size size)
{
    Layer::setContentSize(size);
    refresh();
}

void TextField::setText(const std::string& text)
{
    mText = text;
    refresh();
}

void TextField::setPlaceholder(const std::string& text)
{
    mPlaceholder = text;
    refresh();
}

void TextField::setFont(const std::string& name, float size)
{
    mLabel->setFontName(name);
    mLabel->setFontSize(size);
    refresh();
}

void TextField::setFontColor(Color color)
{
    mFontColor = color;
    refresh();
}

void TextField::setSecret(bool secret)
{
    mSecret = secret;
    refresh();
}

void TextField::refresh()
{
    if (!mLabel)
        return;
    const Size size = contentSize();
    if (mBackground) {
        mBackground->setAnchor(0, 0);
        mBackground->setPosition(0, 0);
        mBackground->setPreferredSize(size);
    }
    std::string shown = mText + mComposing;
    // The exchange runs once: it empties `shown` and hands over the old text to be counted, so
    // there is one dot per character rather than per byte.
    if (mSecret)
        for (int i = characters(std::exchange(shown, "")); i > 0; --i)
            shown += "•";
    const bool empty = shown.empty();
    mLabel->setText(empty && !isEditing() ? mPlaceholder : shown);
    mLabel->setColor(empty ? mPlaceholderColor : mFontColor);
    // While typing the end is seen, else the beginning.
    const float room = size.width - 2 * kPadding, beyond = mLabel->contentSize().width - room;
    // A width of 200 has room for 180; while editing, a label of 230 goes to 10 - 50 = -40, so
    // that its end stands at 190.
    mLabel->setPosition(kPadding - (isEditing() ? std::max(beyond, 0.0f) : 0), size.height / 2);
}

void TextField::draw(Renderer& renderer, const Transform& world, const Shade& shade)
{
    if (mBackground)
        mBackground->visit(renderer, world, shade);
    const Size size = contentSize();
    // The clip reaches half into the padding, which leaves the cursor visible after text that
    // fills the room. A mirrored transform can swap the corners, hence min and abs.
    const Point low = world({kPadding / 2, 0}), high = world({size.width - kPadding / 2, size.height});
    renderer.pushClip(
        {std::min(low.x, high.x), std::min(low.y, high.y), std::abs(high.x - low.x), std::abs(high.y - low.y)});
    mLabel->visit(renderer, world, shade);
    if (isEditing() && mBlink < kBlink) {
        const float height = std::min(mLabel->fontSize() * 1.2f, size.height);
        const float end = mLabel->position().x + (mLabel->text().empty() ? 0 : mLabel->contentSize().width);
        renderer.fill({end + 1, (size.height - height) / 2, 2, height}, world, shade);
    }
    renderer.popClip();
}

void TextField::update(float dt)
{
    mBlink = std::fmod(mBlink + dt, 2 * kBlink);
    if (!isShown())
        stopEditing();
}

// --- Keyboard ---

TextField* TextField::focused()
{
    return focus();
}

void TextField::setDelegate(Object* owner, TextFieldDelegate* delegate)
{
    mDelegateOwner = owner;
    mDelegate = delegate;
}

void TextField::setEnabled(bool enabled)
{
    mEnabled = enabled;
    if (enabled)
        return;
    touches().releaseHeldBy(this);
    stopEditing();
}

void TextField::setVisible(bool visible)
{
    Layer::setVisible(visible);
    if (!visible)
        stopEditing();
}

void TextField::startEditing()
{
    if (isEditing() || !mEnabled || !isRunning() || !isShown())
        return;
    // The other field must stop while it still has the focus; afterwards its `stopEditing` would
    // return at once, and its delegate would not hear of the end.
    if (focused())
        focused()->stopEditing();
    focus() = this;
    mBlink = 0;
    useKeyboard(this);
    scheduleUpdate();
    refresh();
    if (mDelegateOwner)
        mDelegate->editingBegan(this);
}

void TextField::stopEditing()
{
    if (!isEditing())
        return;
    // With the focus gone, `refresh` shows the beginning or the placeholder again, and a delegate
    // that calls back in here finds nothing to stop. Text still being composed is dropped.
    focus() = nullptr;
    mComposing.clear();
    useKeyboard(nullptr);
    unscheduleUpdate();
    refresh();
    if (mDelegateOwner)
        mDelegate->editingEnded(this);
}

bool TextField::isFull() const
{
    return mMaximumLength > 0 && characters(mText) >= mMaximumLength;
}

void TextField::changed()
{
    refresh();
    // The delegate gets a copy, since it may call `setText`, which changes `mText` but reports
    // nothing.
    if (mDelegateOwner)
        mDelegate->textChanged(this, std::string(mText));
}

// Takes one character at a time until the field is full, and skips control characters and, byte by
// byte, broken ones. In `Digits` mode "1a2" adds "12".
void TextField::typed(const std::string& text)
{
    mComposing.clear();
    const size_t before = mText.size();
    for (std::string_view left = text; !left.empty() && !isFull();) {
        const size_t length = characterLength(left);
        const bool printable = length > 1 || (length == 1 && left[0] >= ' ' && left[0] != 0x7f);
        if (mMode == Mode::Digits ? left[0] >= '0' && left[0] <= '9' : printable)
            mText += left.substr(0, length);
        left.remove_prefix(std::max<size_t>(length, 1));
    }
    // Nothing here shortens the text, so an equal size means no change; the label still has to
    // lose the composed part.
    if (mText.size() != before)
        changed();
    else
        refresh();
}

void TextField::composing(const std::string& text)
{
    mComposing = text;
    refresh();
}

void TextField::erase()
{
    if (!mComposing.empty() || mText.empty())
        return;
    // Takes off the continuation bytes and then the first byte, so "é" goes whole; the size test
    // leaves one byte for the last `pop_back`.
    while (mText.size() > 1 && (mText.back() & 0xc0) == 0x80)
        mText.pop_back();
    mText.pop_back();
    changed();
}

void TextField::returnPressed()
{
    if (mReturnKey != ReturnKey::Send)
        stopEditing();
    if (mDelegateOwner)
        mDelegate->returned(this);
}

void TextField::outsideTouched()
{
    // The copy matters: `typed` clears `mComposing` before it reads its argument.
    typed(std::string(mComposing)); // a Korean word's last syllable is still being composed
    stopEditing();
    // Touching elsewhere must not send what was typed, so with a `Send` key `returned` is left
    // out.
    if (mReturnKey != ReturnKey::Send && mDelegateOwner)
        mDelegate->returned(this);
}

// --- Touches and stage ---

bool TextField::isTouched(const Touch* touch) const
{
    return isRunning() && isShown() && ScrollView::showsAt(touch->location(), this);
}

bool TextField::touchBegan(Touch* touch)
{
    return mEnabled && isRunning() && isShown() && (!touch || isTouched(touch));
}

void TextField::touchEnded(Touch* touch)
{
    if (touch && isTouched(touch) && !isDrag(touch) && !ScrollView::isDraggedAround(this))
        startEditing();
}

void TextField::onEnter()
{
    Layer::onEnter();
    mParts.enter();
}

void TextField::onExit()
{
    Layer::onExit();
    mParts.exit();
    // Otherwise the focus and the keyboard would stay with a field that has left the stage.
    stopEditing();
}

void TextField::cleanUp()
{
    Layer::cleanUp();
    mParts.cleanUp();
}
