/*
 * Raises one hero in every way the detail window offers, such as equipment, experience, skills,
 * training, stars and fates, and checks what is told, paid and sent. The fixture doesn't enter the
 * game by itself: a test calls open, which stores its changes to the role, enters as a veteran and
 * shows the hero on the wanted tab. The role is prepared on the server's side during that entry,
 * while the checks mostly read the client's copy in g_GameData. Two tests at the end use a
 * newcomer instead and change the data after entering.
 */
#include "base/text/AmountText.h"
#include "base/util/qyGameCore.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "localserver/bag/Equipment.h"
#include "localserver/hero/Heroes.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/letsGo.h"

namespace {

using namespace testing;
using namespace MSG_ID;

constexpr int kGuanYu = 2002, kSmallPill = 2020301;

/// Guan Yu at level 20 in the hands of a veteran.
class GrowingHero : public AsVeteran {
protected:
    GrowingHero() {
        // The lambda looks at prepare when the game is entered, not when it is made, so open can
        // still fill it in. Guan Yu is put in first, which lets a test change him.
        game.switches().prepareRole = [this](Role& role) {
            role.game.HeroList.put(grownHero(kGuanYu, 20, 1, 0));
            if (prepare) prepare(role);
        };
    }
    // Left empty so that the game isn't entered before the test has said how the role should look.
    // A test therefore has to call open before it touches the player or the hero.
    void SetUp() override {}

    void open(EHeroDetailTab tab, std::function<void(Role&)> change = {}) {
        // The change must be stored before AsVeteran::SetUp, which is where the role gets
        // prepared.
        prepare = std::move(change);
        AsVeteran::SetUp();
        showHeroDetailWnd(kGuanYu, heroesOf(EHeroTabType::Battle), EHeroTabType::Battle, tab);
        player.waitForWindow("qyHeroDetailWnd");
    }

    static void hold(Role& role, int item, int count) {
        // Whatever the veteran already has goes first, so the bag ends up with the given count and
        // not with a sum.
        role.game.BagItemList.remove(item);
        Role::add(role.game.BagItemList, item, count);
    }
    // Gives the client's copy and expects the hero to be there, so it can't be used before open or
    // after the list is emptied.
    static const HeroEntry& hero() { return *g_GameData.HeroList.find(kGuanYu); }

    std::function<void(Role&)> prepare;
};

TEST_F(GrowingHero, AllPiecesAreRaisedForWhatTheQuestionNames) {
    constexpr int kSilver = 2030001;
    double gold = 0;
    // The change runs inside open, so gold holds its value once open returns.
    open(EHeroDetailTab::Detail, [&](Role& role) {
        HeroEntry& wearer = *role.game.HeroList.change(kGuanYu);
        for (const EEquipType slot : {EEquipType::Weapon, EEquipType::Armor, EEquipType::Mount})
            dress(role, wearer, slot, 0, 10);
        // Just enough to bring three pieces from level 10 to 11, and one coin over. That coin must
        // be left after the forging.
        gold = forgeAll(wearer, 11).gold + 1;
        role.game.Wealth.set(ECommonAwardType::Gold, gold);
        hold(role, kSilver, 7);
    });
    // The question names two prices: raising everything to the player's level, and the part that
    // the gold covers, which is gold - 1 for three steps.
    const Forging all = forgeAll(hero(), g_Self->getLevel());
    player.tap("btnAuto");
    EXPECT_TRUE(
        player.seesText(fmt::format("全部强化至{}级需{}金币。是否先花费{}金币，共强化3次（每件至少11级）？",
                                    g_Self->getLevel(), amountText(all.gold), amountText(gold - 1))));
    player.tap("btnYes");
    player.rest(2);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Gold], 1);
    EXPECT_THAT(forgeAll(hero(), 11).raised, 0);

    player.tap("btnAuto");
    EXPECT_EQ(player.toast(), "金币不足");
    // Confirming sells the seven pieces of silver at 2000 each, which gives 14001 with the coin
    // left over. Nothing is forged with it yet.
    player.tap("btnSure");
    player.rest(1);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Gold], 1 + 7 * 2000)
        << "the silver in the bag is sold first";
}

TEST_F(GrowingHero, AHeldPressFeedsAllOfAKindAndATapOne) {
    open(EHeroDetailTab::Detail, [](Role& role) { hold(role, kSmallPill, 6); });
    // The tap takes one of the six pills and the held press the other five in a single request.
    // The tap after that finds none left and sends nothing, so two requests remain.
    player.tapEach({"btnAddExp", "btnFrame1"});
    player.rest(0.5);
    EXPECT_TRUE(letsGoByItself(player, game, "btnFrame1", WS_Hero_Upgrade_Req, 1));
    EXPECT_EQ(player.toast(), "经验道具不足");
    player.rest(0.5);
    player.tap("btnFrame1");

    const auto sent = game.sent(WS_Hero_Upgrade_Req);
    ASSERT_THAT(sent, SizeIs(2));
    EXPECT_EQ(sent[0]["Count"].integer(), 1);
    EXPECT_EQ(sent[1]["Count"].integer(), 5);
}

TEST_F(GrowingHero, ARefusalTakesThePreviewOfALevelBack) {
    open(EHeroDetailTab::Detail);
    player.tap("btnAddExp");
    game.switches().refuseNext = EErrorCode::NotEnoughItems;
    player.hold("btnFrame4", 1);
    // The count shows that the press went on for a while before the request was sent, so there was
    // a preview to take back. After the refusal both labels must read 20 again.
    ASSERT_GT(game.sent(WS_Hero_Upgrade_Req).at(0)["Count"].integer(), 5);
    player.rest(0.5);
    EXPECT_EQ(player.read("bmCurrLevel"), "20");
    EXPECT_EQ(player.read("bmLevel"), "20");
}

TEST_F(GrowingHero, ClosingInTheMiddleOfAPressFeedsNothing) {
    open(EHeroDetailTab::Detail);
    player.tap("btnAddExp");
    player.waitForControl("btnFrame4");
    // Closes the window in the first frame whose preview leaves level 20, while the finger is
    // still down.
    player.afterEachFrame = [this] {
        if (player.read("bmLevel") != "20") showHeroDetailAddExpWnd.hide();
    };
    player.hold("btnFrame4", 1);
    EXPECT_FALSE(showHeroDetailAddExpWnd.isShown());
    EXPECT_EQ(player.read("bmLevel"), "20");
    // Opening the window once more and waiting would bring out a request that the broken-off press
    // had left waiting.
    player.tap("btnAddExp");
    player.rest(1);
    EXPECT_TRUE(showHeroDetailAddExpWnd.isShown());
    EXPECT_THAT(game.sent(WS_Hero_Upgrade_Req), IsEmpty());
}

TEST_F(GrowingHero, ASkillRisesAsFarAsPointsAndBooksGo) {
    // With no books in the bag the three points are the limit, so the skill ends at level 4 with
    // no points left.
    open(EHeroDetailTab::Skill, [](Role& role) {
        hold(role, kSkillBook, 0);
        ownedHero(role, kGuanYu)->HeroSubInfo.SkillPoint = 3;
    });
    EXPECT_TRUE(letsGoByItself(player, game, "skill1/btnAddUp", WS_Hero_UpgradeSkill_Req));
    EXPECT_EQ(player.toast(), "技能点不足");
    player.rest(0.5);
    EXPECT_EQ(hero().SkillList[0].Level, 4);
    EXPECT_EQ(player.read("lbHeroSkillPoint"), "0");

    player.tap("skill1/btnAddUp");
    // The whole press was told in one request, and a tap without points adds none.
    EXPECT_THAT(game.sent(WS_Hero_UpgradeSkill_Req), SizeIs(1));
    EXPECT_FALSE(player.find("skill5/btnAddUp")) << "its quality is too low";
}

TEST_F(GrowingHero, ABatchOfTrainingsTellsWhatTheDiamondsCover) {
    open(EHeroDetailTab::XiLian, [](Role& role) { role.game.Wealth.set(ECommonAwardType::Diamond, 70); });
    const int each = Training(hero()).price(TrainWith::Diamonds).awardCount;
    player.tapEach({"tkBatch", "btnXiulian2"});
    player.rest(0.5);
    // The division drops the remainder, so the sum covers whole trainings. At a price of 20, say,
    // it would be 60 for three trainings, with 10 diamonds left.
    EXPECT_TRUE(player.seesText(fmt::format("先用{}钻石", 70 / each * each)));
    player.tapText("确定");
    player.rest(0.5);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], 70 % each);
}

TEST_F(GrowingHero, WhatLacksIsToldAndNothingIsAsked) {
    open(EHeroDetailTab::StarUp, [](Role& role) {
        role.game.Wealth.set(ECommonAwardType::Soul, 0);
        role.game.Wealth.set(ECommonAwardType::Gold, 0);
    });
    player.tap("btnStarup");
    EXPECT_EQ(player.toast(), "魂玉不足，可在铁匠铺炼化武将碎片获得");
    player.tapEach({"tab5", "btnStarup"});
    EXPECT_EQ(player.toast(), "金币不足");
    // The lack of gold opens the window for selling, which has to be closed before the next button
    // can be reached.
    player.waitForWindow("qyShopAutoSellWnd");
    player.pressBack();
    player.tap("btnAwake");
    EXPECT_THAT(player.toast(), HasSubstr("星级不足"));
    player.tap("btnAuto");
    EXPECT_EQ(player.toast(), "没有可以强化的装备");
    EXPECT_THAT(game.sent(WS_Hero_UpgradeStar_Req), IsEmpty());
    EXPECT_THAT(game.sent(WS_Hero_UpgradeQuality_Req), IsEmpty());
}

TEST_F(GrowingHero, ARefusedRequestNamesNoHeroForTheNextWindow) {
    open(EHeroDetailTab::StarUp);
    ask::WS_Hero_UpgradeStar_Req(kGuanYu);
    // Asked for before the first answer is in. If this refused request replaced the remembered
    // hero, the star window would show him instead of Guan Yu.
    ask::WS_HeroFrag_Compose_Req(2001);
    player.waitForWindow("qyShowHeroStarUpWnd");
    player.rest(1);
    EXPECT_THAT(player.read("hero/lbName"), HasSubstr("关羽"));
}

TEST_F(GrowingHero, ThePartnerTabIsLeftForAHeroThatTakesNone) {
    open(EHeroDetailTab::Partner);
    EXPECT_EQ(qyGameCore::Instance().getConfigValue(ofRole("HeroGuide_7")), "1");
    EXPECT_TRUE(player.find("tab6/new"));
    EXPECT_EQ(player.read("place1/lbLock"), "武将70级开启");

    // The partner tab is still the current one when this hero is shown. He has no such tab, so the
    // window must fall back to one that he has.
    const int humblest = heroesOf(EHeroTabType::UnUse).back();
    ASSERT_EQ(g_HeroTable.getHeroRarity(humblest), 1);
    showHeroDetailWnd(humblest);
    EXPECT_FALSE(player.find("tab7"));
    EXPECT_FALSE(player.find("btnRight"));
    EXPECT_TRUE(player.find("lbPosition"));
}

TEST_F(GrowingHero, TheWindowClosesWhenItsHeroIsGone) {
    open(EHeroDetailTab::Fate);
    // An empty list takes the hero away under the open window, which must close instead of showing
    // someone who is no longer owned.
    g_Self->kHeroHandler->updateHeroList(Value::list());
    player.rest(1);
    EXPECT_FALSE(showHeroDetailWnd.isShown());
}

TEST_F(GrowingHero, AnotherEquipmentFateCostsGold) {
    open(EHeroDetailTab::Fate, [](Role& role) { ownedHero(role, kGuanYu)->FateEquipList.clear(); });
    EXPECT_EQ(player.countRows(), 4);
    const double gold = g_GameData.Wealth[ECommonAwardType::Gold];
    showEquipFateListWnd(kGuanYu, EFateType::Weapon);
    player.tapRow(0, "btnChange");
    player.tapText("确定");
    // Waits for the sign that the new fate is in use, because the gold is compared right after it
    // and changes with the answer.
    player.waitForControl("lbInUse");
    EXPECT_LT(g_GameData.Wealth[ECommonAwardType::Gold], gold);
}

TEST_F(GrowingHero, AComposedHeroIsPresentedAndOwned) {
    open(EHeroDetailTab::Detail);
    const int id = heroesOf(EHeroTabType::UnObtain).front();
    ask::WS_HeroFrag_Compose_Req(id);
    player.waitFor("its name", [&] { return player.seesText(g_HeroTable.getOrEmpty(id).name.text); }, 5);
    EXPECT_TRUE(g_GameData.HeroList.find(id));
}

TEST_F(GrowingHero, TheFateWindowClosesOnATapOnItsCellsButNotOnADrag) {
    open(EHeroDetailTab::Detail);
    showHeroFateWnd(kGuanYu);
    const Vec2 cell = player.middleOf(player.waitForControl("txtNames"));
    // The drag starts at the very point that is tapped later, so the movement of 80 is all that
    // tells the two apart.
    player.drag(cell, {cell.x, cell.y + 80});
    player.rest(1);
    ASSERT_TRUE(showHeroFateWnd.isShown());
    player.tapAt(cell);
    player.rest(1);
    EXPECT_FALSE(showHeroFateWnd.isShown());
}

TEST_F(GrowingHero, TheTipsOfAPieceWithASuitAndFiveGemsStayOnTheScreen) {
    open(EHeroDetailTab::Detail);
    const int wearer = heroesOf(EHeroTabType::Battle).front();
    // Works on a copy and puts it back into the client's data. The server doesn't know of these
    // gems, so nothing may be asked about them here.
    HeroEntry dressed = *g_GameData.HeroList.find(wearer);
    for (HeroEntry::Worn& worn : dressed.EquipList) {
        // Five entries make the tips as long as this test needs. Their item id plays no part in
        // the checks, which look at positions.
        worn.Equip.AttrInfo.GemAttr.assign(5, {kSmallPill, worn.Equip.AttrInfo.MAttr});
        worn.Equip.AttrInfo.Addition = 0.1;
    }
    g_GameData.HeroList.put(dressed);
    showHeroDetailWnd(wearer);
    player.tap("equipMount/btnFrame");
    for (const auto* control : {"layerTips/lbName", "layerTips/btnUnload"})
        EXPECT_THAT(player.middleOf(player.waitForControl(control)).y,
                    AllOf(Gt(30), Lt(engine::kDesignSize.height - 30)));
    player.pressBack();
    EXPECT_FALSE(player.find("layerTips"));
    EXPECT_TRUE(showHeroDetailWnd.isShown());
}

TEST_F(GrowingHero, TheTutorialFindsWhatItPointsAt) {
    open(EHeroDetailTab::Detail);
    for (const auto* control : {"btnAddExp", "btnAuto", "equipWeapon/btnFrame", "equipArmor/btnFrame",
                                "btnRight", "tab2", "tab3", "tab5", "btnClose"})
        EXPECT_TRUE(player.find(control)) << control;
    using enum EHeroDetailTab;
    for (const auto& [tab, control] :
         {std::pair(Skill, "skill1/btnAddUp"), {Phase, "btnStarup"}, {XiLian, "btnXiulian1"}}) {
        // No frame passes between the touch and the search, so the tab has to build its controls
        // within the call.
        touchHeroDetailTab(tab);
        EXPECT_TRUE(player.find(control)) << control << " is aimed at in the same frame";
    }

    const std::string first = player.read("layerAvatar/lbName");
    // Going on to the next hero keeps the training tab open, which is why its button must still be
    // found.
    showNextHeroInDetail();
    EXPECT_NE(player.read("layerAvatar/lbName"), first);
    EXPECT_TRUE(player.find("btnXiulian1"));

    showHeroListWnd();
    player.waitForWindow("qyHeroListWnd");
    EXPECT_TRUE(player.find("list/btnTouch"));
    selectHeroListTab(static_cast<int>(EHeroTabType::UnObtain));
    EXPECT_TRUE(player.find("fragList/btnTouch"));
}

using NewcomersHeroes = InGame;

TEST_F(NewcomersHeroes, ShowOnlyTheNextLockedTab) {
    // The server's role and the client's copy are set together, so that both agree on level 1.
    game.role().game.BaseInfo.Level = g_GameData.BaseInfo.Level = 1;
    showHeroDetailWnd(kGuanYu);
    player.tap("tab6");
    EXPECT_TRUE(showLockTipWnd.isShown());
    EXPECT_TRUE(player.find("tab6")->isGrey());
    EXPECT_FALSE(player.find("tab3") || player.find("tab7"));
}

TEST_F(NewcomersHeroes, AreNotComposedOfNoFragments) {
    // Takes the first hero whose preShow is 0. Three fragments of him must neither fill the bar
    // nor raise the notice that a hero can be composed.
    const auto troop = std::ranges::find(g_HeroTable.records(), 0, &qyHeroRecord::preShow);
    g_GameData.HeroFragList.put({troop->id, 3});
    showHeroListWnd();
    player.tap("tab4");
    Node& card = player.row(troop->name.text, "fragList");
    EXPECT_EQ(card.find<Progress>("progress")->percent(), 0);
    EXPECT_FALSE(g_Self->kHeroHandler->getUnObtainHeroNotify());
}

}  // namespace
