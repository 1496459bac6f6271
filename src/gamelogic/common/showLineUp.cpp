#include "gamelogic/common/showLineUp.h"

#include "gamelogic/common/qyItem.h"

void showLineUp(Parts& parts, const Value& heroes, bool hidesLevels) {
    parts.fillPlaces<qyItem>("hero.", heroes.items(), [hidesLevels](qyItem& icon, const Value& hero) {
        icon.refreshHero(readAs<HeroEntry::Base>(hero));
        if (hidesLevels) icon.setItemLevel("==");
    });
}
