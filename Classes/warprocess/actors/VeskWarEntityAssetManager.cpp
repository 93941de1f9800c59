/*
 * Keeps what a battle loads so that it is loaded once and can be let go together. Batches are
 * stored by set number, particle samples by file and sounds by name. A lookup that finds nothing
 * loads the asset and remembers it, and clearAllAsset empties all three stores.
 */
#include "warprocess/actors/VeskWarEntityAssetManager.h"

#include "engine/services/Log.h"
#include "warprocess/actors/WarSound.h"

VeskWarEntityAssetManager* VeskWarEntityAssetManager::getInstance()
{
    static VeskWarEntityAssetManager instance;
    return &instance;
}

SpriteBatch* VeskWarEntityAssetManager::getSpriteBatchNode(int set)
{
    auto found = mBatches.find(set);
    return found == mBatches.end() ? addBatchNode(set) : found->second.get();
}

SpriteBatch* VeskWarEntityAssetManager::addBatchNode(int set)
{
    const std::string sheet = format("img/eff_battle/effectset_%d", set);
    frames().load(sheet + ".plist", sheet + ".png");
    auto* batch = create<SpriteBatch>(sheet + ".png");
    batch->setBlend(set % 2 == 0 ? Blend::Additive : Blend::Normal);
    // Sets below 900 are lifted by 10000, so set 12 is added at 10012 and set 900 at 900. Without
    // a parent the batch is still made and stored.
    if (mParent)
        mParent->addChild(batch, set < 900 ? set + 10000 : set);
    mBatches[set] = batch;
    return batch;
}

Particles* VeskWarEntityAssetManager::makeParticles(const std::string& file)
{
    Ref<Particles>& sample = mParticles[file];
    if (!sample) {
        sample = create<Particles>(file);
        sample->settings().positionType = Particles::PositionType::Relative;
    }
    // The stored sample only lends its settings and texture; callers get a new object.
    auto* particles = create<Particles>();
    particles->settings() = sample->settings();
    particles->setTexture(sample->texture());
    return particles;
}

void VeskWarEntityAssetManager::preloadSoundEffect(const std::string& name)
{
    // A name is listed only after a successful load, so a failed one is tried again on the next
    // call.
    if (std::find(mSounds.begin(), mSounds.end(), name) == mSounds.end() && preloadWarSound(name))
        mSounds.push_back(name);
}

void VeskWarEntityAssetManager::unloadAllSoundEffect()
{
    for (const std::string& name : mSounds)
        unloadWarSound(name);
    mSounds.clear();
}

void VeskWarEntityAssetManager::clearAllAsset()
{
    unloadAllSoundEffect();
    for (auto& [set, batch] : mBatches) {
        batch->removeAllChildren();
        batch->removeFromParent();
    }
    mBatches.clear();
    mParticles.clear();
}
