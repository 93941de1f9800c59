/*
 * Shows an empire's race emblem and title badge, and builds its name and level texts from a JSON
 * record. bind has to run before show, which uses the sprites found there.
 */
#include "league/EmpireSigns.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void EmpireSigns::bind(Binder& layout, Emblem emblem, const std::string& number)
{
    mEmblem = emblem;
    // The number "2" looks for "mRaceIcon2".
    layout.member("mRaceIcon" + number, mRaceIcon);
    layout.member("mTitleIconSmall" + number, mTitleIconSmall);
}

void EmpireSigns::show(const JsonView& empire) const
{
    setImage(mRaceIcon, (mEmblem == kBig ? Terms::getRaceIconBigPath : Terms::getRaceIconNanoPath)(raceOf(empire)));
    // A negative title is shown as 0.
    mTitleIconSmall->setTitleID(std::max(empire("title").integer(), 0), 0);
}

int raceOf(const JsonView& empire)
{
    return empire(empire.has("race") ? "race" : "r_id").integer();
}

std::string nameOf(const JsonView& empire)
{
    return urlDecode(empire("name").text());
}

std::string nameAndLevelOf(const JsonView& empire)
{
    // The values must stand in the order of the placeholders.
    return filledInOrder("%s(%s%d)", {nameOf(empire), term("icon_lv"), empire("level").integer()});
}

std::string levelOf(const JsonView& empire)
{
    return filledInOrder("%d %s", {empire("level").integer(), term("icon_lv")});
}
