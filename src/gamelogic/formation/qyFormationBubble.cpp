/*
 * Plays the two effects that announce a shape: a stamped emblem with the formation's name, and
 * bonus numbers that rise and fade. Both are fire and forget: they queue engine actions with
 * delays and return at once, and a new call first clears what the last one left running.
 * showFormationType decides on the number of pieces and the timing, showInPieces splits a bonus,
 * and showTextAndNumBubble makes one label that removes itself.
 */
#include "gamelogic/formation/qyFormationBubble.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "gamebase/ui/qyColor.h"
#include "platform/Log.h"
#include "tables/tech/qyTechTable.h"

using namespace engine;

namespace {

constexpr double kLargeBonus = 40;
constexpr double kFirstDelay = 0.25;
constexpr double kBetweenBonuses = 0.5;
constexpr double kBetweenPieces = 0.3;

/// Formations raise only the six rates, from the critical hit to the block.
std::string attributeName(int attrType) {
    // The names lie in the string table in the order of the attribute types: type 9 is text 12050,
    // type 11 is 12052 and type 14 is 12055. Other types are logged and get an empty name, so
    // their number still rises.
    constexpr int kFirstRate = 9, kLastRate = 14, kFirstName = 12050;
    if (attrType >= kFirstRate && attrType <= kLastRate)
        return getStringTable(kFirstName + attrType - kFirstRate);
    platform::logWarning("can not find attrType: {}", attrType);
    return "";
}

}  // namespace

bool formationAnimShow(Sprite& emblem, Label& name, int techId, int level) {
    // Without this, the fade-out and hideNode of an earlier run would go on and hide the new
    // emblem too soon.
    emblem.stopActions();
    emblem.setVisible(techId != 0 && level > 0);
    if (!emblem.isVisible()) return false;
    emblem.setPicture(fmt::format("image/icon/formation/formation_{}.png", techId));
    name.setText(g_TechTable.getOrEmpty(techId).name.text);
    emblem.setCascadesOpacity(true);
    // Starts at three times its size and lands within an eighth of a second, wobbles, rests for a
    // second and fades: about 1.5 seconds in all.
    emblem.setScale(3);
    emblem.run(sequence(together(fadeIn(0.125), scaleTo(0.125, 1)), scaleTo(0.1, 1.05F), scaleTo(0.1, 0.95F),
                        scaleTo(0.1, 1), wait(1), together(fadeOut(0.08), scaleTo(0.08, 2)), hideNode()));
    return true;
}

void qyFormationBubble::showFormationType(int techId, int level) {
    removeAllChildren();
    const qyTechRecord* tech = g_TechTable.getRecord(techId);
    if (!tech || level < 1) return;
    const auto amount = [level](const qyTechRecord::Bonus& bonus) {
        return bonus.attrType > 0 ? bonus.at(level) : 0;
    };
    // A first bonus above kLargeBonus comes in four pieces, a smaller one in two, and a second
    // bonus halves that to keep the crowd down. So 50 alone gives four pieces, 50 with 10 gives
    // two of each, and 30 with 10 gives one of each.
    const int pieces =
        (amount(tech->bonuses[0]) > kLargeBonus ? 4 : 2) / (amount(tech->bonuses[1]) > 0 ? 2 : 1);
    double delay = kFirstDelay;
    for (const qyTechRecord::Bonus& bonus : tech->bonuses) {
        if (amount(bonus) <= 0) continue;
        showInPieces(attributeName(bonus.attrType), amount(bonus), pieces, delay);
        // Only bonuses that are shown move the delay on. Two bonuses in two pieces each start at
        // 0.25 and 0.55, then 0.75 and 1.05 seconds.
        delay += kBetweenBonuses;
    }
}

void qyFormationBubble::showInPieces(const std::string& attribute, double bonus, int pieces, double delay) {
    double left = bonus;
    for (int piece = 1; piece <= pieces; ++piece, delay += kBetweenPieces) {
        // Each piece but the last strays up to four percent from an even share; the last takes
        // whatever is left, so the sum is exact. For 50 in four pieces the share is 12.5, and
        // three pieces of 13 leave 11.
        const double number =
            piece < pieces ? qyUtil::wholeUp(bonus / pieces * qyUtil::random(96, 104) / 100) : left;
        showTextAndNumBubble(attribute, number, delay);
        left -= number;
    }
}

void qyFormationBubble::showTextAndNumBubble(const std::string& attribute, double number, double delay) {
    auto* bubble = addNew<Label>(*this, fmt::format("{} {:+}", attribute, number), textStyle("heading"));
    bubble->setGradient(LABEL_COLOR_GREEN_TOP, LABEL_COLOR_GREEN_BOTTOM);
    bubble->setOutline(2);
    bubble->setPosition(static_cast<float>(qyUtil::random(-15, 15)), 100);
    // Invisible from the start, since the label already exists while it waits for its turn.
    bubble->setOpacity(0);
    bubble->run(sequence(wait(delay), together(fadeIn(0.125), moveBy(0.6, {0, 70})),
                         together(moveBy(0.25, {0, 20}), fadeOut(0.2)), removeNode()));
}
