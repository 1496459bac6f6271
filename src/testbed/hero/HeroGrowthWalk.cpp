/*
 * Follows heroes from fragments to full growth: listing, composing, dressing, training, swapping
 * equipment and serving as partners. Setup functions shape the role first, making its fighters
 * young and rich, grown to the top, or joined by the heroes it lacked. The walks then act through
 * the windows and read the outcome from g_GameData by hero id. The helpers look a hero up anew on
 * each call, so the same expression gives the value before and after a step.
 */
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "localserver/hero/Heroes.h"
#include "protocol/hero/Training.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "testbed/Walk.h"

namespace {

// Needs at least one hero in battle, since front() of an empty list is undefined.
int leader() { return heroesOf(EHeroTabType::Battle).front(); }
// Dereferences the result of find unchecked, so the id must belong to an owned hero. A walk that
// composes a hero calls this only after the composing.
const HeroEntry& entryOf(int id) { return *g_GameData.HeroList.find(id); }
const HeroEntry::Base& baseOf(int id) { return entryOf(id).HeroBaseInfo; }

// Opens the first row of the list, while leader() takes the first id of the battle tab. The walks
// compare the two, so both orders have to agree.
void openLeader(Traveller& player) {
    player.tap("menuHero");
    player.tapRow(0, "btnTouch");
    player.waitForWindow("qyHeroDetailWnd");
}

/// Past the windows that cheer a new hero; the plain award fades by itself.
void backToTheList(Traveller& player) {
    while (!player.comesTrue([] { return visibleWindows().size() == 1; }, 5)) player.pressBack();
}

void ownEveryHero(Role& role) {
    for (const qyHeroRecord& hero : g_HeroTable.records()) {
        // Owned heroes are skipped, or a grown one would be replaced by a new one. Records without
        // preShow are left out.
        if (hero.preShow && !ownedHero(role, hero.id)) role.game.HeroList.put(newHero(hero.id, 1));
    }
}

/// Young fighters with room to grow, and plenty to grow on.
void youngAndRich(Role& role) {
    // Each fighter is replaced under its own id, so whatever refers to the hero by id still finds
    // it.
    for (const auto& [slot, fighter] : fighters(role.game)) {
        HeroEntry young = grownHero(fighter->id(), 30, 3, 2);
        young.HeroBaseInfo.Star = 4;
        // A grown hero is built from scratch, so the equipment has to be carried over from the old
        // entry before that is overwritten.
        young.EquipList = fighter->EquipList;
        *ownedHero(role, young.id()) = young;
    }
    role.earn(ECommonAwardType::Soul, 1e6);
    role.earn(ECommonAwardType::Gold, 1e8);
}

/// Fighters that can't grow any more.
void atTheirHeight(Role& role) {
    constexpr int kEveryStep = 100;
    for (const auto& [slot, fighter] : fighters(role.game)) {
        HeroEntry old = grownHero(fighter->id(), g_HeroUpgradeTable.maxLevel(), kEveryStep, kEveryStep);
        old.HeroBaseInfo.AwakeLevel = 1;
        // The highest stage differs from hero to hero and comes from the hero's own record.
        old.WashInfo.Level = g_HeroTable.getOrEmpty(old.id()).tupo;
        // Training is built from the hero as it stands here, so level and stage are set before the
        // caps are asked for. Each attribute has its own cap.
        for (AttributeValue& trained : old.WashInfo.MAttr) trained.value = Training(old).cap(trained.type);
        // Skills are brought up to the hero's level. The walk then expects no btnAddUp on the
        // skill tab.
        for (HeroEntry::Skill& skill : old.SkillList) skill.Level = old.HeroBaseInfo.Level;
        *ownedHero(role, old.id()) = old;
    }
}

}  // namespace

WALK(hero_list, Veteran) {
    player.tapEach({"menuHero", "tab2"});
    CHECK(player.find("spriteEmpty"));
    player.tapEach({"tab3", "subTab3"});
    CHECK(player.countRows() > 0);
    // ssize gives a signed number, which compares cleanly with the int from countRows. The sub-tab
    // must show some of the idle heroes but not all of them.
    CHECK(player.countRows() < std::ssize(heroesOf(EHeroTabType::UnUse)));

    player.tapEach({"subTab1", "tab4"});
    CHECK(!heroesOf(EHeroTabType::UnObtain).empty());
    // Taken before composing, because the hero leaves this list once it is owned. The first in the
    // list is also the first row of fragList, the one tapped below.
    const int nearest = heroesOf(EHeroTabType::UnObtain).front();
    const int missing = player.countRows("fragList");
    player.tapRow(0, "btnTouch", "fragList");
    player.tap("btnCompose");
    CHECK(g_GameData.HeroList.find(nearest));
    backToTheList(player);
    CHECK_EQ(player.countRows("fragList"), missing - 1);
    CHECK(player.find("tab3/new"));
    picture("composed");

    player.tap("tab3");
    player.tapRow(g_HeroTable.getOrEmpty(nearest).name.text, "btnTouch");
    CHECK_EQ(player.read("layerAvatar/lbName"), getHeroName(baseOf(nearest)));
    player.pressBack();
    // Having looked at the new hero takes the mark off the tab.
    CHECK(player.seesWindow("qyHeroListWnd") && !player.find("tab3/new"));
}

WALK(hero_from_fragments, Veteran) {
    player.tapEach({"menuHero", "tab4"});
    CHECK(!heroesOf(EHeroTabType::UnObtain).empty());
    const int id = heroesOf(EHeroTabType::UnObtain).front();
    const auto fragments = [id] { return g_Self->kHeroFragHandler->getHeroFragCount(id); };
    // Worked out before composing, while the fragments are still there: with 35 held and 30
    // needed, 5 must be left.
    const double left = fragments() - g_Self->kHeroFragHandler->getHeroComposeNeeds(id).needFrag;
    player.tapRow(0, "btnTouch", "fragList");
    player.tap("btnCompose");
    CHECK(g_GameData.HeroList.find(id) && fragments() == left);
    backToTheList(player);

    player.tap("tab3");
    player.tapRow(getHeroName(baseOf(id)), "btnTouch");
    const double bare = baseOf(id).FV;
    player.tapEach({"equipWeapon/btnFrame", "btnWear"});
    CHECK(entryOf(id).wornAt(EEquipType::Weapon) && baseOf(id).FV > bare);
    // The window shows the number as formatted text, so the expected value goes through numberText
    // as well.
    CHECK_EQ(player.read("bmCombatPower"), numberText(baseOf(id).FV));

    // A copy and not a reference, because the slot holds another piece after the change and the id
    // of the first is still needed to look for it in the bag.
    const EquipEntry first = entryOf(id).wornAt(EEquipType::Weapon)->Equip;
    player.rest(3);
    player.tap("equipWeapon/btnFrame");
    picture("dressed");
    player.tap("layerTips/btnChange");
    player.tapRow(1, "cardIcon");
    player.tap("btnWear");
    CHECK(g_GameData.BagEquipList.find(first.id()) && entryOf(id).wornAt(EEquipType::Weapon));
    player.waitForWindow("qyHeroDetailWnd");
    player.pressBack();
    player.waitForWindow("qyHeroListWnd");
}

WALK(hero_far_off, Veteran) {
    player.tapEach({"menuHero", "tab4"});
    // The last row is the opposite end from the one composed in the other walks. Touching it leads
    // to the ways of getting the hero.
    player.tapRow(player.countRows("fragList") - 1, "btnTouch", "fragList");
    player.waitForWindow("qyGetWayNewHeroWnd");
    const std::string wanted = player.read("lbHeroName");
    player.tap("btnFate");
    player.waitForWindow("qyHeroFateWnd");
    player.tapRow(player.countRows() - 1, "btnGoto");
    CHECK(!showHeroFateWnd.isShown() && showHeroGetWay.isShown());
    // The last bond leads to the same kind of window, but for another hero. Only the name tells
    // the two apart.
    CHECK(player.read("lbHeroName") != wanted);
}

WALK(hero_list_of_all, Veteran, ownEveryHero) {
    player.tapEach({"menuHero", "tab3"});
    const std::vector<int> idle = heroesOf(EHeroTabType::UnUse);
    // Opens the last idle hero, so that one step to the right has to wrap around to the first.
    player.tapRow(static_cast<int>(idle.size()) - 1, "btnTouch");
    player.tap("btnRight");
    CHECK_EQ(player.read("layerAvatar/lbName"), getHeroName(baseOf(idle.front())));
}

WALK(hero_growth, Veteran, youngAndRich) {
    const int id = leader();
    double fightValue = baseOf(id).FV;
    // Moves the baseline up after each check, so every step is measured against the one before it
    // and not against the start. It also compares the number in the window with the data, so it
    // has to be called while the detail window shows it.
    const auto hasGrown = [&] {
        CHECK(baseOf(id).FV > fightValue);
        fightValue = baseOf(id).FV;
        CHECK_EQ(player.read("bmCombatPower"), numberText(fightValue));
    };
    openLeader(player);

    player.tapEach({"btnAddExp", "btnAuto"});
    hasGrown();
    player.tap("panel/btnClose");
    player.rest(3);

    player.tapEach({"tab2", "skill2/btnTouch"});
    picture("skill-tips");
    player.tap("skillTips/btnAway");
    player.hold("skill2/btnAddUp", 1.5);
    hasGrown();
    // Index 1 is the second skill, the one held down as skill2.
    CHECK(entryOf(id).SkillList[1].Level > 3);

    for (const auto* tab : {"tab4", "tab5"}) {
        player.rest(3);
        player.tap(tab);
        // The window shows the present value beside the one after the rise. What stands as value2
        // now must stand as value1 once the rise is done.
        const std::string promised = player.read("growth1/value2");
        player.tap("btnStarup");
        player.waitForWindow("qyShowHeroStarUpWnd");
        player.rest(3);
        picture("risen");
        player.tap("btnTouch");
        hasGrown();
        CHECK_EQ(player.read("growth1/value1"), promised);
    }

    player.rest(3);
    player.tapEach({"tab3", "btnXiulian2"});
    hasGrown();
    player.tapEach({"tkBatch", "btnXiulian1"});
    hasGrown();
    player.rest(3);
    picture("break-through");
    player.tap("btnTupo");
    // Only the stage is checked here. The baseline stays where the last training left it, so the
    // next hasGrown covers the break-through and the awakening together.
    CHECK_EQ(player.read("lbStage"), "2阶");

    player.rest(3);
    player.tapEach({"btnAwake", "btnHeroAwake"});
    player.waitForWindow("qyShowHeroAwakeWnd");
    player.rest(3);
    picture("awakened");
    player.tap("btnTouch");
    hasGrown();
    CHECK_EQ(player.read("btnAwake"), "已觉醒");

    player.tapEach({"tab4", "btnUniversal", "btnPlus"});
    // Counted after btnPlus, which only raises the amount chosen, and before the exchange. One tap
    // on it makes the amount two, hence the two fragments more. The hero needs an entry in the
    // list already.
    const int fragments = g_GameData.HeroFragList.find(id)->Count;
    player.tap("btnExchange");
    CHECK_EQ(g_GameData.HeroFragList.find(id)->Count, fragments + 2);
    // The client's total and the one kept by the server must agree after all this growth.
    CHECK_EQ(g_Self->getFightValue(), game.role().game.Formation.FV);
}

WALK(hero_height, Veteran, atTheirHeight) {
    openLeader(player);
    // At the top, a tab shows a notice in place of its button. Both halves are checked, since a
    // missing button alone could also mean that the tab didn't open.
    CHECK(!player.find("btnAddExp") && player.seesText("已达到最高等级"));
    picture("attributes");
    player.tap("btnSkillDes");
    player.waitForWindow("qyAttrExplainWnd");
    player.pressBack();
    player.tap("tab2");
    CHECK(player.seesText("已达到最高等级") && !player.find("btnAddUp"));
    picture("skills");
    player.tap("tab3");
    CHECK(player.seesText("已达到最高阶") && !player.find("btnTupo"));
    picture("training");
    player.tap("tab5");
    CHECK(player.find("lbLimitLevel") && !player.find("btnStarup"));
    picture("quality");
    player.tap("tab4");
    CHECK(player.find("lbMaxHint") && !player.find("btnStarup"));
    picture("stars");
    player.tap("btnZhuling");
    player.waitForWindow("qyHeroTempleWnd");
}

WALK(hero_equipment, Veteran, youngAndRich) {
    // The two must be different heroes for the swap below, so at least two have to be in battle.
    const int id = leader(), other = heroesOf(EHeroTabType::Battle).back();
    const double before = baseOf(id).FV;
    openLeader(player);
    player.tap("btnAuto");
    player.tapText("确定");
    CHECK_EQ(player.read("equipWeapon/lbLevel"), std::to_string(g_Self->getLevel()));
    CHECK(baseOf(id).FV > before);

    // Measured again after the strengthening. Against the value from before it, the loss of the
    // mount might not show.
    const double dressed = baseOf(id).FV;
    player.rest(3);
    player.tap("equipMount/btnFrame");
    picture("tips");
    player.tap("btnUnload");
    CHECK(!entryOf(id).wornAt(EEquipType::Mount) && baseOf(id).FV < dressed);

    player.tap("btnSwapAllequip");
    player.tapRow(g_HeroTable.getOrEmpty(other).name.text);
    player.tap("row1/itemDefault");
    player.waitForWindow("qyEquipTipsWnd");
    player.pressBack();
    player.tap("row3/btnSwap");
    // The leader's mount was taken off above, so swapping this one row moves the other's mount
    // over and leaves that hero with none.
    CHECK(entryOf(id).wornAt(EEquipType::Mount) && !entryOf(other).wornAt(EEquipType::Mount));
    player.tap("btnSwapAll");
    // Swapping all the rows sends the mount back, so the leader's side of row3 is empty again.
    CHECK_EQ(player.read("row3/lbEquipDefault"), "无");
}

WALK(hero_bonds, Veteran) {
    const int id = leader();
    openLeader(player);
    player.tap("tab6");
    CHECK_EQ(player.countRows(), 6);

    CHECK(player.find("tab7/new") && !player.find("tab7/redDot"));
    player.tap("tab7");
    CHECK(!player.find("tab7/new"));
    // Keeps the part of the text in front of the marker, which must differ between the two places.
    // Without the marker find gives npos, and substr then returns the whole text.
    const auto promised = [&](const char* place) {
        const std::string bonus = player.read(place);
        return bonus.substr(0, bonus.find("可带来"));
    };
    CHECK(promised("place1/lbBonus") != promised("place2/lbBonus"));  // nobody serves twice
    const double alone = baseOf(id).FV;
    player.tap("place1/btnTouch");
    player.tapRow(0);
    CHECK(player.find("place1/btnUnload") && baseOf(id).FV > alone);
    picture("partner");
    player.tap("place1/btnUnload");
    // Exactly the old value: taking the partner away must leave nothing of the bonus behind.
    CHECK_EQ(baseOf(id).FV, alone);

    // No button leads to these two.
    showEquipFateListWnd(id, EFateType::Weapon);
    CHECK(player.find("lbInUse"));
    player.rest(1);
    player.pressBack();
    showHeroFasionTipWnd(id);
    player.tap("btnClose");
}
