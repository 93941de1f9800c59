/*
 * Chooses the package on the hub's banner and dresses its button and label. updatePackageNotify
 * keeps the current package while it is still a candidate and no change is due; otherwise it draws
 * one and refreshCode takes its looks. A click leaves the code with the calendar before the
 * market's scene is pushed.
 */
#include "hub/VeskGameMainPackage.h"

#include "core/Calendar.h"
#include "core/Chance.h"
#include "core/Openers.h"
#include "core/Popups.h"
#include "data/DataFiles.h"
#include "data/DataMarket.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Files.h"
#include "hub/EmpireFigures.h"
#include "hub/NoticeRules.h"

void VeskGameMainPackage::bind(Binder& layout)
{
    BIND(layout, mNotifyPackage, mNotifyPackageBanner);
    layout.button("onNotifyPackageClicked", this, &VeskGameMainPackage::onNotifyPackageClicked);
}

void VeskGameMainPackage::updatePackageNotify()
{
    const std::vector<int> codes = notice::packageCandidates();
    const bool isTimeForAnother = calendar().checkPackageBannerRefresh();
    if (codes.empty()) {
        setVisible(false);
        mPackageCode = 0;
        return;
    }
    if (!isTimeForAnother && std::ranges::find(codes, mPackageCode) != codes.end())
        return;
    // The draw is over places in the list, not over distinct codes, and may hit the current
    // package again.
    const int code = codes[choice(static_cast<int>(codes.size()))];
    if (code <= 0)
        return;
    mPackageCode = code;
    refreshCode(code);
    setVisible(true);
}

void VeskGameMainPackage::refreshCode(int code)
{
    static constexpr std::pair<Control::State, const char*> kLooks[] = {
        {Control::Disabled, "d"}, {Control::Highlighted, "p"}, {Control::Selected, "p"}, {Control::Normal, "n"}};
    mNotifyPackageBanner->setText(DataMarket::getDataByCode(code, "pack_tag"));
    shrinkToFit(mNotifyPackageBanner);
    const std::string icon = DataMarket::getDataByCode(code, "pack_icon");
    for (const auto& [state, look] : kLooks) {
        const std::string picture = format("img/icon/%s-%s.png", icon.c_str(), look);
        // An icon named "box" looks for img/icon/box-n.png as its normal look. Where a picture is
        // missing, the button keeps the background it had for that state.
        if (staysInFolder(icon) && files().exists(picture))
            mNotifyPackage->setBackground(create<NinePatch>(picture), state);
    }
    refreshBanner();
}

void VeskGameMainPackage::timelineEnded(const std::string& name)
{
    // The entrance plays once and hands over to the banner's own timeline.
    if (name == "show")
        runTimeline("banner");
}

void VeskGameMainPackage::onNotifyPackageClicked()
{
    if (popups().showServerErrorPopup())
        return;
    calendar().packageBannerTarget = mPackageCode;
    pushFeatureScene("VeskMarketScene");
}
