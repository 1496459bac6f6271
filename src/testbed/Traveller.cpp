/*
 * Turns a player's intentions into touches on the stage, letting time pass one frame at a time
 * through `frame_`. A tap by name finds the control, waits until it stands still and touches
 * aren't locked, scrolls it into view and presses its middle. All waiting goes through
 * comesTrue(), which polls a condition between frames; waitFor() turns its failure into `Lost`.
 * Places and nodes are good only until the screen changes, so they are looked up anew for each
 * action.
 */
#include "testbed/Traveller.h"

#include "engine/Stage.h"
#include "engine/Wheel.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamelogic/scene/WndScene.h"
#include "testbed/ClientTime.h"
#include "testbed/DirectLines.h"
#include "testbed/longTexts.h"

namespace {

engine::Stage& stage() { return engine::Stage::instance(); }

/// Against the drawing order, so that the first one found lies on top.
Node* findVisible(const Node& parent, std::string_view path) {
    const std::size_t slash = path.find('/');
    const auto& children = parent.children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (!(*child)->isVisible()) continue;
        // Descendants come before the child itself, so the innermost match wins. For "panel/btnOk"
        // a visible `panel` is matched first, then `btnOk` at any depth inside it; if that panel
        // has none, the search goes on to the next. A hidden node hides all beneath it.
        if (Node* deeper = findVisible(**child, path)) return deeper;
        if ((*child)->name() != path.substr(0, slash)) continue;
        if (slash == path.npos) return child->get();
        if (Node* inside = findVisible(**child, path.substr(slash + 1))) return inside;
    }
    return nullptr;
}

/// The uppermost visible label whose text fits.
Node* findLabel(Node* node, const std::function<bool(const std::string&)>& fits) {
    if (!node || !node->isVisible()) return nullptr;
    const auto& children = node->children();
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (Node* found = findLabel(child->get(), fits)) return found;
    const std::string words = node->words();
    return !words.empty() && fits(withoutFilling(words)) ? node : nullptr;
}

bool mentions(Node* node, std::string_view part) {
    return findLabel(node, [&](const std::string& text) { return text.find(part) != text.npos; });
}

/// Rows and columns close up only when they are drawn, and most walks draw nothing.
Node* inPlace(Node* node) {
    // Outermost first, since an outer arrangement moves the inner ones. The null parent of the
    // root ends the recursion.
    if (node) inPlace(node->parent());
    if (auto* arrangement = dynamic_cast<engine::Arrangement*>(node)) arrangement->arrangeIfOutdated();
    return node;
}

/// Where it lies beyond the edge of a list or map around it, it comes to the middle.
Node& bringIntoView(Node& node) {
    // Keeps the node alive while lists around it scroll.
    const NodePtr held = node.shared_from_this();
    for (Node* around = node.parent(); around; around = around->parent()) {
        auto* view = dynamic_cast<ScrollView*>(around);
        if (!view || !view->isScrollable()) continue;
        const engine::Rect seen{{}, view->contentSize()};
        const Vec2 place = view->toLocal(Traveller::middleOf(node));
        // A middle at y 350 in a view 200 high changes the offset by 100 - 350 = -250, which
        // brings it to the centre. The loop then measures again for the next view outwards.
        if (!seen.contains(place)) view->setContentOffset(view->contentOffset() + seen.center() - place);
    }
    return node;
}

int countEntries(const Node* list) {
    if (const auto* rows = dynamic_cast<const RowList*>(list)) return rows->count();
    const auto* cells = dynamic_cast<const engine::CellList*>(list);
    return cells ? cells->cellCount() : 0;
}

/// Null when the list has no such entry.
Node* scrollToEntry(Node& list, int index) {
    if (index < 0 || index >= countEntries(&list)) return nullptr;
    if (auto* cells = dynamic_cast<engine::CellList*>(&list)) {
        cells->scrollToCell(index);
        return cells->cellAt(index);
    }
    // The cast holds because countEntries() gives 0 for anything but the two list kinds, and the
    // index check has then returned already.
    auto& rows = static_cast<RowList&>(list);
    rows.scrollTo(index);
    const Row* row = rows.rowOf(index);
    return row ? &row->root() : nullptr;
}

/// For the answer that fills a list.
constexpr double kListPatience = 15;
constexpr int kGestureFrames = 8;
/// Fingertips don't lift quite where they came down.
constexpr Vec2 kSlip{9, 12};
constexpr engine::FingerId kThumb = 1, kSecondFinger = 2;
/// On a phone's line.
constexpr double kLatestAnswer = 15;

}  // namespace

Traveller::Traveller(std::function<void()> frame) : frame_(std::move(frame)) {
    constexpr Vec2 kOnTheBar{-30, 300};
    // No Ended follows for this finger, so every later tap is made with another one already down.
    stage().touch(engine::TouchPhase::Began, kOnTheBar, kThumb);
}

void Traveller::passFrame() {
    frame_();
    // The callback may pass frames itself, as Sightseer does. These come on top of those that a
    // waiting loop counts.
    if (afterEachFrame) afterEachFrame();
}

void Traveller::touch(engine::TouchPhase phase, Vec2 place) {
    // Only a finger that taps twice by mistake is as quick.
    if (phase == engine::TouchPhase::Began) comesTrue([] { return !isSecondTapPassedOver(); }, 1);
    // True from before the press until the finger lifts; Sightseer begins no look in between.
    isTouching_ = phase != engine::TouchPhase::Ended;
    const ClientsWork working;
    stage().touch(phase, place);
}

void Traveller::rest(double seconds) {
    comesTrue([this] { return !lines || !lines->isUnderWay(); }, kLatestAnswer);
    pass(seconds);
}

void Traveller::pass(double seconds) {
    // Half a frame of margin absorbs rounding: 1 second gives 30 frames, 0.01 seconds none.
    for (double left = seconds; left > kFrame / 2; left -= kFrame) passFrame();
}

void Traveller::waitFor(std::string_view what, const std::function<bool()>& holds, double seconds) {
    if (!comesTrue(holds, seconds)) throw Lost(fmt::format("Waited {} s in vain for {}", seconds, what));
}

bool Traveller::comesTrue(const std::function<bool()>& holds, double seconds) {
    // What holds already costs no frame. The limit is checked before each frame and the condition
    // after it, so even a limit of 0 allows one frame and a second test.
    for (double passed = 0; !holds(); passed += kFrame) {
        if (passed > seconds) return false;
        passFrame();
    }
    return true;
}

Node& Traveller::waitForControl(std::string_view control, double seconds) {
    return waitForNode(control, [&] { return find(control); }, seconds);
}

Node& Traveller::waitForNode(std::string_view what, const std::function<Node*()>& look, double seconds) {
    constexpr float kAsGoodAsStill = 2;
    std::optional<Vec2> lastSeen;
    // Needs two polls in a row that find the middle less than 2 units apart, so at least one frame
    // passes. From x 100 to 101 is still enough, from 100 to 105 isn't. A lock, an overdue answer
    // or a missing node clears `lastSeen` and starts the count again.
    const auto standsReady = [&] {
        const bool isWaiting = stage().touchesLocked() || (lines && lines->isOverdue());
        const Node* found = isWaiting ? nullptr : inPlace(look());
        const auto before = std::exchange(lastSeen, found ? std::optional(middleOf(*found)) : std::nullopt);
        return before && found &&
               std::hypot(before->x - lastSeen->x, before->y - lastSeen->y) < kAsGoodAsStill;
    };
    waitFor(what, standsReady, seconds);
    // No frame has passed since the last poll, so this finds the same node.
    return *look();
}

void Traveller::waitForWindow(std::string_view wndClass, double seconds) {
    waitFor(wndClass, [&] { return seesWindow(wndClass) && !stage().touchesLocked(); }, seconds);
}

Vec2 Traveller::placeOf(std::string_view control) { return middleOf(bringIntoView(waitForControl(control))); }

void Traveller::tap(std::string_view control) { tapAt(placeOf(control)); }

void Traveller::tapEach(std::initializer_list<std::string_view> controls) {
    for (const std::string_view control : controls) tap(control);
}

void Traveller::tapText(std::string_view text) {
    const auto look = [&] {
        return findLabel(stage().scene(), [&](const std::string& said) { return said == text; });
    };
    tapAt(middleOf(bringIntoView(waitForNode(text, look))));
}

void Traveller::hold(std::string_view control, double seconds) {
    const Vec2 place = placeOf(control);
    touch(engine::TouchPhase::Began, place);
    // Not rest(), which would lengthen the hold while answers are under way.
    pass(seconds);
    touch(engine::TouchPhase::Ended, place);
    passFrame();
}

void Traveller::tapAt(Vec2 place) {
    constexpr double kLongestCover = 1;
    if (beforeEachTap) beforeEachTap(place);
    const auto isFree = [] { return !stage().touchesLocked(); };
    // Under a lock that was there before the press the tap is lost anyway, so only a new one is
    // waited out.
    const bool arrives = isFree();
    touch(engine::TouchPhase::Began, place);
    passFrame();
    // The client may have asked the server for something by itself. Lifted under that cover, the finger would
    // have tapped nothing.
    if (arrives) comesTrue(isFree, kLongestCover);
    touch(engine::TouchPhase::Moved, place + kSlip);
    touch(engine::TouchPhase::Ended, place + kSlip);
    passFrame();
}

void Traveller::drag(Vec2 from, Vec2 to) {
    touch(engine::TouchPhase::Began, from);
    // From x 0 to 80 the finger goes 10 units a frame, and the eighth step lands on the target
    // before it lifts.
    for (int step = 1; step <= kGestureFrames; ++step) {
        const float part = static_cast<float>(step) / kGestureFrames;
        touch(engine::TouchPhase::Moved, {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
        passFrame();
    }
    touch(engine::TouchPhase::Ended, to);
    passFrame();
}

void Traveller::dragOnto(std::string_view control, std::string_view target) {
    const Vec2 from = placeOf(control);
    // The target isn't scrolled to, as that could move the source away from the place just
    // measured.
    drag(from, middleOf(waitForControl(target)));
}

void Traveller::pinch(std::string_view control, float factor) {
    constexpr float kFromMiddle = 60;
    const Vec2 middle = middleOf(waitForControl(control));
    Vec2 spread{kFromMiddle, 0};
    touch(engine::TouchPhase::Began, middle - spread);
    stage().touch(engine::TouchPhase::Began, middle + spread, kSecondFinger);
    for (int step = 0; step <= kGestureFrames; ++step) {
        // With a factor of 2 each finger goes from 60 to 120 units off the middle, so their
        // distance grows from 120 to 240.
        spread.x = kFromMiddle * std::lerp(1.0F, factor, static_cast<float>(step) / kGestureFrames);
        stage().touch(engine::TouchPhase::Moved, middle + spread, kSecondFinger);
        touch(engine::TouchPhase::Moved, middle - spread);
        passFrame();
    }
    // The first finger comes down first and lifts last, so `isTouching_` covers the whole gesture.
    stage().touch(engine::TouchPhase::Ended, middle + spread, kSecondFinger);
    touch(engine::TouchPhase::Ended, middle - spread);
    passFrame();
}

void Traveller::turnWheel(std::string_view control, float notches) {
    engine::turnWheel(middleOf(waitForControl(control)), notches);
    passFrame();
}

void Traveller::type(std::string_view control, std::string_view text) {
    tap(control);
    if (auto* box = dynamic_cast<EditBox*>(find(control))) box->setText(withoutFilling(box->text()));
    stage().typeText(text);
    passFrame();
}

void Traveller::pressBack() {
    // Until the screen is free it would do nothing.
    if (lines) comesTrue([] { return !stage().touchesLocked(); }, kLatestAnswer);
    {
        // Ends before the frame, for which LocalGame::frame() has a `ClientsWork` of its own.
        const ClientsWork working;
        stage().pressKey(engine::Key::Back);
    }
    passFrame();
}

Node& Traveller::row(int index, std::string_view list) {
    // Each poll scrolls anew, so an entry that arrives late is still reached. A missing or shorter
    // list gives null, which keeps the wait going.
    const auto look = [&] { return find(list) ? scrollToEntry(*find(list), index) : nullptr; };
    return waitForNode(fmt::format("row {} of {}", index, list), look, kListPatience);
}

Node& Traveller::row(std::string_view text, std::string_view list) {
    comesTrue([&] { return countRows(list) > 0; }, kListPatience);
    Node& entries = waitForControl(list);
    // Each entry is scrolled to before its labels are read. The one that fits goes through row()
    // again, which waits until it stands still.
    for (int index = 0; index < countEntries(&entries); ++index)
        if (mentions(scrollToEntry(entries, index), text)) return row(index, list);
    throw Lost(fmt::format("No row of {} says {}", list, text));
}

Node* Traveller::findInside(Node& row, std::string_view control) {
    return control.empty() ? &row : findVisible(row, control);
}

Node& Traveller::inside(Node& row, std::string_view control) {
    Node* found = findInside(row, control);
    if (!found) throw Lost(fmt::format("The row shows no {}", control));
    return *found;
}

int Traveller::countRows(std::string_view list) { return countEntries(find(list)); }

void Traveller::pullBeyondEnd(std::string_view list) {
    constexpr float kPull = 200;
    auto* view = dynamic_cast<ScrollView*>(&waitForControl(list));
    if (!view) throw Lost(fmt::format("{} doesn't scroll", list));
    const bool isAcross = view->direction() == engine::Direction::Horizontal;
    // Jumps to the end first, so that the pull of 200 units, to the left or upwards, goes beyond
    // it.
    view->setContentOffset({view->minimumOffset().x, 0});
    drag(middleOf(*view), middleOf(*view) + (isAcross ? Vec2{-kPull, 0} : Vec2{0, kPull}));
}

Node* Traveller::find(std::string_view control) {
    return stage().scene() ? findVisible(*stage().scene(), control) : nullptr;
}

bool Traveller::seesWindow(std::string_view wndClass) {
    const auto* scene = dynamic_cast<const WndScene*>(stage().scene());
    return scene && WndScene::isWndVisible(scene->wnd(wndClass));
}

bool Traveller::seesText(std::string_view text) { return mentions(stage().scene(), text); }

std::string Traveller::textOf(const Node* node) {
    // Null falls through both casts and gives an empty string, so read() needs no check for a
    // missing label.
    if (node && !node->words().empty()) return withoutFilling(node->words());
    if (const auto* button = dynamic_cast<const Button*>(node)) return button->title();
    const auto* box = dynamic_cast<const EditBox*>(node);
    return box ? withoutFilling(box->text()) : "";
}

Vec2 Traveller::middleOf(const Node& node) {
    const Size size = node.contentSize();
    return node.toWorld({size.width / 2, size.height / 2});
}
