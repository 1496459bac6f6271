/*
 * Changes nodes over time through small actions that can be nested. Each action is started on a
 * node and then advanced by the seconds of a frame; it answers -1 while it needs more time, or
 * else the seconds it didn't use. Sequences and repetitions hand that rest on, so no time is lost
 * between steps. start has to reset all progress, because a repetition starts the same object
 * again. The functions at the end build the actions, and an empty pointer among the steps is
 * allowed.
 */
#include "engine/Action.h"

#include <numbers>

#include "engine/Node.h"
#include "platform/Log.h"

namespace engine {
namespace {

/// Sums of frame times come out a hair short of the times that the game counts in frames.
constexpr double kRounding = 1e-7;
/// A repetition shorter than this waits for the next frame, or it would never come to an end.
constexpr double kShortestRound = 1e-4;

/// Changes something gradually; `apply` gets the progress, 0 to 1.
class Timed : public Action {
public:
    explicit Timed(double seconds) : duration_(seconds) {}
    using Curve = std::function<double(double)>;
    void setCurve(Curve curve) { curve_ = std::move(curve); }

    // begin reads the node as it is now, and progress 0 is applied at once, so a given starting
    // value shows before any time has passed. Final, so that no subclass can leave out the reset.
    void start(Node& node) final {
        passed_ = 0;
        begin(node);
        apply(node, 0);
    }
    double advance(Node& node, double seconds) final {
        passed_ += seconds;
        // A duration of zero never gets past this test, which also keeps it from being divided by.
        if (passed_ < duration_ - kRounding) {
            const double progress = passed_ / duration_;
            apply(node, curve_ ? curve_(progress) : progress);
            return -1;
        }
        // The end bypasses the curve, so the target is reached even by a curve that stops short of
        // 1.
        apply(node, 1);
        // With the rounding an action may end a hair early, and a negative rest would read as
        // unfinished. With a duration of 0.5, 0.6 seconds passed leave 0.1, and 0.49999995 leave
        // 0.
        return std::max(0.0, passed_ - duration_);
    }

protected:
    // Both hooks do nothing here, which makes a bare Timed a plain wait.
    virtual void begin(Node&) {}
    virtual void apply(Node&, double /*progress*/) {}

private:
    double duration_;
    double passed_ = 0;
    Curve curve_;
};

class Fade : public Timed {
public:
    Fade(double seconds, std::optional<int> from, int to) : Timed(seconds), givenFrom_(from), to_(to) {}

protected:
    // Without a given start the fade sets out from the opacity that the node has when the action
    // begins, not when it was built.
    void begin(Node& node) override { from_ = givenFrom_.value_or(node.opacity()); }
    void apply(Node& node, double progress) override {
        // Rounds to the nearest step: halfway from 0 to 255 is 127.5, which becomes 128.
        node.setOpacity(static_cast<int>(std::lround(std::lerp(from_, to_, progress))));
    }

private:
    std::optional<int> givenFrom_;
    int from_ = 0;
    int to_;
};

Vec2 between(Vec2 from, Vec2 to, double progress) {
    return from + (to - from) * static_cast<float>(progress);
}

/// Ends where it was told to, whatever else moves the node.
class MoveTo : public Timed {
public:
    MoveTo(double seconds, Vec2 to) : Timed(seconds), to_(to) {}

protected:
    void begin(Node& node) override { from_ = node.position(); }
    void apply(Node& node, double progress) override {
        // The target itself is used at the end, since the sum in between() can miss it by a
        // float's rounding.
        node.setPosition(progress == 1 ? to_ : between(from_, to_, progress));
    }

private:
    Vec2 from_;
    Vec2 to_;
};

/// Adds its way to whatever else moves the node.
class MoveBy : public Timed {
public:
    MoveBy(double seconds, Vec2 way) : Timed(seconds), way_(way) {}

protected:
    void begin(Node& node) override { from_ = set_ = node.position(); }
    void apply(Node& node, double progress) override {
        // What the node has moved since the last call is somebody else's doing and shifts the
        // start. With a way of 100 from 0, the node stands at 50 halfway; if something pushes it
        // to 60, the start becomes 10 and the move ends at 110.
        from_ = from_ + (node.position() - set_);
        node.setPosition(set_ = between(from_, from_ + way_, progress));
    }

private:
    Vec2 from_;
    Vec2 set_;
    Vec2 way_;
};

class BezierTo : public Timed {
public:
    BezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end)
        : Timed(seconds), control1_(control1), control2_(control2), end_(end) {}

protected:
    void begin(Node& node) override { from_ = node.position(); }
    void apply(Node& node, double progress) override {
        const auto t = static_cast<float>(progress);
        const float rest = 1 - t;
        // A cubic curve whose four weights add up to 1; halfway they are 1/8, 3/8, 3/8 and 1/8. At
        // the end only the last is left, so the node lands on end_.
        node.setPosition(from_ * (rest * rest * rest) + control1_ * (3 * rest * rest * t) +
                         control2_ * (3 * rest * t * t) + end_ * (t * t * t));
    }

private:
    Vec2 from_;
    Vec2 control1_;
    Vec2 control2_;
    Vec2 end_;
};

class Scale : public Timed {
public:
    /// `relative` multiplies the present scale.
    Scale(double seconds, Vec2 scale, bool relative) : Timed(seconds), scale_(scale), relative_(relative) {}

protected:
    void begin(Node& node) override {
        from_ = {node.scaleX(), node.scaleY()};
        // Worked out at each start, so a repeated relative scale builds up: two rounds of 1.5 make
        // 2.25.
        to_ = relative_ ? Vec2{from_.x * scale_.x, from_.y * scale_.y} : scale_;
    }
    void apply(Node& node, double progress) override {
        const Vec2 scale = progress == 1 ? to_ : between(from_, to_, progress);
        node.setScale(scale.x, scale.y);
    }

private:
    Vec2 scale_;
    bool relative_;
    Vec2 from_;
    Vec2 to_;
};

class Rotate : public Timed {
public:
    Rotate(double seconds, float degrees, bool relative)
        : Timed(seconds), degrees_(degrees), relative_(relative) {}

protected:
    void begin(Node& node) override {
        from_ = std::fmod(node.rotation(), 360.0F);  // so that turning for ever stays exact
        // The remainder lies between -180 and 180, so an absolute turn takes the shorter way. From
        // 350 to 10 it is 20 degrees forward, and the node ends at 370, which looks the same.
        way_ = relative_ ? degrees_ : std::remainder(degrees_ - from_, 360.0F);
    }
    void apply(Node& node, double progress) override {
        node.setRotation(from_ + way_ * static_cast<float>(progress));
    }

private:
    float degrees_;
    bool relative_;
    float from_ = 0;
    float way_ = 0;
};

class Tween : public Timed {
public:
    Tween(double seconds, double from, double to, std::function<void(double)> apply)
        : Timed(seconds), from_(from), to_(to), apply_(std::move(apply)) {}

protected:
    void apply(Node&, double progress) override {
        // The callback gets the first value already at the start and exactly the last one at the
        // end.
        if (apply_) apply_(std::lerp(from_, to_, progress));
    }

private:
    double from_;
    double to_;
    std::function<void(double)> apply_;
};

// Acts when it is advanced, not when it is started, and hands back all the time it was given. In a
// sequence it therefore runs in the same frame in which the step before it ends.
class Instant : public Action {
public:
    explicit Instant(std::function<void(Node&)> act) : act_(std::move(act)) {}
    void start(Node&) override {}
    double advance(Node& node, double seconds) override {
        act_(node);
        return seconds;
    }

private:
    std::function<void(Node&)> act_;
};

class Sequence : public Action {
public:
    explicit Sequence(Steps steps) : steps_(std::move(steps)) {}

    void start(Node& node) override {
        present_ = 0;
        startPresent(node);
    }
    double advance(Node& node, double seconds) override {
        while (present_ < steps_.size()) {
            // A later step starts only when its turn comes, so it sees the node as the earlier
            // steps left it.
            if (!started_) startPresent(node);
            // The step before may have run a callback or removed the node, so this is asked anew
            // before each step.
            if (!node.keepsActing()) return -1;
            // The rest goes straight to the next step: of a frame of 0.15 seconds, a wait of 0.1
            // leaves 0.05 for the move after it.
            seconds = steps_[present_]->advance(node, seconds);
            if (seconds < 0) return -1;
            ++present_;
            started_ = false;
        }
        return seconds;
    }

private:
    void startPresent(Node& node) {
        started_ = true;
        // The check is for a sequence without steps, which ends at once and uses no time.
        if (present_ < steps_.size()) steps_[present_]->start(node);
    }

    Steps steps_;
    std::size_t present_ = 0;
    bool started_ = false;
};

class Together : public Action {
public:
    explicit Together(Steps steps) : steps_(std::move(steps)) {}

    void start(Node& node) override {
        ended_.assign(steps_.size(), false);
        for (const ActionPtr& step : steps_) step->start(node);
    }
    double advance(Node& node, double seconds) override {
        double left = seconds;
        for (std::size_t i = 0; i < steps_.size(); ++i) {
            // A step that is over must not be advanced again while the others are still running.
            if (ended_[i]) continue;
            if (!node.keepsActing()) return -1;
            const double stepLeft = steps_[i]->advance(node, seconds);
            ended_[i] = stepLeft >= 0;
            // The smallest rest counts, so the step that ends last decides: rests of 0.2 and 0.05
            // leave 0.05. A step still running gives -1, which keeps the whole group running.
            left = std::min(left, stepLeft);
        }
        return left;
    }

private:
    Steps steps_;
    std::vector<bool> ended_;
};

class Repeat : public Action {
public:
    Repeat(std::optional<int> times, ActionPtr action) : times_(times), action_(std::move(action)) {}

    void start(Node& node) override {
        done_ = 0;
        startRound(node);
    }
    double advance(Node& node, double seconds) override {
        // With zero times nothing is advanced, although start has already started the action once.
        while (!times_ || done_ < *times_) {
            if (!node.keepsActing()) return -1;
            const double left = action_->advance(node, seconds);
            // Adds up over the frames, since one round may span several of them.
            roundTook_ += seconds - std::max(0.0, left);
            if (left < 0) return -1;
            seconds = left;
            const bool tookTime = roundTook_ >= kShortestRound;
            // Leaves before another start, which would apply progress 0 and throw the node back to
            // the beginning of the round.
            if (times_ && ++done_ == *times_) break;
            startRound(node);
            // Only an endless repetition has to give way here; a counted one comes to its end
            // within the loop.
            if (!times_ && !tookTime) return -1;
        }
        return seconds;
    }

private:
    void startRound(Node& node) {
        roundTook_ = 0;
        action_->start(node);
    }

    std::optional<int> times_;  ///< for ever without
    ActionPtr action_;
    int done_ = 0;
    double roundTook_ = 0;
};

ActionPtr eased(ActionPtr action, Timed::Curve curve) {
    // An action holds one curve, so easing it twice keeps the outer one only. Anything but a
    // Timed, an empty pointer included, comes back as it was after the error is logged.
    if (auto* timed = dynamic_cast<Timed*>(action.get())) {
        timed->setCurve(std::move(curve));
    } else {
        platform::logError("Only a single timed action can be eased");
    }
    return action;
}

/// Steps that a caller left empty are passed over.
Steps whole(Steps steps) {
    std::erase(steps, nullptr);
    return steps;
}

}  // namespace

ActionPtr wait(double seconds) { return std::make_unique<Timed>(seconds); }
ActionPtr fadeIn(double seconds) { return std::make_unique<Fade>(seconds, 0, 255); }
ActionPtr fadeOut(double seconds) { return fadeTo(seconds, 0); }
ActionPtr fadeTo(double seconds, int opacity) {
    return std::make_unique<Fade>(seconds, std::nullopt, opacity);
}
ActionPtr moveTo(double seconds, Vec2 position) { return std::make_unique<MoveTo>(seconds, position); }
ActionPtr moveBy(double seconds, Vec2 way) { return std::make_unique<MoveBy>(seconds, way); }
ActionPtr scaleTo(double seconds, float both) { return scaleTo(seconds, both, both); }
ActionPtr scaleTo(double seconds, float x, float y) {
    return std::make_unique<Scale>(seconds, Vec2{x, y}, false);
}
ActionPtr scaleBy(double seconds, float x, float y) {
    return std::make_unique<Scale>(seconds, Vec2{x, y}, true);
}
ActionPtr rotateBy(double seconds, float degrees) { return std::make_unique<Rotate>(seconds, degrees, true); }
ActionPtr rotateTo(double seconds, float degrees) {
    return std::make_unique<Rotate>(seconds, degrees, false);
}
ActionPtr bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 end) {
    return std::make_unique<BezierTo>(seconds, control1, control2, end);
}
ActionPtr tween(double seconds, double from, double to, std::function<void(double)> apply) {
    return std::make_unique<Tween>(seconds, from, to, std::move(apply));
}

ActionPtr call(std::function<void()> callback) {
    return std::make_unique<Instant>([callback = std::move(callback)](Node&) {
        if (callback) callback();
    });
}
ActionPtr showNode() {
    return std::make_unique<Instant>([](Node& node) { node.setVisible(true); });
}
ActionPtr hideNode() {
    return std::make_unique<Instant>([](Node& node) { node.setVisible(false); });
}
ActionPtr removeNode() {
    return std::make_unique<Instant>([](Node& node) { node.remove(); });
}

ActionPtr sequence(Steps steps) { return std::make_unique<Sequence>(whole(std::move(steps))); }
ActionPtr together(Steps steps) { return std::make_unique<Together>(whole(std::move(steps))); }
ActionPtr repeat(int times, ActionPtr action) {
    // An empty action stays empty, and a sequence or group then passes over it.
    return action ? std::make_unique<Repeat>(times, std::move(action)) : nullptr;
}
ActionPtr forever(ActionPtr action) {
    return action ? std::make_unique<Repeat>(std::nullopt, std::move(action)) : nullptr;
}

ActionPtr easeIn(ActionPtr timed, double rate) {
    // Starts slowly: with a rate of 2, half the time gives a quarter of the way.
    return eased(std::move(timed), [rate](double t) { return std::pow(t, rate); });
}
ActionPtr easeOut(ActionPtr timed, double rate) {
    // The reverse: with a rate of 2, a quarter of the time already gives half the way.
    return eased(std::move(timed), [rate](double t) { return std::pow(t, 1 / rate); });
}
ActionPtr easeInOut(ActionPtr timed, double rate) {
    return eased(std::move(timed), [rate](double t) {
        // Two mirrored halves that meet at 0.5. With a rate of 2, progress 0.25 becomes 0.125 and
        // 0.75 becomes 0.875.
        return t < 0.5 ? std::pow(2 * t, rate) / 2 : 1 - std::pow(2 - 2 * t, rate) / 2;
    });
}
ActionPtr easeSineOut(ActionPtr timed) {
    return eased(std::move(timed), [](double t) { return std::sin(t * std::numbers::pi / 2); });
}
ActionPtr easeExponentialOut(ActionPtr timed) {
    // Comes only to about 0.999 by itself; the last step of Timed closes the gap.
    return eased(std::move(timed), [](double t) { return 1 - std::pow(2, -10 * t); });
}
ActionPtr easeBackOut(ActionPtr timed) {
    constexpr double kOvershoot = 1.70158;
    return eased(std::move(timed), [](double t) {
        const double rest = t - 1;
        // Runs past the target and comes back: halfway through the time the progress is about
        // 1.088. An eased action must therefore cope with progress above 1.
        return rest * rest * ((kOvershoot + 1) * rest + kOvershoot) + 1;
    });
}

}  // namespace engine
