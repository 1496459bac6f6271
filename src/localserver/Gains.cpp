/*
 * Turns awards into possessions, experience or currency. giveAwards hands them one by one to give,
 * which chooses by type: pieces are added to a list, equipment is made piece by piece, a hero
 * joins or becomes fragments, and experience may raise levels. What has no case of its own is
 * earned as a currency if it has a place in the wealth, and otherwise only logged.
 */
#include "localserver/Gains.h"

#include "localserver/bag/Equipment.h"
#include "localserver/bag/TimeLimits.h"
#include "localserver/hero/Heroes.h"
#include "localserver/vip/VipGrowth.h"
#include "platform/Log.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Currency.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

/// Of what isn't money, more couldn't be read back.
constexpr int kMost = std::numeric_limits<int>::max() / 2;

template <class Entry>
void addPieces(OwnedList<Entry>& owned, const Award& award) {
    const Entry* held = owned.find(award.awardId);
    // Adds no more than the room left below kMost: with 23 to go, an award of 100 adds 23.
    Role::add(owned, award.awardId, std::min(award.awardCount, kMost - (held ? held->Count : 0)));
}

void giveItem(Role& role, const Award& award) {
    const qyItemRecord* item = g_ItemTable.getRecord(award.awardId);
    // An id without a record is kept in the bag like an ordinary item.
    if (!item || item->type != EItemType::Equip) {
        addPieces(role.game.BagItemList, award);
        return startTimeLimit(role, award.awardId);
    }
    // The award's own quality wins when it is above 0; otherwise the item's applies.
    const auto quality = award.quality > 0 ? static_cast<EItemQuality>(award.quality) : item->quality;
    for (int piece = 0; piece < award.awardCount; ++piece)
        role.game.BagEquipList.put(newEquip(role, *item, quality));
}

/// One that is owned already comes as the fragments of which it would have been composed.
void giveHero(Role& role, int templateId) {
    if (role.game.HeroList.find(templateId)) {
        const int stars = g_HeroTable.getOrEmpty(templateId).star;
        Role::add(role.game.HeroFragList, templateId, g_HeroTable.getHeroStarRate(templateId, stars));
    } else {
        role.game.HeroList.put(newHero(templateId, 1));
    }
}

void give(Role& role, const Award& award) {
    switch (award.awardType) {
        case ECommonAwardType::Item:
            return giveItem(role, award);
        case ECommonAwardType::HeroFrag:
            return addPieces(role.game.HeroFragList, award);
        case ECommonAwardType::EquipFrag:
            return addPieces(role.game.EquipFragList, award);
        case ECommonAwardType::Hero:
            // Only the id is passed on, so one award brings one hero whatever its count.
            return giveHero(role, award.awardId);
        case ECommonAwardType::RoleExp:
            return addRoleExp(role, std::min(award.awardCount, kMost));
        case ECommonAwardType::VipExp:
            return growVip(role, std::min(award.awardCount, kMost));
        default:
            break;
    }
    const Currency* currency = findCurrency(award.awardType);
    if (currency && !currency->wealth.empty()) return role.earn(award.awardType, award.awardCount);
    platform::logWarning("Nobody can be given an award of type {}", static_cast<int>(award.awardType));
}

}  // namespace

void giveAwards(Role& role, const std::vector<Award>& awards) {
    // The order matters: if the same new hero comes twice, the first joins and the second becomes
    // fragments.
    for (const Award& award : awards) give(role, award);
}

Value awardList(const std::vector<Award>& awards) {
    Value list = Value::list();
    for (const Award& award : awards) {
        list.push(
            Value::record({{"Type", award.awardType}, {"Id", award.awardId}, {"Count", award.awardCount}}));
    }
    return list;
}

void addRoleExp(Role& role, int exp) {
    BaseInfo& player = role.game.BaseInfo;
    player.Exp += exp;
    // One gain can bring several levels: with 260 experience and needs of 100 and 150, two levels
    // are gained and 10 is left over.
    for (;;) {
        const int needed = g_PlayerUpgradeTable.getExpNeed(player.Level);
        // At the highest level experience goes on adding up unspent. A need of 0 or less ends the
        // loop too, which could otherwise go round without using anything up.
        if (player.Level >= MAX_ROLE_LEVEL || needed <= 0 || player.Exp < needed) return;
        player.Exp -= needed;
        // The stamina is looked up by the level that is being left, so it must come before the
        // increment.
        role.earn(ECommonAwardType::Tili, g_PlayerUpgradeTable.getLevelAward(player.Level));
        ++player.Level;
    }
}
