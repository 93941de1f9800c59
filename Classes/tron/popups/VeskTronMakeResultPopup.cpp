/*
 * Presents the tron just assembled and lets the player go to the trons or sell it. The question
 * and the sale both read it from the C16104 store, which must still hold it when the button is
 * pressed.
 */
#include "tron/popups/VeskTronMakeResultPopup.h"

#include "core/StoreWriting.h"
#include "core/VeskSound.h"
#include "engine/layouts/Layout.h"
#include "tron/TronRequests.h"

void VeskTronMakeResultPopup::bind(Binder& layout)
{
    ResultPopup::bind(layout);
    BIND(layout, mTron);
    layout.button("onGoTronButtonClicked", this, &VeskTronMakeResultPopup::onGoTronButtonClicked);
    layout.button("onDisassembleTronButtonClicked", this, &VeskTronMakeResultPopup::onDisassembleTronButtonClicked);
}

void VeskTronMakeResultPopup::fill()
{
    mTron->showAssembled();
    playSound("popup_assembly");
    sparkle();
}

void VeskTronMakeResultPopup::onGoTronButtonClicked()
{
    setButton0KCallback(mGoTron);
    close();
}

void VeskTronMakeResultPopup::onDisassembleTronButtonClicked()
{
    askToSellTron(Tron(store("C16104.tron")), {this, &VeskTronMakeResultPopup::send_A16101});
}

void VeskTronMakeResultPopup::send_A16101()
{
    // The id is captured now, since the store may hold another tron when the answer arrives.
    const auto sold = [this, id = store("C16104.tron.id").id()] {
        eraseFromStoredList("C16100.tron_list", "id", id);
        close();
    };
    sellTron(store("C16104.tron.id").id(), {this, sold});
}
