/*
 * Lets the player set three switches and keeps them on the device. fill reads the settings into
 * the switches, taps change only the switches, and closing is what writes them, starts or stops
 * the music and tells the server. The popup itself closes when that order is done.
 */
#include "player/info/VeskInfoMyInfoOptionPopup.h"

#include "core/Server.h"
#include "core/VeskSound.h"
#include "core/Waiting.h"
#include "engine/layouts/Layout.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"

using Options = VeskInfoMyInfoOptionPopup;

void Options::bind(Binder& layout)
{
    constexpr int kLinks = 5;
    for (Switch& each : mSwitches) {
        layout.member(format("%sOn", each.name), each.on);
        layout.member(format("%sOff", each.name), each.off);
    }
    mLinks.bind(layout);
    layout.button("onButtonClicked", this, &Options::onButtonClicked);
    layout.button("onCloseClicked", this, &Options::onCloseClicked);
    for (int i = 0; i < kLinks; ++i)
        layout.button(format("onLinkButton%dClicked", i), this, &Options::onLinkButtonClicked);
}

void Options::Switch::turn(bool toOn)
{
    // Recorded even when the layout lacks the two buttons, so that closing still saves the right
    // choice.
    isOn = toOn;
    if (on && off) {
        on->setHighlighted(isOn);
        off->setHighlighted(!isOn);
    }
}

void Options::fill()
{
    mLinks.showIcons();
    setData();
}

void Options::setData()
{
    // A setting that was never saved is empty and counts as on; once saved, "1" is on and "0" is
    // off.
    for (Switch& each : mSwitches)
        each.turn(settings().text(each.setting).empty() || settings().number(each.setting) == 1);
}

void Options::onButtonClicked(Object* sender)
{
    waiting().disableTouchForAWhile();
    // Each half stands for a state rather than toggling, so tapping the half that is already lit
    // changes nothing.
    for (Switch& each : mSwitches)
        if (sender == each.on.get() || sender == each.off.get())
            each.turn(sender == each.on.get());
}

void Options::onCloseClicked()
{
    for (const Switch& each : mSwitches)
        settings().setText(each.setting, each.isOn ? "1" : "0");
    settings().flush();
    if (mSwitches[kMusic].isOn)
        VeskSound::getInstance()->nativePlayBGM("sound_bgm", true);
    else
        VeskSound::getInstance()->stopBGM();
    requestOptionSave_A01700();
}

void Options::requestOptionInfo_A01600()
{
    // The empty callback leaves the switches at the device's values, whatever the server answers.
    ask("A01600", "/_content/empire_option.php", {}, {});
}

void Options::requestOptionSave_A01700()
{
    const int notifications = mSwitches[kNotifications].isOn, effects = mSwitches[kEffects].isOn,
              music = mSwitches[kMusic].isOn;
    // One switch drives both push choices, and receive_msg is sent as 0 whatever the player has
    // chosen.
    const std::vector<Argument> choices{{"push_attack", notifications},
                                        {"push_ap", notifications},
                                        {"sound_effact", effects},
                                        {"sound_back", music},
                                        {"receive_msg", 0}};
    order("A01700", "/_content/empire_option_save.php", choices,
          {.ifLost = nothingToFetch("the switches stay as they were set"), .done = {this, &Options::close}});
}
