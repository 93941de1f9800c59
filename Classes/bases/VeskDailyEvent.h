#pragma once

#include "engine/drawing/Label.h"
#include "engine/scene/Node.h"

/// A banner next to what a daily event concerns. Its tag is the event's code; it shows only while that event runs.
class VeskDailyEvent : public Node
{
public:
    void bind(Binder& layout) override;
    void onEnter() override;
    bool updateData();

private:
    Ref<Label> mText;
};
