/*
 * Runs the ten building stages of the facility. fill() derives each card's state and the picture
 * from the one stored step. A click on a stage either asks for its costs and starts it, or
 * collects it and announces the result. Both paths end in refreshFacility(), which has the scene
 * fetch the new state.
 */
#include "research/facility/VeskHResearchConstruct.h"

#include "core/LostAnswer.h"
#include "core/Popups.h"
#include "core/Requests.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "popups/VeskActionPopup.h"
#include "research/ResearchRecord.h"
#include "research/ResearchRequests.h"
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
    const int step = facility::step();
    // Stages count from 1 but the array from 0, hence the `stage - 1` here and in
    // onStageClicked(). A card absent from the layout is skipped.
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
    // The card's state, as set by the last fill(), decides the path. Any state other than
    // kCanStart goes on to collect, so cards should report clicks only when they can be started or
    // are built.
    if (mStep[stage - 1]->state() == facility::kCanStart)
        return askForCosts(stage);
    // The step before the order is kept so that, if the answer is lost, a changed step shows that
    // the stage was collected after all. The same announcement then serves both outcomes.
    const auto isDone = [before = facility::step()] { return facility::step() != before; };
    const auto tell = [this, stage] { showHResearchConstructStepPopup(stage); };
    order("A04303", "/_content/hyper_build_finish.php", {},
          {.ifLost =
               tellIfDone(this, requestFacility, isDone, tell, {}, {this, &VeskHResearchConstruct::refreshFacility}),
           .done = {this, tell}});
}

void VeskHResearchConstruct::askForCosts(int stage)
{
    // The inventory is requested first, so that the popup can set the costs against current
    // holdings.
    requestInventory({this, [this, stage] { showHResearchConstructInfoPopup(stage); }});
}

void VeskHResearchConstruct::showHResearchConstructInfoPopup(int stage)
{
    const pugi::xml_node record = childByKey(mStages.child("hconstruct_datas"), "hconstruct_data", "stage", stage);
    auto* popup =
        record ? readLayout<VeskHResearchConstructInfoPopup>("ccb/research/VeskHResearchConstructInfoPopup") : nullptr;
    // Covers both a stage without a record and a layout that could not be read.
    if (!popup)
        return;
    popup->setData(record, {this, [this, stage] { send_A04302(stage); }});
    popups().addModalPopup(popup);
}

void VeskHResearchConstruct::send_A04302(int stage)
{
    const Callback<> fetch{this, &VeskHResearchConstruct::refreshFacility};
    // The stage travels as "level". After a visit to the shop the costs of the same stage are
    // asked for again.
    order("A04302", "/_content/hyper_build_start.php", {{"level", stage}},
          {.ifLost = fetch, .done = fetch, .afterShop = {this, [this, stage] { askForCosts(stage); }}});
}

void VeskHResearchConstruct::showHResearchConstructStepPopup(int stage)
{
    // Stage 10 completes the whole facility and gets its own title and kind; stages 1 to 9 put
    // their number into the title.
    const bool last = stage >= facility::kStages;
    announce({.kind = last ? kFacilityResult : kStageResult,
              .title = last ? term("result_hyper_construct")
                            : replaceString(term("result_hyper_construct_step"), "{{step}}", stage),
              .then = {this, &VeskHResearchConstruct::refreshFacility}});
}

void VeskHResearchConstruct::refreshFacility()
{
    if (researchScene())
        researchScene()->send_A04301();
}
