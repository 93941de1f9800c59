#pragma once

#include "warprocess/timeline/VeskWarEntityShotEffectData.h"

#include <map>
#include <memory>

/// The looks of shots, fleets, skills and states, from three files that are read once.
class VeskWarCustomData
{
public:
    static VeskWarCustomData* getInstance();
    /// The next battle reads the files anew.
    static void destroyInstance();

    // All return a copy for the actor to fill with its sprites; an unknown one falls back, or isn't loaded.
    VeskWarEntityShotEffectData getEffectDatas(int id) const;
    VeskWarEntityShotEffectData cookEffectFleetDatas(const std::string& key) const;
    VeskWarEntityShotEffectData cookEffectSkillDatas(const std::string& key) const;
    /// The states "st_%d" and free effects "f-e-%d" that skills leave.
    VeskWarEntityShotEffectData cookEffectSkillStateDatas(const std::string& key) const { return skillEffectOf(key); }

    /// The same without a copy, for those who only ask how long it takes.
    const VeskWarEntityShotEffectData& effectOf(int id) const;
    const VeskWarEntityShotEffectData& skillEffectOf(const std::string& key) const;

private:
    using Effects = std::map<std::string, VeskWarEntityShotEffectData>;

    VeskWarCustomData();
    static std::unique_ptr<VeskWarCustomData> sInstance;
    static Effects readEffects(const std::string& file);
    static const VeskWarEntityShotEffectData& find(const Effects& effects, const std::string& key,
                                                   const char* fallback);

    Effects mBattle, mFleet, mSkill;
};
