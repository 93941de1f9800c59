/*
 * Logs each call and opens nothing; whoever asks for the select popup gets null.
 */
#include "core/VeskCommon.h"
#include "hero/HeroNeighbours.h"
#include "missing/Missing.h"

VeskTronSelect* VeskCommon::tronSelectPopup(Node*, int, int)
{
    return notThereYet(), nullptr;
}
void features::chooseTron(VeskHeroOneLarge*, int)
{
    notThereYet();
}
void features::openTron(VeskHeroOneLarge*, int)
{
    notThereYet();
}
