#pragma once

#include "practice/world/World.h"

#include <functional>
#include <string>

// Shared by the window, the tests and the measurements: the game on a desktop, against the practice galaxy.

/// Gives the game its files, its settings and a phone's stand-in. `home` is the folder it may write to.
void setUpDesktop(const std::string& home);
/// Before anything is drawn: takes the memory that pictures will need. Taken later, it holds up frames.
void reserveMemory();
World::Settings practiceGalaxy();

/// A new empty folder that goes with this object.
class PassingFolder
{
public:
    PassingFolder();
    ~PassingFolder();
    PassingFolder(const PassingFolder&) = delete;
    const std::string& path() const { return mPath; }

private:
    std::string mPath;
};

/// Right after the launch: reads texts and tables and puts an empty scene in the loading scene's place.
void skipLoading();
/// Signs the practice galaxy's veteran in without the title. `frame` lets a frame pass while the server answers.
bool signInAtOnce(const std::string& server, const std::function<void()>& frame);
