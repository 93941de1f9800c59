#pragma once

#include "engine/scene/Node.h"

#include <array>
#include <map>
#include <string>

class Tiles;

/// A decoration: dresses and animates the parent of a layout's mark. Its parts are that node's children, known by
/// their tags; a part that is missing, or of another kind, is skipped. What it adds belongs to the node tree.
class KvUIComp : public Object
{
public:
    ~KvUIComp() override;

    /// `x` and `y` are the mark's position: two numbers to which each decoration gives its own meaning.
    void setNode(Node* node, float x, float y);
    void intro() { onIntro(); }
    void outro() { onOutro(); }
    /// Before it is dropped.
    virtual void clear() {}
    /// Lays out again, after the content has changed.
    virtual void adjust() {}
    virtual void delagateEvent(int eventId, Object* sender = nullptr) {}

    /// Covers an area with tiles of a skin's frame. Null without an area.
    static Tiles* fillWithTiles(Node* area, const std::string& skin, const std::string& frame);

    static Color getThemeColor() { return ThemeColor; }
    static inline Color ThemeColor{220, 234, 239};
    /// The main screen is on stage.
    static inline bool IsOnMainHQ = false;
    /// Lengths of the pieces that frames are drawn from; the first ten are drawn by lot.
    static constexpr std::array<int, 12> LineSizeList{30, 60, 90, 120, 240, 30, 60, 90, 120, 90, 0, 0};

    Weak<Node> mNode;
    int mMarkId = 0;
    float mParamX = 0, mParamY = 0;

protected:
    virtual void onSetNode() {}
    virtual void onSetCompColor() {}
    virtual void onIntro() {}
    virtual void onOutro() {}

    template <class T = Node> static T* partOf(const Node* node, int tag)
    {
        return node ? node->childByTag<T>(tag) : nullptr;
    }
    template <class T = Node> T* part(int tag) const { return partOf<T>(mNode, tag); }

    /// A part, ready for an intro that moves or scales it. Every cook under a view id plays all its intros again, and
    /// one that started from the middle of the last would end there: such a part first goes back to its rest.
    Node* atRest(Node* part);
    /// Gives a layer's sprite (its child 1) another picture, if the game has that file.
    static void setPicture(Node* layer, const std::string& path);
    /// Fades a tile in from nothing.
    static void fadeTileIn(Node* tile, int opacity, float delay);

private:
    struct Rest {
        Point position;
        float scaleX, scaleY;
    };
    std::map<const Node*, Rest> mRests;
};
