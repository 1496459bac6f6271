/*
 * Plays the modes in which the opponents are other players: the arena, contests between servers,
 * mines and the wars of legions. Most functions share one pattern: choose an opponent by strength
 * or place, fight through Outing::fight, and stop when it returns nothing. Daring carries the
 * outcome of one fight into the choice of the next. Where attacks need a rest, the shared clock is
 * moved forward and never back, so modes played afterwards start at the later time. What was
 * reached is logged with higher as better, which is why ranks are negated.
 */
#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/Dispute.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/mine/Mines.h"
#include "programs/balance/Modes.h"
#include "protocol/arena/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/mine/Messages.h"

namespace {

// Somebody who isn't in the cast has strength 0: within anyone's reach in the arena and on the
// ladder, but passed over in the mines.
double strengthOf(const ToldId& playerId) {
    const GameData* other = findInCast(playerId);
    return other ? other->Formation.FV : 0;
}

/// People attack who looks no stronger than they are. After a victory they dare more, after a defeat less.
struct Daring {
    const Role& role;
    double share = 1;

    // Reads the formation's strength anew each time, so growth between two fights counts at once.
    double reach() const { return share * role.game.Formation.FV; }
    // At a strength of 1000 a defeat lowers the reach to 650. Two victories bring it back to 936
    // and a third to 1123.
    void learn(const BattleCourse& course) { share *= course.isWon() ? 1.2 : 0.65; }
};

// --- the arena --------------------------------------------------------------------------------------------

/// The highest within reach; without one the weakest.
ToldId arenaOpponent(Outing& outing, double reach) {
    std::vector<ToldId> offered;
    for (const auto& each :
         kArenaLadder.of(outing.player.role()).Offers | std::views::take(ArenaLadder::kOffered))
        offered.push_back(each.PlayerId);
    // The 0 tells fightInArena that there is nobody to fight.
    if (offered.empty()) return 0;
    std::ranges::sort(offered, {}, [&](const ToldId& id) { return arenaRankOf(outing.player.role(), id); });
    // The list is sorted with the best rank first, so the first match is the highest. With
    // strengths of 900, 700 and 500 from the top and a reach of 750, it is the second.
    const auto within = std::ranges::find_if(offered, [&](auto id) { return strengthOf(id) <= reach; });
    return within != offered.end() ? *within : *std::ranges::min_element(offered, {}, strengthOf);
}

void fightInArena(Outing& outing) {
    outing.player.ask(MSG_ID::WS_Arena_GetData_Req);
    // Has no end of its own: it stops when nobody is offered or the server refuses the fight.
    for (Daring daring{outing.player.role()};;) {
        const ToldId opponent = arenaOpponent(outing, daring.reach());
        if (opponent == 0) break;
        const auto course = outing.fight(MSG_ID::WS_Arena_FightStart_Req, MSG_ID::WS_Arena_FightResult_Req,
                                         one("PlayerId", opponent), {.combatType = COMBAT_TYPE_ARENA});
        if (!course) break;
        daring.learn(*course);
    }
    // Negated, so that rank 40 counts as further than rank 55.
    outing.reach(-kArena.of(outing.player.role()).ArenaBaseInfo.Rank);
}

// --- between servers --------------------------------------------------------------------------------------

Contest& contestOf(Outing& outing) { return enterContest(outing.player.role()); }

void fightInRace(Outing& outing) {
    using enum ECrossServerFightType;
    // Enters the contest at each call, so the list is the one after the last fight.
    const auto race = [&]() -> const auto& { return contestOf(outing).Detail.SelfBaseInfo.DanRaceList; };
    while (contestOf(outing).Detail.SelfBaseInfo.FightType == DanRace) {
        // The first race not yet fought, counted from one: with two behind the player it is 3.
        const auto next = std::ranges::find(race(), ECrossServerDanRaceState::None) - race().begin() + 1;
        if (!outing.fight(MSG_ID::WS_CrossServer_DanRaceFightStart_Req,
                          MSG_ID::WS_CrossServer_DanRaceFightResult_Req, one("SeqId", static_cast<int>(next)),
                          {.combatType = COMBAT_TYPE_CSDANRACE}))
            return;
    }
    // Reached only when the race is over or none was on; a refused fight returns before it.
    outing.player.ask(MSG_ID::WS_CrossServer_DanRaceConfirm_Req);
}

void matchAbroad(Outing& outing) {
    outing.player.ask(MSG_ID::WS_CrossServer_GetData_Req);
    // Looks for a race before the first match and after each further one, so that an open race is
    // played out before the next match is asked for.
    do fightInRace(outing);
    while (outing.fight(MSG_ID::WS_CrossServer_MatchFightStart_Req,
                        MSG_ID::WS_CrossServer_MatchFightResult_Req, Value::record(),
                        {.combatType = COMBAT_TYPE_CSMATCH}));
    outing.reach(contestOf(outing).Detail.SelfAchieveInfo.DanGrading);
}

/// Against whoever stands highest of those who look no stronger; without one, the next.
void climbLadder(Outing& outing) {
    for (Daring daring{outing.player.role()};;) {
        const auto places = ladderOf(outing.player.role());
        const int own = contestOf(outing).Detail.SelfAchieveInfo.LadderRank;
        // Without a rank the search starts at the last place. The first of the ladder gets 0, as
        // does an empty ladder, and the loop ends below.
        int rank = own > 0 ? own - 1 : static_cast<int>(places.size());
        // Looks at the place above, which has index rank - 2 because ranks count from one. It
        // stops at the first who is too strong and doesn't skip anyone: from 19, with 18 and 17
        // within reach and 16 not, it attacks 17. The starting place itself is taken whatever its
        // strength.
        while (rank > 1 && contestOf(outing).Detail.SelfAchieveInfo.mayAttack(rank - 1, std::ssize(places)) &&
               strengthOf(places[static_cast<std::size_t>(rank - 2)]) <= daring.reach())
            --rank;
        // Waits for the next attack by moving the clock; max keeps it from going back when that
        // time has passed.
        outing.clock.now = std::max(outing.clock.now, contestOf(outing).Detail.SelfBaseInfo.LadderFightTm);
        if (rank < 1) break;
        const Value place =
            Value::record({{"PlayerRank", rank}, {"PlayerId", places[static_cast<std::size_t>(rank - 1)]}});
        const auto course = outing.fight(MSG_ID::WS_CrossServer_LadderFightStart_Req,
                                         MSG_ID::WS_CrossServer_LadderFightResult_Req, place,
                                         {.combatType = COMBAT_TYPE_CSLADDER});
        if (!course) break;
        daring.learn(*course);
    }
    const int own = contestOf(outing).Detail.SelfAchieveInfo.LadderRank;
    // Without a rank nothing is logged, since 0 would look better than the first place.
    if (own > 0) outing.reach(-own);
}

/// The strongest holder at another point within reach; nothing when there is none.
Value holderWithin(const Role& role, int serverId, double strength) {
    Value found;
    double strongest = 0;
    for (const qyMinenodeRecord& point : g_MinenodeTable.records()) {
        const auto holders = holdersOf(role, serverId, point.id);
        for (std::size_t place = 0; place < holders.size(); ++place) {
            const double held = strengthOf(holders[place].PlayerId);
            // Leaves out the whole point that the player holds, but only on the own server, as
            // point numbers are the same on each.
            const bool isOwn = serverId == kOwnServer && point.id == kMines.of(role).BaseInfo.OccupyPointId;
            // Of equals the first stays, because only a stronger holder replaces the one found.
            if (isOwn || isProtected(holders[place]) || held <= strongest || held > strength) continue;
            strongest = held;
            found = Value::record({{"ServerId", serverId},
                                   {"PointId", point.id},
                                   {"PlayerId", holders[place].PlayerId},
                                   {"Index", static_cast<int>(place) + 1}});
        }
    }
    return found;
}

void attackMines(Outing& outing, int serverId, MessageId start, MessageId reportedBy) {
    const Role& role = outing.player.role();
    // Each call starts with fresh daring, so defeats on one server don't make the player timid on
    // the next. Defeats shrink the reach until nobody is left within it, unless the server refuses
    // first.
    for (Daring daring{role};;) {
        const Value holder = holderWithin(role, serverId, daring.reach());
        outing.clock.now = std::max(outing.clock.now, kMines.of(role).BaseInfo.NextAttackTm);
        if (holder.isNothing()) return;
        const auto course = outing.fight(start, reportedBy, holder, {.combatType = COMBAT_TYPE_MINEWAR});
        if (!course) return;
        daring.learn(*course);
    }
}

/// In the end at the best place that is free.
void fightForMines(Outing& outing) {
    const Role& role = outing.player.role();
    outing.player.ask(MSG_ID::WS_MineWar_GetData_Req);
    attackMines(outing, kOwnServer, MSG_ID::WS_MineWar_FightStart_Req, MSG_ID::WS_MineWar_FightResult_Req);
    const auto held = [&] { return kMines.of(role).BaseInfo.OccupyPointId; };
    const auto yieldOf = [](int point) { return g_MinenodeTable.getOrEmpty(point).resOut.awardCount; };
    // The held point is read again for each row, so every move raises the bar: from a yield of 10,
    // free points with 20, 15 and 30 lead to 20 and then 30. Refusals are passed over.
    for (const qyMinenodeRecord& point : g_MinenodeTable.records())
        if (yieldOf(point.id) > yieldOf(held()))
            outing.player.ask(MSG_ID::WS_MineWar_OccupyEmptyPoint_Req, one("PointId", point.id));
    // Asked after the moves, so it names the point held in the end.
    outing.player.ask(MSG_ID::WS_MineWar_CollectRes_Req, one("PointId", held()));
    outing.reach(yieldOf(held()));
}

/// At noon, where it is the hour of war, with the attacks that have come back since the evening.
void raidMines(Outing& outing) {
    outing.player.ask(MSG_ID::WS_MineWar_GetData_Req);
    // Starts right after the own server's number, so the others are taken to have the higher ones.
    for (int server = kOwnServer + 1; server <= kServers; ++server)
        attackMines(outing, server, MSG_ID::WS_MineWar_CrossServerFightStart_Req,
                    MSG_ID::WS_MineWar_CrossServerFightResult_Req);
}

// --- legions ----------------------------------------------------------------------------------------------

void fightForPrestige(Outing& outing) {
    while (kDispute.of(outing.player.role()).AttackNum > 0) {
        outing.clock.now = std::max(outing.clock.now, kDispute.of(outing.player.role()).AttackNextTm);
        // A refusal has to end the loop, since AttackNum may then stay above zero.
        if (!outing.fight(MSG_ID::WS_LegionDispute_FightStart_Req, MSG_ID::WS_LegionDispute_FightResult_Req,
                          Value::record(), {.combatType = COMBAT_TYPE_LEGIONDISPUTE, .gradedByWaves = true}))
            break;
    }
    outing.reach(kDispute.of(outing.player.role()).Prestige);
}

/// The road to the pass between the halves of the map, where both sides meet.
const std::map<int, std::vector<int>> kRoads = {{kRedForce, {1102, 1103, 1104}},
                                                {kBlueForce, {2102, 2103, 1104}}};

/// A fight with what one looks at before and after.
constexpr std::int64_t kRestInWar = 90;

/// Attacks whoever comes to the pass, until the war is over.
void fightInWar(Outing& outing) {
    Role& role = outing.player.role();
    outing.clock.now = std::max(outing.clock.now, nextStartOf(ELegionWarState::Fighting));
    const std::int64_t end = warCalendar().FightEndTm;
    // The clock moves on by one rest in each round, whether or not a request was granted, so the
    // loop ends even if all are refused.
    while (outing.clock.now < end - kRestInWar && enterWar(role).ForceId != 0 &&
           !enterWar(role).isDecided()) {
        const LegionWar& war = enterWar(role);
        // After a defeat or without attacks left the player goes back to the city before anything
        // else.
        if (war.Defeat.PointId != 0 || war.Self.AttackNum <= 0)
            outing.player.ask(MSG_ID::WS_LegionWar_BackCity_Req);
        const std::vector<int>& road = kRoads.at(war.ForceId);
        const auto here = std::ranges::find(road, war.Self.ToPoint);
        if (here + 1 != road.end()) {
            // Somebody who isn't on the road starts at its first point. The red side takes three
            // rounds, 1102, 1103 and 1104, and attacks from the fourth on.
            const int next = here == road.end() ? road.front() : *(here + 1);
            outing.player.ask(MSG_ID::WS_LegionWar_Move_Req, one("PointId", next));
        } else {
            outing.fight(MSG_ID::WS_LegionWar_FightStart_Req, MSG_ID::WS_LegionWar_FightResult_Req,
                         Value::record(), {.combatType = COMBAT_TYPE_LEGIONBATTLE});
        }
        outing.clock.now += kRestInWar;
    }
    const auto comrades = rankedFighters(role, enterWar(role).ForceId);
    // Finds the player by the address of the game data, not by an id, and counts places from one.
    const auto own = std::ranges::find(comrades, &role.game, &WarFighter::game) - comrades.begin() + 1;
    outing.reach(-static_cast<double>(own));
    // The order matters: the clock reaches the end, enterWar looks at the war at that time, and
    // only then are the mails taken. Whatever they bring still counts for this row, as playModes
    // settles after it.
    outing.clock.now = std::max(outing.clock.now, end);
    enterWar(role);
    outing.player.takeMails();
}

}  // namespace

// Rows without a visit are played at the last one of the day, in this order, and the time that one
// row has used up is gone for those after it. None is marked as fixed, so bouts for the later
// comparison come from new fights.
const std::vector<Mode>& modesAgainstOthers() {
    static const std::vector<Mode> modes = {
        {"arena", 12, fightInArena},
        {.name = "legion war", .opens = 18, .play = fightInWar, .visit = 2},
        {"legion dispute", 40, fightForPrestige},
        {"mines", 45, fightForMines},
        {.name = "raids of mines", .opens = 60, .play = raidMines, .visit = 1},
        {"matches between servers", 50, matchAbroad},
        {"ladder", 50, climbLadder},
    };
    return modes;
}
