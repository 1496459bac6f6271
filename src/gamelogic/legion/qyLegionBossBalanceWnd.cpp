#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Text { NoFightsLeft = 10096, IsBeaten = 10191, FightsLeft = 10396 };

const Value& fights() { return g_GameData["LegionInfo"]["LegionBoss"]; }

/// After a battle against the legion's boss: the damage, and what it brought.
class qyLegionBossBalanceWnd : public ResultWnd {
public:
    qyLegionBossBalanceWnd() : ResultWnd("legion/boss_result") {}

    void refreshResultData() {
        setDigits("dgHurt", g_Self->kLegionHandler->legionbossHit);
        const int most = fights()["FightMax"].integer();
        setText("lbFights", formatText(FightsLeft, most - fights()["FightCount"].integer(), most));
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        layout()->play("appear", root());
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnAgain", [this] { onAgain(); });
    }

    void onAgain() {
        qyLegionHandler& legion = *g_Self->kLegionHandler;
        const Value boss = legion.getLegionBossInfoById(legion.fightBossInfo["BossId"].integer());
        if (boss.isNothing()) return;
        if (readAs<ELegionBossState>(boss["State"]) == ELegionBossState::Pass)
            return g_Bubble.bubbleInfo(IsBeaten);
        if (fights()["FightMax"].number() <= fights()["FightCount"].number())
            return g_Bubble.bubbleInfo(NoFightsLeft);
        legion.fightBossInfo = boss;
        onReturn();
        showLegionBossHalo();
    }
};

const RegisterWnd<qyLegionBossBalanceWnd> registered(showLegionBossBalance);

}  // namespace
