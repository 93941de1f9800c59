#pragma once

#include "bases/Popup.h"
#include "bases/PriorityScrollView.h"
#include "core/Server.h"
#include "popups/VeskActionPopup.h"
#include "research/hyper/HyperCard.h"
#include "research/hyper/HyperFamily.h"

#include <vector>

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

    void confirm(const char* body, const HyperCard::Order& order, const std::function<void()>& confirmed);
    void showResetConfirmPopup(const HyperCard::Order& order);

    /// Sends an order, closes the popup and tells the result.
    void send(const std::string& request, const std::string& page, std::vector<Argument> arguments,
              const std::function<Deed()>& result);
    void send_A04308(const HyperCard::Order& order);
    void send_A04309(const HyperCard::Order& order);
    void send_A04311(const HyperCard::Order& order);

    const HyperFamily& mFamily;
    pugi::xml_document mTechnologies;
    std::vector<Ref<HyperCard>> mCards;
    Ref<PriorityScrollView> mBodyScroll;
    Ref<Label> mKnowledgeHave;
    Ref<Button> mLeftButton, mRightButton;
};
