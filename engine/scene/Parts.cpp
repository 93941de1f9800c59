/*
 * Parts have the owner as parent but are missing from its child list, so its walks pass them by
 * and `enter`, `exit` and `cleanUp` must be called for them. The list has one entry per filled
 * slot: a node in two slots goes off stage only when the second drops it.
 */
#include "engine/scene/Parts.h"

#include <algorithm>

Parts::~Parts()
{
    for (const Ref<Node>& part : mParts)
        if (part->parent() == mOwner)
            part->setParent(nullptr);
}

void Parts::take(Node* part)
{
    if (!part)
        return;
    const Ref<Node> held = part;
    // A newcomer first leaves its old parent, keeping its timers; a node already in another slot
    // is just listed once more.
    if (part->parent() != mOwner || std::find(mParts.begin(), mParts.end(), held) == mParts.end()) {
        part->removeFromParent(false);
        part->setParent(mOwner);
    }
    mParts.push_back(held);
    if (mOwner->isRunning() && !part->isRunning())
        part->onEnter();
}

void Parts::drop(Node* part)
{
    const Ref<Node> held = part;
    const auto found = std::find(mParts.begin(), mParts.end(), held);
    if (!part || found == mParts.end())
        return;
    mParts.erase(found);
    if (std::find(mParts.begin(), mParts.end(), held) != mParts.end() || part->parent() != mOwner)
        return;
    if (part->isRunning())
        part->onExit();
    part->setParent(nullptr);
}

void Parts::enter()
{
    for (const Ref<Node>& part : std::vector<Ref<Node>>(mParts))
        if (mOwner->isRunning() && !part->isRunning())
            part->onEnter();
}

void Parts::exit()
{
    for (const Ref<Node>& part : std::vector<Ref<Node>>(mParts))
        if (part->isRunning())
            part->onExit();
}

void Parts::cleanUp()
{
    for (const Ref<Node>& part : std::vector<Ref<Node>>(mParts))
        part->cleanUp();
}
