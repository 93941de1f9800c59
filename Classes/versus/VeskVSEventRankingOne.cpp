/*
 * Turns one entry of a ranking reply into the texts of a RankingRow and hands on the empire's id
 * when the name is pressed. Before setData the id is 0, and a press then does nothing.
 */
#include "versus/VeskVSEventRankingOne.h"

#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "engine/layouts/Layout.h"
#include "versus/VersusEvent.h"

void VeskVSEventRankingOne::bind(Binder& layout)
{
    RankingRow::bind(layout);
    layout.button("onNameButtonClicked", this, &VeskVSEventRankingOne::onNameButtonClicked);
}

void VeskVSEventRankingOne::setData(const JsonView& place)
{
    mEmpireId = place("E").id();
    // The row's level slot carries the side's name here, and the player's name arrives
    // URL-encoded.
    show({.rank = std::to_string(place("R").integer()),
          .name = urlDecode(place("N").text()),
          .level = versus::sideName(place("S").integer()),
          .figures = {number_format(place("A").number())},
          .title = place("T").integer(),
          .race = place("P").integer(),
          .own = mEmpireId == ownEmpireId()});
}

void VeskVSEventRankingOne::onNameButtonClicked()
{
    if (mEmpireId > 0)
        onNameChosen(mEmpireId);
}
