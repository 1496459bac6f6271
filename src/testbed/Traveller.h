#pragma once
#include <stdexcept>

#include "gamebase/Ui.h"

/// Says where the road ended.
struct Lost : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Plays the game as a player would, only faster: looks for controls on the screen, taps them, and waits for
/// what should come. Controls are named as in their layouts; "panel/btnOk" is one inside another.
class Traveller {
public:
    /// `frame` lets one frame pass.
    explicit Traveller(std::function<void()> frame) : frame_(std::move(frame)) {}
    static constexpr double kFrame = 1.0 / 30;

    void rest(double seconds);
    /// Lets time pass until something holds; throws `Lost` when it doesn't within that many seconds.
    void waitFor(std::string_view what, const std::function<bool()>& holds, double seconds = 30);
    /// Until it can be seen, stands still and may be touched.
    Node& waitForControl(std::string_view control, double seconds = 30);
    /// Until the window of that class can be seen whole.
    void waitForWindow(std::string_view wndClass, double seconds = 30);

    /// Touches the middle of a control, after waiting for it.
    void tap(std::string_view control);
    void tapAt(Vec2 place);
    void drag(Vec2 from, Vec2 to);
    void type(std::string_view control, std::string_view text);
    void pressBack();

    /// The uppermost visible control of that name, or null.
    static Node* find(std::string_view control);
    static bool seesWindow(std::string_view wndClass);
    /// What the uppermost visible label of that name says.
    static std::string read(std::string_view label);
    static std::string toast() { return read("lbContent"); }
    static Vec2 middleOf(const Node& node);

private:
    std::function<void()> frame_;
};
