/*
 * The ground that decorations share: binding to a node, sending parts back to their rest, swapping
 * pictures and laying tiles. setNode stores the node and both numbers before it calls onSetNode,
 * so a subclass can read them there.
 */
#include "kv/KvUIComp.h"

#include "data/DataFiles.h"
#include "engine/services/Log.h"
#include "kv/KvTween.h"
#include "kv/KvUICore.h"
#include "kv/Tiles.h"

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
    // Only a part whose actions still run is put back. One that stands still has its present place
    // and scale recorded as the new rest, so a move made between two intros is kept.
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

Tiles* KvUIComp::fillWithTiles(Node* area, const std::string& skin, const std::string& frame)
{
    if (!area)
        return nullptr;
    KvUICore::loadSkin(skin, 1);
    auto* tiles = create<Tiles>(frames().find(frame));
    tiles->setContentSize(area->contentSize());
    if (tiles->children().empty())
        logLine("no tile %s in the skin %s", frame.c_str(), skin.c_str());
    area->addChild(tiles);
    return tiles;
}

void KvUIComp::fadeTileIn(Node* tile, int opacity, float delay)
{
    tile->setOpacity(0);
    KvTween::Opacity(tile, opacity, delay, 0.2f);
}
