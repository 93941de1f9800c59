#pragma once

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/drawing/Label.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Layer.h"

/// The scanner around the chosen module, and a line on what it is doing.
class VeskSystemModuleAnalysis : public Layer
{
public:
    void idle() { play("idle", ""); }
    void analysis() { play("analysis", term("module_progressing")); }
    void completed() { play("completed", term("module_identify_complet")); }

    void bind(Binder& layout) override { BIND(layout, mStatusText); }

private:
    void play(const char* timeline, const std::string& status)
    {
        setText(mStatusText, status);
        runTimeline(timeline);
    }

    Ref<Label> mStatusText;
};
