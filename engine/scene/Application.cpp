#include "engine/scene/Application.h"

#include "engine/controls/TextField.h"
#include "engine/controls/Touches.h"
#include "engine/drawing/BitmapFont.h"
#include "engine/drawing/Decoder.h"
#include "engine/drawing/DriverAtWork.h"
#include "engine/drawing/Fonts.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/Object.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/services/Settings.h"
#include "engine/services/Sound.h"

#include <SDL.h>
#include <SDL_image.h>

#include <thread>

namespace
{
constexpr float kFrame = 1 / 60.0f;
/// A longer gap was no slow frame: something was loaded, or a call blocked.
constexpr float kHeldUp = 0.25f;
/// The player only looks on when nothing has been touched for so many seconds.
constexpr float kCalm = 5;
/// A window whose edge is dragged, or a phone that is being turned, passes through many sizes.
constexpr float kSizeRests = 0.2f;
constexpr int kMouse = 0;

/// Off screen if so wished, or if there is no display.
void openVideo(bool onDisplay)
{
    const char* wished = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    if (onDisplay && SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 &&
        (wished || SDL_GetCurrentVideoDriver() != std::string_view("offscreen"))) // the library's last resort
        return;
    if (onDisplay)
        logLine("There is no display: the game runs off screen");
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_InitSubSystem(SDL_INIT_VIDEO);
}
} // namespace

Engine& engine()
{
    static Engine instance;
    return instance;
}

// --- Start and end ---

bool Engine::start(Application& application, const Options& options)
{
    // SDL finds out once what the processor can do. A second thread that asks meanwhile hears "nothing", and then a
    // sound can't be converted.
    SDL_SIMDGetAlignment();
    mOptions = options;
    mPaused = mVideoPlays = false;
    mLastTicks = 0;
    mSinceInput = 0;
    mNewPixels.reset();
    mMoves.clear();
    director().setPixels(options.pixels);
    if (options.draws && !openPicture())
        return false;
    mApplication = &application;
    if (application.launched())
        return true;
    stop();
    return false;
}

bool Engine::openPicture()
{
    const DriverAtWork driverAtWork;
    // A mouse is one finger here, and a finger no second mouse.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    // What the desktop calls the game where it lists windows, sounds and who keeps it awake.
    SDL_SetHint(SDL_HINT_APP_NAME, mOptions.title.c_str());
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", mOptions.title.c_str(), 0);
    const int width = static_cast<int>(mOptions.pixels.width), height = static_cast<int>(mOptions.pixels.height);
    openVideo(mOptions.window);
    if (mOptions.window)
        mWindow = SDL_CreateWindow(mOptions.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                                   height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (!renderer().open(mWindow, width, height))
        return false;
    if (mWindow) {
        SDL_Surface* icon = IMG_Load(files().resolve(mOptions.iconFile).c_str());
        SDL_SetWindowIcon(mWindow, icon);
        SDL_FreeSurface(icon);
        SDL_ShowWindow(mWindow); // only now: choosing a driver may make it anew, which would flicker
        SDL_StopTextInput();     // on at first; an input method would take the keys while no field wants them
        director().setPixels(windowPixels());
    }
    return true;
}

void Engine::stop()
{
    if (Application* application = std::exchange(mApplication, nullptr))
        application->ended();
    settings().flush();
    http().stop();
    sound().shutDown();
    director().clear();
    BitmapFont::forgetAll();
    frames().clear();
    textures().clear();
    decoder().stop();
    fonts().clear();
    ObjectPool::drain();
    if (!renderer().isOpen())
        return;
    renderer().close();
    if (mWindow)
        SDL_DestroyWindow(mWindow);
    mWindow = nullptr;
}

// --- Frames ---

float Engine::secondsSinceLastFrame()
{
    const uint64_t now = SDL_GetPerformanceCounter(), last = std::exchange(mLastTicks, now);
    const float seconds = static_cast<float>(now - last) / static_cast<float>(SDL_GetPerformanceFrequency());
    return last == 0 || seconds > kHeldUp ? kFrame : seconds;
}

void Engine::awaitFrame()
{
    using namespace std::chrono;
    // A little less than a sixtieth of a second, so that a display of that pace is never kept waiting.
    constexpr auto kPace = microseconds(16'100);
    std::this_thread::sleep_until(mNextFrame);
    mNextFrame = std::max(mNextFrame, steady_clock::now() - kPace) + kPace;
}

void Engine::frame(float dt, bool draws)
{
    if (!mApplication || mPaused)
        return;
    if (dt < 0)
        dt = secondsSinceLastFrame();
    mSinceInput += dt;
    if (mNewPixels && (mSizeRested += dt) >= kSizeRests) {
        director().setPixels(*mNewPixels);
        mApplication->resized(*std::exchange(mNewPixels, {}));
    }
    if (std::exchange(mVideoPlays, false) && onVideoEnd)
        onVideoEnd();
    if (draws && renderer().isOpen())
        director().frame(dt, [this] { drawFrame(); });
    else
        director().frame(dt);
}

void Engine::drawFrame()
{
    renderer().begin(director().pixels(), director().pixelScale());
    if (Scene* scene = runningScene())
        scene->visit(renderer(), {}, {});
    renderer().end(mSinceInput > kCalm);
}

void Engine::playVideo(const std::string& file, bool)
{
    // No film can be decoded here, so each is over in the next frame.
    logLine("The film %s is skipped", file.c_str());
    mVideoPlays = true;
}

// --- Input ---

void Engine::touch(TouchPhase phase, int id, float x, float y)
{
    mSinceInput = 0;
    const float scale = director().pixelScale();
    const Point at{x / scale, director().size().height - y / scale};
    switch (phase) {
    case TouchPhase::Began:
        touches().began(id, at);
        break;
    case TouchPhase::Moved:
        touches().moved(id, at);
        break;
    case TouchPhase::Ended:
        touches().ended(id, at);
        break;
    case TouchPhase::Cancelled:
        touches().cancelled(id);
        break;
    }
}

void Engine::backKey()
{
    mSinceInput = 0;
    touches().backKey();
}

// --- Background ---

void Engine::pause()
{
    if (!mApplication || std::exchange(mPaused, true))
        return;
    SDL_EnableScreenSaver(); // the desktop may lock itself
    mApplication->background();
    if (onPaused)
        onPaused();
    settings().flush(); // a phone may end the game while it's there
}

void Engine::resume()
{
    if (!mApplication || !std::exchange(mPaused, false))
        return;
    mLastTicks = 0;
    SDL_DisableScreenSaver();
    mApplication->foreground();
    if (onResumed)
        onResumed();
}

void Engine::resize(Size pixels)
{
    if (pixels.width < 1 || pixels.height < 1)
        return;
    mNewPixels = pixels;
    mSizeRested = 0;
}

// --- The window's loop ---

int Engine::runWindow()
{
    while (pumpEvents()) {
        frame();
        awaitFrame();
    }
    stop();
    return 0;
}

bool Engine::pumpEvents()
{
    SDL_Event event;
    if (mPaused && SDL_WaitEventTimeout(&event, 200))
        handle(event);
    while (mApplication && SDL_PollEvent(&event))
        handle(event);
    tellMoves();
    return mApplication && !director().isEnding();
}

void Engine::tellMoves()
{
    for (const auto& [id, at] : std::exchange(mMoves, {}))
        touch(TouchPhase::Moved, id, at.x, at.y);
}

Size Engine::windowPixels() const
{
    int width = 0, height = 0;
    if (renderer().isOpen())
        SDL_GetRendererOutputSize(renderer().handle(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Engine::handle(const SDL_Event& event)
{
    mSinceInput = 0;
    switch (event.type) {
    case SDL_QUIT:
        director().end();
        break;
    case SDL_KEYDOWN:
    case SDL_TEXTINPUT:
    case SDL_TEXTEDITING:
        handleKey(event);
        break;
    case SDL_APP_WILLENTERBACKGROUND:
        pause();
        break;
    case SDL_APP_DIDENTERFOREGROUND:
        resume();
        break;
    case SDL_RENDER_TARGETS_RESET:
        renderer().drawAnew();
        break;
    case SDL_RENDER_DEVICE_RESET:
        textures().forgetPages();
        renderer().drawAnew();
        break;
    case SDL_WINDOWEVENT:
        handleWindow(event.window.event);
        break;
    default:
        handlePointer(event);
        break;
    }
}

void Engine::handleWindow(int event)
{
    renderer().drawAnew();
    switch (event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        resize(windowPixels());
        break;
    case SDL_WINDOWEVENT_MINIMIZED:
    case SDL_WINDOWEVENT_HIDDEN:
        pause();
        break;
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_SHOWN:
    case SDL_WINDOWEVENT_MAXIMIZED:
        resume();
        break;
    default:
        break;
    }
}

/// The mouse and fingers.
void Engine::handlePointer(const SDL_Event& event)
{
    const Size pixels = director().pixels();
    auto tell = [&](TouchPhase phase, int id, Point at) {
        tellMoves(); // in the order in which they happened
        touch(phase, id, at.x, at.y);
    };
    // The mouse is told in the window's units, which are larger than pixels on fine displays.
    auto mouse = [&](int x, int y) {
        int width = 0, height = 0;
        SDL_GetWindowSize(mWindow, &width, &height);
        return Point{static_cast<float>(x) * pixels.width / static_cast<float>(std::max(width, 1)),
                     static_cast<float>(y) * pixels.height / static_cast<float>(std::max(height, 1))};
    };
    auto finger = [&] { return static_cast<int>(event.tfinger.fingerId & 0xffff) + 1; };
    auto fingerAt = [&] { return Point{event.tfinger.x * pixels.width, event.tfinger.y * pixels.height}; };

    switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT)
            tell(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended, kMouse,
                 mouse(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        if (event.motion.state & SDL_BUTTON_LMASK)
            mMoves[kMouse] = mouse(event.motion.x, event.motion.y);
        break;
    case SDL_MOUSEWHEEL: {
        constexpr float kNotch = 60;
        const Point at = mouse(event.wheel.mouseX, event.wheel.mouseY) * (1 / director().pixelScale());
        touches().wheel({at.x, director().size().height - at.y},
                        {-event.wheel.preciseX * kNotch, -event.wheel.preciseY * kNotch});
        break;
    }
    case SDL_FINGERDOWN:
        tell(TouchPhase::Began, finger(), fingerAt());
        break;
    case SDL_FINGERUP:
        tell(TouchPhase::Ended, finger(), fingerAt());
        break;
    case SDL_FINGERMOTION:
        mMoves[finger()] = fingerAt();
        break;
    default:
        break;
    }
}

void Engine::handleKey(const SDL_Event& event)
{
    if (event.type == SDL_KEYDOWN && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)) {
        if (!event.key.repeat)
            backKey();
        return;
    }
    // Text waits for its place in the frame: the touch before it may give the keyboard to another field.
    auto tellField = [](auto tell) {
        touches().then([tell] {
            if (TextField* field = TextField::focused())
                tell(field);
        });
    };
    if (event.type == SDL_TEXTINPUT)
        tellField([text = std::string(event.text.text)](TextField* field) { field->typed(text); });
    else if (event.type == SDL_TEXTEDITING)
        tellField([text = std::string(event.edit.text)](TextField* field) { field->composing(text); });
    else if (event.key.keysym.sym == SDLK_BACKSPACE)
        tellField([](TextField* field) { field->erase(); });
    else if (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER)
        tellField([](TextField* field) { field->returnPressed(); });
    else if (event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & KMOD_CTRL))
        tellField([](TextField* field) {
            char* pasted = SDL_GetClipboardText();
            if (pasted)
                field->typed(pasted);
            SDL_free(pasted);
        });
}
