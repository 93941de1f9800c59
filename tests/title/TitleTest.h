#pragma once

#include "bridge/VeskModuleManager.h"
#include "core/Tags.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/support/Game.h"
#include "title/VeskTitle.h"

/// A player on the way from the title to the hub. The device's guest owns the veteran's empire on the first server.
class TitleTest : public GameTest
{
protected:
    using Outcome = DesktopPhone::Outcome;

    TitleTest()
    {
        load();
        settings().setFlag("key_tos_agree", true);
        settings().setNumber("key_recent_server", 0);
        server.world().accounts().welcome(session().deviceId);
    }

    /// A new title, until it has taken all the steps it takes by itself.
    void showTitle()
    {
        moduleManager().goTitle();
        wait(4);
    }
    void signInAsGuest()
    {
        tap("mButtonGuestSelect");
        tap("Popup2Full/mButton1");
    }
    /// Nothing to take along: a provider's row signs in at once.
    void loseGuestEmpire() { server.world().accounts().rename(session().deviceId, "somebody else"); }

    bool reachesHub()
    {
        return waitUntil([] { return runningScene()->tag() == tags::kHub; });
    }
    bool reaches(const std::string& name)
    {
        return waitUntil([&] { return shown(name); });
    }
    /// The name of the title's start button that can be pressed; empty when the player is stuck.
    std::string startButton()
    {
        std::string found;
        waitUntil([&] {
            for (const char* name : {"mButtonGameStart", "mButtonFacebookInit"})
                if (find(name) && whyUntouchable(find(name)).empty() && whyDeaf().empty())
                    found = name;
            return !found.empty();
        });
        return found;
    }

    DesktopPhone& phone = desktopPhone();
};

/// Names a parameterised test after its row.
inline const auto kRowName = [](const auto& info) { return std::string(info.param.name); };
