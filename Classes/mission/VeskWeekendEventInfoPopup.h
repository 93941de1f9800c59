#pragma once

#include "bases/Popup.h"
#include "core/StateWatch.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>

/// Tells of the daily event and of the aliens' visit between two race wars, and how long each lasts yet.
class VeskWeekendEventInfoPopup : public Popup
{
public:
    VeskWeekendEventInfoPopup() : Popup(tags::VeskWeekendEventInfoPopup, 2801) {}

    void bind(Binder& layout) override;
    void updateData();

protected:
    void fill() override { updateData(); }

private:
    /// One event; only the larger layout has a second.
    struct Section {
        void show(const std::string& message, const std::string& description, int picture);
        void showTime(int64_t seconds);

        Ref<Sprite> image;
        Ref<Label> message, description, timeCaption, time;
    };

    void showTimes(int);
    /// Null while they are away.
    Section* alienSection();

    std::array<Section, 2> mSections;
    Ref<Node> mSection2;
    StateWatch mEvents;
    StoredClock mClock;
};
