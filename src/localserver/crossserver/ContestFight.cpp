#include "localserver/crossserver/ContestFight.h"

#include "localserver/Cast.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Servers.h"
#include "localserver/combat/BattleRecords.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/crossserver/Contest.h"
#include "protocol/crossserver/Messages.h"
#include "tables/crossserver/CrossServerSettings.h"

namespace {

constexpr std::size_t kOfThePlayersStrength = 6;

constexpr std::string_view kMatches = "contests";

/// Others hold back or outdo themselves, so that everybody meets a match: who comes to a ladder's place finds
/// it as hard as anybody else does, also whom the grade lets up early. There form doesn't count: places are
/// kept, and nobody shall come further by having lost on purpose before.
double strengthOf(const Role& role, int ladderRank) {
    const double share = ladderRank > 0 ? opponentsOf("ladder", ladderRank) : formIn(role, kMatches);
    return share * role.game.Formation.FV;
}

}  // namespace

std::vector<ToldId> drawOpponents(const Request& request, std::size_t count) {
    std::vector<ToldId> drawn;
    Dice dice = diceFor(request);
    std::vector<const GameData*> near =
        castLike(request.role.game, kOfThePlayersStrength, castAbroad(), formIn(request.role, kMatches));
    std::ranges::shuffle(near, dice);
    for (const GameData* other : near) {
        if (drawn.size() < count) drawn.push_back(other->BaseInfo.PlayerId);
    }
    return drawn;
}

const GameData& drawOpponent(const Request& request) {
    return *findInCast(drawOpponents(request, 1).front());
}

Reply startContestFight(const Request& request, const GameData& opponent, MessageId reportedBy, Value terms,
                        int ladderRank) {
    terms.set("PlayerId", opponent.BaseInfo.PlayerId).set("ServerId", serverOf(opponent));
    terms.set("Day", dayOfRefresh());
    BattleInfo battle = battleAgainst(request.role, opponent);
    if (reportedBy != MSG_ID::WS_CrossServer_CommonFightResult_Req)
        fightAs(battle.EnemyFormation.front(), opponent, strengthOf(request.role, ladderRank));
    Reply started = startBattle(request, std::move(battle), reportedBy, terms);
    if (started.refusal) return started;
    const Value shown = toValue(contestant(opponent, ladderRank));
    for (const char* part : {"PlayerBaseInfo", "PlayerAchieveInfo"}) started.data.set(part, shown[part]);
    return started;
}

std::optional<ContestFight> endContestFight(const Request& request, EBattleType kind) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    const GameData* opponent = fight ? findInCast(fight->Terms["PlayerId"]) : nullptr;
    if (!opponent) return std::nullopt;
    const bool isWon = request.body["Result"].integer() > 0;
    auto& own = kContest.of(role).Detail.SelfAchieveInfo;
    ++own.FightCount;
    own.FightWinCount += isWon ? 1 : 0;
    if (kind != EBattleType::CrossServerLadder) noteForm(role, kMatches, isWon);
    recordBattle(role, kind, *opponent, request.body);
    reportDeed(role, Deed::FightAcrossServers);

    const std::vector<Award>& awards = m_kCrossServerCfg.fightAwardList;
    giveAwards(role, awards);
    return ContestFight{*opponent, fight->Terms, isWon, fight->Terms["Day"].whole() == dayOfRefresh(),
                        Value::record({{"Result", request.body["Result"]},
                                       {"ResultInfo", request.body["ResultInfo"]},
                                       {"AwardList", awardList(awards)}})};
}
