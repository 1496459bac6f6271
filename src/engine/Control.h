#pragma once
#include <array>
#include <functional>
#include <optional>

#include "engine/Node.h"

namespace engine {

/// In the order in which one touch sends them: a release inside comes before the end. "Moved" comes with
/// every move, "DragOutside" also, once the finger has left the control or moved too far for a tap
/// ("DragExit").
enum class ControlEvent { Down, Moved, DragExit, DragOutside, ReleaseInside, ReleaseOutside, End };

/// Whatever takes a touch and tells of it. One handler per event; setting it again replaces it.
///
/// Inside a scroll view a control needs no setting up: the list sees its touches whether it swallows them or
/// not, and a finger that moves further than MOVE_TEST_DELTA drags the list and no longer taps.
class Control : public Node {
public:
    using Handler = std::function<void()>;
    Control();
    void on(ControlEvent event, Handler handler);
    /// The usual tap: released inside without having dragged.
    void onTap(Handler handler) { on(ControlEvent::ReleaseInside, std::move(handler)); }
    /// Disabled controls are dead and grey; `setGrey` alone only looks so, and the tap still answers.
    virtual void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }
    /// The finger is down on it and may still tap.
    bool isPressed() const { return pressed_; }
    /// Off to let other controls below take the same touch too.
    void setSwallowsTouches(bool swallows);
    void setTouchPriority(int priority);
    int touchPriority() const { return touchOptions().priority; }
    /// How far on the screen the finger may move for a tap. Without it: any distance inside, MOVE_TEST_DELTA
    /// in scroll views.
    void setMoveTolerance(float points) { moveTolerance_ = points; }
    /// The sound of the tap, read by whoever listens to all controls.
    int soundTag() const { return soundTag_; }
    void setSoundTag(int tag) { soundTag_ = tag; }

    /// Sees every event of every control, before the control's own handler: click sounds and the tutorial
    /// hang here.
    static void setGlobalListener(std::function<void(ControlEvent, Control&)> listener);

protected:
    virtual void onPressChanged() {}

private:
    void send(ControlEvent event);
    bool handleTouch(const Touch& touch);
    bool press();
    void drag(const Touch& touch);
    void release(bool tapped);
    bool mayTap(const Touch& touch);
    bool isBeside(Vec2 world) const;
    void setPressed(bool pressed);

    std::array<std::shared_ptr<Handler>, 7> handlers_;
    std::optional<float> moveTolerance_;
    float reach_ = 0;                   ///< of the present touch
    std::weak_ptr<Node> surroundings_;  ///< when it began
    int soundTag_ = 0;
    bool enabled_ = true;
    bool pressed_ = false;
    bool dragged_ = false;
};

}  // namespace engine
