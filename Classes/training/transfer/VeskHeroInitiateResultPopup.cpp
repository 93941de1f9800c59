#include "training/transfer/VeskHeroInitiateResultPopup.h"

#include "core/Format.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "training/TrainingRecord.h"

namespace
{
constexpr const char* kNames[] = {"hero_transfer_exp", "hero_transfer_ability", "hero_transfer_skill"};
} // namespace

void VeskHeroInitiateResultPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    layout.members("mSpec%d", mSpec);
}

void VeskHeroInitiateResultPopup::fill()
{
    ResultPopup::fill();
    for (Label* line : mSpec)
        setShown(line, false);
    size_t next = 0;
    for (const char* const* name = kNames; const int64_t amount : passedInheritance()) {
        if (amount > 0) {
            setText(mSpec[next], term(*name) + " +" + number_format(amount));
            setShown(mSpec[next++], true);
        }
        ++name;
    }
}
