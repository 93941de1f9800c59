#pragma once

#include "bench/Floor.h"
#include "core/Addresses.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Sound.h"
#include "practice/world/Request.h"
#include "start/Desktop.h"
#include "startup/VeskApplication.h"

inline constexpr float kFrame = 1 / 60.0f;
inline constexpr std::string_view kHost = "http://127.0.0.1:20080";

/// The game against the practice galaxy, without sockets.
struct Game {
    Game()
    {
        setLogSink([](const std::string&) {});
        sound().setSilent(true);
        setUpDesktop(home.path());
        setPracticeServer(std::string(kHost));
        http().setStandIn([this](const HttpRequest& request) {
            const double start = gameTime();
            // Cuts off as many characters as the host has; `min` keeps `substr` from throwing on a
            // shorter address.
            const std::string target = request.address.substr(std::min(kHost.size(), request.address.size()));
            const std::string body =
                reply.empty() ? world.answer(readRequest(target, request.body, "127.0.0.1:20080")) : reply;
            http().answer(request, {.succeeded = !body.empty(), .status = body.empty() ? 404 : 200, .body = body});
            serverTime += gameTime() - start;
        });
    }
    ~Game()
    {
        engine().stop();
        http().setStandIn({});
        setLogSink({});
    }
    static void unseenFrame() { engine().frame(kFrame, false); }

    PassingFolder home;
    World world{practiceGalaxy()};
    VeskApplication application;
    std::string reply;     // in place of the galaxy's
    double serverTime = 0; // milliseconds that the galaxy has taken, which are not the game's
};
