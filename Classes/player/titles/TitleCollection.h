#pragma once

#include "core/Store.h"

#include <vector>

/// A title as the collection shows it.
struct CollectedTitle {
    int id = 0;
    bool owned = false;
    bool secret = false; ///< its group is

    /// Neither its name nor its picture is given away.
    bool isVeiled() const { return secret && !owned; }
    std::string image() const;
};

/// One for each group of titles, in the groups' order: the highest that is in the list, else the group's first.
std::vector<CollectedTitle> titleCollection(const JsonView& ownedIds);
int countTitles();
