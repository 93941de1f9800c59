/*
 * Declares the help popup with a catalogue of its own, where icons pick a technology and its
 * details fill a fixed number of rows.
 */
#pragma once

#include "bases/GlowIcon.h"
#include "bases/HelpPopup.h"
#include "engine/controls/ScrollView.h"

#include <map>

/// The help of hyper research: three tabs of pages, and a catalogue of all hyper technologies.
class VeskHResearchHelpPopup : public HelpPopup
{
public:
    VeskHResearchHelpPopup();
    void bind(Binder& layout) override;

protected:
    void fill() override;
    void arrangeOwnContents(int tab, int page) override;

private:
    static constexpr int kCategories = 3, kSpecRows = 4;

    /// The technologies of the n-th category.
    pugi::xml_node technologiesOf(int category) const;
    // Empty past the last category, or where the layout has no label for it; loops over the
    // categories end on that.
    pugi::xml_node categoryAt(int category) const;
    void updateHResearchList();
    std::vector<Node*> iconsOf(int category);
    void onHResearchSelected(int id);
    void showDetail(const pugi::xml_node& tech);

    pugi::xml_document mCatalogue;
    // By technology id, to move the glow when the choice changes.
    std::map<int, Ref<GlowIcon>> mIcons;
    Ref<Node> mCatalogContents;
    Ref<ScrollView> mScrollView;
    std::array<Ref<Label>, kCategories> mCategoryLabel;
    Ref<Sprite> mResearchIcon;
    Ref<Label> mResearchName, mResearchDesc;
    std::array<Ref<Node>, kSpecRows> mSpecNode;
    std::array<Ref<Sprite>, kSpecRows> mSpecIcon;
    std::array<Ref<Label>, kSpecRows> mSpecLabel, mSpecNum;
};
