#pragma once

#include "engine/scene/Layer.h"

/// One entry of a list. Its look comes from the layout's styles; it decorates itself only when it has a view id.
class ListCell : public Layer
{
public:
    explicit ListCell(int view = 0) : mView(view) {}

    void onEnter() override;
    void onExit() override;

protected:
    virtual void fill() {}

private:
    int mView;
};
