/*
 * Fills one row from a ranking entry, passing text and figures to the base row and setting the
 * race icon itself.
 */
#include "league/fame/VeskLeagueHOFDetailOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "league/EmpireSigns.h"

void VeskLeagueHOFDetailOne::bind(Binder& layout)
{
    RankingRow::bind(layout);
    BIND(layout, mRaceIcon);
}

void VeskLeagueHOFDetailOne::setData(const JsonView& entry)
{
    // A negative title is raised to 0 before the base row gets it.
    show({.rank = std::to_string(entry("rank").integer()),
          .name = nameOf(entry),
          .level = levelText(entry("level").integer()),
          .figures = {number_format(entry("data1").number()), number_format(entry("data2").number())},
          .title = std::max(entry("title").integer(), 0)});
    setImage(mRaceIcon, Terms::getRaceIconNanoPath(raceOf(entry)));
}
