#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"
#include "hero/HeroPopup.h"
#include "hero/HeroRecord.h"
#include "hero/VeskHeroManage.h"

/// The base of the training popups: the managed hero's portrait, name and level, as the template "training" has them.
class TrainingPopup : public HeroPopup
{
public:
    void bind(Binder& layout) override;

protected:
    using HeroPopup::HeroPopup;

    JsonView hero() const { return heroAt(heroIndex()); }
    void fill() override { refresh(); }
    /// Draws the hero and then the training; nothing without a hero.
    virtual void refresh();
    virtual void updateData() = 0;
    /// Closes, and then lets the manage screen take its step.
    void confirm(void (VeskHeroManage::*step)());

    Ref<Label> mHeroName;

private:
    Ref<Sprite> mHeroImage;
    Ref<Label> mHeroLevel;
};

constexpr Color kPlainText{255, 255, 255};

/// Red when the player has less, else in its usual colour.
void showGold(Label* label, int64_t price, Color usual = kPlainText);
/// "3 / (12 owned)", red when that is too few; true when it is enough.
bool showNeeded(Label* label, int item, int64_t needed, const std::string& inventory, Color usual = kPlainText);
