/*
 * Describes a row that is filled in two calls, since its texts are known at once but its mark
 * depends on the server.
 */
#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "engine/scene/Layer.h"

/// One step of the sponsor's rewards.
class VeskAllySponsorOne : public Layer
{
public:
    void setStep(const std::string& name, const std::string& icon, const std::string& reward,
                 const std::string& amount);
    void setReached(bool reached);

    void bind(Binder& layout) override;

private:
    Ref<Label> mName, mReward, mNum;
    Ref<Sprite> mImage;
    Ref<Node> mEndNode;
};
