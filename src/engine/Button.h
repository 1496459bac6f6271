#pragma once
#include <array>

#include "engine/Label.h"
#include "engine/Sprite.h"

namespace engine {

/// In the order in which one touch sends them: a release inside comes before the end.
enum class ControlEvent { Down, Moved, DragExit, DragOutside, ReleaseInside, ReleaseOutside, End };

/// Whatever takes a touch and tells of it. One handler per event; setting it again replaces it.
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
    bool isPressed() const { return pressed_; }
    /// Off for buttons inside lists, so that the list sees the same touch.
    void setSwallowsTouches(bool swallows);
    void setTouchPriority(int priority);
    int touchPriority() const;
    void setMoveTolerance(float points) { moveTolerance_ = points; }
    /// The sound of the tap, read by whoever listens to all controls.
    int soundTag() const { return soundTag_; }
    void setSoundTag(int tag) { soundTag_ = tag; }

    /// Sees every event of every control: click sounds and the tutorial hang here.
    static void setGlobalListener(std::function<void(ControlEvent, Control&)> listener);

protected:
    virtual void onPressChanged() {}
    void send(ControlEvent event);

private:
    bool handleTouch(const Touch& touch);
    std::array<Handler, 7> handlers_;
    TouchOptions options_;
    float moveTolerance_ = MOVE_TEST_DELTA;
    int soundTag_ = 0;
    bool enabled_ = true;
    bool pressed_ = false;
    bool inside_ = false;
};

enum class ButtonState { Normal, Highlighted, Disabled, Selected };

/// A control with a picture and a title for each state; states without their own show the normal ones.
class Button : public Control {
public:
    explicit Button(std::string_view picture = "", std::string_view title = "");
    void setPicture(std::string_view path, ButtonState state = ButtonState::Normal);
    void setTitle(std::string_view title, ButtonState state = ButtonState::Normal);
    const std::string& title(ButtonState state = ButtonState::Normal) const;
    void setTitleStyle(TextStyle style, ButtonState state = ButtonState::Normal);
    Label* titleLabel() const { return title_; }
    Sprite* background() const { return background_; }
    void setContentSize(Size size) override;
    void setSelected(bool selected);
    bool isSelected() const { return selected_; }
    void setEnabled(bool enabled) override;
    void setZoomsOnPress(bool zooms) { zooms_ = zooms; }
    ButtonState state() const;

protected:
    void onPressChanged() override;

private:
    void showState();
    struct Look {
        std::string picture;
        std::string title;
        std::optional<TextStyle> style;
    };
    std::array<Look, 4> looks_;
    Sprite* background_ = nullptr;
    Label* title_ = nullptr;
    bool selected_ = false;
    bool zooms_ = true;
};

}  // namespace engine
