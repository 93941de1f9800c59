/*
 * Shows the open planet's governor and sends him on an inspection. The OK button orders A03700,
 * and what comes back is read from the store under C03700. The results are told as a chain: a
 * resource popup, an item popup and the hero popup, each of the first two opening the next from
 * its OK button. A step with nothing to show calls the next one directly, so the chain still
 * reaches the hero popup.
 */
#include "planet/interior/VeskPlanetInspectPopup.h"

#include "bases/Bars.h"
#include "bases/Fill.h"
#include "bases/Reward.h"
#include "campaign/VeskWarPointClearRewardPopup.h"
#include "core/Format.h"
#include "core/LostAnswer.h"
#include "core/SharedPopups.h"
#include "data/DataItem.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "hero/HeroBadge.h"
#include "hero/HeroRecord.h"
#include "planet/PlanetRecord.h"
#include "popups/HeroGainRecord.h"

namespace
{
constexpr int kActionPoints = 10;

using RewardPopup = VeskWarPointClearRewardPopup;

JsonView governor()
{
    return openPlanet()("hero_info");
}

/// The first of which the inspection brought any.
Reward foundResource()
{
    // Action points among the yields are passed over, so they are never told as a find. If nothing
    // else came, the default Reward goes back, which showResult takes as nothing found.
    for (const Reward& found : yieldsOf(store("C03700.cost")))
        if (found.kind != Reward::ActionPoints)
            return found;
    return {};
}
} // namespace

VeskPlanetInspectPopup::VeskPlanetInspectPopup() : PlanetActionPopup(tags::VeskPlanetInspectPopup, kView) {}

void VeskPlanetInspectPopup::bind(Binder& layout)
{
    layout.member("mButtonOK", mActionButton);
    BIND(layout, mHeroImage, mHeroName, mJob, mHeroLevel, mHeroExp, mExpBar, mAPCost);
    layout.button("onButtonOKClicked", this, &VeskPlanetInspectPopup::onButtonOKClicked);
    layout.button("onButtonCancelClicked", this, &VeskPlanetInspectPopup::onCloseClicked);
    layout.menu("onCloseClicked", this, &VeskPlanetInspectPopup::close);
}

void VeskPlanetInspectPopup::fill()
{
    const JsonView hero = governor();
    setText(mAPCost, number_format(kActionPoints));
    setPortrait(mHeroImage, hero);
    // Set before the early return, because onButtonOKClicked sends the governor's id and without a
    // hero there is none to send.
    setEnabled(mActionButton, hero.isObject());
    if (!hero.isObject()) {
        setText(mHeroLevel, "");
        setText(mHeroExp, "");
        return;
    }

    // Experience is a running total, so both figures are counted from where the level began:
    // prev_exp 100, exp 130 and next_exp 200 read 30/100.
    const int64_t begin = hero("level.prev_exp").integer();
    const int64_t progress = hero("level.exp").integer() - begin, span = hero("level.next_exp").integer() - begin;
    setFittedText(mHeroName, heroName(hero));
    setText(mJob, Terms::getHeroJobName(hero("job").text()));
    setText(mHeroLevel, std::to_string(hero("level.cur").number()));
    setText(mHeroExp, std::to_string(progress) + "/" + std::to_string(span));
    // Where both bounds are equal the span is 0, and 100 takes its place as the bar's full length.
    setBar(mExpBar, progress, span == 0 ? 100 : span);
}

void VeskPlanetInspectPopup::onButtonOKClicked()
{
    // Points grow again on a dead line, and a governor may have learned all that he can.
    const auto isPaid = hasFallen([] { return store("info.resource.ap.cur").number(); });
    const auto hasLearned = hasRisen([] { return governor()("level.exp").number(); });
    const auto isDone = [=] { return isPaid() || hasLearned(); };
    // showResult takes a stored C03700 as the answer to this inspection, so an older one has to go
    // before the order is sent.
    forgetAnswer("C03700");
    act("A03700", "/_content/planet_inspect.php", {{"hid", governor()("id").integer()}}, isDone);
}

// --- The results, one after the other; what wasn't found is passed over ---

void VeskPlanetInspectPopup::showResult()
{
    if (!store("C03700").exists())
        return tellUnseen();
    afterNotices(refresh);
    const Reward found = foundResource();
    auto* popup = found ? RewardPopup::show(RewardPopup::kInspection) : nullptr;
    if (!popup)
        return showInspectExtraResult();
    popup->setTitleText(term("result_inspect"));
    popup->setDescText(term("msg_result_inspect_resource"));
    popup->setRewardData(0, found.icon(Reward::Picture::Plain), found.name(), found.amountText());
    popup->setButton0KCallback(this, &VeskPlanetInspectPopup::showInspectExtraResult);
}

void VeskPlanetInspectPopup::showInspectExtraResult()
{
    const auto [item, count] = FoundItem();
    auto* popup = item > 0 && count > 0 ? RewardPopup::show(RewardPopup::kInspectionExtra) : nullptr;
    if (!popup)
        return afterInspectResultShowActionHeroPopup();
    popup->setRewardData(0, DataItem::getItemPath(item), DataItem::getNameById(item), number_format(count));
    popup->setDescText(term("msg_result_inspect_item"));
    popup->setButton0KCallback(this, &VeskPlanetInspectPopup::afterInspectResultShowActionHeroPopup);
}

void VeskPlanetInspectPopup::afterInspectResultShowActionHeroPopup()
{
    sharedPopups().showActionHeroPopup(HeroGain::namedIn(store("C03700")), governor(), false);
}
