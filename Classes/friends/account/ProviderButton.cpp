/*
 * Finds and fills the nodes of one provider's entry, deriving their member names from the
 * provider's name.
 */
#include "friends/account/ProviderButton.h"

#include "bases/Fill.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"

void ProviderButton::bind(Binder& layout, const std::string& provider)
{
    layout.member("mButton" + provider + "Select", button);
    layout.member("m" + provider + "SelectName", caption);
    layout.member("m" + provider + "LinkIcon", linkIcon);
}

void ProviderButton::show(const char* captionKey, bool linked, bool enabled) const
{
    setText(caption, term(captionKey));
    setShown(linkIcon, linked);
    // The parent is shown, not the button alone, so an entry hidden as a whole appears too.
    setShown(button->parent(), true);
    setEnabled(button, enabled);
}
