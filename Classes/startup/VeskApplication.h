#pragma once

#include "engine/objects/Object.h"
#include "engine/scene/Application.h"
#include "engine/time/SteadyClock.h"

#include <string>

/// The game's steps at launch, on the way to the background and back, and at the end.
class VeskApplication : public Application
{
public:
    bool launched() override;
    void background() override;
    void foreground() override;
    void ended() override;
    void resized(Size pixels) override;

    /// Picks the design area and how it fits a window of that shape.
    static void fitWindow(Size pixels);

private:
    double mLeft = steadySeconds();
};

/// Plays the opening film.
class WrapperClass : public Object
{
public:
    static WrapperClass* getShared();
    void playVideo(const std::string& file, bool skippable);
};
