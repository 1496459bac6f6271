/*
 * Fills a poster from a hero's design record and, separately, animates a card into view; the two
 * share no state, so either can be used alone.
 */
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

void popIn(Node& card, std::function<void()> then) {
    using engine::scaleTo;
    // A repeated call starts over, instead of two sequences scaling the same node at once.
    card.stopActions();
    card.setScale(0.1F);
    // Swings from 0.1 over 1.2, 0.8 and 1.1 to 1 within 0.8 in all, and only then calls back. The
    // card ends at scale 1 whatever its scale was before.
    card.run(engine::sequence(scaleTo(0.3, 1.2F), scaleTo(0.1, 0.8F), scaleTo(0.3, 1.1F), scaleTo(0.1, 1),
                              engine::call([then] {
                                  if (then) then();
                              })));
}
