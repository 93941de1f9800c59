#pragma once

#include "engine/controls/Button.h"
#include "engine/drawing/Label.h"

/// A provider on the account page, as the layout template "provider-button" lays it out.
struct ProviderButton {
    Ref<Button> button;
    Ref<Label> caption;
    Ref<Node> linkIcon;

    /// "Facebook" binds mButtonFacebookSelect, mFacebookSelectName and mFacebookLinkIcon.
    void bind(Binder& layout, const std::string& provider);
    void show(const char* captionKey, bool linked, bool enabled = true) const;
};
