/*
 * Gathers line-ups for the formation screens, from the player's own formation, a lone boss or
 * another player's records, and finds a mode by its type. otherPlayer and nowhere take a
 * Challenge, so a mode's row can name them directly.
 */
#include "gamelogic/formation/EmbattleModes.h"

#include "battle/qyCombatGrid.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/hero/qyHeroTable.h"

LineUp ownLineUp(int slots) {
    LineUp lineUp;
    for (int slot = 1; slot <= slots; ++slot) {
        const int templateId = g_Self->kFormation->at(slot);
        const HeroEntry* owned = g_Self->kHeroHandler->getHeroByTemplateId(templateId);
        // Empty slots are left out. A hero that the handler doesn't have still takes its place,
        // but counts as not awakened.
        if (templateId > 0) lineUp.push_back({slot, templateId, owned && owned->HeroBaseInfo.isAwake()});
    }
    return lineUp;
}

const EmbattleMode& embattleMode(EEmbattleType type) {
    // The type must be registered, as the result of the search is used unchecked. The list holds
    // pointers, hence the second dereference.
    return **std::ranges::find(EmbattleModes::all(), type, &EmbattleMode::type);
}

LineUp alone(int boss) {
    constexpr int kMiddleSlot = 5;
    return {{kMiddleSlot, boss}};
}

/// Their records also list supporters and heroes that this client doesn't know.
LineUp otherPlayer(const Challenge& challenge) {
    LineUp lineUp;
    for (const BattleInfo::HeroBase& hero : challenge.opponent.HeroList) {
        const Standing standing{hero.Index, hero.TemplateId, hero.isAwake()};
        if (isFormationSlot(standing.slot) && g_HeroTable.getRecord(standing.templateId))
            lineUp.push_back(standing);
        // Records skipped above don't count towards the limit, so later ones can still fill the
        // places.
        if (lineUp.size() == qyFormation::kFighters) break;
    }
    return lineUp;
}

void nowhere(const Challenge&) {}
