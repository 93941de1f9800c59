/*
 * Passes one area's data to the page in this scene and tells the page which host to return to; the
 * page is dereferenced unchecked, so init() must have succeeded before setPrepareData().
 */
#include "expedition/VeskExpeditionPrepareScene.h"

#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

void VeskExpeditionPrepareScene::bind(Binder& layout)
{
    FeatureScene::bind(layout);
    BIND(layout, mVeskExpeditionPrepare);
}

void VeskExpeditionPrepareScene::setPrepareData(int areaId, const pugi::xml_node& areaNode)
{
    mVeskExpeditionPrepare->setPrepareData(areaId, areaNode);
}

void VeskExpeditionPrepareScene::fill()
{
    showSubTitle(term("title_expedition_dispatch"));
    mVeskExpeditionPrepare->returnScene = hostScene;
}

void VeskExpeditionPrepareScene::goBack()
{
    mVeskExpeditionPrepare->send_A02201();
}

void VeskExpeditionPrepareScene::backKeyPressed()
{
    director().pop();
}
