#pragma once

#include "bases/Fill.h"
#include "bases/VeskModalLayer.h"

#include <string>

/// A popup's life: it takes its tag, fills itself, decorates itself and plays "appear"; `close()` plays "disappear",
/// after which it removes itself and goes on with `closed()`.
class Popup : public VeskModalLayer
{
public:
    /// `view` is the id its decorations are registered under; 0 when it has none.
    Popup(int tag, int view) : mView(view) { setTag(tag); }

    /// Plays "disappear"; the first call decides.
    void close();
    bool isClosing() const;
    /// What the back key does: it closes at once, unless a popup has one of its buttons pressed instead.
    virtual void backKeyPressed() { timelineEnded("disappear"); }

    /// What the opener hands over before the popup enters: a title's id, a kind of slot, ...
    int subject = 0;

    void onEnter() override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;
    bool listensToTimelines() const override { return true; }

protected:
    /// Texts, pictures and lists, before the decorations are laid out; again when its scene is uncovered.
    virtual void fill() {}
    virtual void appeared() {}
    /// The popup has left the scene; its members are still there.
    virtual void closed() {}
    int view() const { return mView; }

private:
    int mView;
};

/// Tells how many slots a purchase brought, and goes on with what the buyer left.
class SlotResultPopup : public Popup
{
public:
    using Popup::Popup;
    void setButtonConfirmButtonCallback(const Callback<>& callback) { mConfirm = callback; }

protected:
    void closed() override { mConfirm(); }

private:
    Callback<> mConfirm;
};
