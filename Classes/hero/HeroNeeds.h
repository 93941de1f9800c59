#pragma once

class VeskHeroOneLarge;

/// The hero screens' questions to the trons; defined in `tron/`.
namespace features
{
/// Lets the player try trons in a slot of the card's hero: 1 is the battle slot, 2 the support slot.
void chooseTron(VeskHeroOneLarge* card, int slotKind);
/// Leads from the card to the screen of a tron that its hero carries.
void openTron(VeskHeroOneLarge* card, int tronId);
} // namespace features
