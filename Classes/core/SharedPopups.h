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

/// Popups that many features open; each is defined beside its class, and only those who go on with it include that.
/// Reached as `sharedPopups()`.
class SharedPopups : public Object
{
public:
    /// Announces what the player has just done; none for a type that has no layout.
    VeskActionPopup* showActionPopup(int type);
    /// The experience that a hero has gained; null when it is none. `step` is what he had, `step2` what the next level
    /// takes, `step3` the gain, `step4` where his level began. The first form is for the open planet's governor.
    VeskActionHeroPopup* showActionHeroPopup(bool hideBooster);
    VeskActionHeroPopup* showActionHeroPopup(const JsonView& reply, int level, int image, int skillId,
                                             const std::string& grade, bool hideBooster);
    VeskActionHeroPopup* showActionHeroPopup(int step, int step2, int step3, int step4, int level, int image,
                                             int skillId, const std::string& grade, bool hideBooster);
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
