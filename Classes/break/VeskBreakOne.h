#pragma once

#include "data/DataText.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

/// One break of the list, locked below its level.
class VeskBreakOne : public Node
{
public:
    void setBreakXmlNodeAndUpdateData(const pugi::xml_node& record);
    /// Told the break's id.
    Callback<int> onSelected;

    void bind(Binder& layout) override;

private:
    void onBreakOneButtonClicked() { onSelected(mBreakId); }
    /// The breaks have no ranking; the layout keeps its button out of sight.
    void onRankingButtonClicked() {}

    int mBreakId = 0;
    Ref<Button> mBreakOneButton;
    Ref<Node> mCloseNode;
    Ref<Label> mBreakName, mBreakLimit;
    Ref<Sprite> mBreakImg;
};
