/*
 * Fills the level-up popup from the one stored entry that the news index points to, with a line
 * for each value that rose. Once it has appeared, its confirm button is handed to the repeat
 * battle, and going on tells the news that this level-up is done with.
 */
#include "training/VeskHeroLevelup.h"

#include "core/News.h"
#include "core/RepeatBattle.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroBadge.h"
#include "hero/HeroRecord.h"

namespace
{
/// The field of a gain, and the key of its name.
constexpr std::pair<const char*, const char*> kGains[] = {
    {"leadership", "hero_command"}, {"att", "hero_attack"}, {"def", "hero_defense"}, {"gov", "hero_govern"}};

// A field that is absent gives no line. With "att" 5 and "r_att" 120 the line reads as the name,
// then "120 (+5)": the new value comes first, the gain in brackets.
std::string gainsInWords(const JsonView& entry)
{
    std::string lines;
    for (const auto& [field, name] : kGains)
        if (entry.at(field).exists())
            lines += (lines.empty() ? "" : "\n") + term(name) + " " + entry.at(std::string("r_") + field).text() +
                     " (+" + entry.at(field).text() + ")";
    return lines;
}
} // namespace

void VeskHeroLevelup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mImage, mContent, mLevel, mHeroGrade);
}

void VeskHeroLevelup::fill()
{
    ResultPopup::fill();
    // The index is used only once the news has confirmed a level-up.
    if (!news().hasHeroLevelup())
        return;
    const JsonView entry = store("info.hero_level").at(news().heroLevelupIndex);
    setPortrait(mImage, entry);
    setText(mContent, gainsInWords(entry));
    setText(mLevel, term("icon_lv") + " " + entry.at("cur").text());
    setImage(mHeroGrade, heroGradeIcon(entry.at("grade").integer()));
}

void VeskHeroLevelup::appeared()
{
    ResultPopup::appeared();
    repeatBattle().setAutoWarTargetButton(mConfirmButton);
}

void VeskHeroLevelup::goOn()
{
    news().showHeroLevelup(false);
}
