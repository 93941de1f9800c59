/*
 * Reads the layout anew on each entry and drops all children on exit, so that entering again
 * doesn't stack a second copy.
 */
#pragma once

#include "engine/drawing/Texture.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

/// Holds the developers' battle test.
class VeskWarTestScene : public Scene
{
public:
    void onEnter() override
    {
        Scene::onEnter();
        textures().dropUnused();
        addChild(readLayout("ccb/war/VeskWarTest", this));
    }
    void onExit() override
    {
        removeAllChildren();
        Scene::onExit();
    }
};
