#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/LevelRise.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/announceNews.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

/// The stamina that the levels since the last celebration gave.
int staminaGained() {
    int stamina = 0;
    for (int level = g_Self->part<LevelRise>().from; level < g_Self->getLevel(); ++level)
        stamina += g_PlayerUpgradeTable.getLevelAward(level);
    return stamina;
}

/// Celebrates the player's new level, and closes with a tap or by itself.
class qyShowLevelUpWnd : public qyBaseWnd {
public:
    qyShowLevelUpWnd() : qyBaseWnd("result/levelup") {}

    void refresh() {
        constexpr double kShownSeconds = 3.5;
        g_Self->setNeedShowLevelUp(false);
        setNumber("lbLevel", g_Self->getLevel());
        setText("lbStamina", fmt::format("+{}", staminaGained()));
        layout()->play("appear", root());
        Node& clock = part("lbLevel");
        clock.stopActions();
        clock.run(sequence(engine::wait(kShownSeconds), engine::call([this] { hide(); })));
    }

private:
    void onHidden() override { announceNews(true); }
};

const RegisterWnd<qyShowLevelUpWnd> registered(showLevelUpWnd);

}  // namespace
