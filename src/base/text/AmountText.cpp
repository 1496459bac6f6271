/*
 * Turns numbers into the short texts that players read, with the wording taken from the string
 * table.
 */
#include "base/text/AmountText.h"

#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"

namespace {

struct Unit {
    double worth;
    int text;
};

/// The first digits of a number, as many as tell its size.
double shortened(double number) {
    // The step leaves four digits below 10000: 12.3456 has step 0.01 and becomes 12.34. The small
    // addition keeps a quotient just under a whole number from losing a step.
    const double step = number < 10 ? 0.001 : number < 100 ? 0.01 : number < 1000 ? 0.1 : 1;
    return std::round(std::floor(number / step + 1e-6) * step * 1000) / 1000;
}

}  // namespace

std::string amountText(double amount) {
    constexpr Unit kUnits[] = {{1e8, 18091}, {1e4, 18090}};
    constexpr double kShortest = 1e5;
    const double size = std::abs(amount);
    if (size < kShortest) return numberText(amount);
    // The comparison serves as index: 1, the smaller unit, below 1e8.
    const Unit& unit = kUnits[size < kUnits[0].worth];
    return (amount < 0 ? "-" : "") + formatText(unit.text, numberText(shortened(size / unit.worth)));
}

std::string percentLeftText(double percent) {
    // Rounds up to hundredths, so 0.001 reads 0.01%; the subtraction keeps 75 from becoming 75.01.
    return numberText(std::round(std::ceil(percent * 100 - 1e-6)) / 100) + "%";
}

std::string levelText(int level) { return formatText(10725, level); }
std::string secretLevelText() { return getStringTable(18092); }
std::string rankText(int rank) { return formatText(10733, rank); }
