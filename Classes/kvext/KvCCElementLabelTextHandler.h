#pragma once

#include "engine/drawing/Label.h"

/// Types a label's text out, one character a frame. Made with `create`.
class KvCCElementLabelTextHandler : public Object
{
public:
    KvCCElementLabelTextHandler();
    ~KvCCElementLabelTextHandler() override;

    void setTarget(Label* label) { mTarget = label; }
    void animateTypewrite();
    /// The label keeps what it shows.
    void stopAllAnimate();
    void update(float dt);

private:
    Weak<Label> mTarget;
    std::string mText;
    size_t mShownBytes = 0;
};
