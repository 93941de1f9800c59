#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <pugixml.hpp>

/// One grade of the league: a column of the chart, or its badge alone. A tap tells what it pays.
class VeskLeagueGradeOne : public Node
{
public:
    /// Gives the entry's grade.
    int setXmlNode(const pugi::xml_node& entry);
    /// As the chart's column that begins at `left`: the further right, the lower its bar.
    void enableGradeChartView(float left);
    void enableFocusIconView() { mFocusIconView = true; }
    /// The badge alone, of the grade that the empire plays in.
    void showOwnGrade();
    /// The line before the first grade of a colour.
    void showDivView();
    /// Marks it as the player's.
    void setCheck(bool marked);
    void updateData();

    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void animateCheckd();
    void onLeagueGradeButtonClicked();

    pugi::xml_node mEntry;
    int mGrade = 1;
    bool mFocusIconView = false, mCheckAnimated = false;
    Ref<Sprite> mImg, mImgBG;
    Ref<Label> mName, mNo;
    Ref<Node> mDecoContainer, mCheckIconContainer, mCheckIcon, mCheckLabel, mCheckContainer, mGroupDiv, mGroupColorRef;
};
