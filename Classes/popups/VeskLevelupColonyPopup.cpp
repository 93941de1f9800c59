/*
 * Fills the popup for a new level: the message, and up to four rewards read from the level table.
 * The caller gives the level through setLevelData; fill adds title and sound. Closing leads on
 * through goOn to the news about hero levels.
 */
#include "popups/VeskLevelupColonyPopup.h"

#include "core/Format.h"
#include "core/News.h"
#include "core/RepeatBattle.h"
#include "core/VeskSound.h"
#include "data/DataFiles.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

#include <pugixml.hpp>

namespace
{
struct LevelEffect {
    const char* element;
    const char* name;
};
constexpr LevelEffect kEffects[] = {
    {"maxap", "max_ap"},
    {"cash", "crystal"},
    {"maxplanet", "max_planet"},
    {"maxhero", "max_hero"},
};
} // namespace

void VeskLevelupColonyPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mMsg);
    mRewards.bind(layout, {.icon = "mIcon%d", .name = "mName%d", .amount = "mNum%d", .first = 1});
}

void VeskLevelupColonyPopup::fill()
{
    ResultPopup::fill();
    setText(mTitle, term("title_user_levelup"));
    playSound("popup_levelup");
}

void VeskLevelupColonyPopup::setLevelData(int level)
{
    setText(mMsg, filled(term("msg_user_levelup"), {{"{{level}}", level}}));
    pugi::xml_document table;
    loadXmlDoc(table, "vqdata_level.xml");
    pugi::xml_node effects;
    // Levels are compared as text, so "07" in the table wouldn't match 7. Without a match effects
    // stays an empty node, its amounts read as empty strings, and all rows are hidden.
    for (const pugi::xml_node info : table.child("leveldata").children("levelinfo"))
        if (info.child("level").text().as_string() == std::to_string(level))
            effects = info.child("effects"); // the last one decides
    for (size_t row = 0; row < std::size(kEffects); ++row) {
        const std::string amount = effects.child(kEffects[row].element).text().as_string();
        setShown(mRewards.node(row), !amount.empty());
        setText(mRewards.name(row), term(kEffects[row].name));
        setText(mRewards.amount(row), "+" + amount);
    }
    // Comes last, when it is settled which rows are shown.
    mRewards.centre();
}

void VeskLevelupColonyPopup::appeared()
{
    ResultPopup::appeared();
    repeatBattle().setAutoWarTargetButton(mConfirmButton);
}

// Replaces the base class's step instead of adding to it.
void VeskLevelupColonyPopup::goOn()
{
    news().showHeroLevelup(true);
}
