/*
 * Declares a popup that keeps the formation from its opening and a save flag, so that closed() can
 * tell a choice from a mere preview.
 */
#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Sprite.h"

class VeskFormationOne;
class VeskWarSituationRoom;

/// The empire's formations in a row. The war room shows each one that is tapped; only saving makes it hold.
class VeskFormationSelect : public Popup
{
public:
    VeskFormationSelect();
    ~VeskFormationSelect() override;
    void setRoom(VeskWarSituationRoom* room);

    void bind(Binder& layout) override;
    // Works like cancelling, as it leaves mSaves alone.
    void backKeyPressed() override { close(); }

protected:
    void fill() override;
    void closed() override;

private:
    static constexpr int kView = 610;

    void createList();
    void updateFormationData(int formationId);
    void showView(bool effects);
    template <bool Effects> void onSortClicked() { showView(Effects); }
    void onButtonSlotSaveClicked();

    Weak<VeskWarSituationRoom> mRoom;
    // 0 stands for no formation; closed() gives this value back to the room unless saving.
    int mFormationAtOpening = 0;
    // Set by the save button alone, and only before closing has begun.
    bool mSaves = false;
    std::vector<Ref<VeskFormationOne>> mCells;

    Ref<ScrollView> mScrollView;
    Ref<Sprite> mFormationIcon;
    Ref<Label> mFormationDesc1, mFormationDesc2, mMsg, mNone;
    Ref<Button> mSort1, mSort2, mButtonSlotSave;
};
