/*
 * Gathers the parts of numbered cards from a layout and works on them by an index from 0. bind()
 * has to run first, as the other methods go through the cards it collected. The light is a sprite
 * of its own on one card's group; glow() and flash() both get it from light(), which takes the
 * former one away.
 */
#include "reward/RewardCards.h"

#include "bases/Fill.h"
#include "engine/layouts/Layout.h"
#include "engine/time/Action.h"

namespace
{
constexpr int kFaceTag = 10, kBackTag = 20;
constexpr int kLightZ = 1; // between the card and what is printed on it
} // namespace

void RewardCard::show(const Reward& reward) const
{
    // An empty reward hides the print, so whatever is written below stays out of sight.
    showPrint(static_cast<bool>(reward));
    setImage(icon, reward.icon(Reward::Picture::Medium));
    setText(name, reward.name());
    setText(amount, reward ? reward.amountText() : "");
}

void RewardCard::showPrint(bool shown) const
{
    setShown({icon, name, amount}, shown);
}

void RewardCard::turn(bool faceUp) const
{
    setShown(group->childByTag(kFaceTag), faceUp);
    setShown(group->childByTag(kBackTag), !faceUp);
}

void RewardCard::highlight() const
{
    // Only the face is changed, and a group without one is left as it is.
    if (Node* face = group->childByTag(kFaceTag))
        face->setOpacity(255);
}

void RewardCards::bind(Binder& layout, const Names& names)
{
    std::vector<Ref<Node>> groups;
    std::vector<Ref<Sprite>> icons;
    std::vector<Ref<Label>> labels, amounts;
    std::vector<Ref<Button>> buttons;
    layout.members("mCardGroup%d", groups, names.first);
    layout.members("mCardBtn%d", buttons, names.first);
    layout.members(names.icon, icons, names.first);
    layout.members(names.name, labels, names.first);
    // An empty pattern means that the cards have no amounts; their labels then stay null.
    if (!names.amount.empty())
        layout.members(names.amount, amounts, names.first);
    const auto at = [](const auto& parts, size_t i) { return i < parts.size() ? parts[i].get() : nullptr; };
    // The groups decide how many cards there are. With 5 groups and 3 icons, cards 3 and 4 get a
    // null icon. Cards are appended, so a second bind() would add to the first ones.
    for (size_t i = 0; i < groups.size(); ++i)
        mCards.push_back({groups[i], at(icons, i), at(labels, i), at(amounts, i), at(buttons, i)});
}

std::vector<Ref<Node>> RewardCards::groups() const
{
    std::vector<Ref<Node>> groups;
    for (const RewardCard& card : mCards)
        groups.push_back(card.group);
    return groups;
}

int RewardCards::indexOf(const Object* button) const
{
    // Without the check for null, a null argument would match the first card that has no button.
    for (int i = 0; i < size(); ++i)
        if (button && (*this)[i].button.get() == button)
            return i;
    return -1;
}

void RewardCards::enable(int count) const
{
    for (int i = 0; i < size(); ++i)
        setEnabled((*this)[i].button, i < count);
}

Sprite* RewardCards::light(int index, const char* image)
{
    // Comes before the check of the index, so an index out of range still puts out the old light.
    removeLight();
    if (index < 0 || index >= size())
        return nullptr;
    const RewardCard& card = (*this)[index];
    auto* light = create<Sprite>(image);
    light->setBlend(Blend::Additive);
    if (card.icon)
        light->setPosition(card.icon->position());
    card.group->addChild(light, kLightZ);
    mLight = light;
    return light;
}

void RewardCards::glow(int index)
{
    constexpr float kTurnSeconds = 10;
    if (Sprite* rays = light(index, "img/element/get_eft.png"))
        rays->run(act::forever(act::rotateBy(kTurnSeconds, 360)));
}

void RewardCards::flash(int index)
{
    constexpr float kSeconds = 0.6f;
    // Fading ends at opacity 0 but doesn't detach the sprite; the next light or removeLight() does
    // that.
    if (Sprite* flash = light(index, "img/element/get_eft_3.png"))
        flash->run(act::fadeTo(kSeconds, 0));
}

void RewardCards::removeLight()
{
    // The member is emptied at the same time, so a second call finds nothing to remove.
    if (Sprite* light = std::exchange(mLight, nullptr))
        light->removeFromParent();
}
