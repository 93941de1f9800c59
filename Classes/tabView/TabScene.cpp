#include "tabView/TabScene.h"

#include "core/Features.h"
#include "engine/layouts/Layout.h"

void TabScene::bind(Binder& layout)
{
    BIND(layout, mVeskMainTop, mTabView);
}

Node* TabScene::readFrame(const std::string& layout)
{
    Node* root = readLayout(layout, this);
    if (!root)
        return nullptr;
    addChild(root);
    return root;
}

void TabScene::onEnter()
{
    features::adoptTopBar(mVeskMainTop); // first: a war room that lies over the tabs brings its own
    Scene::onEnter();
}
