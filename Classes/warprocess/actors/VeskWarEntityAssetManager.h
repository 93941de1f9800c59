#pragma once

#include "engine/drawing/Particles.h"
#include "engine/drawing/SpriteBatch.h"

#include <map>

/// The sprite sheets of a battle, one batch each, and the sounds that were loaded for it.
class VeskWarEntityAssetManager
{
public:
    static VeskWarEntityAssetManager* getInstance();

    void setParent(Node* node) { mParent = node; }
    /// The batch of an effect set, made on first use. Even sets are drawn additively.
    SpriteBatch* getSpriteBatchNode(int set);
    /// Particles that stay where they are in their parent. Their file is read once a battle.
    Particles* makeParticles(const std::string& file);
    void preloadSoundEffect(const std::string& name);
    void unloadAllSoundEffect();
    void clearAllAsset();
    /// Forgets the batches; their old parent goes with the old replay.
    void resetAssetManager() { mBatches.clear(); }

private:
    SpriteBatch* addBatchNode(int set);

    Weak<Node> mParent;
    std::vector<std::string> mSounds;
    std::map<int, Ref<SpriteBatch>> mBatches;
    std::map<std::string, Ref<Particles>> mParticles; // never on the stage
};
