/*
 * Loads three XML files of effects into maps by id and answers look-ups from them. The one
 * instance reads the files when it is first asked for and keeps them until destroyInstance;
 * references into its maps end with it, while the copies handed to actors live on. A look-up tries
 * the id, then the file's fallback if it has one, and at last gives an empty effect whose `loaded`
 * is false.
 */
#include "warprocess/timeline/VeskWarCustomData.h"

#include "data/DataFiles.h"

namespace
{
VeskShotEffectViewData readEntry(const pugi::xml_node& node)
{
    using Kind = VeskShotEffectViewData::Kind;
    const std::string_view name = node.name();
    VeskShotEffectViewData entry;
    // An element of another name isn't dropped: it stays in the list as an entry of kind None,
    // with the shared attributes.
    entry.kind = name == "sprite" ? Kind::Sprite : name == "particle" ? Kind::Particle : Kind::None;
    if (const std::string key = node.attribute("key").value(); staysInFolder(key)) // it becomes a file's name
        entry.key = key;
    entry.rx = node.attribute("rx").as_int();
    entry.ry = node.attribute("ry").as_int();
    entry.def = node.attribute("def").as_int();
    entry.state = node.attribute("state").as_int();
    entry.idx = node.attribute("idx").as_int();
    entry.posrate = node.attribute("posrate").as_float();
    entry.timerate = node.attribute("timerate").as_float();
    entry.rotsync = node.attribute("rotsync").as_float();
    // Particles leave here and keep the struct's defaults for the picture fields, such as a scale
    // of 1 and an alpha of 255.
    if (entry.kind != Kind::Sprite)
        return entry;
    entry.frame = node.attribute("frame").as_int();
    entry.loop = node.attribute("loop").as_int();
    entry.batch = node.attribute("batch").as_int();
    entry.per = node.attribute("per").as_float();
    // A missing attribute reads as 0 unless a default is passed. A scale or alpha of 0 would hide
    // the sprite, so these pass 1 and 255; the -1 of the others repeats the struct's default.
    entry.scale = node.attribute("scale").as_float(1);
    entry.scaleto = node.attribute("scaleto").as_float(-1);
    entry.easing = node.attribute("easing").as_int();
    entry.alpha = node.attribute("alpha").as_int(255);
    entry.alphato = node.attribute("alphato").as_int(-1);
    entry.isom = node.attribute("isom").as_int(-1);
    return entry;
}

VeskWarEntityShotEffectData parseEffectData(const pugi::xml_node& node)
{
    // The leading true is `loaded`, so an effect found without any entries still differs from one
    // that wasn't found.
    VeskWarEntityShotEffectData effect{true, node.attribute("duration").as_float(), node.attribute("delay").as_float()};
    for (const pugi::xml_node& entry : node.children())
        effect.entries.push_back(readEntry(entry));
    return effect;
}
} // namespace

std::unique_ptr<VeskWarCustomData> VeskWarCustomData::sInstance;

VeskWarCustomData* VeskWarCustomData::getInstance()
{
    if (!sInstance)
        sInstance.reset(new VeskWarCustomData);
    // The constructor is private, so std::make_unique couldn't call it; hence the plain new above.
    return sInstance.get();
}

void VeskWarCustomData::destroyInstance()
{
    sInstance.reset();
}

VeskWarCustomData::VeskWarCustomData()
    : mBattle(readEffects("vqeff_battle.xml")), mFleet(readEffects("vqeff_fleet.xml")),
      mSkill(readEffects("vqeff_skill.xml"))
{
}

VeskWarCustomData::Effects VeskWarCustomData::readEffects(const std::string& file)
{
    Effects effects;
    pugi::xml_document document;
    loadXmlDoc(document, file);
    // If the document stays empty, the loop has nothing to run over, and look-ups in this map end
    // at the empty effect.
    for (const pugi::xml_node& node : document.document_element().children("eff"))
        effects.try_emplace(node.attribute("id").value(), parseEffectData(node)); // the first of an id holds
    return effects;
}

const VeskWarEntityShotEffectData& VeskWarCustomData::find(const Effects& effects, const std::string& key,
                                                           const char* fallback)
{
    // Static, because a reference to it is returned and has to outlive the call.
    static const VeskWarEntityShotEffectData kNone;
    auto found = effects.find(key);
    if (found == effects.end() && fallback)
        found = effects.find(fallback);
    return found == effects.end() ? kNone : found->second;
}

const VeskWarEntityShotEffectData& VeskWarCustomData::effectOf(int id) const
{
    return find(mBattle, std::to_string(id), "1");
}

const VeskWarEntityShotEffectData& VeskWarCustomData::skillEffectOf(const std::string& key) const
{
    // "0" is also the key that a skill asks for in the opening turn, so an unknown skill looks
    // like an opening buff.
    return find(mSkill, key, "0");
}

VeskWarEntityShotEffectData VeskWarCustomData::getEffectDatas(int id) const
{
    return effectOf(id);
}

VeskWarEntityShotEffectData VeskWarCustomData::cookEffectFleetDatas(const std::string& key) const
{
    // Fleets have no fallback, so callers have to check `loaded` for a key that may be unknown.
    return find(mFleet, key, nullptr);
}

VeskWarEntityShotEffectData VeskWarCustomData::cookEffectSkillDatas(const std::string& key) const
{
    return skillEffectOf(key);
}
