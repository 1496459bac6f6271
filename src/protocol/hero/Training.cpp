/*
 * Works out caps, gains and prices of a hero's training from one row of
 * g_HeroMainAttrUpgradeTable, which the constructor picks by aptitude and training level. The hero
 * is held by reference and must outlive the Training. The row is not looked up again, so a change
 * of aptitude or training level calls for a new object.
 */
#include "protocol/hero/Training.h"

#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"

// Without an item the award has id 0 but keeps its count.
static Award material(const qyItemRecord* item, int count) {
    return {ECommonAwardType::Item, item ? item->id : 0, count};
}

int aptitudeOf(const HeroEntry::Base& hero) {
    return g_HeroTable.getHeroRarity(hero.TemplateId) + hero.AwakeLevel;
}

bool takesPartners(const HeroEntry::Base& hero) {
    return aptitudeOf(hero) != static_cast<int>(ERarityType::B);
}

// A training level of 0 reads the row of level 1.
Training::Training(const HeroEntry& hero)
    : hero_(hero),
      stage_(&g_HeroMainAttrUpgradeTable.getOrEmpty(aptitudeOf(hero.HeroBaseInfo),
                                                    std::max(hero.WashInfo.Level, 1))) {}

// The main attribute of the hero's type may rise twice as far: with a max of 100 its cap is 200,
// and 100 for the others.
int Training::capAt(EAttrType attribute, const qyHeroMainAttrUpgradeRecord& stage) const {
    const bool isOwn = attribute == mainAttribute(g_HeroTable.getOrEmpty(hero_.id()).heroType);
    return isOwn ? 2 * stage.max : stage.max;
}

// An attribute beyond its cap lacks 0, so it can't offset what another lacks in batchPrice.
double Training::missing(const AttributeValue& trained) const {
    return std::max(cap(trained.type) - trained.value, 0.0);
}

// Also true while MAttr is empty.
bool Training::isThrough() const {
    return std::ranges::none_of(hero_.WashInfo.MAttr,
                                [this](const AttributeValue& trained) { return missing(trained) > 0; });
}

// Takes the first number of the range and at least 1, because batchPrice divides by it.
int Training::gain(TrainWith means) const {
    const std::vector<int>& range = means == TrainWith::Diamonds ? stage_->diamondRange : stage_->itemRange;
    return range.empty() ? 1 : std::max(range.front(), 1);
}

Award Training::price(TrainWith means) const {
    if (means == TrainWith::Diamonds) return {ECommonAwardType::Diamond, 0, stage_->diamondCost};
    return material(g_ItemTable.getHeroXilianItems(), stage_->itemCost);
}

// Rounds up for each attribute, since one training raises only one. At a gain of 10, lacking 25
// and 3 takes 3 + 1 = 4 trainings, though 28 together would fit into 3.
Award Training::batchPrice(TrainWith means) const {
    double trainings = 0;
    for (const AttributeValue& trained : hero_.WashInfo.MAttr)
        trainings += std::ceil(missing(trained) / gain(means));
    Award all = price(means);
    all.awardCount *= static_cast<int>(trainings);
    return all;
}

Award Training::breakThroughPrice() const { return material(g_ItemTable.getHeroTupoItems(), stage_->cost); }
