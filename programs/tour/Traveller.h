#pragma once
#include <functional>
#include <stdexcept>

#include "engine/Application.h"
#include "gamebase/Ui.h"
#include "platform/Clock.h"

/// Says where the road ended.
struct Lost : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Plays the game as a player would, only faster: looks for controls on the screen, taps them, and waits for
/// what should come.
class Traveller {
public:
    /// Saves a picture at every station, unless the folder is "".
    Traveller(engine::Application& application, std::string folder);

    /// Lets time pass until something holds; throws `Lost` when it doesn't within that many seconds.
    void waitFor(std::string_view what, const std::function<bool()>& holds, double seconds = 30);
    void waitForControl(std::string_view control, double seconds = 30);
    void rest(double seconds);

    /// Touches the uppermost visible control of that name, in its middle, after waiting for it.
    void tap(std::string_view control);
    void drag(Vec2 from, Vec2 to);
    void type(std::string_view control, std::string_view text);

    /// Reached another station.
    void station(std::string_view name);
    int stations() const { return stations_; }

    static Node* findVisible(std::string_view control);

private:
    void frame();

    engine::Application& application_;
    std::string folder_;
    platform::ManualClock clock_;
    int stations_ = 0;
};
