/*
 * A page that lists visitors in a scroll view, shows one by position, and sends requests that name
 * a visitor by a 64-bit number.
 */
#pragma once

#include "engine/controls/ScrollView.h"
#include "hero/HeroPage.h"

/// The heroes who are visiting, the newest first, to be hired or sent off.
class VeskHeroWaiting : public HeroPage
{
public:
    void bind(Binder& layout) override;
    void onExit() override;

private:
    void fill() override;
    void updateData();
    void showVisitor(int position);
    void onRefuseButtonClicked();

    void send(const char* request, const char* page, int64_t visitor, const ReplyHandler& done);
    // The visitor is passed in beside the reply, so the handler need not rely on whoever is shown
    // by then.
    void onRefused(const Reply& reply, int64_t visitor);
    void tellDecided(int64_t visitor);
    void hired(const JsonView& hero);
    void send_A16000();
    void send_A16061(int64_t visitor);
    void send_A16062(int64_t visitor);
    void send_A16065(int64_t visitor);
    void showHeroList();
    void showKeepsakes(int mode);

    Ref<ScrollView> mScrollView;
    Ref<Node> mMsgHero, mMsgHeroWaiting;
    Ref<Button> mRefuseButton;
};
