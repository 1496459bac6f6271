#include "gamelogic/result/whatWaits.h"

#include "base/text/qyLanguage.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/result/recruits.h"
#include "gamelogic/result/whyLost.h"

std::string whatWaits() {
    enum Text { NewLevel = 22227, NarrowVictory = 22228, IdleHero = 22230 };
    const qyCombatData& fought = *g_CombatSystem->combatData;
    if (g_Self->getLevel() > fought.backupRoleLevel) return getStringTable(NewLevel);
    if (fought.result == EBattleResult::Win1) return getStringTable(NarrowVictory);
    if (canFieldMore()) return getStringTable(IdleHero);
    const Recruit* recruit = waitingRecruit();
    // Who lets the battles run with a whole team may save their tickets.
    const bool isWhole = g_Self->kFormation->getWorkingHeroCount() >= qyFormation::kFighters;
    const bool mayWait = recruit && recruit->isDraw && isWhole && g_CombatSystem->isAutoCombat();
    return recruit && !mayWait ? getStringTable(recruit->text) : "";
}
