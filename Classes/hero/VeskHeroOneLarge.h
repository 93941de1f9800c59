#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Sprite.h"
#include "engine/layouts/Layout.h"
#include "hero/cards/CardParts.h"
#include "hero/cards/HeroEntrance.h"
#include "hero/cards/HeroFigures.h"

#include <array>

class VeskHeroScene;

/// The full card of a hero, 880x400: <layer extends="hero-large" name="mVeskHeroOneLarge" trons="no"/>. Its host names
/// a stored hero or visitor, or hands it a record of its own.
class VeskHeroOneLarge : public Layer
{
public:
    /// A figure of the hero that trons can raise. Parts that its line in the layout lacks are null.
    struct Line {
        Ref<Sprite> icon;
        Ref<Label> value, plus;
    };

    /// Position in the hero list, or among the visitors; -1 for none.
    int heroIndex = -1;
    bool isVisitor = false;
    /// A stranger on offer has no experience to show.
    bool showsExperience = true;
    /// Null outside the hero scene.
    Weak<VeskHeroScene> scene;
    /// Runs after a change of trons has brought a new hero list.
    Callback<> onHeroChanged;
    /// Kept alive here while a change of trons is under way.
    Ref<Object> tronChange;

    /// The stored record. The hero's own values stay as they were taken, unless `retakeOwnValues` came before.
    void updateData();
    /// A record that isn't stored.
    void updateData(const JsonView& hero);
    void retakeOwnValues() { mFigures.needsOrigin = true; }

    int64_t heroId() const { return mHeroID; }
    const HeroFigures& figures() const { return mFigures; }
    const Line& line(Specialty which) const { return mLines[static_cast<size_t>(which) - 1]; }
    Label* experiencePlus() const { return mExpPlus; }
    /// The slot for which there is a tron, as far as that is known.
    Button* fittingTronButton() const;

    /// The visitor's entrance; `goOn` is called shortly before its end.
    void animateHeroIntro(const Callback<>& goOn);
    void skipAnimateHeroIntro() { mEntrance.skip(); }

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kView = 402;

    struct TronSlot {
        void bind(Binder& layout, const std::string& kind, Binder::Need need);
        void show(const Tron& tron, const char* emptyPicture) const;
        Ref<Sprite> image, exter;
        Ref<Button> button, link;
        Ref<Label> name, special;
    };

    void showHero(const JsonView& hero);
    void showStats(const JsonView& hero);
    void showExperience(const JsonView& hero);
    void showDuty(const JsonView& hero);
    void showSpecialty(Specialty specialty);
    void updateTronPlus();
    void requestHeroRecruitInfo(float) { mAfterIntro(); }

    template <Specialty stat> void onStatTipClicked(Object* sender);
    void onSkillTipButtonClicked(Object* sender);
    void onAbilityTipButtonClicked(Object* sender);
    void onLeaderSkillTipButtonClicked(Object* sender);
    template <int slotKind> void onTronButtonClicked();
    template <int slotKind> void onTronLinkClicked();

    HeroFigures mFigures;
    int64_t mHeroID = -1;
    int mGrade = -1, mSkillID = 0, mJobID = 0, mLeaderID = 0;
    Callback<> mAfterIntro;

    Ref<Sprite> mImage, mHeroGrade, mRankFlag, mLeaderIcon;
    Ref<Label> mName, mJob, mLevel, mExp, mExpPlus, mLeaderCur, mDeploy;
    Ref<NinePatch> mExpBar;
    Ref<Node> mLeaderNode, mTronContainer, mSpecContainer, mSpecContainer2, mAbilityTrainProgress;
    std::array<Line, 6> mLines;
    TronSlot mSupport, mBattle;
    StatusBanner mStatus;
    HeroEntrance mEntrance;
};

/// Ends the highlight of a part of a card's line.
void resetHL(Node* node);
