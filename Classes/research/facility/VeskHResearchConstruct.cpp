#include "research/facility/VeskHResearchConstruct.h"

#include "core/News.h"
#include "core/Popups.h"
#include "core/Reply.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "popups/VeskActionPopup.h"
#include "research/facility/VeskHResearchConstructInfoPopup.h"

namespace
{
constexpr int kStageResult = 130, kFacilityResult = 131;

std::string facilityPicture(int stages)
{
    return Terms::image(format("img/deco/d-hr_construct_c%d.png", stages), "img/deco/d-hr_construct_c10.png");
}
} // namespace

VeskHResearchConstruct::VeskHResearchConstruct()
{
    loadXmlDoc(mStages, "vqdata_hyper_construct.xml");
}

void VeskHResearchConstruct::bind(Binder& layout)
{
    HyperPanel::bind(layout);
    layout.members("mStep%d", mStep, 1);
    layout.member("mHResearchConstructPic", mHResearchConstructPic);
}

void VeskHResearchConstruct::fill()
{
    const int step = store("C04301.step").integer();
    for (int stage = 1; stage <= facility::kStages; ++stage) {
        if (VeskHResearchConstructStepOne* card = mStep[stage - 1]) {
            card->pressed = {this, &VeskHResearchConstruct::onStageClicked};
            card->setStepData(stage, facility::stageState(step, stage));
        }
    }
    setImage(mHResearchConstructPic, facilityPicture(facility::pictureOf(step)));
}

void VeskHResearchConstruct::onStageClicked(int stage)
{
    mChosenStage = stage;
    if (mStep[stage - 1]->state() == facility::kCanStart)
        return askForCosts();
    HttpGet::getInstance()->send("A04303", gameAddress("/_content/hyper_build_finish.php"), this,
                                 &VeskHResearchConstruct::onRecvPacket);
}

void VeskHResearchConstruct::askForCosts()
{
    requestInventory({this, &VeskHResearchConstruct::onRecvPacket});
}

void VeskHResearchConstruct::showHResearchConstructInfoPopup()
{
    const pugi::xml_node stage =
        childByKey(mStages.child("hconstruct_datas"), "hconstruct_data", "stage", mChosenStage);
    auto* popup =
        stage ? readLayout<VeskHResearchConstructInfoPopup>("ccb/research/VeskHResearchConstructInfoPopup") : nullptr;
    if (!popup)
        return;
    popup->setData(stage, {this, &VeskHResearchConstruct::send_A04302});
    popups().addModalPopup(popup);
}

void VeskHResearchConstruct::send_A04302()
{
    HttpGet::getInstance()->send("A04302", gameAddress("/_content/hyper_build_start.php", {{"level", mChosenStage}}),
                                 this, &VeskHResearchConstruct::onRecvPacket,
                                 {.afterShop = {this, &VeskHResearchConstruct::askForCosts}});
}

void VeskHResearchConstruct::showHResearchConstructStepPopup()
{
    const bool last = mChosenStage >= facility::kStages;
    news().setPostProcessCallback({this, &VeskHResearchConstruct::refreshFacility});
    if (VeskActionPopup* result = sharedPopups().showActionPopup(last ? kFacilityResult : kStageResult))
        result->setActionTitle(last ? term("result_hyper_construct")
                                    : replaceString(term("result_hyper_construct_step"), "{{step}}", mChosenStage));
    else
        news().showLevelupColonyPopup();
}

void VeskHResearchConstruct::refreshFacility()
{
    if (researchScene())
        researchScene()->send_A04301();
}

void VeskHResearchConstruct::onRecvPacket(const Reply& reply)
{
    if (reply.is("C14000")) {
        reply.keep();
        showHResearchConstructInfoPopup();
    } else if (reply.is("C04302")) {
        reply.keep();
        refreshFacility();
    } else if (reply.is("C04303")) {
        reply.keep();
        showHResearchConstructStepPopup();
    }
}
