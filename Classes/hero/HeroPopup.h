#pragma once

#include "bases/Popup.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroManage.h"

/// A popup of the screen of a single hero, which hands it both before it enters.
class HeroPopup : public Popup
{
public:
    using Popup::Popup;

    int64_t heroId = 0;
    /// Position in the stored hero list, which may come anew meanwhile.
    int heroIndex() const { return heroIndexOf(heroId); }
    Weak<VeskHeroManage> owner;
};

/// The hero screen's training menu, while it is open.
class TrainingMenu : public HeroPopup
{
public:
    using HeroPopup::HeroPopup;

    /// The hero's record has changed.
    virtual void updateButton() = 0;
    virtual void setAllButtonEnable(bool enabled) = 0;
};
