#pragma once

#include "engine/scene/Geometry.h"

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <string>

struct SDL_Window;
union SDL_Event;

/// The game's own steps at launch, on the way to the background and back, and at the end.
class Application
{
public:
    virtual ~Application() = default;
    virtual bool launched() = 0;
    virtual void background() = 0;
    virtual void foreground() = 0;
    virtual void ended() = 0;
    /// The window has got that many pixels: the moment to pick another design area.
    virtual void resized(Size pixels) {}
};

/// The controls with which a window, a phone or a test drives the game.
class Engine
{
public:
    struct Options {
        Size pixels{1136, 640};
        bool draws = true;
        bool window = true; // off screen otherwise, and where there is no display
        std::string title, iconFile;
    };

    /// False when the application refuses, or when nothing can be drawn.
    bool start(Application& application, const Options& options);
    /// One frame; `dt` below 0 takes the real time. A frame held up by loading counts as an ordinary one.
    /// Without `draws`, only time passes.
    void frame(float dt = -1, bool draws = true);
    /// Waits until the next frame is due. Screens of 90 or 120 pictures a second get no more than 60: typed texts and
    /// flights count by frames, and a phone stays cool.
    void awaitFrame();
    enum class TouchPhase { Began, Moved, Ended, Cancelled };
    /// In pixels, from the upper left corner.
    void touch(TouchPhase phase, int id, float x, float y);
    void backKey();
    /// No time passes in the background.
    void pause();
    void resume();
    bool isPaused() const { return mPaused; }
    /// The game follows once the size has rested for a fifth of a second: on its way a list may for a moment be just as
    /// long as its view, and would from then on be taken for one that always is.
    void resize(Size pixels);
    void stop();
    bool isRunning() const { return mApplication != nullptr; }

    /// The window's own loop: events and frames until the game ends. Returns the exit code.
    int runWindow();
    /// Takes what has happened to the window since the last call; false once the game is to end.
    bool pumpEvents();
    /// One event of the window, the keyboard, the mouse or a finger, as the desktop tells it.
    void handle(const SDL_Event& event);
    /// Plays a film and tells the end in a later frame, also when it is missing or can't be played.
    void playVideo(const std::string& file, bool skippable);
    /// Told the end of a film.
    std::function<void()> onVideoEnd;
    /// For the device around the game: told after the application's own steps.
    std::function<void()> onPaused, onResumed;

private:
    bool openPicture();
    void drawFrame();
    void handleKey(const SDL_Event& event);
    void handlePointer(const SDL_Event& event);
    void handleWindow(int event);
    void tellMoves();
    float secondsSinceLastFrame();
    Size windowPixels() const;

    Application* mApplication = nullptr;
    Options mOptions;
    bool mPaused = false, mVideoPlays = false;
    uint64_t mLastTicks = 0;
    float mSinceInput = 0;
    std::optional<Size> mNewPixels; // of the window, for so many seconds
    float mSizeRested = 0;
    std::chrono::steady_clock::time_point mNextFrame; // only `awaitFrame` looks at it: others may pause us meanwhile
    SDL_Window* mWindow = nullptr;
    std::map<int, Point> mMoves; // the latest place of each finger, told once a frame
};

Engine& engine();
