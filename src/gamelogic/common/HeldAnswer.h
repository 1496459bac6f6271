#pragma once
#include "gamebase/Ui.h"

class Value;
struct Answer;
enum class GameEvent : std::uint64_t;
enum class GainsShown;

// A draw's gains reach the player only when its wheel, reel or claw has stopped. The answer's last step holds
// them back, and the window that hears the event says for how long:
//
//     {MSG_ID::WS_ActivityAct_WishTabRun_Ack, {store(...), holdBack(qyGameEvent::Event_WishTurntable_Ack)}}
//
//     on(qyGameEvent::Event_WishTurntable_Ack, [this] {
//         spinTo(heldAnswer()["Index"].integer());
//         applyHeldAnswerAfter(5, *this, [this] { refresh(); });
//     });

/// In place of the steps `change` and `tell`. What no window holds back is applied at once.
std::function<void(const Answer&)> holdBack(GameEvent event, GainsShown shown = {});

/// The RetData of the answer that was held back last; it can still be read when it has been applied.
const Value& heldAnswer();

/// Applies the held answer, once, and calls `then`: after that much game time, or as soon as the window or
/// page is closed or hidden, or `applyHeldAnswer` is called. `then` is left out only when the owner is gone.
void applyHeldAnswerAfter(double seconds, Node& owner, std::function<void()> then = {});
/// Ends the wait early: the player skips, or an animation of unknown length is through.
void applyHeldAnswer(Node& owner);
/// Whether the owner still waits: no second draw may start.
bool isHoldingAnswer(const Node& owner);
