#pragma once

#include "engine/objects/Object.h"

/// How the game's starts end, so that a bad package can't lock a player out. A start counts as failed from its first
/// moment until the player leaves the game in good order: who crashes, or is killed, writes nothing any more. After two
/// that failed, the next reads only what was shipped; if that one goes well, a package is to blame.
class StartRecord : public Object
{
public:
    /// The game was launched.
    void begin();

    /// False after two starts that failed, and while nothing can be stored.
    bool readsPackages() const { return mReadsPackages; }
    /// After a start that ended in a download, the next one plays with what there is.
    bool asksPatchHost() const { return mReadsPackages && !mFound.inDownload; }
    bool followsFailure() const { return mFound.failed > 0; }

    // Decides what it means if the player leaves the game from now on. He may come back to it: then it still runs.
    /// The game had to go on by itself: this start has failed.
    void mustGoOn() { mIfLeft = mRunning; }
    /// The game waits for the player, a server or the network: this start counts for nothing.
    void waits() { mIfLeft = mFound; }
    void plays();
    void left();
    void cameBack();

    /// From its first question to the patch host: that may be silent until the player has had enough. False when it
    /// can't be stored: then nothing may be fetched.
    bool beginDownload();
    void endDownload();

private:
    struct Entry {
        int failed = 0; // starts in a row, in a download or after it
        bool inDownload = false;
        int suspicious = 0; // those that failed with packages, since one with them went well
    };
    static bool store(const Entry& entry);

    Entry mFound, mRunning, mIfLeft;
    bool mReadsPackages = true;
};

StartRecord& startRecord();
