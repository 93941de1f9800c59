/*
 * Builds the one-, two- and three-button dialogs in the same way: pick a layout, read it as its
 * dialog class, set the tag, hand it to the popups as modal, then fill in the texts. Each gives
 * null, with nothing added, when the layout can't be read.
 */
#include "core/Dialogs.h"

#include "core/Popups.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"

namespace
{
constexpr int kTronPartTag = 25;

std::string orTerm(const std::string& text, const char* key)
{
    return text.empty() ? term(key) : text;
}

// The first match wins: exter, then six resources, a title, and material rows. A title therefore
// hides the choice by materialRows, and tag 25 selects the TronPart form only with at least one
// row and none of the others set.
const char* layoutOf(const Popup2Options& options)
{
    if (options.exter)
        return "ccb/hero/VeskExter2Popup";
    if (options.sixResources)
        return "ccb/Popup2Full_6";
    if (!options.title.empty())
        return options.timeText.empty() ? "ccb/Popup2Full_title" : "ccb/Popup2Full_title_time";
    if (options.materialRows < 1)
        return "ccb/Popup2Full";
    return options.tag == kTronPartTag ? "ccb/Popup2Full_TronPart" : "ccb/Popup2Full_LD";
}
} // namespace

Popup1Full* commonPopup1(const std::string& body, const std::string& buttonText, Node* parent, int tag)
{
    auto* dialog = readLayout<Popup1Full>("ccb/Popup1Full", runningScene());
    if (!dialog)
        return nullptr;
    dialog->setTag(tag == -1 ? Popup1Full::kTag : tag);
    popups().addModalPopup(dialog, parent);
    dialog->setBodyText(body);
    dialog->setButton0Text(orTerm(buttonText, "button_confirm"));
    return dialog;
}

Popup1Full* commonErrorPopup1(const std::string& code)
{
    // Carries a tag of its own, so an error can be told from an ordinary message.
    return commonPopup1(errorText(code), "", nullptr, tags::kError);
}

Popup2Full* commonPopup2(const Popup2Options& options)
{
    auto* dialog = readLayout<Popup2Full>(layoutOf(options), options.owner);
    if (!dialog)
        return nullptr;
    dialog->setTag(options.tag == -1 ? Popup2Full::kTag : options.tag);
    popups().addModalPopup(dialog);
    dialog->setBodyTitle(options.title);
    dialog->setTimeNum(options.timeText);
    dialog->setBodyText(options.body);
    dialog->setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog->setButton1Text(orTerm(options.button1, "button_cancel"));
    return dialog;
}

Popup3Full* commonPopup3(const Popup3Options& options)
{
    const char* layout = options.exter          ? "ccb/hero/VeskExter3Popup"
                         : options.sixResources ? "ccb/Popup3Full_6"
                                                : "ccb/Popup3Full";
    auto* dialog = readLayout<Popup3Full>(layout, options.owner);
    if (!dialog)
        return nullptr;
    dialog->setTag(options.tag == -1 ? Popup3Full::kTag : options.tag);
    popups().addModalPopup(dialog);
    dialog->setBodyText(options.body);
    dialog->setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog->setButton1Text(orTerm(options.button1, "button_cancel"));
    // Buttons 1 and 2 fall back to the same cancel text, so a caller that leaves both empty shows
    // it twice.
    dialog->setButton2Text(orTerm(options.button2, "button_cancel"));
    return dialog;
}
