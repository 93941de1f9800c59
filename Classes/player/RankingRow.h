#pragma once

#include "engine/drawing/Label.h"
#include "engine/scene/Layer.h"
#include "player/VeskTitleIconSmall.h"

#include <optional>
#include <string>
#include <vector>

/// One place of a ranking, in the words that its row shows.
struct RankingEntry {
    std::string rank, name, level;
    std::vector<std::string> figures;
    int title = 0;
    int race = 0;                 ///< for the title's name; 0 is the viewing player's
    std::optional<bool> own = {}; ///< most replies name nobody's id: then the name tells
};

/// A row of any ranking, as the layout template "ranking-row" lays it out. Each ranking's row class gives the names of
/// its labels; an empty name is a column that it doesn't have.
class RankingRow : public Layer
{
public:
    void show(const RankingEntry& entry);
    void bind(Binder& layout) override;

protected:
    struct Names {
        std::string rank = "mRank", name = "mName", level = "mLevel";
        std::vector<std::string> figures{"mPoint"};
    };
    explicit RankingRow(Names names) : mNames(std::move(names)) {}

    Ref<VeskTitleIconSmall> mTitleIconSmall;

private:
    Names mNames;
    Ref<Label> mRank, mName, mLevel;
    std::vector<Ref<Label>> mFigures;
    Ref<Node> mMyBack;
};
