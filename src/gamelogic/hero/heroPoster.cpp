#include "gamelogic/hero/heroPoster.h"

#include "gamebase/ui/qyColor.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"

void showHeroPoster(Parts& poster, const qyHeroRecord& hero) {
    poster.setPicture("spCard", qyIconHelper::getHeroCardIconPath(hero.avatarId));
    poster.setPicture("spRarity",
                      fmt::format("image/herodetail/herodetail_rarity{}.png", static_cast<int>(hero.rarity)));
    poster.setPicture("spType", qyIconHelper::getHeroTypeIconPath(hero.heroType));
    poster.setPicture("spCountry", qyIconHelper::getHeroCountryBgAndText(hero.country).tagIcon);
    poster.setText("lbHeroName", hero.name.text);
    poster.part<Label>("lbHeroName").setColor(qyColor::getHeroNameColor(hero.quality));
}
