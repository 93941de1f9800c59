#pragma once

#include "bases/Screen.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"

#include <array>

class Reply;

/// The owned items in four tabs, two rows of cells each.
class VeskMarketMyItem : public Screen
{
public:
    /// The one on the stage, or null.
    static VeskMarketMyItem* current();

    void sendOwnItem();
    /// Follows a touch on its cell.
    void popupItemUse(int itemId);

    void bind(Binder& layout) override;
    void onExit() override;

protected:
    void fill() override;

private:
    std::vector<int> shownItems() const;
    void createList(bool keepsPlace);
    template <int tab> void onSortClicked();
    void onRecvPacket(const Reply& reply);

    int mTab = 1;
    std::array<Ref<Button>, 4> mSort;
    Ref<ScrollView> mScroll;
};
