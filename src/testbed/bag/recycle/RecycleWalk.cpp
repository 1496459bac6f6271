/*
 * Plays through the tabs of the smithy: decomposing heroes and equipment, merging gems, resetting
 * a hero, and passing growth from one hero or piece to another. A walk enters by visitBuilding,
 * fills the slots, confirms, and compares g_GameData with figures noted beforehand. The counting
 * helpers go through the live lists at each call, so they are called once before and once after
 * the step they measure.
 */
#include "protocol/bag/recycle/RecycleRules.h"
#include "tables/bag/qyItemTable.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/wealth.h"

namespace {

// Adds up the gems, not the stacks: stacks of 3 and 4 at the wanted level give 7. The type is
// tested first, so gemLevelOf is asked about gems only.
int gemsOfLevel(int level) {
    int gems = 0;
    for (const ItemEntry& item : g_GameData.BagItemList) {
        if (g_ItemTable.getOrEmpty(item.TemplateId).type == EItemType::Gem &&
            gemLevelOf(item.TemplateId) == level)
            gems += item.Count;
    }
    return gems;
}

int heroesOfFirstLevel() {
    return static_cast<int>(std::ranges::count(
        g_GameData.HeroList, 1, [](const HeroEntry& hero) { return hero.HeroBaseInfo.Level; }));
}

void chargeForInheritance(Role& role) { role.game.BaseInfo.VipLevel = 5; }

}  // namespace

WALK(bag_recycle_heroes, Veteran) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"slot.4/btnAdd", "tab3"});
    player.tapRow(0);
    player.tapEach({"count/btnPlus", "count/btnPlus", "btnSure"});
    player.tapRow(1);
    player.tap("btnSure");
    // This counts the rows ticked, not the heroes behind them, of whom there are four.
    CHECK_EQ(player.read("lbCount"), "(2/5)");
    picture("ticked");
    player.tap("btnConfirm");
    player.rest(1);
    // Choices fill the slots from the front, although slot.4 was the one tapped: the second is
    // taken and the fourth still free.
    CHECK(player.find("slot.2/btnPick") && player.find("slot.4/btnAdd"));
    picture("filled");

    const double soul = wealth(ECommonAwardType::Soul);
    player.tap("btnDecompose");
    picture("question");
    player.tap("btnYes");
    // Three heroes from the first row, one and two more by btnPlus, and one from the second: 4 at
    // 60 souls each make 240.
    CHECK_EQ(wealth(ECommonAwardType::Soul), soul + 4 * 60);
    CHECK(player.find("slot.1/btnAdd"));
}

WALK(bag_recycle_equipment, Veteran) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"tab2", "btnEquipSet", "tick4"});
    player.pressBack();
    player.tap("slot.1/btnAdd");
    player.tapRow(0);
    player.tapEach({"btnMax", "btnSure", "tab1"});
    player.tapRow(3);
    player.tap("btnConfirm");

    const auto pieces = g_GameData.BagEquipList.size(), stacks = g_GameData.EquipFragList.size();
    const double soul = wealth(ECommonAwardType::EquipSoul);
    player.tapEach({"btnDecompose", "btnUse"});
    // btnMax took the whole stack of fragments, so the list of stacks is one shorter, as is the
    // list of pieces.
    CHECK(g_GameData.BagEquipList.size() == pieces - 1 && g_GameData.EquipFragList.size() == stacks - 1);
    CHECK(wealth(ECommonAwardType::EquipSoul) > soul);

    player.rest(5);
    player.tapEach({"tkUnasked", "btnAutoAdd"});
    player.rest(1.2);
    picture("filled");
    player.tapEach({"btnDecompose", "btnUse"});
    // `pieces` dates from before the first decomposing: one piece went then, and btnAutoAdd put in
    // five more.
    CHECK(g_GameData.BagEquipList.size() == pieces - 6);
}

WALK(bag_recycle_gems, Veteran) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"tab3", "slot.1/btnAdd"});
    player.tapRow(2);
    player.tap("slot.2/btnAdd");
    picture("second");
    player.tapRow(0);
    // Two gems were placed by hand; btnAutoAdd fills the slots that remain.
    player.tap("btnAutoAdd");
    player.rest(1.2);
    CHECK(player.find("award.2") && !player.find("award.3"));
    picture("preview");

    const int first = gemsOfLevel(1), second = gemsOfLevel(2);
    player.tap("btnDecompose");
    // Five gems of one level merge into one of the next: 7 and 1 would become 2 and 2.
    CHECK(gemsOfLevel(1) == first - 5 && gemsOfLevel(2) == second + 1);
    CHECK(player.find("result"));
    player.rest(4);
    picture("result");

    player.tapEach({"btnFast", "tick2"});
    player.pressBack();
    player.tap("btnFast");
    player.tapText("确定");
    // Fewer than five means that nothing is left to merge. For level 2 this includes the gems that
    // the merging of level 1 has just added.
    CHECK(gemsOfLevel(1) < 5 && gemsOfLevel(2) < 5);
}

WALK(bag_recycle_reset, Veteran) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"tab4", "btnHero"});
    player.tapRow(0);
    CHECK(player.countRows("returns") > 4);
    picture("returns");
    const int fresh = heroesOfFirstLevel();
    player.tapEach({"btnReset", "btnYes"});
    // A reset hero goes back to level 1 and joins those counted before, so the one in row 0 must
    // have been above it.
    CHECK_EQ(heroesOfFirstLevel(), fresh + 1);
}

WALK(bag_recycle_inheritance, Veteran, chargeForInheritance) {
    visitBuilding(player, EBuildingType::Smithy);
    player.tapEach({"tab5", "left/btnChoose"});
    player.tapRow(0);
    player.tapEach({"right/btnChoose", "tab3"});
    player.tapRow(0);
    const std::string given = player.read("left/level/lbNow"), taken = player.read("right/level/lbNow");
    // The two levels are exchanged, which could not be seen if they were equal. The left side is
    // promised the level of the right one, and the right ends with that of the left.
    CHECK(given != taken);
    CHECK_EQ(player.read("left/level/lbAfter"), taken);
    picture("heroes");
    const double diamonds = wealth(ECommonAwardType::Diamond);
    player.tap("btnChuangong");
    player.tapText("确定");
    CHECK_EQ(player.read("right/level/lbNow"), given);
    // Once done, the preview of the level to come is gone, and so is the button.
    CHECK(!player.find("right/level/lbAfter"));
    CHECK(player.find("success") && !player.find("btnChuangong"));

    player.rest(3);
    player.tapEach({"tab6", "left/btnChoose"});
    player.tapRow(0);
    player.tap("right/btnChoose");
    player.tapRow(0);
    picture("equipment");
    const std::string promised = player.read("left/power/lbAfter");
    player.tap("btnChuangong");
    player.tapText("确定");
    CHECK_EQ(player.read("left/power/lbNow"), promised);
    // Two inheritances at 100 diamonds each, heroes first and equipment second, counted from
    // before the first.
    CHECK_EQ(wealth(ECommonAwardType::Diamond), diamonds - 2 * 100);
}
