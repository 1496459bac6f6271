/*
 * Fills a hero's card from two sources: the entry gives level, star, quality and awakening, and
 * the hero table gives rarity, type and country. The refresh by template id builds such an entry
 * from the table and passes it on, so both ways draw alike. Layouts can create the card by its tag
 * and fill it with a sample hero.
 */
#include "gamelogic/common/qyHeroCard.h"

#include "base/text/AmountText.h"
#include "engine/layout/Controls.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/StarRow.h"
#include "gamelogic/common/showQuality.h"
#include "platform/Log.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

const engine::layout::AddControl kRegistered(
    "herocard", [](const engine::layout::Attributes& attributes, Size size) -> engine::layout::Made {
        // Without a width in the layout the card takes its full one.
        auto card = make<qyHeroCard>(size.width > 0 ? size.width : qyHeroCard::kFullSize.width);
        if (const std::string sample = sampleOf(attributes); !sample.empty())
            card->refresh(std::atoi(sample.c_str()));
        return {card};
    });

}  // namespace

qyHeroCard::qyHeroCard(float width) : Widget("common/hero_card", "heroCard", width) {
    setCascadesOpacity(true, true);
}

void qyHeroCard::refresh(const HeroEntry::Base& hero) {
    const auto* record = g_HeroTable.getRecord(hero.TemplateId);
    // Leaves before anything is drawn, so the card is never half changed.
    if (!record) return platform::logWarning("There is no hero {} for a card", hero.TemplateId);
    const int colour = g_HeroQualityTable.exchangeHeroQuality(hero.Quality).colour;
    // Each level of awakening moves the picture one rarity up: rarity 3 with AwakeLevel 1 shows
    // number 4.
    const int rarity = static_cast<int>(record->rarity) + hero.AwakeLevel;
    setPicture("spritePortrait", fmt::format("image/icon/herohandbook/{}.jpg", hero.TemplateId));
    setPicture("spriteFrame", fmt::format("image/frame/frame_herohandbook{}.png", colour));
    setPicture("spriteRarity", fmt::format("image/herodetail/herodetail_rarity{}.png", rarity));
    setPicture("spriteType", qyIconHelper::getHeroTypeIconPath(record->heroType));
    setPicture("spriteCountry", qyIconHelper::getHeroCountryBgAndText(record->country).tagIcon);
    part<StarRow>("nodeStar").show(hero.Star, hero.isAwake());
    setText("lbHeroLevel", hero.Level > 0 ? levelText(hero.Level) : "");
    setHeroName(hero, part<Label>("lbHeroName"));
    setBadge("");
}

void qyHeroCard::refresh(int templateId) {
    const auto& record = g_HeroTable.getOrEmpty(templateId);
    // Level 0 leaves the level label empty. An unknown id comes through as an empty record and is
    // turned away by the other refresh.
    refresh({.TemplateId = templateId, .Level = 0, .Quality = record.quality, .Star = record.star});
}
