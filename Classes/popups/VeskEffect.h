#pragma once

#include "core/BeforeNotices.h"
#include "core/VeskModalLayer.h"
#include "engine/drawing/Label.h"

#include <string>

/// Plays its layout's "effect" once in the middle of another node and goes. No screen opens it, nor the popup below.
class VeskEffectNode : public Node
{
public:
    void setTitle(const std::string& text);
    void setEffectEndCallback(const Callback<>& callback) { mEnd = callback; }

    void bind(Binder& layout) override;
    void onEnter() override;
    void timelineEnded(const std::string& name) override;

private:
    Ref<Label> mTitle;
    std::string mText;
    Callback<> mEnd;
};

/// The same as a popup: nothing can be touched while it plays.
class VeskEffectPopup : public VeskModalLayer, public BeforeNotices
{
public:
    void setEffectEndCallback(const Callback<>& callback) { mEnd = callback; }
    void onEnter() override;
    void timelineEnded(const std::string& name) override;

private:
    Callback<> mEnd;
};
