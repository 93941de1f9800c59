/*
 * Lists a unique skill from the hero's level up to its maximum and offers the next one. One
 * SkillLevels value feeds both the row of cards and the test for room, so the two can't disagree.
 */
#include "training/skills/VeskHeroLeaderPopup.h"

#include "core/Format.h"
#include "data/DataLeader.h"
#include "data/Terms.h"
#include "engine/controls/ScrollView.h"
#include "engine/layouts/Layout.h"
#include "training/skills/SkillRows.h"

VeskHeroLeaderPopup::VeskHeroLeaderPopup()
    : LevelUpPopup(tags::VeskHeroLeaderPopup, kView, "C16067.inventory", &VeskHeroManage::send_A16066)
{
}

void VeskHeroLeaderPopup::bind(Binder& layout)
{
    LevelUpPopup::bind(layout);
    BIND(layout, mScrollView);
}

void VeskHeroLeaderPopup::updateData()
{
    const int id = hero().at("leader_id").integer();
    // The lambda holds id by reference, which is enough because placeSkillLevels() calls it before
    // this method returns.
    const SkillLevels levels{
        .layout = "ccb/hero/VeskHeroLeaderOne",
        .first = hero().at("leader_level").integer(),
        .last = DataLeader::getLeaderMaxLevel(id),
        .effect = [&](int level) -> std::string { return DataLeader::getLeaderSpec(id, level, "desc"); }};
    auto* head = readLayout<VeskHeroLeaderDesc>("ccb/hero/VeskHeroLeaderDesc");
    if (head)
        head->show(Terms::getLeaderTypeIconPath(id), DataLeader::getLeaderNameById(id),
                   DataLeader::getLeaderEffectById(id));
    placeSkillLevels(mScrollView, head, levels);

    // At level 3 of 5 the text names level 4. At 5 of 5 it is empty and the confirm button stays
    // off.
    const bool hasRoom = levels.first < levels.last;
    mEffect = hasRoom ? levelText(levels.first + 1) : "";
    // The price of a step is kept with the level it starts from.
    const auto spec = [&](const char* field) { return DataLeader::getLeaderSpec(id, levels.first, field).number(); };
    showPrice({spec("cost"), spec("need_item"), spec("need_num")}, hasRoom);
}
