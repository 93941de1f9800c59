#pragma once

#include "bases/Popup.h"
#include "engine/drawing/Label.h"

#include <array>

/// The chances of each kind of recruitment, beside those of the daily event while it runs. Its subject is the kind
/// whose column stands out.
class VeskHeroRecruitHelpPopup : public Popup
{
public:
    VeskHeroRecruitHelpPopup() : Popup(tags::VeskHeroRecruitHelpPopup) {}
    void bind(Binder& layout) override;

private:
    static constexpr int kColumns = 4, kRows = 7;
    struct Cell {
        void show(const std::string& key, bool eventRuns) const;
        Ref<Label> rate, eventRate;
        float laidOutX = 0;
    };

    void fill() override;
    void onCloseClicked() { close(); }

    std::array<std::array<Cell, kRows>, kColumns> mCells;
    std::array<Ref<Node>, 3> mOverlay;
};
