/*
 * Finds out which formation each side of the running battle stands in and shows it on the battle
 * screen. The units' places are matched against the known shapes, and the shape's techId together
 * with the side's level selects the texts and pictures. Banners and icons are worked out afresh
 * from the battle on each call, so a new wave needs another refreshFormationIcons.
 */
#include "gamelogic/combat/formationBanners.h"

#include "base/text/AmountText.h"
#include "battle/Battle.h"
#include "gamebase/widget/heldTip.h"
#include "gamebase/window/Parts.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/LineUpFacts.h"
#include "gamelogic/formation/qyFormationBubble.h"
#include "tables/formation/FormationSlots.h"

namespace {

const char* bannerOf(ForceType side) { return side == ForceType::Left ? "nodeLeftShape" : "nodeRightShape"; }

/// 0 for units that stand in none.
int formationOf(const HeroList& heros) {
    // Compares place by place, so number and order both count: a shape with slots 1, 2, 4 fits
    // units listed at 1, 2, 4, but neither 2, 1, 4 nor 1, 2 alone.
    const auto found = std::ranges::find_if(FormationSlots, [&](const FormationShape& shape) {
        return std::ranges::equal(shape.slots, heros, {}, {}, &qyHero::getFormationIndex);
    });
    return found == FormationSlots.end() ? 0 : found->techId;
}

/// Only players study formations.
bool isPlayer(ForceType side) { return side == ForceType::Left || g_CombatSystem->isPvPCombatType(); }

void showTip(Parts& screen, ForceType side, const FormationDesc& formation, int level) {
    screen.setText("formationTip.lbName", formation.name);
    screen.setText("formationTip.lbLevel", levelText(level));
    screen.setText("formationTip.lbFirst", formation.bonus1);
    screen.setText("formationTip.lbSecond", formation.bonus2);
    Node& tip = screen.part("formationTip");
    // Both sides share one tip, which moves to the side whose icon is held.
    tip.setPosition(screen.part(side == ForceType::Left ? "leftTipPlace" : "rightTipPlace").position());
    tip.setVisible(true);
}

void refreshIcon(Parts& screen, ForceType side) {
    const qyCombatPlayer& player = g_CombatSystem->battle()->getCombatPlayer(side);
    const int techId = formationOf(player.getHeros());
    const int level = player.getFormationLevel();
    const auto formation = getFormationDesc(techId, level);
    auto& icon = screen.part<Button>(side == ForceType::Left ? "btnMyFormation" : "btnEnemyFormation");
    icon.setVisible(formation && level > 0 && isPlayer(side));
    // The handlers below dereference formation, so they may only be set once it is known to exist.
    // They copy it with side and level, but hold screen by reference.
    if (!icon.isVisible()) return;
    icon.setPicture(smallFormationIcon(techId));
    showWhileHeld(
        icon, [=, &screen] { showTip(screen, side, *formation, level); },
        [&screen] { screen.setShown("formationTip", false); });
}

bool showBanner(Parts& screen, ForceType side) {
    const qyCombatPlayer& player = g_CombatSystem->battle()->getCombatPlayer(side);
    const int techId = formationOf(player.getHeros());
    // Units that aren't a player's have no level to go by. With 1 their banner can still show,
    // though without bonuses.
    const int level = isPlayer(side) ? player.getFormationLevel() : 1;

    Parts banner(screen.part(bannerOf(side)));
    if (!formationAnimShow(banner.part<Sprite>("spBanner"), banner.part<Label>("lbBanner"), techId, level))
        return false;
    banner.root().setVisible(true);
    // Takes away the bubble of an earlier fight, also when no new one follows.
    banner.part("bonuses").removeAllChildren();
    if (isPlayer(side)) addNew<qyFormationBubble>(banner.part("bonuses"))->showFormationType(techId, level);
    return true;
}

}  // namespace

void refreshFormationIcons(Parts& screen) {
    for (const ForceType side : {ForceType::Left, ForceType::Right}) refreshIcon(screen, side);
}

void hideFormationEffect(Parts& screen) {
    for (const ForceType side : {ForceType::Left, ForceType::Right}) screen.setShown(bannerOf(side), false);
}

bool showFormationEffect(Parts& screen) {
    const bool left = showBanner(screen, ForceType::Left);
    // The right banner has to be called before the test of left: the other way round, a shown left
    // banner would cut the call off.
    return showBanner(screen, ForceType::Right) || left;
}
