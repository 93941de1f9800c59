#pragma once

#include "bases/FeatureScene.h"

#include <pugixml.hpp>

class VeskExpedition;
class VeskExpeditionPrepareScene;
class VeskPlanetColonize;
class VeskPlanetList;

/// The empire's planets in three tabs that share one layout: the own ones, the new ones, the expeditions.
class VeskPlanetScene : public FeatureScene
{
public:
    enum Tab { kOwn, kNew, kExpedition };

    VeskPlanetScene();
    ~VeskPlanetScene() override;

    /// The tab that it is on, or going to.
    int currentTab = kOwn;

    /// Opened on the new planets, it fetches the list itself.
    void open(const SceneOpening& opening) override;
    /// Each tab's data is fetched first; the panels move when it has come.
    void goPlanetList();
    void onTabExpeditionClicked();

    /// Shows the new planets, as far as there are any or they can be searched for.
    void updateColonizeData();

    void pushAndGoVeskPlanetInteriorScene();
    VeskExpeditionPrepareScene* pushAndGoVeskExpeditionPrepareScene(int area, const pugi::xml_node& areaNode);

    void goHome() override;
    void bind(Binder& layout) override;
    void onEnter() override;

private:
    void onTabOwnClicked() { goPlanetList(); }
    void onTabNewClicked();
    void sendPlanetList_A02100();
    void onRecv_C02100();
    void onRecv_C02201();

    void showMessageOf(int tab);
    void updatePlanetListData();
    void updateExpeditionData();
    void moveToCurrentTab();
    void tabReached(const std::string& timeline);

    int mShownTab = kOwn;
    std::array<Ref<Button>, 3> mTabs;
    Ref<VeskPlanetList> mVeskPlanetList;
    Ref<VeskPlanetColonize> mVeskPlanetColonize;
    Ref<VeskExpedition> mVeskExpedition;
    Ref<Node> mPlanetNotYetNode, mPlanetNotYet, mExpeditionLimitNode, mExpeditionLimit;
};
