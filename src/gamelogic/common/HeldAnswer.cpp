/*
 * Keeps an answer's gains from the player until an animation is through. `holdBack` stores the
 * answer and sends the event; a window that hears it adds a `Wait` to itself, which marks the
 * answer as awaited. If none did, the answer is released at once. Otherwise the `Wait` releases it
 * when time runs out, the owner is hidden or leaves the screen, or `applyHeldAnswer` is called.
 */
#include "gamelogic/common/HeldAnswer.h"

#include "base/event/qyGameEventMgr.h"
#include "engine/Stage.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"

namespace {

constexpr std::string_view kWaitName = "heldAnswer";

/// A child of the window that waits, by which it learns when that leaves the screen.
class Wait : public Node {
public:
    // Holds the answer weakly: once it has been applied or replaced elsewhere, `end` finds it
    // expired and doesn't release another one.
    Wait(double seconds, std::function<void()> then)
        : held_(g_Self->kDataChange->held()), then_(std::move(then)), secondsLeft_(seconds) {
        setName(std::string(kWaitName));
        setTicking(true);
        if (const auto held = held_.lock()) held->isAwaited = true;
    }

    void end() {
        // `remove` takes this node from its parent, which may hold the last reference; `self`
        // keeps it alive to the end of the method.
        const NodePtr self = shared_from_this();
        const NodePtr owner = parent() ? parent()->shared_from_this() : nullptr;
        // Set before `remove`, so that the `onExit` this brings returns at once instead of ending
        // the wait twice.
        if (std::exchange(hasEnded_, true)) return;
        remove();
        // Released before `then_` runs, so a refresh in there already sees the gains.
        if (!held_.expired()) g_Self->kDataChange->releaseHeld();
        if (owner && then_ && g_Self) then_();
    }

private:
    void update(double seconds) override {
        secondsLeft_ -= seconds;
        if (secondsLeft_ <= 0 || !isVisibleInTree()) end();
    }
    /// No window may open while another is being taken off.
    void onExit() override {
        if (hasEnded_) return;
        // The captured pointer keeps the node alive until the frame is over.
        engine::Stage::instance().afterFrame(
            [self = std::static_pointer_cast<Wait>(shared_from_this())] { self->end(); });
    }

    std::weak_ptr<qyDataChange::Held> held_;
    std::function<void()> then_;
    double secondsLeft_;
    bool hasEnded_ = false;
};

Wait* waitOf(const Node& owner) {
    const auto found = std::ranges::find(owner.children(), kWaitName, &Node::name);
    return found == owner.children().end() ? nullptr : dynamic_cast<Wait*>(found->get());
}

}  // namespace

AckStep holdBack(GameEvent event, GainsShown shown) {
    return [event, shown](const Answer& answer) {
        const auto held = g_Self->kDataChange->holdBack(answer.msg, shown);
        // Handlers must start their wait within this call; the next line already decides by
        // `isAwaited`.
        g_GameEventMgr->sendEvent(event);
        if (!held->isAwaited && g_Self) g_Self->kDataChange->releaseHeld();
    };
}

const Value& heldAnswer() {
    static const Value none;
    const auto held = g_Self ? g_Self->kDataChange->held() : nullptr;
    return held ? held->answer["RetData"] : none;
}

void applyHeldAnswerAfter(double seconds, Node& owner, std::function<void()> then) {
    if (!g_Self) return;
    // An earlier wait of this owner ends first, with its own `then`, so two don't run side by
    // side.
    applyHeldAnswer(owner);
    auto* wait = addNew<Wait>(owner, seconds, std::move(then));
    // An owner that isn't on the stage gets no updates, so its wait would not run out.
    if (!owner.isRunning()) wait->end();
}

void applyHeldAnswer(Node& owner) {
    if (Wait* wait = waitOf(owner)) wait->end();
}

bool isHoldingAnswer(const Node& owner) { return waitOf(owner) != nullptr; }
