#include "gamebase/widget/heldTip.h"

namespace {

constexpr double kTimeToRead = 2;

struct HeldTip {
    bool isHeld = false;
    bool isRead = false;
};

}  // namespace

void showWhileHeld(Control& control, std::function<void()> show, std::function<void()> hide) {
    // The control's own actions come and go.
    auto* clock = addNew<Node>(control);
    const auto tip = std::make_shared<HeldTip>();
    control.on(ControlEvent::Down, [clock, tip, hide, show = std::move(show)] {
        *tip = {.isHeld = true};
        clock->stopActions();
        clock->run(sequence(engine::wait(kTimeToRead), engine::call([tip, hide] {
                                tip->isRead = true;
                                if (!tip->isHeld) hide();
                            })));
        show();
    });
    control.on(ControlEvent::End, [tip, hide] {
        tip->isHeld = false;
        if (tip->isRead) hide();
    });
}
