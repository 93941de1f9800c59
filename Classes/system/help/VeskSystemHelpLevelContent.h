#pragma once

#include "engine/drawing/Label.h"
#include "engine/scene/Layer.h"

#include <pugixml.hpp>

#include <array>

/// The table of one star system's levels, under its name and description.
class VeskSystemHelpLevelContent : public Layer
{
public:
    /// Becomes as high as its rows ask.
    void show(const pugi::xml_node& system);
    void bind(Binder& layout) override;

private:
    static constexpr size_t kRows = 20;

    Ref<Label> mName, mDesc, mLimit;
    Ref<Node> mContents;
    std::array<Ref<Node>, kRows> mNode;
    std::array<Ref<Label>, kRows> mLevel, mEffect, mTime;
};
