#pragma once

#include "engine/controls/ScrollView.h"
#include "hub/VeskGameMain.h"
#include "tests/support/Game.h"

#include <algorithm>

class HubTest : public GameTest
{
protected:
    /// Lays JSON over the state store, member by member; apostrophes stand for quotes.
    static void put(std::string text)
    {
        std::ranges::replace(text, '\'', '"');
        merge(storeTree(), json("{" + text + "}"));
    }

    /// A feature's scene comes and goes.
    void comeBack()
    {
        director().push(create<Scene>());
        frame();
        director().pop();
        wait(1.5f);
    }

    /// Scrolls the centre menu to it first.
    void tapMenu(const std::string& name)
    {
        auto* menu = find<ScrollView>("mScrollViewCenter");
        if (const Node* node = find(name); node && node->isInside(menu)) {
            const float x = menu->offset().x + windowSize().width / 2 - middleOf(node).x;
            menu->setOffset({std::clamp(x, menu->lowestOffset().x, 0.0f), 0});
        }
        tap(name);
    }

private:
    static void merge(Json::Value& into, const Json::Value& from)
    {
        if (!into.isObject() || !from.isObject()) {
            into = from;
            return;
        }
        for (const std::string& key : from.getMemberNames())
            merge(into[key], from[key]);
    }
};
