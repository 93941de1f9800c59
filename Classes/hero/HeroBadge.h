#pragma once

#include "core/Store.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <string>

/// A hero's looks, as a badge shows them.
struct HeroLook {
    int image = 0, grade = 0, level = 0, skillId = 0;

    /// Reads a hero record; its "level" may be the number itself.
    static HeroLook of(const JsonView& hero);
};

/// A hero at a glance, as the layout template "hero-badge" lays it out: the portrait in the frame of its grade, the
/// stars, the level and the skill's sign. Each may be absent.
class HeroBadge
{
public:
    /// The members' names in the layout; an empty one isn't bound.
    struct Names {
        std::string image, grade{}, level{}, skill{};
    };
    enum Portrait { kSmall, kLarge };

    void bind(Binder& layout, const Names& names, Portrait portrait = kSmall);
    /// The skill's sign stays hidden for a hero without one. Of nobody only the empty portrait is shown.
    void show(const HeroLook& look) const;
    void show(const JsonView& hero) const { show(HeroLook::of(hero)); }
    /// Hides all of it, for a post that nobody holds.
    void hide() const;

    Sprite* skill() const { return mSkill; }

private:
    Ref<Sprite> mImage, mGrade, mSkill;
    Ref<Label> mLevel;
    Portrait mPortrait = kSmall;
};

/// The large portrait alone, of a hero's record.
void setPortrait(Sprite* sprite, const JsonView& hero);
