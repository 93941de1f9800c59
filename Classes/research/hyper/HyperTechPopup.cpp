#include "research/hyper/HyperTechPopup.h"

#include "core/Dialogs.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/Reply.h"
#include "core/SharedPopups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"
#include "popups/VeskActionPopup.h"
#include "research/ResearchRequests.h"
#include "research/hyper/VeskHResearchResetPopup.h"

namespace
{
constexpr int kView = 4210, kResetResult = 138;
constexpr float kTintSeconds = 0.5f, kTurnSeconds = 0.15f;
constexpr Color kCurrentPage{255, 255, 255}, kOtherPage{64, 64, 64};
} // namespace

HyperTechPopup::HyperTechPopup(const HyperFamily& family) : Popup(family.tag, kView), mFamily(family)
{
    loadXmlDoc(mTechnologies, "vqdata_hyper_tech.xml");
}

void HyperTechPopup::bind(Binder& layout)
{
    layout.member("mBodyScroll", mBodyScroll);
    layout.member("mKnowledgeHave", mKnowledgeHave);
    layout.member("mLeftButton", mLeftButton);
    layout.member("mRightButton", mRightButton);
    layout.button("onLeftButtonClicked", this, &HyperTechPopup::onLeftButtonClicked);
    layout.button("onRightButtonClicked", this, &HyperTechPopup::onRightButtonClicked);
    layout.button("onCloseButtonClicked", this, &HyperTechPopup::close);
}

int64_t HyperTechPopup::knowledge() const
{
    return store("C04307")(mFamily.knowledgeKey).number();
}

// --- Pages ---

void HyperTechPopup::fill()
{
    setText(mKnowledgeHave, number_format(knowledge()));
    if (!mBodyScroll || !mCards.empty())
        return;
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
        if (!card)
            continue;
        card->setData(tech, entryWithId(store("C04307.hyper_tech_list"), numberOf(tech, "ID")), this);
        const float width = card->contentSize().width;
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
    pager.setContentSize({view.width + pager.mPageSize.width * std::max(pages - 1, 0), view.height});
    pager.setOffset({});
}

bool HyperTechPopup::turnPage(int pages)
{
    const int page = pages - (mBodyScroll ? mBodyScroll->mCurrentPage : 0);
    if (page < 0 || page >= std::ssize(mCards))
        return false;
    mBodyScroll->mCurrentPage = -page;
    onPagingSnap();
    mBodyScroll->setOffset({-page * mBodyScroll->mPageSize.width, 0}, kTurnSeconds);
    return true;
}

void HyperTechPopup::onPagingSnap()
{
    const int page = -mBodyScroll->mCurrentPage;
    for (int i = 0; i < std::ssize(mCards); ++i) {
        mCards[i]->stopAllActions();
        mCards[i]->run(act::tintTo(kTintSeconds, i == page ? kCurrentPage : kOtherPage));
    }
    setEnabled(mLeftButton, page > 0);
    setEnabled(mRightButton, page + 1 < std::ssize(mCards));
}

// --- What the cards want ---

void HyperTechPopup::onDevelopClicked(const HyperCard::Order& order)
{
    mPending = order;
    confirm("popup_hyper_develop", &HyperTechPopup::send_A04308);
}

void HyperTechPopup::onUpgradeClicked(const HyperCard::Order& order)
{
    mPending = order;
    confirm("popup_hyper_upgrade", &HyperTechPopup::send_A04309);
}

void HyperTechPopup::onResetClicked(const HyperCard::Order& order)
{
    mPending = order;
    send("A04310", "hyper_tech_upg_reset_info");
}

void HyperTechPopup::confirm(const char* question, void (HyperTechPopup::*send)())
{
    const int item = mPending.costItem;
    commonPopup2({.body = replaceString(term(question), "{{name}}", mPending.name),
                  .button0 = term("button_ok"),
                  .costText = term("cost"),
                  .costs = {{DataItem::getItemPath(item), DataItem::getNameById(item), mPending.cost, knowledge()}},
                  .onButton0 = {this, send}});
}

void HyperTechPopup::showResetConfirmPopup()
{
    auto* popup = readLayout<VeskHResearchResetPopup>("ccb/research/VeskHResearchResetPopup");
    if (!popup)
        return;
    popup->setBodyTitle(replaceString(term("popup_hyper_reset"), "{{name}}", mPending.name));
    popup->setCost(store("C04310.step").number());
    popup->setRetrieval(mFamily.knowledgeItem, store("C04310.step3").number());
    popup->setFromTo(mPending.nextLevel, 0);
    popup->setButton0KCallback({this, &HyperTechPopup::send_A04311});
    popups().addModalPopup(popup);
}

// --- The server, and what follows ---

void HyperTechPopup::send(const std::string& id, const std::string& script, bool withPart)
{
    std::vector<Argument> arguments{{"mode", mFamily.mode}, {"item_id", mPending.id}};
    if (withPart)
        arguments.emplace_back("u_id", mPending.upgradeCode);
    HttpGet::getInstance()->send(id, gameAddress("/_content/" + script + ".php", arguments), this,
                                 &HyperTechPopup::onRecvPacket);
}

void HyperTechPopup::onRecvPacket(const Reply& reply)
{
    if (reply.is("C04310")) {
        reply.keep();
        showResetConfirmPopup();
    } else if (reply.is("C04301")) {
        reply.keep();
        facilityChanged();
        news().showLevelupColonyPopup();
    } else if (reply.is("C04308") || reply.is("C04309") || reply.is("C04311")) {
        reply.keep();
        mDone = reply.is("C04308") ? Done::Develop : reply.is("C04309") ? Done::Upgrade : Done::Reset;
        close();
    }
}

void HyperTechPopup::closed()
{
    if (mDone == Done::Nothing)
        return;
    news().setPostProcessCallback({this, &HyperTechPopup::nextStep});
    if (!showResult(std::exchange(mDone, Done::Nothing)))
        news().showLevelupColonyPopup();
}

bool HyperTechPopup::showResult(Done done)
{
    const bool isNew = done == Done::Develop;
    VeskActionPopup* result = sharedPopups().showActionPopup(done == Done::Reset ? kResetResult
                                                             : isNew             ? mFamily.developResult
                                                                                 : mFamily.upgradeResult);
    if (!result)
        return false;
    if (done == Done::Reset) {
        const int item = mFamily.knowledgeItem;
        result->setActionTitle(term("result_hyper_reset"));
        result->setActionData(DataItem::getItemPath(item),
                              DataItem::getNameById(item) + " +" + number_format(store("C04311.step3").number()));
        return true;
    }
    const std::string title = term(isNew ? "result_hyper_develop" : "result_hyper_upgrade");
    result->setActionTitle(title);
    result->setActionData(mPending.image, mPending.name, title);
    return true;
}

void HyperTechPopup::nextStep()
{
    requestFacility({this, &HyperTechPopup::onRecvPacket});
}
