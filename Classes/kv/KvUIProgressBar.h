#pragma once

#include "engine/drawing/Progress.h"
#include "kv/KvUIComp.h"

/// Turns the sprite tagged 1 into a gauge: a bar from the top when the mark's y is 2, else a pie.
class KvUIProgressBar : public KvUIComp
{
public:
    void setProgressValue(float value, float max, float duration);
    void clear() override;

protected:
    void onSetNode() override;

private:
    Weak<Progress> mTimer;
};
