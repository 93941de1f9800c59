/*
 * Registers the battle's layout classes under their names through a static object, so no other
 * code has to call for it, and lets the features interface drop the battle's custom data by
 * destroying its singleton.
 */
#include "core/AtStart.h"
#include "core/Features.h"
#include "engine/layouts/Layout.h"
#include "warprocess/actors/VeskBufShield.h"
#include "warprocess/screen/VeskWarProcess.h"
#include "warprocess/screen/VeskWarTest.h"
#include "warprocess/timeline/VeskWarCustomData.h"

namespace
{
const AtStart kBattle([] {
    registerLayoutClass<VeskBufShield>("VeskBufShield");
    registerLayoutClass<VeskWarProcess>("VeskWarProcess");
    registerLayoutClass<VeskWarProcessHeroOne>("VeskWarProcessHeroOne");
    registerLayoutClass<VeskWarProcessOne>("VeskWarProcessOne");
    registerLayoutClass<VeskWarStar>("VeskWarStar");
    registerLayoutClass<VeskWarTest>("VeskWarTest");
});
} // namespace

void features::forgetBattleEffects()
{
    VeskWarCustomData::destroyInstance();
}
