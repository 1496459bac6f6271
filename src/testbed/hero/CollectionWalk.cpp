/*
 * Plays a scripted player through the handbook, soul hall, atlas, temple and tags, tapping
 * controls by name and reading labels back. Most walks note a value such as diamonds, gold or
 * fight value before a step and compare it after, so the note has to be taken ahead of the tap
 * that changes it. Labels are compared with what the windows show, wealth and strength with the
 * game data. A walk that needs a special state gets it from a setup function that changes the
 * role.
 */
#include "gamelogic/hero/Openers.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/wealth.h"

namespace {

constexpr int kLiubei = 2001;

double diamonds() { return wealth(ECommonAwardType::Diamond); }
// The result of find is used unchecked, so the hero has to be owned. The value is looked up anew
// on each call, which lets a walk compare two moments.
double fightValue(int heroId) { return g_GameData.HeroList.find(heroId)->HeroBaseInfo.FV; }

// With a single fragment, a tap on a row chooses it at once: hero_temple taps two rows in
// succession, whereas hero_temple_buff, which lacks this setup, has to get past the count window
// first.
void leaveOneFragmentEach(Role& role) {
    for (const HeroEntry& hero : role.game.HeroList) role.game.HeroFragList.put({hero.id(), 1});
}

}  // namespace

WALK(hero_handbook, Veteran) {
    visitBuilding(player, EBuildingType::Preview);
    player.tap("tab2");
    const double before = diamonds();
    player.tap("target.1/icon");
    CHECK(diamonds() > before);
    CHECK_EQ(player.read("target.1/lbTaken"), "已领取");

    player.rest(3);
    player.tap("btnPreview");
    CHECK_EQ(player.read("lbHeroName"), "刘备");
    player.tapRow(1);
    CHECK_EQ(player.read("lbHeroName"), "关羽");
    // The name is kept instead of written out, so the check only demands that another skill shows
    // another name.
    const std::string attack = player.read("lbSkillName");
    player.tap("skill.2");
    CHECK(player.read("lbSkillName") != attack);
    player.rest(1);
    picture("skill");

    player.tap("btnComment");
    CHECK_EQ(player.countRows(), 6);
    // Read as a number before the tap, so the check holds for whatever count the comment has: 7
    // must turn into "8". A label that is no number would make stoi throw.
    const int thumbs = std::stoi(player.readRow(0, "lbThumbs"));
    player.tapRow(0, "btnThumb");
    CHECK_EQ(player.readRow(0, "lbThumbs"), std::to_string(thumbs + 1));
    player.tap("btnComment");
    player.type("edComment", "义薄云天");
    picture("typing");
    player.tap("btnSend");
    // Rows count from 0, so the new comment is expected fourth, below three others, and not on
    // top.
    CHECK_EQ(player.readRow(3, "txtContent"), "义薄云天");
    picture("commented");
}

WALK(hero_handbook_menu, Newcomer) {
    // No button leads here.
    showHandBookListWnd();
    player.tap("btnHero");
    CHECK(player.seesWindow("qyHeroHandbookWnd") && !showHandBookListWnd.isShown());
}

WALK(hero_souls, Veteran) {
    visitBuilding(player, EBuildingType::HeroSoul);
    player.tap("tab2");
    const double gold = wealth(ECommonAwardType::Gold), strength = fightValue(kLiubei);
    player.tapRow(0);
    player.tapEach({"slot.1", "grade.1/btnBuy"});
    CHECK(player.find("grade.1/spriteUse"));
    // The price is exact, while the gain in strength below need only be positive. That gain is
    // measured on kLiubei, so the first row must hold a soul that strengthens this hero.
    CHECK_EQ(wealth(ECommonAwardType::Gold), gold - 500000);
    CHECK(fightValue(kLiubei) > strength);
    player.rest(3);
    picture("bought");

    player.tap("btnClose");
    CHECK_EQ(player.read("bonus.1/lbAttribute"), "物攻");
    picture("lit");
    // Each btnClose shuts one window. Both are needed to get back to the list whose first row
    // shows the count.
    player.tapEach({"slot.1", "btnUse", "btnClose", "btnClose"});
    CHECK_EQ(player.readRow(0, "lbCount"), "已点亮：1/4");

    player.tap("btnRank");
    // The row is found by the player's own name, wherever it ranks. Its value of 1 matches the one
    // soul lit out of four.
    CHECK_EQ(player.readRow(game.role().game.BaseInfo.RoleName, "dgValue"), "1");
    player.pressBack();
    player.tap("btnHeroAtlas");
    CHECK(player.seesWindow("qyHeroAtlasWnd") && !player.seesWindow("qyHeroSoulHallWnd"));
    player.tap("btnClose");
    CHECK(player.seesWindow("qyHeroSoulHallWnd"));
}

WALK(hero_atlas_from_handbook, Veteran) {
    visitBuilding(player, EBuildingType::Preview);
    player.tapRow("典韦");
    player.waitForWindow("qyGetWayNewHeroWnd");
    player.pressBack();

    player.tapEach({"btnSoulHall", "btnHeroAtlas", "btnLocate"});
    CHECK(player.find("finger"));
    player.tapEach({"portrait.26", "btnAction"});
    CHECK(player.seesWindow("qyGetWayNewHeroWnd") && !showHeroAtlasDetailWnd.isShown());
    picture("get_way");
    for (int window = 0; window < 3; ++window) player.pressBack();  // the way it came
    // Tapping this handbook button shows that three steps back were enough to return to where the
    // walk began.
    player.tap("btnPreview");
}

WALK(hero_atlas, Newcomer) {
    player.tapEach({"menuHero", "btnHeroAtlas", "btnLocate"});
    CHECK(player.find("finger"));
    picture("located");

    const double before = diamonds();
    // The relation may be claimed only once all three are lit. The check at the head of the loop
    // therefore runs with none, one and two of them lit, and the tap after the loop comes with the
    // third.
    for (const char* swornBrother : {"portrait.26", "portrait.27", "portrait.29"}) {
        CHECK(!player.find("relation.1"));
        player.tapEach({swornBrother, "btnAction"});
        CHECK_EQ(player.read("btnAction"), "获取途径");
        player.rest(3);
        player.pressBack();
    }
    player.tap("relation.1");
    CHECK_EQ(player.read("lbRelationCount"), "图鉴关系：1/56");
    // Three portraits bring 50 each and the relation 100, so 250 in all. The sum is checked once,
    // at the end, against the amount from before the loop.
    CHECK_EQ(diamonds(), before + 3 * 50 + 100);
    player.rest(3);
    player.tap("btnPlus");
    player.drag({300, 300}, {1300, 400});
    player.rest(1);
    picture("near");
}

WALK(hero_temple, Veteran, leaveOneFragmentEach) {
    visitBuilding(player, EBuildingType::Home);
    player.tapEach({"tab2", "tab3", "tab1", "btnOffer"});
    const double jade = wealth(ECommonAwardType::Soul), strength = g_GameData.Formation.FV;
    player.tapRow(0);
    player.tapRow(1);
    // Two rows with one fragment each give two levels, and the next level reads 2, so the temple
    // starts from 0 here.
    CHECK_EQ(player.read("lbExp"), "+2级");
    CHECK_EQ(player.read("dgNextLevel"), "2");
    picture("chosen");

    // The path picks the button inside the panel, as the page behind has a btnOffer too, tapped
    // earlier.
    player.tap("panel/btnOffer");
    CHECK_EQ(player.toast(), "祭祀成功");
    CHECK_EQ(player.read("dgLevel"), "2");
    CHECK_EQ(player.readRow("生命", "lbNow"), "4000");
    CHECK_EQ(wealth(ECommonAwardType::Soul), jade - 1000);
    CHECK(g_GameData.Formation.FV > strength);
    picture("risen");
}

WALK(hero_temple_buff, Veteran) {
    visitBuilding(player, EBuildingType::Home);
    CHECK_EQ(player.read("lbNextBuff"), "武力型武将造成的伤害提高2%");
    player.tap("btnOffer");
    player.tapRow(0);
    player.waitForWindow("qyDecomposeHeroCountSelectWnd");
    // The count starts at 1 and the loop taps five times, which makes the x6 checked below.
    for (int fragments = 1; fragments < 6; ++fragments) player.tap("btnPlus");
    picture("counting");
    player.tap("btnSure");
    player.waitForWindow("qyHeroTempleSelectWnd");
    CHECK(player.read("chosen.1/lbName").ends_with("x6"));
    CHECK_EQ(player.read("dgNextLevel"), "5");
    picture("chosen");

    player.tap("panel/btnOffer");
    // What was announced as the next buff is now the current one, and the announcement moves on
    // from 2% to 4%.
    CHECK_EQ(player.read("lbBuff"), "武力型武将造成的伤害提高2%");
    CHECK_EQ(player.read("lbNextBuff"), "武力型武将造成的伤害提高4%");
    picture("in_force");
}

WALK(hero_tags, Veteran) {
    player.tapEach({"menuHero", "tab3"});
    const int all = player.countRows();
    player.tapEach({"btnTag", "tag2.3", "summary2"});
    CHECK_EQ(player.read("lbName"), "骑兵");
    player.pressBack();
    player.waitForWindow("qyHeroTagWnd");
    picture("chosen");
    player.pressBack();
    // Both bounds matter: no rows would mean that the filter let nobody through, and as many as
    // before that it had no effect.
    CHECK(player.countRows() > 0 && player.countRows() < all);
    player.tap("btnClose");

    player.tapEach({"btnFight", "chapter.1", "level.3", "btnAttack", "btnBless"});
    CHECK(player.countRows() > 0);
    player.tap("tab2");
}
