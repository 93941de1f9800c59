// How the hub shows its notices: badges on the menus, the event strip, the package banner. When each is on stands in
// NoticeRules.

#include "bases/Fill.h"
#include "bridge/VeskModuleManager.h"
#include "core/Calendar.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "hub/HubNeeds.h"
#include "hub/NoticeRules.h"
#include "hub/VeskGameMain.h"
#include "hub/VeskGameMainPackage.h"
#include "kv/KvTween.h"

namespace
{
constexpr int kVersusCaption = 1; // its tag

/// `look` is "n", "active" or "d".
std::string versusPicture(int stage, const char* look, const char* language)
{
    return format("img/icon/i-noti-vsevent%d-%s_%s.png", stage, look, language);
}

/// Pictures that a package brings for these two have their words in them; all others are the common ones.
const char* versusLanguage(int stage)
{
    constexpr int kKorean = 1, kJapanese = 4;
    const int index = session().languageIndex;
    const char* own = index == kKorean ? "kor" : index == kJapanese ? "jpn" : "";
    return files().exists(versusPicture(stage, "n", own)) ? own : "eng";
}

void runAlone(Node* node, std::vector<Action*> steps)
{
    node->stopAllActions();
    node->run(act::forever(act::sequence(std::move(steps))));
}
} // namespace

void features::refreshHubNotices()
{
    VeskGameMain* hub = VeskGameMain::current();
    if (hub && hub->isRunning())
        hub->updateData();
}

void VeskGameMain::Notice::set(bool on) const
{
    setShown(node, on);
    setEnabled(button, on);
}

void VeskGameMain::Notice::setInStrip(bool on) const
{
    set(on);
    setShown(button, on);
}

void VeskGameMain::bindNotices(Binder& layout)
{
    const std::pair<std::string, Notice&> fixed[] = {
        {"mNotifyMission", mMission},   {"mNotifyDefence", mDefence}, {"mNotifyTelegram", mTelegram},
        {"mNotifyAid", mAid},           {"mNotifyReward", mReward},   {"mNotifyTutorialMission", mTutorialMission},
        {"mNotifyMainChar", mMainChar},
    };
    for (const auto& [name, notice] : fixed) {
        layout.member(name + "Node", notice.node);
        layout.member(name, notice.button);
    }
    // These come with layouts of their own.
    const std::pair<std::string, Notice&> notices[] = {
        {"mNotifyHero", mHero},
        {"mNotifyPlanet", mPlanet},
        {"mNotifyResearch", mResearch},
        {"mNotifyAnnouncement", mAnnouncement},
        {"mNotifyDailyBonus", mDailyBonus},
        {"mNotifyGoogleService", mGoogleService},
        {"mNotifyHelpShift", mHelpShift},
        {"mNotifyDropEvent", mDropEvent},
        {"mNotifyExploreEvent", mExploreEvent},
        {"mNotifyWeekendEvent", mWeekendEvent},
        {"mNotifyRegisterEvent", mRegisterEvent},
        {"mNotifyReferral", mReferral},
        {"mNotifyReview", mReview},
        {"mNotifyVSEvent", mVSEvent},
    };
    for (const auto& [name, notice] : notices) {
        layout.member(name + "Node", notice.node, Binder::Optional);
        layout.member(name, notice.button, Binder::Optional);
    }
    layout.member("mNotifySystemNode", mSystem.node, Binder::Optional);
    layout.member("mNotifyMarketNode", mMarket.node);
    BIND(layout, mNotifyMissionComplete, mNotifyMissionNotice, mNotifyTutorialMissionComplete, mDailyEventNode,
         mDailyEvent, mShieldNode, mShieldTime);
    BIND_OPTIONAL(layout, mNotifyAnnouncementNotice, mNotifyDailyBonusNotice, mNotifyHelpShiftNotice,
                  mNotifyVSEventNotice, mNotifyVSEventFeverNode, mLeague, mLeagueNode, mLeagueNotifyNode, mLeagueInfo);
}

/// The notice's sprite 1 and sprite 2 of its parent take turns. Each has a pace of its own, so they never beat as one.
void VeskGameMain::animateNotify(Node* node)
{
    auto* lit = node ? node->childByTag<Sprite>(1) : nullptr;
    if (!lit)
        return;
    const float seconds = 1 + 0.2f * KvTween::random();
    KvTween::OpacityForever(lit, 0, 255, 1, seconds);
    if (auto* plain = node->parent()->childByTag<Sprite>(2))
        KvTween::OpacityForever(plain, 255, 0, 1, seconds);
}

void VeskGameMain::setBlinking(Node* mark, bool on)
{
    if (on)
        runAlone(mark, {act::fadeIn(0), act::fadeOut(1), act::wait(0.3f), act::fadeIn(1)});
    else
        mark->stopAllActions();
    mark->setVisible(on);
}

// --- Badges ---

void VeskGameMain::updateNotify()
{
    if (!mAnnouncement.node) // a popup leaves with the old hub before this one has entered
        return;
    const auto setPulsing = [](const Notice& notice, bool on) {
        notice.set(on);
        if (on)
            animateNotify(notice.node);
    };
    updateTopNotify();
    updatePackageNotify(0);
    mAid.set(store("ntf.gift").integer() > 0);
    mDefence.set(store("ntf.defence").integer() > 0);
    setPulsing(mHero, notice::isRecruitWaiting());
    updateMissionNotify();
    setPulsing(mPlanet, notice::isExpeditionWaiting());
    mSystem.set(store("ntf2.module").integer() > 0);
    setPulsing(mResearch, notice::isHyperResearchWaiting());
    mReward.set(store("info.rws.reward").integer() > 0);
    updateNotifyTutorialMission();

    // Once a telegram has come its sign stays, dimmed when it has been read.
    const bool hasTelegram = store("ntf.telegram").integer() > 0;
    mTelegram.button->setEnabled(hasTelegram);
    if (hasTelegram)
        mTelegram.node->setVisible(true);

    updateBeginnerHint();
    updateLeagueNotify();
    updateMarketNotify();
}

void VeskGameMain::updateMissionNotify()
{
    mMission.set(notice::areMissionsOpen());
    mNotifyMissionComplete->setVisible(store("ntf.mission").integer() > 0);
}

void VeskGameMain::updateNotifyTutorialMission()
{
    constexpr int kComplete = 2;
    const bool on = notice::isTutorialMissionOn();
    mTutorialMission.set(on);
    mMainChar.set(!on);
    mNotifyTutorialMissionComplete->setVisible(store("info.tutorial_mission.status").integer() == kComplete);
}

void VeskGameMain::updateBeginnerHint()
{
    using namespace act;
    const bool on = notice::needsBeginnerHint();
    mNotifyMissionNotice->setVisible(on);
    mNotifyMissionNotice->stopAllActions();
    mMission.button->stopAllActions();
    mMission.button->setPosition(0, 0);
    if (!on)
        return;
    runAlone(mMission.button,
             {ease(moveTo(0.5f, {15, 0}), Curve::BackIn), ease(moveTo(0.5f, {0, 0}), Curve::BackOut), wait(1)});
    runAlone(mNotifyMissionNotice, {fadeOut(0), fadeIn(0.5f), fadeOut(0.5f), wait(1)});
}

void VeskGameMain::updateMarketNotify()
{
    mMarket.set(notice::hasMarketNews());
}

void VeskGameMain::updateLeagueNotify()
{
    if (mLeagueNode)
        mLeagueNode->setVisible(true);
    if (mLeague)
        mLeague->setEnabled(true);
    const notice::League league = notice::league(features::leagueMinLevel());
    setText(mLeagueInfo, league.status ? term(league.status) : "");
    setShown(mLeagueNotifyNode, league.isOn);
    if (league.isOn)
        animateNotify(mLeagueNotifyNode);
}

void VeskGameMain::updateDailyEvent()
{
    mDailyEventNode->setVisible(false);
    mDailyEvent->setVisible(false);
}

// --- The event strip: equal slots, filled from the right ---

void VeskGameMain::updateTopNotify()
{
    const std::pair<const Notice&, bool> slots[] = {
        {mAnnouncement, true},
        {mDailyBonus, true},
        {mGoogleService, true},
        {mHelpShift, false},
        {mDropEvent, notice::isDropEventOn()},
        {mExploreEvent, notice::isExploreEventOn()},
        {mWeekendEvent, notice::isWeekendEventOn()},
        {mRegisterEvent, notice::isRegisterEventOn()},
        {mReferral, notice::isReferralOn(moduleManager().isFacebookConnected())},
        {mReview, notice::isReviewDue()},
    };
    const float slot = mAnnouncement.node ? std::trunc(mAnnouncement.node->contentSize().width) : 0;
    const float strip = std::trunc(mTopContent->contentSize().width);
    float right = strip;
    for (const auto& [notice, on] : slots) {
        notice.setInStrip(on);
        if (on && notice.node)
            notice.node->setPosition(right -= slot, 0);
    }
    setShown(mNotifyAnnouncementNotice, mbNewAnnouncement);
    setBlinking(mNotifyDailyBonusNotice, notice::isDailyBonusWaiting());
    updateVSEventNotify(right);
    if (const float view = mScrollViewTop->viewSize().width; strip > view)
        mScrollViewTop->setOffset({view - strip, 0});
}

void VeskGameMain::updateVSEventNotify(float right)
{
    const notice::VersusEvent event = notice::versusEvent();
    mVSEvent.setInStrip(event.stage != 0);
    setBlinking(mNotifyVSEventNotice, event.isOn);
    setShown(mNotifyVSEventFeverNode, event.hasFever);
    if (event.stage == 0 || !mVSEvent.node || !mVSEvent.button)
        return;
    mVSEvent.node->setPosition(right - mVSEvent.node->contentSize().width, 0);
    const char* language = versusLanguage(event.stage);
    if (auto* caption = dynamic_cast<Label*>(mVSEvent.node->childByTag(kVersusCaption)))
        caption->setText(language == std::string_view("eng") ? term(format("main_versus%d", event.stage)) : "");
    for (const auto& [state, look] :
         {std::pair(Control::Normal, "n"), {Control::Highlighted, "active"}, {Control::Disabled, "d"}})
        if (const std::string picture = versusPicture(event.stage, look, language); files().exists(picture))
            mVSEvent.button->setBackground(create<NinePatch>(picture), state);
    if (const std::string picture = versusPicture(event.stage, "active", language);
        event.isOn && files().exists(picture))
        setImage(mNotifyVSEventNotice, picture);
}

// --- The package banner ---

void VeskGameMain::updatePackageNotify(float)
{
    const std::vector<int> codes = notice::packageCandidates();
    const bool isTimeForAnother = calendar().checkPackageBannerRefresh();
    if (codes.empty()) {
        mGameMainPackage->setVisible(false);
        mPackageCode = 0;
        return;
    }
    if (!isTimeForAnother && std::ranges::find(codes, mPackageCode) != codes.end())
        return;
    const int code = codes[static_cast<size_t>(std::rand()) % codes.size()];
    if (code <= 0)
        return;
    mPackageCode = code;
    mGameMainPackage->refreshCode(code);
    mGameMainPackage->setVisible(true);
}

// --- The ceasefire's countdown ---

void VeskGameMain::updateShield()
{
    mShieldClock.watch(kServerTime, {this, &VeskGameMain::showShieldTime});
}

void VeskGameMain::showShieldTime(int)
{
    const int64_t left = boosterLeft("peace");
    mShieldNode->setVisible(left > 0);
    mShieldTime->setVisible(left > 0);
    mShieldTime->setText(waitText(left));
}
