#pragma once
#include <functional>
#include <memory>
#include <optional>

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Touch.h"

namespace engine {

class Renderer;
class Scheduler;

enum class Key { Backspace, Enter, Back };

/// Whoever takes what the player types, while it is the stage's text input.
class TextInput {
public:
    virtual ~TextInput() = default;
    virtual void type(std::string_view utf8) = 0;
    /// What an input method holds ready and hasn't typed yet; meanwhile all keys are its own.
    virtual void compose(std::string_view utf8) = 0;
    virtual bool isComposing() const = 0;
    virtual void press(Key key) = 0;
    /// A touch began anywhere on the screen.
    virtual void touched(Vec2 world) = 0;
    virtual void inputEnded() = 0;
    /// In the world, for keyboards and input methods that must not cover it.
    virtual Rect inputArea() const = 0;
};

/// The one place where time passes: it holds the running scene, steps it frame by frame and hands it the
/// touches. Works without window and renderer, so tests step a game as fast as they like.
class Stage {
public:
    static Stage& instance();

    Size frameSize() const { return frameSize_; }
    void setFrameSize(Size size) { frameSize_ = size; }

    Node* scene() const { return scene_.get(); }
    /// Replaces the running scene at once; the old one stands still and lives on to the end of the frame.
    void runScene(NodePtr scene);

    /// One frame: the game's own hook; actions, timers and skeletons of the scene; then the work left for
    /// after it. `seconds` is real time; the scene gets it multiplied by the time scale.
    void step(double seconds);
    void setFrameHook(std::function<void(double realSeconds)> hook) { frameHook_ = std::move(hook); }
    void draw(Renderer& renderer);

    /// Multiplies game time.
    void setTimeScale(double scale) { timeScale_ = scale; }
    double timeScale() const { return timeScale_; }
    /// The wished time between two frames.
    void setFrameInterval(double seconds) { frameInterval_ = seconds; }
    double frameInterval() const { return frameInterval_; }
    /// Runs a function at the end of the present frame, or of the next one between two frames: for destroying
    /// what is still on the call stack.
    void afterFrame(std::function<void()> work);

    /// The game sees one touch at a time, whatever the fingers do (Fingers.h).
    void touch(TouchPhase phase, Vec2 position, FingerId finger = kMouse);
    /// Whether a finger is doing something there, not only resting.
    bool isTouched() const;
    /// A tap that the game makes by itself.
    void tap(Vec2 position);
    /// The place of the finger, readable inside the handlers of controls.
    Vec2 touchPosition() const;
    /// A list that begins to scroll takes the touch from the other lists around and inside it.
    void takeTouch(const Node& list);
    bool touchesLocked() const;
    /// Ends every lock, as a change of the game's state does.
    void releaseTouchLocks();

    /// Where typed text goes: the focused edit box, or nowhere.
    void setTextInput(const std::shared_ptr<TextInput>& input);
    std::shared_ptr<TextInput> textInput() const;
    void typeText(std::string_view utf8);
    void composeText(std::string_view utf8);
    void pressKey(Key key);
    /// At most one press of the back key per frame; reading it uses it up.
    bool takeBackKey();

    Stage(const Stage&) = delete;
    Stage& operator=(const Stage&) = delete;

private:
    Stage();
    ~Stage();
    friend class TouchLock;
    friend class Node;
    friend class Fingers;
    void send(TouchPhase phase, Vec2 position);
    Scheduler& scheduler();
    struct Inner;
    std::unique_ptr<Inner> inner_;
    NodePtr scene_;
    Size frameSize_{1480, 720};
    std::function<void(double)> frameHook_;
    double timeScale_ = 1;
    double frameInterval_ = 1.0 / 30;
};

}  // namespace engine
