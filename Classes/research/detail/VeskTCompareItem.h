#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

#include <pugixml.hpp>

#include <array>

/// One figure of a technology: a row of pips, a bar to either side of the middle, or a text. A tap explains it.
class VeskTCompareItem : public Node
{
public:
    using Rows = std::array<Ref<VeskTCompareItem>, 7>;
    /// One row for each `tagdata`; the rest are left empty.
    static void fillRows(const Rows& rows, const pugi::xml_node& tagdatas);

    void setData(const pugi::xml_node& tagdata);
    void setModeEmpty();

    void bind(Binder& layout) override;

private:
    void showGrade(int value);
    void showBar(int value);
    void onTipButtonClicked();

    std::string mTipTitle, mTipText;
    Ref<Label> mName, mValue, mNum;
    Ref<Node> mGradeNode, mBarNode, mBarLeft, mBarRight, mEmptyBg;
    Ref<Button> mTipButton;
};
