/*
 * Draws three bars with numbers for one hero, each computed afresh from the time elapsed, so grow
 * can be called with any moment.
 */
#include "gamelogic/result/qyDamageStatItem.h"

#include "base/text/AmountText.h"

namespace {

using Fighter = BattleStatistics::Fighter;

constexpr double kLongestSeconds = 1.3;
constexpr double kFull = 99;
constexpr std::pair<std::string_view, double Fighter::*> kBars[] = {
    {"damage", &Fighter::Damage}, {"behit", &Fighter::Behit}, {"cure", &Fighter::Cure}};

}  // namespace

qyDamageStatItem::qyDamageStatItem(Parts& cell, const Fighter& fighter, const Fighter& most) {
    for (const auto& [name, amount] : kBars) {
        // Negative amounts count as 0, and a scale of at least 1 keeps the division in grow valid
        // when nobody has any of a kind.
        bars_.push_back({&cell.part<Progress>(fmt::format("{}.bar", name)),
                         &cell.part<DigitLabel>(fmt::format("{}.number", name)),
                         std::max(fighter.*amount, 0.0), std::max(most.*amount, 1.0)});
    }
    grow(0);
}

void qyDamageStatItem::grow(double seconds) {
    for (const Bar& each : bars_) {
        // With a scale of 1300 the number rises by 1000 a second, so a value of 650 is reached
        // after 0.65 seconds and then stays, with the bar at 50 percent.
        const double drawn = std::ceil(std::min(each.scale * seconds / kLongestSeconds, each.value));
        each.number->setText(amountText(std::round(drawn)));
        each.bar->setPercent(std::min(drawn / each.scale * 100, kFull));
    }
}
