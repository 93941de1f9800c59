#pragma once

#include "core/StoredClock.h"
#include "engine/drawing/Label.h"
#include "engine/scene/Node.h"

/// A banner next to what a daily event concerns. Its tag is the event's code; it is empty while that event doesn't run.
class VeskDailyEvent : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    /// False while another event runs, or none.
    bool updateData();

private:
    StoredClock mClock;
    Ref<Label> mText;
};
