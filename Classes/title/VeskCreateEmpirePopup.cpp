/*
 * Asks for an empire's name in two steps on one panel: an input page with a field and a check
 * button, then a confirmation page with the name and the race. setLayerType switches between the
 * pages, and nameValidCheck guards the way to the second. The name stays in the text field until
 * the popup has closed; only then, and only if the player confirmed, is it handed to the creator.
 */
#include "title/VeskCreateEmpirePopup.h"

#include "bases/InputField.h"
#include "bases/TaggedParts.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "title/EmpireName.h"
#include "title/VeskCreateEmpire.h"

namespace
{
constexpr int kPanel = 999;
// The hundreds name the page and the rest the part on it; part() relies on this numbering.
constexpr int kInputPage = 100, kInputFrame = 101, kErrorLine = 104, kCheckButton = 105;
constexpr int kConfirmationPage = 200, kEmpireName = 203, kRaceIcon = 204, kCreateButton = 206, kRaceName = 207;
/// More than a name may have: who types too much is told so.
constexpr int kFieldLetters = 16;

std::string textOf(NameFault fault)
{
    switch (fault) {
    case NameFault::Character:
        return term("msg_name_error");
    case NameFault::TooLong:
        return term("msg_name_long");
    case NameFault::TooShort:
        return errorText("800");
    case NameFault::Abuse:
        return term("msg_name_abuse");
    case NameFault::None:
        break;
    }
    return "";
}
} // namespace

template <class T> T* VeskCreateEmpirePopup::part(int tag) const
{
    // Integer division finds the page: 206 / 100 * 100 is 200, and 206 is then looked up on it. A
    // tag such as 200 leaves no remainder and gives the page itself. A part of another type than T
    // comes back as null.
    Node* page = childByTag(kPanel)->childByTag(tag / 100 * 100);
    return dynamic_cast<T*>(tag % 100 ? page->childByTag(tag) : page);
}

void VeskCreateEmpirePopup::bind(Binder& layout)
{
    Node* panel = needTagged(layout, this, {kPanel});
    Node* input = needTagged(layout, panel, {kInputPage});
    needTagged<NinePatch>(layout, input, {kInputFrame});
    needTagged<Label>(layout, input, {kErrorLine});
    needTagged<Button>(layout, input, {kCheckButton});
    Node* confirmation = needTagged(layout, panel, {kConfirmationPage});
    needTagged<Label>(layout, confirmation, {kEmpireName, kRaceName});
    needTagged<Sprite>(layout, confirmation, {kRaceIcon});
    needTagged<Button>(layout, confirmation, {kCreateButton});
    layout.button("onButtonClicked", this, &VeskCreateEmpirePopup::onButtonClicked);
    layout.button("onCloseClicked", this, &VeskCreateEmpirePopup::onCloseClicked);
}

void VeskCreateEmpirePopup::fill()
{
    setLayerType(kInput, "");
}

void VeskCreateEmpirePopup::setLayerType(LayerType type, const std::string& name)
{
    const bool input = type == kInput;
    part(kInputPage)->setVisible(input);
    // The button of the hidden page is disabled as well as hidden, so only the visible page's
    // button can act.
    part<Button>(kCheckButton)->setEnabled(input);
    part(kConfirmationPage)->setVisible(!input);
    part<Button>(kCreateButton)->setEnabled(!input);
    if (input) {
        part(kErrorLine)->setVisible(false);
        createEditbox(part<NinePatch>(kInputFrame));
    } else {
        part<Label>(kEmpireName)->setText(name);
        part<Sprite>(kRaceIcon)->setImage(Terms::getRaceIconLargePath(mRace));
        // Race 2 is the alliance; any other number is shown as the axis.
        part<Label>(kRaceName)->setText(term(mRace == 2 ? "race_alliance" : "race_axis"));
    }
}

void VeskCreateEmpirePopup::createEditbox(NinePatch* frame)
{
    if (!frame)
        return;
    mEditBox = replaceWithField(frame, kFieldLetters);
    mEditBox->setName("mEditBox");
    mEditBox->setMode(TextField::Mode::NoSuggestions);
    mEditBox->setDelegate(this);
}

void VeskCreateEmpirePopup::deleteEditbox()
{
    mEditBox->removeFromParent();
    mEditBox = nullptr;
}

// A finished edit clears the last complaint and enables the check button, which nameValidCheck
// disables after a bad name.
void VeskCreateEmpirePopup::returned(TextField*)
{
    part(kErrorLine)->setVisible(false);
    part<Button>(kCheckButton)->setEnabled(true);
}

bool VeskCreateEmpirePopup::nameValidCheck()
{
    const NameFault fault = checkEmpireName(mEditBox->text());
    const bool valid = fault == NameFault::None;
    // Only a name that is too long is wiped; after other faults the text stays, so the player can
    // correct it.
    if (fault == NameFault::TooLong)
        mEditBox->setText("");
    part<Label>(kErrorLine)->setText(textOf(fault));
    part(kErrorLine)->setVisible(!valid);
    part<Button>(kCheckButton)->setEnabled(valid);
    return valid;
}

void VeskCreateEmpirePopup::onButtonClicked(Object* sender)
{
    if (isClosing())
        return;
    // Both pages' buttons arrive here and are told apart by the sender. A name that fails the
    // check falls through to the second condition, which does not match, and the input page stays.
    if (sender == part(kCheckButton) && nameValidCheck()) {
        setLayerType(kConfirmation, mEditBox->text());
    } else if (sender == part(kCreateButton) && mCreator) {
        mConfirmed = true;
        close();
    }
}

void VeskCreateEmpirePopup::closed()
{
    // The text has to be read before the field is removed. Closing without confirming leaves
    // mConfirmed false, and nothing is requested.
    const std::string name = mEditBox->text();
    deleteEditbox();
    if (mConfirmed && mCreator)
        mCreator->requestCreateEmpire(name);
}
