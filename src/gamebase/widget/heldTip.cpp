/*
 * Opens a tip on touch down and closes it once the finger is up and two seconds have passed,
 * whichever comes later. The control keeps one HeldTip, found again by its tag; Down opens it and
 * End releases it. A weak pointer shared by all of them lets a tip that opens close the one
 * before.
 */
#include "gamebase/widget/heldTip.h"

namespace {

/// Lies in the control, whose own actions come and go, from the first touch on.
class HeldTip : public Node {
public:
    static constexpr int kTag = 2002;
    HeldTip() { setTag(kTag); }

    void open(std::function<void()> hide) {
        constexpr double kSecondsToRead = 2;
        // Several controls may show theirs in one place.
        static std::weak_ptr<Node> latest;
        if (const auto before = latest.lock(); before && before.get() != this)
            static_cast<HeldTip&>(*before).close();
        latest = weak();
        hide_ = std::move(hide);
        isHeld_ = true;
        isRead_ = false;
        // Ends the wait of an earlier touch, which would count this one as read too soon.
        stopActions();
        run(sequence(engine::wait(kSecondsToRead), engine::call([this] {
                         isRead_ = true;
                         closeIfDone();
                     })));
    }
    void release() {
        isHeld_ = false;
        closeIfDone();
    }

private:
    void close() {
        // Emptied before the call, so closing twice hides once.
        if (const auto hide = std::exchange(hide_, nullptr)) hide();
    }
    void closeIfDone() {
        if (isRead_ && !isHeld_) close();
    }

    std::function<void()> hide_;
    bool isHeld_ = false;
    bool isRead_ = false;
};

}  // namespace

void showWhileHeld(Control& control, std::function<void()> show, std::function<void()> hide) {
    control.on(ControlEvent::Down, [&control, show = std::move(show), hide = std::move(hide)] {
        auto* tip = control.child<HeldTip>(HeldTip::kTag);
        (tip ? *tip : *addNew<HeldTip>(control)).open(hide);
        show();
    });
    control.on(ControlEvent::End, [&control] {
        if (auto* tip = control.child<HeldTip>(HeldTip::kTag)) tip->release();
    });
}
