#include "core/VeskCommon.h"
#include "missing/Missing.h"

VeskHeroSelect* VeskCommon::heroSelectPopup(Node*, int)
{
    return notThereYet(), nullptr;
}
VeskTronSelect* VeskCommon::tronSelectPopup(Node*, int, int)
{
    return notThereYet(), nullptr;
}
VeskHeroSmallPopup* VeskCommon::heroSmallPopup(Node*, int)
{
    return notThereYet(), nullptr;
}
