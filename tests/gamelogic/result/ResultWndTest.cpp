/*
 * Plays through the boards of victory and defeat and what follows them: the order in which things
 * appear, the run that leads from one level to the next, and what interrupts it. Tests about the
 * board itself use fight(), which pauses a battle and puts in the grade by hand; tests about a run
 * use winLevel(), which plays a real level to its end. The server's role and the client's
 * g_GameData are separate copies, so a test changes the one that the step in question reads, or
 * both. Since windows act on their own after a while, the lengths of the rests are part of what is
 * checked.
 */
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/result/Events.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/result/Openers.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/common/ClaimState.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/task/qyMainTaskTable.h"
#include "tests/gamelogic/combat/InBattle.h"

using testing::ElementsAre, testing::EndsWith, testing::HasSubstr, testing::IsEmpty, testing::Pair,
    testing::SizeIs, testing::StartsWith;

namespace {

constexpr int kLiubei = 2001, kGuanyu = 2002, kNotOwned = 1001;

class Result : public InBattle {
protected:
    using Fighter = qyCombatResult::HeroRow;

    /// Nothing in the city keeps a run of levels from going on.
    Result() {
        // Wraps the preparation set before and calls it first. The old function is captured by
        // value, as a reference would make the new one call itself. The constructor runs before
        // SetUp(), so the hook is in place by then.
        game.switches().prepareRole = [before = game.switches().prepareRole](Role& role) {
            before(role);
            role.game.Wealth.set(ECommonAwardType::BarMoney, 0);
            role.game.store("ActivityAct.AccountAward.CreateRole.IsAward", 1);
            // Marks each main task as already paid, so that none waits to be claimed and stops a
            // run.
            for (const auto& task : g_MainTaskTable.records())
                role.notebook.open<std::vector<int>>("MainTasksPaid").push_back(task.id);
        };
    }
    void SetUp() override {
        InBattle::SetUp();
        // A free draw at the tavern would stop a run too, as ARunStopsForWhatWaits shows by
        // setting this to 1.
        g_GameData.store("BarInfo.Normal.DailyFree", 0);
    }

    /// A battle of that kind has been fought, and the server has answered.
    void fight(Start kind, EBattleResult grade, const Value& answer = {}, const Value& awards = {},
               double rank = 0) {
        BattleInfo record = longFight();
        // The third place is given to Guanyu, so the record needs at least three heroes in its
        // first team.
        record.SelfFormation[0].HeroList[2].HeroBaseInfo.TemplateId = kGuanyu;
        start(kind, record, answer);
        g_CombatSystem->pause();
        // The grade comes from the caller and not from the paused fight. The same answer is used
        // for starting the battle and for its awards, so a level or node named in it is known to
        // both.
        g_CombatSystem->combatData->setBalanceAwards(answer, grade, awards, rank);
    }
    // Unlike fight(), this lets the level be won in earnest and waits for the board to open
    // without being asked. The grade and the progress are then the game's own.
    void winLevel(int levelId) {
        startLevel(levelId);
        g_CombatSystem->combatTalkId = 0;
        fightToTheEnd();
        player.waitForWindow("qyBalanceWinWnd");
    }
    static Value level(int levelId) {
        return Value::record({{"LevelType", 1}, {"ForceId", 1}, {"LevelId", levelId}});
    }
    static std::string inSlot(int slot, const char* control) {
        return fmt::format("slot.{}/{}", slot, control);
    }
    static std::string digits(const std::string& control) {
        // A control that is missing and one that is no DigitLabel both read "hidden", since
        // dynamic_cast gives null for either.
        const auto* label = dynamic_cast<DigitLabel*>(Traveller::find(control));
        return label ? label->text() : "hidden";
    }
    static std::string attackTitle() { return static_cast<Button*>(Traveller::find("btnAttack"))->title(); }
    static std::string titleOf(const char* button) {
        return static_cast<Button*>(Traveller::find(button))->title();
    }
    static std::string nextTitle() { return titleOf("btnNext"); }
    // Returns one flag for each control in the order given, so that a failed ElementsAre tells
    // which of them differs.
    static std::vector<bool> seen(std::initializer_list<std::string> controls) {
        std::vector<bool> all;
        for (const std::string& control : controls) all.push_back(sees(control));
        return all;
    }
};

TEST_F(Result, AVictoryRevealsItsStarsHeroesAndFirstSixAwardsInTurn) {
    Value awards = Value::list();
    // The counts run from 1 to 9, so each award can be told by its number: the sixth place must
    // read 6, and the 9 - 6 = 3 without a place become "+3".
    for (int count = 1; count <= 9; ++count) awards.push(Value::record({{"Type", 1}, {"Count", count}}));
    fight(&qyCombatSystem::startArenaBattle, EBattleResult::Win2, {}, awards);
    // Slots run against the order of the rows: of these three the last, Guanyu, stands in slot 1
    // and the first, Liubei, in slot 3. The hero the player does not own leaves slot 2 empty.
    g_CombatSystem->combatResult.resultInfo[0] = {Fighter{.templateId = kLiubei, .mvp = true},
                                                  Fighter{.templateId = kNotOwned},
                                                  Fighter{.templateId = kGuanyu, .dead = true}};
    showBalanceWin(false);
    // Early enough that the first star is out and nothing after it is.
    player.rest(0.3);
    EXPECT_THAT(seen({"star.1", "star.2", inSlot(1, "hero"), "btnReturn"}),
                ElementsAre(true, false, false, false));

    player.waitForControl("btnReturn", 2);
    // Win2 is worth two stars, so the third stays away even when the board is complete. An arena
    // battle has no next one to lead to.
    EXPECT_THAT(seen({"star.2", "star.3", "btnNext", "btnTalk"}), ElementsAre(true, false, false, false));
    EXPECT_THAT(seen({inSlot(1, "lbDead"), inSlot(1, "spMvp"), inSlot(2, "hero"), inSlot(3, "lbDead"),
                      inSlot(3, "spMvp"), inSlot(4, "hero")}),
                ElementsAre(true, false, false, false, true, false));
    EXPECT_EQ(digits("award.6/lbNum"), "6");
    EXPECT_EQ(Traveller::read("award.6/lbMore"), "+3");
}

TEST_F(Result, WhatCameOfAVictoryFillsThePlaceOfAwardsThatThereAreNot) {
    // Opens the board anew with the given awards and compares heights: a y smaller than that of
    // the line means that the outcome has moved into the space of the awards.
    const auto standsAmongAwards = [this](const Value& awards) {
        fight(&qyCombatSystem::startArenaBattle, EBattleResult::Win2, {}, awards);
        g_CombatSystem->combatData->outcome = "占领成功";
        showBalanceWin(false);
        player.waitForControl("btnReturn");
        return Traveller::find("lbOutcome")->position().y < Traveller::find("line")->position().y;
    };
    EXPECT_FALSE(standsAmongAwards(Value::list({Value::record({{"Type", 1}, {"Count", 5}})})));
    EXPECT_TRUE(standsAmongAwards({}));
}

TEST_F(Result, HeroesShowWhatTheyGainedAcrossLevels) {
    // The battle has to start before the heroes are raised, because the gains are measured from
    // what they were at its start.
    fight(&qyCombatSystem::startArenaBattle, EBattleResult::Win3);
    const auto raise = [](int templateId, int toLevel, double exp) {
        // Works on a copy and puts it back into the list as a whole. The hero must be one the
        // player owns, as the pointer is not checked.
        HeroEntry hero = *g_Self->kHeroHandler->getHeroByTemplateId(templateId);
        hero.HeroBaseInfo.Level = toLevel, hero.HeroBaseInfo.Exp = exp;
        hero.HeroSubInfo.SkillPoint += 7;
        g_GameData.HeroList.put(hero);
    };
    const auto need = [](int heroLevel) { return g_HeroUpgradeTable.getHeroUpgradeNeedExp(heroLevel); };
    raise(kLiubei, 10, 5);
    // Experience equal to the whole need of level 10 means that he can take no more, so his slot
    // shows the "full" label in place of a number.
    raise(kGuanyu, 10, need(10));
    g_CombatSystem->combatResult.resultInfo[0] = {Fighter{.templateId = kGuanyu},
                                                  Fighter{.templateId = kLiubei}};
    showBalanceWin(false);
    player.waitForControl("btnReturn");

    // Liubei, in slot 1, went from the start of level 8 to 5 points into level 10. The gain adds
    // up the levels between: the needs of 8 and 9, and then the 5.
    EXPECT_EQ(digits(inSlot(1, "dgExp")), fmt::format("+{:.0f}", need(8) + need(9) + 5));
    EXPECT_EQ(digits(inSlot(1, "dgSkillPoint")), "+7");
    EXPECT_THAT(
        seen({inSlot(1, "lbLevelUp"), inSlot(1, "lbExpFull"), inSlot(2, "lbExpFull"), inSlot(2, "dgExp")}),
        ElementsAre(true, false, true, false));
}

TEST_F(Result, AFirstWinLeadsOnByItselfAndAReplayDoesNot) {
    winLevel(kSecondLevel);
    EXPECT_TRUE(g_Self->isFirstPassForce());
    // The board must still be there after 3.5 seconds and give way to the next level within 3
    // more.
    player.rest(3.5);
    EXPECT_TRUE(sees("btnNext"));
    player.waitForWindow("qyLevelWnd", 3);
    EXPECT_FALSE(g_CombatSystem->isFighting());
    // The number in brackets is the countdown of a run; without a run the title is the bare word.
    EXPECT_EQ(attackTitle(), "挑战(5)");
    player.pressBack();

    winLevel(kFirstLevel);
    // Longer than the 6.5 seconds at most that the first win above was given to lead on, so a
    // replay that did the same would be caught here.
    player.rest(8);
    EXPECT_FALSE(g_Self->isFirstPassForce());
    EXPECT_THAT(seen({"btnNext", "btnReturn"}), ElementsAre(false, true));
    player.pressBack();
    EXPECT_FALSE(g_CombatSystem->isFighting());
}

TEST_F(Result, ARunOfLevelsEndsWhereverThePlayerLeavesIt) {
    // Opens a level by hand and checks both signs that no run is left: the title has no countdown,
    // and the attack button leads to the line-up, which stays open instead of starting the battle
    // by itself.
    const auto expectNoRun = [&] {
        showLevelDialog(ELevelType::Normal, 1, kFirstLevel);
        player.waitForWindow("qyLevelWnd");
        EXPECT_EQ(attackTitle(), "挑战");
        player.tap("btnAttack");
        player.rest(1);
        EXPECT_TRUE(player.seesWindow("qyEmbattleWnd"));
        EXPECT_FALSE(g_CombatSystem->isFighting());
        player.tap("btnClose");
    };
    winLevel(kSecondLevel);
    player.waitForWindow("qyLevelWnd", 12);
    // The run has to have reached the next battle, so that quitting happens in the middle of it.
    player.waitFor("the next battle", [] { return g_CombatSystem->isFighting(); }, 12);
    g_CombatSystem->quit();
    expectNoRun();

    // Has to be in place before the board opens. The flag goes back to false once the boss has
    // been shown, and the test waits for that.
    g_Self->kFriendHandler->haveNewFriendBoss = true;
    g_Self->kFriendHandler->newBossInfo = {
        .BossRoleId = g_Self->getPlayerId(), .RoleHeadIcon = 2002, .BossTid = 901};
    fight(&qyCombatSystem::startLevelBattle, EBattleResult::Win3, level(kSecondLevel));
    showBalanceWin(false);
    player.waitFor("the friends' boss", [] { return !g_Self->kFriendHandler->haveNewFriendBoss; }, 20);
    EXPECT_FALSE(player.seesWindow("qyLevelWnd"));
    showFriendBossWnd.hide();
    expectNoRun();
}

TEST_F(Result, ATapForTheLineUpThatHasGoneByItselfDoesNotReachTheBattle) {
    player.rest(1.5);
    startLevel();
    g_CombatSystem->combatTalkId = 0;
    player.waitFor("the battle's controls", [] { return sees("btnMuilt"); });
    const auto speed = g_CombatSystem->getSpeed();
    const Vec2 place = player.placeOf("btnMuilt");
    // Sent straight to the stage as soon as the controls can be seen, at the very place where the
    // second tap later works. The speed must change only at that second one.
    engine::Stage::instance().touch(engine::TouchPhase::Began, place);
    engine::Stage::instance().touch(engine::TouchPhase::Ended, place);
    player.rest(0.2);
    EXPECT_EQ(g_CombatSystem->getSpeed(), speed);
    player.tap("btnMuilt");
    EXPECT_NE(g_CombatSystem->getSpeed(), speed) << "once the player has seen it";
}

TEST_F(Result, AfterAChaptersLastLevelNextOpensTheNextChapter) {
    constexpr int kLastLevel = 10006;
    // Stops short of the last level, which must stay unwon so that winning it counts as a first
    // win. The stars go to the server's role.
    for (int id = kSecondLevel; id < kLastLevel; ++id)
        levelProgress(game.role(), {1, id, ELevelType::Normal}).StarCount = 3;
    showWarForce(ELevelType::Normal, 1, EForceEnterWay::Normal);
    showWarForce.hide();
    winLevel(kLastLevel);
    player.waitForWindow("qyWarForceWnd", 20);
    EXPECT_FALSE(player.seesWindow("qyLevelWnd"));
    // The map now belongs to the next chapter, so its first level is 20001, whose name the title
    // must contain. Arriving there ends the countdown as well.
    player.tap("level.1");
    player.waitForWindow("qyLevelWnd");
    EXPECT_EQ(attackTitle(), "挑战");
    EXPECT_THAT(player.read("lbTitle"), HasSubstr(g_ForceSetTable.getRecordName(20001)));
}

TEST_F(Result, AskingForStatisticsStopsTheCountdownForGood) {
    fight(&qyCombatSystem::startLevelBattle, EBattleResult::Win3, level(kFirstLevel));
    // For a skipped battle the button answers with a message and opens nothing, so the board stays
    // on top and its title can be read afterwards.
    g_CombatSystem->isSkiped = true;
    showBalanceWin(false);
    player.waitForControl("btnNext");
    EXPECT_THAT(nextTitle(), EndsWith(")"));
    player.tap("btnStat");
    player.rest(0.3);
    EXPECT_EQ(player.toast(), getStringTable(11711));
    player.rest(8);
    ASSERT_TRUE(player.seesWindow("qyBalanceWinWnd"));
    // A countdown would have run out within the 8 seconds. It is not enough that the board is
    // still open: the bracket must be gone from the title too.
    EXPECT_EQ(nextTitle().find('('), std::string::npos);
}

TEST_F(Result, ANewLevelIsCelebratedOnceAndEndsARun) {
    // One point short of the next level, so whatever experience the victory brings takes the
    // player from 10 to 11.
    game.role().game.BaseInfo.Exp = g_PlayerUpgradeTable.getExpNeed(10) - 1;
    winLevel(kSecondLevel);
    player.waitForWindow("qyShowLevelUpWnd", 4);
    EXPECT_EQ(player.read("lbLevel"), "11");
    // The award is looked up by the level just left, 10, and not by the 11 that has been reached.
    EXPECT_EQ(player.read("lbStamina"), fmt::format("+{}", g_PlayerUpgradeTable.getLevelAward(10)));
    EXPECT_FALSE(g_Self->isNeedShowLevelUp());
    player.rest(0.7);
    player.tapAt(Traveller::middleOf(*player.find("btnStat")));  // it takes the tap meant for it
    // Far longer than a first win takes to lead on, so a run that outlived the celebration would
    // have left the board by now.
    player.rest(15);
    EXPECT_FALSE(player.seesWindow("qyShowLevelUpWnd"));
    EXPECT_FALSE(player.seesWindow("qyBalanceWnd"));
    EXPECT_TRUE(player.seesWindow("qyBalanceWinWnd"));
}

TEST_F(Result, ARunStopsForWhatWaits) {
    // Wins a level with the given grade and returns the title of the button that names what waits,
    // or an empty string if the run goes on. It follows the button that is offered and then clears
    // the screen for the next call.
    const auto afterVictory = [&](EBattleResult grade, bool automatic = false) {
        fight(&qyCombatSystem::startLevelBattle, grade, level(kFirstLevel));
        g_CombatSystem->setAutoCombat(automatic);
        showBalanceWin(false);
        player.waitForControl("btnNext");
        const bool goesOn = nextTitle().ends_with(")");
        // Exactly one of the two holds: a countdown on the next button, or a button for what
        // waits.
        EXPECT_NE(goesOn, sees("btnWaits"));
        const std::string waits = goesOn ? "" : titleOf("btnWaits");
        player.tap(goesOn ? "btnReturn" : "btnWaits");
        player.rest(0.5);
        EXPECT_EQ(g_MainScene->isOnlyMainVisible(), goesOn) << waits << " leads nowhere";
        // Closes what was opened, one window at a time. The limit of five keeps a window that does
        // not close from hanging the test.
        for (int step = 0; step < 5 && !g_MainScene->isOnlyMainVisible(); ++step) {
            player.pressBack();
            player.rest(1);
        }
        return waits;
    };
    EXPECT_EQ(afterVictory(EBattleResult::Win2), "");
    EXPECT_EQ(afterVictory(EBattleResult::Win1), "惨胜！整顿人马再出征");
    // Stays set for the rest of the test, so the cases below build on each other. The free draw
    // stops a run by hand but not an automatic one, unless the list of heroes is empty as well.
    g_GameData.store("BarInfo.Normal.DailyFree", 1);
    EXPECT_EQ(afterVictory(EBattleResult::Win3), "酒馆里可以招募武将");
    EXPECT_EQ(afterVictory(EBattleResult::Win3, true), "") << "they may save their tickets";
    g_GameData.HeroList = {};
    EXPECT_EQ(afterVictory(EBattleResult::Win3, true), "酒馆里可以招募武将") << "places are empty";
    // The free draw still waits, so this also shows that a hero to be claimed from a task is named
    // before the tavern.
    g_GameData.store("MainTask",
                     Value::list({Value::record({{"TaskId", 300001}, {"State", ClaimState::Waiting}})}));
    EXPECT_EQ(afterVictory(EBattleResult::Win3), "任务里有武将等着加入");
}

TEST_F(Result, ANewLevelIsCelebratedEvenIfThePlayerLeavesAtOnce) {
    game.role().game.BaseInfo.Exp = g_PlayerUpgradeTable.getExpNeed(10) - 1;
    winLevel(kSecondLevel);
    // Closes the board before the celebration had its turn, which must then come within a second.
    player.pressBack();
    EXPECT_FALSE(player.seesWindow("qyBalanceWinWnd"));
    player.waitForWindow("qyShowLevelUpWnd", 1);
}

TEST_F(Result, ANewGodWaitsForThePlayerBeforeTheNextLevel) {
    const int god = g_GameData.GodInfo.GodList.back();
    // Taken from the server's role and from the client's data alike. If either kept the god, he
    // would not come as a new one. The list must not be empty, since back() is read first.
    std::erase(game.role().game.GodInfo.GodList, god);
    std::erase(g_GameData.GodInfo.GodList, god);
    winLevel(kSecondLevel);
    player.waitForWindow("qyShowNewGodWnd", 4);
    // Long enough for a run to have gone on, had the window of the god not held it.
    player.rest(8);
    EXPECT_FALSE(player.seesWindow("qyLevelWnd"));
    player.tap("btnGoOn");
    player.waitForWindow("qyLevelWnd", 10);
}

TEST_F(Result, ATauntIsSentUnlessItIsBlank) {
    fight(&qyCombatSystem::startWorldResInfoBattle, EBattleResult::Win3, Value::record({{"NodeId", 42}}));
    showBalanceWin(true);
    auto& input = static_cast<EditBox&>(player.waitForControl("edTalk"));
    // Spaces alone count as blank, so no request may leave. Below, the spaces around the text are
    // cut off before it is sent.
    input.setText("  ");
    player.tap("btnSend");
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_Taunt_Req), IsEmpty());

    input.setText(" 好战 ");
    player.tap("btnSend");
    player.rest(0.2);
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_Taunt_Req),
                ElementsAre(Value::record({{"NodeId", 42}, {"Content", "好战"}})));
    // The box goes away once a taunt is sent, which leaves no way to send a second one.
    EXPECT_FALSE(sees("edTalk"));
}

TEST_F(Result, KindsWithAScreenOfTheirOwnLeadThereAndRaiseNoEvent) {
    // Serves twice: it is the listener the event is registered for, and it counts how often the
    // event came.
    const auto listener = std::make_shared<int>();
    g_GameEventMgr->registerEvent(listener, [&] { ++*listener; }, qyGameEvent::Event_BalanceOver_Lose);
    // The ladder goes first. It asks for its data once and raises no event. The arena then raises
    // one, while the number of requests is still 1.
    for (const Start kind : {&qyCombatSystem::startCSLadderBattle, &qyCombatSystem::startArenaBattle}) {
        // The 12 is the rank passed to fight(), and the board shows it as "+12".
        fight(kind, EBattleResult::Fail, {}, {}, 12);
        showBalanceLose();
        player.waitForControl("btnReturn");
        EXPECT_EQ(player.read("lbAward"), "+12");
        EXPECT_TRUE(sees("sockets"));
        EXPECT_FALSE(sees("btnRetry"));
        player.tap("btnReturn");
        player.rest(0.5);
        EXPECT_THAT(game.sent(MSG_ID::WS_CrossServer_GetData_Req), SizeIs(1));
        EXPECT_EQ(*listener, kind == &qyCombatSystem::startArenaBattle ? 1 : 0);
    }
}

TEST_F(Result, ALostLevelCanBeTriedAgainButNeverByItself) {
    fight(&qyCombatSystem::startLevelBattle, EBattleResult::Fail, level(kSecondLevel));
    showBalanceLose();
    player.waitForControl("btnRetry");
    // A lost level brings neither of the two things that the ladder and the arena show.
    EXPECT_THAT(seen({"sockets", "lbAward"}), ElementsAre(false, false));
    player.tap("btnRetry");
    player.waitForWindow("qyLevelWnd");
    // The level window opens without a countdown, so the player has to start the fight himself.
    EXPECT_FALSE(g_CombatSystem->isFighting());
    EXPECT_EQ(attackTitle(), "挑战");
}

TEST_F(Result, ADefeatTellsWhyAndWhatHelps) {
    // Fights to the real end, because the ending tells who is left, but puts in the defeat by hand
    // so that a draw counts as lost too. Both texts are read before the tap closes the board.
    const auto lose = [&](Start kind, const BattleInfo& record) {
        start(kind, record, level(kSecondLevel));
        g_CombatSystem->combatTalkId = 0;
        fightToTheEnd();
        g_CombatSystem->combatData->setBalanceAwards(level(kSecondLevel), EBattleResult::Fail, {});
        showBalanceLose();
        player.waitForControl("btnReturn");
        const std::pair told(player.read("lbEnding"), player.read("lbAdvice"));
        player.tap("btnReturn");
        player.rest(0.5);
        return told;
    };
    EXPECT_THAT(lose(&qyCombatSystem::startArenaBattle, teams("2001:1", "2:90,2:90")),
                Pair("我方全军覆没，敌方还有2人、100%生命", "关羽现在就能升到10级：先提升等级"));

    BattleInfo draw = longFight();
    // Two rounds are too few for anybody to fall in the long fight, so the battle ends by its
    // limit with three heroes standing and the enemy at 100%.
    draw.MaxRound = 2;
    EXPECT_THAT(
        lose(&qyCombatSystem::startLevelBattle, draw),
        Pair("2回合已尽：我方尚有3人，敌方还剩100%生命", "整场没有放出绝技：头像亮起时点它，或打开“自动”"));

    // The same where they are cast by themselves, with a fighter less than the player could field.
    g_Self->kFormation->removeHero(g_Self->kFormation->getFirstHeroId());
    // Counted after the removal, since the advice names the number still in the line-up.
    const int left = g_Self->kFormation->getWorkingHeroCount();
    EXPECT_THAT(lose(&qyCombatSystem::startArenaBattle, draw),
                Pair(StartsWith("2回合已尽"), fmt::format("只有{}人上阵，还有武将闲着", left)));
}

TEST_F(Result, ADefeatAdvisesWhatIsOpenAndLeadsThere) {
    g_GameData.store("TechList", Value::list({Value::record({{"TechId", 2001}, {"Level", 1}})}));
    // Each row changes one thing. At level 1 food is of no use and the advice is the line-up; at
    // level 50 without food it is the same; only level 50 with food leads to the techs.
    for (const auto& [level, food, advice, screen] : {std::tuple(1, 99999, "btnFormation", "qyFormationWnd"),
                                                      {50, 0, "btnFormation", "qyFormationWnd"},
                                                      {50, 99999, "btnTech", "qyTechWnd"}}) {
        g_GameData.BaseInfo.Level = level;
        g_GameData.Wealth.set(ECommonAwardType::Food, food);
        // The name has to be qualified, because the loop's own variable called level hides the
        // helper.
        fight(&qyCombatSystem::startLevelBattle, EBattleResult::Fail, Result::level(kSecondLevel));
        showBalanceLose();
        player.waitForControl("btnReturn");
        EXPECT_NE(sees("btnFormation"), sees("btnTech"));
        player.tap(advice);
        player.waitForWindow(screen);
        // Following the advice must leave both the battle and its board behind.
        EXPECT_FALSE(g_CombatSystem->isFighting() || player.seesWindow("qyBalanceLoseWnd"));
        player.pressBack();
        player.rest(0.5);
        EXPECT_EQ(attackTitle(), "挑战") << "the fight that was lost waits beneath";
    }
}

}  // namespace
