#pragma once

#include "bases/Page.h"
#include "core/Features.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "research/VeskResearchScene.h"

/// A row of large cards, each of which leads to a mode of the research scene.
class ResearchMenu : public Page
{
protected:
    /// The tutorial points at the cards with a guide.
    template <int Mode> void bindCard(Binder& layout, int number, int screen = -1, int guide = -1)
    {
        Ref<Button> card;
        layout.member(format("mResearch%d", number), card);
        layout.button(format("onResearch%dClicked", number), this, &ResearchMenu::onCardClicked<Mode>);
        features::tagForTutorial(card, screen, guide, -1);
    }

private:
    template <int Mode> void onCardClicked()
    {
        if (auto* scene = sceneAs<VeskResearchScene>())
            scene->fetchThenShow(Mode);
    }
};
