#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/NinePatch.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Parts.h"

#include <string>

class TextField;

/// Told what happens to a text field.
class TextFieldDelegate
{
public:
    virtual ~TextFieldDelegate() = default;
    virtual void editingBegan(TextField*) {}
    virtual void editingEnded(TextField*) {}
    virtual void textChanged(TextField*, const std::string& text) {}
    virtual void returned(TextField*) {}
};

/// One line that the player types into.
class TextField : public Layer
{
public:
    enum class Mode { Any, NoSuggestions, Digits };
    /// "Done" ends the editing, "send" goes on with it.
    enum class ReturnKey { Default, Done, Send };

    TextField();
    void setBackground(NinePatch* background);
    /// `owner` keeps the delegate safe: once it is gone nothing is told.
    void setDelegate(Object* owner, TextFieldDelegate* delegate);
    template <class T> void setDelegate(T* delegate) { setDelegate(delegate, delegate); }

    const std::string& text() const { return mText; }
    void setText(const std::string& text);
    void setPlaceholder(const std::string& text);
    void setFont(const std::string& name, float size);
    void setFontColor(Color color);
    /// In characters; 0 means any length.
    void setMaximumLength(int characters) { mMaximumLength = characters; }
    void setMode(Mode mode) { mMode = mode; }
    void setReturnKey(ReturnKey key) { mReturnKey = key; }
    void setSecret(bool secret);
    bool isEnabled() const { return mEnabled; }
    void setEnabled(bool enabled);

    /// Takes the keyboard. A touch outside, Escape or the return key give it back.
    void startEditing();
    void stopEditing();
    bool isEditing() const { return focused() == this; }
    /// The field that has the keyboard, or null.
    static TextField* focused();

    // Called by the window, while the field has the keyboard.
    /// Typed or pasted; takes as many characters as it may hold.
    void typed(const std::string& text);
    /// Text that the input method shows before it is certain.
    void composing(const std::string& text);
    void erase();
    void returnPressed();
    void outsideTouched();
    /// The touch lies on the field.
    bool isTouched(const Touch* touch) const;

    void setContentSize(Size size) override;
    void setVisible(bool visible) override;
    bool touchBegan(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void onEnter() override;
    void onExit() override;
    void cleanUp() override;
    void update(float dt) override;
    void draw(Renderer& renderer, const Transform& world, const Shade& shade) override;

private:
    bool isFull() const;
    void changed();
    void refresh();

    Parts mParts{this};
    Ref<NinePatch> mBackground;
    Ref<Label> mLabel;
    std::string mText, mPlaceholder, mComposing;
    Weak<Object> mDelegateOwner;
    TextFieldDelegate* mDelegate = nullptr;
    Color mFontColor, mPlaceholderColor{130, 140, 160};
    Mode mMode = Mode::Any;
    ReturnKey mReturnKey = ReturnKey::Default;
    int mMaximumLength = 0;
    float mBlink = 0;
    bool mEnabled = true, mSecret = false;
};
