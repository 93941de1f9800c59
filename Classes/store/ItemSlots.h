#pragma once

#include "bases/Fill.h"
#include "data/DataText.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>
#include <vector>

/// One entry of what a package holds.
struct PackItem {
    int id = 0;
    /// The item whose picture stands for it.
    int icon = 0;
    std::string name, number;
};

/// The items of a package, and those that come with crystals.
std::vector<PackItem> packItemsOf(const pugi::xml_node& product);
std::vector<PackItem> bonusItemsOf(const pugi::xml_node& product);

/// The slots in which a row shows a package's items, numbered from 1. A layout may have fewer, and lack any part.
class ItemSlots
{
public:
    static constexpr size_t kMost = 10;

    void bind(Binder& layout);
    /// Hides the slots that stay empty. A slot's button takes its item's id as tag.
    void show(const std::vector<PackItem>& items, const std::string& beforeNumber = "X ");
    Node* group(size_t slot) const { return mGroups[slot]; }

private:
    std::array<Ref<Node>, kMost> mGroups;
    std::array<Ref<Label>, kMost> mNames, mNumbers, mDrawnNumbers;
    std::array<Ref<Sprite>, kMost> mImages;
    std::array<Ref<Button>, kMost> mButtons;
};
