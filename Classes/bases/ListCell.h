#pragma once

#include "engine/scene/Layer.h"

/// One entry of a list. Its look comes from the layout's styles; it decorates itself only when it has a view id.
class ListCell : public Layer
{
public:
    explicit ListCell(int view = 0);

    /// The latest touch was a drag: its end is no tap, whatever button it ends on.
    bool touchMoved() const { return mDragged; }

    void onEnter() override;
    void onExit() override;
    void registerTouches() override;
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;

protected:
    virtual void fill() {}

private:
    int mView;
    bool mDragged = false;
};
