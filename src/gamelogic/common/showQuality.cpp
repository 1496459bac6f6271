/*
 * Shows quality in two ways: as the colour of a hero's name, and as a number of visible marks.
 */
#include "gamelogic/common/showQuality.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroQualityTable.h"

void setHeroName(const HeroEntry::Base& hero, Label& label) {
    label.setText(getHeroName(hero));
    label.setColor(qyColor::getItemColor(g_HeroQualityTable.exchangeHeroQuality(hero.Quality).colour));
}

void RefreshEquipQuality(Node& marks, const qyItemRecord* item) {
    const int quality = item ? static_cast<int>(item->quality) : 0;
    // Quality 3 shows the tags 1 to 3 and hides those from 4 up. Children whose tag is 0 or less
    // are no marks and stay as they are.
    for (const NodePtr& mark : marks.children()) {
        if (mark->tag() > 0) mark->setVisible(mark->tag() <= quality);
    }
}
