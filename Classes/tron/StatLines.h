#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "tron/TronRecord.h"

#include <string>
#include <vector>

/// One thing that a tron or exter raises, in words.
struct StatLine {
    std::string icon, name, value;
    int bonus = 0;        ///< the exter's share of the value
    bool special = false; ///< the line is the exter's own
};

/// The effect, the first options, then the exter's special. The exter's value joins the first line that it fits.
std::vector<StatLine> tronLines(const Tron& tron, const Exter& exter, size_t mostOptions = 2);
/// The exter's value, and its special when it has one.
std::vector<StatLine> exterLines(const Exter& exter);

/// The rows "mSpecNode0", ... of a layout, each with "mSpecName0" and "mSpec0"; the template "stat-line" is one. `stem`
/// stands in the place of "m".
class StatRows
{
public:
    void bind(Binder& layout, int first = 0, const std::string& stem = "m");
    /// For rows with "mSpecIcon0".
    void bindIcons(Binder& layout, int first = 0);
    /// Rows without a line are hidden; what an exter adds stands out.
    void show(const std::vector<StatLine>& lines) const;

private:
    std::vector<Ref<Node>> mRows;
    std::vector<Ref<Label>> mNames, mValues;
    std::vector<Ref<Sprite>> mIcons;
};
