#pragma once

#include "bases/Page.h"
#include "campaign/map/VeskWorldMapPoint.h"
#include "core/StateWatch.h"

/// The points of one zone, and the way from a tap on one through its story and the encounter to the war room and back.
class VeskWorldMapArea : public Page
{
public:
    /// Set before it enters.
    int zone = 1;

    void updateData();
    void onPointClicked(int point);

    void bind(Binder& layout) override;
    void onExit() override;

private:
    void fill() override;
    void removePoints();
    void placePoints();
    void setMark();
    void resumeRepeatBattle();
    template <int Step> void onZoneButtonClicked();

    bool showPointScenario(int point);
    void scenarioToWorldMapArea();
    void showEnemyInfoPopup();
    void reserveWarSituationRoom() { scheduleOnce(&VeskWorldMapArea::goWarSituationRoom, 0); }
    void goWarSituationRoom(float dt);

    void send_A17000();
    void onRecvStatus();
    void checkWarAreaClearPopup(int newStep);

    /// The progress that the map shows.
    int mMark = 0;
    bool mEncounterPending = false, mRetargetPending = false;
    std::vector<Ref<VeskWorldMapPoint>> mPoints;
    StateWatch mWindow; // the points spread over its width
    Ref<Node> mPointNode;
    Ref<Sprite> mBackImage;
    Ref<Button> mPrev, mNext;
    Ref<Label> mZoneName, mEpisode, mRate;
};
