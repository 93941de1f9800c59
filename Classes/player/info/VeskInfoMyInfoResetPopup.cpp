/*
 * Guards the reset of the empire behind a typed confirmation. The confirm button starts disabled,
 * the text field is put in place once the popup has appeared, and returned enables the button only
 * on an exact match. Confirming closes the popup first and then sends the order, after which the
 * title takes over.
 */
#include "player/info/VeskInfoMyInfoResetPopup.h"

#include "bases/InputField.h"
#include "bridge/PendingReceipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/OwnEmpire.h"
#include "core/Server.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"

void VeskInfoMyInfoResetPopup::bind(Binder& layout)
{
    BIND(layout, mEditBoxImg, mButtonConfirm);
    layout.button("onButtonConfirmClicked", this, &VeskInfoMyInfoResetPopup::onButtonConfirmClicked);
    layout.button("onButtonCancelClicked", this, &VeskInfoMyInfoResetPopup::onButtonCancelClicked);
}

void VeskInfoMyInfoResetPopup::createEditbox()
{
    constexpr int kFieldLength = 20;
    // Appearing again must not put a second field in place of the image.
    if (mEditBox)
        return;
    mEditBox = replaceWithField(mEditBoxImg, kFieldLength);
    mEditBox->setName("mEditBox");
    mEditBox->setPlaceholder(term("holder_reset"));
    mEditBox->setMode(TextField::Mode::NoSuggestions);
    mEditBox->setDelegate(this);
}

void VeskInfoMyInfoResetPopup::returned(TextField* field)
{
    // Name and level are joined without a space: an empire "Nova" at level 12 needs "Nova12". A
    // later mismatch disables the button again.
    const std::string expected = ownEmpireName() + std::to_string(ownLevel());
    setEnabled(mButtonConfirm, field->text() == expected);
}

void VeskInfoMyInfoResetPopup::send_A01110()
{
    if (pendingReceipts().areAwaited()) { // they would wait for ever for an empire that is gone
        commonErrorPopup1("926");
        return;
    }
    const Callback<> leave{this, [] { moduleManager().goTitle(); }};
    order("A01110", "/_content/empire_reset.php", {}, {.ifLost = leave, .done = leave}); // the title asks what is left
}

void VeskInfoMyInfoResetPopup::goVeskCreateEmpire()
{
    features::adoptTopBar(nullptr);
    if (Node* screen = readLayout("ccb/VeskCreateEmpire"))
        director().replace(Scene::holding(screen));
}
