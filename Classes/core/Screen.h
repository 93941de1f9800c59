#pragma once

#include "engine/Layer.h"

#include <string>

/// A feature's screen: fills itself when it enters, decorates itself and plays "appear".
class Screen : public Layer
{
public:
    /// `view` is the id its decorations are registered under.
    explicit Screen(int view) : mView(view) {}

    void onEnter() override;
    void onExit() override;

protected:
    virtual void fill() {}
    int view() const { return mView; }

private:
    int mView;
};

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
