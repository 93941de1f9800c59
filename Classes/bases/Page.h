#pragma once

#include "bases/Fill.h"
#include "bases/Screen.h"

/// The body of a feature's scene. The back key closes a popup, else leaves.
class Page : public Screen
{
public:
    explicit Page(int view = 0);

    bool backPressed() override;

protected:
    /// The back key, with no popup open. False leaves it to the `FeatureScene` or `TabView` around.
    virtual bool leave() { return false; }
    /// The scene that it stands in; null before it has been added, or in a scene of another kind.
    template <class T> T* sceneAs() const { return dynamic_cast<T*>(topmost()); }

private:
    Node* topmost() const;
    bool isInSight() const;
};
