/*
 * Registers the ways to the tron screens. All but one start with the hub's tron button, which
 * wayFromTrons puts before the given presses; the last goes through a hero in the hero scene.
 */
#include "hero/VeskHeroScene.h"
#include "start/ways/WaysIn.h"

namespace
{
/// From the hub's tron button on, these presses lead there.
void wayFromTrons(const std::string& name, std::vector<std::string> presses)
{
    // The list is taken by value, so the caller's presses stay as they are. {tron} becomes two
    // presses, the hub's button and then the tron's.
    presses.insert(presses.begin(), "onMenuTronClicked");
    registerWayIn(name, [presses] { pressInTurn(presses); });
}
} // namespace

static const AtStart kWays([] {
    const std::string tron = "VeskTronOne/mTronButton", part = "VeskTronPartsOne/onPartsButtonClicked";
    wayFromTrons("VeskTronOwn", {});
    wayFromTrons("VeskTronUnlockResultPopup", {"onButtonTronUnlockClicked", "Popup2Full/mButton0"});
    wayFromTrons("VeskTronManage", {tron});
    wayFromTrons("VeskExterSelect", {tron, "mButtonInstall"});
    wayFromTrons("VeskTronMake", {"mTabSub1"});
    // The part is named three times because each entry is one press.
    wayFromTrons("VeskTronMakeResultPopup", {"mTabSub1", part, part, part, "mMakeButton", "Popup2Full/mButton0"});
    wayFromTrons("VeskTronParts", {"mTabSub2"});
    wayFromTrons("VeskExterOwn", {"mTabSub2", "mLeftTab1"});

    registerWayIn("VeskTronSelect", [] {
        pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnHeroes, .flag = true});
        pressInTurn({"VeskHeroOneSmall/mHeroButton", "mTronTaButton"});
    });
});
