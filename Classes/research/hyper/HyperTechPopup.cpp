/*
 * Shows one family's technologies as a row of cards, a page each, and carries out what a card asks
 * for. Cards are built from the family's entries in the data file, joined by ID with the server's
 * list in C04307. Developing and upgrading go through a confirmation to send(); a reset first asks
 * for its price and return, which its own popup then shows. The three orders meet in send(), which
 * adds the family's mode and arranges the result message and the facility's redraw. Pages count
 * from 0 here, while the scroll view holds them as 0, -1, -2.
 */
#include "research/hyper/HyperTechPopup.h"

#include "bases/PopupOrder.h"
#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/Popups.h"
#include "core/StoreWriting.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "research/ResearchRecord.h"
#include "research/ResearchRequests.h"
#include "research/hyper/VeskHResearchResetPopup.h"

namespace
{
constexpr int kView = 4210, kResetResult = 138;
constexpr float kTintSeconds = 0.5f, kTurnSeconds = 0.15f;
constexpr Color kCurrentPage{255, 255, 255}, kOtherPage{64, 64, 64};

// The text for `result` serves as both title and effect; image and name come from the card's
// order.
Deed advanced(const HyperCard::Order& order, int kind, const char* result)
{
    const std::string title = term(result);
    return {.kind = kind, .title = title, .image = order.image, .name = order.name, .effect = title};
}
} // namespace

HyperTechPopup::HyperTechPopup(const HyperFamily& family) : Popup(family.tag, kView), mFamily(family)
{
    // The cards keep nodes that point into this document, so it must stay loaded and unchanged as
    // long as they are in use.
    loadXmlDoc(mTechnologies, "vqdata_hyper_tech.xml");
}

void HyperTechPopup::bind(Binder& layout)
{
    BIND(layout, mBodyScroll, mKnowledgeHave, mLeftButton, mRightButton);
    layout.button("onLeftButtonClicked", this, &HyperTechPopup::onLeftButtonClicked);
    layout.button("onRightButtonClicked", this, &HyperTechPopup::onRightButtonClicked);
    layout.button("onCloseButtonClicked", this, &HyperTechPopup::close);
}

int64_t HyperTechPopup::knowledge() const
{
    // Modes count from 1 and the kinds of knowledge from 0: mode 3, the devices, reads kind 2.
    return knowledgeIn(store("C04307"), mFamily.mode - 1);
}

// --- Pages ---

void HyperTechPopup::fill()
{
    setText(mKnowledgeHave, number_format(knowledge()));
    // A later fill refreshes just the amount, so the cards and the page in view stay as they are.
    if (!mCards.empty())
        return;
    // The order matters: paging takes its size and range from the cards, and the snap sets the
    // tints and arrows, which no turn has done yet.
    addCards();
    setUpPaging();
    onPagingSnap();
}

void HyperTechPopup::addCards()
{
    const Size view = mBodyScroll->viewSize();
    for (const pugi::xml_node tech : mTechnologies.child("blackmarketdata").children("iteminfo")) {
        if (numberOf(tech, "type") != mFamily.type)
            continue;
        auto* card = readLayout<HyperCard>(std::string("ccb/research/") + mFamily.card);
        // A card that can't be read leaves no gap, since positions count the cards made so far and
        // not the entries.
        if (!card)
            continue;
        card->setData(tech, entryWithId(store("C04307.hyper_tech_list"), numberOf(tech, "ID")), this);
        const float width = card->contentSize().width;
        // The first card is centred and the others follow edge to edge, which needs cards of equal
        // width. In a view 640 wide, cards of 600 stand at 20, 620 and 1220.
        card->setPosition(std::trunc((view.width - width) / 2) + width * mCards.size(), 0);
        mBodyScroll->addChild(card);
        mCards.push_back(card);
    }
}

void HyperTechPopup::setUpPaging()
{
    PriorityScrollView& pager = *mBodyScroll;
    const Size view = pager.viewSize();
    const int pages = static_cast<int>(mCards.size());
    pager.mbPaging = true;
    pager.mPageSize = pages ? mCards.back()->contentSize() : Size();
    pager.mLowestPage = -pages;
    pager.mPageTarget = this;
    pager.mPageSnapCallback = [this] { onPagingSnap(); };
    pager.mPrevPageCallback = [this] { return turnPage(-1); };
    pager.mNextPageCallback = [this] { return turnPage(1); };
    // One view plus a page for each further card: 640 and three cards of 600 make 1840, so the
    // last card can be centred too. Without cards the view's own width remains.
    pager.setContentSize({view.width + pager.mPageSize.width * std::max(pages - 1, 0), view.height});
    pager.setOffset({});
}

bool HyperTechPopup::turnPage(int pages)
{
    // The current page is stored negated, so subtracting it adds: on page 1, held as -1, a turn of
    // 1 gives 2. A turn past either end changes nothing and returns false.
    const int page = pages - mBodyScroll->mCurrentPage;
    if (page < 0 || page >= std::ssize(mCards))
        return false;
    // Must be set before the snap, which reads it to choose the bright card and the arrows.
    mBodyScroll->mCurrentPage = -page;
    onPagingSnap();
    mBodyScroll->setOffset({-page * mBodyScroll->mPageSize.width, 0}, kTurnSeconds);
    return true;
}

void HyperTechPopup::onPagingSnap()
{
    const int page = -mBodyScroll->mCurrentPage;
    for (int i = 0; i < std::ssize(mCards); ++i) {
        // Quick turns would otherwise leave an earlier tint running against the new one.
        mCards[i]->stopAllActions();
        mCards[i]->run(act::tintTo(kTintSeconds, i == page ? kCurrentPage : kOtherPage));
    }
    setEnabled(mLeftButton, page > 0);
    setEnabled(mRightButton, page + 1 < std::ssize(mCards));
}

// --- What the cards want ---

void HyperTechPopup::onDevelopClicked(const HyperCard::Order& order)
{
    // The order is copied into the callback, as the player answers after this call has returned.
    confirm("popup_hyper_develop", order, [this, order] { send_A04308(order); });
}

void HyperTechPopup::onUpgradeClicked(const HyperCard::Order& order)
{
    confirm("popup_hyper_upgrade", order, [this, order] { send_A04309(order); });
}

void HyperTechPopup::onResetClicked(const HyperCard::Order& order)
{
    // The price and the return are the server's to tell, so the popup opens from the answer and
    // not at the click.
    ask("A04310", "/_content/hyper_tech_upg_reset_info.php", {{"mode", mFamily.mode}, {"item_id", order.id}},
        {this, [this, order] { showResetConfirmPopup(order); }});
}

void HyperTechPopup::confirm(const char* body, const HyperCard::Order& order, const std::function<void()>& confirmed)
{
    const int item = order.costItem;
    commonPopup2({.body = replaceString(term(body), "{{name}}", order.name),
                  .button0 = term("button_ok"),
                  .costText = term("cost"),
                  .costs = {{DataItem::getItemPath(item), DataItem::getNameById(item), order.cost, knowledge()}},
                  .onButton0 = {this, confirmed}});
}

void HyperTechPopup::showResetConfirmPopup(const HyperCard::Order& order)
{
    auto* popup = readLayout<VeskHResearchResetPopup>("ccb/research/VeskHResearchResetPopup");
    if (!popup)
        return;
    popup->setBodyTitle(replaceString(term("popup_hyper_reset"), "{{name}}", order.name));
    const UpgradeReset reset(store("C04310"));
    popup->setCost(reset.price);
    popup->setRetrieval(mFamily.knowledgeItem, reset.knowledge);
    popup->setFromTo(order.nextLevel, 0);
    popup->setButton0KCallback({this, [this, order] { send_A04311(order); }});
    popups().addModalPopup(popup);
}

// --- The server, and what follows ---

void HyperTechPopup::send(const std::string& request, const std::string& page, std::vector<Argument> arguments,
                          const std::function<Deed()>& result)
{
    const auto tell = [this, result] {
        Deed deed = result();
        // The callback is copied, so that the redraw doesn't depend on this popup still being
        // there.
        deed.then = {facilityChanged.target(), [redraw = facilityChanged] { requestFacility(redraw); }};
        announce(deed);
    };
    // The balance is taken now, before the order goes out; a different one in the facility's state
    // is the sign that it went through. Developing and upgrading spend knowledge, a reset returns
    // it.
    const auto isDone = [kind = mFamily.mode - 1, before = knowledge()] { return facility::knowledge(kind) != before; };
    arguments.insert(arguments.begin(), {"mode", mFamily.mode});
    order(request, page, arguments, thenClose(this, requestFacility, facilityChanged, isDone, {this, tell}));
}

void HyperTechPopup::send_A04308(const HyperCard::Order& order)
{
    send("A04308", "/_content/hyper_tech_research.php", {{"item_id", order.id}},
         [this, order] { return advanced(order, mFamily.developResult, "result_hyper_develop"); });
}

void HyperTechPopup::send_A04309(const HyperCard::Order& order)
{
    send("A04309", "/_content/hyper_tech_upgrade.php", {{"item_id", order.id}, {"u_id", order.upgradeCode}},
         [this, order] { return advanced(order, mFamily.upgradeResult, "result_hyper_upgrade"); });
}

void HyperTechPopup::send_A04311(const HyperCard::Order& order)
{
    putStore("C04311", store("C04310").json()); // what was promised, should the answer get lost
    // The amount is read when the result is told, not when the order is sent, so it is whatever
    // C04311 holds by then.
    send("A04311", "/_content/hyper_tech_upg_reset.php", {{"item_id", order.id}}, [this] {
        const int item = mFamily.knowledgeItem;
        return Deed{.kind = kResetResult,
                    .title = term("result_hyper_reset"),
                    .image = DataItem::getItemPath(item),
                    .name =
                        DataItem::getNameById(item) + " +" + number_format(UpgradeReset(store("C04311")).knowledge)};
    });
}
