#pragma once

#include "kv/KvUIComp.h"

// The decorations of buttons; the button is part 1.

/// The visible buttons 1, 2, … share the width and overlap by the mark's y.
class KvUICompSegBtn : public KvUIComp
{
protected:
    void onSetNode() override;

private:
    int countSegments();
};

/// Its title fades while it is disabled.
class KvUICompBtn : public KvUIComp
{
protected:
    void onSetNode() override;
};

/// The same with an icon (2) that comes and goes with it.
class KvUICompNavBtn : public KvUICompBtn
{
public:
    void adjust() override;
};

/// Its icon (5) drops in, a trim (2) blinks, its caption (3) is typed. The mark's x is its place in the queue.
class KvUICompMenuBtn : public KvUIComp
{
protected:
    void onSetNode() override;
    void onIntro() override;
    void dropIn(int iconTag, float delay);
};

/// No caption, and a dim backing (4).
class KvUICompMenuBtn2 : public KvUICompMenuBtn
{
protected:
    void onIntro() override;
};

/// Blinks in after the mark's x seconds; its icon is 4, and its trim (2) unrolls.
class KvUISortButtonSide : public KvUICompMenuBtn
{
protected:
    void onIntro() override;
};
