#include "localserver/legionwar/WarFighters.h"

#include "base/util/Durations.h"
#include "localserver/Cast.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionList.h"
#include "localserver/ownNumber.h"
#include "tables/legionwar/qyWarMapPointTable.h"

namespace {

/// What somebody's merit comes to in an hour of fighting, for their level. By the end they have earned what
/// people earn who win as often as they lose.
constexpr std::int64_t meritAnHour(int level) { return 650 + 6 * level; }

bool isMember(const Legion& legion, const ToldId& playerId) {
    return std::ranges::count(legion.Members, playerId, &LegionMember::PlayerId) > 0;
}

/// Seen from the player, whose legion takes in others and loses some.
WarFighter fighterOf(const Role& role, const GameData& other) {
    const Legion& own = kLegion.of(role);
    const CastLegion* legion = legionOf(other);
    if (isMember(own, other.BaseInfo.PlayerId)) return {&other, own.LegionName, kLegionWar.of(role).ForceId};
    if (legion && legion->id != own.LegionId)
        return {&other, std::string(legion->name), usualSide(legion->id)};
    return {&other};
}

/// The own half of the map without the home point, and what lies between the halves.
std::vector<int> postsOf(int forceId) {
    std::vector<int> posts;
    for (const qyWarNodeRecord& point : g_WarMapPointTable.records()) {
        const bool isBetween = point.randPlayer == 0 && point.pointType != EWarPointType::Home;
        if (isBetween || point.randPlayer == forceId) posts.push_back(point.pointId);
    }
    return posts;
}

/// The cast moves on every five minutes, each at a time of their own.
int postAt(std::int64_t time, const ToldId& playerId, int forceId) {
    static const std::map<int, std::vector<int>> posts = {{kRedForce, postsOf(kRedForce)},
                                                          {kBlueForce, postsOf(kBlueForce)}};
    constexpr std::int64_t kStay = 300, kApart = 37, kPostsAMove = 5;
    const std::vector<int>& own = posts.at(forceId);
    const std::int64_t number = ownNumber(playerId), moves = (time + number * kApart) / kStay;
    return own[static_cast<std::size_t>(number + moves * kPostsAMove) % own.size()];
}

/// War by war others come to the front, and not always as many. So neither force wins every time. They are of
/// about the player's strength, whom nobody would let into another battle.
void chooseWhoComes(std::vector<WarFighter>& fighters, int forceId, std::int64_t war, int level) {
    constexpr int kLevelsBelow = 3;
    constexpr std::int64_t kPlaces = 15, kMore = 5, kStride = 7919, kTurns = 1009, kTurnsALevel = 50;
    const auto luck = [war](std::int64_t id) { return (id * kStride + war / kHour * id) % kTurns; };
    const auto rest = std::ranges::partition(
        fighters, [forceId](const WarFighter& fighter) { return fighter.ForceId != forceId; });
    std::ranges::sort(rest, {}, [&](const WarFighter& fighter) {
        const BaseInfo& player = fighter.game->BaseInfo;
        return luck(ownNumber(player.PlayerId)) +
               kTurnsALevel * std::abs(player.Level - level + kLevelsBelow);
    });
    const std::int64_t places = kPlaces + luck(forceId) % kMore;
    if (std::ssize(rest) > places)
        fighters.resize(fighters.size() - rest.size() + static_cast<std::size_t>(places));
}

/// The strongest legions also hold other fronts, and bring home more from there than one player adds to
/// theirs. They change from war to war, and once a month all stay at home: then any legion may be the first.
int meritElsewhere(int legionId, std::int64_t war, std::int64_t fought) {
    constexpr std::int64_t kAMonth = 30, kLegions = 7, kStrongest = 4, kAnHour = 30000, kApart = 1500;
    const std::int64_t day = war / kSecondsADay;
    if (day % kAMonth == 0 || (legionId + day) % kLegions >= kStrongest) return 0;
    return static_cast<int>((kAnHour + kApart * legionId) * fought / kHour);
}

}  // namespace

int usualSide(int legionId) { return legionId % 2 == 0 ? kBlueForce : kRedForce; }

std::vector<WarFighter> warFighters(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    const std::int64_t fought = war.AdvancedTm - warCalendar(war.ApplyStartTm).FightStartTm;
    std::vector<WarFighter> fighters;
    for (const GameData& other : cast()) {
        WarFighter fighter = fighterOf(role, other);
        if (fighter.ForceId == 0) continue;
        fighter.DKP = static_cast<int>(meritAnHour(other.BaseInfo.Level) * fought / kHour);
        fighters.push_back(std::move(fighter));
    }
    for (const int force : {kRedForce, kBlueForce})
        chooseWhoComes(fighters, force, war.ApplyStartTm, levelLike(role.game));
    if (war.ForceId != 0)
        fighters.push_back({&role.game, kLegion.of(role).LegionName, war.ForceId, war.Self.DKP});
    return fighters;
}

std::vector<WarFighter> rankedFighters(const Role& role, int forceId) {
    std::vector<WarFighter> fighters = warFighters(role);
    std::erase_if(fighters, [forceId](const WarFighter& fighter) { return fighter.ForceId != forceId; });
    std::ranges::stable_sort(fighters, std::greater(), &WarFighter::DKP);
    return fighters;
}

int whereIs(const Role& role, const LegionWar& war, const WarFighter& fighter) {
    if (fighter.game == &role.game) return war.hasArrived() ? war.Self.ToPoint : 0;
    const ToldId id = fighter.game->BaseInfo.PlayerId;
    const auto beaten = std::ranges::find(war.AtHome, id, &LegionWar::Beaten::PlayerId);
    const bool isResting = beaten != war.AtHome.end() && beaten->UntilTm > war.AdvancedTm;
    return isResting ? fighter.ForceId : postAt(war.AdvancedTm, id, fighter.ForceId);
}

std::vector<WarFighter> fightersAt(const Role& role, int pointId) {
    std::vector<WarFighter> fighters = warFighters(role);
    const LegionWar& war = kLegionWar.of(role);
    std::erase_if(fighters,
                  [&](const WarFighter& fighter) { return whereIs(role, war, fighter) != pointId; });
    return fighters;
}

std::vector<WarLegion> rankedLegions(const Role& role, int forceId) {
    const int ownId = kLegion.of(role).LegionId;
    std::map<std::string, int> merits;
    for (const WarFighter& fighter : warFighters(role)) merits[fighter.LegionName] += fighter.DKP;
    const LegionWar& war = kLegionWar.of(role);
    const std::int64_t fought = war.AdvancedTm - warCalendar(war.ApplyStartTm).FightStartTm;
    std::vector<WarLegion> legions;
    for (const ListedLegion& legion : listLegions(role)) {
        const int id = Value(legion.LegionId).integer();
        if ((id == ownId ? kLegionWar.of(role).ForceId : usualSide(id)) == forceId)
            legions.push_back({legion, merits[legion.LegionName] +
                                           (id == ownId ? 0 : meritElsewhere(id, war.ApplyStartTm, fought))});
    }
    std::ranges::stable_sort(legions, std::greater(), &WarLegion::LegionDKP);
    return legions;
}
