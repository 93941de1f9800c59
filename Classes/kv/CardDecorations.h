#pragma once

#include "kv/KvUIComp.h"

// Cards, which enter the later the further right they stand, and the pictures of the player's race.

/// A button (1) that blinks in and a backing (2) that grows.
class KvUICard : public KvUIComp
{
protected:
    void centreBacking();
    bool isLeftOfWindowEdge() const;
    /// Starts the entrance, `pace` seconds later for each card's width further right; `extras` blink in with it.
    void enter(float pace, float duration, std::initializer_list<Node*> extras = {});
};

/// With the labels 3 and 4, and a picture (5).
class KvUIHeroCard : public KvUICard
{
protected:
    void onSetNode() override;
    void onIntro() override;

private:
    void putPictureBehind();
};

class KvUIHeroCardEmpty : public KvUICard
{
protected:
    void onIntro() override;
};

/// With any two parts 3 and 4.
class KvUIFormationCard : public KvUICard
{
protected:
    void onSetNode() override { centreBacking(); }
    void onIntro() override;
};

/// The sprite 1 shows the emblem of the player's race.
class KvUIRaceLogo : public KvUIComp
{
protected:
    void onSetNode() override;
};

/// The sprite 1 shows the operator of the player's race: small when the mark's x is 2, tiny when 3, else large.
class KvUIOperatorPic : public KvUIComp
{
public:
    void adjust() override;

protected:
    void onSetNode() override { adjust(); }
};
