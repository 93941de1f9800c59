#pragma once

#include "engine/scene/Layer.h"

/// Invites the player to link the empire to Facebook, and leads to the account links.
class VeskFriendPopupFBConnect : public Layer
{
public:
    static VeskFriendPopupFBConnect* createOne(Node* owner);
    /// The lists leave the invitation out, whatever their layouts hold.
    static void takeOut(Node* row);

    void bind(Binder& layout) override;

private:
    void onBtnConnectClicked();
};
