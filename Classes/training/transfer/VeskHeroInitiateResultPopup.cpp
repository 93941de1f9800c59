/*
 * Lists what the heir has received, read from the stored reply to the transfer, one line for each
 * amount above 0.
 */
#include "training/transfer/VeskHeroInitiateResultPopup.h"

#include "core/Format.h"
#include "core/Store.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

namespace
{
/// The key of the reply, and that of its name.
constexpr std::pair<const char*, const char*> kPassed[] = {
    {"step", "hero_transfer_exp"}, {"step2", "hero_transfer_ability"}, {"step3", "hero_transfer_skill"}};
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
    // Counts the lines used, so an amount of 0 leaves no gap: 0, 50 and 20 fill the first two
    // lines. It stays in range because kPassed and mSpec both have three entries.
    size_t next = 0;
    for (const auto& [key, name] : kPassed) {
        if (const int64_t amount = store("C16118").at(key).number(); amount > 0) {
            setText(mSpec[next], term(name) + " +" + number_format(amount));
            setShown(mSpec[next++], true);
        }
    }
}
