/*
 * Shows how a race or a ladder fight ended. The caller passes only the kind; the figures come from
 * the balance data of the last battle, which answerOf() hands out only if they fit that kind.
 * refresh() settles whether it was won and fills either the success or the failure side, setting
 * new standings against the old ones kept by the handler.
 */
#include "base/text/texts.h"
#include "battle/ECombatType.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { Failed = 10596, NewBestOffice = 10598, NewOffice = 10600, Promoted = 10601, FirstTime = 11529 };

/// The end of a race is told without a battle's result.
bool tellsOfRace(const Value& answer) {
    // An answer with only "Score" passes; one that also has "Result" comes from a battle and
    // doesn't.
    return !answer.has("Result") && (answer.has("Score") || answer.has("NewOfficeId"));
}

/// Nothing when another battle has been fought since: its result tells of no place and no race.
const Value& answerOf(ECSResult kind) {
    // Static because the function returns a reference, which must stay valid after the call.
    static const Value none;
    if (!g_CombatSystem || !g_CombatSystem->combatData) return none;
    const Value& answer = g_CombatSystem->combatData->balanceAckData;
    // A ladder fight is known by its combat type, a race by the fields of its answer.
    const bool isAsked =
        kind == ECSResult::Ladder ? g_CombatSystem->combatType == COMBAT_TYPE_CSLADDER : tellsOfRace(answer);
    return isAsked ? answer : none;
}

/// What a race for the next grade or a fight on the ladder has made of the player.
class qyCSResultWnd : public qyBaseWnd {
public:
    qyCSResultWnd() : qyBaseWnd("crossserver/result") {}

    void refresh(ECSResult kind) {
        const Value& answer = answerOf(kind);
        if (!answer.isRecord()) {
            // Clears a result that can't be told, so that the hall doesn't open this window for it
            // again.
            g_Self->kCrossServerHandler->showResult = ECSResult::None;
            return hide();
        }
        // A race counts as won from a score of 0 upwards. On the ladder, everything but Fail
        // counts as won.
        const bool isWon = kind == ECSResult::DanRace
                               ? answer["Score"].number() >= 0
                               : readAs<EBattleResult>(answer["Result"]) != EBattleResult::Fail;
        setShown("success", isWon);
        setShown("failure", !isWon);
        part("banner").setGrey(!isWon);
        setText("lbTitle", getStringTable(isWon ? texts::ChallengeWon : texts::ChallengeLost));
        isWon ? showSuccess(answer, kind) : showFailure(answer["Score"]);
    }

private:
    void build() override {
        constexpr double kSeconds = 2;
        for (const char* row : {"rank", "office", "award"})
            qyUIEffect::createArrowMoveAction(part(std::string(row) + ".arrow"), {5, 0}, kSeconds);
    }

    void showFailure(const Value& score) {
        // A loss arrives as a negative score and is told as a positive number: -12 reads as 12
        // lost. Without a score a general text stands in.
        setText("lbHint",
                score.isNothing() ? getStringTable(Failed) : formatText(texts::ScoreLost, -score.number()));
    }

    void showSuccess(const Value& answer, ECSResult kind) {
        const qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
        const int office = answer["NewOfficeId"].integer();
        setText("lbHeadline", formatText(Promoted, g_OfficeTable.getOfficeName(office)));
        setShown("rank", kind != ECSResult::DanRace);
        // The old rank and office must still be those from before the fight, or both sides of the
        // arrow would show the same.
        showRank("rank.lbOld", contest.oldLadderRank);
        showRank("rank.lbNew", answer["NewLadderRank"].integer());
        showOffice("office.lbOld", contest.oldOfficeId);
        showOffice("office.lbNew", office);

        // This one flag decides both the caption and whether the award row is seen; the award's
        // text is set either way.
        const bool isBest = answer["BestOffice"].integer() == 1;
        setText("office.lbCaption", getStringTable(isBest ? NewBestOffice : NewOffice));
        setShown("award", isBest);
        const Award award = firstAward(readAwards(answer["BestAwardList"]));
        setText("lbAward", fmt::format("{}{}×{}", getStringTable(FirstTime), award.name(), award.awardCount));
    }

    // Rank 0 stands for no place on the ladder and is shown as a word.
    void showRank(std::string_view label, int rank) {
        setText(label, rank == 0 ? getStringTable(texts::None) : std::to_string(rank));
    }

    void showOffice(std::string_view label, int id) {
        setText(label, g_OfficeTable.getOfficeName(id));
        part<Label>(label).setColor(qyColor::getItemColor(static_cast<int>(g_OfficeTable.getQuality(id))));
    }
};

const RegisterWnd<qyCSResultWnd> registered(showCSResultWnd);

}  // namespace
