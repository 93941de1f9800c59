#pragma once

#include "engine/scene/Layer.h"

/// A card that is kept between visits of its list and fills itself again only when its record has changed.
class CachedCard : public Layer
{
public:
    /// The content must be built again from the stored list when the card enters.
    bool needsRefresh = true;
    /// Build it again even when the record is the same; the card clears it.
    bool forcedRefresh = true;
};
