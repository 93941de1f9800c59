/*
 * Draws one slot of the league formation stored under C06005. updateData() reads the slot, decides
 * whether it holds a fleet and fills the short and the detailed picture together, so that
 * showSummary() and showDetail() only have to switch nodes and the button. leagueFleet() and
 * leadingLeagueFleet() read the same stored list for other code too.
 */
#include "league/battles/VeskLeagueFormationOne.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "data/DataSkill.h"
#include "data/DataWeapon.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "fleet/Fleet.h"

namespace
{
/// The further right a fleet stands in its parent, the further left its detail opens.
constexpr double kFarRight = 0.6, kMiddle = 0.4;
constexpr float kDetailStep = 200, kArrowX = 30;

std::string shipNameOf(const JsonView& fleet)
{
    const int kind = DataWeapon::getDataById(fleet("weapon").integer(), "Type1").number();
    const std::string name = composedFleetName(kind, fleet("type").integer());
    // A composed name may begin with a space, and just that one character is cut off.
    return name.starts_with(' ') ? name.substr(1) : name;
}
} // namespace

JsonView leagueFleet(int slot)
{
    return store("C06005.lf_list").at(slot);
}

JsonView leadingLeagueFleet()
{
    // Slots without a fleet, or whose fleet names no formation, are passed over, so the result
    // need not come from slot 0.
    for (int slot = 0; slot < VeskLeagueFormationOne::kFleets; ++slot)
        if (const JsonView fleet = leagueFleet(slot); fleet("type").number() > 0 && !fleet("formation").empty())
            return fleet;
    return {};
}

void VeskLeagueFormationOne::Picture::bind(Binder& layout, const std::string& ending)
{
    hero.bind(layout, {.image = "mHeroImg" + ending, .grade = "mHeroGrade" + ending, .skill = "mSkillIcon" + ending},
              HeroBadge::kLarge);
    // The summary, whose names have no ending, must have its ship, name and number in the layout.
    // The detail may lack them.
    const Binder::Need need = ending.empty() ? Binder::Required : Binder::Optional;
    layout.member("mShipImg" + ending, ship, need);
    layout.member("mShipName" + ending, name, need);
    layout.member("mShipNum" + ending, number, need);
}

void VeskLeagueFormationOne::Picture::show(const JsonView& fleet, const std::string& shipImage) const
{
    setImage(ship, shipImage);
    setFittedText(name, shipNameOf(fleet));
    setText(number, std::to_string(fleet("number").integer()));
    hero.show(HeroLook{.image = fleet("image").integer(),
                       .grade = fleet("grade").integer(),
                       .skillId = std::max(fleet("skill").integer(), 0)});
}

void VeskLeagueFormationOne::bind(Binder& layout)
{
    mSummary.bind(layout, "");
    mDetail.bind(layout, "Detail");
    BIND(layout, mEmptyNode, mSummaryNode, mBasicNode, mDetailNode, mArrow, mDetailButton);
    BIND_OPTIONAL(layout, mSkillNameDetail, mSkillLevelDetail, mJobDetail);
    layout.button("onDetailButtonClicked", this, &VeskLeagueFormationOne::onDetailButtonClicked);
}

void VeskLeagueFormationOne::updateData(int slot, int race, Direction direction)
{
    const JsonView fleet = leagueFleet(slot);
    mSlot = slot;
    // An id of -1 or a type of 0 or less means an empty slot. The flag must be set before
    // showSummary(), which reads it here and on later calls.
    mValid = fleet("id").exists() && fleet("id").id() != -1 && fleet("type").number() > 0;
    setShown(mEmptyNode, !mValid);
    setShown(mBasicNode, mValid);
    if (mValid) {
        const std::string ship = Terms::getFleetBattleImagePath(fleet("type").integer(), race, direction);
        mSummary.show(fleet, ship);
        mDetail.show(fleet, ship);
        showHeroDetail(fleet);
    }
    showSummary();
}

void VeskLeagueFormationOne::showHeroDetail(const JsonView& fleet)
{
    const int skill = fleet("skill").integer(), job = fleet("job").integer();
    // A skill or job of 0 or less empties its labels, so that nothing of the slot's former hero
    // remains.
    setFittedText(mSkillNameDetail, skill > 0 ? DataSkill::getSkillNameById(skill) : "");
    setText(mSkillLevelDetail, skill > 0 ? levelText(fleet("skill_level").integer()) : "");
    setText(mJobDetail,
            job > 0 ? replaceString(Terms::getHeroJobDesc(std::to_string(job)), "{{data}}", fleet("effect").number())
                    : "");
}

void VeskLeagueFormationOne::showSummary()
{
    setEnabled(mDetailButton, mValid);
    setShown(mSummaryNode, mValid);
    setShown(mDetailNode, false);
}

void VeskLeagueFormationOne::showDetail()
{
    setEnabled(mDetailButton, false);
    setShown(mSummaryNode, false);
    setShown(mDetailNode, mValid);
    // Needs a parent and the fleet's final position. In a parent 1000 wide, x = 300 gives a shift
    // of 0, x = 450 gives 200 and x = 650 gives 400. The detail then goes to -400 and the arrow to
    // 430, so the two move by the same amount in opposite directions.
    const float width = parent()->contentSize().width, x = position().x;
    const float shift = x >= kFarRight * width ? 2 * kDetailStep : x >= kMiddle * width ? kDetailStep : 0;
    setX(mDetailNode, -shift);
    setX(mArrow, kArrowX + shift);
}

void VeskLeagueFormationOne::hideDetailButton()
{
    setOffered(mDetailButton, false);
}

void VeskLeagueFormationOne::hideEmptyNode()
{
    setShown(mEmptyNode, false);
}
