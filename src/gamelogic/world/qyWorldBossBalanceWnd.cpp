/*
 * Shows the result of a battle against the world boss: the damage from the world handler, the
 * fights left and the awards from the combat data, then plays its entrance.
 */
#include "base/text/texts.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"

namespace {

/// After a battle against the world boss: the damage, and what it brought.
class qyWorldBossBalanceWnd : public ResultWnd {
public:
    qyWorldBossBalanceWnd() : ResultWnd("world/boss_result") {}

    void refreshResultData() {
        const qyWorldHandler& world = *g_Self->kWorldHandler;
        setDigits("dgHurt", world.worldbossHit);
        // Without the player's boss info the count reads 0.
        setText("lbFights", formatText(texts::FightsLeft,
                                       world.worldBossSelfInfo ? world.worldBossSelfInfo->FightCount : 0));
        // Read from the combat system itself, so this must run while the data of that battle is
        // still there.
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        layout()->play("appear", root());
    }
};

const RegisterWnd<qyWorldBossBalanceWnd> registered(showWorldBossBalance);

}  // namespace
