/*
 * Puts each fighter into an item icon; with hidden levels the icon gets no tip and shows "==" as
 * its level.
 */
#include "gamelogic/common/showLineUp.h"

#include "gamelogic/common/qyItem.h"

void showLineUp(Parts& parts, const std::vector<BattleInfo::HeroBase>& heroes, bool hidesLevels) {
    parts.fillPlaces<qyItem>("hero.", heroes, [hidesLevels](qyItem& icon, const HeroEntry::Base& hero) {
        icon.refreshHero(hero);
        icon.setNeedTip(!hidesLevels);  // which tells the level
        if (hidesLevels) icon.setItemLevel("==");
    });
}
