#pragma once

#include "bases/Page.h"
#include "engine/controls/ScrollView.h"

#include <pugixml.hpp>

/// Every star system as a card, built or not.
class VeskSystemOwn : public Page
{
public:
    bool init() override;
    void bind(Binder& layout) override;

private:
    void fill() override { updateSystemListData(); }
    void updateSystemListData();
    void showSystemInfoPopup(int systemId);
    void send_A13001();

    pugi::xml_document mSystems;
    Ref<ScrollView> mScrollView;
};
