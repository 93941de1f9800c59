#pragma once

#include "bases/FeatureScene.h"

#include <array>

/// Hosts every hero and tron screen. Its pages change it with `showPage(mode)`, or `fetchThenShow(mode)` where the
/// mode's list may have changed. An opener that has stored no list sets `fetchesFirst`.
class VeskHeroScene : public FeatureScene
{
public:
    enum Mode {
        kOwnHeroes,
        kManageHero,
        kThreeVisitors,
        kRecruitThisMonth,
        kRecruitSpecial,
        kRecruitAdvanced,
        kRecruitNormal,
        kVisitors,
        kCollection,
        kOwnTrons,
        kMakeTron,
        kManageTron,
        kTronParts,
        kOwnExters,
        kSingleVisitor,
    };
    /// How the player left the own list; the next one takes it over.
    struct RosterMemory {
        bool reserve = false;
        int sortKey = 0, viewMode = 0;
        std::array<float, 2> offsets{}; // of those on duty, and of the reserve
    };

    VeskHeroScene();

    /// Positions in the stored lists of what the two single-item modes show.
    int heroIndex = -1, tronIndex = -1;
    RosterMemory roster;

    bool isTronMode() const { return mode() >= kOwnTrons && mode() <= kOwnExters; }
    void showHero(int index);
    void showTron(int index);
    /// The own list, with the newest hero first.
    void showRecruits();
    /// Asks for the list that the mode shows; a refusal changes nothing.
    void fetchThenShow(int mode);
    void refresh() { fetchThenShow(mode()); }
    /// The page is fetched again if the player now buys a hero slot.
    void refreshAfterNewSlot();

    void updateTab() override;
    /// The counts of heroes and invitations below the recruitment tabs.
    void updateBottomInfo();
    Button* subTab(size_t index) const { return mTabSub[index]; }
    Button* inviteTab(size_t index) const { return mInviteTab[index]; }

    bool init() override;
    void open(const SceneOpening& opening) override;
    void goBack() override;
    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;

private:
    static constexpr int kView = 200;

    Node* makePage(int mode) override;
    void showFirstPage() override;
    void refill();
    bool isRecruiting() const { return mode() >= kRecruitThisMonth && mode() <= kVisitors; }
    std::string subTitle() const;
    void updateSideTabs();

    template <int heroMode, int tronMode> void onTabSubClicked();
    template <int mode> void onInviteTabClicked();
    void onLeftTab0Clicked() { fetchThenShow(kTronParts); }
    void onLeftTab1Clicked();

    bool mFetchesFirst = false;
    std::array<Ref<Button>, 3> mTabSub;
    std::array<Ref<Button>, 2> mLeftTab;
    std::array<Ref<Button>, 5> mInviteTab;
    Ref<Node> mLeftTabNode, mInviteTabNode, mInfoNode, mHeroRecruitLeftNode;
    Ref<Label> mHeroOwnContent, mAmountNormal, mAmountAdvanced, mAmountSpecial;
};
