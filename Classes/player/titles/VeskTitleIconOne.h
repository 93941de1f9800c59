#pragma once

#include "bases/GlowIcon.h"
#include "player/titles/TitleCollection.h"

/// One group of titles in the collection.
class VeskTitleIconOne : public GlowIcon
{
public:
    void show(const CollectedTitle& title)
    {
        id = title.id;
        setIcon(title.image(), title.owned);
    }
};
