#include "localserver/friends/FriendBosses.h"

#include "base/util/Durations.h"
#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/entryOf.h"
#include "localserver/friends/Friendships.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/FriendBoss.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/friends/qyFriendBossTable.h"

// Bosses that a player finds and fights together with friends.
namespace {

/// A boss lies with the person who found it; one that the cast has found lies with the player it is told to.
struct Hunt {
    struct Hunter {
        ToldId PlayerId;
        /// 0 for who has only hurt the one before, whose life this one goes on with.
        int FightCount = 0;
    };
    FriendBoss Boss;
    std::vector<Hunter> Hunters;
    /// The finder's friends of the cast, and how many of them have fought it.
    int CastFriends = 0;
    int Helpers = 0;
    /// Its finder has met another one since.
    bool IsPast = false;
    /// When the first of those was found whose life this one goes on with.
    std::int64_t LifeSince = 0;

    bool isOver() const { return Boss.EndTm <= serverTime(); }
    int fightsOf(const ToldId& playerId) const {
        const auto found = std::ranges::find(Hunters, playerId, &Hunter::PlayerId);
        return found == Hunters.end() ? 0 : found->FightCount;
    }
};
BOOST_DESCRIBE_STRUCT(Hunt::Hunter, (), (PlayerId, FightCount))
BOOST_DESCRIBE_STRUCT(Hunt, (), (Boss, Hunters, CastFriends, Helpers, IsPast, LifeSince))

struct Hunts {
    std::vector<Hunt> List;
    int WinsSinceLast = 0;
    int Found = 0;
};
BOOST_DESCRIBE_STRUCT(Hunts, (), (List, WinsSinceLast, Found))

const Note<Hunts> kHunts{"FriendBosses"};

constexpr int kFights = 3, kWinsToFind = 10, kStrongOneIn = 3;
/// The percentage of its life that one of the cast takes from the boss they have found.
constexpr double kTakenByFinder = 40;
enum Mail { FoundBoss = 3, TookPart = 4, BossBeaten = 5 };

ToldId ownId(const Request& request) { return request.role.game.BaseInfo.PlayerId; }

const qyFriendBossRecord::Boss& design(const FriendBoss& boss) {
    return g_FriendBossTable.getOrEmpty(boss.Level).bossInfo.number(boss.BossDegree);
}

Value forClient(const Hunt& hunt, const ToldId& toWhom) {
    return toValue(hunt.Boss).set("FightCount", hunt.fightsOf(toWhom));
}

// --- finding ---------------------------------------------------------------------------------------------

bool isOpen(const Role& role) {
    return role.level() >= g_FunctionUnlockTable.getOrEmpty(EFuncType::FriendsBoss).requireLevel;
}

Hunt& meetBoss(Role& keeper, const GameData& finder, int degree) {
    auto& hunts = kHunts.of(keeper).List;
    const BaseInfo& player = finder.BaseInfo;
    std::erase_if(hunts, [](const Hunt& one) { return one.Boss.EndTm + kHour <= serverTime(); });
    for (Hunt& one : hunts)
        one.IsPast |= one.Boss.BossRoleId == player.PlayerId && one.Boss.BossDegree == degree;
    FriendBoss boss{.BossRoleId = player.PlayerId,
                    .RoleName = player.RoleName,
                    .RoleLevel = player.Level,
                    .RoleHeadIcon = player.HeadId,
                    .HeadBorderId = player.HeadBorderId,
                    .BossDegree = degree,
                    .Level = player.Level,
                    .TotalFightCount = kFights};
    boss.BossTid = design(boss).templateId;
    boss.EndTm = serverTime() + design(boss).time;
    return hunts.emplace_back(Hunt{.Boss = boss, .LifeSince = serverTime()});
}

/// Not to whom bosses are still closed: their button would only lead to the lock.
void announce(const Hunt& hunt, Role& to) {
    if (!isOpen(to)) return;
    to.notices.emplace_back(MSG_ID::WS_FriendsBoss_GetBossInfo_Ack,
                            Value::record({{"BossInfo", forClient(hunt, to.game.BaseInfo.PlayerId)}}));
}

/// Every day one of the player's friends of the cast has found one, and has begun to fight it.
void letFriendFindOne(Role& role) {
    if (!isOpen(role)) return;
    for (const Friend& one : kFriends.of(role).List) {
        const GameData* finder = findInCast(one.PlayerId);
        if (!finder) continue;
        Hunt& hunt = meetBoss(role, *finder, 1);
        hunt.Boss.HpPercent -= kTakenByFinder;
        return announce(hunt, role);
    }
}

int castFriendsOf(const Role& role) {
    return static_cast<int>(std::ranges::count_if(
        kFriends.of(role).List, [](const Friend& one) { return findInCast(one.PlayerId) != nullptr; }));
}

/// The finder's friends of the cast come one after the other, and each takes a bit. The last blow is left to
/// people.
void letFriendsHelp(Hunt& hunt) {
    constexpr int kSecondsBetween = 5 * 60;
    constexpr double kTakenByOne = 4, kLeast = 5;
    if (hunt.Boss.Killed || hunt.IsPast) return;
    const std::int64_t since = serverTime() - (hunt.Boss.EndTm - design(hunt.Boss).time);
    const auto due = std::min<std::int64_t>(since / kSecondsBetween, hunt.CastFriends);
    for (; hunt.Helpers < due && hunt.Boss.HpPercent > kLeast; ++hunt.Helpers)
        hunt.Boss.HpPercent = lifeLeftByOthers(hunt.Boss.HpPercent, kTakenByOne, kLeast);
}

// --- telling ---------------------------------------------------------------------------------------------

/// What friends see of a player's bosses.
constexpr const char* kPage = "FriendBosses";
const OnShown shown{[](const Role& role, Value& pages) {
    std::vector<Hunt> own = kHunts.of(role).List;
    std::erase_if(own, [&](const Hunt& hunt) { return hunt.Boss.BossRoleId != role.game.BaseInfo.PlayerId; });
    pages.set(kPage, own.empty() ? Value() : toValue(own));
}};

Value bossesFor(const Role& role, Players& players) {
    Value bosses = Value::list();
    const auto add = [&](const std::vector<Hunt>& hunts) {
        for (Hunt hunt : hunts) {
            letFriendsHelp(hunt);
            if (!hunt.isOver() && !hunt.IsPast) bosses.push(forClient(hunt, role.game.BaseInfo.PlayerId));
        }
    };
    add(kHunts.of(role).List);
    for (const Friend& one : kFriends.of(role).List)
        add(readAs<std::vector<Hunt>>(players.shownBy(one.PlayerId, kPage)));
    return Value::record({{"BossInfo", Value::record({{"BossList", bosses}})}});
}

Reply tellBosses(const Request& request) {
    for (Hunt& hunt : kHunts.of(request.role).List)
        if (hunt.Boss.BossRoleId == ownId(request)) hunt.CastFriends = castFriendsOf(request.role);
    return bossesFor(request.role, request.players);
}

// --- fighting --------------------------------------------------------------------------------------------

/// The latest, or the latest of those that go on with one life. Null when there is no such boss.
Hunt* findHunt(const Request& request, const ToldId& finder, int degree,
               std::optional<std::int64_t> lifeSince = {}) {
    const bool isPerson = finder != ownId(request) && !findInCast(finder);
    Role* keeper = isPerson ? request.players.find(finder) : &request.role;
    if (!keeper) return nullptr;
    for (Hunt& hunt : kHunts.of(*keeper).List | std::views::reverse) {
        const FriendBoss& boss = hunt.Boss;
        if (boss.BossRoleId == finder && boss.BossDegree == degree &&
            (lifeSince ? hunt.LifeSince == *lifeSince : !hunt.IsPast)) {
            letFriendsHelp(hunt);
            return &hunt;
        }
    }
    return nullptr;
}

BattleInfo::Wave waveOf(const FriendBoss& boss) {
    BattleInfo::Wave wave;
    wave.HeroList.push_back(enemy({.templateId = boss.BossTid,
                                   .level = boss.Level,
                                   .slot = design(boss).index,
                                   .isBoss = true,
                                   .strength = design(boss).difficult,
                                   .gainsRatings = false}));
    return wave;
}

Reply start(const Request& request) {
    const ToldId finder = request.body["BossRoleId"];
    const int degree = request.body["LevelIndex"].integer();
    const bool isOpenToPlayer =
        finder == ownId(request) || findInCast(finder) || isFriend(request.role, finder);
    const Hunt* hunt = isOpenToPlayer ? findHunt(request, finder, degree) : nullptr;
    if (!hunt || hunt->isOver()) return EErrorCode::FriendBossGone;
    if (hunt->Boss.Killed) return EErrorCode::FriendBossBeaten;
    if (hunt->fightsOf(ownId(request)) >= kFights) return EErrorCode::NoFightsLeft;
    return startBattle(
        request, battleAgainst(request.role, waveOf(hunt->Boss)), MSG_ID::WS_FriendsBoss_FightResult_Req,
        Value::record({{"BossRoleId", finder}, {"LevelIndex", degree}, {"LifeSince", hunt->LifeSince}}));
}

/// All who took part get their share by mail.
void beat(const Request& request, Hunt& hunt) {
    hunt.Boss.Killed = 1;
    hunt.Boss.KillerId = ownId(request);
    hunt.Boss.KillerName = request.role.game.BaseInfo.RoleName;
    for (const Hunt::Hunter& one : hunt.Hunters) {
        if (Role* hunter = request.players.find(one.PlayerId))
            sendMail(*hunter, BossBeaten, design(hunt.Boss).killAward);
    }
}

/// Counts even when the friendship has ended meanwhile.
Reply finish(const Request& request) {
    const auto fight = endBattle(request);
    const Value terms = fight ? fight->Terms : Value();
    Hunt* hunt = fight ? findHunt(request, terms["BossRoleId"], terms["LevelIndex"].integer(),
                                  terms["LifeSince"].whole())
                       : nullptr;
    if (!hunt) return EErrorCode::WrongBattleResult;
    FriendBoss& boss = hunt->Boss;
    const bool isKnown = std::ranges::count(hunt->Hunters, ownId(request), &Hunt::Hunter::PlayerId) > 0;
    if (++entryOf(hunt->Hunters, &Hunt::Hunter::PlayerId, ownId(request)).FightCount == 1) {
        sendMail(request.role, TookPart, design(boss).participationAward);
        // Somebody has struck the last blow meanwhile, and paid those who were known by then.
        if (boss.Killed && !isKnown) sendMail(request.role, BossBeaten, design(boss).killAward);
    }
    boss.HpPercent = lifeLeft(boss.HpPercent, std::clamp(request.body["HpPercent"].number(), 0.0, 100.0));
    if (boss.HpPercent <= 0 && !boss.Killed) beat(request, *hunt);
    giveAwards(request.role, design(boss).victoryAward);
    return Value::record({{"BossInfo", forClient(*hunt, ownId(request))},
                          {"Result", 1},
                          {"AwardList", awardList(design(boss).victoryAward)}});
}

const OnNewDay friendsFind{letFriendFindOne, Turn::Last};
const RegisterServices<EFuncType::FriendsBoss> services{
    {MSG_ID::WS_FriendsBoss_GetInfo_Req, tellBosses},
    {MSG_ID::WS_FriendsBoss_FightStart_Req, start},
    {MSG_ID::WS_FriendsBoss_FightResult_Req, finish},
};

}  // namespace

void lookForFriendBoss(const Request& request, int wins) {
    Hunts& hunts = kHunts.of(request.role);
    hunts.WinsSinceLast += wins;
    if (!isOpen(request.role) || hunts.WinsSinceLast < kWinsToFind) return;
    hunts.WinsSinceLast = 0;
    const int degree = ++hunts.Found % kStrongOneIn == 0 ? 2 : 1;
    // It takes the last one's place, so nothing that was done to that one may be lost.
    const Hunt* last = findHunt(request, ownId(request), degree);
    const bool goesOn = last && !last->isOver() && !last->Boss.Killed;
    const double life = goesOn ? last->Boss.HpPercent : 100;
    const std::int64_t since = goesOn ? last->LifeSince : serverTime();
    std::vector<Hunt::Hunter> hunters = goesOn ? last->Hunters : std::vector<Hunt::Hunter>();
    for (Hunt::Hunter& one : hunters) one.FightCount = 0;
    Hunt& found = meetBoss(request.role, request.role.game, degree);
    found.Boss.HpPercent = life;
    found.LifeSince = since;
    found.Hunters = std::move(hunters);
    found.CastFriends = castFriendsOf(request.role);
    sendMail(request.role, FoundBoss, design(found.Boss).discoveryAward);
    announce(found, request.role);
    for (const Friend& one : kFriends.of(request.role).List) {
        if (request.players.isOnline(one.PlayerId)) announce(found, *request.players.find(one.PlayerId));
    }
}
