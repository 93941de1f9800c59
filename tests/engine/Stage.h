/*
 * Gives a test a scene that already runs and turns simple calls into touches, each followed by a
 * frame so that the scene reacts before the next; the director and the touches are shared between
 * tests, so the destructor resets them.
 */
#pragma once

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

#include <gtest/gtest.h>

/// A running scene and a finger. Frames last a sixtieth of a second.
struct Stage : testing::Test {
    Stage()
    {
        root = create<Scene>();
        director().run(root);
        frame();
    }
    ~Stage() override
    {
        director().clear();
        touches().clear();
        touches().setGate(nullptr);
        touches().setBeforePress(nullptr);
        // Let go before the drain, so that the scene can end within this test and not during the
        // next.
        root = nullptr;
        ObjectPool::drain();
    }

    void frame(int count = 1)
    {
        while (count-- > 0)
            director().frame(1 / 60.0f);
    }
    void press(Point at, int id = 0)
    {
        touches().began(id, at);
        frame();
    }
    void move(Point to, int id = 0)
    {
        touches().moved(id, to);
        frame();
    }
    void lift(Point at, int id = 0)
    {
        touches().ended(id, at);
        frame();
    }
    void tap(Point at)
    {
        press(at);
        lift(at);
    }

    /// Puts a node's box there, on `parent` or on the scene.
    template <class T> T* put(T* node, Rect box, Node* parent = nullptr, int z = 0)
    {
        node->setContentSize(box.size());
        node->setAnchor(0, 0);
        node->setPosition(box.x, box.y);
        (parent ? parent : root.get())->addChild(node, z);
        return node;
    }

    Ref<Scene> root;
};
