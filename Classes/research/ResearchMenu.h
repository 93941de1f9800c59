#pragma once

#include "bases/Page.h"
#include "engine/layouts/Layout.h"
#include "research/VeskResearchScene.h"

/// A row of large cards, each of which leads to a mode of the research scene.
class ResearchMenu : public Page
{
protected:
    template <int Mode> void bindCard(Binder& layout, const std::string& handler)
    {
        layout.button(handler, this, &ResearchMenu::onCardClicked<Mode>);
    }

private:
    template <int Mode> void onCardClicked()
    {
        if (auto* scene = sceneAs<VeskResearchScene>())
            scene->fetchThenShow(Mode);
    }
};
