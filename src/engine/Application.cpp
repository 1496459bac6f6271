/*
 * Opens the SDL window, turns its events into touches, keys and text for the stage, and draws the
 * stage frame by frame. `run` polls events, follows the text input, then either waits for the next
 * frame or steps the stage and draws it. Window positions pass through a `Letterbox` before the
 * stage sees them, measured in mouse units for input and in pixels for drawing. Graphics memory
 * can hold a drawn frame back; `waitFor` then draws it again between steps. Without a window the
 * loop is skipped, and `picture` draws the stage on a canvas instead.
 */
#include "engine/Application.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>

#include "engine/Faults.h"
#include "engine/Letterbox.h"
#include "engine/Renderer.h"
#include "engine/Sound.h"
#include "engine/Stage.h"
#include "engine/Wheel.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/GraphicsMemory.h"
#include "platform/Log.h"

namespace engine {

namespace {

/// A frame after a standstill (a moved window, a sleeping machine) must not throw the animations forward.
constexpr double kLongestFrame = 0.25;
constexpr SDL_Point kSmallestWindow{320, 160};
/// What a window may take of the screen at first: its title and edges need room, too.
constexpr float kShareOfScreen = 0.95F;

// From a steady clock, so setting the system time can't make a frame long or negative. Just
// differences between two calls mean anything.
double seconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// Without a display the library falls back to drivers that show nothing, which is right only where asked
/// for.
bool hasDisplay() {
    // Needs a successful `SDL_Init` first: before it the driver name is null, and a string_view
    // can't be made from that.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    return SDL_getenv("SDL_VIDEODRIVER") || (driver != "offscreen" && driver != "dummy");
}

/// Its fingers move the mouse, and don't touch the screen.
bool isTouchPad(SDL_TouchID device) {
    const SDL_TouchDeviceType type = SDL_GetTouchDeviceType(device);
    return type == SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE || type == SDL_TOUCH_DEVICE_INDIRECT_RELATIVE;
}

Size sizeOf(int width, int height) { return {static_cast<float>(width), static_cast<float>(height)}; }

// Shrinks but never enlarges. If the letterbox scale is 0.9, the factor is 0.95 * 0.9 = 0.855, and
// 1480 x 720 becomes about 1265 x 615; a scale of 2 gives 1.9 and is cut to 1. Where the screen
// can't be measured, the wanted size stays.
Size fittingTheScreen(Size wanted) {
    SDL_Rect screen{};
    if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return wanted;
    const float scale = std::min(1.0F, kShareOfScreen * Letterbox(wanted, sizeOf(screen.w, screen.h)).scale);
    return {wanted.width * scale, wanted.height * scale};
}

}  // namespace

// Members are destroyed from last to first, so the `Renderer` goes before the SDL renderer it was
// built on, and that before its window. Keep this order when adding fields.
struct Application::Inner {
    ApplicationOptions options;
    std::function<void(Lifecycle)> onLifecycle;
    bool running = false;
    bool inBackground = false;

    std::unique_ptr<SDL_Window, decltype(&SDL_DestroyWindow)> window{nullptr, SDL_DestroyWindow};
    std::unique_ptr<SDL_Renderer, decltype(&SDL_DestroyRenderer)> driver{nullptr, SDL_DestroyRenderer};
    std::unique_ptr<Renderer> renderer;
    std::unique_ptr<Canvas> canvas;  ///< for pictures
    // Just compared with the present input to notice a change, never dereferenced, as that input
    // may be gone by then.
    const TextInput* typedInto = nullptr;

    // Each failure logs and returns with `renderer` still null, which is what `hasWindow` looks
    // at.
    void openWindow() {
        SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
        // With this hint, long compositions arrive as SDL_TEXTEDITING_EXT, which `handle` has to
        // free.
        SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
        if (SDL_Init(SDL_INIT_VIDEO) != 0) return platform::logError("No display: {}", SDL_GetError());
        if (!hasDisplay()) return platform::logError("No display found");
        // SDL reads this hint when a texture is created, so it must be set before the first one.
        SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
        const Size size = fittingTheScreen(options.frameSize);
        window.reset(SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                      static_cast<int>(size.width), static_cast<int>(size.height),
                                      SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_RESIZABLE));
        // Skipped without a window, so the one check of `driver` below covers both failures.
        if (window) driver.reset(SDL_CreateRenderer(window.get(), -1, SDL_RENDERER_PRESENTVSYNC));
        if (!driver) return platform::logError("No window: {}", SDL_GetError());
        SDL_SetWindowMinimumSize(window.get(), kSmallestWindow.x, kSmallestWindow.y);
        renderer = std::make_unique<Renderer>(driver.get());
        graphicsMemory()->paintBeside();
    }

    /// In the units of the mouse, which on dense screens aren't pixels.
    Letterbox letterbox() const {
        int width = 1, height = 1;
        SDL_GetWindowSize(window.get(), &width, &height);
        return {Stage::instance().frameSize(), sizeOf(width, height)};
    }

    Vec2 scenePoint(int x, int y) const {
        return letterbox().toFrame({static_cast<float>(x), static_cast<float>(y)});
    }

    // The way back from `scenePoint`, with fractions cut off.
    SDL_Point windowPoint(Vec2 scene) const {
        const Vec2 point = letterbox().toWindow(scene);
        return {static_cast<int>(point.x), static_cast<int>(point.y)};
    }

    // The callback may be empty, as it is by default in `run`.
    void tell(Lifecycle event) const {
        if (onLifecycle) onLifecycle(event);
    }

    // Acts on changes alone. Minimizing, hiding and the phone's own events may report the same
    // state more than once; the exchange lets the first through, so sound and callback hear of it
    // once.
    void enterBackground(bool enters) {
        if (std::exchange(inBackground, enters) == enters) return;
        sound::setPaused(enters);
        tell(enters ? Lifecycle::EnteredBackground : Lifecycle::EnteredForeground);
    }

    void handleWindow(const SDL_WindowEvent& event) {
        if (event.event == SDL_WINDOWEVENT_MINIMIZED || event.event == SDL_WINDOWEVENT_HIDDEN)
            enterBackground(true);
        if (event.event == SDL_WINDOWEVENT_RESTORED || event.event == SDL_WINDOWEVENT_SHOWN)
            enterBackground(false);
    }

    // A held back key counts once, or one long press could leave several screens. Backspace and
    // Enter do repeat. Typed characters don't come through here but as SDL_TEXTINPUT.
    static void handleKey(const SDL_KeyboardEvent& event) {
        auto& stage = Stage::instance();
        const SDL_Keycode key = event.keysym.sym;
        const bool isBack = key == SDLK_ESCAPE || key == SDLK_AC_BACK;
        if (isBack && !event.repeat) stage.pressKey(Key::Back);
        if (key == SDLK_BACKSPACE) stage.pressKey(Key::Backspace);
        if (key == SDLK_RETURN || key == SDLK_KP_ENTER) stage.pressKey(Key::Enter);
        if (isPaste(event.keysym)) paste();
    }

    // Ctrl+V, the same with the GUI key (Command on a Mac), Shift+Insert, or a paste key of its
    // own. The masks hold the left and right key, so either one will do.
    static bool isPaste(const SDL_Keysym& key) {
        if (key.sym == SDLK_PASTE) return true;
        return (key.sym == SDLK_v && key.mod & (KMOD_CTRL | KMOD_GUI)) ||
               (key.sym == SDLK_INSERT && key.mod & KMOD_SHIFT);
    }

    static void paste() {
        // SDL hands over a string that the caller must release with `SDL_free`, also when it is
        // empty.
        const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
        if (text) Stage::instance().typeText(text.get());
    }

    /// The library may also tell of fingers as the mouse, and of the mouse as a finger.
    void handleMouse(TouchPhase phase, Uint32 device, int x, int y) const {
        // Without this check one finger would touch the stage twice, here and through
        // `handleFinger`.
        if (device != SDL_TOUCH_MOUSEID) Stage::instance().touch(phase, scenePoint(x, y));
    }

    void handleFinger(TouchPhase phase, const SDL_TouchFingerEvent& event) const {
        if (event.touchId == SDL_MOUSE_TOUCHID || isTouchPad(event.touchId)) return;
        const Letterbox box = letterbox();
        // SDL gives finger positions as shares of the window: 0.5 in a window 1000 wide is 500.
        // From there they go the same way as the mouse. The finger's id keeps several touches
        // apart.
        const Vec2 place{event.x * box.window.width, event.y * box.window.height};
        Stage::instance().touch(phase, box.toFrame(place), event.fingerId);
    }

    /// Opens and closes the phone's keyboard with the edit boxes.
    void followTextInput() {
        const auto input = Stage::instance().textInput();
        // The exchange remembers the present input in any case; the area is set just when another
        // input has taken over, and before text input starts.
        if (std::exchange(typedInto, input.get()) != input.get() && input)
            placeInputMethod(input->inputArea());
        // This runs in each pass of the loop, so it leaves SDL alone while its state already
        // matches.
        if (static_cast<bool>(input) == (SDL_IsTextInputActive() == SDL_TRUE)) return;
        input ? SDL_StartTextInput() : SDL_StopTextInput();
    }

    // Turns two opposite corners into window units and takes the size from their difference: (100,
    // 40) and (300, 80) give 200 x 40.
    void placeInputMethod(Rect area) const {
        const SDL_Point corner = windowPoint({area.left(), area.top()});
        const SDL_Point opposite = windowPoint({area.right(), area.bottom()});
        const SDL_Rect place{corner.x, corner.y, opposite.x - corner.x, opposite.y - corner.y};
        SDL_SetTextInputRect(&place);
    }

    void handle(const SDL_Event& event) {
        auto& stage = Stage::instance();
        switch (event.type) {
            case SDL_QUIT:
                // Just lowers the flag: `run` finishes its present pass and then leaves the loop.
                running = false;
                break;
            case SDL_APP_DIDENTERBACKGROUND:
                enterBackground(true);
                break;
            case SDL_APP_WILLENTERFOREGROUND:
                enterBackground(false);
                break;
            case SDL_WINDOWEVENT:
                handleWindow(event.window);
                break;
            case SDL_KEYDOWN:
                handleKey(event.key);
                break;
            case SDL_TEXTINPUT:
                stage.typeText(event.text.text);
                break;
            case SDL_TEXTEDITING:
                stage.composeText(event.edit.text);
                break;
            case SDL_TEXTEDITING_EXT:
                stage.composeText(event.editExt.text);
                // SDL allocates this text for the receiver, unlike that of the plain event above.
                // The pointer is dead from here on.
                SDL_free(event.editExt.text);
                break;
            case SDL_MOUSEBUTTONDOWN:
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT)
                    handleMouse(event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                                event.button.which, event.button.x, event.button.y);
                break;
            case SDL_MOUSEMOTION:
                // Motion is passed on with no button held as well, so the stage can get `Moved`
                // without a `Began` before it.
                handleMouse(TouchPhase::Moved, event.motion.which, event.motion.x, event.motion.y);
                break;
            case SDL_MOUSEWHEEL:
                turnWheel(scenePoint(event.wheel.mouseX, event.wheel.mouseY), event.wheel.preciseY);
                break;
            case SDL_FINGERDOWN:
                handleFinger(TouchPhase::Began, event.tfinger);
                break;
            case SDL_FINGERMOTION:
                handleFinger(TouchPhase::Moved, event.tfinger);
                break;
            case SDL_FINGERUP:
                handleFinger(TouchPhase::Ended, event.tfinger);
                break;
            default:
                break;
        }
    }

    /// For the next frame or event. A frame that waits for its pictures is drawn as soon as they are there.
    void waitFor(double seconds) {
        constexpr double kLook = 0.004;
        const bool isWaiting = graphicsMemory()->isWaiting() && !inBackground;
        // Draws without stepping the stage, so the animations don't move on for a frame that was
        // merely held back.
        if (isWaiting && graphicsMemory()->isWaitOver()) return drawFrame();
        // While pictures are missing, the wait is cut to 4 ms so that their arrival is soon
        // noticed.
        const double pause = isWaiting ? std::min(seconds, kLook) : seconds;
        // The null event leaves what arrives in the queue, for `run` to poll. At least 1 ms,
        // because 0.0004 s would be cut to 0 and the loop would spin.
        SDL_WaitEventTimeout(nullptr, std::max(1, static_cast<int>(pause * 1000)));
    }

    void drawFrame() {
        int width = 0, height = 0;
        // In pixels, which on dense screens outnumber the units of `letterbox()`; the two must not
        // be mixed.
        SDL_GetRendererOutputSize(driver.get(), &width, &height);
        const Letterbox box(Stage::instance().frameSize(), sizeOf(width, height));
        // `bars` is the width of one bar, so it counts twice: 1600 pixels with bars of 60 leave
        // 1480.
        const SDL_Rect between{static_cast<int>(box.bars.x), static_cast<int>(box.bars.y),
                               width - 2 * static_cast<int>(box.bars.x),
                               height - 2 * static_cast<int>(box.bars.y)};
        // Clearing ignores the viewport, which paints the bars.
        SDL_RenderSetViewport(driver.get(), &between);
        renderer->beginFrame(box.frame, box.scale);
        Stage::instance().draw(*renderer);
        renderer->endFrame();
        // A frame with pictures still to come isn't presented; the previous one stays on screen
        // until `waitFor` draws again.
        if (!graphicsMemory()->isWaiting()) SDL_RenderPresent(driver.get());
    }
};

Application::Application(ApplicationOptions options) : inner_(std::make_unique<Inner>()) {
    inner_->options = std::move(options);
    // Needed offscreen as well, since `picture` sizes its canvas by it.
    Stage::instance().setFrameSize(inner_->options.frameSize);
    if (!inner_->options.offscreen) inner_->openWindow();
}

// Defined here because deleting `Inner` needs its full definition, which the header lacks.
Application::~Application() = default;

bool Application::hasWindow() const { return inner_->renderer != nullptr; }

void Application::run(std::function<void(Lifecycle)> onLifecycle) {
    auto& in = *inner_;
    in.onLifecycle = std::move(onLifecycle);
    // Without a window the loop never begins, but `Quit` is still told.
    in.running = hasWindow();
    double last = seconds(), next = last;
    while (in.running) {
        SDL_Event event;
        while (SDL_PollEvent(&event)) survives([&] { in.handle(event); });
        in.followTextInput();
        const double now = seconds();
        // Too early for a frame: wait, then go back to polling, so input is handled between
        // frames, too.
        if (now < next) {
            in.waitFor(next - now);
            continue;
        }
        // The time since the last step, at most 0.25 s: after a standstill of 3 s the stage moves
        // on by 0.25 s.
        Stage::instance().step(std::min(now - std::exchange(last, now), kLongestFrame));
        // Counts from the planned time to keep the rhythm: planned 10.000 with a 0.020 interval
        // gives 10.020, even if this frame came at 10.003. If it came at 10.500, the next is due
        // at once, and missed frames aren't made up for.
        next = std::max(next + Stage::instance().frameInterval(), now);
        // In the background drawing stops, while the stage goes on stepping.
        if (!in.inBackground) in.drawFrame();
    }
    in.tell(Lifecycle::Quit);
}

Pixels Application::picture() {
    auto& in = *inner_;
    if (!in.canvas) in.canvas = std::make_unique<Canvas>(Stage::instance().frameSize());
    Pixels drawn;
    // Offscreen there is no later frame to bring what is lacking, so it draws until nothing is.
    // With a window one drawing has to do.
    do {
        drawn = in.canvas->draw([](Renderer& renderer) { Stage::instance().draw(renderer); });
    } while (in.options.offscreen && graphicsMemory() && graphicsMemory()->isLacking());
    return drawn;
}

bool Application::savePicture(const std::string& path) {
    const Pixels drawn = picture();
    // An empty picture is not written and counts as failure.
    return !drawn.isEmpty() && writePicture(drawn, path);
}

}  // namespace engine
