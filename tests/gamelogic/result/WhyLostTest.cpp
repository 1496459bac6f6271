/*
 * Checks which advice a lost battle gives and where its button leads. The player is first stripped
 * of whatever could make a hero stronger, and that state is kept in poor_. A test then hands out a
 * single means of growth, or sets up a battle lost in a certain way, and reads the advice from the
 * board through lose() or straight from whyLost(). As several kinds of advice may apply at once,
 * each test has to shut out those it does not mean.
 */
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/result/whyLost.h"
#include "localserver/bag/Equipment.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyItemTable.h"
#include "tests/gamelogic/combat/InBattle.h"

namespace {

constexpr int kGuanYu = 2002, kSmallPill = 2020301;
constexpr std::string_view kFarStronger = "敌方比我方强得多，主公升级后再来";

class WhyLost : public InBattle {
protected:
    /// The player holds nothing that would make anybody stronger.
    void SetUp() override {
        // The base class comes first, as it sets up the game's data. The copy comes last, so that
        // it holds the player already stripped.
        InBattle::SetUp();
        g_GameData.BagItemList.clear();
        g_GameData.Wealth.set(ECommonAwardType::Gold, 0);
        g_GameData.Wealth.set(ECommonAwardType::Soul, 0);
        poor_ = g_GameData;
    }

    /// What the board tells of a lost level: how it ended, and what would help.
    std::pair<std::string, std::string> lose(const BattleInfo& record, bool toTheEnd) {
        const Value level = Value::record({{"LevelType", 1}, {"ForceId", 1}, {"LevelId", kSecondLevel}});
        start(&qyCombatSystem::startLevelBattle, record, level);
        g_CombatSystem->combatTalkId = 0;
        // A battle that is only paused counts as lost with both sides still standing; one fought
        // to its end has real losses to tell of. The grade is a defeat either way.
        toTheEnd ? fightToTheEnd() : g_CombatSystem->pause();
        // Has to be cleared before the board opens, or the advice to cast ultimates could take the
        // place of the one under test.
        g_CombatSystem->combatData->forgotUltimates = false;
        g_CombatSystem->combatData->setBalanceAwards(level, EBattleResult::Fail, {});
        showBalanceLose();
        player.waitForControl("btnReturn");
        return {player.read("lbEnding"), player.read("lbAdvice")};
    }

    // Fetch it anew each time instead of keeping the reference, since the tests replace g_GameData
    // as a whole. He must be in the list, as the pointer is not checked.
    static HeroEntry& guanYu() { return *g_GameData.HeroList.change(kGuanYu); }
    static void hold(const std::vector<Award>& things) {
        for (const Award& thing : things) {
            if (thing.awardType == ECommonAwardType::Item)
                g_GameData.BagItemList.put({{thing.awardId, thing.awardCount}});
            else if (thing.awardType == ECommonAwardType::HeroFrag)
                g_GameData.HeroFragList.put({thing.awardId, thing.awardCount});
            else
                g_GameData.Wealth.set(thing.awardType, thing.awardCount);
        }
    }
    /// With the gold to strengthen it.
    void findWeapon() {
        const auto weapons =
            g_ItemTable.getNeedShowEquipList(EEquipType::Weapon, g_HeroTable.getOrEmpty(kGuanYu).heroType);
        // The best weapon that his type of hero can wear; among equals the first is taken. The
        // table must offer at least one.
        const qyItemRecord& best = **std::ranges::max_element(weapons, {}, &qyItemRecord::quality);
        g_GameData.BagEquipList.put(newEquip(game.role(), best, best.quality));
        hold({{ECommonAwardType::Gold, 0, 100000}});
    }

    GameData poor_;
};

TEST_F(WhyLost, TheAdviceIsWhatBringsMostAndLeadsThere) {
    // Each case names the button, what to give, how the advice ends and the window the button must
    // open. What is given runs after the reset to poor_, so no case gains from the one before.
    const std::tuple<const char*, std::function<void()>, std::string, const char*> cases[] = {
        {"btnPartner", [] { hold({{ECommonAwardType::Item, kSmallPill, 50}}); },
         "关羽现在就能升到10级：先提升等级", "qyHeroDetailWnd_AddExp"},
        {"btnPartner",
         [] {
             guanYu().HeroBaseInfo.Level = 60;
             // The costs are worked out from the hero as he now stands, so his level has to be
             // changed first.
             hold(qualityCosts(guanYu().HeroBaseInfo));
         },
         "关羽可以进阶：先提升品质", "qyHeroDetailWnd"},
        {"btnPartner",
         [] {
             guanYu().HeroBaseInfo.Level = 60;
             hold(starCosts(guanYu().HeroBaseInfo));
         },
         "关羽可以升星：先提升星级", "qyHeroDetailWnd"},
        {"btnSkill", [] { guanYu().HeroSubInfo.SkillPoint = 90; }, "关羽的技能点还没有用完：先提升技能",
         "qyHeroDetailWnd"},
        {"btnEquip", [this] { findWeapon(); }, "的装备还能加强：先穿戴、强化装备", "qyHeroDetailWnd"},
        {"btnEquip",
         [this] {
             // Weighs two means against each other. With a single skill point the weapon brings
             // more; in the next case, with 9000 points at level 60, the skills do.
             guanYu().HeroSubInfo.SkillPoint = 1;
             findWeapon();
         },
         "的装备还能加强：先穿戴、强化装备", "qyHeroDetailWnd"},
        {"btnSkill",
         [this] {
             guanYu().HeroBaseInfo.Level = 60;
             guanYu().HeroSubInfo.SkillPoint = 9000;
             findWeapon();
         },
         "关羽的技能点还没有用完：先提升技能", "qyHeroDetailWnd"},
        {"btnPartner", [] { g_GameData.BaseInfo.Level = guanYu().HeroBaseInfo.Level = 70; },
         "关羽还能加强随从：把闲置的武将编入随从", "qyHeroDetailWnd"},
    };
    // With nothing in hand and nobody fallen, what is left is the advice to train heroes who deal
    // more damage.
    EXPECT_EQ(lose(longFight(), false).second, "守得住却打不快：多培养能伤敌的武将");
    player.rest(1);
    EXPECT_TRUE(player.find("btnEquip") && !player.find("btnSkill")) << "no skill can rise";
    player.tap("btnReturn");
    player.rest(1);
    for (const auto& [button, give, advice, screen] : cases) {
        SCOPED_TRACE(advice);
        g_GameData = poor_;
        give();
        // Only the end is compared, because the advice about equipment begins with the name of a
        // hero that the case leaves open.
        EXPECT_THAT(lose(longFight(), false).second, testing::EndsWith(advice));
        player.tap(button);
        player.waitForWindow(screen);
        EXPECT_FALSE(g_CombatSystem->isFighting());
        // Goes back to the main scene before the next case, with a limit so that a window that
        // stays open cannot hang the test.
        for (int step = 0; step < 5 && !g_MainScene->isOnlyMainVisible(); ++step) {
            player.pressBack();
            player.rest(1);
        }
    }
}

TEST_F(WhyLost, AnEnemyWhoDidMostOfItAloneIsNamed) {
    const auto fightAgainst = [](double firstAttack, double secondAttack) {
        BattleInfo record = teams("2001:10,2002:10", "4002:10,2:10");
        auto& enemies = record.EnemyFormation.front().HeroList;
        const auto arm = [](BattleInfo::Hero& hero, double attack) {
            hero.HeroAttr = {{EAttrType::PhysicAttack, EAttrAdditionType::Fixed, attack},
                             {EAttrType::MagicAttack, EAttrAdditionType::Fixed, attack},
                             {EAttrType::HP, EAttrAdditionType::Fixed, 1e9}};
        };
        arm(enemies[0], firstAttack);
        arm(enemies[1], secondAttack);
        return record;
    };
    const auto [ending, advice] = lose(fightAgainst(1e6, 0), true);
    EXPECT_THAT(ending, testing::StartsWith("我方全军覆没，敌方还有2人、"));
    EXPECT_THAT(ending, testing::EndsWith("；贾诩一人造成100%的伤害"));
    EXPECT_EQ(advice, kFarStronger) << "striking him first loses more battles than it wins";
}

TEST_F(WhyLost, WhoCanGrowNeedntWaitForAnotherLevel) {
    // Sets the player's level, which limits how far heroes may rise, and returns to the main scene
    // so that the next call starts from there.
    const auto adviceAtLevel = [this](int playerLevel, const BattleInfo& record) {
        g_GameData.BaseInfo.Level = playerLevel;
        const std::string advice = lose(record, true).second;
        player.tap("btnReturn");
        player.rest(1);
        return advice;
    };
    const BattleInfo hopeless = teams("2001:1", "2:90,2:90");
    // Every blow kills: one enemy falls before the other strikes.
    BattleInfo narrow = teams("2002:10", "2:10,2:10");
    for (auto* side : {&narrow.SelfFormation, &narrow.EnemyFormation})
        for (BattleInfo::Hero& hero : side->front().HeroList)
            hero.HeroAttr = {{EAttrType::PhysicAttack, EAttrAdditionType::Fixed, 1e6},
                             {EAttrType::HP, EAttrAdditionType::Fixed, 100}};
    // His level as it is now. A player one level above leaves him room to grow, while a player of
    // the same level does not.
    const int limit = guanYu().HeroBaseInfo.Level;
    EXPECT_EQ(adviceAtLevel(limit + 1, hopeless), kFarStronger) << "there is nothing to raise them with";
    EXPECT_EQ(adviceAtLevel(limit + 1, narrow), "") << "the next try may be won";
    hold({{ECommonAwardType::Item, kSmallPill, 50}});
    EXPECT_THAT(adviceAtLevel(limit + 1, hopeless), testing::EndsWith("先提升等级"));
    // The pills are still in the bag. They are of no use once the heroes have reached the player's
    // level.
    EXPECT_EQ(adviceAtLevel(limit, hopeless), kFarStronger) << "they are as high as they may be";
}

TEST_F(WhyLost, WhoOnlyHadToHoldOutIsntToldThatTheEnemyIsFarStronger) {
    // The same teams lead to the advice about a far stronger enemy in a lost level. In a trial of
    // survival nothing is said, even though the whole team has fallen.
    start(&qyCombatSystem::startTrial, teams("2001:1", "2:90,2:90"),
          Value::record({{"TrialType", ETrialType::LimitRoundSurvival}}));
    fightToTheEnd();
    player.rest(0.1);
    g_CombatSystem->combatData->forgotUltimates = false;
    ASSERT_TRUE(battle().leftPlayer.isAllDied());
    EXPECT_EQ(whyLost().advice, "");
}

TEST_F(WhyLost, WhatAHeroCastsUnaskedIsNoUltimateOfThePlayers) {
    constexpr std::string_view kRoarsAtFirst = "2004:90", kTough = "2:90";
    BattleInfo record = teams(kRoarsAtFirst, kTough);
    // Life that cannot be used up within the eight rounds set below, so the battle ends by its
    // limit and not by a death.
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation})
        side->front().HeroList.front().HeroAttr = {{EAttrType::HP, EAttrAdditionType::Fixed, 1e9}};
    record.MaxRound = 8;
    start(&qyCombatSystem::startLevelBattle, record);
    fightToTheEnd();
    // Here the mark for forgotten ultimates is left as the battle made it, since it is what the
    // test is about. The player taps nothing, so what the hero casts by himself must not clear it.
    player.rest(0.1);
    g_GameData.BaseInfo.Level = 1;
    EXPECT_EQ(whyLost().advice, "整场没有放出绝技：头像亮起时点它") << "auto-battle is still locked";
    // The same battle is asked again with only the level changed, so the difference in the advice
    // comes from the level alone.
    g_GameData.BaseInfo.Level = 90;
    EXPECT_EQ(whyLost().advice, "整场没有放出绝技：头像亮起时点它，或打开“自动”");
}

}  // namespace
