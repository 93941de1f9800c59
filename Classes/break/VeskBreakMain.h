#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

#include <pugixml.hpp>

class Reply;

/// The breaks, side by side.
class VeskBreakMain : public Page
{
public:
    VeskBreakMain();

    void onBreakSelected(int breakId);
    void bind(Binder& layout) override;

private:
    void fill() override;
    void onRecvPacket(const Reply& reply);

    pugi::xml_document mBreaks;
    int mBreakId = 0;
    Ref<ScrollView> mScrollView;
};
