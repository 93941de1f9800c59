#pragma once

#include "bases/PowerBar.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// One of the three enemies to choose from.
class VeskConquerEnemyOne : public Node
{
public:
    /// An id without a record leaves the cell as it is.
    void setTarget(const std::string& id);
    /// Told the enemy's id; 0 when it has none.
    Callback<int> onClicked;

    void bind(Binder& layout) override;

private:
    void onButtonClicked() { onClicked(mTargetId); }

    int mTargetId = 0;
    Ref<Sprite> mEnemyImage, mShipIcon, mWeaponIcon, mSkillIcon0, mSkillIcon1;
    Ref<Label> mAmount107, mNameLabel, mDescLabel, mLevelLabel, mScale;
    Ref<Node> mGreatFrame, mNode108;
    PowerBar mPower;
};
