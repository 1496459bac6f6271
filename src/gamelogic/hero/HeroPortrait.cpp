/*
 * Draws one hero into a portrait template, taking everything from the entry it is handed, so a
 * caller may pass an altered copy to show a state the hero isn't in.
 */
#include "gamelogic/hero/HeroPortrait.h"

#include "gamebase/widget/StarRow.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/OwnedHero.h"
#include "protocol/hero/Training.h"

void showPortrait(Node& portrait, const HeroEntry::Base& hero) {
    Parts parts(portrait);
    parts.setPicture("spriteRarity", rarityPicture(aptitudeOf(hero)));
    setHeroName(hero, parts.part<Label>("lbName"));
    parts.part<StarRow>("nodeHeroStar").show(hero.Star, hero.isAwake());
    parts.part<Pedestal>("figure").show(hero.TemplateId, hero.isAwake());
}
