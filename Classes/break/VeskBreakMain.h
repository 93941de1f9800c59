/*
 * Lists break records from its own XML document and asks for the state of a chosen one.
 */
#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

#include <pugixml.hpp>

/// The breaks, side by side.
class VeskBreakMain : public Page
{
public:
    VeskBreakMain();

    void onBreakSelected(int breakId);
    void bind(Binder& layout) override;

private:
    void fill() override;

    pugi::xml_document mBreaks;
    Ref<ScrollView> mScrollView;
};
