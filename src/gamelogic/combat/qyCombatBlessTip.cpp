/*
 * Fills the tip that lists the steps of the country bonus for both sides and lights the one each
 * side has reached. show takes the sides in turn: the template ids of a side's heroes give its
 * step, and showSide writes the rows of that side's column. The heroes come from the combat
 * system, so the tip tells of the battle that is on at the moment of the call.
 */
#include "gamelogic/combat/qyCombatBlessTip.h"

#include "base/text/qyLanguage.h"
#include "battle/qyHero.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamelogic/combat/qyCombatSystem.h"

namespace {

constexpr int kSteps = 4;
constexpr int kTextBeforeFirstStep = 11425, kTextAttack = 12015, kTextHero = 12020;

int stepOf(ForceType side) {
    std::vector<int> heroIds;
    for (const qyHero* hero : g_CombatSystem->getHeros(side)) heroIds.push_back(hero->getTemplateId());
    return qyFormation::getCountryPropertyCombat(heroIds);
}

}  // namespace

void qyCombatBlessTip::show() {
    showSide("own", ForceType::Left);
    showSide("enemy", ForceType::Right);
}

void qyCombatBlessTip::showSide(std::string_view column, ForceType side) {
    const int reached = stepOf(side);
    Parts steps(tip_.part(column));
    for (int step = 1; step <= kSteps; ++step) {
        Parts row(steps.part(fmt::format("line.{}", step)));
        const auto write = [&](std::string_view label, const std::string& text, std::string_view lit) {
            row.setText(label, text);
            // Only the row of the reached step is lit, not those below it. If the side reaches
            // none of steps 1 to 4, all its rows stay gray.
            row.part(label).setColor(styleColor(step == reached ? lit : "gray"));
        };
        const auto bonus = [step](int name) {
            // The share grows by 5 with each step: step 1 gives (1 + 1) * 5 = 10%, step 4 gives
            // 25%.
            return fmt::format("{}+{}%", getStringTable(name), (step + 1) * 5);
        };
        // The step is counted from 1, so the first row takes text 11426 and the last 11429.
        write("lbStep", getStringTable(kTextBeforeFirstStep + step), "white");
        write("lbAttack", bonus(kTextAttack), "green");
        write("lbHero", bonus(kTextHero), "green");
    }
}
