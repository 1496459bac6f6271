/*
 * Feeds made-up SDL events to a whole application and checks what reaches the stage and its
 * controls. The helpers push events onto SDL's own queue, where they wait until run() puts a quit
 * event behind them and lets the application work the queue off. A test can therefore push several
 * events for one run, or call run() in between to spread them out. Nodes are added to the scene of
 * the base fixture, which is where the application's input arrives.
 */
#include <SDL.h>

#include "engine/Application.h"
#include "engine/Control.h"
#include "engine/EditBox.h"
#include "tests/engine/StageFixture.h"

namespace {
using namespace engine;

/// A window that nobody sees, and the events of a device.
struct ApplicationTest : StageTest {
    static Application open() {
        // Has to happen before the application starts SDL's video, since the driver is picked
        // then. The 1 overwrites a value from outside.
        SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
        return Application({.title = "test"});
    }
    static SDL_Event event(Uint32 type) {
        SDL_Event made{};
        made.type = type;
        return made;
    }
    /// In parts of the window. The library also tells of the first finger as the mouse.
    static void finger(Uint32 type, SDL_FingerID id, float x, float y) {
        SDL_Event touch = event(type);
        touch.tfinger.touchId = 5;
        touch.tfinger.fingerId = id;
        touch.tfinger.x = x;
        touch.tfinger.y = y;
        SDL_PushEvent(&touch);
        // Finger 0 plays the first finger, whose touch SDL repeats as a mouse button with the
        // touch mouse id. Code that heeded both would count one tap twice.
        if (id != 0) return;
        SDL_Event mouse = event(type == SDL_FINGERDOWN ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP);
        mouse.button.which = SDL_TOUCH_MOUSEID;
        mouse.button.button = SDL_BUTTON_LEFT;
        SDL_PushEvent(&mouse);
    }
    static void key(SDL_Keycode code, Uint16 modifiers = 0, bool repeats = false) {
        SDL_Event pressed = event(SDL_KEYDOWN);
        pressed.key.keysym.sym = code;
        pressed.key.keysym.mod = modifiers;
        pressed.key.repeat = repeats;
        SDL_PushEvent(&pressed);
    }
    /// A frame with all that was pushed.
    void run() {
        // The quit stands last in the queue, so the events before it are handled before run()
        // returns.
        SDL_Event quit = event(SDL_QUIT);
        SDL_PushEvent(&quit);
        application.run();
    }
    static SDL_Window* window() {
        SDL_Window* found = nullptr;
        // SDL counts window numbers upwards from 1 and doesn't reuse them, so earlier tests in the
        // same process may have used up the low ones.
        for (Uint32 id = 1; !found && id < 100; ++id) found = SDL_GetWindowFromID(id);
        return found;
    }
    Application application = open();
};

TEST_F(ApplicationTest, AFingerTapsWhileAnotherRestsOnTheBarOrOnTheGlass) {
    ASSERT_TRUE(window());
    SDL_SetWindowSize(window(), 800, 800);  // between bars above and below
    int taps = 0;
    auto* button = addNew<Control>(*scene);
    button->setContentSize({1480, 300});
    button->onTap([&] { ++taps; });
    // 0.01 is on the bar at the top, 0.4 on the picture but above the button, and 0.6 on the
    // button.
    for (const float resting : {0.01F, 0.4F}) {
        taps = 0;
        finger(SDL_FINGERDOWN, 0, 0.5F, resting);
        run();
        stage.step(1);
        finger(SDL_FINGERDOWN, 1, 0.5F, 0.6F);
        finger(SDL_FINGERUP, 1, 0.5F, 0.6F);
        run();
        // This release waits in the queue until the next run(), where it comes before the new
        // press of the same finger.
        finger(SDL_FINGERUP, 0, 0.5F, resting);
        EXPECT_EQ(taps, 1) << resting;
        finger(SDL_FINGERDOWN, 0, 0.5F, 0.6F);
        finger(SDL_FINGERUP, 0, 0.5F, 0.6F);
        run();
        EXPECT_EQ(taps, 2) << "not as the mouse, too";
    }
}

TEST_F(ApplicationTest, TheBackKeyCountsOncePerPress) {
    int steps = 0;
    stage.setFrameHook([&](double) { steps += stage.takeBackKey(); });
    key(SDLK_ESCAPE);
    run();
    // A run for every repeat, so that the repeats can't merge into one frame and pass as a single
    // press.
    for (int times = 0; times < 3; ++times) key(SDLK_ESCAPE, 0, true), run();
    EXPECT_EQ(steps, 1);
}

TEST_F(ApplicationTest, PastesAndShowsWhatAnInputMethodHolds) {
    auto* box = addNew<EditBox>(*scene, Size{300, 40});
    box->setMaximumLength(6);
    box->focus();
    SDL_SetClipboardText(("AB12\n" + std::string(100'000, '3')).c_str());
    key(SDLK_v, KMOD_LCTRL);
    run();
    // The line break is dropped and the rest cut at six letters: A, B, 1, 2 and two of the many
    // 3s.
    EXPECT_EQ(box->text(), "AB1233");
    box->setText("");
    int steps = 0;
    stage.setFrameHook([&](double) { steps += stage.takeBackKey(); });
    SDL_Event composing = event(SDL_TEXTEDITING);
    SDL_strlcpy(composing.edit.text, "zhang", sizeof composing.edit.text);
    SDL_PushEvent(&composing);
    // Both keys arrive while letters are being composed: the backspace must not shorten them, nor
    // the escape count as the back key.
    key(SDLK_BACKSPACE);
    key(SDLK_ESCAPE);
    run();
    // Reads the label inside the box, to see what is on the screen. The cast throws if the box is
    // built in another way.
    const auto shown = [&] { return dynamic_cast<const Label&>(*box->children()[0]->children()[0]).text(); };
    EXPECT_EQ(shown(), "zhang");
    EXPECT_EQ(steps, 0) << "all keys are the input method's";
    SDL_Event typed = event(SDL_TEXTINPUT);
    SDL_strlcpy(typed.text.text, "张", sizeof typed.text.text);
    SDL_PushEvent(&typed);
    run();
    EXPECT_EQ(shown(), "张");
    EXPECT_EQ(box->text(), "张");
}

}  // namespace
