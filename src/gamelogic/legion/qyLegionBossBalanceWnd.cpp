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
        setText("lbFights", isBeaten()
                                ? getStringTable(IsBeaten)
                                : formatText(FightsLeft, most - fights()["FightCount"].integer(), most));
        part("btnAgain").setGrey(isBeaten() || !hasFightsLeft());
        showAwards(part("awards"), readAwards(g_CombatSystem->combatData->awardList));
        layout()->play("appear", root());
    }

private:
    void build() override {
        ResultWnd::build();
        onTap("btnAgain", [this] { onAgain(); });
    }

    static const Value& boss() {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        return legion.getLegionBossInfoById(legion.fightBossInfo["BossId"].integer());
    }
    static bool isBeaten() { return readAs<ELegionBossState>(boss()["State"]) == ELegionBossState::Pass; }
    static bool hasFightsLeft() { return fights()["FightMax"].number() > fights()["FightCount"].number(); }

    void onAgain() {
        if (boss().isNothing()) return;
        if (isBeaten()) return g_Bubble.bubbleInfo(IsBeaten);
        if (!hasFightsLeft()) return g_Bubble.bubbleInfo(NoFightsLeft);
        g_Self->kLegionHandler->fightBossInfo = boss();
        onReturn();
        showLegionBossHalo();
    }
};

const RegisterWnd<qyLegionBossBalanceWnd> registered(showLegionBossBalance);

}  // namespace
