#pragma once

#include "bases/GlowIcon.h"
#include "bases/HelpPopup.h"
#include "engine/controls/ScrollView.h"
#include "system/help/VeskSystemHelpLevelContent.h"

/// Help on star systems: pages, where modules are found, and each system's levels.
class VeskSystemHelpPopup : public HelpPopup
{
public:
    enum Tab { kPages, kModules, kLevels };

    VeskSystemHelpPopup() : HelpPopup(tags::VeskSystemHelpPopup, 0, "vqdata_system_help.xml", 1) {}

    void bind(Binder& layout) override;

private:
    void fill() override;
    /// The levels' tab takes a system's id for its page; 0 is the first.
    void arrangeOwnContents(int tab, int page) override;
    void onSystemIconClicked(int systemId);

    Ref<Node> mModuleContents, mLevelContents;
    Ref<ScrollView> mScrollView;
    Ref<VeskSystemHelpLevelContent> mLevelContent;
    std::array<Ref<GlowIcon>, 8> mIcons;
};
