/*
 * Shows a mission's texts and rewards and, while the sponsor mission is unfinished, takes a
 * sponsor's name. setMissionData() has to run before the popup appears, since appeared() makes the
 * input field only if the sponsor part is visible. checkInput() switches the button and is asked
 * again on the press; an accepted name closes the popup and lets the mission screen give thanks.
 */
#include "mission/list/VeskMissionInfoPopup.h"

#include "bases/InputField.h"
#include "core/LostAnswer.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "mission/MissionData.h"

#include <strings.h>

namespace
{
constexpr int kLongestName = 30;

void complain(const char* text)
{
    commonPopup1({.body = term(text), .isError = true});
}
} // namespace

void VeskMissionInfoPopup::bind(Binder& layout)
{
    mRewards.bind(layout, "mRewardLabel%d");
    BIND(layout, mTitle, mDesc, mTip, mSponsorNode, mSponsorBtn, mEditBoxImg);
    layout.button("onSponsorBtnClicked", this, &VeskMissionInfoPopup::onSponsorBtnClicked);
    layout.button("onCloseClicked", this, &VeskMissionInfoPopup::onCloseClicked);
}

void VeskMissionInfoPopup::setMissionData(const pugi::xml_node& mission, int status)
{
    mTitle->setText(textOf(mission, "title"));
    mDesc->setText(textOf(mission, "desc"));
    mTip->setText(textOf(mission, "help"));
    mRewards.show(mission);
    mSponsorNode->setVisible(numberOf(mission, "id") == kSponsorMission && status != kMissionComplete);
    // Stays off until checkInput() has accepted a name.
    mSponsorBtn->setEnabled(false);
}

void VeskMissionInfoPopup::appeared()
{
    // An existing field is kept, so appearing again does not replace it.
    if (!mSponsorNode->isVisible() || mEditBox)
        return;
    mEditBox = replaceWithField(mEditBoxImg, kLongestName);
    mEditBox->setDelegate(this);
}

bool VeskMissionInfoPopup::checkInput()
{
    const std::string& name = mEditBox->text();
    // size() counts bytes: 30 ASCII letters pass, 31 do not, and other letters in UTF-8 take more
    // than one each. An empty name is no fault; it only disables the button, without a message.
    const char* fault = name.size() > kLongestName                          ? "error_input_long"
                        : name.find_first_of("=%@&? ") != std::string::npos ? "error_input"
                                                                            : nullptr;
    if (fault)
        complain(fault);
    mSponsorBtn->setEnabled(!fault && !name.empty());
    return mSponsorBtn->isEnabled();
}

void VeskMissionInfoPopup::onSponsorBtnClicked()
{
    if (!mEditBox || !checkInput())
        return;
    // Case is ignored: an empire named "Vega" cannot enter "VEGA" either.
    if (strcasecmp(mEditBox->text().c_str(), ownEmpireName().c_str()) == 0)
        complain("error_self_input");
    else
        send_A12931();
}

void VeskMissionInfoPopup::send_A12931()
{
    const auto accepted = [this] { closeThen(screen.get(), &VeskMissionPopup::thankForSponsor); };
    // Captures the list rather than the popup, as do the owner and the thanks of the lost case, so
    // none of them depends on this popup staying open.
    const auto fetch = [list = screen.get()](const Callback<>& next) { list->send_A08000(next); };
    // The sponsor mission becoming complete in the stored list proves that the name was taken.
    const auto isNamed = [] {
        return entryWithId(store(kStoredMissions), kSponsorMission)("status").integer() == kMissionComplete;
    };
    const auto thank = [] { commonPopup1({.body = term("result_recommend")}); };
    order("A12931", "/_content/sponsor_input.php", {{"sponsor", mEditBox->text()}},
          {.ifLost = tellIfDone(screen.get(), fetch, isNamed, thank), .done = {this, accepted}});
}
