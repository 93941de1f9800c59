#pragma once

#include "core/Server.h"
#include "core/Tags.h"
#include "engine/controls/ScrollView.h"
#include "engine/drawing/Label.h"
#include "store/exchange/ExchangeOffer.h"

/// The rules of one exchange shop, where it differs from the others.
struct ExchangeRules {
    struct Request {
        const char *id, *endpoint;
    };

    const char* file;
    const char* path;
    Request info, buy;
    const char* record; ///< where the reply to `info` is kept
    const char* cellLayout;
    const char* emptyLayout;
    const char* resultLayout;
    tags::Popup resultTag;
    // Text keys
    const char* question;
    const char* costCaption;
    const char* resultTitle;
    const char* soldOut;
    /// How much of a currency the player has, by the stored record.
    int64_t (*owned)(int currency);
    /// The answer to a purchase says which reward it was.
    bool replyNamesReward = false;
};

/// The strip of an exchange shop and all that follows a touch on it: question, request, result and the fresh list.
class ExchangeStrip : public Object
{
public:
    /// `changed`: the server has told what is left; the shop draws itself, the strip included.
    ExchangeStrip(const ExchangeRules& rules, const Callback<>& changed);

    void bind(Binder& layout) override;
    void requestInfo(const Question& question = {});
    /// Tab 0 in a shop without tabs.
    void show(int tab);
    /// No slots, only the reason.
    void showClosed(const std::string& reason);

    int64_t owned(int currency) const;
    void confirm(const ExchangeOffer& offer);

private:
    JsonView info() const;
    /// The rewards that the player has taken already.
    std::set<int> goneRewards() const;
    void requestReward(int rid);
    void showResult(int rid);
    void showReceived(const ExchangeOffer& offer);

    const ExchangeRules& mRules;
    Callback<> mChanged;
    std::vector<ExchangeOffer> mOffers;
    Ref<ScrollView> mScrollView;
    Ref<Label> mEndText;
};
