#pragma once

#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <functional>
#include <optional>

class ScrollView;

/// The head of a row of levels: the skill's icon, name and description.
class VeskHeroSkillDesc : public Node
{
public:
    void show(const std::string& icon, const std::string& name, const std::string& description);
    void showSkill(int skillId);
    void bind(Binder& layout) override;

private:
    Ref<Sprite> mSkillIcon;
    Ref<Label> mSkillName, mSkillDesc;
};

/// One level of a skill and what it does.
class VeskHeroSkillOne : public Node
{
public:
    /// `highlight` marks a level that trons have a share in.
    void show(int level, const std::string& effect, std::optional<Color> highlight);
    /// No arrow leads to the first of a row.
    void setFirst(bool isCurrent);
    void bind(Binder& layout) override;

private:
    Ref<Label> mSkillName, mSkillDesc;
    Ref<Node> mArrow, mCurrent;
};

/// The same two for a hero's unique skill.
class VeskHeroLeaderDesc : public VeskHeroSkillDesc
{
};
class VeskHeroLeaderOne : public VeskHeroSkillOne
{
};

struct SkillLevels {
    const char* layout = "ccb/hero/VeskHeroSkillOne";
    int first = 1, last = 0;
    std::function<std::string(int level)> effect;
    std::optional<Color> highlight{};
    bool firstIsCurrent = true;
};
/// The head, then one card for each level.
void placeSkillLevels(ScrollView* view, Node* head, const SkillLevels& levels);
/// The head for an ordinary skill; null when its layout can't be read.
VeskHeroSkillDesc* makeSkillDesc(int skillId);
