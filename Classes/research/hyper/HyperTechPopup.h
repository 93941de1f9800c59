#pragma once

#include "bases/Popup.h"
#include "bases/PriorityScrollView.h"
#include "research/hyper/HyperCard.h"
#include "research/hyper/HyperFamily.h"

#include <vector>

struct Argument;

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

private:
    int64_t knowledge() const;
    void addCards();
    void setUpPaging();
    bool turnPage(int pages);
    void onPagingSnap();
    void onLeftButtonClicked() { turnPage(-1); }
    void onRightButtonClicked() { turnPage(1); }

    void confirm(const char* question, const HyperCard::Order& order, const std::function<void()>& confirmed);
    void showResetConfirmPopup(const HyperCard::Order& order);

    void send(const std::string& id, const std::string& script, const std::vector<Argument>& more,
              const std::function<void()>& then);
    void send_A04308(const HyperCard::Order& order);
    void send_A04309(const HyperCard::Order& order);
    void send_A04311(const HyperCard::Order& order);
    void closeWithResult(int kind, const std::string& title, const std::string& image, const std::string& name,
                         const std::string& description);
    void nextStep();
    void facilityArrived();

    const HyperFamily& mFamily;
    pugi::xml_document mTechnologies;
    std::vector<Ref<HyperCard>> mCards;
    Ref<PriorityScrollView> mBodyScroll;
    Ref<Label> mKnowledgeHave;
    Ref<Button> mLeftButton, mRightButton;
};
