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
    layout.members("mRewardNode%d", mRewardNode, 1);
    layout.members("mName%d", mName, 1);
    layout.members("mNum%d", mNum, 1);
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
    for (const pugi::xml_node info : table.child("leveldata").children("levelinfo"))
        if (info.child("level").text().as_string() == std::to_string(level))
            effects = info.child("effects"); // the last one decides
    for (int row = 0; row < kRows; ++row) {
        const std::string amount = effects.child(kEffects[row].element).text().as_string();
        setShown(mRewardNode[row], !amount.empty());
        setText(mName[row], term(kEffects[row].name));
        setText(mNum[row], "+" + amount);
    }
    closeGaps();
}

void VeskLevelupColonyPopup::closeGaps()
{
    if (mPlaces.empty())
        for (Node* reward : mRewardNode)
            mPlaces.push_back(reward ? reward->position() : Point{});
    std::vector<Node*> shown;
    for (Node* reward : mRewardNode)
        if (reward && reward->isVisible())
            shown.push_back(reward);
    const Point step = mPlaces[1] - mPlaces[0];
    if ((mPlaces.back() - mPlaces[0] - step * static_cast<float>(kRows - 1)).length() > 1)
        return; // they don't stand in one line
    const Point toMiddle = step * (static_cast<float>(kRows - shown.size()) / 2);
    for (size_t i = 0; i < shown.size(); ++i)
        shown[i]->setPosition(mPlaces[i] + toMiddle);
}

void VeskLevelupColonyPopup::appeared()
{
    ResultPopup::appeared();
    repeatBattle().setAutoWarTargetButton(mConfirmButton);
}

void VeskLevelupColonyPopup::goOn()
{
    news().showHeroLevelup(true);
}
