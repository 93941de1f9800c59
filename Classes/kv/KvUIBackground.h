#pragma once

#include "kv/KvUIComp.h"
#include "kv/Tiles.h"

/// The headquarters of the player's race, in four layers that zoom in and follow the main screen's scrolling:
/// 1 space, 2 headquarters, 3 commander, 5 front, each with its picture as child 1; 4 is an area for tinted tiles.
/// With the mark's y 1 only the tiles show, at once when its x is 1 as well.
class KvUIBackground : public KvUIComp
{
public:
    /// Has the pictures ready before the hub opens, one after the other.
    static void prepare();
    void adjust() override;
    virtual void setViewScroll(float x, float y);
    virtual void enableCommander(bool on);
    virtual void createTiles(Node* area, const std::string& frame);

    static inline float ZooomSpeed = 3;
    static inline float ZooomLevelFront = 1, ZooomLevelCommaner = 1, ZooomLevelHQ = 1, ZooomLevelSpace = 1.1f;

protected:
    void onSetNode() override;
    void onIntro() override;
    void createTintedTiles(Node* area, const std::string& frame, Color tint);

private:
    void zoomIn();
    void showTilesOnly();

    Weak<Node> mSpace, mHeadquarters, mCommander, mFront;
    Weak<Tiles> mTiles;
};

/// The same with grey tiles.
class KvUIBackground2 : public KvUIBackground
{
public:
    void createTiles(Node* area, const std::string& frame) override { createTintedTiles(area, frame, {30, 30, 30}); }
};
