#pragma once

#include "data/DataText.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <vector>

/// One stage of the map, with its stars and the way to the next.
class VeskBreakStage : public Node
{
public:
    void setStageXmlNode(const pugi::xml_node& record);
    void setStarNum(int stars);
    int starNum() const { return mStars; }
    void setOpen(bool open);
    bool isOpen() const { return mOpen; }
    void setLinkVisible(bool visible);

    /// Lights the stars up to this number one after the other, then tells `onStarsShown`.
    void reserveStarNum(int stars);
    /// Lifts the cover, then tells `onOpened`.
    void playOpen() { runTimeline("open"); }

    Callback<> onClicked, onStarsShown, onOpened;

    void bind(Binder& layout) override;
    void timelineEnded(const std::string& name) override;

private:
    void showNextStar();
    void onStageButtonClicked() { onClicked(); }

    int mStars = 0, mReservedStars = 0;
    bool mOpen = false;
    Ref<Button> mStageButton;
    Ref<Node> mCloseNode, mLink;
    Ref<Label> mName;
    Ref<Sprite> mImage;
    std::vector<Ref<Node>> mStar;
};
