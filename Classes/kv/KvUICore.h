#pragma once

#include "engine/drawing/SpriteBatch.h"
#include "engine/scene/Node.h"
#include "kv/KvUIComp.h"

#include <map>
#include <string>
#include <vector>

class Progress;

/// Turns the marks of a laid-out screen (tags from -100 down) into decorations, and keeps them by the screen's view id.
class KvUICore
{
public:
    virtual ~KvUICore() = default;
    static KvUICore* getInstance();

    /// Decorates a laid-out tree and plays the opening animations.
    static void cook(int view, Node* root, bool skipIntro = false);
    /// Lays the view's decorations out again, after its content has changed.
    static void adjust(int view);
    static void intro(int view);
    /// For a tree that leaves the stage: its decorations rest until it is cooked again, and go with it. Others that
    /// share the view id keep theirs.
    static void leave(int view, const Node* root);
    /// Drops all of the view's decorations for good, whoever they belong to.
    static void clear(int view);
    /// The first decoration of the view that draws into `parent`.
    static KvUIComp* getUI(int view, const Node* parent);
    template <class T> static T* getUI(int view, const Node* parent) { return dynamic_cast<T*>(getUI(view, parent)); }

    static Color PrimaryColor, NoticeColor, UpgradeColor;
    static Color getPrimaryColor();
    static void resetPrimaryColor();
    static Color getRaceColor(int race);
    static Color getBuffColor();
    static int getLeagueGroupColorCode(int group);
    static int getRaceID();
    static int64_t getPlayerEID();
    static bool IsVersionJapChn();
    static int getUniqNum() { return 0; }

    /// Makes the frames of a skin known, and says where its picture is.
    static std::string loadSkin(const std::string& name, int number);
    static SpriteBatch* createBatchNode(const std::string& name, int number);
    static void setLabelDot(Node* node, int style);
    static Node* CreateDummyNode(const std::string& layout, Object* owner);
    /// A duration as a share of one week.
    static Progress* autoCreateAndSetProgressGraphValue(Node* node, Progress* progress, float seconds,
                                                        float unused = 0);

    /// Null for a mark that no decoration has.
    KvUIComp* makeUIComp(int mark, Node* parent);
    void parseNode(Node* node, int view);

private:
    void cookView(int view, Node* root, bool skipIntro);
    void adjustViews(int view);
    void introView(int view);
    void clearView(int view);
    KvUIComp* getUIComp(int view, const Node* parent) const;
    /// A copy, since what a decoration does may lead to another cook or clear.
    std::vector<Ref<KvUIComp>> decorationsOf(int view) const;

    std::multimap<int, Ref<KvUIComp>> mCompMap, mResting;
};
