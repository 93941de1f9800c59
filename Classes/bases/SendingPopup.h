#pragma once

#include "bases/Popup.h"
#include "core/Server.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Progress.h"

#include <map>

/// Sends one request for each of its entries, half a second after the last reply, with a bar, a count and a stop
/// button, as the layout template "sending" lays it out. It passes over what is gone; after any other refusal it waits
/// for the player to stop it.
class SendingPopup : public Popup
{
public:
    explicit SendingPopup(int tag) : Popup(tag, 0) {}

    void bind(Binder& layout) override;
    void backKeyPressed() override;
    bool holdsNotices() const override { return true; }
    bool sendsRound() const override { return true; }

protected:
    /// Names by id; the smallest id goes first.
    using Entries = std::map<int64_t, std::string>;
    /// Having nothing to send counts as failed. After a lost answer nobody knows whether the last one was carried out.
    enum State { kFinished, kStopped, kRunning, kFailed, kLost };

    /// Asked once, when the popup first enters.
    virtual Entries makeEntries() = 0;
    virtual void send(int64_t id, const Order& steps) = 0;
    virtual void received(int64_t id, const Reply& reply) = 0;
    /// The line below the bar.
    virtual std::string describe(int64_t id, const std::string& name) const = 0;
    /// The popup has left the scene, and the last reply has come.
    virtual void ended(State state) = 0;

    int mGone = 0; ///< entries that another device had dealt with

private:
    void fill() final;
    void appeared() final;
    void closed() final;
    void updateData();
    void scheduleSendNext(float dt);
    void goOn();
    void halt(State state);
    void onButtonStopClicked();

    State mState = kRunning;
    std::vector<std::pair<int64_t, std::string>> mEntries;
    int mStarted = 0; ///< requests so far
    bool mBegun = false, mAppeared = false, mAwaitsReply = false;

    Ref<Node> mProgressBack;
    Ref<Progress> mBar;
    Ref<Label> mProgressLabel, mProgressDesc;
};
