#pragma once

#include "engine/controls/Button.h"
#include "engine/scene/Node.h"

/// The hub's banner for one package of the shop.
class VeskGameMainPackage : public Node
{
public:
    void bind(Binder& layout) override;
    void timelineEnded(const std::string& name) override;

    /// Offers another package now and then, and when the empire can't buy this one any more; hides without any.
    void updatePackageNotify();
    void refreshBanner() { runTimeline("show"); }

private:
    /// Takes the package's tag and pictures.
    void refreshCode(int code);
    void onNotifyPackageClicked();

    int mPackageCode = 0;
    Ref<Button> mNotifyPackage;
    Ref<Label> mNotifyPackageBanner;
};
