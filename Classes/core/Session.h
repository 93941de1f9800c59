#pragma once

#include "engine/objects/Object.h"

#include <cstdint>
#include <string>

/// The servers, the player and the app, from the start to the end of the game. Reached as `session()`.
class Session : public Object
{
public:
    Session();

    std::string loginBase, gameBase, serverName, chatAddress;
    int serverId = 0;
    int serverType = 1;
    bool testServer = false, testLoginForced = false;
    int protocolVersion = 0;
    int languageIndex = 0;
    std::string deviceId;
    bool preloaded = false;
    bool loadingFinished = false;
    static bool IsVersionMirel() { return false; }
    static bool isInitialized();
    static void setInitialized(bool initialized);
    static int64_t genUUID();
    /// Speaks the phone's language, until the player chooses another.
    void readLanguage();
    /// Opens the app's page in the store and ends the game.
    void goUpdate();
};

Session& session();
