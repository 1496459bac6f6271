#include "gamelogic/common/showQuality.h"

#include "gamebase/ui/qyColor.h"
#include "gamecore/player/qyHeroHandler.h"
#include "gamecore/table/qyHeroQualityTable.h"
#include "gamecore/table/qyItemTable.h"

void setHeroName(const HeroEntry::Base& hero, Label& label) {
    label.setText(getHeroName(hero));
    label.setColor(qyColor::getItemColor(g_HeroQualityTable.exchangeHeroQuality(hero.Quality).colour));
}

void RefreshEquipQuality(Node& marks, const qyItemRecord* item) {
    const int quality = item ? static_cast<int>(item->quality) : 0;
    for (const NodePtr& mark : marks.children()) {
        if (mark->tag() > 0) mark->setVisible(mark->tag() <= quality);
    }
}
