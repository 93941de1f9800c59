#pragma once

#include "bases/Popup.h"
#include "engine/controls/ScrollView.h"
#include "player/titles/VeskTitleIconOne.h"

/// The titles that the player has and may yet earn, one of each group; any that is owned can be worn.
class VeskTitleSetPopup : public Popup
{
public:
    VeskTitleSetPopup() : Popup(tags::VeskTitleSetPopup, 2101) {}
    void bind(Binder& layout) override;

    Callback<> onTitleWorn;

private:
    void fill() override;
    void updateData();
    VeskTitleIconOne* createTitleIconOne(const CollectedTitle& title, size_t column);
    void onTitleSelected(const CollectedTitle& title);
    void showDetails(const CollectedTitle& title);
    void send_A18002();
    void showTitleSetResultPopup(int title);
    void onButtonUseClicked();
    void onCloseClicked();

    int mSelected = 0;
    std::vector<Ref<VeskTitleIconOne>> mCells;
    Ref<ScrollView> mScrollView;
    Ref<Sprite> mIcon;
    Ref<Label> mNum, mName, mNameDesc, mNext, mNextDesc, mChooseHint;
    Ref<Button> mButtonUse;
};
