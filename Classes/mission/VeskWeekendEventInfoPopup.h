#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"
#include "engine/drawing/Sprite.h"

#include <array>
#include <optional>

/// Tells of the daily event and of the aliens' visit between two race wars, and how long each lasts yet.
class VeskWeekendEventInfoPopup : public Popup
{
public:
    VeskWeekendEventInfoPopup() : Popup(89, 2801) {}

    void bind(Binder& layout) override;
    void updateData();
    /// A negative time shows the clocks without lowering them.
    void refreshRemainTime(float dt);

protected:
    void fill() override;

private:
    /// One event; only the larger layout has a second.
    struct Section {
        void show(const std::string& message, const std::string& description, int picture);
        void showTime(int seconds);

        Ref<Sprite> image;
        Ref<Label> message, description, timeCaption, time;
    };

    void onConfirmClicked(Object* sender, ControlEvent event) { close(); }
    /// Null while they are away.
    Section* alienSection();

    std::array<Section, 2> mSections;
    std::optional<int> mAlienTime; // as the last tick left it
};
