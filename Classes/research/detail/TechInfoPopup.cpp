/*
 * Shows one technology from its data record and sends the order to develop it. setData must come
 * before fill, which draws costs, demands and comparison from the record and the status. After the
 * order, the technologies are fetched again so that the owning panel can redraw its tree.
 * Subclasses supply showRequirements, whose answer helps to decide whether the button works.
 */
#include "research/detail/TechInfoPopup.h"

#include "bases/PopupOrder.h"
#include "bases/RestButton.h"
#include "data/Terms.h"
#include "popups/VeskActionPopup.h"
#include "research/detail/VeskTComparePopup.h"

namespace
{
constexpr int kResultPopup = 21;
constexpr int kFormation = 6; // last digit of a technology's type
} // namespace

void TechInfoPopup::bind(Binder& layout)
{
    BIND(layout, mButtonTechResearch, mName, mDesc, mIcon, mResourceNode, mCompleteNode, mTechCost);
    layout.members("mCompare%d", mCompare, 0, Binder::Optional);
    mAP.bind(layout, "mAPCur");
    mGold.bind(layout, "mGoldCur");
    mMineral.bind(layout, "mMineralCur");
    // Element names count from 1: index 0 binds "mElement1Cur" and "mElement1Have".
    for (int i = 0; i < std::ssize(mElement); ++i)
        mElement[i].bind(layout, format("mElement%dCur", i + 1), format("mElement%dHave", i + 1));
    layout.button("onButtonTechResearchClicked", this, &TechInfoPopup::onButtonTechResearchClicked);
    layout.button("onCompareButtonClicked", this, &TechInfoPopup::onCompareButtonClicked);
    layout.button("onCloseClicked", this, &TechInfoPopup::close);
}

void TechInfoPopup::setData(const pugi::xml_node& record, TechTree::Status status, TechTreePanel* panel)
{
    mRecord = record;
    mStatus = status;
    mOwnerPanel = panel;
    mResearchId = numberOf(record, "value");
}

void TechInfoPopup::fill()
{
    setText(mName, textOf(mRecord, "Name"));
    if (const DataText description = textOf(mRecord, "Desc"); !description.empty())
        setText(mDesc, description);
    setImage(mIcon, Terms::getResearchIconPath(mResearchId));
    showCosts();
    // showRequirements also draws the demands, so it is called on its own; inside a condition
    // after the status it would be skipped for a finished technology.
    const bool allowed = showRequirements(), done = mStatus == TechTree::kDone;
    // Costs play no part here: a price beyond the empire's means only turns its tag red.
    setEnabled(mButtonTechResearch, allowed && !done);
    setShown(mResourceNode, !done);
    setShown(mCompleteNode, done);
    if (done)
        setTitle(mButtonTechResearch, term("button_tech_complete"));
    VeskTCompareItem::fillRows(mCompare, mRecord.child("tagdatas"));
}

void TechInfoPopup::showCosts()
{
    mAP.show({Reward::ActionPoints, numberOf(mRecord, "ap")});
    mGold.show({Reward::Gold, numberOf(mRecord, "gold")});
    mMineral.show({Reward::Mineral, numberOf(mRecord, "mineral")});
    // A type such as 16 ends in 6 and counts as a formation; its element prices are not filled in.
    if (numberOf(mRecord, "type") % 10 == kFormation)
        return;
    for (int i = 0; i < std::ssize(mElement); ++i) {
        const std::string element = format("element%d", i + 1);
        // The slash goes before the owned amount: a price of 50 with 120 owned reads "50" and
        // "/120".
        mElement[i].show(Reward::ofName(element, numberOf(mRecord, element)), "/");
    }
}

void TechInfoPopup::onCompareButtonClicked()
{
    auto* popup = readLayout<VeskTComparePopup>("ccb/research/VeskTComparePopup");
    if (!popup)
        return;
    popups().addModalPopup(popup);
    popup->setData(mRecord.child("compares"), mResearchId);
}

// --- Developing ---

bool TechInfoPopup::isDeveloped(int id)
{
    for (const JsonView done : store("C04101.id_list"))
        if (done.integer() == id)
            return true;
    return false;
}

void TechInfoPopup::onButtonTechResearchClicked()
{
    restButton(mButtonTechResearch);
    // The id is copied into the lambda, so the check does not reach back into the popup. It looks
    // the technology up in the stored list of finished ones, which is only as recent as the last
    // fetch.
    const auto isDone = [id = mResearchId] { return isDeveloped(id); };
    order("A04103", "/_content/research_develop.php", {{"r_id", mResearchId}},
          thenClose(this, requestTechnologies, {this, &TechInfoPopup::refreshTree}, isDone,
                    {this, &TechInfoPopup::showResult}));
}

void TechInfoPopup::showResult()
{
    // The tree is not refreshed here but in nextStep, which the announcement gets as its
    // follow-up.
    announce({.kind = kResultPopup,
              .image = Terms::getResearchIconPath(mResearchId),
              .name = textOf(mRecord, "Name"),
              .then = {this, &TechInfoPopup::nextStep}});
}

void TechInfoPopup::nextStep()
{
    // The stored technologies are fetched first, because the panel's redraw depends on them.
    requestTechnologies({this, &TechInfoPopup::refreshTree});
}

void TechInfoPopup::refreshTree()
{
    // A popup may be given no panel, in which case there is no tree to redraw.
    if (mOwnerPanel)
        mOwnerPanel->updateData();
}
