/*
 * Announces a finished action in a popup whose layout, title and sound come from a table, looked
 * up by type. showActionPopup reads the layout, sets the type and opens the popup; the caller then
 * adds texts, picture or elements. When it opens, fill plays the sound and puts off balance, which
 * spreads the texts once they are known. announce does all this for a Deed, and thenTell wraps
 * announce as the steps of a server order. After the popup, goOn decides by type what follows.
 */
#include "popups/VeskActionPopup.h"

#include "bases/Fill.h"
#include "core/Format.h"
#include "core/News.h"
#include "core/Popups.h"
#include "core/SharedPopups.h"
#include "core/VeskSound.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

#include <algorithm>

namespace
{
// The types that the code below treats in a special way; each must match its row in kKinds.
enum { kConstruct = 10, kTechnology = 21, kItemWithElements = 62, kFriendGift = 70 };

// A row of the table. The layout is a path under "ccb/", the title a key for term, and a null
// sound means silence.
struct ActionKind {
    int type;
    const char* layout;
    const char* title; // null: as laid out
    const char* sound;
};

// Types must be unique, because kindOf takes the first match. Layouts needn't be: 90 and 140 both
// use "VeskActionAll", so a layout doesn't tell the type. A new row is found by layoutOf and types
// without further changes.
constexpr ActionKind kKinds[] = {
    {10, "VeskActionConstructPopup", "result_construct", "popup_upgrade"},
    {20, "VeskActionGResearchPopup", "result_research", nullptr},
    {21, "VeskActionTResearchPopup", "result_technology", "popup_development"},
    {30, "VeskActionPlanetPopup", "result_colonize", nullptr},
    {40, "VeskActionProductPopup", "result_production", "popup_production"},
    {50, "VeskActionItemBuyPopup", "result_market", nullptr},
    {51, "VeskActionItemBuyImagePopup", "result_market", nullptr},
    {60, "VeskActionItemUsePopup", "", nullptr},
    {61, "VeskActionItemUsePopup2", "", nullptr},
    {62, "VeskActionItemUsePopup3", "", nullptr},
    {63, "VeskActionExtractLDPopup", "result_extract_ld", nullptr},
    {64, "VeskActionExchangeTLD", "result_exchange_ld", nullptr},
    {65, "VeskActionBuyLDPopup", "result_market", nullptr},
    {70, "VeskActionItemBuyPopup", "result_friendship", nullptr},
    {90, "VeskActionAll", "result_part_destruct", nullptr},
    {91, "VeskActionAll", "result_part_destruct", nullptr},
    {92, "VeskActionTronPartsGet", "result_tron_sell", nullptr},
    {93, "VeskActionTronPartsGet", "result_part_upgrade", "popup_upgrade"},
    {100, "VeskActionRegisterCodePopup", "result_coupon", nullptr},
    {110, "VeskActionLeagueApplyPopup", "result_league_join", nullptr},
    {111, "VeskActionLeagueFormationPopup", "result_league_formation_save", nullptr},
    {112, "VeskActionLeagueAssignPopup", "result_league_formation_save", nullptr},
    {113, "VeskActionLeagueAssignPopup", "result_league_formation_save", nullptr},
    {120, "VeskActionReferralPopup", "result_set_refer", nullptr},
    {130, "research/VeskActionHResearchConstructStepPopup", nullptr, nullptr},
    {131, "research/VeskActionHResearchConstructCompletePopup", nullptr, nullptr},
    {132, "research/VeskActionHResearchShipDevelop", nullptr, nullptr},
    {133, "research/VeskActionHResearchShipUpgrade", nullptr, nullptr},
    {134, "research/VeskActionHResearchDeviceDevelop", nullptr, nullptr},
    {135, "research/VeskActionHResearchDeviceUpgrade", nullptr, nullptr},
    {136, "research/VeskActionHResearchDeviceDevelop", nullptr, nullptr},
    {137, "research/VeskActionHResearchDeviceUpgrade", nullptr, nullptr},
    {138, "research/VeskActionHResearchReset", nullptr, nullptr},
    {140, "VeskActionAll", "result_hero_hire", nullptr},
    {141, "VeskActionAll", "result_program_create", nullptr},
    {142, "VeskActionAll", "result_program_disuse", nullptr},
    {143, "VeskActionAll", "result_training_stat", nullptr},
    {150, "VeskActionExploreEventStagePopup", nullptr, nullptr},
    {160, "VeskActionAll", nullptr, "popup_upgrade"},
    {161, "VeskActionAll", nullptr, "popup_module_analysis"},
    {162, "VeskActionAll", nullptr, "popup_module_apply"},
    {163, "VeskActionAll", nullptr, nullptr},
    {170, "VeskActionAll", "result_br_refill", nullptr},
    {171, "VeskActionAll", "result_skip_refill", nullptr},
    {180, "VeskActionAll", "result_group_join", nullptr},
    {181, "VeskActionAll", "result_vsevent_win", nullptr},
    {182, "VeskActionAll", "result_vsevent_lose", nullptr},
};

// The result points into the constant table, so it stays valid and nobody has to free it. Null
// means an unknown type.
const ActionKind* kindOf(int type)
{
    const auto* kind =
        std::find_if(std::begin(kKinds), std::end(kKinds), [&](const ActionKind& k) { return k.type == type; });
    return kind == std::end(kKinds) ? nullptr : kind;
}

// An empty text clears the label but leaves its visibility alone; any other text also makes a
// hidden label visible.
void showText(Label* label, const std::string& text)
{
    if (!label)
        return;
    label->setText(text);
    if (!text.empty())
        label->setVisible(true);
}
} // namespace

VeskActionPopup* SharedPopups::showActionPopup(int type)
{
    const char* layout = VeskActionPopup::layoutOf(type);
    auto* popup = layout ? readLayout<VeskActionPopup>(std::string("ccb/") + layout) : nullptr;
    if (!popup)
        return nullptr;
    // fill looks up the sound by mType, so the type is set before the popup is handed over.
    popup->setActionType(type);
    popups().addModalPopup(popup);
    return popup;
}

const char* VeskActionPopup::layoutOf(int type)
{
    const ActionKind* kind = kindOf(type);
    return kind ? kind->layout : nullptr;
}

std::vector<int> VeskActionPopup::types()
{
    std::vector<int> all;
    for (const ActionKind& kind : kKinds)
        all.push_back(kind.type);
    return all;
}

void VeskActionPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    bindDetails(layout);
    BIND(layout, mNum);
    BIND_OPTIONAL(layout, mContents, mTexts); // where the texts are spread anew
    // Layouts without these members are allowed, which is why setActionElement and balance test
    // for them before use.
    layout.members("mItem%dGroup", mItemGroup, 1, Binder::Optional);
    layout.members("mItem%dImg", mItemImg, 1, Binder::Optional);
    layout.members("mItem%dName", mItemName, 1, Binder::Optional);
}

void VeskActionPopup::fill()
{
    ResultPopup::fill();
    scheduleOnce(&VeskActionPopup::balance, 0); // by then the opener has said what it has to say
    const ActionKind* kind = kindOf(mType);
    if (kind && kind->sound)
        playSound(kind->sound);
}

// Stacks the filled lines from the top down and moves the contents by half of the height left
// over. With texts 300 high, a name of 40 and a description of 60, the name goes to 300 and the
// description to 250, and 180 is spare. The contents then move to -90 with a title, or to (72 -
// 180) / 2 = -54 without one.
void VeskActionPopup::balance(float)
{
    constexpr float kGap = 10, kTitleRoom = 72, kElementsRoom = 80;
    if (!mContents || !mTexts)
        return;
    // Done before the loop, which skips hidden lines, so that the repeated text takes up no room.
    if (mTitle && mDesc->text() == mTitle->text()) // once is enough
        mDesc->setVisible(false);
    float spare = mTexts->contentSize().height;
    for (Label* line : {mName.get(), mDesc.get(), mNum.get()}) {
        if (!line->isVisible() || line->text().empty())
            continue;
        line->setPosition(line->position().x, spare);
        spare -= line->contentSize().height + kGap;
    }
    // The elements need room of their own below the lines; in the example 100 would be left
    // instead of 180.
    if (mItemGroup[0])
        spare -= kElementsRoom;
    const bool titled = mTitle && !mTitle->text().empty();
    mContents->setPosition(0, ((titled ? 0 : kTitleRoom) - spare) / 2);
}

void VeskActionPopup::goOn()
{
    // For a friend's gift the base class's next step is left out altogether.
    if (mType == kFriendGift)
        return;
    // The planet's governor learns from a construction; the notices follow when that popup has closed.
    if (mType == kConstruct && sharedPopups().showActionHeroPopup(false))
        return;
    ResultPopup::goOn();
}

void VeskActionPopup::setActionType(int type)
{
    mType = type;
    // Hides the element groups until setActionElement shows as many as it needs. For other types
    // they stay as laid out.
    if (type == kItemWithElements)
        for (Node* group : mItemGroup)
            setShown(group, false);
    // Three cases: type 130 has null and keeps the title of its layout, type 60 has "" and clears
    // it, type 10 shows the term for "result_construct". A later setActionTitle replaces any of
    // them.
    if (const ActionKind* kind = kindOf(type); kind && kind->title)
        setText(mTitle, *kind->title ? term(kind->title) : "");
}

void VeskActionPopup::setActionTitle(const std::string& text)
{
    setText(mTitle, text);
}

void VeskActionPopup::setActionData(const std::string& image, const std::string& name, const std::string& desc,
                                    const std::string& num)
{
    showPicture(image);
    showText(mName, name);
    showText(mDesc, desc);
    showText(mNum, num);
    // Must come after showText, which makes a filled description visible again.
    if (mType == kTechnology)
        mDesc->setVisible(false);
}

// Packs the amounts above 0 into the first groups, while the icon keeps the element's own number.
// Amounts 0, 500 and 20 put "i-r-met-2.png" with 500 into group 0 and "i-r-met-3.png" with 20 into
// group 1. Does nothing unless the layout has all three groups.
void VeskActionPopup::setActionElement(int amount1, int amount2, int amount3)
{
    if (!mItemGroup[0] || !mItemGroup[1] || !mItemGroup[2])
        return;
    // Read before any group moves, since the new places are worked out from the old ones.
    int places[3];
    for (int i = 0; i < 3; ++i)
        places[i] = static_cast<int>(mItemGroup[i]->position().x);

    int used = 0, element = 0;
    for (const int amount : {amount1, amount2, amount3}) {
        ++element;
        if (amount <= 0)
            continue;
        setShown(mItemGroup[used], true);
        if (mItemImg[used])
            mItemImg[used]->setImage("img/icon/i-r-met-" + std::to_string(element) + ".png");
        setText(mItemName[used], number_format(amount));
        ++used;
    }
    // With groups at 100, 200 and 300, a single element goes to 200 and two go to 150 and 250.
    // Three stay where they are.
    auto moveTo = [&](int group, int x) { setX(mItemGroup[group], static_cast<float>(x)); };
    if (used == 1)
        moveTo(0, places[1]);
    if (used == 2) {
        moveTo(0, (places[0] + places[1]) / 2);
        moveTo(1, (places[1] + places[2]) / 2);
    }
}

VeskActionPopup* announce(const Deed& deed)
{
    // Handed over before the popup is tried, so that it is registered even when no popup can be
    // shown.
    if (deed.then)
        news().afterNotices(deed.then);
    VeskActionPopup* popup = sharedPopups().showActionPopup(deed.kind);
    if (!popup) {
        deed.onOk();
        return nullptr;
    }
    if (deed.onOk)
        popup->setButton0KCallback(deed.onOk);
    if (!deed.title.empty())
        popup->setActionTitle(deed.title);
    // Joined just to see whether any of the four is filled. If none is, setActionData isn't
    // called, and picture and labels stay as laid out.
    if (!(deed.image + deed.name + deed.effect + deed.amount).empty())
        popup->setActionData(deed.image, deed.name, deed.effect, deed.amount);
    return popup;
}

Order thenTell(Object* screen, const Deed& deed)
{
    // The lambda holds its own copy of the deed, because it runs after the caller's may be gone.
    return {.ifLost = deed.then, .done = {screen, [deed] { announce(deed); }}};
}
