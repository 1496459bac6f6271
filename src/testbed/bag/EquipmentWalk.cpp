/*
 * Plays through the care of a hero's equipment: wearing a piece, raising it, and opening,
 * reshaping and filling its gem holes. leader(), weapon() and gold() look into the live data at
 * each call, so a check after a tap sees what the tap did, and values to compare with must be
 * copied beforehand. openWeapon goes through openLeader to reach the weapon's window. The
 * functions that take a Role prepare its stock or its holes for the walk that names them.
 */
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/hero/OwnedHero.h"
#include "localserver/hero/Heroes.h"
#include "tables/bag/qyItemTable.h"
#include "testbed/Walk.h"

namespace {

// The first hero of the battle line-up, who must exist and be in HeroList, since the result of
// find is dereferenced.
const HeroEntry& leader() { return *g_GameData.HeroList.find(heroesOf(EHeroTabType::Battle).front()); }
// wornAt gives a null pointer for an empty place, so this needs a leader who wears a weapon.
const EquipEntry& weapon() { return leader().wornAt(EEquipType::Weapon)->Equip; }
double gold() { return g_GameData.Wealth[ECommonAwardType::Gold]; }

// Row 0 has to be the hero that leader() returns, or the checks would look at somebody else.
void openLeader(Traveller& player) {
    player.tap("menuHero");
    player.tapRow(0, "btnTouch");
}

void openWeapon(Traveller& player) {
    openLeader(player);
    player.tapEach({"equipWeapon/btnFrame", "layerTips/btnUpgrade"});
    player.waitForWindow("qyEquipDetailWnd");
}

// Gives ten million gold and, for each fighter, 200 fragments filed under the template of the
// first piece worn. Each fighter must therefore wear something.
void supplyTheSmith(Role& role) {
    role.earn(ECommonAwardType::Gold, 1e7);
    for (const auto& [slot, fighter] : fighters(role.game)) {
        EquipEntry& piece = ownedHero(role, fighter->id())->EquipList.front().Equip;
        Role::add(role.game.EquipFragList, piece.TemplateId, 200);
    }
}

/// Every leader's weapon.
void matchHoles(Role& role) {
    // Replaces whatever the holes held by five open ones of the Fire shape, with template 0 for no
    // gem.
    for (const auto& [slot, fighter] : fighters(role.game))
        ownedHero(role, fighter->id())->EquipList.front().Equip.GemList.assign(5, {0, EGemShape::Fire});
}

void leaveGemsInTheirPouches(Role& role) {
    constexpr int kPouch = 3020600, kPouches = 20;
    // Ids are gathered first and removed afterwards, because removing entries inside the loop
    // would disturb the list being walked. The pouches come last, so the removal cannot touch
    // them.
    std::vector<int> gems;
    for (const ItemEntry& stack : role.game.BagItemList) {
        const qyItemRecord& item = g_ItemTable.getOrEmpty(stack.TemplateId);
        if (item.type == EItemType::Gem || item.type == EItemType::Box) gems.push_back(stack.TemplateId);
    }
    for (const int gem : gems) role.game.BagItemList.remove(gem);
    Role::add(role.game.BagItemList, kPouch, kPouches);
}

}  // namespace

WALK(equipment_wear, Veteran) {
    openLeader(player);
    const double strength = leader().HeroBaseInfo.FV;
    player.tap("equipBook/btnFrame");
    // The last row is a piece to be obtained elsewhere, while the first one can be put on at once.
    player.tapRow(player.countRows() - 1, "cardIcon");
    CHECK(player.find("btnGetWay") && !player.find("btnWear"));
    picture("catalogue");
    player.tapRow(0, "cardIcon");
    player.tap("btnWear");
    CHECK(leader().wornAt(EEquipType::Book));
    CHECK(leader().HeroBaseInfo.FV > strength);
    player.tap("equipBook/btnFrame");
    CHECK(player.find("suit"));
    picture("worn");
}

WALK(equipment_growth, Veteran, supplyTheSmith) {
    openWeapon(player);
    // A copy, since the live piece changes under the taps; Level and Quality are compared with it
    // further down.
    const EquipEntry before = weapon();
    const double strength = leader().HeroBaseInfo.FV, purse = gold();
    const std::string promised = player.read("attribute/lbNext"), price = player.read("priceOnce/lbHave");
    player.tap("btnUpgrade");
    CHECK_EQ(weapon().Level, before.Level + 1);
    CHECK_EQ(player.read("attribute/lbNow"), promised);
    // The window shows the price as text, so the gold spent goes through numberText before the two
    // are compared.
    CHECK_EQ(numberText(purse - gold()), price);
    player.tap("btnUpgradeSuper");
    // One level from btnUpgrade and ten from btnUpgradeSuper make 11.
    CHECK_EQ(weapon().Level, before.Level + 11);

    player.rest(3);
    player.tap("tab3");
    player.hold("stone.3/btnStone", 0.6);
    CHECK(weapon().CLevel > 1);

    player.rest(3);
    player.tap("tab4");
    player.tap("btnStarUp");
    // An attempt may fail to bring the star, but then the luck has grown; either outcome passes.
    CHECK(weapon().Star == 1 || weapon().SLucky > 0);

    player.rest(3);
    player.tapEach({"tab5", "btnCompose"});
    CHECK(weapon().Quality > before.Quality);
    CHECK(leader().HeroBaseInfo.FV > strength);

    player.tapEach({"btnRight", "btnRight"});
    CHECK(player.find("suit") && !player.find("tab5") && player.find("btnUpgradeSuper"));
    picture("suit");
}

WALK(equipment_gems, Veteran) {
    openWeapon(player);
    const double strength = leader().HeroBaseInfo.FV;
    player.tapEach({"tab2", "btnWuXing"});
    player.waitForWindow("qyRuleEquipWuXingWnd");
    player.pressBack();
    player.tapEach({"hole1/btnHole", "btnYes"});
    // GemList counts open holes, even those without a gem, whereas GemAttr below grows only when a
    // gem is set. That is why hole1 is tapped twice: first to open it, then to choose a gem.
    CHECK_EQ(weapon().GemList.size(), 1U);
    player.tapEach({"btnXilian", "btnYes", "hole1/btnHole"});
    player.tapRow(3);
    CHECK_EQ(weapon().AttrInfo.GemAttr.size(), 1U);
    CHECK(leader().HeroBaseInfo.FV > strength);

    const int first = weapon().GemList.front().TemplateId;
    player.tapEach({"hole1/btnHole", "btnTiHuan"});
    picture("replacing");
    player.tapRow(0);
    CHECK(weapon().GemList.front().TemplateId != first);
    player.tapEach({"hole2/btnHole", "btnYes", "hole2/btnHole"});
    player.tapRow(2);
    CHECK_EQ(weapon().AttrInfo.GemAttr.size(), 2U);
    player.rest(2);
    picture("two-gems");

    player.tapEach({"hole1/btnHole", "btnXieXia", "hole2/btnHole", "btnXieXia"});
    // With both gems taken out the strength must return to exactly the value noted before the
    // first.
    CHECK_EQ(leader().HeroBaseInfo.FV, strength);
}

WALK(equipment_matching_holes, Veteran, matchHoles) {
    const auto isFire = [](const EquipEntry::Hole& hole) { return hole.GemShape == EGemShape::Fire; };
    openWeapon(player);
    player.tapEach({"tab2", "btnXilian"});
    // When the holes already match, a question comes first: btnNo keeps the shapes, btnYes gives
    // them up.
    player.waitForWindow("qyEquipXilianYesNoWnd");
    player.tap("btnNo");
    CHECK(std::ranges::all_of(weapon().GemList, isFire));
    player.tapEach({"btnXilian", "btnYes"});
    // all_of holds for an empty list too, so this also shows that the holes are still there.
    CHECK(!std::ranges::all_of(weapon().GemList, isFire));
}

WALK(equipment_first_gems, Veteran, leaveGemsInTheirPouches) {
    openWeapon(player);
    player.tapEach({"tab2", "hole1/btnHole", "btnYes", "hole1/btnHole"});
    player.waitForWindow("qyEquipDetail_GemsSelectWnd");
    picture("pouches");
    player.tap("btnMore");
    CHECK(!weapon().GemList.empty());
    // The bag began without loose gems, so those found here for the hole's shape came out of the
    // pouches.
    CHECK(!g_Self->kBagItemHandler->getGemsAtType(weapon().GemList.front().GemShape).empty());
}
