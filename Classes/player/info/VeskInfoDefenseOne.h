#pragma once

#include "bases/AgeText.h"
#include "bases/ListCell.h"
#include "core/Store.h"
#include "engine/drawing/Label.h"

/// One attack on the empire: who came, how it ended, and the button that strikes back.
class VeskInfoDefenseOne : public ListCell
{
public:
    void setData(const JsonView& report);
    void bind(Binder& layout) override;

private:
    static constexpr int64_t kNobody = -1;

    void setStatusDefenceSuccess(bool held);
    void onAttackButtonClicked();

    int64_t mAttacker = kNobody;
    AgeText mAge;
    Ref<Node> mNewImg, mResGroup, mPointGroup;
    Ref<Label> mResult, mFrom, mGold, mMine, mPoint, mTime;
};
