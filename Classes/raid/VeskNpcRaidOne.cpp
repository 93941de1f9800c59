/*
 * Presents one raid as a cell of the list and sends the player's orders about it. The list calls
 * show once the layout is bound; this stores the ids that the buttons later send and starts the
 * clock for the remaining time. Attacking and giving up lead back to the list, while a request for
 * help is settled within the cell. The link to the list is weak, so the cell does not keep it
 * alive.
 */
#include "raid/VeskNpcRaidOne.h"

#include "bases/Bars.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Popups.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "popups/VeskActionPopup.h"
#include "raid/VeskNpcRaid.h"
#include "raid/VeskNpcRaidInfoPopup.h"

namespace
{
constexpr int kStars = 5, kGradeOfAll = 4, kBackgroundTag = 1;
} // namespace

void VeskNpcRaidOne::bind(Binder& layout)
{
    BIND_OPTIONAL(layout, mButtonHelp, mButtonGiveup);
    BIND(layout, mBtnAttack, mBossImg, mFeatureIcon, mFeatureIconContainer, mName, mLevel, mFinderTxt, mTime,
         mTimeGroup, mHp, mHpMax, mCurHp, mMaxHp, mDetailInfoNum, mGrade, mStarMark);
    layout.button("onBtnAttackClicked", this, &VeskNpcRaidOne::onBtnAttackClicked);
    layout.button("onBtnInfoClicked", this, &VeskNpcRaidOne::onBtnInfoClicked);
    layout.button("onButtonHelpClicked", this, &VeskNpcRaidOne::onButtonHelpClicked);
    layout.button("onButtonGiveupClicked", this, &VeskNpcRaidOne::onButtonGiveupClicked);
}

void VeskNpcRaidOne::show(VeskNpcRaid* list, const JsonView& raid)
{
    raidList = list;
    raidId = raid("id").integer();
    alienId = raid("alien").integer();
    finderEmpireId = raid("e_id").id();

    setText(mName, Terms::getRaidInfoByKey(alienId, "name"));
    setText(mLevel, term("icon_lv") + " " + Terms::getRaidInfoByKey(alienId, "level"));
    if (alienId != -1)
        setImage(mBossImg, Terms::getNPCBossSmallImgePath(alienId));
    setFittedText(mFinderTxt, urlDecode(raid("name").text()));
    setText(mDetailInfoNum, std::to_string(raid("num").number()));
    setHp(raid("cur").number(), raid("max").number());
    // Grade 4 shows the stars tagged 0 to 3 and hides the one tagged 4.
    setGrade(kGradeOfAll);
    // The server sends both flags as numbers: a positive "help" means that help was already asked
    // for and disables that button, whereas a positive "giveup" enables the other.
    setOwnControls(raid("help").number() > 0, raid("giveup").number() > 0);
    setFeature();

    // showTime reads the end time, so it is set before the clock gets the callback.
    mEnd = raid("end_time").number();
    mClock.watch(kServerTime, {this, &VeskNpcRaidOne::showTime});
}

void VeskNpcRaidOne::setHp(int64_t cur, int64_t max)
{
    setText(mHp, std::to_string(cur));
    setText(mHpMax, "/ " + std::to_string(max));
    setBar(mCurHp, static_cast<double>(cur), static_cast<double>(max), mMaxHp);
}

void VeskNpcRaidOne::setGrade(int grade)
{
    for (int star = 0; star < kStars; ++star)
        setShown(mGrade->childByTag(star), star < grade);
}

void VeskNpcRaidOne::setOwnControls(bool helpAsked, bool mayGiveUp)
{
    // Only the empire that found the raid sees the star mark and the two buttons; the flags merely
    // decide whether those buttons can be pressed.
    const bool own = finderEmpireId == ownEmpireId();
    setShown(mStarMark, own);
    setShown(mButtonHelp, own);
    setShown(mButtonGiveup, own);
    setEnabled(mButtonHelp, !helpAsked);
    setEnabled(mButtonGiveup, mayGiveUp);
}

void VeskNpcRaidOne::setFeature()
{
    mFeatureIcon->setVisible(false); // it only lends its blend mode
    Size all;
    for (int i = 0; i < Terms::getRaidFeatureCount(alienId); ++i) {
        auto* icon = create<Sprite>(Terms::getNPCFeatureIconPath(Terms::getRaidFeature(alienId, i)));
        icon->setBlend(mFeatureIcon->blend());
        icon->setAnchor(0, 0);
        // Each icon starts where the one before ended. Icons of 20 by 24 and 30 by 18 stand at 0
        // and 20 and give a box of 50 by 24.
        icon->setPosition(all.width, 0);
        mFeatureIconContainer->addChild(icon);
        all = {all.width + icon->contentSize().width, std::max(all.height, icon->contentSize().height)};
    }
    mFeatureIconContainer->setContentSize(all);
    // The background is a child of the same container and has to be stretched to the icons' box
    // separately.
    if (auto* background = mFeatureIconContainer->childByTag<NinePatch>(kBackgroundTag))
        background->setPreferredSize(all);
}

void VeskNpcRaidOne::showTime(int)
{
    // The rest is worked out anew from the end time at each call, so no error adds up. At 0 the
    // group still shows; from -1 on it is hidden and the text emptied.
    const int64_t left = secondsUntil(mEnd);
    setShown(mTimeGroup, left >= 0);
    setText(mTime, left >= 0 ? time_format(left) : "");
}

// --- Buttons ---

void VeskNpcRaidOne::onBtnAttackClicked()
{
    if (raidList)
        raidList->selectList(raidId, finderEmpireId);
}

void VeskNpcRaidOne::onBtnInfoClicked()
{
    // Runs when the details have been answered, since the popup fills itself from the store. The
    // boss's name is set after the layout is read, because it goes into a label bound there.
    const auto open = [this] {
        if (auto* popup = readLayout<VeskNpcRaidInfoPopup>("ccb/VeskNpcRaidInfoPopup")) {
            popup->setBossName(mName->text());
            popups().addModalPopup(popup);
        }
    };
    ask("A16041", "/_content/raid_info.php", {{"tid", finderEmpireId}, {"rid", raidId}}, {this, open});
}

void VeskNpcRaidOne::onButtonHelpClicked()
{
    commonPopup2({.body = term("msg_raid_request"),
                  .title = term("popup_raid_help"),
                  .onButton0 = {this, &VeskNpcRaidOne::send_A16045}});
}

void VeskNpcRaidOne::onButtonGiveupClicked()
{
    commonPopup2({.body = term("msg_raid_giveup"),
                  .title = term("popup_raid_giveup"),
                  .onButton0 = {this, &VeskNpcRaidOne::send_A16044}});
}

void VeskNpcRaidOne::send_A16044()
{
    // Both outcomes go to the list rather than to this cell: the raids are fetched again and the
    // cells built anew, which also corrects an outdated view.
    const Callback<> fetch{raidList.get(), &VeskNpcRaid::reloadPacket};
    order("A16044", "/_content/raid_giveup.php", {{"rid", raidId}}, {.ifLost = fetch, .done = fetch});
}

void VeskNpcRaidOne::send_A16045()
{
    // Success touches just this cell, so the list is not fetched again; ifLost reloads it to get
    // back to the server's state.
    order("A16045", "/_content/raid_help.php", {{"rid", raidId}},
          {.ifLost = {raidList.get(), &VeskNpcRaid::reloadPacket}, .done = {this, &VeskNpcRaidOne::helpRequested}});
}

void VeskNpcRaidOne::helpRequested()
{
    // No new data arrives after success, so the button is disabled by hand, as "help" would do on
    // the next fetch.
    setEnabled(mButtonHelp, false);
    announce({.name = term("result_raid_help")});
}
