#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "system/SystemRecord.h"

#include <array>

class Binder;

/// The five kinds of module of a star system: a gauge each that fills from below, its picture, and perhaps the count.
class ModuleGauges
{
public:
    enum Size { kOnCard, kInDetail };

    void bind(Binder& layout);
    void show(const SystemRecord& system, Size size) const;

private:
    std::array<Ref<Node>, SystemRecord::kModuleKinds> mBars;
    std::array<Ref<Sprite>, SystemRecord::kModuleKinds> mImages;
    std::array<Ref<Label>, SystemRecord::kModuleKinds> mCounts;
};
