#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Label.h"
#include "engine/scene/Node.h"

/// A banner next to what a daily event concerns. Its tag is the event's code: without that event it hides, and stays
/// hidden until its screen offers it again.
class VeskDailyEvent : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    /// False while another event runs, or none.
    bool updateData();
    /// Shown if its screen has a use for it and its event runs.
    void offer(bool wanted) { setVisible(updateData() && wanted); }

private:
    StoredClock mClock;
    Ref<Label> mText;
};
