/*
 * Tells the player how a grading went and, on confirmation, leads to the ladder if the contest has
 * reached that stage. The sign of the grading's score decides all texts in refresh, whereas onUse
 * goes by the handler's current fight type and not by the grading.
 */
#include "base/text/texts.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { Won = 10615, Promoted = 10616 };

/// Whether the player has been promoted, with the way to the ladder where it leads there.
class qyCSYesNoWnd : public qyBaseWnd {
public:
    qyCSYesNoWnd() : qyBaseWnd("crossserver/yes_no") {}

    void refresh(const Value& grading) {
        // A score of exactly 0 counts as not promoted.
        const bool isPromoted = grading["Score"].number() > 0;
        setText("lbTitle", getStringTable(isPromoted ? texts::ChallengeWon : texts::ChallengeLost));
        setText("lbOutcome", getStringTable(isPromoted ? Won : texts::ChallengeLost));
        // The new office is read only after a promotion. The setting is negated for display: a
        // danGradingFail of -20 is shown as 20.
        setText("lbDetail",
                isPromoted
                    ? formatText(Promoted, g_OfficeTable.getOfficeName(grading["NewOfficeId"].integer()))
                    : formatText(texts::ScoreLost, -m_kCrossServerCfg.score.danGradingFail));
    }

private:
    void build() override {
        onTap("btnUse", [this] { onUse(); });
    }

    void onUse() {
        hide();
        const qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
        if (contest.detail().SelfBaseInfo.FightType != ECrossServerFightType::LadderRace) return;
        // The ladder window opens at once, without waiting for the data requested here.
        ask::WS_CrossServer_GetData_Req();
        showCSLadderWnd();
    }
};

const RegisterWnd<qyCSYesNoWnd> registered(showCSYesNoWnd);

}  // namespace
