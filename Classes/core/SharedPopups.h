#pragma once

#include "engine/objects/Object.h"

#include <string>

namespace pugi
{
class xml_node;
}

class JsonView;
class Node;
class VeskActionExterAcquirePopup;
class VeskActionHeroPopup;
class VeskActionItemAcquirePopup;
class VeskActionPopup;
class VeskChatUserInfoPopup;
class VeskEffectNode;
class VeskEffectPopup;
class VeskHeroSelect;
class VeskHeroSmallPopup;
class VeskRewardType1Popup;
class VeskRewardType2Popup;
class VeskRewardType3Popup;
class VeskRewardType4Popup;
class VeskTronSelect;
struct HeroGain;

/// Popups that many features open; each is defined beside its class, and only those who go on with it include that.
/// Reached as `sharedPopups()`.
class SharedPopups : public Object
{
public:
    /// Announces what the player has just done; none for a type that has no layout.
    VeskActionPopup* showActionPopup(int type);
    /// Tells what a hero has learnt; none when there is no gain. The first is for a planet's governor who has built.
    VeskActionHeroPopup* showActionHeroPopup(bool hideBooster);
    VeskActionHeroPopup* showActionHeroPopup(const HeroGain& gain, const JsonView& hero, bool hideBooster);
    VeskActionItemAcquirePopup* showActionItemAcquirePopup();
    VeskActionExterAcquirePopup* showActionExterAcquirePopup();
    VeskEffectNode* showEffectNode(const std::string& layout, Node* parent);
    VeskEffectPopup* showEffectPopup(const std::string& layout);
    VeskRewardType1Popup* showRewardType1Popup(int rewardId, const pugi::xml_node& reward, int mode);
    VeskRewardType2Popup* showRewardType2Popup(int rewardId, const pugi::xml_node& reward);
    VeskRewardType3Popup* showRewardType3Popup(int rewardId, const pugi::xml_node& reward);
    VeskRewardType4Popup* showRewardType4Popup(int rewardId, const pugi::xml_node& reward, bool flag);
    VeskHeroSelect* heroSelectPopup(Node* owner, int sortKey);
    VeskTronSelect* tronSelectPopup(Node* owner, int slotKind, int heroIndex);
    VeskHeroSmallPopup* heroSmallPopup(Node* owner, int kind);
    VeskChatUserInfoPopup* showUserInfoPopup(Node* owner);
};

SharedPopups& sharedPopups();
