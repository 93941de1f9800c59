#pragma once

#include "engine/scene/Layer.h"

/// A feature's screen: fills itself when it enters, decorates itself and plays "appear".
class Screen : public Layer
{
public:
    /// `view` is the id its decorations are registered under; 0 when it has none.
    explicit Screen(int view = 0) : mView(view) {}

    void onEnter() override;
    void onExit() override;

protected:
    virtual void fill() {}
    int view() const { return mView; }

private:
    int mView;
};
