#pragma once

#include "core/Store.h"

#include <pugixml.hpp>

#include <map>
#include <set>

/// One technology tree without its looks: who follows whom, where each stands on the grid, and what is open.
class TechTree
{
public:
    enum Id { kBeam = 1, kHull = 5, kFormation = 9, kAlienWeapon = 11, kAlienDevice = 12 };
    enum Status { kOpen, kLocked, kDone };
    /// Which arrows leave a node: straight on, bent, or bent over two rows.
    struct Arrows {
        bool straight = false, bent = false, longBent = false;
        bool operator==(const Arrows&) const = default;
    };
    struct TechResearchType {
        int next1 = 0, next2 = 0, parent1 = 0, parent2 = 0;
        int column = 0, row = 0;
        Status status = kLocked;
        bool hasPosition = false; ///< an alien technology whose place the file gives
        int blueprintId = 0;      ///< the item that opens an alien technology
        pugi::xml_node node;
    };

    TechTree() = default;
    /// The document has to outlive the tree.
    TechTree(const pugi::xml_document& document, int treeId);

    /// Reads the server's "id_list" and "inventory". Nothing is ever locked again.
    void update(const JsonView& state);

    const std::map<int, TechResearchType>& table() const { return mTechTable; }
    int columnCount() const { return mColumnCount; }
    int rowCount() const { return mRowCount; }
    Arrows arrowsOf(const TechResearchType& tech) const;

private:
    TechResearchType* find(int id);
    void link();
    void place();
    void placeAliens();
    void calcCoord(int id, TechResearchType& target);
    void traversDepthFirst(int id, int depth);
    void reach(const TechResearchType& tech);
    bool isMergePoint(int id) const { return mMergePoints.contains(id); }
    bool isDone(int id);
    void openByBlueprint(int itemId);

    std::map<int, TechResearchType> mTechTable;
    std::set<int> mMergePoints;
    std::set<int> mPath; // of the walk: a link back into it is a circle
    bool mAlien = false;
    int mColumnCount = 0, mRowCount = 0, mNextRow = 0;
};
