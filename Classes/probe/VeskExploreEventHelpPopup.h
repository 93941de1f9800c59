#pragma once

#include "bases/HelpPopup.h"

/// The probe event's rules, and a gallery of the heroes who wait at its end.
class VeskExploreEventHelpPopup : public HelpPopup
{
public:
    VeskExploreEventHelpPopup();
    void bind(Binder& layout) override;

protected:
    void fill() override { arrangeContents(0, 0); }
    void arrangeOwnContents(int tab, int page) override;
    void turnTo(int tab, int page) override;

private:
    pugi::xml_document mGallery;
    int heroPage = 0;
    Ref<Node> mHeroContents;
    Ref<Sprite> mHeroImage;
};
