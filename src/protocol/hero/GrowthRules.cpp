#include "protocol/hero/GrowthRules.h"

#include "tables/bag/qyEquipUpgradeTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroAwakeUpgradeTable.h"
#include "tables/hero/qyHeroMainAttrUpgradeTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroStarUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

const std::vector<Award>& awakeMaterials(int heroId, int star) {
    return g_HeroAwakeUpgradeTable.getOrEmpty(g_HeroTable.getOrEmpty(heroId).awakeId, star).item;
}

Award material(const qyItemRecord* item, int count) {
    return {ECommonAwardType::Item, item ? item->id : 0, count};
}

}  // namespace

// --- Costs ------------------------------------------------------------------------------------------------

std::vector<Award> starCosts(const HeroEntry::Base& hero) {
    const double fragments = g_HeroTable.getHeroStarUpNeedFrag(hero.TemplateId, hero.Star + 1);
    std::vector<Award> costs = {
        {ECommonAwardType::Soul, 0, g_HeroStarUpgradeTable.getOrEmpty(hero.Star).gold},
        {ECommonAwardType::HeroFrag, hero.TemplateId, static_cast<int>(std::ceil(fragments))}};
    if (hero.isAwake())
        std::ranges::copy(awakeMaterials(hero.TemplateId, hero.Star + 1), std::back_inserter(costs));
    return costs;
}

std::vector<Award> qualityCosts(const HeroEntry::Base& hero) {
    const auto& step = g_HeroQualityUpgradeTable.getOrEmpty(
        g_HeroTable.getOrEmpty(hero.TemplateId).qualityUpId, hero.Quality);
    std::vector<Award> costs = step.item;
    costs.push_back({ECommonAwardType::Gold, 0, step.gold});
    return costs;
}

std::vector<Award> awakeCosts(const HeroEntry::Base& hero) {
    std::vector<Award> costs;
    for (int star = 1; star <= std::min(hero.Star, g_HeroTable.getOrEmpty(hero.TemplateId).startMax);
         ++star) {
        for (const Award& cost : awakeMaterials(hero.TemplateId, star)) addAward(costs, cost);
    }
    return costs;
}

int pointsOfSkillBook() {
    return std::max(static_cast<int>(g_ItemTable.getOrEmpty(kSkillBook).virtualValue), 1);
}

int skillBooksFor(int lackingPoints) {
    return (std::max(lackingPoints, 0) + pointsOfSkillBook() - 1) / pointsOfSkillBook();
}

EItemQuality upgradeColumnOf(const qyItemRecord& equip) {
    return equip.isEquip(EEquipType::Weapon) || equip.isEquip(EEquipType::Armor) ? EItemQuality::Black
                                                                                 : equip.quality;
}

std::optional<int> equipLevelCost(int templateId, int level) {
    const qyItemRecord* item = g_ItemTable.getRecord(templateId);
    return item ? g_EquipUpgradeTable.getCost(level, upgradeColumnOf(*item)) : std::nullopt;
}

// --- Training ---------------------------------------------------------------------------------------------

int aptitudeOf(const HeroEntry::Base& hero) {
    return g_HeroTable.getHeroRarity(hero.TemplateId) + hero.AwakeLevel;
}

Training::Training(const HeroEntry& hero)
    : hero_(hero),
      stage_(&g_HeroMainAttrUpgradeTable.getOrEmpty(aptitudeOf(hero.HeroBaseInfo),
                                                    std::max(hero.WashInfo.Level, 1))) {}

int Training::capAt(EAttrType attribute, const qyHeroMainAttrUpgradeRecord& stage) const {
    const bool isOwn = attribute == mainAttribute(g_HeroTable.getOrEmpty(hero_.id()).heroType);
    return isOwn ? 2 * stage.max : stage.max;
}

double Training::missing(const AttributeValue& trained) const {
    return std::max(cap(trained.type) - trained.value, 0.0);
}

bool Training::isThrough() const {
    return std::ranges::none_of(hero_.WashInfo.MAttr,
                                [this](const AttributeValue& trained) { return missing(trained) > 0; });
}

int Training::gain(TrainWith means) const {
    const std::vector<int>& range = means == TrainWith::Diamonds ? stage_->diamondRange : stage_->itemRange;
    return range.empty() ? 1 : std::max(range.front(), 1);
}

Award Training::price(TrainWith means) const {
    if (means == TrainWith::Diamonds) return {ECommonAwardType::Diamond, 0, stage_->diamondCost};
    return material(g_ItemTable.getHeroXilianItems(), stage_->itemCost);
}

Award Training::batchPrice(TrainWith means) const {
    double trainings = 0;
    for (const AttributeValue& trained : hero_.WashInfo.MAttr)
        trainings += std::ceil(missing(trained) / gain(means));
    Award all = price(means);
    all.awardCount *= static_cast<int>(trainings);
    return all;
}

Award Training::breakThroughPrice() const { return material(g_ItemTable.getHeroTupoItems(), stage_->cost); }

// --- Equipment and fates ----------------------------------------------------------------------------------

bool canWear(int heroId, int equipTemplateId) {
    return std::ranges::count(g_ItemTable.getOrEmpty(equipTemplateId).heroTypeList,
                              g_HeroTable.getOrEmpty(heroId).heroType) > 0;
}

bool wears(const HeroEntry& hero, int equipTemplateId) {
    return std::ranges::any_of(hero.EquipList, [=](const HeroEntry::Worn& worn) {
        return worn.Equip.TemplateId == equipTemplateId;
    });
}

bool canExchange(const HeroEntry& one, const HeroEntry& other, EEquipType slot) {
    const HeroEntry::Worn* ofOne = one.wornAt(slot);
    const HeroEntry::Worn* ofOther = other.wornAt(slot);
    return (ofOne || ofOther) && (!ofOne || canWear(other.id(), ofOne->Equip.TemplateId)) &&
           (!ofOther || canWear(one.id(), ofOther->Equip.TemplateId));
}

bool isFateMet(const qyFateRecord& fate, const GameData& game) {
    if (fate.fateType == EFateType::Hero) {
        return std::ranges::all_of(
            fate.fateCondition, [&](int id) { return game.HeroList.find(id) || !g_HeroTable.getRecord(id); });
    }
    const HeroEntry* hero = game.HeroList.find(fate.templateId);
    return hero && std::ranges::any_of(fate.fateCondition, [&](int piece) { return wears(*hero, piece); });
}

int chosenFate(const HeroEntry& hero, EFateType kind) {
    const auto found = std::ranges::find(hero.FateEquipList, kind, &HeroEntry::Fate::EquipType);
    return found == hero.FateEquipList.end() ? 0 : found->FateId;
}

std::vector<const qyFateRecord*> fatesOf(const HeroEntry& hero) {
    std::vector<const qyFateRecord*> fates;
    for (const HeroEntry::Fate& chosen : hero.FateEquipList) {
        if (const qyFateRecord* fate = g_FateTable.getRecord(chosen.FateId)) fates.push_back(fate);
    }
    std::ranges::copy(g_FateTable.getHeroFateRecord(hero.id(), EFateType::Hero), std::back_inserter(fates));
    return fates;
}
