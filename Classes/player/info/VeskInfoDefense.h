#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

/// The latest attacks of other empires on the player's.
class VeskInfoDefense : public Page
{
public:
    void bind(Binder& layout) override;

private:
    void fill() override { requestDefenseInfo(); }
    void requestDefenseInfo();
    void createList();

    Ref<ScrollView> mScroll;
    Ref<Node> mNoReports;
};
