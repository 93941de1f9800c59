#pragma once

#include "bases/Popup.h"
#include "bases/PriorityScrollView.h"
#include "research/hyper/HyperCard.h"
#include "research/hyper/HyperFamily.h"

#include <vector>

class Reply;

/// The hyper technologies of one family, a card a page. It asks, sends and tells the result of what a card wants.
class HyperTechPopup : public Popup
{
public:
    explicit HyperTechPopup(const HyperFamily& family);

    /// Runs when a fresh state of the facility has been stored, after an action.
    Callback<> facilityChanged;

    void onDevelopClicked(const HyperCard::Order& order);
    void onUpgradeClicked(const HyperCard::Order& order);
    void onResetClicked(const HyperCard::Order& order);

    void bind(Binder& layout) override;

protected:
    void fill() override;
    void closed() override;

private:
    enum class Done { Nothing, Develop, Upgrade, Reset };

    int64_t knowledge() const;
    void addCards();
    void setUpPaging();
    bool turnPage(int pages);
    void onPagingSnap();
    void onLeftButtonClicked() { turnPage(-1); }
    void onRightButtonClicked() { turnPage(1); }

    void confirm(const char* question, void (HyperTechPopup::*send)());
    void showResetConfirmPopup();
    bool showResult(Done done);
    void send(const std::string& id, const std::string& script, bool withPart = false);
    void send_A04308() { send("A04308", "hyper_tech_research"); }
    void send_A04309() { send("A04309", "hyper_tech_upgrade", true); }
    void send_A04311() { send("A04311", "hyper_tech_upg_reset"); }
    void nextStep();
    void onRecvPacket(const Reply& reply);

    const HyperFamily& mFamily;
    pugi::xml_document mTechnologies;
    HyperCard::Order mPending;
    Done mDone = Done::Nothing;
    std::vector<Ref<HyperCard>> mCards;
    Ref<PriorityScrollView> mBodyScroll;
    Ref<Label> mKnowledgeHave;
    Ref<Button> mLeftButton, mRightButton;
};
