#include "battle/Battle.h"

// How long a missile flies. It is the rules' business: hits land in the order of their arrival.

namespace {

constexpr double kPointsPerSecond = 1200;
constexpr double kLongestFlight = 0.6;

/// These fly faster than others.
double lineFlight(int flyEffectId, double distance) {
    const double usual = std::min(distance / kPointsPerSecond, kLongestFlight);
    switch (flyEffectId) {
        case 20070011:
        case 30070011:
            return std::min(distance / 1500, 0.25);
        case 20020011:
            return std::min(usual * 0.85, 0.25);
        default:
            return usual;
    }
}

/// Thrown at 40 to 45 degrees; 0 where no such throw arrives.
double arcFlight(CombatPos from, CombatPos to, int degrees) {
    // Written out, since a library's tangent may differ between machines.
    constexpr std::array<double, 6> kTangents{0.838497, 0.86865, 0.899731, 0.931804, 0.964937, 0.999204};
    constexpr double kPointsPerUnit = 300;
    const double dx = std::abs(to.x - from.x) / kPointsPerUnit;
    const double dy = (to.y - from.y) / kPointsPerUnit;
    const double rise = dx * kTangents[static_cast<std::size_t>(degrees - 40)] - dy;
    return dx > 0 && rise > 0 ? std::sqrt(rise * 2 / 9.8) - 0.003 : 0;
}

}  // namespace

BattleTime Battle::missileFlight(const qyBaseSkill& skill, CombatPos from, CombatPos to) {
    double seconds = 0;
    if (skill.missilePathType == EPathType::Bezier) seconds = arcFlight(from, to, dice.random(40, 45));
    if (seconds <= 0) {
        const double dx = to.x - from.x;
        const double dy = to.y - from.y;
        seconds = lineFlight(skill.skillRecord->flyEffectId, std::sqrt(dx * dx + dy * dy));
    }
    return fromSeconds(seconds);
}
