#pragma once

#include "bench/ChatStandIn.h"
#include "bench/Game.h"
#include "engine/controls/Touches.h"
#include "start/screens/WaysIn.h"

#include <iostream>

inline constexpr float kLongFrame = 0.05f; // lets time pass faster where no frame is looked at

/// The veteran at the hub.
struct Visit : Game {
    explicit Visit(bool draws, bool inWindow = false)
    {
        std::cout.setstate(std::ios::failbit); // the chat's kernel tells of each connection
        setWorldOfWaysIn(&world);
        if (draws)
            reserveMemory();
        engine().start(application, {.draws = draws, .window = inWindow});
        skipLoading();
        signInAtOnce(std::string(kHost), unseenFrame);
        returnToHub();
    }
    ~Visit()
    {
        engine().stop(); // while the chat is still there
        setWorldOfWaysIn(nullptr);
        std::cout.clear();
    }

    static void longFrame() { engine().frame(kLongFrame, false); }
    /// Until for a second no reply was awaited and touches were on.
    static void settle(const std::function<void()>& frame = longFrame)
    {
        constexpr float kQuietSeconds = 1, kPatience = 20;
        for (float quiet = 0, waited = 0; quiet < kQuietSeconds && waited < kPatience; waited += kLongFrame) {
            frame();
            quiet = http().waiting() == 0 && touches().isEnabled() ? quiet + kLongFrame : 0;
        }
    }
    static void open(const std::string& way)
    {
        openByName(way);
        settle();
    }
    static void returnToHub() { open(kHubWayIn); }

    ChatStandIn chat;
};
