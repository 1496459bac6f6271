/*
 * Decides whether something is worth the player's attention between two battles, and hands back
 * its text and the way there. The checks run in a fixed order and the first that holds wins: a new
 * level, a narrow victory, an idle hero, a recruit. The combat data must still exist, as it is
 * read unchecked.
 */
#include "gamelogic/result/whatWaits.h"

#include "base/text/qyLanguage.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/result/recruits.h"
#include "gamelogic/result/whyLost.h"

Waiting whatWaits() {
    enum Text { NewLevel = 22227, NarrowVictory = 22228, IdleHero = 22230 };
    const auto toHeroes = [] { showHeroListWnd(); };
    const qyCombatData& fought = *g_CombatSystem->combatData;
    if (g_Self->getLevel() > fought.backupRoleLevel) return {getStringTable(NewLevel), toHeroes};
    if (fought.result == EBattleResult::Win1) return {getStringTable(NarrowVictory), toHeroes};
    if (canFieldMore()) return {getStringTable(IdleHero), [] { showFormationWnd(); }};
    const Recruit* recruit = waitingRecruit();
    // Who lets the battles run with a whole team may save their tickets.
    const bool isWhole = g_Self->kFormation->getWorkingHeroCount() >= qyFormation::kFighters;
    // Only a draw can be put off, and only with a full team in automatic combat. Any other recruit
    // is still told.
    const bool mayWait = recruit && recruit->isDraw && isWhole && g_CombatSystem->isAutoCombat();
    return recruit && !mayWait ? Waiting{getStringTable(recruit->text), recruit->go} : Waiting();
}
