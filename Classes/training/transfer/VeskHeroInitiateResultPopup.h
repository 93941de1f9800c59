#pragma once

#include "bases/ResultPopup.h"

#include <array>

/// What has passed from the retired hero to its heir.
class VeskHeroInitiateResultPopup : public ResultPopup
{
public:
    VeskHeroInitiateResultPopup() : ResultPopup(tags::VeskHeroInitiateResultPopup) {}
    void bind(Binder& layout) override;

private:
    void fill() override;

    std::array<Ref<Label>, 3> mSpec;
};
