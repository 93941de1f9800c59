/*
 * Shows the battle test's layout while the scene is entered, reading it anew on each entry after
 * unused textures are dropped.
 */
#pragma once

#include "engine/Director.h"
#include "engine/Layout.h"
#include "engine/Texture.h"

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
        // Without this, coming back from a pushed battle would add a second layout over the first.
        removeAllChildren();
        Scene::onExit();
    }
};
