#include "gamelogic/combat/formationBanners.h"

#include "battle/Battle.h"
#include "gamebase/window/Parts.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/formation/qyFormationBubble.h"
#include "tables/formation/FormationSlots.h"

namespace {

const char* bannerOf(ForceType side) { return side == ForceType::Left ? "nodeLeftShape" : "nodeRightShape"; }

/// 0 for units that stand in none.
int formationOf(const HeroList& heros) {
    const auto found = std::ranges::find_if(FormationSlots, [&](const FormationShape& shape) {
        return std::ranges::equal(shape.slots, heros, {}, {}, &qyHero::getFormationIndex);
    });
    return found == FormationSlots.end() ? 0 : found->techId;
}

bool showBanner(Parts& screen, ForceType side) {
    const qyCombatPlayer& player = g_CombatSystem->battle()->getCombatPlayer(side);
    // Only players study formations.
    const bool isPlayer = side == ForceType::Left || g_CombatSystem->isPvPCombatType();
    const int techId = formationOf(player.getHeros());
    const int level = isPlayer ? player.getFormationLevel() : 1;

    Parts banner(screen.part(bannerOf(side)).shared_from_this(), "combat/combat");
    if (!formationAnimShow(banner.part<Sprite>("spBanner"), banner.part<Label>("lbBanner"), techId, level))
        return false;
    banner.root().setVisible(true);
    banner.part("bonuses").removeAllChildren();
    if (isPlayer) addNew<qyFormationBubble>(banner.part("bonuses"))->showFormationType(techId, level);
    return true;
}

}  // namespace

void hideFormationEffect(Parts& screen) {
    for (const ForceType side : {ForceType::Left, ForceType::Right}) screen.setShown(bannerOf(side), false);
}

bool showFormationEffect(Parts& screen) {
    const bool left = showBanner(screen, ForceType::Left);
    return showBanner(screen, ForceType::Right) || left;
}
