/*
 * Holds the running scene and drives it frame by frame, passing on touches, keys and text. Each
 * step lets time pass for touches and fingers, then runs the frame hook, the scheduler and the
 * work put off until after the frame. Touch locks and text input are also reached through the one
 * Stage.
 */
#include "engine/Stage.h"

#include "engine/Faults.h"
#include "engine/Fingers.h"
#include "engine/Scheduler.h"
#include "engine/TouchDispatcher.h"
#include "platform/Log.h"

namespace engine {

struct Stage::Inner {
    Scheduler scheduler;
    TouchDispatcher touches;
    // Takes a reference to touches, which must therefore be declared before it.
    Fingers fingers{touches};
    std::vector<std::function<void()>> afterFrame;
    std::weak_ptr<TextInput> textInput;
    bool backPressed = false;
};

Stage::Stage() : inner_(std::make_unique<Inner>()) {}
Stage::~Stage() = default;

Stage& Stage::instance() {
    static Stage& stage = *new Stage;  // outlives every global that still holds nodes or locks
    return stage;
}

Scheduler& Stage::scheduler() { return inner_->scheduler; }

void Stage::runScene(NodePtr scene) {
    if (scene == scene_) return;
    if (scene) scene->detach();
    // The new scene is already in place when the old one leaves, so code run by leaveScene sees
    // the new one.
    const NodePtr old = std::exchange(scene_, std::move(scene));
    if (old) old->leaveScene();
    if (scene_) scene_->enterScene();
    // Whoever asked for the change may be part of the old scene.
    if (old && inner_->scheduler.isInFrame()) afterFrame([old] {});
}

void Stage::step(double seconds) {
    if (inner_->scheduler.isInFrame()) {
        platform::logError("A frame can't be stepped from inside another");
        return;
    }
    seconds = std::max(0.0, seconds);
    inner_->touches.passTime(seconds);
    inner_->fingers.passTime(seconds);

    inner_->scheduler.beginFrame();
    // A copy, since it may be replaced meanwhile.
    if (const auto hook = frameHook_) survives([&] { hook(seconds); });
    // Only the scheduler follows timeScale_: at 0.5 a step of 0.02 counts as 0.01 there, while
    // touches, fingers and the hook get the full time.
    inner_->scheduler.step(seconds * timeScale_);
    // The list is emptied first, so work added by this work waits for the next step instead of
    // growing the list under the loop.
    for (const auto& work : std::exchange(inner_->afterFrame, {})) survives(work);
    inner_->scheduler.endFrame();
    // A Back press that nobody took during this step is forgotten.
    inner_->backPressed = false;
}

void Stage::draw(Renderer& renderer) {
    if (scene_) scene_->drawTree(renderer);
}

void Stage::afterFrame(std::function<void()> work) {
    if (work) inner_->afterFrame.push_back(std::move(work));
}

void Stage::touch(TouchPhase phase, Vec2 position, FingerId finger) {
    inner_->fingers.touch(phase, position, finger);
}
bool Stage::isTouched() const { return inner_->fingers.isAtWork(); }
// Goes straight to send and past the fingers, so isTouched doesn't learn of it from here.
void Stage::tap(Vec2 position) {
    send(TouchPhase::Began, position);
    send(TouchPhase::Ended, position);
}
void Stage::send(TouchPhase phase, Vec2 position) {
    if (const auto input = textInput(); input && phase == TouchPhase::Began) input->touched(position);
    survives([&] { inner_->touches.send(scene_.get(), phase, position); });
}
Vec2 Stage::touchPosition() const { return inner_->touches.position(); }
void Stage::takeTouch(const Node& list) { inner_->touches.takeOver(list); }
bool Stage::touchesLocked() const { return inner_->touches.isLocked(); }
void Stage::releaseTouchLocks() { inner_->touches.unlockAll(); }

void Stage::setTextInput(const std::shared_ptr<TextInput>& input) {
    const auto old = textInput();
    if (old == input) return;
    // Set before the old input is told, so a call to textInput from inputEnded gets the new one.
    inner_->textInput = input;
    if (old) old->inputEnded();
}
std::shared_ptr<TextInput> Stage::textInput() const { return inner_->textInput.lock(); }
void Stage::typeText(std::string_view utf8) {
    if (const auto input = textInput()) input->type(utf8);
}
void Stage::composeText(std::string_view utf8) {
    if (const auto input = textInput()) input->compose(utf8);
}
void Stage::pressKey(Key key) {
    const auto input = textInput();
    // While text is being composed, keys are left to the composition, Back included.
    if (input && input->isComposing()) return;
    if (key == Key::Back) {
        inner_->backPressed = true;
    } else if (input) {
        input->press(key);
    }
}
bool Stage::takeBackKey() { return std::exchange(inner_->backPressed, false); }

TouchLock::TouchLock(std::string_view owner, double longestSeconds)
    : id_(Stage::instance().inner_->touches.lock(owner, longestSeconds)) {}
// An id of 0 means that nothing is held, as after a move.
TouchLock::~TouchLock() {
    if (id_) Stage::instance().inner_->touches.unlock(id_);
}
TouchLock::TouchLock(TouchLock&& other) noexcept : id_(std::exchange(other.id_, 0)) {}
TouchLock& TouchLock::operator=(TouchLock&& other) noexcept {
    // The lock held so far passes to the other object and is released when that one is destroyed,
    // not at once.
    std::swap(id_, other.id_);
    return *this;
}

}  // namespace engine
