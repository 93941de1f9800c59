#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

class Reply;

/// The latest attacks of other empires on the player's.
class VeskInfoDefense : public Page
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override { requestDefenseInfo(); }
    void requestDefenseInfo();
    void onRecvPacket(const Reply& reply);
    void createList();

    Ref<ScrollView> mScroll;
    Ref<Node> mNoReports;
};
