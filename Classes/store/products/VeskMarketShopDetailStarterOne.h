#pragma once

#include "store/products/PackageRow.h"

#include <json/value.h>

/// A starter package: resources, a hero and up to three items, in a frame of moving lights.
class VeskMarketShopDetailStarterOne : public PackageRow
{
public:
    /// The package's hero, in the form of the server's records.
    static Json::Value genHeroJson(int code);

    void bind(Binder& layout) override;

protected:
    void updateData() override;

private:
    void showResources();
    void showItems();
    void onUpdateView(float dt);
    void onHeroBtnClicked();

    float mSweep = 1;
    Ref<Label> mPackageTitleName, mPackageDesc, mHeroLbl;
    std::array<Ref<Label>, 5> mResources;
    Ref<Sprite> mHeroImg;
    std::array<Ref<Sprite>, 4> mHL;
};
