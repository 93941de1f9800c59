/*
 * Registers the ways into the mailbox. Each one first lets a function change the empire's post,
 * then pushes the scene and makes its presses, so the scene opens on the altered box.
 */
#include "core/Openers.h"
#include "mailbox/VeskMailBoxScene.h"
#include "practice/shared/Grants.h"
#include "start/screens/WaysIn.h"

namespace
{
// The default is a function that does nothing and not an empty std::function, which would throw
// when called.
void registerInMailbox(
    const std::string& name, Presses presses, std::function<void(Empire&)> post = [](Empire&) {})
{
    registerWayIn(name, [presses, post] {
        prepareEmpire(post);
        pushFeatureScene("VeskMailBoxScene");
        pressInTurn(presses);
    });
}

void postEveryKind(Empire& empire)
{
    // Replacing the whole entry drops the earlier post, so the box holds just the gifts posted
    // below.
    empire["C11400"] = Json::objectValue;
    postGift(empire, 9, {}, "Lanterns of Oru");
    postGift(empire, 10, {30, 6, 100}, "301");
    postGift(empire, 11, {7, 1, 504}, "301");
    postGift(empire, 31, {}, "Vesper Court");
    postGift(empire, 32, {30}, "Vesper Court");
    postGift(empire, 33, {100}, "Vesper Court");
    postGift(empire, 21, {2500000});
}

void postOnlyADesign(Empire& empire)
{
    empire["C11400"] = Json::objectValue;
    postGift(empire, 14, {7, 1, 901}, "301");
}
} // namespace

static const AtStart kMailboxWays([] {
    registerLayoutOwner<VeskMailBoxScene>("ccb/VeskMailBox");
    registerInMailbox("VeskMailBoxScene", {});
    registerInMailbox("VeskInfoReceive", {}, postEveryKind);
    registerInMailbox("VeskInfoReceive-empty", {}, [](Empire& empire) { empire["C11400"] = Json::objectValue; });
    registerInMailbox("VeskReadMessagePopup", {"mButtonReceive"});
    registerInMailbox("VeskInfoReceiveProgressPopup", {"mButtonReceiveAll"});
    // With one gift in the box, the first receive button found is the design's.
    registerInMailbox("VeskInfoReceiveDesignPopup", {"mButtonReceive", "mConfirmButton"}, postOnlyADesign);
});
