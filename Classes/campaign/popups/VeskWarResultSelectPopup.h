#pragma once

#include "campaign/popups/CardDeck.h"
#include "core/BeforeNotices.h"
#include "reward/RewardCards.h"

class Reply;

/// After a victory in the campaign: the player picks one of a few cards, and for crystals a second.
class VeskWarResultSelectPopup : public Layer, public BeforeNotices
{
public:
    /// Item codes, 0 for none. Open cards stay in sight while the player chooses.
    void setCardData(std::vector<int> items, bool open);

    void bind(Binder& layout) override;
    void onEnter() override;
    void onExit() override;
    void timelineEnded(const std::string& name) override;

private:
    enum class Step { Choosing, Chosen, Revealing, Revealed, Withdrawing, Leaving };

    void cardDraw(bool selectable);
    void showChoices(bool shown);
    void setExitEnable(bool enabled);

    void onCardBtnClicked(Object* sender);
    void onRecvPacket(const Reply& reply);
    void showResult();
    void onMoreBtnClicked();
    void moreProcess();
    void onConfirmBtnClicked();
    void onExitBtnClicked();
    void exitProcess();

    CardDeck mDeck;
    Step mStep = Step::Choosing;
    int mSelected = -1;
    /// The items of the first pick and the second.
    std::array<int, 2> mResults{};

    RewardCards mCards;
    std::vector<float> mLaidOutX;
    std::vector<Ref<Label>> mDescSelect;
    Ref<Label> mTitleDesc;
    Ref<Button> mConfirmBtn, mMoreBtn, mExitBtn;
    Ref<Node> mUseCrystalNode, mChinaLimit;
};
