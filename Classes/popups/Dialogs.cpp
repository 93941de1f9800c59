/*
 * Builds the common dialogs with one, two or three buttons from option structs. Each builder loads
 * a layout, sets the tag, adds the dialog as a modal popup and only then puts in texts and
 * callbacks. They return null if the layout can't be loaded, so a caller that goes on to use the
 * dialog must check for that. Errors and offers get fixed tags and stop a running repeat battle.
 */
#include "core/Dialogs.h"

#include "core/Features.h"
#include "core/Popups.h"
#include "core/RepeatBattle.h"
#include "core/Tags.h"
#include "data/Terms.h"
#include "engine/layouts/Layout.h"
#include "engine/scene/Director.h"
#include "kv/Popup1Full.h"
#include "kv/Popup2Full.h"
#include "kv/Popup3Full.h"

namespace
{
// Lets a caller leave a button's text empty and still get a labelled button.
std::string orTerm(const std::string& text, const char* key)
{
    return text.empty() ? term(key) : text;
}

// The first match wins, so the order ranks the options: with a title and `materialRows` of 2 the
// title's layout is taken and the rows have no say. Without a title, 2 rows give the LD layout, or
// the TronPart one if there is a middle button.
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
    return options.buttonMiddle.empty() ? "ccb/Popup2Full_LD" : "ccb/Popup2Full_TronPart";
}

/// The texts and prices of both kinds of questions.
template <class Options> void fill(ChoiceDialog& dialog, const Options& options)
{
    popups().addModalPopup(&dialog);
    dialog.setBodyText(options.body);
    dialog.setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog.setButton1Text(orTerm(options.button1, "button_cancel"));
    dialog.setButton0KCallback(options.onButton0);
    dialog.setButton1Callback(options.onButton1);
    // Alarm and icon are touched only when given; otherwise the dialog keeps what it has.
    if (!options.alarm.empty())
        dialog.setAlarmText(options.alarm);
    if (!options.titleIcon.empty())
        dialog.setTitleIcon(options.titleIcon);
}
} // namespace

Popup1Full* commonPopup1(const Popup1Options& options)
{
    auto* dialog = readLayout<Popup1Full>("ccb/Popup1Full", runningScene());
    if (!dialog)
        return nullptr;
    // -1 leaves the dialog's own tag in place.
    if (options.tag != -1)
        dialog->setTag(options.tag);
    // Comes after the caller's tag and overrides it, because `withdrawError` finds the dialog by
    // `kError`.
    if (options.isError) {
        dialog->setTag(tags::kError);
        repeatBattle().stopAutoWar();
    }
    if (options.backKeyOnlyCloses)
        dialog->setBackKeyOnlyCloses();
    popups().addModalPopup(dialog, options.parent);
    dialog->setBodyText(options.body);
    dialog->setButton0Text(orTerm(options.button0, "button_confirm"));
    dialog->setButton0KCallback(options.onButton0);
    return dialog;
}

Popup1Full* commonErrorPopup1(const std::string& code, const Callback<>& onButton0)
{
    return commonPopup1({.body = errorText(code), .isError = true, .onButton0 = onButton0});
}

Popup2Full* commonPopup2(const Popup2Options& options)
{
    auto* dialog = readLayout<Popup2Full>(layoutOf(options));
    if (!dialog)
        return nullptr;
    if (options.tag != -1)
        dialog->setTag(options.tag);
    // As with errors, the offer's tag replaces one given by the caller.
    if (options.isOffer) {
        dialog->setTag(tags::kOffer);
        repeatBattle().stopAutoWar();
    }
    fill(*dialog, options);
    // Both share one label, but only `title` counts in `layoutOf`: a heading alone doesn't bring a
    // layout with a title.
    dialog->setBodyTitle(options.title + options.heading);
    dialog->setMessageLabel(options.message);
    dialog->setTimeNum(options.timeText);
    dialog->setTimeLabel(options.timeLabel);
    if (!options.buttonMiddle.empty())
        dialog->setButtonMiddleText(options.buttonMiddle);
    dialog->setButtonMiddleCallback(options.onButtonMiddle);
    if (!options.costText.empty())
        dialog->setCostText(options.costText);
    // Costs fill the slots from 0 in the order given, so their order in the options is their order
    // in the dialog.
    for (int slot = 0; const Cost& cost : options.costs)
        dialog->setCost(slot++, cost);
    if (options.crystals)
        dialog->followPrice(options.crystals);
    if (options.dailyEvent != 0)
        dialog->setDailyEventTag(options.dailyEvent);
    // Screen 0 stands for no tutorial guide.
    if (options.guide.screen != 0)
        features::tagForTutorial(dialog->button0(), options.guide.screen, options.guide.guide, -1);
    if (options.backKeyOnlyCloses)
        dialog->setBackKeyOnlyCloses();
    return dialog;
}

Popup3Full* commonPopup3(const Popup3Options& options)
{
    // `exter` goes before `sixResources`, as in `layoutOf`.
    const char* layout = options.exter          ? "ccb/hero/VeskExter3Popup"
                         : options.sixResources ? "ccb/Popup3Full_6"
                                                : "ccb/Popup3Full";
    auto* dialog = readLayout<Popup3Full>(layout);
    if (!dialog)
        return nullptr;
    if (options.tag != -1)
        dialog->setTag(options.tag);
    fill(*dialog, options);
    // Falls back to the same term as button 1, so a caller with three distinct choices has to name
    // this one or that one.
    dialog->setButton2Text(orTerm(options.button2, "button_cancel"));
    dialog->setButton2Callback(options.onButton2);
    dialog->setButton0Enabled(options.button0Enabled);
    if (!options.title.empty())
        dialog->setBodyTitle(options.title);
    return dialog;
}

// Takes back an error that has become pointless. One that leads on stays, as closing it here would
// pass over its next step; the cast also leaves alone a popup of another class under that tag.
void withdrawError()
{
    const auto* dialog = dynamic_cast<Popup1Full*>(popups().getPopup(tags::kError));
    if (dialog && !dialog->leadsOn())
        popups().closePopup(tags::kError);
}
