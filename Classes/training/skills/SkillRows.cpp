/*
 * Builds the scrolling row in which the training popups present a skill: a head with icon, name
 * and description, then a card for each level. The caller supplies the range, the layout and a
 * function that words each level's effect, so ordinary and unique skills share one routine.
 */
#include "training/skills/SkillRows.h"

#include "bases/Lists.h"
#include "core/Format.h"
#include "data/DataSkill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "training/TrainingPopup.h"

#include <algorithm>

void VeskHeroSkillDesc::bind(Binder& layout)
{
    BIND(layout, mSkillIcon, mSkillName, mSkillDesc);
}

void VeskHeroSkillDesc::show(const std::string& icon, const std::string& name, const std::string& description)
{
    setImage(mSkillIcon, icon);
    setText(mSkillName, name);
    setText(mSkillDesc, description);
}

void VeskHeroSkillDesc::showSkill(int skillId)
{
    show(Terms::getSkillTypeIconPath(skillId), DataSkill::getSkillNameById(skillId),
         DataSkill::getSkillDescById(skillId));
}

void VeskHeroSkillOne::bind(Binder& layout)
{
    BIND(layout, mSkillName, mSkillDesc, mArrow, mCurrent);
}

void VeskHeroSkillOne::show(int level, const std::string& effect, std::optional<Color> highlight)
{
    setText(mSkillName, levelText(level));
    setText(mSkillDesc, effect);
    // Without a highlight the label keeps the colour it has from its layout.
    if (highlight)
        mSkillName->setColor(*highlight);
}

void VeskHeroSkillOne::setFirst(bool isCurrent)
{
    setShown(mArrow, false);
    setShown(mCurrent, isCurrent);
}

VeskHeroSkillDesc* makeSkillDesc(int skillId)
{
    auto* head = readLayout<VeskHeroSkillDesc>("ccb/hero/VeskHeroSkillDesc");
    if (head)
        head->showSkill(skillId);
    return head;
}

// Levels 3 to 5 give three cards, and the card for 3 loses its arrow and is marked as current if
// firstIsCurrent says so. A last level below the first leaves the head alone.
void placeSkillLevels(ScrollView* view, Node* head, const SkillLevels& levels)
{
    std::vector<Node*> cells{head};
    for (int level = std::max(levels.first, 0); level <= levels.last; ++level) {
        // A card whose layout can't be read is left out, and the others still appear.
        if (auto* card = readLayout<VeskHeroSkillOne>(levels.layout)) {
            card->show(level, levels.effect(level), levels.highlight);
            if (level == levels.first)
                card->setFirst(levels.firstIsCurrent);
            cells.push_back(card);
        }
    }
    placeStrip(view, cells, {.gap = 0, .y = 0});
}
