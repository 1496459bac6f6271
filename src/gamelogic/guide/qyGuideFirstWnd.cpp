#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The first that a new player sees of the game: the field on which the first battle is about to begin.
class qyGuideFirstWnd : public qyBaseWnd {
public:
    qyGuideFirstWnd() : qyBaseWnd("guide/story_first") {}

    void refresh() {
        constexpr double kTimeToRead = 1.5;
        Node& touch = part("btnTouch");
        touch.stopActions();
        touch.setVisible(false);
        touch.run(sequence(engine::wait(kTimeToRead), engine::showNode()));
    }

private:
    void build() override {
        constexpr int kBattlefield = 10;
        addNew<qyCombatScene>(part("field"))->load(kBattlefield);
        onTap("btnTouch", [this] {
            hide();
            g_FirstCombat.start();
        });
    }
};

const RegisterWnd<qyGuideFirstWnd> registered(showGuideFirstWnd);

}  // namespace
