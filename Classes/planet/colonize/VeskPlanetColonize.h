#pragma once

#include "core/StoredClock.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

class JsonView;
class Reply;
class VeskPlanetScene;

/// The new planets: the one that is being colonized, and the one that was found or the time until the next is.
class VeskPlanetColonize : public Layer
{
public:
    Weak<VeskPlanetScene> scene;
    /// True when it shows a planet of either kind.
    bool updateColonizeData();
    void sendPlanetList_A02100();
    /// Shows the stored list, also in the popup over it.
    void redraw();
    /// Once the panel is in sight.
    void tagForTutorial();
    static int getPlanetCrystal();

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    /// One side of the panel.
    struct Slot {
        void bind(Binder& layout, const std::string& prefix, const std::string& pictureName);
        /// An empty record empties it.
        void show(const JsonView& record);

        Ref<Node> node;
        Ref<Sprite> picture, grade, bonusIcon;
        Ref<Label> size, bonus;
    };

    void showLeftTime(int seconds);

    void onPlanetRefresh();
    void onGiveUpClicked();
    void onExpeditionButtonClicked();
    void showColonizePopup();

    void sendColonize_A02200();
    void send_A03500();
    void onRecv_C02200(const Reply& reply);

    StoredClock mClock;
    Slot mColonizing, mFound;
    Ref<Button> mPlanetRefresh, mColonizeMini, mColonize, mGiveUp;
    Ref<Node> mCPlanetNodeEmpty, mNextPlanetTimeNode, mCPlanetColonizingBar, mPlanetColonizingNo, mPlanetNewNo;
    Ref<Label> mCrystalValue, mFPlanetTimeContent, mNextPlanetTimeContent, mCPlanetColonizingRate, mChinaLimit;
};
