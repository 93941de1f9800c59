#include "league/fame/VeskLeagueHOFDetailOne.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "league/EmpireSigns.h"

void VeskLeagueHOFDetailOne::setData(const JsonView& entry)
{
    show({.rank = std::to_string(entry("rank").integer()),
          .name = nameOf(entry),
          .level = levelText(entry("level").integer()),
          .figures = {number_format(entry("data1").number()), number_format(entry("data2").number())},
          .title = std::max(entry("title").integer(), 0),
          .race = raceOf(entry)});
}
