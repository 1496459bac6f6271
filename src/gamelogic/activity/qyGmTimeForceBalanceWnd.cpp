/*
 * Fills the result window after a battle against an activity's boss, then hands its icons to the
 * reveal in order. Damage, outcome and awards come from the combat data, while the boss is looked
 * up in the activity that the battle's answer belongs to.
 */
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kAwards = 5;

/// After a battle against the operators' boss: the damage, what it brought, and whether the boss has fallen.
class qyGmTimeForceBalanceWnd : public ResultWnd {
public:
    qyGmTimeForceBalanceWnd() : ResultWnd("activity/time_force_result") {}

    void refreshResultData() {
        const Value& told = g_CombatSystem->combatData->balanceAckData;
        const Value& force = g_Self->kGmActivityHandler->getInfoByActId("LimitTimeForce", gmActId(told));
        const int boss = readAs<TimeForce>(force).BossId;
        // Without an entry for the activity the boss part stays hidden and no portrait is set, but
        // damage and awards are shown all the same.
        setShown("boss", force.isTable());
        setText("lbName", g_HeroTable.getOrEmpty(boss).name.text);
        if (force.isTable()) part<PlayerHead>("head").showHero(boss);
        setShown("killed", told["Result"].integer() == 1);
        setDigits("dgHurt", told["HurtHp"].number());
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        revealAll();
    }

private:
    void revealAll() {
        layout()->play("appear", root());
        ResultReveal reveal(part("btnReturn"));
        // Only icons that are visible by now join the reveal, so the awards must be filled in
        // before this runs. The return button comes last.
        for (int number = 1; number <= kAwards; ++number) {
            Node& icon = part(fmt::format("award.{}", number));
            if (icon.isVisible()) reveal.add(icon);
        }
        setShown("btnReturn", true);
        reveal.add(part("btnReturn"));
    }
};

const RegisterWnd<qyGmTimeForceBalanceWnd> registered(showGmTimeForceBalanceWnd);

}  // namespace
