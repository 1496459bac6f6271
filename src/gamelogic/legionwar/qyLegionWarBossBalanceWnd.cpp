/*
 * Shows the damage done to a boss, which comes from the war handler, and the award, which comes
 * from the combat system. Both must be in place before refreshResultData() runs. The return button
 * is revealed last.
 */
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// After a fight against a boss of the legions' war: the damage, and what it brought.
class qyLegionWarBossBalanceWnd : public ResultWnd {
public:
    qyLegionWarBossBalanceWnd() : ResultWnd("legionwar/boss_result") {}

    void refreshResultData() {
        setDigits("dgHurt", g_Self->kLegionWarHandler->HurtHp);
        std::vector<Award> awards = readAwards(g_CombatSystem->combatData->awardList);
        // Keeps the first award at most; an empty list stays empty. The type is named because
        // size() and the literal 1 differ in theirs.
        awards.resize(std::min<std::size_t>(awards.size(), 1));
        showAwards(part("awards"), awards);
        layout()->play("appear", root());
        setShown("btnReturn", true);
        ResultReveal(part("buttons")).add(part("btnReturn"));
    }
};

const RegisterWnd<qyLegionWarBossBalanceWnd> registered(showLegionWarBossBalance);

}  // namespace
