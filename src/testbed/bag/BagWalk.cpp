/*
 * Plays through the bag as a player would: selling, opening boxes, resolving and composing,
 * tracing where an item comes from, and buying currency. A walk names the role it starts from and,
 * where needed, a function that prepares that role's data. Its body then drives the windows
 * through `player` and compares what they show with g_GameData. Steps build on one another,
 * because a tap acts on whatever the one before left open, so amounts are noted ahead of the taps
 * that change them.
 */
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/BagEntry.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/hero/Openers.h"
#include "tables/bag/qyGetWayItemTable.h"
#include "tables/bag/qyItemTable.h"
#include "testbed/Walk.h"

namespace {

using enum ECommonAwardType;

constexpr int kSilver = 2030001, kLantern = 2040002, kMarchPack = 3030202, kSupplyChoice = 3040302;
constexpr int kGiftCard = 2041901, kDarkIron = 2031801, kIron = 2021801, kCrystal = 2031803;

int held(int templateId) { return g_Self->kBagItemHandler->getItemCountByTemplateId(templateId); }

// The position in bagEntries serves as the row number, so the window has to list items in that
// same order. The item must be in the bag: an absent one gives end(), which is the row after the
// last.
void pickItem(Traveller& player, int templateId) {
    const auto entries = bagEntries(EBagTab::Item, 1);
    const auto card =
        std::ranges::find(entries, templateId, [](const BagEntry& entry) { return entry.stack.TemplateId; });
    player.tapRow(static_cast<int>(card - entries.begin()), "icon");
}

void agree(Traveller& player) {
    player.tap("btnYes");
    player.rest(3);
}

void becomeVip(Role& role) { role.game.BaseInfo.VipLevel = 7; }

void letLanternsExpire(Role& role) { role.game.BagItemList.put({{kLantern, 4}, 1}); }

// Copies the first loose piece until the bag holds exactly 1000, so at least one piece must be
// there to begin with.
void fillBagToTheBrim(Role& role) {
    EquipEntry piece = *role.game.BagEquipList.begin();
    while (role.game.BagEquipList.size() < 1000) {
        // A new id for each copy keeps it a separate entry, so the list grows with every turn and
        // the loop ends. Advancing the role's own counter keeps later pieces from getting the same
        // ids.
        piece.EquipId = ++role.notes.LastEquipId;
        role.game.BagEquipList.put(piece);
    }
}

}  // namespace

WALK(bag_sell, Veteran, letLanternsExpire) {
    double gold = g_GameData.Wealth[Gold];
    player.tap("menuBag");
    // Opening the bag is enough to bring up this sale: the four lanterns at 3000 make 12000.
    CHECK_EQ(player.read("lbMoney"), "12000");
    player.tap("btnSure");
    CHECK_EQ(g_GameData.Wealth[Gold], gold + 12000);
    player.rest(3);

    player.tap("tab2");
    pickItem(player, kSilver);
    player.tapEach({"btnSell", "count/btnPlus"});
    CHECK_EQ(player.read("lbTotalPrice"), "4000");
    player.tap("btnSure");
    agree(player);
    // `gold` still dates from before the first sale, so both count: 12000 + 4000 = 16000.
    CHECK_EQ(g_GameData.Wealth[Gold], gold + 16000);
    CHECK(!player.seesWindow("qyItemCountSelectWnd"));

    gold = g_GameData.Wealth[Gold];
    player.tapEach({"btnBatchSell", "tab7"});
    player.tapRow(0, "icon");
    player.tapRow(2, "icon");
    picture("ticked");
    // The sum depends on the pieces ticked, so it is read from the window. Asking for more than 0
    // below keeps a sale of nothing from passing.
    const double total = std::stod(player.read("lbMoney"));
    player.tap("btnSure");
    agree(player);
    CHECK(total > 0 && g_GameData.Wealth[Gold] == gold + total);
}

WALK(bag_boxes, Veteran) {
    player.tapEach({"menuBag", "tab2"});
    const double gold = g_GameData.Wealth[Gold], diamonds = g_GameData.Wealth[Diamond];
    pickItem(player, kMarchPack);
    player.tapEach({"btnOpen", "btnMax", "btnSure"});
    // btnMax opens the whole stack: 20 packs of 20000 gold give 400000, and none is left.
    CHECK_EQ(g_GameData.Wealth[Gold], gold + 20 * 20000);
    CHECK_EQ(held(kMarchPack), 0);
    player.rest(3);

    pickItem(player, kGiftCard);
    player.tapEach({"btnOpen", "btnSure"});
    CHECK_EQ(g_GameData.Wealth[Diamond], diamonds + 60);
    player.rest(3);

    pickItem(player, kSupplyChoice);
    // Confirming with nothing chosen only brings a toast; the window stays open for the taps that
    // follow.
    player.tapEach({"btnOpen", "btnSure"});
    CHECK_EQ(player.toast(), "请先选择道具");
    player.tapEach({"btnPlus10", "btnPlus10"});
    player.tapRow(6, "icon");
    CHECK_EQ(player.read("edCount"), "10");
    picture("chosen");
    const std::size_t pieces = g_GameData.BagEquipList.size();
    player.tap("btnSure");
    agree(player);
    CHECK_EQ(g_GameData.BagEquipList.size(), pieces + 10);
    CHECK_EQ(held(kSupplyChoice), 10);
}

WALK(bag_fragments, Veteran, fillBagToTheBrim) {
    player.tap("menuBag");
    // More rows than the 1000 loose pieces, so the list shows more than BagEquipList.
    CHECK(player.countRows() > 1000);
    player.tapRow(600, "icon");
    CHECK(player.find("btnResolve"));
    picture("equipment");
    player.tap("btnOpen");
    player.waitForWindow("qyEquipDetailWnd");
    player.pressBack();
    player.rest(1);
    player.tapEach({"btnResolve", "btnUse"});
    // The place freed here is the one that the composed piece takes below, back to 1000.
    CHECK_EQ(g_GameData.BagEquipList.size(), 999U);
    player.rest(3);

    player.tapEach({"subTab5", "btnOpen", "btnCompose"});
    CHECK_EQ(g_GameData.BagEquipList.size(), 1000U);
}

WALK(bag_compose, Veteran) {
    // As a tap on any cost does.
    offerMore({Item, kCrystal, 1});
    // Tapping an ingredient adds a second link to the chain, and btnCompose then makes that
    // ingredient, not the crystal.
    player.tap("slot1/icon");
    CHECK_EQ(player.countRows("chain"), 2);
    picture("ingredient");
    const int made = held(kDarkIron), iron = held(kIron);
    player.tap("btnCompose");
    CHECK_EQ(held(kDarkIron), made + 1);
    // Held against needed: with 12 iron before, one composing uses 5 and the slot reads "7/5".
    CHECK_EQ(player.read("slot1/lbHeld"), fmt::format("{}/5", iron - 5));
    player.rest(4);

    // Iron adds no further link; its icon leads to the window of ways to get it.
    player.tap("slot1/icon");
    player.waitForWindow("qyGetWayWnd");
    player.pressBack();
    player.pressBack();
    offerMore({Item, kDarkIron, 1});
    CHECK_EQ(player.countRows("chain"), 1);
}

WALK(bag_get_way, Veteran, becomeVip) {
    const auto& items = g_ItemTable.records();
    // Wants an item that cannot be composed and whose first way is a level, since row 0 is the one
    // tapped below. The test for empty ways must precede front(), and the table must contain such
    // an item, as the result is dereferenced.
    const auto dropped = std::ranges::find_if(items, [](const qyItemRecord& item) {
        const auto& ways = g_GetWayItemTable.getWays(item.id);
        return item.itemCompose.empty() && !ways.empty() && ways.front().levelId != 0;
    });
    showHeroGetWay(2002);
    player.hold("skill.2", 1.5);
    CHECK(!player.seesWindow("qySkillDescTipsWnd"));
    player.tap("btnTag1");
    player.waitForWindow("qyHeroTagDetailWnd");
    player.pressBack();
    player.waitForWindow("qyGetWayNewHeroWnd");
    player.pressBack();

    offerMore({Item, dropped->id, 5});
    player.tapRow(0, "btnGo");
    player.waitForWindow("qyLevelWnd");
    CHECK(!showGetWayWnd.isShown());

    player.tap("btnSweep");
    player.tap("btnChange");
    player.tapEach({"count/btnPlus", "btnSure"});
    // offerMore asked for 5 and one btnPlus makes it 6; the number before the slash is left open.
    CHECK(player.read("lbCounter").ends_with("/6"));
}

WALK(bag_buy_currency, Veteran) {
    const double diamonds = g_GameData.Wealth[Diamond], keys = g_GameData.Wealth[GoldenKey];
    offerMore({GoldenKey, 0, 1});
    player.tap("btnPlus10");
    // Ten added to the initial one makes 11 keys, at 100 diamonds each.
    CHECK_EQ(player.read("lbPrice"), "1100");
    player.tapEach({"btnSure", "btnRightYellow"});
    CHECK_EQ(g_GameData.Wealth[GoldenKey], keys + 11);
    CHECK_EQ(g_GameData.Wealth[Diamond], diamonds - 1100);
}
