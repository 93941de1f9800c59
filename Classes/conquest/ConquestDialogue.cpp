/*
 * Puts a guide dialogue over the current popups and carries on with the caller's next step once it
 * is dismissed.
 */
#include "conquest/ConquestDialogue.h"

#include "campaign/VeskWarGuide.h"
#include "core/Popups.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void showConquestLine(int tag, const char* portrait, const std::string& line, const Callback<>& then)
{
    if (popups().hasPopup(tag))
        return;
    auto* dialogue = readLayout<VeskWarGuide>("ccb/VeskWarGuideAlt");
    // Without a layout the line is skipped, but the next step still follows.
    if (!dialogue)
        return then();
    dialogue->setTag(tag);
    popups().addPopup(dialogue);
    dialogue->setGuide(portrait, term("npc_conquest_name").c_str(), line.c_str());
    dialogue->setTouchCallback({dialogue, [dialogue, then] {
                                    // Keeps the dialogue, and with it this running callback, alive
                                    // until then() has returned.
                                    const Ref<Node> held = dialogue;
                                    dialogue->removeFromParent();
                                    then();
                                }});
}
