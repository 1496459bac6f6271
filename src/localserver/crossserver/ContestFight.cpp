#include "localserver/crossserver/ContestFight.h"

#include "localserver/Cast.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Servers.h"
#include "localserver/combat/BattleRecords.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/crossserver/Contest.h"
#include "tables/crossserver/CrossServerSettings.h"

namespace {

constexpr std::size_t kOfThePlayersStrength = 6;

/// Who wins meets stronger ones, and who loses weaker ones, until five fights of six are won.
constexpr int kDefeat = -5, kBestForm = 24;

/// In matches nobody is weaker than the player's form asks for, though there may be no such players. On the
/// ladder all give their best, but the lower places hold back for whom the grade lets up early.
double strengthOf(const Role& role, const GameData& opponent, int ladderRank) {
    constexpr double kAtTheirBest = 1.5;
    const double own = role.game.Formation.FV, theirs = opponent.Formation.FV;
    if (ladderRank > 0) return std::min(theirs * kAtTheirBest, own * opponentsOf("ladder", ladderRank));
    return std::max(theirs, own * opponentsOf("contests", kContest.of(role).Form));
}

}  // namespace

std::vector<ToldId> drawOpponents(const Request& request, std::size_t count) {
    std::vector<ToldId> drawn;
    Dice dice = diceFor(request);
    const double share = opponentsOf("contests", kContest.of(request.role).Form);
    std::vector<const GameData*> near =
        castLike(request.role.game, kOfThePlayersStrength, castAbroad(), share);
    std::ranges::shuffle(near, dice);
    for (const GameData* other : near) {
        if (drawn.size() < count) drawn.push_back(other->BaseInfo.PlayerId);
    }
    return drawn;
}

const GameData& drawOpponent(const Request& request) {
    return *findInCast(drawOpponents(request, 1).front());
}

Reply startContestFight(const Request& request, const GameData& opponent, MSG_ID reportedBy, Value terms,
                        int ladderRank) {
    terms.set("PlayerId", opponent.BaseInfo.PlayerId).set("ServerId", serverOf(opponent));
    terms.set("Day", dayOfRefresh());
    BattleInfo battle = battleAgainst(request.role, opponent);
    if (reportedBy != MSG_ID::WS_CrossServer_CommonFightResult_Req)
        fightAs(battle.EnemyFormation.front(), opponent, strengthOf(request.role, opponent, ladderRank));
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
    int& form = kContest.of(role).Form;
    form = std::clamp(form + (isWon ? 1 : kDefeat), -kBestForm, kBestForm);
    recordBattle(role, kind, *opponent, request.body);
    reportDeed(role, Deed::FightAcrossServers);

    const std::vector<Award>& awards = m_kCrossServerCfg.fightAwardList;
    giveAwards(role, awards);
    return ContestFight{*opponent, fight->Terms, isWon, fight->Terms["Day"].whole() == dayOfRefresh(),
                        Value::record({{"Result", request.body["Result"]},
                                       {"ResultInfo", request.body["ResultInfo"]},
                                       {"AwardList", awardList(awards)}})};
}
