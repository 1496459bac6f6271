/*
 * Simulates the struggle for the map's points and describes the map to the client. advanceMap
 * moves the war forward in short steps: it counts the fighters at each point, lets the larger side
 * press the smaller one, then adds score for whoever holds the point. The describing functions
 * only read that state and count the crowds anew, so they tell the war as it stood when it was
 * last advanced. Crowd size sets the pace throughout, by way of stateOf and crowdFactor.
 */
#include "localserver/legionwar/WarMap.h"

#include "localserver/legionwar/WarFighters.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarMapPointTable.h"

namespace {

// The longest step in seconds. Crowds and holders are taken as fixed within a step, so a longer
// one would make the outcome coarser.
constexpr std::int64_t kStep = 10;

struct Crowd {
    int red = 0, blue = 0;

    int size() const { return red + blue; }
    // Whoever isn't red counts as blue, so only fighters that have a side may be added.
    void add(const WarFighter& fighter) { ++(fighter.ForceId == kRedForce ? red : blue); }
};

// Those on the way are gathered under 0, as whereIs says, and so add to no point's crowd.
std::map<int, Crowd> crowds(const Role& role, const std::vector<WarFighter>& fighters) {
    const LegionWar& war = kLegionWar.of(role);
    std::map<int, Crowd> at;
    for (const WarFighter& fighter : fighters) at[whereIs(role, war, fighter)].add(fighter);
    return at;
}

ELegionWarPointState stateOf(int crowd) {
    // The first limit that isn't exceeded decides, so the table has to be in ascending order. With
    // limits of 5 and 10, a crowd of 7 gets the second state and one of 11 falls through to Busy.
    for (const LegionWarSettings::Crowding& crowding : m_kLegionWarBasetable.pointState) {
        if (crowd <= crowding.max) return crowding.state;
    }
    return ELegionWarPointState::Busy;
}

const qyWarNodeRecord& designOf(const LegionWar::Point& point) {
    return g_WarMapPointTable.getOrEmpty(point.PointId);
}

// Score for each second. Both sides count towards the crowd, so enemies at a point change its
// holder's pace too.
double scoreSpeed(const LegionWar::Point& point, const Crowd& crowd) {
    return designOf(point).scoreSpeed * crowdFactor(m_kLegionWarBasetable.scoreSpeed, crowd.size());
}

/// What one side gains, the other loses first.
void press(double& gaining, double& losing, double share) {
    // The share first eats up the opponent's part, and only what is left over is gained. With 0.5
    // against 0.3, a share of 0.1 just lowers the 0.3 to 0.2, while a share of 0.4 takes all 0.3
    // and adds 0.1, giving 0.6. The cap keeps both parts together at no more than 1.
    const double lost = std::min(losing, share);
    losing -= lost;
    gaining = std::min(gaining + share - lost, 1 - losing);
}

void contest(LegionWar::Point& point, const Crowd& crowd, std::int64_t seconds) {
    // Homes never change hands, and equal crowds, empty ones included, leave everything as it is.
    if (designOf(point).pointType == EWarPointType::Home || crowd.red == crowd.blue) return;
    const double share = designOf(point).occupySpeed *
                         crowdFactor(m_kLegionWarBasetable.occupySpeed, crowd.size()) *
                         static_cast<double>(seconds);
    const bool isRed = crowd.red > crowd.blue;
    double& stronger = isRed ? point.Red : point.Blue;
    double& weaker = isRed ? point.Blue : point.Red;
    press(stronger, weaker, share);
    const int force = isRed ? kRedForce : kBlueForce;
    // A point passes through a time without a holder. If blue holds all of it and red presses with
    // 0.4 a step, blue falls to 0.6, 0.2 and 0. In that third step the point becomes nobody's and
    // red has 0.2; two steps later red reaches 1 and takes it. A holder whose part is below 1
    // keeps the point until that part is gone.
    if (stronger >= 1)
        point.OccupyForceId = force;
    else if (weaker <= 0 && point.OccupyForceId != force)
        point.OccupyForceId = 0;
}

void score(LegionWar& war, const LegionWar::Point& point, const Crowd& crowd, std::int64_t seconds) {
    const double gained = scoreSpeed(point, crowd) * static_cast<double>(seconds);
    if (point.OccupyForceId == kRedForce) war.RedScore += gained;
    if (point.OccupyForceId == kBlueForce) war.BlueScore += gained;
}

// The crowds aren't const because looking up a point where nobody stands inserts an empty crowd.
// The score is rounded down only for the telling; the war keeps the fractions, or slow points
// would lose theirs.
LegionWarMapInfo::Score forceScore(const LegionWar& war, std::map<int, Crowd>& crowds, int forceId) {
    double speed = 0;
    for (const LegionWar::Point& point : war.Points) {
        if (point.OccupyForceId == forceId) speed += scoreSpeed(point, crowds[point.PointId]);
    }
    return {std::floor(war.scoreOf(forceId)), speed};
}

WarPoint pointBaseInfo(const LegionWar::Point& point, const Crowd& crowd) {
    // The list of forces goes by position, red first.
    return {.PointId = point.PointId,
            .PointType = designOf(point).pointType,
            .OccupyForceId = point.OccupyForceId,
            .PointForceList = {{crowd.red, point.Red}, {crowd.blue, point.Blue}}};
}

LegionWarPointDetail::Player shown(const WarFighter& fighter, std::int64_t protectedUntil) {
    const BaseInfo& player = fighter.game->BaseInfo;
    return {.PlayerId = player.PlayerId,
            .ForceId = fighter.ForceId,
            .RoleName = player.RoleName,
            .Level = player.Level,
            .LegionName = fighter.LegionName,
            .HeadId = player.HeadId,
            .ProtectTm = protectedUntil};
}

/// The cast fights in pairs, as far as there are any.
std::vector<LegionWarPointDetail::Duel> duelsAmong(const Role& role,
                                                   const std::vector<WarFighter>& fighters) {
    std::vector<ToldId> reds, blues;
    for (const WarFighter& fighter : fighters) {
        // The player is left out, since their fights are begun by request. With three reds and two
        // blues there are two duels, and the third red is in none.
        if (fighter.game == &role.game) continue;
        (fighter.ForceId == kRedForce ? reds : blues).push_back(fighter.game->BaseInfo.PlayerId);
    }
    std::vector<LegionWarPointDetail::Duel> duels;
    for (std::size_t pair = 0; pair < std::min(reds.size(), blues.size()); ++pair)
        duels.push_back({reds[pair], blues[pair]});
    return duels;
}

}  // namespace

double crowdFactor(const std::vector<LegionWarSettings::Pace>& paces, int crowd) {
    // A state without an entry in the table leaves the pace unchanged.
    const auto pace = std::ranges::find(paces, stateOf(crowd), &LegionWarSettings::Pace::state);
    return pace == paces.end() ? 1 : pace->rate;
}

std::vector<LegionWar::Point> firstPoints() {
    std::vector<LegionWar::Point> points;
    for (const qyWarNodeRecord& point : g_WarMapPointTable.records()) {
        // A home's point id doubles as the id of the force that owns it. Other points start with
        // the holder from the table, who has the whole of it; if that is neither force, both parts
        // are 0.
        const int holder = point.pointType == EWarPointType::Home ? point.pointId : point.randPlayer;
        points.push_back({.PointId = point.pointId,
                          .OccupyForceId = holder,
                          .Red = holder == kRedForce ? 1.0 : 0,
                          .Blue = holder == kBlueForce ? 1.0 : 0});
    }
    return points;
}

void advanceMap(Role& role, std::int64_t until) {
    LegionWar& war = kLegionWar.of(role);
    const std::vector<WarFighter> fighters = warFighters(role);
    // A gap of 25 seconds is worked off as 10, 10 and 5. Once a side has won, the loop stops and
    // AdvancedTm stays at the end of that step, even if more time was asked for.
    while (war.AdvancedTm < until && !war.isDecided()) {
        const std::int64_t seconds = std::min(kStep, until - war.AdvancedTm);
        war.AdvancedTm += seconds;
        auto at = crowds(role, fighters);
        for (LegionWar::Point& point : war.Points) {
            // The order matters: a force that completes its hold in this step already scores for
            // the whole of it.
            contest(point, at[point.PointId], seconds);
            score(war, point, at[point.PointId], seconds);
        }
    }
}

LegionWarMapInfo warMap(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    auto at = crowds(role, warFighters(role));
    LegionWarMapInfo map;
    for (const int force : {kRedForce, kBlueForce}) map.ForceScoreList.push_back(forceScore(war, at, force));
    for (const LegionWar::Point& point : war.Points)
        map.PointBaseList.push_back(pointBaseInfo(point, at[point.PointId]));
    // The hook runs last, so that its handlers find scores and points filled in.
    OnWarMap::run(role, map);
    return map;
}

std::optional<WarPointTips> warPointTips(const Role& role, int pointId) {
    const auto& points = kLegionWar.of(role).Points;
    const auto point = std::ranges::find(points, pointId, &LegionWar::Point::PointId);
    if (point == points.end()) return std::nullopt;
    Crowd crowd;
    // Counts only this one point, which spares sorting everybody into crowds as warMap does.
    for (const WarFighter& fighter : fightersAt(role, pointId)) crowd.add(fighter);
    const auto& paces = m_kLegionWarBasetable;
    WarPointTips tips{.PointBaseInfo = pointBaseInfo(*point, crowd)};
    tips.PointStateInfo = WarPointTips::Paces{
        .PointState = stateOf(crowd.size()),
        .OccupySpeed = designOf(*point).occupySpeed * crowdFactor(paces.occupySpeed, crowd.size()),
        .ScoreSpeed = scoreSpeed(*point, crowd),
        .ResGainSpeed = crowdFactor(paces.resGainSpeed, crowd.size())};
    return tips;
}

LegionWarPointDetail warPointDetail(const Role& role) {
    const LegionWar& war = kLegionWar.of(role);
    const std::vector<WarFighter> fighters = fightersAt(role, war.Self.ToPoint);
    // A player who is at no known point gets empty tips instead of a refusal.
    LegionWarPointDetail detail{
        .PointTipsInfo = warPointTips(role, war.Self.ToPoint).value_or(WarPointTips()),
        .FightingList = duelsAmong(role, fighters)};
    // Only the player's protection is known here, so all others are told 0.
    for (const WarFighter& fighter : fighters)
        detail.PointPlayerList.push_back(shown(fighter, fighter.game == &role.game ? war.ProtectTm : 0));
    OnWarPointDetail::run(role, detail);
    return detail;
}

Value withWarDetails(const Role& role, Value answer) {
    return answer.set("LegionWarDetail", toValue(warDetail(role)))
        .set("LegionWarPointDetail", toValue(warPointDetail(role)));
}
