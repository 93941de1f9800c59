#pragma once

#include "bases/Page.h"
#include "core/StateWatch.h"
#include "engine/controls/Button.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "planet/interior/VeskPlanetMap.h"

class Reply;

/// One own planet: its figures, its governor and its surface, and the ways to inspect and to sell it.
class VeskPlanetInterior : public Page
{
public:
    VeskPlanetInterior();

    void setPlanetMap();
    void updateData();
    /// Slots count from 1.
    void onBuildingClicked(int slot);

    /// Fetches the planet anew and redraws.
    void send_A02110();
    /// Fetches the planet list and leaves with it.
    void send_A02100();
    /// Begins the choice of a governor.
    void send_A16000();

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kView = 900;

    void fill() override { updateData(); }
    void updateGovernor();

    void onAssignHeroClick() { send_A16000(); }
    void onInspectClicked();
    void onDestroyClicked();
    void showDestroyInfoPopup();
    void requestDestroyExecute();
    void send_A16004(int heroId);
    void onRecv_C02100();
    void onRecv_C02110();
    void onRecv_C03600();
    void onRecv_C16000();
    void onRecv_C16004();

    StateWatch mWindow; // which the map fills
    Ref<VeskPlanetMap> mMap;
    Ref<ScrollView> mScrollMap;
    Ref<Button> mInspect, mAssignHero;
    Ref<Label> mPlanetName, mPlanetHero, mPlanetPointContent, mPlanetEnvLabel, mPlanetEnvContent, mPlanetSizeContent;
    Ref<Sprite> mHeroImage, mFPlanetGradeContent, mPlanetEnvIcon;
};
