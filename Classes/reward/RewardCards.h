#pragma once

#include "bases/Reward.h"
#include "engine/controls/Button.h"

/// One card of a card game, as the layout template "reward-card" lays it out. Each part may be absent.
struct RewardCard {
    Ref<Node> group;
    Ref<Sprite> icon;
    Ref<Label> name, amount;
    Ref<Button> button;

    /// Writes a reward on it and shows that; no reward leaves it blank.
    void show(const Reward& reward) const;
    /// Icon, name and amount.
    void showPrint(bool shown) const;
    /// Face or back; what is printed on it is not touched.
    void turn(bool faceUp) const;
    /// Brings a face that was laid out dimmed to full light.
    void highlight() const;
};

/// The cards of a popup, and the light on the chosen one. `RewardPlacer` arranges their `groups()`.
class RewardCards
{
public:
    /// Each pattern has a "%d" for the card's number, from `first` on in the layout and from 0 here.
    struct Names {
        std::string icon = "mIcon%d", name = "mName%d", amount = "mNum%d";
        int first = 0;
    };
    void bind(Binder& layout, const Names& names);

    const RewardCard& operator[](int index) const { return mCards[static_cast<size_t>(index)]; }
    int size() const { return static_cast<int>(mCards.size()); }
    auto begin() const { return mCards.begin(); }
    auto end() const { return mCards.end(); }
    std::vector<Ref<Node>> groups() const;

    /// The card of a pressed button, or -1.
    int indexOf(const Object* button) const;
    /// The first `count` can be picked, the others not.
    void enable(int count) const;

    /// Rays that turn behind the card's icon. One card has a light at a time.
    void glow(int index);
    /// A light that fades at once.
    void flash(int index);
    void removeLight();

private:
    Sprite* light(int index, const char* image);

    std::vector<RewardCard> mCards;
    Weak<Sprite> mLight;
};
