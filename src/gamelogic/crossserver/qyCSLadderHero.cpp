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

const qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }

}  // namespace

qyCSLadderHero::qyCSLadderHero(Node& place) : Parts(place) {
    onTap("btnFight", [this] { onFight(); });
    part<Pedestal>("figure").onTap([this] { onFigure(); });
}

bool qyCSLadderHero::isSelf() const {
    return contestant_.PlayerBaseInfo && contestant_.PlayerBaseInfo->PlayerId == g_GameData.BaseInfo.PlayerId;
}

void qyCSLadderHero::refresh(const Contestant& contestant, bool isMirrored) {
    contestant_ = contestant;
    const PlayerInfo player = contestant_.PlayerBaseInfo.value_or(PlayerInfo());
    const ContestAchievements achieved = contestant_.PlayerAchieveInfo.value_or(ContestAchievements());
    if (contestant_.PlayerAchieveInfo) showContestOffice(root(), achieved);
    setText("lbOffice", g_OfficeTable.getOfficeName(achieved.OfficeId) + " " + rankText(achieved.LadderRank));
    setText("lbName", nameWithServer(player));
    part<Pedestal>("figure").avatar().refreshAvatar(player.HeadId);
    if (!contest().crossServerSelfDetail) return;

    const auto own = contest().detail().SelfAchieveInfo;
    const int lastPlace = g_LadderTable.highest(&qyLadderRecord::rank);
    setShown("btnFight", !isSelf() && own.mayAttack(achieved.LadderRank, lastPlace));
    setShown("halo", isSelf());
    part<Pedestal>("figure").avatar().setMirrored(isMirrored);
}

void qyCSLadderHero::onFight() const {
    if (!contest().crossServerSelfDetail || !contestant_.PlayerBaseInfo) return;
    const auto freeFrom = static_cast<double>(contest().detail().SelfBaseInfo.LadderFightTm);
    if (freeFrom > serverNow()) return g_Bubble.bubbleInfo(CoolingDown);
    const PlayerInfo& player = *contestant_.PlayerBaseInfo;
    g_MessageBox.showYesNo(formatText(Challenge, player.RoleName), [player, rank = contestant_.Rank] {
        g_WsMsgHandler->WS_CrossServer_LadderFightStart_Req(player.id(), player.ServerId, rank);
    });
}

void qyCSLadderHero::onFigure() const {
    if (contestant_.Rank != 0 && !isSelf()) showCSLadderPlayerWnd(contestant_);
}
