/*
 * Runs the arena's fights, from the choice of an opponent to the awards and records. A request
 * must name somebody from the offers that arenaAnswer has noted, still at the rank that was told.
 * The start sends the opponent's id along as the fight's terms; the result reads it back, counts
 * the fight, moves the places and compares the standing before and after. Both sides then get a
 * record, and the answer brings a new list of opponents. A sweep takes the same checks but fights
 * no battle and moves nobody.
 */
#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/ServerLog.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/arena/arenaAnswer.h"
#include "localserver/chat/News.h"
#include "localserver/combat/BattleRecords.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/arena/Messages.h"
#include "protocol/records/BattleRecords.h"
#include "tables/arena/ArenaSettings.h"
#include "tables/arena/qyArenaBestRankAwardTable.h"

namespace {

// Each player's own list, filled from both directions: by their own fights and by those of people
// who attack them.
const Note<std::vector<ArenaRecord>> kRecords{"ArenaRecords"};

/// Why the player can't fight whom the request names; nothing when they can.
std::optional<EErrorCode> obstacleTo(const Request& request) {
    const ToldId id = request.body["PlayerId"];
    const auto& offers = kArenaLadder.of(request.role).Offers;
    // The latest offers stand first, so for somebody who was listed twice this finds the rank told
    // last.
    const auto offer = std::ranges::find(offers, id, &ArenaLadder::Offer::PlayerId);
    if (offer == offers.end()) return EErrorCode::IllegalRequest;
    // Told at 12 but now at 9, the opponent is refused, and the client has to fetch a new list.
    if (offer->Rank != arenaRankOf(request.role, id)) return EErrorCode::ArenaRankChanged;
    if (kArena.of(request.role).ArenaCombatInfo.left() <= 0) return EErrorCode::NoFightsLeft;
    return std::nullopt;
}

Reply start(const Request& request) {
    if (const auto obstacle = obstacleTo(request)) return *obstacle;
    const GameData* other = findGame(request.players, request.body["PlayerId"]);
    if (!other) return EErrorCode::IllegalRequest;
    const GameData& opponent = *other;
    // Only the id is kept. The result looks the opponent up again by it, not by anything in the
    // later request.
    Reply started =
        startBattle(request, battleAgainst(request.role, opponent), MSG_ID::WS_Arena_FightResult_Req,
                    Value::record({{"PlayerId", opponent.BaseInfo.PlayerId}}));
    if (started.refusal) return started;
    const ArenaInfo& arena = kArena.of(request.role);
    // The fight isn't counted yet, so these are the numbers from before it.
    started.data.set("ArenaBaseInfo", toValue(arena.ArenaBaseInfo));
    started.data.set("ArenaCombatInfo", toValue(arena.ArenaCombatInfo));
    return started;
}

void record(Role& role, const Resident& opponent, const Value& report, int risen) {
    // The battle itself is stored under this id; the entry below refers to it and adds what the
    // list shows.
    const std::string uuid = recordBattle(role, EBattleType::Arena, *opponent.game, report);
    const bool isWon = report["Result"].integer() > 0;
    noteFirst(kRecords.of(role),
              {ToldId(uuid), isWon ? 1 : 0, risen, serverTime(), readAs<PlayerInfo>(listedPlayer(opponent))},
              kBattlesKept);
}

/// The battle as the other side has seen it.
Value seenFromBeyond(const Value& report) {
    // The attacker's result is turned round: above 0 becomes 0, a defeat becomes 3. The two sides
    // change places as well, so that the reader's own comes first.
    constexpr int kWon = 3;
    const Value& sides = report["ResultInfo"];
    return Value::record({{"Result", report["Result"].integer() > 0 ? 0 : kWon},
                          {"ResultInfo", Value::list({sides[1], sides[0]})}});
}

/// One of the people learns who has attacked them, and what became of their place.
void tellAttacked(const Request& request, const ToldId& playerId, int risen) {
    // The cast get no record; the same goes for an id that the server doesn't find.
    Role* person = findInCast(playerId) ? nullptr : request.players.find(playerId);
    if (!person) return;
    // The two have swapped places, so an attacker's rise of 4 is noted here as -4.
    record(*person, {&request.role.game, &request.role}, seenFromBeyond(request.body), -risen);
    // Their arena data has changed without a request of their own, but only if the places moved.
    if (risen != 0) person->outdated.insert(MSG_ID::WS_Arena_GetData_Req);
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    // Without a valid fight this is an empty Resident, so both failures end in the one refusal
    // below.
    const Resident opponent = fight ? findResident(request.players, fight->Terms["PlayerId"]) : Resident();
    if (!opponent.game) return EErrorCode::WrongBattleResult;
    // Not before: the answer to the start may have been lost.
    ArenaInfo::Combat& today = kArena.of(role).ArenaCombatInfo;
    today.CombatCount = std::min(today.CombatCount + countsToday(*fight), today.MaxCombatCount);
    const bool isWon = request.body["Result"].integer() > 0;
    // Others may have moved the player since the rank was last noted. Without this, their moves
    // would count as part of this fight's rise.
    takeArenaRank(role);
    // Has to be a copy: changePlaces writes into the same record, which the reference below then
    // shows with its new values.
    const ArenaInfo::Base before = kArena.of(role).ArenaBaseInfo;
    if (isWon) changePlaces(role, opponent.id());
    const ArenaInfo::Base& now = kArena.of(role).ArenaBaseInfo;

    constexpr int kFamous = 3;
    // Needs a new best within the first three: from a best of 5 to 3 is news, winning 3 back is
    // not.
    if (now.BestRank < before.BestRank && now.BestRank <= kFamous)
        announce(role, News::RoseInArena, {role.game.BaseInfo.RoleName, now.BestRank});

    std::vector<Award> forBestRank;
    // Covers the way from the old best rank to the new one. The table may give fractions: 2.7 pays
    // 2 diamonds, and less than 1 pays nothing.
    const double diamonds = g_ArenaBestRankAwardTable.getBestRankAward(before.BestRank, now.BestRank);
    if (diamonds >= 1) forBestRank = {{ECommonAwardType::Diamond, 0, static_cast<int>(diamonds)}};
    giveAwards(role, forBestRank);
    giveAwards(role, kArenaBaseTable.awardsFor(isWon));
    // A smaller rank is better, so going from 12 to 8 is a rise of 4.
    const int risen = before.Rank - now.Rank;
    record(role, opponent, request.body, risen);
    tellAttacked(request, opponent.id(), risen);
    reportDeed(role, Deed::FightInArena);
    // IsBestRank is the number of ranks gained on the old best, 0 if there is none. The new
    // opponents are drawn here, after the places have moved.
    return Value::record({{"Result", request.body["Result"]},
                          {"ResultInfo", request.body["ResultInfo"]},
                          {"IsBestRank", before.BestRank - now.BestRank},
                          {"AwardList", awardList(forBestRank)},
                          {"ArenaInfo", arenaAnswer(request)}});
}

/// All fights that are left, against somebody further down.
Reply sweep(const Request& request) {
    if (const auto obstacle = obstacleTo(request)) return *obstacle;
    Role& role = request.role;
    ArenaInfo& arena = kArena.of(role);
    takeArenaRank(role);
    // A smaller number stands higher: at rank 10 the player may sweep 14 but not 7. The own rank
    // is refreshed first, so that both numbers are current.
    if (arenaRankOf(role, request.body["PlayerId"]) < arena.ArenaBaseInfo.Rank)
        return EErrorCode::ArenaRankChanged;

    // Read before CombatCount goes up, as nothing would be left afterwards. The check above has
    // made sure of at least one.
    const int fights = arena.ArenaCombatInfo.left();
    arena.ArenaCombatInfo.CombatCount += fights;
    const std::vector<Award>& awards = kArenaBaseTable.winAwardList;
    Value all = Value::list();
    for (int fight = 0; fight < fights; ++fight) {
        giveAwards(role, awards);
        all.push(awardList(awards));
    }
    reportDeed(role, Deed::FightInArena, fights);
    return Value::record({{"AwardList", all}, {"SelfArenaInfo", toValue(arena)}});
}

Reply listRecords(const Request& request) {
    return Value::record({{"RecordList", toValue(kRecords.of(request.role))}});
}

const RegisterServices<EFuncType::Arena> services{
    {MSG_ID::WS_Arena_FightStart_Req, start},
    {MSG_ID::WS_Arena_FightResult_Req, finish},
    {MSG_ID::WS_Arena_SaoDang_Req, sweep},
    {MSG_ID::WS_Arena_RecordList_Req, listRecords},
};

}  // namespace
