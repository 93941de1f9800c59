#include "research/facility/VeskHResearchConstruct.h"

#include "core/News.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "core/SharedPopups.h"
#include "core/WhenAnswered.h"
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
    BIND(layout, mHResearchConstructPic);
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
    if (mStep[stage - 1]->state() == facility::kCanStart)
        return askForCosts(stage);
    const auto finished = [this, stage] { showHResearchConstructStepPopup(stage); };
    HttpGet::getInstance()->send("A04303", gameAddress("/_content/hyper_build_finish.php"),
                                 whenAnswered(this, finished, [this] { refreshFacility(); }));
}

void VeskHResearchConstruct::askForCosts(int stage)
{
    requestInventory(whenAnswered(this, [this, stage] { showHResearchConstructInfoPopup(stage); }));
}

void VeskHResearchConstruct::showHResearchConstructInfoPopup(int stage)
{
    const pugi::xml_node record = childByKey(mStages.child("hconstruct_datas"), "hconstruct_data", "stage", stage);
    auto* popup =
        record ? readLayout<VeskHResearchConstructInfoPopup>("ccb/research/VeskHResearchConstructInfoPopup") : nullptr;
    if (!popup)
        return;
    popup->setData(record, {this, [this, stage] { send_A04302(stage); }});
    popups().addModalPopup(popup);
}

void VeskHResearchConstruct::send_A04302(int stage)
{
    const auto refresh = [this] { refreshFacility(); };
    HttpGet::getInstance()->send("A04302", gameAddress("/_content/hyper_build_start.php", {{"level", stage}}),
                                 whenAnswered(this, refresh, refresh),
                                 {.afterShop = {this, [this, stage] { askForCosts(stage); }}});
}

void VeskHResearchConstruct::showHResearchConstructStepPopup(int stage)
{
    const bool last = stage >= facility::kStages;
    news().setPostProcessCallback({this, &VeskHResearchConstruct::refreshFacility});
    if (VeskActionPopup* result = sharedPopups().showActionPopup(last ? kFacilityResult : kStageResult))
        result->setActionTitle(last ? term("result_hyper_construct")
                                    : replaceString(term("result_hyper_construct_step"), "{{step}}", stage));
    else
        news().showLevelupColonyPopup();
}

void VeskHResearchConstruct::refreshFacility()
{
    if (researchScene())
        researchScene()->send_A04301();
}
