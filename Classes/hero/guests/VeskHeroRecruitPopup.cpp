/*
 * Offers three directions in which to spend hero points on a visitor. A button leads to a
 * question, the answer to A16006, and that to a fresh hero list, after which the popup closes and
 * the owner page updates itself.
 */
#include "hero/guests/VeskHeroRecruitPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Requests.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroRecord.h"

namespace
{
// In the order of the buttons. Direction 1 reads entry 0, yet the request sends the 1 itself as
// "type".
constexpr const char* kDirections[] = {"msg_recruit_attack5", "msg_recruit_defense5", "msg_recruit_govern5"};

std::string withPoints(const char* key, int points)
{
    return filled(term(key), {{"{{point}}", points}});
}
} // namespace

void VeskHeroRecruitPopup::bind(Binder& layout)
{
    BIND(layout, mHeroRecruitPoint);
    layout.members("mPoint%d", mPoint, 1);
    layout.members("mButton%d", mButton, 1);
    layout.button("onButton1Clicked", this, &VeskHeroRecruitPopup::onButtonClicked<1>);
    layout.button("onButton2Clicked", this, &VeskHeroRecruitPopup::onButtonClicked<2>);
    layout.button("onButton3Clicked", this, &VeskHeroRecruitPopup::onButtonClicked<3>);
    layout.menu("onCloseClicked", this, &VeskHeroRecruitPopup::onCloseClicked);
}

void VeskHeroRecruitPopup::fill()
{
    const int held = store(kHeroPoints).integer(), needed = store(kPointsForVisitor).integer();
    mHeroRecruitPoint->setText(withPoints("own_recruit_point", held));
    for (size_t i = 0; i < mButton.size(); ++i) {
        // Holding exactly the needed points is enough. With 80 held and 100 needed, all three
        // buttons are off and each line states the 100 required, marked as an alarm.
        mButton[i]->setEnabled(held >= needed);
        mPoint[i]->setText(withPoints(held >= needed ? "recruit_use" : "recruit_require", needed));
        if (held < needed)
            setAlarmed(mPoint[i]);
    }
}

void VeskHeroRecruitPopup::confirm(int direction)
{
    commonPopup2({.body = term("msg_recruit_hero") + "\n" + term(kDirections[direction - 1]),
                  .button0 = term("button_confirm_recruit"),
                  .title = term("popup_alert"),
                  .message = term("popup_message"),
                  .onButton0 = {this, [this, direction] { send_A16006(direction); }}});
}

void VeskHeroRecruitPopup::send_A16006(int direction)
{
    // Serves both a good answer and a lost one: after a loss it's unknown whether the points were
    // spent, and the fetched list shows the actual state.
    const Callback<> refresh{this, &VeskHeroRecruitPopup::send_A16000};
    order("A16006", "/_content/hero_recruit.php", {{"type", direction}}, {.ifLost = refresh, .done = refresh});
}

void VeskHeroRecruitPopup::send_A16000()
{
    // The page is updated through the closing of the popup, once the new list is there. The owner
    // is a weak reference, so the popup doesn't keep the page alive.
    requestHeroList({this, [this] { closeThen(owner.get(), &GuestPage::updateHeroData); }});
}
