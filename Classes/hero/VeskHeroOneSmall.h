#pragma once

#include "core/CachedCard.h"
#include "core/KeptCards.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "hero/cards/CardParts.h"
#include "tron/StatLines.h"

#include <array>

/// The compact card of a hero, 210x380, in one of three views. Lists take theirs from `keptCards().getHeroNode`; a
/// layout embeds one as <node name="..." layout="ccb/hero/VeskHeroOneSmall"/> and fills it with `updateData(record)`.
class VeskHeroOneSmall : public CachedCard
{
public:
    enum DataType { kOwnHero, kGovernor, kCommander };
    enum ViewMode { kBasic, kStats, kTrons, kViewModes };
    /// Told the hero's position in the hero list.
    using Handler = Callback<int>;

    /// The hero recruited last, whose card says "new"; 0 for none.
    static inline int64_t mNewHeroID = 0;

    /// Where `updateData()` finds the record; `index` counts in the hero list, for a commander in the fleet list.
    void setSource(DataType type, int index = -1);
    /// Each list that places a cached card says anew what its buttons do. The reserve toggle shows only with a handler.
    void setHandlers(const Handler& tapped, const Handler& toggled = nullptr);
    void setViewMode(int mode);

    void updateData();
    void updateData(const JsonView& hero);
    void setActivateButtonDisable() { setHandlers(mTapped); }
    void setHeroButtonEnabled(bool enabled) { mHeroButton->setEnabled(enabled); }
    /// The card of whoever holds a post stands in a frame of its owner.
    void changeMountedView(bool mounted) { mItemFrame->setVisible(!mounted); }
    void setVisibleFrame(bool visible) { mItemFrameDeco->setVisible(visible); }
    Node* tutorialTarget() const { return mTutorialTarget; }
    int64_t heroId() const { return mHeroID; }

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kView = 400;

    struct Stat {
        Ref<Sprite> icon;
        Ref<Label> value;
    };
    /// A skill or ability. Its sign stands twice: on the portrait, and before its text in the stats view.
    struct Talent {
        void bind(Binder& layout, const std::string& name);
        void show(const std::string& image, const std::string& line) const;
        Ref<Sprite> icon, icon2;
        Ref<Label> text;
    };
    struct TronSlot {
        void bind(Binder& layout, const std::string& kind, const std::string& capitals);
        void showPictures(const std::string& tron, const std::string& exter) const;
        void clear(const char* emptyPicture) const;
        void show(const Tron& tron) const;
        std::array<Ref<Sprite>, 2> trons, exters;
        Ref<Node> group, emptyNote;
        StatRows lines;
    };

    JsonView storedRecord() const;
    void showTalents(const JsonView& hero);
    void showTrons(const JsonView& hero);
    void showSpecialty(Specialty specialty);
    void updateNewTag();
    void updateViewMode();
    void showOverlay();
    void updateActivateButton();
    void onHeroButtonClicked();
    void onActivateButtonClicked();
    void toggleHero() { mToggled(mIndex); }

    DataType mDataType = kOwnHero;
    int mViewMode = kBasic, mIndex = -1;
    int64_t mHeroID = -1;
    Handler mTapped, mToggled;

    Ref<Button> mHeroButton, mActivateButton;
    Ref<Sprite> mImage, mRankFlag, mHeroGrade, mNewTag, mActiveStatusIcon;
    Ref<Label> mLevel, mJob, mName;
    Ref<NinePatch> mExpBar;
    Ref<Node> mItemFrame, mItemFrameDeco, mExpNode, mHeroSpecNode, mLeaderNode, mSpecialAbilityNode, mTronSpecNode;
    Ref<Node> mTutorialTarget, mSpecOverlay, mSpecIcons;
    StatusBanner mStatus;
    std::array<Stat, 4> mStats;
    Talent mAbility, mSpecial, mLeader;
    TronSlot mSupport, mBattle;
};

/// Asks whether a hero shall really go into the reserve, unless the player has said not to ask again.
void confirmReserve(const Callback<>& confirmed);
