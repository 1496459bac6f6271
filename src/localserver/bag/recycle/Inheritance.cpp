#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/bag/Equipment.h"
#include "localserver/hero/Heroes.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Training.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroTable.h"

// Giver and taker exchange what they have grown, so that nothing is lost and nothing doubled.

namespace {

/// The gold that has gone into a piece's levels.
double worthOfLevels(const EquipEntry& piece) {
    double gold = 0;
    for (int level = 1; level < piece.Level; ++level)
        gold += equipLevelCost(piece.TemplateId, level).value_or(0);
    return gold;
}

/// Levels cost less on some pieces than on others: what passes on is their gold. Answers what is left of it.
double raiseFor(EquipEntry& piece, double gold, int highest) {
    for (piece.Level = 1; piece.Level < highest; ++piece.Level) {
        const auto cost = equipLevelCost(piece.TemplateId, piece.Level);
        if (!cost || *cost > gold) break;
        gold -= *cost;
    }
    return gold;
}

/// What finds no room in the other piece comes back as the smallest stones.
void returnRefining(Role& role, double exp) {
    const auto stones = g_ItemTable.getEquipLevelUpItems();
    if (stones.empty()) return;
    const auto* smallest = std::ranges::min(stones, {}, &qyItemRecord::virtualValue);
    const Award left{ECommonAwardType::Item, smallest->id, static_cast<int>(exp / smallest->virtualValue)};
    if (left.awardCount > 0) giveAwards(role, {left});
}

std::optional<EErrorCode> payForInheritance(Role& role) {
    if (role.level() < inheritanceLevel()) return EErrorCode::LevelLocked;
    return payCosts(role, {{ECommonAwardType::Diamond, 0, inheritanceCost(role.game.BaseInfo.VipLevel)}});
}

/// What one has trained of its own main attribute becomes the other's own.
void exchangeTraining(HeroEntry& one, HeroEntry& other) {
    const auto ownOf = [](const HeroEntry& hero) {
        return mainAttribute(g_HeroTable.getOrEmpty(hero.id()).heroType);
    };
    std::swap(one.WashInfo, other.WashInfo);
    for (HeroEntry* hero : {&one, &other}) {
        auto& trained = hero->WashInfo.MAttr;
        const auto first = std::ranges::find(trained, ownOf(one), &AttributeValue::type);
        const auto second = std::ranges::find(trained, ownOf(other), &AttributeValue::type);
        if (first != trained.end() && second != trained.end()) std::swap(first->value, second->value);
    }
}

/// Of the skills that are open to both.
void exchangeSkills(HeroEntry& one, HeroEntry& other) {
    for (std::size_t place = 0; place < std::min(one.SkillList.size(), other.SkillList.size()); ++place) {
        int &first = one.SkillList[place].Level, &second = other.SkillList[place].Level;
        if (first > 0 && second > 0) std::swap(first, second);
    }
}

Reply passOnHero(const Request& request) {
    HeroEntry* giver = ownedHero(request.role, request.body["SrcHero"].integer());
    HeroEntry* taker = ownedHero(request.role, request.body["DstHero"].integer());
    if (!giver || !taker) return EErrorCode::NotOwned;
    if (giver == taker || aptitudeOf(giver->HeroBaseInfo) != aptitudeOf(taker->HeroBaseInfo))
        return EErrorCode::IllegalRequest;
    if (const auto lack = payForInheritance(request.role)) return *lack;
    std::swap(giver->HeroBaseInfo.Level, taker->HeroBaseInfo.Level);
    std::swap(giver->HeroBaseInfo.Exp, taker->HeroBaseInfo.Exp);
    exchangeTraining(*giver, *taker);
    exchangeSkills(*giver, *taker);
    return Value::record();
}

Reply passOnEquipment(const Request& request) {
    EquipEntry* giver = pieceAt(request.role, readAs<EquipSlot>(request.body["SrcSlot"]));
    EquipEntry* taker = pieceAt(request.role, readAs<EquipSlot>(request.body["DstSlot"]));
    if (!giver || !taker) return EErrorCode::NotOwned;
    if (giver == taker ||
        g_FateTable.isFateEquip(giver->TemplateId) != g_FateTable.isFateEquip(taker->TemplateId))
        return EErrorCode::IllegalRequest;
    if (const auto lack = payForInheritance(request.role)) return *lack;
    const auto growthOf = [](EquipEntry* piece) {
        return std::tie(piece->Star, piece->SLucky, piece->GemList, piece->AttrInfo);
    };
    auto given = growthOf(giver), taken = growthOf(taker);
    given.swap(taken);
    const double refining = refiningWorth(*giver), othersRefining = refiningWorth(*taker);
    const double gold = worthOfLevels(*giver), other = worthOfLevels(*taker);
    const int highest = std::max({request.role.level(), giver->Level, taker->Level});
    const double left = raiseFor(*taker, gold, highest) + raiseFor(*giver, other, highest);
    request.role.earn(ECommonAwardType::Gold, left);
    returnRefining(request.role, refineAnew(*taker, refining) + refineAnew(*giver, othersRefining));
    recount(*giver);
    recount(*taker);
    return Value::record();
}

const RegisterServices<EFuncType::Smelt> services{
    {MSG_ID::WS_Hero_Chuangong_Req, passOnHero},
    {MSG_ID::WS_Equip_Chuangong_Req, passOnEquipment},
};

}  // namespace
