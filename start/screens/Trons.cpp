/*
 * Registers the ways to the tron lists, the making of trons and the popups for their exters. Most
 * are plain chains of presses that begin at the hub's tron button, and longer chains repeat the
 * shorter ones and add to them. One way first changes the practice empire, so that the same
 * presses end in another popup. The selection of a tron is reached from the other side, through
 * the hero scene.
 */
#include "engine/scene/Director.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroScene.h"
#include "practice/world/Empire.h"
#include "start/screens/WaysIn.h"

namespace
{
// Both ids must exist in the practice empire, the tron at the head of its list, since the presses
// name no id.
constexpr int kFirstTron = 412, kPlainExter = 454;
constexpr int kHeraldsWearer = 204; // whose tron adds leadership: any change lowers it

/// These presses lead there, from the hub's tron button on.
void wayFromTrons(const std::string& name, Presses presses)
{
    // With this in front, VeskExter2Popup becomes four presses: the hub's button, a tron,
    // mButtonInstall and an exter.
    presses.insert(presses.begin(), "onMenuTronClicked");
    registerWayIn(name, [presses] { pressInTurn(presses); });
}
} // namespace

static const AtStart kTronWays([] {
    // Names that several chains share, so that a renamed button is changed in one place.
    const std::string tron = "VeskTronOne/mTronButton", part = "VeskTronPartsOne/onPartsButtonClicked";
    const std::string exter = "VeskExterSelect/mExterOneButton";
    wayFromTrons("VeskTronOwn", {});
    wayFromTrons("VeskTronUnlockResultPopup", {"onButtonTronUnlockClicked", "Popup2Full/mButton0"});
    wayFromTrons("VeskTronManage", {tron});
    wayFromTrons("VeskExterSelect", {tron, "mButtonInstall"});
    wayFromTrons("VeskExter2Popup", {tron, "mButtonInstall", exter});
    wayFromTrons("VeskTronMake", {"mTabSub1"});
    // The part is pressed three times before the make button, and the last press answers the popup
    // that asks.
    wayFromTrons("VeskTronMakeResultPopup", {"mTabSub1", part, part, part, "mMakeButton", "Popup2Full/mButton0"});
    wayFromTrons("VeskTronParts", {"mTabSub2"});
    wayFromTrons("VeskExterOwn", {"mTabSub2", "mLeftTab1"});

    registerWayIn("VeskExter3Popup", [=] {
        // The first tron of the list, with an exter that a better one could replace.
        prepareEmpire([](Empire& empire) {
            // Without that exter in the list nothing is assigned, and the presses run all the
            // same.
            if (Json::Value* fitted = find(empire["C16100"]["exter_list"], "id", kPlainExter))
                (*fitted)["assign"] = kFirstTron;
        });
        // The same four presses as for VeskExter2Popup; it is the exter fitted above that makes
        // the difference.
        pressInTurn({"onMenuTronClicked", tron, "mButtonInstall", exter});
    });
    registerWayIn("VeskTronSelect", [] {
        pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnHeroes, .fetchesFirst = true});
        pressInTurn({"VeskHeroOneSmall/mHeroButton", "mTronTaButton"});
    });
    registerWayIn("VeskTronSelect_warning", [] {
        pushFeatureScene("VeskHeroScene", {.mode = VeskHeroScene::kOwnHeroes, .fetchesFirst = true});
        // This way needs one certain hero, so it waits for the list and picks him by id; the way
        // above takes a hero by pressing in the list.
        whenShown("VeskHeroOwn", [] {
            if (auto* scene = dynamic_cast<VeskHeroScene*>(runningScene()))
                scene->showHero(std::max(heroIndexOf(kHeraldsWearer), 0));
            // A tron is chosen and the selection then closed, which is when a lowered leadership
            // matters.
            pressInTurn({"mTronTaButton", "VeskTronSelect/mTronButton", "VeskTronSelect/mCloseButton"});
        });
    });
});
