#include "kv/KvUIComp.h"

#include "data/DataFiles.h"
#include "engine/services/Log.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"

KvUIComp::~KvUIComp()
{
    traceLine("delete KvUIComp %d", mMarkId);
}

void KvUIComp::setNode(Node* node, float x, float y)
{
    mNode = node;
    mParamX = x;
    mParamY = y;
    onSetNode();
}

Node* KvUIComp::atRest(Node* part)
{
    if (!part)
        return nullptr;
    if (const auto rest = mRests.find(part); rest != mRests.end() && part->hasActions()) {
        part->stopAllActions();
        part->setPosition(rest->second.position);
        part->setScale(rest->second.scaleX, rest->second.scaleY);
    }
    mRests[part] = {part->position(), part->scaleX(), part->scaleY()};
    return part;
}

void KvUIComp::setPicture(Node* layer, const std::string& path)
{
    if (auto* sprite = partOf<Sprite>(layer, 1); sprite && isVeskFileExist(path))
        sprite->setTexture(textures().load(path));
}

SpriteBatch* KvUIComp::fillWithTiles(Node* area, const std::string& skin, const std::string& frame)
{
    if (!area)
        return nullptr;
    SpriteBatch* batch = KvUICore::createBatchNode(skin, 1);
    area->addChild(batch);
    const Frame picture = frames().find(frame);
    const Size tile = picture.rect.size(), size = area->contentSize();
    constexpr float kSmallest = 8; // a package may bring any frame
    if (std::min(tile.width, tile.height) < kSmallest) {
        logLine("no tile %s in the skin %s", frame.c_str(), skin.c_str());
        return batch;
    }
    for (float y = 0; y - tile.height <= size.height; y += tile.height) {
        for (float x = 0; x - tile.width <= size.width; x += tile.width) {
            auto* sprite = create<Sprite>(picture);
            sprite->setAnchor(0, 0);
            sprite->setPosition(x, y);
            batch->addChild(sprite);
        }
    }
    return batch;
}

void KvUIComp::fadeTileIn(Node* tile, int opacity, float delay)
{
    tile->setOpacity(0);
    KvTween::Opacity(tile, opacity, delay, 0.2f);
}
