#pragma once

#include "bases/ResultPopup.h"

#include <array>

/// Shows what an action has brought: up to ten pictures with their captions, arranged for their number.
class VeskActionItemAcquirePopup : public ResultPopup
{
public:
    VeskActionItemAcquirePopup();

    /// An empty image leaves the large picture as it is.
    void setActionData(const std::string& image, const std::string& name, const std::string& desc = "",
                       const std::string& title = "");
    void insertItem(const std::string& image, const std::string& caption, float scale = 1);
    void insertHero(int image, int skillId, const std::string& caption);

    void bind(Binder& layout) override;

private:
    static constexpr int kSlots = 10;
    /// The next free slot with its caption set, or -1.
    int takeSlot(const std::string& caption, float scale);
    void arrange();

    std::array<Ref<Node>, kSlots> mItemGroup;
    std::array<Ref<Sprite>, kSlots> mItemImg;
    std::array<Ref<Label>, kSlots> mItemName;
    int mCount = 0;
};
