#pragma once

#include "bridge/VeskModuleManager.h"
#include "core/VeskPlatformModule.h"
#include "engine/services/Settings.h"
#include "platform/desktop/DesktopPhone.h"
#include "tests/support/Game.h"

#include <cstdlib>

inline void PrintTo(const JavaValue& value, std::ostream* out)
{
    *out << value.kind() << ':' << value.text();
}

/// The game with an eye on the phone.
class PhoneTest : public GameTest
{
protected:
    using Calls = std::vector<JavaArguments>;
    using enum DesktopPhone::Outcome;

    /// No token may stand in the traces either.
    PhoneTest() { setenv("VESK_TRACE", "1", true); }

    /// The calls of that Java method since the last look.
    Calls newCalls(const std::string& method)
    {
        const Calls calls = phone.callsOf(method);
        phone.forgetCalls();
        return calls;
    }

    DesktopPhone& phone = desktopPhone();
    VeskModuleManager& manager = moduleManager();
};
