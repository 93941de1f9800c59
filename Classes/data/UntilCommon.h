#pragma once

// Stands in for the state store's language and server until the store has landed.
#if __has_include("core/VeskCommon.h")
#include "core/VeskCommon.h"
#else
struct UntilCommon {
    static UntilCommon* getInstance()
    {
        static UntilCommon instance;
        return &instance;
    }
    static bool IsVersionMirel() { return false; }
    int languageIndex = 0;
    int serverId = 0;
};
#define VeskCommon UntilCommon
#endif
