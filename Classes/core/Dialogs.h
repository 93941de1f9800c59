#pragma once

#include "core/Cost.h"
#include "engine/objects/Callback.h"

#include <string>
#include <vector>

class Node;
class Popup1Full;
class Popup2Full;
class Popup3Full;

/// Where the tutorial points.
struct Guide {
    int screen = 0;
    int guide = 0;
};

/// A message. Empty texts take the usual ones.
struct Popup1Options {
    std::string body;
    std::string button0{};
    bool isError = false;   ///< closes before all others, and ends a repeat battle
    int tag = -1;           ///< -1 keeps the dialog's own
    Node* parent = nullptr; ///< the running scene, unless it is given one
    bool backKeyOnlyCloses = false;
    Callback<> onButton0{}; ///< the back key gives it too
};

/// A question with its price and answers. Empty texts take the usual ones; what is left out doesn't show.
///
///     commonPopup2({.body = term("msg_buy_fleet_slot"),
///                   .costText = term("cost"),
///                   .costs = {crystalCost(price)},
///                   .onButton0 = {this, &VeskFleetOwnOneUnlock::send_A05110}});
///
/// Rarer things, a countdown or a "don't ask again" box, are set on the dialog that comes back.
struct Popup2Options {
    std::string body{};
    std::string button0{};
    std::string button1{}; ///< the back key presses it
    bool sixResources = false;
    std::string title{};  ///< chooses the larger form, with a title bar
    int materialRows = 0; ///< above 0 it has rows for two materials
    bool exter = false;
    bool isOffer = false; ///< of what is missing, or a warning before a battle: ends a repeat battle
    int tag = -1;         ///< -1 keeps the dialog's own
    std::string timeText{};
    std::string timeLabel{};
    std::string buttonMiddle{}; ///< a third one, beside materials
    std::string heading{};      ///< a title in the small form
    std::string message{};
    std::string alarm{}; ///< in red
    std::string titleIcon{};
    std::string costText{};    ///< the caption of the prices
    std::vector<Cost> costs{}; ///< up to three
    /// In their place, a price that goes on changing: a wait grows shorter, a day's event ends.
    std::function<int64_t()> crystals{};
    int dailyEvent = 0; ///< its banner, while this event is on
    Guide guide{};      ///< that points at the first button
    bool backKeyOnlyCloses = false;
    Callback<> onButton0{};
    Callback<> onButton1{};
    Callback<> onButtonMiddle{};
};

/// The same with three answers; the back key and the cross give the third.
struct Popup3Options {
    std::string body;
    std::string button0{};
    bool button0Enabled = true;
    std::string button1{};
    std::string button2{};
    bool sixResources = false;
    bool exter = false;
    int tag = -1;
    std::string title{};
    std::string alarm{};
    std::string titleIcon{};
    Callback<> onButton0{};
    Callback<> onButton1{};
    Callback<> onButton2{};
};

// --- The three generic dialogs, on the running scene; null when the layout yields none ---
Popup1Full* commonPopup1(const Popup1Options& options);
Popup1Full* commonErrorPopup1(const std::string& code, const Callback<>& onButton0 = {});
Popup2Full* commonPopup2(const Popup2Options& options);
Popup3Full* commonPopup3(const Popup3Options& options);

/// Closes the error dialog, since what it tells is over. One that leads on, such as to an update, waits for the player.
void withdrawError();
