/*
 * Turns the records of one technology tree into linked nodes on a grid, and later works out which
 * are open or done. The constructor keeps a fixed order: collect the records, link parents and
 * children, give out places, then turn the greatest column and row into counts. Placement needs
 * the links and merge points that link() leaves, and update() opens ordinary technologies by the
 * same parents.
 */
#include "research/tree/TechTree.h"

#include "data/DataText.h"

#include <algorithm>

TechTree::TechTree(const pugi::xml_document& document, int treeId) : mAlien(treeId >= kAlienWeapon)
{
    const std::string wanted = std::to_string(treeId);
    for (const pugi::xml_node record : document.child("blackmarketdata").children("iteminfo")) {
        if (wanted != record.child_value("show"))
            continue;
        TechResearchType tech{.next1 = numberOf(record, "next1"), .next2 = numberOf(record, "next2"), .node = record};
        if (mAlien) {
            tech.column = numberOf(record, "pos_x");
            tech.row = numberOf(record, "pos_y");
            // A place of 0, 0 counts as none given.
            tech.hasPosition = tech.column || tech.row;
            tech.blueprintId = numberOf(record, "itemrequired");
        }
        mTechTable[numberOf(record, "ID")] = tech;
    }
    link();
    if (mAlien)
        placeAliens();
    else
        place();
    // Up to here these hold the greatest index: columns 0 to 4 make a count of 5.
    ++mColumnCount;
    ++mRowCount;
}

TechTree::TechResearchType* TechTree::find(int id)
{
    const auto found = mTechTable.find(id);
    return id == 0 || found == mTechTable.end() ? nullptr : &found->second;
}

// --- Links and places ---

void TechTree::link()
{
    // True when the child has a parent already: two lines of technologies merge there.
    const auto follow = [this](int parent, int id) {
        TechResearchType* child = find(id);
        if (!child)
            return false;
        if (!child->parent1) {
            child->parent1 = parent;
            return false;
        }
        child->parent2 = parent;
        mMergePoints.insert(id);
        return true;
    };
    // If 3 and 7 both name 9 as next1, 3 becomes its parent1. At 7 the merge is found, and 3 is
    // rewritten to reach 9 by next2: straight on from 7, bent from 3.
    for (auto& [id, tech] : mTechTable) {
        const int next = tech.next1;
        if (!follow(id, next)) {
            follow(id, tech.next2);
            continue;
        }
        // The merge stands in the row of its second parent, so the first one's arrow bends.
        TechResearchType& first = *find(find(next)->parent1);
        first.next2 = next;
        first.next1 = 0;
    }
}

void TechTree::place()
{
    for (auto& [id, tech] : mTechTable) {
        calcCoord(id, tech);
        reach(tech);
    }
    if (!mTechTable.empty())
        traversDepthFirst(mTechTable.begin()->first, 0);
}

void TechTree::placeAliens()
{
    for (auto& [id, tech] : mTechTable) {
        if (!tech.parent1 && !tech.parent2 && !tech.hasPosition) {
            traversDepthFirst(id, 0);
            ++mNextRow;
        }
        reach(tech);
    }
}

void TechTree::calcCoord(int id, TechResearchType& target)
{
    std::set<int> passed{id};
    // Climbs by parent1 alone, adding a column for each ancestor that links back. The set of
    // passed ids ends the climb if the links form a circle.
    for (int from = id, current = target.parent1; find(current) && passed.insert(current).second;) {
        const TechResearchType& parent = *find(current);
        if (parent.next1 == from || parent.next2 == from)
            ++target.column;
        if (parent.next1 != from && parent.next2 == from)
            ++target.row;
        from = current;
        current = parent.parent1;
    }
}

void TechTree::traversDepthFirst(int id, int depth)
{
    TechResearchType* tech = find(id);
    // Bars only the nodes on the current path, not all that were visited, so a merge point is
    // walked again from its second parent and takes the row of that walk.
    if (!tech || !mPath.insert(id).second)
        return;
    tech->row = mNextRow;
    if (mAlien)
        tech->column = depth;
    reach(*tech);
    traversDepthFirst(tech->next1, depth + 1);
    // next1 keeps the row, while next2 starts a new one below all that the first branch used. A
    // merge point uses up no row here: the counter is put back after its branch.
    if (isMergePoint(tech->next2)) {
        const int row = mNextRow;
        traversDepthFirst(tech->next2, depth + 1);
        mNextRow = row;
    } else if (tech->next2) {
        ++mNextRow;
        traversDepthFirst(tech->next2, depth + 1);
    }
    mPath.erase(id);
}

void TechTree::reach(const TechResearchType& tech)
{
    mColumnCount = std::max(mColumnCount, tech.column);
    mRowCount = std::max(mRowCount, tech.row);
}

TechTree::Arrows TechTree::arrowsOf(const TechResearchType& tech) const
{
    const auto second = mTechTable.find(tech.next2);
    // From row 1 to row 3 the arrow is long; any other distance leaves it merely bent.
    const bool isLong = tech.next2 && second != mTechTable.end() && second->second.row == tech.row + 2;
    return {tech.next1 != 0, tech.next2 && !isLong, isLong};
}

// --- States ---

void TechTree::update(const JsonView& state)
{
    // Has to come first, because the opening of ordinary technologies below asks which parents are
    // done. One finished parent of a merge is enough.
    for (const JsonView id : state("id_list"))
        if (TechResearchType* tech = find(id.integer()))
            tech->status = kDone;
    if (mAlien) {
        // Ids below 1 are skipped, as a technology without a blueprint has the blueprint id 0.
        for (const JsonView item : state("inventory"))
            if (item("number").number() >= 1 && item("id").integer() >= 1)
                openByBlueprint(item("id").integer());
        return;
    }
    for (auto& [id, tech] : mTechTable)
        if (tech.status != kDone && (!tech.parent1 || isDone(tech.parent1) || isDone(tech.parent2)))
            tech.status = kOpen;
}

bool TechTree::isDone(int id)
{
    const TechResearchType* tech = find(id);
    return tech && tech->status == kDone;
}

void TechTree::openByBlueprint(int itemId)
{
    for (auto& [id, tech] : mTechTable) {
        if (tech.blueprintId != itemId)
            continue;
        if (tech.status != kDone)
            tech.status = kOpen;
        return;
    }
}
