/*
 * Keeps the registered notices in order and draws them on the hub. Features register first; a
 * HubNotices then copies the list, bind connects each copy to its nodes, and updateNotify shows or
 * hides them from the state store. Notices with place 0 sit beside a menu, while the others fill
 * the event strip from the right, followed by the versus event, which is handled apart. The
 * watchers set up here ask for a refresh through features::refreshHubNotices when something
 * changes without a press.
 */
#include "hub/HubNotices.h"

#include "bases/Fill.h"
#include "core/Calendar.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/Openers.h"
#include "core/OwnEmpire.h"
#include "core/Refusals.h"
#include "core/Requests.h"
#include "core/Session.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "hub/HubNeeds.h"
#include "hub/NoticeRules.h"
#include "kv/KvTween.h"

namespace
{
constexpr int kVersusCaption = 1; // its tag

/// `look` is "n", "active" or "d".
std::string versusPicture(int stage, const char* look, const char* language)
{
    // Stage 2, "n" and "kor" give "img/icon/i-noti-vsevent2-n_kor.png".
    return format("img/icon/i-noti-vsevent%d-%s_%s.png", stage, look, language);
}

/// Pictures that a package brings for these two have their words in them; all others are the common ones.
const char* versusLanguage(int stage)
{
    constexpr int kKorean = 1, kJapanese = 4;
    const int index = session().languageIndex;
    const char* own = index == kKorean ? "kor" : index == kJapanese ? "jpn" : "";
    // Just the "n" look is probed, and its language then serves for the other looks of the stage;
    // those are checked for a file of their own before use.
    return files().exists(versusPicture(stage, "n", own)) ? own : "eng";
}

void runAlone(Node* node, std::vector<Action*> steps)
{
    // The loop has no end of its own, so without this stop a second call would leave two loops
    // fighting over the node.
    node->stopAllActions();
    node->run(act::forever(act::sequence(std::move(steps))));
}

/// The notice's sprite 1 and sprite 2 of its parent take turns. Each has a pace of its own, so they never beat as one.
void animateNotify(Node* node)
{
    auto* lit = node ? node->childByTag<Sprite>(1) : nullptr;
    if (!lit)
        return;
    // One duration serves both sprites: while the first goes from 0 to 255 the second goes from
    // 255 to 0, so they stay opposite.
    const float seconds = 1 + 0.2f * KvTween::random();
    KvTween::OpacityForever(lit, 0, 255, 1, seconds);
    if (auto* plain = node->parent()->childByTag<Sprite>(2))
        KvTween::OpacityForever(plain, 255, 0, 1, seconds);
}
} // namespace

std::vector<HubNotice>& hubNotices()
{
    // Made at the first call, so features can register during static initialisation, before this
    // file's own globals would be ready.
    static std::vector<HubNotice> notices;
    return notices;
}

void registerHubNotice(const HubNotice& notice)
{
    std::vector<HubNotice>& all = hubNotices();
    // The upper bound puts a notice behind those of the same place: with places 0, 1 and 3,
    // another 1 goes between 1 and 3. Equal places thus keep the order of registration.
    all.insert(std::ranges::upper_bound(all, notice.place, {}, &HubNotice::place), notice);
}

bool openHubNotice(const std::string& name, Node& hub)
{
    const auto notice = std::ranges::find(hubNotices(), name, &HubNotice::name);
    // The state is read now and not taken from the last drawing, so a notice that has run out
    // since then sends the caller its ordinary way.
    const bool isOn = notice != hubNotices().end() && notice->isOn();
    if (isOn)
        notice->open(hub);
    return isOn;
}

void showUnlessOver(Node& hub, const std::string& popup, int overStatus)
{
    // Any status but the given one opens the popup. Otherwise the player is told that the event is
    // over, and the refresh lets its sign go.
    if (store("dropevent.status").integer() != overStatus)
        return showFeaturePopup(popup, &hub);
    commonErrorPopup1(refusal::kEventOver);
    features::refreshHubNotices();
}

void setBlinking(Node* mark, bool on)
{
    if (!mark)
        return;
    if (on)
        runAlone(mark, {act::fadeIn(0), act::fadeOut(1), act::wait(0.3f), act::fadeIn(1)});
    else
        mark->stopAllActions();
    mark->setVisible(on);
}

HubNotices::HubNotices(Node& hub) : mHub(hub)
{
    // Copies, taken once: a notice registered after this does not appear on this hub.
    for (const HubNotice& notice : hubNotices())
        mNotices.push_back({notice});
    mDay.follow(newsDay, requestStatus, {&mHub, features::refreshHubNotices}); // each brings new gifts
}

void HubNotices::Notice::set(bool on) const
{
    // The button is only disabled here and goes out of sight with its node; setInStrip hides it as
    // well.
    setShown(node, on);
    setEnabled(button, on);
}

void HubNotices::Notice::setInStrip(bool on) const
{
    set(on);
    setShown(button, on);
}

void HubNotices::bind(Binder& layout)
{
    const std::pair<std::string, Notice&> fixed[] = {
        {"mNotifyMission", mMission},
        {"mNotifyTelegram", mTelegram},
        {"mNotifyTutorialMission", mTutorialMission},
        {"mNotifyMainChar", mMainChar},
    };
    // These four are bound without Optional, and the updates below use some of their parts without
    // a check.
    for (const auto& [name, notice] : fixed) {
        layout.member(name + "Node", notice.node);
        layout.member(name, notice.button);
    }
    for (RegisteredNotice& notice : mNotices) {
        const std::string name = "mNotify" + notice.name;
        layout.member(name + "Node", notice.node, Binder::Optional);
        layout.member(name, notice.button, Binder::Optional);
        // A mark is bound only along with hasNews, so updateTopNotify may call hasNews wherever it
        // finds a mark.
        if (notice.hasNews)
            layout.member(name + "Notice", notice.mark, Binder::Optional);
        // The handler refers to the element itself, so mNotices must not grow or be reordered
        // after bind.
        if (notice.open)
            layout.button("onNotify" + notice.name + "Clicked", &mHub, [this, &notice] { notice.open(mHub); });
    }
    layout.member("mNotifyVSEventNode", mVSEvent.node, Binder::Optional);
    layout.member("mNotifyVSEvent", mVSEvent.button, Binder::Optional);
    BIND(layout, mNotifyMissionComplete, mNotifyMissionNotice, mNotifyTutorialMissionIcon,
         mNotifyTutorialMissionComplete, mScrollViewTop);
    BIND_OPTIONAL(layout, mNotifyVSEventNotice, mNotifyVSEventFeverNode, mLeague, mLeagueNode, mLeagueNotifyNode,
                  mLeagueInfo);
}

// --- Badges ---

void HubNotices::updateNotify()
{
    const auto areOn = [this] {
        std::vector<bool> on;
        for (const HubNotice& notice : mNotices)
            on.push_back(notice.isOn());
        return on;
    };
    mSigns.watch(areOn, {&mHub, features::refreshHubNotices}); // some come and go with the clock alone
    updateTopNotify();
    for (const RegisteredNotice& notice : mNotices) {
        if (notice.place > 0)
            continue;
        const bool on = notice.isOn();
        notice.set(on);
        if (on && notice.pulses)
            animateNotify(notice.node);
    }
    updateMissionNotify();
    updateNotifyTutorialMission();

    // Once a telegram has come its sign stays, dimmed when it has been read.
    const bool hasTelegram = store("ntf.telegram").integer() > 0;
    mTelegram.button->setEnabled(hasTelegram);
    // There is no branch that hides the node: a read telegram just disables the button above.
    if (hasTelegram)
        mTelegram.node->setVisible(true);

    updateBeginnerHint();
    updateLeagueNotify();
}

void HubNotices::updateMissionNotify()
{
    mMission.set(notice::areMissionsOpen());
    mNotifyMissionComplete->setVisible(store("ntf.mission").integer() > 0);
}

void HubNotices::updateNotifyTutorialMission()
{
    const bool on = notice::isTutorialMissionOn();
    mTutorialMission.set(on);
    // The two are opposites, so one of them is on at a time.
    mMainChar.set(!on);
    mNotifyTutorialMissionIcon->setImage(Terms::getAideImagePath(store("info.user.r_id").integer()));
    mNotifyTutorialMissionComplete->setVisible(tutorialState() == TutorialState::Complete);
}

void HubNotices::updateBeginnerHint()
{
    using namespace act;
    const bool on = notice::needsBeginnerHint();
    mNotifyMissionNotice->setVisible(on);
    // Everything is reset before the test. An animation stopped halfway leaves the button off its
    // place, and without the move back to 0, 0 it would stay there once the hint is over.
    mNotifyMissionNotice->stopAllActions();
    mMission.button->stopAllActions();
    mMission.button->setPosition(0, 0);
    if (!on)
        return;
    // Both loops last 2 seconds, 0.5 + 0.5 + 1, so the button's swing and the mark's flash keep
    // step.
    runAlone(mMission.button,
             {ease(moveTo(0.5f, {15, 0}), Curve::BackIn), ease(moveTo(0.5f, {0, 0}), Curve::BackOut), wait(1)});
    runAlone(mNotifyMissionNotice, {fadeOut(0), fadeIn(0.5f), fadeOut(0.5f), wait(1)});
}

void HubNotices::updateLeagueNotify()
{
    setShown(mLeagueNode, true);
    setEnabled(mLeague, true);
    const notice::League league = notice::league(features::leagueMinLevel());
    // A null status means there is nothing to say, and the old text is cleared.
    setText(mLeagueInfo, league.status ? term(league.status) : "");
    setShown(mLeagueNotifyNode, league.isOn);
    if (league.isOn)
        animateNotify(mLeagueNotifyNode);
}

// --- The event strip: equal slots, filled from the right ---

void HubNotices::updateTopNotify()
{
    const float strip = std::trunc(mScrollViewTop->contentSize().width);
    float slot = 0, right = strip;
    for (const RegisteredNotice& notice : mNotices) {
        if (notice.place == 0)
            continue;
        const bool on = notice.isOn();
        notice.setInStrip(on);
        // The strip's marks are set even for a notice that is off, since a hidden node hides what
        // is in it.
        if (notice.mark)
            setBlinking(notice.mark, notice.hasNews());
        // Passed over before a slot is taken, so notices that are off leave no gap.
        if (!on || !notice.node)
            continue;
        if (slot == 0) // all are as wide as the first
            slot = std::trunc(notice.node->contentSize().width);
        // With a strip of 600 and slots of 100 the first notice stands at 500 and the next at 400;
        // the versus event then starts from 400.
        right -= slot;
        notice.node->setPosition(right, 0);
    }
    updateVSEventNotify(right);
    // Moves a strip wider than its view so that the right end shows, where the filling began: 600
    // in a view of 400 gives an offset of -200.
    if (const float view = mScrollViewTop->viewSize().width; strip > view)
        mScrollViewTop->setOffset({view - strip, 0});
}

void HubNotices::updateVSEventNotify(float right)
{
    const notice::VersusEvent event = notice::versusEvent();
    mVSEvent.setInStrip(event.stage != 0);
    setBlinking(mNotifyVSEventNotice, event.isOn);
    setShown(mNotifyVSEventFeverNode, event.hasFever);
    if (store("C01200.vsevent.status").integer() > 0) // also while the next contest is awaited
        mVersusClock.watch("C01200.vsevent.left", {}, requestStatus, {&mHub, features::refreshHubNotices});
    else
        mVersusClock.stop();
    // The clock above is set even if the layout lacks these parts, so it must stay ahead of this
    // return.
    if (event.stage == 0 || !mVSEvent.node || !mVSEvent.button)
        return;
    // Placed by its own width, which may differ from the slots of the others.
    mVSEvent.node->setPosition(right - mVSEvent.node->contentSize().width, 0);
    const char* language = versusLanguage(event.stage);
    const int wording = event.stage == 1 && !event.isOn ? 2 : event.stage; // nobody picks a side twice
    // Written only over the "eng" pictures. For the others the text is emptied, or it would lie
    // over the words in the picture.
    if (auto* caption = dynamic_cast<Label*>(mVSEvent.node->childByTag(kVersusCaption)))
        caption->setText(language == std::string_view("eng") ? term(format("main_versus%d", wording)) : "");
    // Looks are replaced one by one, and a look without a file keeps the background it had.
    for (const auto& [state, look] :
         {std::pair(Control::Normal, "n"), {Control::Highlighted, "active"}, {Control::Disabled, "d"}})
        if (const std::string picture = versusPicture(event.stage, look, language); files().exists(picture))
            mVSEvent.button->setBackground(create<NinePatch>(picture), state);
    if (const std::string picture = versusPicture(event.stage, "active", language);
        event.isOn && files().exists(picture))
        setImage(mNotifyVSEventNotice, picture);
}
