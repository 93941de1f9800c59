#include "hub/VeskGameMainPackage.h"

#include "data/DataFiles.h"
#include "data/DataMarket.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "hub/EmpireFigures.h"
#include "hub/VeskGameMain.h"

void VeskGameMainPackage::bind(Binder& layout)
{
    BIND(layout, mNotifyPackage, mNotifyPackageBanner);
    layout.button("onNotifyPackageClicked", this, &VeskGameMainPackage::onNotifyPackageClicked);
}

void VeskGameMainPackage::refreshCode(int code)
{
    static constexpr std::pair<Control::State, const char*> kLooks[] = {
        {Control::Disabled, "d"}, {Control::Highlighted, "p"}, {Control::Selected, "p"}, {Control::Normal, "n"}};
    setVisible(false);
    mNotifyPackageBanner->setText(DataMarket::getDataByCode(code, "pack_tag"));
    shrinkToFit(mNotifyPackageBanner);
    const std::string icon = DataMarket::getDataByCode(code, "pack_icon");
    for (const auto& [state, look] : kLooks) {
        const std::string picture = format("img/icon/%s-%s.png", icon.c_str(), look);
        if (staysInFolder(icon) && files().exists(picture))
            mNotifyPackage->setBackground(create<NinePatch>(picture), state);
    }
    refreshBanner();
}

void VeskGameMainPackage::timelineEnded(const std::string& name)
{
    if (name == "show")
        runTimeline("banner");
}

void VeskGameMainPackage::onNotifyPackageClicked()
{
    if (mGameMain)
        mGameMain->onNotifyPackageClicked();
}
