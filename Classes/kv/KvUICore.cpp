/*
 * Keeps a registry of decorations by view id. Cooking a tree drops those whose node is gone,
 * brings back the ones that rested with this tree, turns the marks still in it into new
 * decorations, then adjusts them and, unless told to skip it, plays their intros. Leaving moves a
 * tree's decorations to a second map, where adjust, intro and getUI do not reach them. The static
 * calls work on one shared instance. Colours, skins, label dots and a week gauge are small helpers
 * beside the registry.
 */
#include "kv/KvUICore.h"

#include "core/OwnEmpire.h"
#include "core/Session.h"
#include "core/Store.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "kv/ButtonDecorations.h"
#include "kv/CardDecorations.h"
#include "kv/FrameDecorations.h"
#include "kv/KvUIBackground.h"
#include "kv/KvUIObserver.h"
#include "kv/KvUIProgressBar.h"
#include "kv/LabelDecorations.h"
#include "kv/ProgressStandIn.h"

namespace
{
constexpr int kFirstMark = -100;
// Stands for "not looked up yet", so white cannot serve as a cached primary colour.
constexpr Color kNotChosen{255, 255, 255};
constexpr float kWeek = 7 * 24 * 60 * 60;

template <class T> KvUIComp* make()
{
    return create<T>();
}

// A new decoration needs a row here, with a mark of -100 or lower, since parseNode passes over
// higher tags.
constexpr struct {
    int mark;
    KvUIComp* (*make)();
} kDecorations[] = {
    {-100, make<KvUICompSegBtn>},
    {-200, make<KvUICompFrame>},
    {-201, make<KvUICompFrameBottom>},
    {-203, make<KvUICompFramePopup>},
    {-204, make<KvUICompFrameResultPopup>},
    {-205, make<KvUICompFrameBottomList>},
    {-206, make<KvUICompFramePopup2>},
    {-207, make<KvUICompCardTopPopup>},
    {-208, make<KvUICompMessagePopup>},
    {-300, make<KvUICompBtn>},
    {-301, make<KvUICompMenuBtn>},
    {-302, make<KvUICompMenuBtn2>},
    {-400, make<KvUICompNavBtn>},
    {-500, make<KvUICompLabel>},
    {-700, make<KvUIProgressBar>},
    {-801, make<KvUISortButtonSide>},
    {-1000, make<KvUILabelContainer>},
    {-1001, make<KvUIResouceValue>},
    {-1100, make<KvUIHeroCard>},
    {-1101, make<KvUIHeroCardEmpty>},
    {-1102, make<KvUIFormationCard>},
    {-1200, make<KvUISpec>},
    {-1400, make<KvUIBackground>},
    {-1401, make<KvUIBackground2>},
    {-1500, make<KvUIRaceLogo>},
    {-1600, make<KvUIOperatorPic>},
    {-1700, make<KvUIObserver>},
    {-1800, make<KvUIPointStar>},
};

using Decorations = std::multimap<int, Ref<KvUIComp>>;

/// Moves those of a view that dress a tree, and forgets those whose node is gone.
void moveDecorations(int view, const Node* root, Decorations& from, Decorations& to)
{
    // Entries of one view lie side by side, so the walk ends at the first other key. The iterator
    // steps on before extract takes its entry out, because an extracted entry no longer leads to
    // the next one.
    for (auto entry = from.lower_bound(view); entry != from.end() && entry->first == view;) {
        const Node* node = entry->second->mNode;
        if (!node)
            entry = from.erase(entry);
        else if (node == root || node->isInside(root))
            to.insert(from.extract(entry++));
        else
            ++entry;
    }
}
} // namespace

Color KvUICore::PrimaryColor = kNotChosen;
Color KvUICore::NoticeColor{242, 101, 34};
Color KvUICore::UpgradeColor{244, 199, 120};

KvUICore* KvUICore::getInstance()
{
    // Made at first use and not deleted, so it outlasts other static objects at exit.
    static auto* instance = new KvUICore;
    return instance;
}

// --- The registry ---

void KvUICore::cook(int view, Node* root, bool skipIntro)
{
    getInstance()->cookView(view, root, skipIntro);
}

void KvUICore::adjust(int view)
{
    getInstance()->adjustViews(view);
}

void KvUICore::intro(int view)
{
    getInstance()->introView(view);
}

void KvUICore::leave(int view, const Node* root)
{
    moveDecorations(view, root, getInstance()->mCompMap, getInstance()->mResting);
}

void KvUICore::clear(int view)
{
    getInstance()->clearView(view);
}

KvUIComp* KvUICore::getUI(int view, const Node* parent)
{
    return getInstance()->getUIComp(view, parent);
}

KvUIComp* KvUICore::makeUIComp(int mark, Node*)
{
    for (const auto& decoration : kDecorations)
        if (decoration.mark == mark)
            return decoration.make();
    logLine("!!! NOT MATCH MARK ID - KvUIComp - %d", mark);
    return nullptr;
}

void KvUICore::parseNode(Node* node, int view)
{
    if (!node)
        return;
    // A mark dresses its parent, so a root without one is not decorated. Its tag is taken off
    // first: cooking the same tree again then finds no mark and makes no second decoration.
    if (const int mark = node->tag(); mark <= kFirstMark && node->parent()) {
        node->setTag(Node::kNoTag);
        KvUIComp* decoration = makeUIComp(mark, node->parent());
        if (!decoration)
            return;
        // Set before setNode, so that onSetNode can already tell which mark it serves. The
        // registry entry comes last, so getUI does not find the decoration during onSetNode.
        decoration->mMarkId = mark;
        decoration->setNode(node->parent(), node->position().x, node->position().y);
        mCompMap.emplace(view, decoration);
    }
    // A decoration adds to the list that is being walked.
    for (Node* child : std::vector(node->children()))
        parseNode(child, view);
}

std::vector<Ref<KvUIComp>> KvUICore::decorationsOf(int view) const
{
    // Entries with the same key keep the order in which they were added, so decorations run in
    // that order. The references keep one alive until the loop over the copy ends, even if it is
    // dropped from the registry meanwhile.
    std::vector<Ref<KvUIComp>> found;
    for (auto [entry, end] = mCompMap.equal_range(view); entry != end; ++entry)
        found.push_back(entry->second);
    return found;
}

void KvUICore::cookView(int view, Node* root, bool skipIntro)
{
    for (Decorations* all : {&mResting, &mCompMap}) // an earlier game may have left some
        std::erase_if(*all, [](const auto& entry) { return !entry.second->mNode; });
    // Rested decorations return before the parse, as their marks are gone and parsing would not
    // make them again. Adjusting comes before the intros, so these start from the final layout.
    moveDecorations(view, root, mResting, mCompMap);
    parseNode(root, view);
    adjustViews(view);
    if (!skipIntro)
        introView(view);
}

void KvUICore::adjustViews(int view)
{
    for (KvUIComp* decoration : decorationsOf(view))
        decoration->adjust();
}

void KvUICore::introView(int view)
{
    // With no decoration registered for any view, touch is left alone.
    if (mCompMap.empty())
        return;
    for (KvUIComp* decoration : decorationsOf(view))
        decoration->intro();
    waiting().disableTouchForAWhile(0.5f);
}

void KvUICore::clearView(int view)
{
    // Each decoration cleans up while it is still registered; only then are the entries erased.
    for (KvUIComp* decoration : decorationsOf(view))
        decoration->clear();
    traceLine("temp mCompMap.erase 0 %d", view);
    mCompMap.erase(view);
    traceLine("temp mCompMap.erase 1 %d", view);
}

KvUIComp* KvUICore::getUIComp(int view, const Node* parent) const
{
    // Resting decorations are not found, and a null parent finds nothing, not even a decoration
    // whose node is gone.
    for (KvUIComp* decoration : decorationsOf(view))
        if (parent && decoration->mNode == parent)
            return decoration;
    return nullptr;
}

// --- Colours and the player ---

Color KvUICore::getPrimaryColor()
{
    // Looked up once and then kept, so a change of race shows only after resetPrimaryColor.
    if (PrimaryColor == kNotChosen)
        PrimaryColor = getRaceColor(getRaceID());
    return PrimaryColor;
}

void KvUICore::resetPrimaryColor()
{
    PrimaryColor = kNotChosen;
}

Color KvUICore::getRaceColor(int race)
{
    return race == 1 ? Color{33, 38, 61} : Color{32, 42, 42};
}

Color KvUICore::getBuffColor()
{
    return {247, 148, 29};
}

int KvUICore::getLeagueGroupColorCode(int group)
{
    // Groups 1 to 4 give 1, 5 to 7 give 2, 8 to 10 give 3. Group 0 or 11 is out of range and gives
    // 4.
    if (group < 1 || group > 10)
        return 4;
    return group <= 4 ? 1 : group <= 7 ? 2 : 3;
}

int KvUICore::getRaceID()
{
    return ownRace();
}

int64_t KvUICore::getPlayerEID()
{
    return store("info.user.e_id").id();
}

bool KvUICore::IsVersionJapChn()
{
    return Session::IsVersionMirel();
}

// --- Small services ---

std::string KvUICore::loadSkin(const std::string& name, int number)
{
    // The name "btn" with number 1 leads to skin/ui_comp_btn_1, with .plist for the frames and
    // .png for the picture.
    const std::string path = format("skin/ui_comp_%s_%d", name.c_str(), number);
    frames().load(path + ".plist", path + ".png");
    return path + ".png";
}

SpriteBatch* KvUICore::createBatchNode(const std::string& name, int number)
{
    return create<SpriteBatch>(loadSkin(name, number));
}

void KvUICore::setLabelDot(Node* node, int style)
{
    if (auto* sprite = dynamic_cast<Sprite*>(node))
        sprite->setTexture(textures().load(format("img/icon/i-label-dot-%d.png", style == 2 ? 2 : 1)));
}

Node* KvUICore::CreateDummyNode(const std::string& layout, Object* owner)
{
    return readLayout(layout, owner);
}

Progress* KvUICore::autoCreateAndSetProgressGraphValue(Node* node, Progress* progress, float seconds, float)
{
    // A gauge is made only for a positive duration and a node with a sprite tagged 1; otherwise
    // null comes back. The caller has to keep the result and pass it in next time, or another
    // gauge is added on top. Half a week, 302400 seconds, gives 50 percent, and a negative
    // duration gives 0.
    if (!progress && node && seconds > 0)
        if (auto* sprite = node->childByTag<Sprite>(1))
            progress = standInFor(sprite, Progress::Kind::Radial);
    if (progress)
        progress->setPercent(std::max(seconds, 0.0f) * 100 / kWeek);
    return progress;
}
