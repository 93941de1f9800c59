#pragma once

#include "warprocess/timeline/WarSkillCatalogue.h"

/// Decides when each thing of a battle is shown. Every outcome comes from the record; nothing is simulated.
class WarTimeline
{
public:
    static constexpr float kShotDelay = 0.2f; // the start of an action to its first shot

    /// `openingBuffsWait`: each buff of the opening turn starts when the one before has ended.
    static WarScript build(WarField& field, const WarRecord& record, bool openingBuffsWait);

private:
    using Phase = ParseWarData::Phase;
    using Play = WarSkillRule::Play;
    using Turn = std::vector<ParseWarData>;

    /// One message under way.
    struct Action {
        const Turn& turn;
        size_t index;
        const ParseWarData& record;
        VeskWarEntityShotData data;
        WarFleetCourse* fleet = nullptr; // who acts
        int options = 0;
        int destroy = 0;
        float actionEnd = 0; // its result shows, and ships are lost
        float endTime = 0;   // it is over, and a fleet that lost its last ship goes
        float nextClock = 0; // the next action may start
        size_t consumed = 1; // messages that it took in one group
        bool sparesFleet = false;

        WarSkillCatalogue::Call call(float time) const { return {record, data, time, options}; }
        bool isPhaseMessage() const { return record.message.type == WarMessage::kPhase; }
        bool isProtectionPhase() const { return record.isProtection() && isPhaseMessage(); }
    };

    WarTimeline(WarField& field, const WarRecord& record, bool openingBuffsWait);
    void run();
    void runTurn(int index, const Turn& turn);
    void readTurnFleets(const WarTurn& turn);
    size_t runMessage(int turnIndex, const Turn& turn, size_t index);
    bool isShown(const ParseWarData& record) const;
    void show(Action& action, Play play);
    void finish(Action& action);
    void moveHero(const Action& action);
    void loseShips(const Action& action);

    void openingSkill(Action& action);
    void plainFire(Action& action);
    void general(Action& action);
    void shipByShip(Action& action);
    void volleys(Action& action);
    void repairs(Action& action);
    void drains(Action& action);
    void states(Action& action);
    void weakenings(Action& action);

    void protect(const Action& action);
    void buffGroup(Action& action);
    void phased(Action& action);
    void gain(Action& action, float skillTime);
    void lastState(Action& action, float anchor);

    WarSkillCatalogue::Packed useSkill(Action& action);
    void rememberShot(const WarSkillCatalogue::Packed& packed);
    void addHit(Action& action, float birth);
    void holdLastSkill(float death);
    WarShot& fullVolley(const Action& action, float birth);
    void furtherVolley(Action& action);
    std::vector<WarSkillTarget> openingTargets(Action& action) const;
    bool continues(const Action& action) const { return mSameSkillChain && action.data.skill == mPreviousSkill; }

    WarField& mField;
    const WarRecord& mRecord;
    const bool mOpeningBuffsWait;
    WarScript mScript;
    WarSkillCatalogue mCatalogue;

    // the whole battle
    float mClock = 0.1f;       // start of the next action
    float mLastSkillStart = 0; // further shots of a skill are timed from here
    bool mGap = false;         // a pause is due before the next message that brings no ships back
    bool mAfterBuffRound = false;
    const ParseWarData* mBefore[2] = {}; // the last two messages, shown or not
    WarFleetKey mWeakened;
    float mWeakeningDeath = 0;

    // one turn
    float mTurnStart = 0;
    int mPreviousSide = -1;
    int mPreviousSkill = -1;
    int mPreviousAttacker = -1;
    bool mSameSkillChain = false;
    bool mRepeatHitChain = false;
    bool mContinued = false; // no more heroes step forward in this turn
    WarSkill* mLastSkill = nullptr;
    WarState* mLastState = nullptr;
    std::map<WarFleetKey, int> mCounts;
};
