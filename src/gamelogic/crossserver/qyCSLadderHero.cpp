#include "gamelogic/crossserver/qyCSLadderHero.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "tables/crossserver/qyLadderTable.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { CoolingDown = 10147, Challenge = 11117 };

/// So many places above their own may the player attack.
constexpr int kReach = 5;

const qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }

/// Who isn't on the ladder stands right below it.
int ownPlace() {
    const int rank = contest().detail().SelfAchieveInfo.LadderRank;
    return rank > 0 ? rank : g_LadderTable.highest(&qyLadderRecord::rank) + 1;
}

}  // namespace

qyCSLadderHero::qyCSLadderHero(Node& place) : Parts(place) {
    onTap("btnFight", [this] { onFight(); });
    part<Pedestal>("figure").onTap([this] { onFigure(); });
}

bool qyCSLadderHero::isSelf() const {
    return contestant_["PlayerBaseInfo"]["PlayerId"].whole() == g_GameData.BaseInfo.PlayerId;
}

void qyCSLadderHero::refresh(const Value& contestant, bool isMirrored) {
    if (!contestant.isRecord()) return;
    contestant_ = contestant;
    const Value& player = contestant_["PlayerBaseInfo"];
    const Value& achieved = contestant_["PlayerAchieveInfo"];
    showContestOffice(root(), achieved);
    setText("lbOffice", g_OfficeTable.getOfficeName(achieved["OfficeId"].integer()) + " " +
                            rankText(achieved["LadderRank"].integer()));
    setText("lbName", nameWithServer(player, player["ServerId"]));
    part<Pedestal>("figure").avatar().refreshAvatar(player["HeadId"].integer());
    if (contest().crossServerSelfDetail.isNothing()) return;

    const int rank = achieved["LadderRank"].integer();
    setShown("btnFight", !isSelf() && rank < ownPlace() && rank >= ownPlace() - kReach);
    setShown("halo", isSelf());
    part<Pedestal>("figure").avatar().setMirrored(isMirrored);
}

void qyCSLadderHero::onFight() const {
    if (contest().crossServerSelfDetail.isNothing()) return;
    const auto freeFrom = static_cast<double>(contest().detail().SelfBaseInfo.LadderFightTm);
    if (freeFrom > serverNow()) return g_Bubble.bubbleInfo(CoolingDown);
    const Value& player = contestant_["PlayerBaseInfo"];
    g_MessageBox.showYesNo(formatText(Challenge, player["RoleName"]), [player, rank = contestant_["Rank"]] {
        g_WsMsgHandler->WS_CrossServer_LadderFightStart_Req(player["PlayerId"], player["ServerId"], rank);
    });
}

void qyCSLadderHero::onFigure() const {
    if (contestant_.isRecord() && !isSelf()) showCSLadderPlayerWnd(contestant_);
}
