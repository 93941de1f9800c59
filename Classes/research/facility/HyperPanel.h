#pragma once

#include "bases/Page.h"
#include "engine/layouts/Layout.h"
#include "research/VeskResearchScene.h"

/// A page of the hyper tab, with its help button. By itself it is the page that says "not yet".
class HyperPanel : public Page
{
public:
    void bind(Binder& layout) override { layout.button("onHelpButtonClicked", this, &HyperPanel::onHelpButtonClicked); }

protected:
    VeskResearchScene* researchScene() const { return sceneAs<VeskResearchScene>(); }

private:
    void onHelpButtonClicked()
    {
        if (researchScene())
            researchScene()->showHResearchHelpPopup(this);
    }
};
