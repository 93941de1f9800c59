#include "player/info/VeskInfoMyInfoResetPopup.h"

#include "bases/InputField.h"
#include "bridge/PendingReceipts.h"
#include "bridge/VeskModuleManager.h"
#include "core/Dialogs.h"
#include "core/Features.h"
#include "core/Format.h"
#include "core/HttpGet.h"
#include "core/OwnEmpire.h"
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
    if (mEditBox || !mEditBoxImg)
        return;
    mEditBox = replaceWithField(mEditBoxImg, kFieldLength);
    mEditBox->setName("mEditBox");
    mEditBox->setPlaceholder(term("holder_reset"));
    mEditBox->setMode(TextField::Mode::NoSuggestions);
    mEditBox->setDelegate(this);
}

void VeskInfoMyInfoResetPopup::returned(TextField* field)
{
    const std::string expected = ownEmpireName() + std::to_string(store("info.level.cur").integer());
    setEnabled(mButtonConfirm, field->text() == expected);
}

void VeskInfoMyInfoResetPopup::send_A01110()
{
    if (pendingReceipts().areAwaited()) // they would wait for ever for an empire that is gone
        return void(commonErrorPopup1("926"));
    HttpGet::getInstance()->send("A01110", gameAddress("/_content/empire_reset.php"), this,
                                 &VeskInfoMyInfoResetPopup::onRecvPacket);
}

void VeskInfoMyInfoResetPopup::onRecvPacket(const Reply& reply)
{
    if (reply.is("C01110") || reply.isLost()) // whether the empire is gone, the title finds out
        moduleManager().goTitle();
}

void VeskInfoMyInfoResetPopup::goVeskCreateEmpire()
{
    features::adoptTopBar(nullptr);
    if (Node* screen = readLayout("ccb/VeskCreateEmpire"))
        director().replace(Scene::holding(screen));
}
