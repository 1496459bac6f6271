#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { ScoreLost = 10597, Success = 10614, Won = 10615, Promoted = 10616, Failure = 10617 };

/// Whether the player has been promoted, with the way to the ladder where it leads there.
class qyCSYesNoWnd : public qyBaseWnd {
public:
    qyCSYesNoWnd() : qyBaseWnd("crossserver/yes_no") {}

    void refresh(const Value& grading) {
        const bool isPromoted = grading["Score"].number() > 0;
        setText("lbTitle", getStringTable(isPromoted ? Success : Failure));
        setText("lbOutcome", getStringTable(isPromoted ? Won : Failure));
        setText("lbDetail",
                isPromoted
                    ? formatText(Promoted, g_OfficeTable.getOfficeName(grading["NewOfficeId"].integer()))
                    : formatText(ScoreLost, -m_kCrossServerCfg.score.danGradingFail));
    }

private:
    void build() override {
        onTap("btnUse", [this] { onUse(); });
    }

    void onUse() {
        hide();
        const qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
        if (contest.detail().SelfBaseInfo.FightType != ECrossServerFightType::LadderRace) return;
        ask::WS_CrossServer_GetData_Req();
        showCSLadderWnd();
    }
};

const RegisterWnd<qyCSYesNoWnd> registered(showCSYesNoWnd);

}  // namespace
