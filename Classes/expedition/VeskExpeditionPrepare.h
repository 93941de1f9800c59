#pragma once

#include "bases/Page.h"
#include "core/Requests.h"
#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "expedition/ExpeditionRules.h"
#include "hero/HeroBadge.h"

class Reply;
class VeskPlanetScene;

/// One expedition area: the choice of heroes and gear, then the wait, then the way to the results. Its source is split
/// into what it shows and what it does (ExpeditionOrders.cpp).
class VeskExpeditionPrepare : public Page
{
public:
    Weak<VeskPlanetScene> returnScene;
    void setPrepareData(int id, const pugi::xml_node& node);
    /// Fetches the expedition's state and leaves with it.
    void send_A02201();

    bool init() override;
    void bind(Binder& layout) override;
    void onExit() override;

private:
    static constexpr int kThirdSeatItem = 571, kFirstGearItem = 572;
    enum Gear { kTime, kExperience, kReward, kGearKinds };

    struct Seat {
        int heroId = 0;
        Ref<Node> empty, card;
        Ref<Button> button;
        HeroBadge badge;
    };
    struct GearRow {
        bool used = false;
        Ref<Sprite> image, check, checkNot;
        Ref<Label> amount, desc;
        Ref<Button> button;
        Ref<Node> link;
    };

    // --- What it shows ---
    void fill() override { updateData(); }
    void updateData();
    void updateHeroes();
    void updateItem();
    void updateForecasts();
    void updatePanels();
    void refreshRemainTime(int seconds);
    static int64_t returnPrice();
    int getAssignedHeroNum() const;
    /// The "value" of a piece of gear while it is used, else 0.
    int effectOf(Gear gear) const;

    // --- What it does ---
    void onHeroButtonClicked(Object* sender);
    void showHeroSelectPopup(Seat& seat);
    void onItemButtonClicked(Object* sender);
    void onGoButtonClicked();
    void onReturnButtonClicked();
    void onEndButtonClicked();

    void send_A02202();
    void send_A02203();
    void send_A02204();
    void send_A02100();
    void onRecvState(const Reply& reply);
    void fetchState();

    void showExpeditionHeroExpPopup();
    void showExpeditionRewardPopup();
    void showExpeditionItemPopup();
    void showExpeditionPlanetInfoPopup();

    pugi::xml_document levelDoc;
    pugi::xml_node areaNode;
    int areaId = 0;
    int expeditionStatus = expedition::kIdle;
    bool heroListLoaded = false;
    StoredClock mClock;

    std::array<Seat, expedition::kMostHeroes> mSeats;
    std::array<GearRow, kGearKinds> mGear;
    Ref<Sprite> mImage, mEndImage, mPlusItemImg;
    Ref<Label> mAreaName, mAreaTime, mExp, mPlusItemAmount, mProgressTime, mCrystalValue, mPaid;
    Ref<Button> mGoButton, mReturnButton, mEndButton;
    Ref<Node> mProgressNode, mStreakNode, mEndNode, mPaidNode;
};
