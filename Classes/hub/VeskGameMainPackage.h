#pragma once

#include "engine/controls/Button.h"
#include "engine/scene/Node.h"

class VeskGameMain;

/// The hub's banner for one package of the shop; the hub chooses which.
class VeskGameMainPackage : public Node
{
public:
    void bind(Binder& layout) override;
    void timelineEnded(const std::string& name) override;

    /// Takes the package's tag and pictures. The banner is hidden afterwards, until the hub shows it.
    void refreshCode(int code);
    void refreshBanner() { runTimeline("show"); }

    Weak<VeskGameMain> mGameMain;

private:
    void onNotifyPackageClicked();

    Ref<Button> mNotifyPackage;
    Ref<Label> mNotifyPackageBanner;
};
