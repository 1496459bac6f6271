/*
 * Drives the game by time that it hands out itself: one private step moves a manual clock and the
 * stage on by a thirtieth of a second. Waiting, resting, tapping, dragging and typing all pass
 * time through that step, so limits count game seconds and nothing here sleeps. Controls are
 * looked up by name in the scene that is on the stage at that moment. What doesn't come in time,
 * or a picture that can't be saved, is thrown as Lost.
 */
#include "programs/tour/Traveller.h"

#include "engine/Stage.h"
#include "platform/Log.h"

namespace {

constexpr double kFrame = 1.0 / 30;

Stage& stage() { return Stage::instance(); }

/// In drawing order, so that the last one found lies on top.
void collectVisible(Node& node, std::string_view name, Node*& last) {
    // An invisible node hides all that is below it, whatever its children say of themselves.
    if (!node.isVisible()) return;
    if (node.name() == name) last = &node;
    for (const NodePtr& child : node.children()) collectVisible(*child, name, last);
}

Vec2 middleOf(const Node& node) {
    const Size size = node.contentSize();
    return node.toWorld({size.width / 2, size.height / 2});
}

}  // namespace

Traveller::Traveller(engine::Application& application, std::string folder)
    : application_(application), folder_(std::move(folder)) {}

void Traveller::frame() {
    clock_.advance(kFrame);
    stage().step(kFrame);
}

void Traveller::rest(double seconds) {
    for (double passed = 0; passed < seconds; passed += kFrame) frame();
}

void Traveller::waitFor(std::string_view what, const std::function<bool()>& holds, double seconds) {
    // The condition is tested before the first frame, so what holds already costs no time.
    for (double passed = 0; !holds(); passed += kFrame) {
        if (passed > seconds) throw Lost(fmt::format("Waited {} s in vain for {}", seconds, what));
        frame();
    }
}

void Traveller::waitForControl(std::string_view control, double seconds) {
    // A control in sight isn't enough: while touches are locked, a tap would be lost.
    waitFor(
        control, [&] { return findVisible(control) && !stage().touchesLocked(); }, seconds);
}

Node* Traveller::findVisible(std::string_view control) {
    Node* found = nullptr;
    if (stage().scene()) collectVisible(*stage().scene(), control, found);
    return found;
}

void Traveller::tap(std::string_view control) {
    waitForControl(control);
    // No frame has passed since the wait saw the control, so it is still there to be found.
    const Vec2 place = middleOf(*findVisible(control));
    stage().touch(engine::TouchPhase::Began, place);
    frame();
    stage().touch(engine::TouchPhase::Ended, place);
    frame();
}

void Traveller::drag(Vec2 from, Vec2 to) {
    // From x 0 to 80 the finger moves by 10 a frame, and the last move lands exactly on the end.
    constexpr int kSteps = 8;
    stage().touch(engine::TouchPhase::Began, from);
    for (int step = 1; step <= kSteps; ++step) {
        const float part = static_cast<float>(step) / kSteps;
        stage().touch(engine::TouchPhase::Moved,
                      {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
        frame();
    }
    stage().touch(engine::TouchPhase::Ended, to);
    frame();
}

void Traveller::type(std::string_view control, std::string_view text) {
    tap(control);
    stage().typeText(text);
    frame();
}

void Traveller::station(std::string_view name) {
    // Counts without a folder too; the number leads the file's name, as in 03-name.png.
    ++stations_;
    platform::logInfo("Station {}: {}", stations_, name);
    if (folder_.empty()) return;
    const std::string path = fmt::format("{}/{:02}-{}.png", folder_, stations_, name);
    if (!application_.savePicture(path)) throw Lost("Can't save " + path);
}
