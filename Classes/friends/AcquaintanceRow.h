#pragma once

#include "engine/drawing/Label.h"
#include "engine/scene/Layer.h"
#include "friends/Acquaintance.h"
#include "player/VeskTitleIconSmall.h"

/// The base of the rows of friends, referrers and referred players: picture, name, title and level.
class AcquaintanceRow : public Layer
{
public:
    const Acquaintance& who() const { return mWho; }
    /// Fetches the profile picture; the layout's stays until it has come.
    void setImg();

protected:
    void bindRow(Binder& layout, const char* level, const char* image);
    void show(const Acquaintance& who, const char* levelTerm);

private:
    void pictureArrived(Texture* picture);

    Acquaintance mWho;
    Ref<Label> mName, mLevel;
    Ref<Sprite> mImage;
    Ref<VeskTitleIconSmall> mTitleIconSmall;
};
