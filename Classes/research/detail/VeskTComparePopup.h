#pragma once

#include "bases/Popup.h"

#include <pugixml.hpp>

#include <array>

/// Up to four technologies side by side; the one the player came from is marked.
class VeskTComparePopup : public Popup
{
public:
    VeskTComparePopup() : Popup(tags::VeskTComparePopup, 804) {}
    /// `compares` of a technology's record names them.
    void setData(const pugi::xml_node& compares, int currentTechId);

    void bind(Binder& layout) override;

private:
    void onCloseClicked() { close(); }

    std::array<Ref<Node>, 4> mCompareNode;
};
