/*
 * Shows one place of the ladder and lets the player challenge whoever stands there. refresh keeps
 * a copy of the contestant, from which the taps later build their requests. A tap on the fight
 * button first looks for an obstacle, then asks the player, and only a yes sends the challenge.
 * Own fights, cool-down and rank come from the contest's state, not from the place.
 */
#include "gamelogic/crossserver/qyCSLadderHero.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/GameData.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onTheseTerms.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/qyLadderTable.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

enum Text { CoolingDown = 10147 };

const qyCrossServerHandler& contest() { return *g_Self->kCrossServerHandler; }

// The first obstacle found is the one told: too few fights come before the cool-down. With 2
// fights left and LadderFightTm still 30 seconds ahead, the answer is CoolingDown.
std::string whyNoFight(const Value&) {
    const auto own = contest().detail().SelfBaseInfo;
    if (own.LadderNum <= 0) return getStringTable(texts::TooFewFights);
    return tellIf(static_cast<double>(own.LadderFightTm) > serverNow(), CoolingDown);
}
// Bound to the request rather than to the button; the button reaches it by way of the request that
// challengeTo builds.
const AskFirst terms = {{MSG_ID::WS_CrossServer_LadderFightStart_Req, {.obstacle = whyNoFight}}};

// Gives an empty request while the own detail or the opponent's player data is missing. Otherwise
// the opponent's rank goes along as the place last showed it.
UnsentRequest challengeTo(const Contestant& opponent) {
    if (!contest().crossServerSelfDetail || !opponent.PlayerBaseInfo) return {};
    const PlayerInfo& player = *opponent.PlayerBaseInfo;
    return request::WS_CrossServer_LadderFightStart(player.PlayerId, player.ServerId, opponent.Rank);
}

}  // namespace

qyCSLadderHero::qyCSLadderHero(Node& place) : Parts(place) {
    // The request is built at the tap, from the contestant of that moment. The handlers hold this,
    // so the object must neither move nor go before its node does.
    onTapUnless(part<Button>("btnFight"), inTheWayOf([this] { return challengeTo(contestant_); }),
                [this] { onFight(); });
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
    // Must follow showContestOffice, which writes the bare office name into the same label; the
    // other way round the rank would be lost.
    setText("lbOffice", g_OfficeTable.getOfficeName(achieved.OfficeId) + " " + rankText(achieved.LadderRank));
    setText("lbName", nameWithServer(player));
    part<Pedestal>("figure").avatar().refreshAvatar(player.HeadId);
    // Without the own detail nobody can tell whom the player may attack, so the button, the halo
    // and the avatar's direction stay as they were.
    if (!contest().crossServerSelfDetail) return;

    const auto own = contest().detail().SelfAchieveInfo;
    // The last place is the one with the highest rank number in the table.
    const int lastPlace = g_LadderTable.highest(&qyLadderRecord::rank);
    setShown("btnFight", !isSelf() && own.mayAttack(achieved.LadderRank, lastPlace));
    setShown("halo", isSelf());
    part<Pedestal>("figure").avatar().setMirrored(isMirrored);
}

void qyCSLadderHero::onFight() const {
    if (!contestant_.PlayerBaseInfo) return;
    // The question holds its own copy of the opponent, since the place may be refreshed with
    // somebody else while it is open.
    g_MessageBox.showYesNo(formatText(texts::AskToChallenge, contestant_.PlayerBaseInfo->RoleName),
                           [opponent = contestant_] { send(challengeTo(opponent)); });
}

void qyCSLadderHero::onFigure() const {
    // Rank 0 is no place on the ladder, and the player's own figure leads nowhere.
    if (contestant_.Rank != 0 && !isSelf()) showCSLadderPlayerWnd(contestant_);
}
