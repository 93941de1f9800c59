#include "conquest/ConquestDialogue.h"

#include "campaign/VeskWarGuide.h"
#include "core/VeskCommon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void showConquestLine(int tag, const char* portrait, const std::string& line, const Callback<>& then)
{
    if (common().hasPopup(tag))
        return;
    auto* dialogue = readLayout<VeskWarGuide>("ccb/VeskWarGuideAlt");
    if (!dialogue)
        return then();
    dialogue->setTag(tag);
    common().addPopup(dialogue);
    dialogue->setGuide(portrait, term("npc_conquest_name").c_str(), line.c_str());
    dialogue->setTouchCallback({dialogue, [dialogue, then] {
                                    const Ref<Node> held = dialogue;
                                    dialogue->removeFromParent();
                                    then();
                                }});
}
