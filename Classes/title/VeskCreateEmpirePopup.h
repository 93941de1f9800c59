#pragma once

#include "bases/Popup.h"
#include "engine/controls/Button.h"
#include "engine/controls/TextField.h"

class VeskCreateEmpire;

/// Takes the new empire's name on its first page and has it confirmed on the second.
class VeskCreateEmpirePopup : public Popup, public TextFieldDelegate
{
public:
    VeskCreateEmpirePopup() : Popup(tags::VeskCreateEmpirePopup, 1900) {}
    void bind(Binder& layout) override;
    void returned(TextField* field) override;

    int mRace = 1;
    Weak<VeskCreateEmpire> mCreator;

protected:
    void fill() override;
    void closed() override;

private:
    enum LayerType { kInput = 1, kConfirmation = 2 };

    /// A page, or one of its parts: 104 lies on page 100.
    template <class T = Node> T* part(int tag) const;
    void setLayerType(LayerType type, const std::string& name);
    void createEditbox(NinePatch* frame);
    void deleteEditbox();
    bool nameValidCheck();
    void onButtonClicked(Object* sender);
    void onCloseClicked() { close(); }

    Ref<TextField> mEditBox;
    bool mConfirmed = false;
};
