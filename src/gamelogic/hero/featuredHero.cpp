/*
 * Presents a hero from its design record alone, so that it works for one the player doesn't own,
 * and adds the player's fragment count.
 */
#include "gamelogic/hero/featuredHero.h"

#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/showQuality.h"
#include "platform/Log.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

void showFeaturedHero(Parts place, int id) {
    // Leaves the place as it is, and so does an unknown id: nothing is cleared, and an earlier
    // hero would stay visible.
    if (id == 0) return;
    const qyHeroRecord* hero = g_HeroTable.getRecord(id);
    if (!hero) return platform::logWarning("error hero template id: {}", id);

    place.part<Pedestal>("figure").show(id);
    setHeroName({.TemplateId = id, .Quality = hero->quality}, place.part<Label>("lbHeroName"));
    place.setPicture("spType", qyIconHelper::getHeroTypeIconPath(hero->heroType));
    place.setPicture("spRarity",
                     fmt::format("image/herodetail/herodetail_rarity{}.png", static_cast<int>(hero->rarity)));
    const qyHeroFragHandler& fragments = *g_Self->kHeroFragHandler;
    // A hero that needs no fragments leaves the digits untouched, so no count "of 0" appears.
    if (const double needed = fragments.getHeroComposeNeeds(id).needFrag; needed > 0)
        place.setDigits("dgFragments", fmt::format("{}/{}", fragments.getHeroFragCount(id), needed));
}
