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
    void onReturnFromShop();
    void onRefuseButtonClicked();

    void send(const char* request, const char* endpoint, int64_t visitor);
    void send_A16000();
    void send_A16061();
    void send_A16062();
    void send_A16062_all();
    void send_A16065();
    void onRecvPacket(const Reply& reply);
    void onRecvHeroList();
    void showKeepsakes(int mode);

    int64_t mVisitorID = -1; // the one who was looked at last

    Ref<ScrollView> mScrollView;
    Ref<Node> mMsgHero, mMsgHeroWaiting;
    Ref<Button> mRefuseButton;
};
