#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "tron/TronRecord.h"

#include <array>

/// An exter, or an item in its place, as the layout template "conquest-prize" lays it out.
class ExterView
{
public:
    /// Every name begins with `stem`: "mCur" binds "mCurIcon", "mCurName", "mCurSpec0", ...
    void bind(Binder& layout, const std::string& stem);
    void show(const Exter& exter);
    void showItem(int item);

private:
    Ref<Sprite> mIcon;
    Ref<Label> mName;
    std::array<Ref<Node>, 2> mSpecNode;
    std::array<Ref<Label>, 2> mSpecName;
    std::array<Ref<Label>, 2> mSpec;
};
