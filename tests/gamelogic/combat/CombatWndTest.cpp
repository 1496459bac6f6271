/*
 * Plays battles through a simulated player and compares what the battle screen shows with the
 * state of the battle behind it. The fixture starts a battle of a chosen kind from a prepared
 * record and usually waits for its first round; tests then tap controls, let time pass and read
 * labels, bars and the battle's clock. Many write straight into heroes or the player's data, and
 * have to rest for a moment before the screen follows. The battle system, the player's data and
 * the sound are globals, so settings made in one battle can reach the next. A second fixture does
 * the same for battles with dialogues.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "battle/skill/fighter/qyHeroEnergyCaopi.h"
#include "battle/skill/fighter/qyHeroEnergySunhao.h"
#include "engine/Stage.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "localserver/login/Accounts.h"
#include "localserver/role/NewRole.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "tables/guide/GuideEnums.h"
#include "testbed/Road.h"
#include "tests/Warnings.h"
#include "tests/gamelogic/combat/InBattle.h"
#include "tests/gamelogic/guide/Guiding.h"

using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::Ne, testing::SizeIs;

namespace {

class CombatWnd : public InBattle {
protected:
    // The tutorial test switches this global on and never plays to its end, so it is cleared here,
    // which also happens after a failed assertion.
    ~CombatWnd() override { g_FirstCombat.active = false; }

    // Returns once round 1 has begun. Tests that need the moments before it, when the current
    // round is still 0, call start directly.
    void fight(Start kind = &qyCombatSystem::startLevelBattle, const BattleInfo& record = longFight()) {
        start(kind, record);
        waitForRound(1);
    }
    // Places count from 0, while the cards on screen count from 1: hero(2) is the one shown by
    // "hero.3".
    static qyHero& hero(std::size_t place) { return *battle().getHeros(ForceType::Left)[place]; }
    static double pace() { return engine::Stage::instance().timeScale(); }
    // The control must be on screen and be a Progress: find answers null for one that is missing,
    // and the cast checks nothing.
    static double bar(std::string_view name) {
        return static_cast<Progress*>(Traveller::find(name))->percent();
    }
    static std::string digits(std::string_view name) {
        return static_cast<DigitLabel*>(Traveller::find(name))->text();
    }
    // Asking takes half a second of the player's time, so a running battle has moved on by the
    // time the answer is there.
    bool standsStill() {
        const BattleTime before = battle().clock.now();
        player.rest(0.5);
        return battle().clock.now() == before;
    }
    // Works on its own copy, so the caller's record stays without a treasure. Only the first of
    // the player's formations gets one.
    static BattleInfo withTreasure(BattleInfo record, double energy) {
        record.SelfFormation[0].BattleGod = {
            .GodId = 3, .Level = 1, .Energy = energy, .Power = 1, .SkillList = {}};
        return record;
    }
};

// -------------------------------------------------------------------------------------------------- pause

TEST_F(CombatWnd, ABattleCanBePausedOrHasATimeLimit) {
    const struct {
        Start kind;
        bool hasButton, pausesByBackKey;
    } cases[] = {
        {&qyCombatSystem::startLevelBattle, true, true},
        {&qyCombatSystem::startFriendBattle, true, true},
        {&qyCombatSystem::startLegionBossBattle, true, false},
        {&qyCombatSystem::startArenaBattle, false, false},
        {&qyCombatSystem::startWorldBossBattle, false, false},
    };
    // A battle shows either the pause button or the countdown. The button does not imply the back
    // key: a legion boss battle has the one but ignores the other.
    for (const auto& [kind, hasButton, pausesByBackKey] : cases) {
        fight(kind);
        SCOPED_TRACE(g_CombatSystem->combatType);
        EXPECT_EQ(sees("btnPause"), hasButton);
        EXPECT_EQ(sees("lbCountdown"), !hasButton);
        player.pressBack();
        EXPECT_EQ(standsStill(), pausesByBackKey);
        // Where the first press paused, this one must resume; elsewhere it must not stop anything.
        // Either way the clock has to run afterwards.
        player.pressBack();
        EXPECT_FALSE(standsStill());
    }
}

TEST_F(CombatWnd, AnErrorBringsBackThePauseButtonThatAGuideHadTakenButNoOther) {
    for (const Start kind : {&qyCombatSystem::startLevelBattle, &qyCombatSystem::startArenaBattle}) {
        {
            // The guide exists only while the battle starts and is gone at the closing brace, so
            // the button missing below is what it left behind.
            const Guiding guiding;
            fight(kind);
        }
        EXPECT_FALSE(sees("btnPause"));
        askForLevel(99999);
        player.rest(0.2);
        // The two must differ: the level battle gets its button back, and the arena battle, which
        // never had one, still has none.
        EXPECT_NE(sees("btnPause"), g_CombatSystem->isPvPCombatType());
    }
}

TEST_F(CombatWnd, GoingToTheBackgroundPausesOnlyTheFightItself) {
    const auto comeAndGo = [&] {
        g_GameStateMachine->appDidEnterBackground();
        player.rest(1);
        g_GameStateMachine->appWillEnterForeground();
    };
    // Uses start instead of fight, because the first trip to the background has to fall before
    // round 1, where it must not leave the battle paused.
    start(&qyCombatSystem::startLevelBattle, longFight());
    comeAndGo();
    EXPECT_FALSE(g_CombatSystem->isPaused());
    waitForRound(1);
    comeAndGo();
    player.rest(2);
    EXPECT_TRUE(standsStill());
    player.tap("btnResume");
    EXPECT_FALSE(standsStill());
    // Opens another window over the fight first, to show that it does not keep the pause away.
    player.tap("btnMyBuff");
    comeAndGo();
    player.rest(2);
    EXPECT_TRUE(standsStill()) << "whatever the player was reading";
}

TEST_F(CombatWnd, NoFightGoesOnInTheBackground) {
    fight(&qyCombatSystem::startArenaBattle);
    g_GameStateMachine->appDidEnterBackground();
    // Asked while the client is still in the background: an arena battle has no pause of its own,
    // yet its clock must not move.
    EXPECT_TRUE(standsStill());
}

TEST_F(CombatWnd, ThePauseWindowsSwitchesHoldForLaterBattles) {
    fight();
    player.tap("btnPause");
    // One tap turns each switch over. Music and sound can be checked at once in g_Audio, while
    // shaking shows only in the label of the next battle's window.
    for (const char* button : {"btnMusic", "btnSound", "btnShake"}) player.tap(button);
    EXPECT_TRUE(g_Audio.isMusicMute() && g_Audio.isSoundMute());
    player.tap("btnExit");

    fight();
    player.tap("btnPause");
    EXPECT_EQ(player.read("lbMusic"), getStringTable(10584));
    EXPECT_EQ(player.read("lbSound"), getStringTable(10586));
    EXPECT_EQ(player.read("lbShake"), getStringTable(10589));
}

TEST_F(CombatWnd, TimeThatRunsOutEndsTheFightAsADefeat) {
    start(&qyCombatSystem::startArenaBattle, longFight());
    player.waitForControl("lbCountdown");
    EXPECT_EQ(player.read("lbCountdown"), "10:00");
    g_CombatSystem->setSpeed(60);
    // Comparing text works because minutes and seconds have two digits each: "10:00" is not below
    // "00:11", but "00:10" is.
    player.waitFor("the player's own seconds", [&] { return player.read("lbCountdown") < "00:11"; });
    player.waitFor("the end", [] { return battle().isFinished(); });
    EXPECT_EQ(player.read("lbCountdown"), "00:00");
    EXPECT_FALSE(g_CombatSystem->combatResult.isWon());
    player.waitFor("the toast", [&] { return player.toast() == getStringTable(10136); }, 3);
}

TEST_F(CombatWnd, NobodyLosesToABossWhenTheTimeIsUp) {
    start(&qyCombatSystem::startWorldBossBattle, longFight());
    player.waitForControl("lbCountdown");
    g_CombatSystem->setSpeed(60);
    // Waits for a different text from the arena's 10136, since running out of time is no defeat
    // here.
    player.waitFor("the toast", [&] { return player.toast() == getStringTable(22114); }, 30);
}

// ----------------------------------------------------------------------------------------------- controls

TEST_F(CombatWnd, AutoAndSpeedAreRememberedBeyondTheSession) {
    fight();
    EXPECT_FALSE(battle().options.autoCombat);
    player.tap("btnAuto");
    player.tap("btnMuilt");
    EXPECT_TRUE(battle().options.autoCombat);

    // Everything checked below has to survive this restart, since neither button is tapped again.
    game.restartClient();
    player.waitFor("the login screen", [&] { return player.seesWindow("qyServerNoticeWnd"); });
    travel(player, {"loading", "city"});
    fight();
    EXPECT_TRUE(battle().options.autoCombat);
    const BattleTime before = battle().clock.now();
    player.rest(3);
    // Three seconds of rest at double speed make six seconds of battle. The tolerance leaves room
    // for the frames at either end.
    EXPECT_NEAR(toSeconds(battle().clock.now() - before), 6, 0.1);
}

TEST_F(CombatWnd, LockedControlsSayWhy) {
    g_GameData.BaseInfo.Level = 5;
    fight(&qyCombatSystem::startArenaBattle);
    player.tap("btnAuto");
    EXPECT_EQ(player.toast(), getStringTable(10137));
    // Auto is already on in the arena, and the refused tap must not turn it off.
    EXPECT_TRUE(battle().options.autoCombat);
    player.tap("btnLegend");
    EXPECT_EQ(player.toast(), getStringTable(10145));

    fight();
    // The same button can refuse for another reason in another kind of battle: btnAuto gave 10137
    // in the arena and gives 10138 here. The first pair is written out because the bare braces
    // after it take their type from it.
    for (const auto& [button, text] :
         {std::pair("btnAuto", 10138), {"btnMuilt", 10141}, {"btnBreak", 11604}, {"btnLegend", 10144}}) {
        player.tap(button);
        EXPECT_EQ(player.toast(), getStringTable(text));
    }
    EXPECT_FALSE(battle().options.autoCombat);
    EXPECT_EQ(pace(), 1);
}

// Two settings overlap here. Fast result gives 4.5, and the speed button drops it to 2 for the
// current battle only, so the next battle starts at 4.5 again. Tapping btnBreak there switches
// fast result off, and the double speed chosen earlier shows through as 2.
TEST_F(CombatWnd, TheSpeedButtonEndsAFastResultForOneBattleOnly) {
    g_GameData.BaseInfo.Level = 15;
    g_GameData.BaseInfo.VipLevel = 3;
    start(&qyCombatSystem::startLevelBattle, longFight());
    player.waitForControl("btnBreak");
    // Round 0 shows that the buttons already work before the fighting begins.
    EXPECT_EQ(battle().round.getCurRound(), 0);
    player.tap("btnBreak");
    EXPECT_EQ(pace(), 4.5);
    player.tap("btnMuilt");
    EXPECT_EQ(pace(), 2);
    fight();
    EXPECT_EQ(pace(), 4.5);
    player.tap("btnBreak");
    EXPECT_EQ(pace(), 2);
}

TEST_F(CombatWnd, TheResultWindowMovesAtTheUsualPaceWhateverWasTappedDuringTheCheers) {
    startLevel();
    // Takes back the id that askForLevel has stored, so that no dialogue of the level comes
    // between the victory and the result window.
    g_CombatSystem->combatTalkId = 0;
    fightToTheEnd();
    // Falls between the end of the fight and the result window. Neither this tap nor the fast
    // result set by fightToTheEnd may carry over into the window's pace.
    player.tap("btnMuilt");
    player.waitForWindow("qyBalanceWinWnd");
    EXPECT_EQ(pace(), 1);
}

TEST_F(CombatWnd, ATapDuringTheCheersMakesNoLaterBattleFast) {
    startLevel();
    g_CombatSystem->combatTalkId = 0;
    fightToTheEnd();
    player.rest(0.2);  // the result tells the player's level
    g_GameData.BaseInfo.Level = 15;
    g_GameData.BaseInfo.VipLevel = 3;
    // Level 15 and VIP 3 open this button, as in the fast result test above, but the fight is
    // already over. Had the tap counted, the next battle would run at 4.5.
    player.tap("btnBreak");
    fight();
    EXPECT_EQ(pace(), 1);
}

TEST_F(CombatWnd, ALegionsBattleForcesDoubleSpeedAndLeavesItOn) {
    fight(&qyCombatSystem::startLegionWarBattle);
    // In this kind of battle the tap must not take the speed back to 1. The level battle after it
    // starts at 2 as well, without any tap.
    player.tap("btnMuilt");
    EXPECT_EQ(pace(), 2);
    fight();
    EXPECT_EQ(pace(), 2);
}

// ------------------------------------------------------------------------------------- heroes and treasure

TEST_F(CombatWnd, CardsStandAroundTheMiddleWithTheFirstRightmost) {
    fight();
    const auto x = [](const char* card) { return Traveller::middleOf(*Traveller::find(card)).x; };
    // longFight brings three heroes, so the second card is the middle one and there is no fourth.
    EXPECT_FLOAT_EQ(x("hero.2"), engine::Stage::instance().frameSize().width / 2);
    EXPECT_GT(x("hero.1"), x("hero.2"));
    EXPECT_LT(x("hero.3"), x("hero.2"));
    EXPECT_FALSE(sees("hero.4"));
}

TEST_F(CombatWnd, ATapCastsTheUltimateOfAHeroWhoIsReady) {
    fight();
    // Reads the skill straight after the tap, with no rest between, so a cast has to begin at
    // once.
    const auto tapCasts = [&] {
        player.tap("hero.3/btnFrame");
        return hero(2).bigSkill->isActioning();
    };
    EXPECT_FALSE(tapCasts());
    hero(2).curMp = hero(2).maxMp;
    // Full energy alone is not enough: while Chenmo is set the tap does nothing and the halo stays
    // away. Once it is cleared, both work.
    hero(2).set(EStatus::Chenmo);
    EXPECT_FALSE(tapCasts());
    EXPECT_FALSE(sees("hero.3/halo"));
    hero(2).set(EStatus::Chenmo, false);
    player.rest(0.1);
    EXPECT_TRUE(sees("hero.3/halo"));
    EXPECT_TRUE(tapCasts());
    EXPECT_FALSE(sees("hero.3/halo"));
}

TEST_F(CombatWnd, TwoThumbsUnleashTwoHeroesAtOnce) {
    fight();
    for (const int ready : {0, 2}) hero(ready).curMp = hero(ready).maxMp;
    player.rest(0.1);
    auto& stage = engine::Stage::instance();
    const Vec2 cards[] = {player.middleOf(*player.find("hero.1")), player.middleOf(*player.find("hero.3"))};
    // Both touches begin before either ends, each with its own id, 10 and 11. Two calls of tap
    // would not hold both cards down together.
    for (const int thumb : {0, 1}) stage.touch(engine::TouchPhase::Began, cards[thumb], 10 + thumb);
    player.rest(0.1);
    for (const int thumb : {0, 1}) stage.touch(engine::TouchPhase::Ended, cards[thumb], 10 + thumb);
    EXPECT_EQ(std::ranges::count(battle().getOrders(), BattleOrder::Kind::Ultimate, &BattleOrder::kind), 2);
}

TEST_F(CombatWnd, ANewPlayersFirstHeroIsPointedAtWhileTheBattleWaitsForTheTap) {
    // The leading colons are needed, because inside the fixture Start names the pointer to a start
    // method.
    const int firstHero = newRole(Account(), ::Start::Beginner).game.HeroList.begin()->id();
    BattleInfo record = longFight();
    // The hero goes to the third place, so the finger has to find him by his template and not by
    // standing first.
    record.SelfFormation[0].HeroList[2].HeroBaseInfo.TemplateId = firstHero;
    for (const int level : {1, 3}) {
        g_GameData.BaseInfo.Level = level;
        fight(&qyCombatSystem::startLevelBattle, record);
        // Each battle fills his energy twice. At level 1 the finger comes and the battle waits the
        // first time only; at level 3 it does neither.
        for (const bool isFirst : {level == 1, false}) {
            player.rest(0.1);
            EXPECT_FALSE(sees("nodeFinger"));
            hero(2).curMp = hero(2).maxMp;
            player.rest(0.1);
            EXPECT_EQ(sees("nodeFinger"), isFirst);
            EXPECT_EQ(standsStill(), isFirst);
            player.tap("hero.3/btnFrame");
            // The energy must be spent before the next pass, which begins by expecting no finger
            // and then fills it again.
            player.waitFor("the cast", [] { return hero(2).curMp < hero(2).maxMp; });
        }
    }
}

TEST_F(CombatWnd, AgainstPlayersHitPointsAreTwoBars) {
    fight(&qyCombatSystem::startFriendBattle);
    g_CombatSystem->pause();
    // Each bar covers half of the hit points: 51% fills the lower one and leaves 1 of 50 for the
    // upper, which reads 2; 20% is 20 of 50 in the lower, which reads 40. The warning includes
    // exactly 30%.
    for (const auto& [hp, upper, lower] : {std::tuple(51, 2, 100), {50, 0, 100}, {20, 0, 40}}) {
        hero(0).curHp = hero(0).maxHp * hp / 100;
        player.rest(0.5);
        EXPECT_EQ(bar("hero.1/barHp"), upper);
        EXPECT_EQ(bar("hero.1/barHp2"), lower);
        EXPECT_EQ(sees("hero.1/lbHpSection"), hp > 50);
        EXPECT_EQ(sees("hero.1/spriteWarning"), hp <= 30);
    }
}

TEST_F(CombatWnd, ACardCountsItsHerosEnergyAndGreysWithHisDeath) {
    fight();
    // With the battle paused, nothing but the test changes the energy and hit points, while the
    // cards still follow them.
    g_CombatSystem->pause();
    EXPECT_FALSE(sees("hero.3/nodePips"));
    hero(1).energy.clearCount();
    hero(1).energy.addCount(3);
    player.rest(0.1);
    // Pips count from 1, so a count of 3 lights the third and leaves the fourth grey.
    EXPECT_FALSE(player.find("hero.2/pip.3/dot")->isGrey());
    EXPECT_TRUE(player.find("hero.2/pip.4/dot")->isGrey());
    hero(1).curHp = 0;
    player.rest(0.1);
    EXPECT_TRUE(player.find("hero.2")->isGrey());
}

TEST_F(CombatWnd, ACardShowsStonesOrCrueltyWhereThereIsNoOtherCounter) {
    fight();
    g_CombatSystem->pause();
    const auto pip = [](int place) {
        return static_cast<Sprite*>(Traveller::find(fmt::format("hero.3/pip.{}/dot", place)))->path();
    };
    qyHero& unit = hero(2);
    qyHeroEnergySunhao energySunhao;
    energySunhao.addBaoliCount();
    unit.counter = &energySunhao;
    player.rest(0.1);
    // Asserted, because pip uses what it finds without a check and cannot work on a card that has
    // no pips.
    ASSERT_TRUE(sees("hero.3/nodePips"));
    EXPECT_THAT(pip(1), testing::EndsWith("/energy_sunhao_red.png"));
    EXPECT_THAT(pip(2), testing::EndsWith("/energy_sunhao_green.png"));

    qyHeroEnergyCaopi energyCaopi;
    energyCaopi.addBaiqiCount();
    energyCaopi.addHeiqiCount();
    unit.counter = &energyCaopi;
    player.rest(0.1);
    EXPECT_THAT(pip(1), testing::EndsWith("/energy_caopibai.png"));
    EXPECT_THAT(pip(2), testing::EndsWith("/energy_caopihei.png"));
    EXPECT_THAT(pip(3), testing::EndsWith("/energy_caopiempty.png"));
    // The hero only points at the counters, which live in this function, so he has to let go of
    // them before they are destroyed.
    unit.counter = nullptr;
}

TEST_F(CombatWnd, ACardShowsAShareInPlaceOfTheCountAndFlashesWhenItChanges) {
    fight();
    g_CombatSystem->pause();
    // A share of 0.0 still counts as a share and reads "+0%": whether one is set decides the
    // display, not its size. Going from 0.3 to 0.0 is also a change, so the card flashes again.
    for (const auto& [share, text] : {std::pair(0.3, "+30%"), {0.0, "+0%"}}) {
        hero(1).energy.share = share;
        player.rest(0.5);
        EXPECT_EQ(player.read("hero.2/lbCount"), text);
        EXPECT_FALSE(sees("hero.2/nodePips"));
        const Node& glow = *player.find("hero.2/icon")->find("glow");
        // The glow is past half its strength 0.5 seconds after the change and gone one second
        // later.
        EXPECT_GT(glow.opacity(), 128);
        player.rest(1);
        EXPECT_EQ(glow.opacity(), 0);
    }
}

TEST_F(CombatWnd, AFullTreasureStrikesAtATap) {
    fight(&qyCombatSystem::startLevelBattle, withTreasure(longFight(), 90));
    player.tap("btnLegend");
    // The treasure starts with 90 energy, which is not yet full, so the first tap must have no
    // effect. The strike further down empties the bar.
    EXPECT_FALSE(sees("legendHalo") || battle().isLegendActing());
    player.waitFor("a full treasure", [] { return sees("legendHalo"); });
    player.tap("btnLegend");
    EXPECT_TRUE(battle().isLegendActing());
    player.rest(0.5);
    EXPECT_EQ(bar("barLegend"), 0);
}

TEST_F(CombatWnd, ANewPlayersFullTreasureIsPointedAtWhileTheBattleWaitsForTheTap) {
    for (const int level : {1, 3}) {
        g_GameData.BaseInfo.Level = level;
        fight(&qyCombatSystem::startLevelBattle, withTreasure(longFight(), 90));
        EXPECT_FALSE(sees("legendFinger"));
        player.waitFor("a full treasure", [] { return sees("legendHalo"); });
        EXPECT_EQ(sees("legendFinger"), level == 1);
        // Only the level 1 player has the battle held for him; the tap has to strike, remove the
        // finger and set the clock going again.
        EXPECT_EQ(standsStill(), level == 1);
        player.tap("btnLegend");
        EXPECT_TRUE(battle().isLegendActing());
        EXPECT_FALSE(sees("legendFinger") || standsStill());
    }
}

TEST_F(CombatWnd, AnEnergyBallWaitsForItsTapAndCountsOnce) {
    g_GameData.BaseInfo.Level = 4;
    fight(&qyCombatSystem::startLevelBattle, withTreasure(longFight(), 0));
    while (!sees("energyBall")) battle().balls.heroDied(*battle().getHeros(ForceType::Right)[0]);
    // The loop above reports the death of one and the same opponent until a ball appears. Left
    // alone for three seconds, the ball must still be there.
    player.rest(3);
    ASSERT_TRUE(sees("energyBall"));
    EXPECT_TRUE(sees("energyBall/words"));
    showRuleWnd("Arena");
    player.rest(0.1);
    EXPECT_FALSE(sees("energyBall/words")) << "nobody could tap it";
    showRuleWnd.hide();
    // The spot is taken once, because the first tap may already remove the ball and the second
    // must still land where it was.
    const Vec2 ball = player.middleOf(*player.find("energyBall"));
    player.tapAt(ball);
    player.tapAt(ball);
    player.rest(1);
    EXPECT_FALSE(sees("energyBall"));
    // The treasure began at 0, so a ball counted twice would exceed ten times the round: in round
    // 2 exactly 20 is expected.
    EXPECT_EQ(g_CombatSystem->getLegend()->getEnergy(), 10 * battle().round.getCurRound());
}

// ----------------------------------------------------------------------------------------------- displays

TEST_F(CombatWnd, WavesAreCountedAndBringTheirCardsAndTheBossItsWarning) {
    BattleInfo record = teams("1:1", "1:60");
    // The first team is one weak hero who is meant to fall, so that this pair steps in, beats the
    // first opponent and meets the boss. Only the player's side of this second record is used.
    record.SelfFormation.push_back(teams("2001:90,1001:90", "1").SelfFormation[0]);
    record.EnemyFormation.push_back(longFight().EnemyFormation[0]);
    record.EnemyFormation[1].HeroList[0].HeroBaseInfo.Boss = 1;
    fight(&qyCombatSystem::startLevelBattle, record);
    EXPECT_EQ(digits("lbRound"), "1/20");
    EXPECT_EQ(player.read("lbSection"), formatText(10590, 1, 2));
    EXPECT_FALSE(sees("hero.2"));
    player.waitFor("the second team", [] { return sees("hero.2"); });
    player.waitFor("the boss", [] { return sees("nodeBossWarning"); });
    EXPECT_EQ(player.read("lbSection"), formatText(10590, 2, 2));
}

TEST_F(CombatWnd, TheLastRoundsWarnOfTheLimitWhereItMeansDefeat) {
    BattleInfo record = longFight();
    record.MaxRound = 5;
    fight(&qyCombatSystem::startLevelBattle, record);
    const std::string goal = player.read("lbTarget");
    EXPECT_THAT(goal, testing::Not(testing::HasSubstr("战败")));
    waitForRound(4);
    // The current round counts as left: in round 4 of 5 there are 5 - 4 + 1 = 2.
    EXPECT_EQ(player.read("lbTarget"), "还剩2回合，再不取胜即告战败");
    fight(&qyCombatSystem::startWorldBossBattle, record);
    waitForRound(4);
    EXPECT_THAT(player.read("lbTarget"), testing::Not(testing::HasSubstr("战败")));
}

TEST_F(CombatWnd, TheScreenReddensWhenNobodyHasThirtyPerCentLeft) {
    fight();
    g_CombatSystem->pause();
    // With the other two at 0, the first hero alone decides. Exactly 30% does not redden the
    // screen, although it does bring the warning on a hero's own card.
    hero(1).curHp = hero(2).curHp = 0;
    for (const auto& [hp, warns] : {std::pair(30, false), {29, true}, {30, false}}) {
        hero(0).curHp = hero(0).maxHp * hp / 100;
        player.rest(3);
        EXPECT_EQ(sees("layerWarning"), warns) << hp;
    }
}

TEST_F(CombatWnd, OpponentsAreNamedWhereTheyArePlayers) {
    g_GameData.store("ActivityOp", {});
    allowWarnings("no avatar 0");
    BattleInfo record = longFight();
    // The names need both an arena battle and a record that says who the opponent is; this battle
    // and the next lack one of the two each.
    fight(&qyCombatSystem::startArenaBattle, record);
    EXPECT_FALSE(sees("layerRecord"));
    record.EnemyBaseInfo = {{.RoleName = "孟德", .Level = 42}};
    fight(&qyCombatSystem::startLevelBattle, record);
    EXPECT_FALSE(sees("layerRecord"));
    fight(&qyCombatSystem::startArenaBattle, record);
    EXPECT_EQ(player.read("layerRecord/right/lbName"), "孟德");
    EXPECT_EQ(digits("layerRecord/right/lbLevel"), "42");

    // The boundary is six days, or 144 hours, before EndTm: with 145 hours left the level is
    // hidden as "==", with 143 it is shown.
    for (const auto& [hoursLeft, level] : {std::pair(6 * 24 + 1, "=="), {6 * 24 - 1, "42"}}) {
        g_GameData.store("ActivityOp", Value::record({{"EndTm", serverNow() + hoursLeft * 3600}}));
        fight(&qyCombatSystem::startArenaBattle, record);
        EXPECT_EQ(digits("layerRecord/right/lbLevel"), level);
    }
}

// ---------------------------------------------------------------------------------------------- dialogues

class CombatTalk : public CombatWnd {
protected:
    // The base class has already asked for a role that has won the first level. Dropping that
    // leaves the level unwon, so its dialogues are told.
    CombatTalk() { game.switches().prepareRole = {}; }

    /// Taps through a dialogue, and answers who spoke.
    std::vector<std::string> listen() {
        player.waitForWindow("qyCombatTalkWnd");
        EXPECT_TRUE(standsStill());
        EXPECT_FALSE(sees("hero.1"));
        std::vector<std::string> speakers;
        // The name is read before each tap, and the tap on the last line closes the window and
        // ends the loop.
        for (; player.seesWindow("qyCombatTalkWnd"); player.tap("btnTalk"))
            speakers.push_back(player.read("lbName"));
        return speakers;
    }
};

TEST_F(CombatTalk, ALevelTellsItsStoryUntilItIsWonAndReportsAfterIt) {
    startLevel(kFirstLevel);
    EXPECT_THAT(listen(), ElementsAre(Ne(g_Self->getName()), g_Self->getName()));
    EXPECT_TRUE(sees("hero.1"));
    fightToTheEnd();
    player.rest(10);
    // Even ten seconds after the victory the result must not have been sent, because the closing
    // dialogue is still waiting to be read.
    EXPECT_THAT(game.sent(MSG_ID::WS_GameLevel_FightResult_Req), IsEmpty());
    EXPECT_THAT(listen(), SizeIs(1));
    EXPECT_THAT(game.sent(MSG_ID::WS_Common_ProcessTracking_Req),
                Contains(Value::record({{"ProcessId", EProcessTracking::FirstForceLevelBeforeEnd}})));
    player.tap("btnReturn");

    // The level is won by now, so the fight has to reach the result window with nobody tapping
    // through a dialogue.
    startLevel(kFirstLevel);
    fightToTheEnd();
    player.waitForWindow("qyBalanceWinWnd");
}

TEST_F(CombatTalk, TheBackKeyEndsADialogueButTheBackgroundDoesNot) {
    startLevel(kFirstLevel);
    player.waitForWindow("qyCombatTalkWnd");
    // Called straight on the battle system, so that the pause window would have its chance to
    // appear over the dialogue.
    g_CombatSystem->onEnterBackground();
    EXPECT_FALSE(player.seesWindow("qyCombatPauseWnd"));
    // One press skips all the lines that are left, and the battle must then go on to its first
    // round.
    player.pressBack();
    EXPECT_TRUE(sees("hero.1"));
    waitForRound(1);
}

TEST_F(CombatTalk, TheTutorialTalksBetweenRoundsAndShowsLittleButTheCards) {
    g_FirstCombat.start();
    EXPECT_THAT(listen(), SizeIs(5));
    EXPECT_EQ(digits("hero.1/lbLevel"), "60");
    for (const char* hidden : {"btnPause", "btnAuto", "btnMuilt", "btnBreak", "lbRound", "lbTarget"})
        EXPECT_FALSE(sees(hidden)) << hidden;
    // Two whole rounds are fought before this dialogue, hence the long wait.
    player.waitForWindow("qyCombatTalkWnd", 120);
    EXPECT_EQ(battle().round.getCurRound(), 2) << "the third round waits for its talk";
    EXPECT_THAT(listen(), SizeIs(2));
}

}  // namespace
