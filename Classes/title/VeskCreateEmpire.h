#pragma once

#include "engine/controls/Button.h"
#include "kv/Tiles.h"

#include <array>

class Reply;

/// Two race cards side by side: the player looks at them, chooses one and founds an empire. Another login then leads
/// into it.
class VeskCreateEmpire : public Layer
{
public:
    VeskCreateEmpire() { setKeysEnabled(true); }
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    bool backPressed() override;
    void keyBackClicked();

    void requestCreateEmpire(const std::string& name);

private:
    static constexpr int kNoRace = 0, kAxis = 1, kAlliance = 2;

    /// The parts that the layout has once for each race: `mRace0`, `mRaceAxisDesc` ...
    struct Card {
        Ref<Node> node;
        Ref<Sprite> mark;
        Ref<Button> select, cancel;
        std::array<Ref<Label>, 4> labels; // name, description, two strengths
        Point origin, markOrigin;         // the first from the middle of the screen
    };

    void updateLabelData();
    void updateRaceCard(Node* card, bool enlarged);
    void updateBg(bool show, int race);
    void moveCard(Node* card, float share, Point beside, float duration);
    void updatePosition(Node* node, Point point, float duration);
    void selectRace(float dt);
    void enlarge(int race);
    void choose(int race);
    void showCreatePopup();
    void onRecvPacket(const Reply& reply);
    void onButtonViewRace0Clicked() { enlarge(kAxis); }
    void onButtonViewRace1Clicked() { enlarge(kAlliance); }
    void onButtonSelectRace0Clicked() { choose(kAxis); }
    void onButtonSelectRace1Clicked() { choose(kAlliance); }
    void onButtonSelectCancelClicked();

    Ref<Node> mRaceBg, mBgSpace;
    Ref<Tiles> mGridBatch;
    std::array<Card, 2> mCards;
    Point mBgSpaceOrigin;
    int mSelectedRace = kNoRace, mPresetRace = kNoRace;
    Ref<Object> mEntry; // into the new empire, perhaps behind another film
};
