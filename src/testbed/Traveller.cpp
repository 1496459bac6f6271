#include "testbed/Traveller.h"

#include "engine/Stage.h"
#include "gamelogic/scene/WndScene.h"

namespace {

engine::Stage& stage() { return engine::Stage::instance(); }

/// Against the drawing order, so that the first one found lies on top.
Node* findVisible(const Node& parent, std::string_view path) {
    const std::size_t slash = path.find('/');
    const auto& children = parent.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->isVisible()) continue;
        if (Node* deeper = findVisible(**child, path)) return deeper;
        if ((*child)->name() != path.substr(0, slash)) continue;
        if (slash == path.npos) return child->get();
        if (Node* inside = findVisible(**child, path.substr(slash + 1))) return inside;
    }
    return nullptr;
}

}  // namespace

void Traveller::rest(double seconds) {
    for (double left = seconds; left > kFrame / 2; left -= kFrame) frame_();
}

void Traveller::waitFor(std::string_view what, const std::function<bool()>& holds, double seconds) {
    for (double passed = 0; !holds(); passed += kFrame) {
        if (passed > seconds) throw Lost(fmt::format("Waited {} s in vain for {}", seconds, what));
        frame_();
    }
}

Node& Traveller::waitForControl(std::string_view control, double seconds) {
    constexpr float kAsGoodAsStill = 2;
    std::optional<Vec2> lastSeen;
    const auto standsReady = [&] {
        const Node* found = stage().touchesLocked() ? nullptr : find(control);
        const auto before = std::exchange(lastSeen, found ? std::optional(middleOf(*found)) : std::nullopt);
        return before && found &&
               std::hypot(before->x - lastSeen->x, before->y - lastSeen->y) < kAsGoodAsStill;
    };
    waitFor(control, standsReady, seconds);
    return *find(control);
}

void Traveller::waitForWindow(std::string_view wndClass, double seconds) {
    waitFor(
        wndClass, [&] { return seesWindow(wndClass) && !stage().touchesLocked(); }, seconds);
}

void Traveller::tap(std::string_view control) { tapAt(middleOf(waitForControl(control))); }

void Traveller::tapAt(Vec2 place) {
    stage().touch(engine::TouchPhase::Began, place);
    frame_();
    stage().touch(engine::TouchPhase::Ended, place);
    frame_();
}

void Traveller::drag(Vec2 from, Vec2 to) {
    constexpr int kSteps = 8;
    stage().touch(engine::TouchPhase::Began, from);
    for (int step = 1; step <= kSteps; ++step) {
        const float part = static_cast<float>(step) / kSteps;
        stage().touch(engine::TouchPhase::Moved,
                      {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
        frame_();
    }
    stage().touch(engine::TouchPhase::Ended, to);
    frame_();
}

void Traveller::type(std::string_view control, std::string_view text) {
    tap(control);
    stage().typeText(text);
    frame_();
}

void Traveller::pressBack() {
    stage().pressKey(engine::Key::Back);
    frame_();
}

Node* Traveller::find(std::string_view control) {
    return stage().scene() ? findVisible(*stage().scene(), control) : nullptr;
}

bool Traveller::seesWindow(std::string_view wndClass) {
    const auto* scene = dynamic_cast<const WndScene*>(stage().scene());
    return scene && WndScene::isWndVisible(scene->wnd(wndClass));
}

std::string Traveller::read(std::string_view label) {
    const auto* found = dynamic_cast<const Label*>(find(label));
    return found ? found->text() : "";
}

Vec2 Traveller::middleOf(const Node& node) {
    const Size size = node.contentSize();
    return node.toWorld({size.width / 2, size.height / 2});
}
