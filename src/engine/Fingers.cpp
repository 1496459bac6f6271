/*
 * Keeps a list of fingers, each with a role, and lets one of them act at a time. Events change
 * places and roles, time makes still fingers rest, and after either `letNextAct` passes the acting
 * role on. The acting finger's phases go to the stage, a second finger's place to the dispatcher.
 * A waiting finger that is lifted stays in the list, so that its whole tap can be played later.
 */
#include "engine/Fingers.h"

#include "engine/MapView.h"
#include "engine/Stage.h"
#include "engine/TouchDispatcher.h"

namespace engine {
namespace {

/// A finger that lies still for so long isn't tapping.
constexpr double kLongestTap = 0.5;
/// One that drags may pause for longer, and still carry something.
constexpr double kLongestPause = 1;

/// On maps two fingers belong together.
bool areOnOneMap(Vec2 one, Vec2 other) {
    const ScrollView* view = ScrollView::at(one);
    return view == ScrollView::at(other) && dynamic_cast<const MapView*>(view);
}

NodePtr targetAt(Vec2 place) {
    Node* scene = Stage::instance().scene();
    return scene ? TouchDispatcher::uppermostAt(*scene, place) : nullptr;
}

}  // namespace

// Until its first drag a finger has `rest` equal to `start` and rests after half a second;
// afterwards it takes a whole one.
bool Fingers::Finger::isAtRest() const { return restingFor > (rest == start ? kLongestTap : kLongestPause); }

void Fingers::touch(TouchPhase phase, Vec2 place, FingerId id) {
    if (phase == TouchPhase::Began) {
        press(place, id);
    } else if (phase == TouchPhase::Moved) {
        if (Finger* finger = find(id)) move(*finger, place);
    } else {
        if (Finger* finger = find(id)) finger->place = place;
        lift(id, phase);
    }
    letNextAct();
}

void Fingers::passTime(double realSeconds) {
    for (Finger& finger : fingers_) finger.restingFor += realSeconds;
    letNextAct();
}

bool Fingers::isAtWork() const {
    return std::ranges::any_of(fingers_,
                               [](const Finger& one) { return one.role == Role::Acting && !one.isAtRest(); });
}

void Fingers::press(Vec2 place, FingerId id) {
    lift(id, TouchPhase::Cancelled);  // its release got lost
    // What reaches beyond the frame lies under the bars, out of reach.
    if (Rect{{}, Stage::instance().frameSize()}.contains(place))
        fingers_.push_back({id, place, place, place, targetAt(place)});
}

void Fingers::move(Finger& finger, Vec2 place) {
    const Vec2 before = finger.place;
    // Only a drag away from `rest` resets the clock, so a trembling finger still comes to rest.
    // `place` keeps its old value until after this block, because `joinSecond` needs it.
    if (isDrag(place - finger.rest)) {
        finger.rest = place;
        finger.restingFor = 0;
        joinSecond(finger);
        // A finger that had given way queues up again, with a touch that starts where it was
        // before this move.
        if (finger.role == Role::Resting && !find(Role::Acting)) {
            finger.start = before;
            finger.target = targetAt(before);
            finger.role = Role::Waiting;
        }
    }
    finger.place = place;
    if (finger.role == Role::Acting) send(TouchPhase::Moved, place);
    if (finger.role == Role::Second) touches_.sendSecond(place);
}

void Fingers::lift(FingerId id, TouchPhase phase) {
    Finger* finger = find(id);
    if (!finger) return;
    // Copied, because `erase` shifts the list and the pointer would then mean another finger or
    // none.
    const auto [role, place] = std::pair(finger->role, finger->place);
    finger->isLifted = role == Role::Waiting && phase == TouchPhase::Ended;
    if (finger->isLifted && !tapDuringDrag(finger->start)) return;
    erase(*finger);
    if (role == Role::Acting) send(phase, place);
    if (role != Role::Acting && role != Role::Second) return;
    // Whichever of the two fingers goes, the pinch is over. A second finger that stays has to move
    // before it counts again.
    touches_.sendSecond(std::nullopt);
    if (Finger* second = find(Role::Second)) second->role = Role::Resting;
}

bool Fingers::tapDuringDrag(Vec2 place) {
    const Finger* acting = find(Role::Acting);
    const bool isDragging = acting && acting->rest != acting->start;
    return isDragging && touches_.tapMeanwhile(place, [place] { Stage::instance().tap(place); });
}

/// Begins where both fingers were before the one moved.
void Fingers::joinSecond(Finger& mover) {
    const Finger* acting = find(Role::Acting);
    // When the acting finger moved, its partner is the first one waiting; otherwise the mover
    // itself joins.
    Finger* second = acting == &mover ? find(Role::Waiting) : &mover;
    if (!acting || !second || second->isLifted || find(Role::Second)) return;
    if (!areOnOneMap(acting->place, second->place)) return;
    second->role = Role::Second;
    touches_.sendSecond(second->place);
}

void Fingers::letNextAct() {
    Finger* acting = find(Role::Acting);
    // Resting alone doesn't end a touch; another finger must be waiting. The cancel closes the old
    // touch before the next one begins. In the loop below, each `begin` takes a finger out of the
    // waiting ones, so the loop comes to an end.
    if (acting && acting->isAtRest() && find(Role::Waiting)) {
        acting->role = Role::Resting;
        send(TouchPhase::Cancelled, acting->place);
    }
    while (!find(Role::Acting) && find(Role::Waiting)) begin(*find(Role::Waiting));
    // Who had to wait for longer than a tap takes has missed the moment.
    std::erase_if(fingers_, [](const Finger& one) { return one.isLifted && one.isAtRest(); });
    for (Finger& finger : fingers_)
        if (finger.role == Role::Waiting && finger.isAtRest()) finger.role = Role::Resting;
}

void Fingers::begin(Finger& next) {
    // An earlier touch may have changed the scene. If something else now lies under the start,
    // this finger's touch is dropped.
    if (next.target.lock() != targetAt(next.start)) {
        next.isLifted ? erase(next) : void(next.role = Role::Resting);
        return;
    }
    next.role = Role::Acting;
    // A copy, since a lifted finger leaves the list before its phases are sent. Pressed at (10,
    // 10) and moved to (14, 10) while waiting, it sends Began at the first place and Moved to the
    // second.
    const Finger finger = next;
    if (finger.isLifted) erase(next);
    send(TouchPhase::Began, finger.start);
    if (finger.place != finger.start) send(TouchPhase::Moved, finger.place);
    if (finger.isLifted) send(TouchPhase::Ended, finger.place);
}

void Fingers::send(TouchPhase phase, Vec2 place) { Stage::instance().send(phase, place); }

// The index comes from the address, so the argument must be an element of the list and not a copy.
void Fingers::erase(const Finger& finger) { fingers_.erase(fingers_.begin() + (&finger - fingers_.data())); }

// Passes over lifted fingers, whose id may belong to a new touch while their tap still waits.
Fingers::Finger* Fingers::find(FingerId id) {
    const auto found = std::ranges::find_if(
        fingers_, [id](const Finger& finger) { return finger.id == id && !finger.isLifted; });
    return found == fingers_.end() ? nullptr : &*found;
}

// The earliest finger with the role, so those waiting take their turns in order.
Fingers::Finger* Fingers::find(Role role) {
    const auto found = std::ranges::find(fingers_, role, &Finger::role);
    return found == fingers_.end() ? nullptr : &*found;
}

}  // namespace engine
