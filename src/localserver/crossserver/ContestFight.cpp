/*
 * Draws opponents of about the player's strength, starts battles against them and settles what all
 * kinds of contest fights share. A drawn opponent is kept as an id with a fight value, and
 * `rivalOf` turns that back into a rival for the list as well as for the battle.
 * `startContestFight` puts opponent and day into the terms, and `endContestFight` reads them from
 * there. What a fight means for score, race or ladder is left to the caller, who gets a
 * `ContestFight` for it.
 */
#include "localserver/crossserver/ContestFight.h"

#include "localserver/Cast.h"
#include "localserver/DailyRefresh.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/Servers.h"
#include "localserver/combat/BattleRecords.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/crossserver/Contest.h"
#include "tables/crossserver/CrossServerSettings.h"

namespace {

// More than are offered at once, so that the shuffle in `drawOpponents` can change who comes and
// not just their order.
constexpr std::size_t kOfThePlayersStrength = 6;

// Form is read and noted under this one name, so matches, challenges and races all move the
// strength of the next opponents.
constexpr std::string_view kMatches = "contests";

}  // namespace

std::vector<Contest::Opponent> drawOpponents(const Request& request, std::size_t count) {
    const double strength = formIn(request.role, kMatches) * request.role.game.Formation.FV;
    std::vector<const GameData*> near = castLike(strength, kOfThePlayersStrength, castAbroad());
    Dice dice = diceFor(request);
    std::ranges::shuffle(near, dice);
    std::vector<Contest::Opponent> drawn;
    for (const GameData* other : near | std::views::take(count))
        drawn.push_back({other->BaseInfo.PlayerId, about(*other, strength)});
    return drawn;
}

// The id has to be one of the cast's, as those from `drawOpponents` are.
Rival rivalOf(const Contest::Opponent& opponent) { return {*findInCast(opponent.PlayerId), opponent.FV}; }

Rival nextOpponent(const Request& request) {
    auto& next = kContest.of(request.role).Next;
    // Drawn once and then kept, so leaving a battle and starting again doesn't bring an easier
    // opponent.
    if (next.empty()) next = drawOpponents(request, 1);
    return rivalOf(next.front());
}

Reply startContestFight(const Request& request, const Rival& opponent, MessageId reportedBy, Value terms) {
    terms.set("PlayerId", opponent.game.BaseInfo.PlayerId).set("ServerId", serverOf(opponent.game));
    // Compared when the fight ends, to tell whether it counts for the present day.
    terms.set("Day", dayOfRefresh());
    Reply started = startBattle(request, battleAgainst(request.role, opponent), reportedBy, terms);
    if (started.refusal) return started;
    const Value shown =
        toValue(contestant(opponent, ladderRankOf(request.role, opponent.game.BaseInfo.PlayerId)));
    for (const char* part : {"PlayerBaseInfo", "PlayerAchieveInfo"}) started.data.set(part, shown[part]);
    return started;
}

std::optional<ContestFight> endContestFight(const Request& request, EBattleType kind) {
    Role& role = request.role;
    // Everything below happens once per battle, because `endBattle` closes it. Without a battle
    // nothing is counted or paid.
    const auto fight = endBattle(request);
    const GameData* opponent = fight ? findInCast(fight->Terms["PlayerId"]) : nullptr;
    if (!opponent) return std::nullopt;
    const bool isWon = request.body["Result"].integer() > 0;
    auto& own = kContest.of(role).Detail.SelfAchieveInfo;
    ++own.FightCount;
    own.FightWinCount += isWon ? 1 : 0;
    // On the ladder form doesn't count: places are kept, and nobody shall come further by having lost before.
    if (kind != EBattleType::CrossServerLadder) noteForm(role, kMatches, isWon);
    // Whoever has been fought makes room for a new draw, after a defeat too.
    if (kind == EBattleType::CrossServerMatch || kind == EBattleType::CrossServerDanRace)
        kContest.of(role).Next.clear();
    recordBattle(role, kind, rivalIn(*fight, *opponent), request.body);
    reportDeed(role, Deed::FightAcrossServers);

    const std::vector<Award>& awards = m_kCrossServerCfg.fightAwardList;
    giveAwards(role, awards);
    // The comparison becomes 1 or 0, which callers take off or add to the day's count: a fight
    // begun on the day before costs none of today's.
    return ContestFight{*opponent, fight->Terms, isWon, fight->Terms["Day"].whole() == dayOfRefresh(),
                        Value::record({{"Result", request.body["Result"]},
                                       {"ResultInfo", request.body["ResultInfo"]},
                                       {"AwardList", awardList(awards)}})};
}
