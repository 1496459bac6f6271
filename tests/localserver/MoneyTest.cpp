/*
 * Checks that nothing is gained or lost on the way when money is paid, staked or turned into
 * levels. Purchases and stakes are compared with the counts of the player's deeds, levels with the
 * gold that they cost step by step. The fixture enters as a veteran and can put pieces of a chosen
 * level into the bag.
 */
#include "localserver/Deeds.h"
#include "localserver/bag/Equipment.h"
#include "localserver/vip/Purchase.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum ECommonAwardType;

/// Money and levels have one worth, whatever way they go.
class MoneyTest : public LocalServerTest {
protected:
    MoneyTest() {
        server->game().start = Start::Veteran;
        enter();
    }

    // The level is set before the piece goes into the bag. The slot that comes back names it by
    // its EquipId, in the form in which requests take it.
    Value put(int templateId, int level) {
        const qyItemRecord& item = g_ItemTable.getOrEmpty(templateId);
        EquipEntry piece = newEquip(role(), item, item.quality);
        piece.Level = level;
        role().game.BagEquipList.put(piece);
        return toValue(EquipSlot{EEquipSlotType::Bag, 0, piece.EquipId});
    }
    // Looks the piece up in the role again, as a request may have changed it since.
    int levelOf(const Value& slot) { return pieceAt(role(), readAs<EquipSlot>(slot))->Level; }
};

TEST_F(MoneyTest, EveryPurchaseCountsAsWhatItCostAndRedDiamondsOnlyOnce) {
    for (const qyVipShopRecord& goods : g_VipShopTable.records()) {
        const std::int64_t before = deedsEver(role(), Deed::Recharge);
        deliver(role(), goods);
        // A price counts tenfold: goods for 6 add 60. The second delivery, paid with red diamonds,
        // must add nothing, neither to the deeds nor to the VIP growth noted in between.
        EXPECT_EQ(deedsEver(role(), Deed::Recharge), before + 10 * goods.price) << goods.id;
        const Value growth = role().game["VipInfo"]["VipBaseInfo"];
        deliver(role(), goods, PaidWith::RedDiamonds);
        EXPECT_EQ(deedsEver(role(), Deed::Recharge), before + 10 * goods.price) << goods.id;
        EXPECT_EQ(role().game["VipInfo"]["VipBaseInfo"], growth) << goods.id;
    }
}

TEST_F(MoneyTest, AStakeThatComesBackIsntSpent) {
    const double before = wealth(Diamond);
    const Value won = ask("WS_ActivityAct_LuckyDiamond_Req")["RetData"];
    EXPECT_GT(wealth(Diamond), before);
    // The prize is more than what the player gains by it, since the stake went off first: a stake
    // of 100 and a prize of 150 leave 50 more.
    EXPECT_GT(won["HitDiamond"].number(), wealth(Diamond) - before) << "less the stake";
    EXPECT_EQ(deedsEver(role(), Deed::SpendDiamonds), 0);
}

/// Levels are cheap on the one and dear on the other.
TEST_F(MoneyTest, LevelsThatPassOnKeepTheirWorth) {
    constexpr int kSword = 1040101, kStirrup = 1040301;
    // The gold for the steps from level 1 up to the given one. Level 1 is worth nothing, and a
    // step without a price adds 0.
    const auto worth = [](int piece, int level) {
        double gold = 0;
        for (int step = 1; step < level; ++step) gold += equipLevelCost(piece, step).value_or(0);
        return gold;
    };
    // If both pieces cost the same, levels could simply be swapped and the test would prove
    // nothing.
    ASSERT_NE(worth(kSword, 40), worth(kStirrup, 40));
    for (const auto& [dear, cheap] : {std::pair{1, 40}, {40, 1}, {25, 60}}) {
        const Value sword = put(kSword, dear), stirrup = put(kStirrup, cheap);
        // The worth of both pieces and the purse are noted before the request, which changes all
        // three.
        const double spent = worth(kSword, dear) + worth(kStirrup, cheap), gold = wealth(Gold);
        ASSERT_EQ(
            refusal(ask("WS_Equip_Chuangong_Req", Value::record({{"SrcSlot", stirrup}, {"DstSlot", sword}}))),
            kServed);
        // Levels are whole, so what isn't enough for another step comes back as gold. If 900 pass
        // on and the steps reached cost 880, the purse gets 20.
        EXPECT_EQ(worth(kSword, levelOf(sword)) + worth(kStirrup, levelOf(stirrup)) + wealth(Gold) - gold,
                  spent);
        // The worth goes both ways: the sword gets what was in the stirrup and the stirrup what
        // was in the sword. With levels 1 and 40, the sword rises and the stirrup falls to 1.
        EXPECT_EQ(levelOf(sword) > 1, cheap > 1);
        EXPECT_EQ(levelOf(stirrup) > 1, dear > 1);
    }
}

}  // namespace
