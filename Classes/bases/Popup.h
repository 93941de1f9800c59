#pragma once

#include "bases/Fill.h"
#include "core/BeforeNotices.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "core/Tags.h"
#include "core/VeskModalLayer.h"

#include <string>

/// A popup's life: it takes its tag, fills itself, decorates itself and plays "appear"; `close()` plays "disappear",
/// after which it removes itself and goes on with `closed()`.
///
/// A popup that has closed holds no touches, and lives on for as long as it awaits something: a reply, the end of the
/// notice chain, the answer of a dialog or result popup. It never has to hide itself in order to stay.
class Popup : public VeskModalLayer, public BeforeNotices, public HearsBackKey
{
public:
    /// `view` is the id its decorations are registered under; 0 when it has none.
    explicit Popup(int view = 0) : Popup(tags::kPopup, view) {}
    /// For a popup that stands in `tags`: its tag is its place in the order of the back key.
    Popup(int tag, int view) : mView(view) { setTag(tag); }
    explicit Popup(tags::Popup tag) : Popup(tag, 0) {}

    /// Plays "disappear"; the first call decides.
    void close();
    /// Closes, and then runs `next`, after `closed()`.
    void closeThen(const Callback<>& next);
    template <class T, class C> void closeThen(T* target, void (C::*method)()) { closeThen({target, method}); }
    /// An order's `ifLost`: closes, and fetches at once, before anything else can be touched.
    IfLost closeAndFetch(const IfLost& fetch)
    {
        return {this, [=, this](const Reply& reply) { close(), fetch(reply); }};
    }
    bool isClosing() const;
    /// True once it has left the scene, though it may still await something.
    bool hasClosed() const { return mClosed; }
    /// Closes at once, for the back key. Some popups have one of their buttons pressed instead.
    void backKeyPressed() override { timelineEnded("disappear"); }

    /// A value from the opener, set before the popup enters: a title's id, a kind of slot, ...
    int subject = 0;
    /// Runs when the player comes back from the shop, where a shortage has led; usually it opens this popup again. Its
    /// orders take it as their `afterShop`.
    Callback<> afterShop;

    void onEnter() override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;
    /// Notices wait while it closes, since its last step may show a result.
    bool holdsNotices() const override { return isClosing(); }

protected:
    /// Texts, pictures and lists, before the decorations are laid out; again when its scene is uncovered.
    virtual void fill() {}
    virtual void appeared() {}
    /// The popup has left the scene; its members are still there.
    virtual void closed() {}
    /// Shows what the last reply brought, level-ups and the like, and then takes the step.
    void afterNotices(const Callback<>& step);
    int view() const { return mView; }

private:
    int mView;
    bool mClosed = false;
    Callback<> mNext;
};

/// The callback; a popup that is its target and closes meanwhile lives on until it has run.
template <class... Args> Callback<Args...> keepingClosedPopup(const Callback<Args...>& callback)
{
    const auto* popup = dynamic_cast<const Popup*>(callback.target());
    return popup && (popup->isClosing() || popup->hasClosed()) ? callback.holding() : callback;
}

/// Tells how many slots a purchase brought, and goes on with what the buyer left.
class SlotResultPopup : public Popup
{
public:
    using Popup::Popup;
    void setButtonConfirmButtonCallback(const Callback<>& callback) { mConfirm = keepingClosedPopup(callback); }
    bool holdsNotices() const override { return true; }

protected:
    void closed() override { mConfirm(); }

private:
    Callback<> mConfirm;
};
