/*
 * Plays a timed cut-in and lets the battle go on after it. refresh starts the animation and a
 * chain of waits whose last step hides the window. Hiding then runs the caller's callback and
 * moves the battle to its next section.
 */
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Cuts into the first battle: Lvbu comes back as a demon. No touch shortens it.
class qyGuideVideoWnd : public qyBaseWnd {
public:
    qyGuideVideoWnd() : qyBaseWnd("guide/story_video") {}

    void refresh(const std::function<void()>& onOver) {
        endCallback_ = onOver;
        Node& caption = part("lbEnglish");
        caption.setVisible(false);
        auto& cutIn = part<Skeleton>("fxChaomeng");
        cutIn.play("animation", false);
        layout()->play("appear", root());
        // A chain left from an earlier showing would hide the window too soon, so it is dropped
        // first.
        cutIn.stopActions();
        // The caption is up from 0.67 s to 2.5 s (2/3 + 11/6), and the window hides at 3 s.
        cutIn.run(sequence(engine::wait(2.0 / 3), engine::call([&caption] { caption.setVisible(true); }),
                           engine::wait(11.0 / 6), engine::call([&caption] { caption.setVisible(false); }),
                           engine::wait(0.5), engine::call([this] { hide(); })));
    }

private:
    void onHidden() override {
        // The callback comes first and may be empty; the battle moves on in either case.
        if (const auto over = std::exchange(endCallback_, {})) over();
        g_FirstCombat.gotoNextSection();
    }

    std::function<void()> endCallback_;
};

const RegisterWnd<qyGuideVideoWnd> registered(showGuideVideoWnd);

}  // namespace
