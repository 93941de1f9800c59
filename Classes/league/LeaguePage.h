#pragma once

#include "bases/Page.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "league/LeagueState.h"

/// A page of the league's first tab: it has the help button, and may count the season's present period down.
class LeaguePage : public Page
{
public:
    using Page::Page;

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    /// The background follows a list, and then stands `by` from its own place.
    void letDrift(Node* background, float by);
    void startCountdown();
    /// Called at once, and then each second of the period that the page was made for.
    virtual void refreshRemainTime(int seconds) {}

private:
    void onHelpButtonClicked();

    const int mPeriod = LeagueState().status;
    StoredClock mClock{StoredClock::kOnce};
    float mDrift = 0;
};
