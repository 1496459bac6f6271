#include "gamelogic/combat/FightAnswers.h"

#include "battle/Battle.h"
#include "gamecore/GameData.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "platform/Log.h"

namespace {

/// The player may have looked at another line-up meanwhile.
void goWhereAsked() {
    const Value& place = askedFrom();
    if (!place.has("scene")) return;
    g_CombatSystem->combatSceneId = place["scene"].integer();
    g_CombatSystem->combatTalkId = place["talk"].integer();
}

bool followsBattle(const Answer&) { return g_CombatSystem && g_CombatSystem->combatData; }

bool hasGrade(const Answer& answer) {
    if (answer.data["Result"].isNumber()) return followsBattle(answer);
    platform::logWarning("A battle's result came without a grade");
    return false;
}

void settleAs(EBattleResult grade, const Answer& answer) {
    g_CombatSystem->combatData->setBalanceAwards(answer.data, grade, answer.data["AwardList"]);
}

AckStep settling(bool (*holds)(const Answer&), AckSteps steps) {
    steps.emplace_back([](const Answer&) { g_CombatSystem->resultCame(); });
    return onlyIf(holds, std::move(steps));
}

}  // namespace

AckStep onlyIf(bool (*holds)(const Answer&), AckSteps steps) {
    return [holds, steps = std::move(steps)](const Answer& answer) {
        if (!holds(answer)) return;
        for (const AckStep& step : steps) step(answer);
    };
}

// --- starts -----------------------------------------------------------------------------------------------

AckStep verified(AckSteps steps) {
    return onlyIf([](const Answer& answer) { return g_CombatSystem && g_CombatSystem->accepts(answer.data); },
                  std::move(steps));
}

void beginBattle(const CombatKind& kind, const Answer& answer) {
    goWhereAsked();
    g_CombatSystem->start(kind, answer.data);
}

AckStep begins(const CombatKind& kind) {
    return [&kind](const Answer& answer) { beginBattle(kind, answer); };
}

// --- results ----------------------------------------------------------------------------------------------

AckStep graded(AckSteps steps) { return settling(hasGrade, std::move(steps)); }
AckStep ungraded(AckSteps steps) { return settling(followsBattle, std::move(steps)); }

void settle(const Answer& answer) { settleAs(readAs<EBattleResult>(answer.data["Result"]), answer); }
void settleAsWon(const Answer& answer) { settleAs(EBattleResult::Win1, answer); }

void changeAndSettle(const Answer& answer) {
    // On a line that stalls the report has gone out twice. The second answer is the same, and brings nothing.
    if (answer.data == g_CombatSystem->combatData->balanceAckData) return;
    std::vector<Award> gains = g_Self->kDataChange->take(answer.msg);
    // It also grows by itself: after a broken line only the answer tells what the battle has brought.
    const auto isStamina = [](const Award& gain) { return gain.awardType == ECommonAwardType::Tili; };
    if (std::ranges::none_of(gains, isStamina))
        std::ranges::copy_if(readAwards(answer.data["AwardList"]), std::back_inserter(gains), isStamina);
    settle(answer);
    g_CombatSystem->combatData->awardList = toValue(gains);
}

void keepStatistics(const Answer& answer) {
    // A report that went out twice is answered again, perhaps when the player has gone on to another battle.
    const Battle* battle = g_CombatSystem->battle();
    if (battle && battle->isFinished()) g_GameData.store("balanceData", answer.data["ResultInfo"]);
}

void takeGod(const Answer& answer) { g_Self->kGodHandler->updateGodInfo(answer.data["GodInfo"]); }

void tellRank(int before, int now) {
    constexpr int kRisen = 22210;
    if (before > 0 && now > 0 && now < before)
        g_CombatSystem->combatData->outcome = formatText(kRisen, before, now);
}
