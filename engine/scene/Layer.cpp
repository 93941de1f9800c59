/*
 * Keeps a layer's entry with the touch dispatcher in step with its settings: entering and
 * switching touch on register it, leaving, switching off and destruction take it out.
 */
#include "engine/scene/Layer.h"

#include "engine/scene/Director.h"

Layer::Layer()
{
    setContentSize(windowSize());
    setAnchor(0.5f, 0.5f);
    setPlacedByCorner(true);
    setCanFade(true);
}

Layer::~Layer()
{
    touches().remove(this);
}

void Layer::setTouchEnabled(bool enabled)
{
    mTouchEnabled = enabled;
    if (enabled)
        registerTouches();
    else
        touches().remove(this);
}

void Layer::setTouchPriority(int priority)
{
    mTouchPriority = priority;
    // A new priority is passed on by registering again, and only for a layer already registered,
    // so the setter alone never adds one.
    if (touches().has(this))
        registerTouches();
}

void Layer::setSwallowsTouches(bool swallows)
{
    mSwallows = swallows;
    if (touches().has(this))
        registerTouches();
}

void Layer::registerTouches()
{
    touches().add(this, mTouchPriority, mSwallows);
}

void Layer::onEnter()
{
    Node::onEnter();
    registerTouches();
}

void Layer::onExit()
{
    Node::onExit();
    if (!isRunning()) // a child's exit may have brought it back
        touches().remove(this);
}

void Layer::setVisible(bool visible)
{
    Node::setVisible(visible);
    if (!visible)
        touches().releaseHeldBy(this);
}
