/*
 * Shows a won tower battle from the combat system's data: score, awards and stars, with the awards
 * and then the return button lined up for the reveal. The battle's result is the grade for both
 * the score's rate and the stars. onReturn closes the window and sends the player back before it
 * tells that the result is over.
 */
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/result/Events.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/result/ResultReveal.h"
#include "gamelogic/result/ResultWnd.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/Openers.h"
#include "tables/tower/TowerSettings.h"
#include "tables/tower/qyPataMatchBossTable.h"

namespace {

constexpr int kStars = 3, kAwards = 3;

/// After a won battle in the tower: what its score comes to, and the awards.
class qyPataBalanceWinWnd : public ResultWnd {
public:
    qyPataBalanceWinWnd() : ResultWnd("tower/tower_win") {}

    void refreshResultData() {
        const qyCombatData& battle = *g_CombatSystem->combatData;
        showScore(static_cast<int>(battle.result));
        showAwards(part("awards"), readAwards(battle.awardList));
        showGrade(static_cast<int>(battle.result));
        layout()->play("appear", root());

        ResultReveal reveal(part("buttons"));
        for (int number = 1; number <= kAwards; ++number) reveal.add(part(fmt::format("award.{}", number)));
        setShown("btnReturn", true);
        reveal.add(part("btnReturn"));
    }

    void onReturn() override {
        leave();
        returnThroughFormation();
        // The tower's window answers this event by looking at the formation window's challenge and
        // the combat type, so it goes out last, when the way back has been taken.
        g_GameEventMgr->sendEvent(qyGameEvent::Event_BalanceOver_Win);
    }

private:
    void showScore(int grade) {
        const auto* layer = g_PataMatchBossTable.getRecord(g_Self->kPataHandler->getLayer());
        // A layer without a record leaves the digits as they are. Otherwise a base of 200 at a
        // rate of 1.5 shows 200, 1.5 and 300.
        if (!layer) return;
        const double rate = rateOf(kPataCommonTable.scoreRate, grade);
        setDigits("dgBase", layer->baseScore);
        setDigits("dgRate", rate);
        setDigits("dgTotal", layer->baseScore * rate);
    }

    void showGrade(int grade) {
        setPicture("spResult", getLanguageImagePath(fmt::format("balance_star{}.png", grade)));
        // Every star is set, lit or not, so none is left over from an earlier battle: grade 2
        // shows stars 1 and 2 and hides 3.
        for (int number = 1; number <= kStars; ++number)
            setShown(fmt::format("star.{}", number), number <= grade);
    }
};

const RegisterWnd<qyPataBalanceWinWnd> registered(showPataBalanceWin);

}  // namespace
