/*
 * Drives whole battles through the battle screen with a simulated player and checks what can be
 * read, tapped or seen meanwhile. A test shapes a BattleInfo, lets fight() start it and wait for
 * the first round, then taps controls by name, lets time pass with rest() or waitFor(), and
 * compares the screen with what is expected or with the battle behind it. battle() and
 * g_CombatSystem stand for the latest start, so heroes and controls have to be looked up again
 * after another one. Player level, comments and tables are globals, which a test has to change
 * before the step that reads them.
 */
#include "engine/Stage.h"
#include "gamecore/player/combat/Events.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyBulletScreenContent.h"
#include "gamelogic/combat/qyBulletScreenItem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/hero/Openers.h"
#include "protocol/combat/Messages.h"
#include "tables/combat/qyBulletScreenTable.h"
#include "tests/gamelogic/combat/InBattle.h"

// What the battle screen has beside cards and switches: combos, focus, bosses, comments, banners and tips.

using testing::ElementsAre, testing::IsEmpty, testing::SizeIs;

namespace {

class CombatScreen : public InBattle {
protected:
    void SetUp() override {
        InBattle::SetUp();
        // High enough for the focus button, which is missing at level 7. A test that needs a
        // beginner lowers the level and starts another fight.
        g_GameData.BaseInfo.Level = 20;
    }
    // Returns only once round 1 is running, so a battle that is held back before its first round
    // has to be begun with start() instead. LevelId and LevelType go along with whatever kind is
    // passed, even if it is no level.
    void fight(const BattleInfo& record = longFight(), Start kind = &qyCombatSystem::startLevelBattle) {
        start(kind, record, Value::record({{"LevelId", kSecondLevel}, {"LevelType", ELevelType::Elite}}));
        waitForRound(1);
    }
    static BattleInfo bossFight() {
        BattleInfo record = longFight();
        // Only the first enemy is marked, so enemy(0) is the boss in a fight with this record.
        record.EnemyFormation[0].HeroList[0].HeroBaseInfo.Boss = 1;
        return record;
    }
    // Counts from 0, whereas the btnTouch controls count from 1: btnTouch.2 aims at enemy(1). The
    // reference belongs to the battle that runs now and has to be fetched anew after another
    // start.
    static qyHero& enemy(std::size_t place) { return *battle().getHeros(ForceType::Right)[place]; }
    void waitForRing() {
        player.waitFor("a ring", [] { return sees("btnQte"); }, 600);
    }
};

// ------------------------------------------------------------------------------------------------- combos

TEST_F(CombatScreen, TapsOnRingsAndFocusGiveTheSameBattleWithoutAScreen) {
    BattleInfo record = bossFight();
    record.MaxRound = 30;
    // Soldiers, of whose attacks each is one blow.
    for (BattleInfo::Hero& hero : record.SelfFormation[0].HeroList) hero.HeroBaseInfo.TemplateId = 2;
    fight(record);
    player.tapEach({"btnFocus", "btnTouch.1"});
    waitForRing();
    // A tap 1.9 after the first ring came counts as perfect (完美). The second ring is already a
    // miss (失误) after 1.3 without a tap, so it leaves less time. The combo reads 2 while that ring
    // is open and disappears after the miss.
    player.rest(1.9);
    player.tap("btnQte");
    player.rest(0.1);
    EXPECT_EQ(player.read("layerQteEval"), "完美");
    EXPECT_FALSE(sees("btnQte"));
    waitForRing();
    EXPECT_EQ(player.read("lbCombo"), "2");
    player.rest(1.3);
    EXPECT_EQ(player.read("layerQteEval"), "失误");
    player.rest(1.5);
    EXPECT_FALSE(sees("lbCombo"));
    fightToTheEnd();

    BattleView nobody;
    // This battle gets the same record, options and orders, but a view that nobody looks at. The
    // orders have to be handed over before run(), since focus and ring taps influence the fight.
    // Clock and hit points are compared exactly, so a screen that shifted the course of the battle
    // even slightly would be noticed.
    Battle unwatched(battle().record, optionsFor(*g_CombatSystem->combatData), nobody);
    unwatched.replay(battle().getOrders());
    unwatched.run();
    EXPECT_EQ(unwatched.clock.now(), battle().clock.now());
    EXPECT_EQ(unwatched.rightPlayer.getCurTotalHp(), battle().rightPlayer.getCurTotalHp());
    EXPECT_EQ(unwatched.leftPlayer.getCurTotalHp(), battle().leftPlayer.getCurTotalHp());
}

TEST_F(CombatScreen, ARingStandsStillInAPauseRefusesAFocusAndGoesWithItsBattle) {
    fight(bossFight());
    waitForRing();
    player.tap("btnFocus");
    EXPECT_EQ(player.toast(), "连击中，无法选择集火目标");
    player.tap("btnPause");
    player.rest(0.1);
    // Measured when the pause has already set in. Exact equality after 3 more shows that the
    // ring's time stands still and does not merely slow down.
    const float size = Traveller::find("qteCircle")->scaleY();
    player.rest(3);
    EXPECT_EQ(Traveller::find("qteCircle")->scaleY(), size);
    player.tap("btnExit");
    // The exit came while the ring was still open. This fight has no boss, so a layerQte seen now
    // could only be left over from the battle before.
    fight();
    EXPECT_FALSE(sees("layerQte"));
}

TEST_F(CombatScreen, AFastResultHasNoCombos) {
    fight(bossFight());
    g_CombatSystem->setFastResulting(true);
    // The wait ends at a ring as well as after round 20, so a ring that should not be there is
    // noticed at once instead of after the limit of 600.
    player.waitFor("many rounds", [] { return sees("btnQte") || battle().round.getCurRound() > 20; }, 600);
    EXPECT_FALSE(sees("btnQte"));
}

// -------------------------------------------------------------------------------------------------- focus

TEST_F(CombatScreen, FocusOffersTheLivingAndRestsForThreeRounds) {
    fight();
    // Takes the first enemy's full hit points at one stroke, so btnTouch.1 must no longer be
    // offered, while btnTouch.2 can still be tapped further down.
    enemy(0).addHp(nullptr, -enemy(0).maxHp);
    player.tap("btnFocus");
    EXPECT_TRUE(g_CombatSystem->isPaused());
    EXPECT_FALSE(sees("btnTouch.1") || sees("btnTouch.3"));
    // A tap beside the targets calls the choice off. The battle runs on and no cooldown begins,
    // which is why btnFocus can be used again right away.
    player.tapAt({100, 300});
    EXPECT_FALSE(g_CombatSystem->isPaused());
    EXPECT_EQ(battle().focus.getCountdown(), 0);

    // The last tap follows directly on the choice of a target, so the toast names the whole
    // cooldown of 3 rounds.
    player.tapEach({"btnFocus", "btnTouch.2", "btnFocus"});
    EXPECT_EQ(battle().focus.getTarget(), &enemy(1));
    EXPECT_EQ(player.toast(), "集火冷却剩余3回合");
}

TEST_F(CombatScreen, NeitherBeginnersNorDuellistsFocus) {
    fight(longFight(), &qyCombatSystem::startArenaBattle);
    EXPECT_FALSE(sees("btnFocus") || sees("btnOpenBulllet") || sees("btnSendBulllet"));
    // Until here the level was 20, so the arena alone kept the buttons away. Now the kind of
    // battle would allow focus and only the level forbids it. It is set before fight(), so that
    // the new battle begins with it.
    g_GameData.BaseInfo.Level = 7;
    fight();
    EXPECT_FALSE(sees("btnFocus"));
}

// ------------------------------------------------------------------------------------------------- bosses

TEST_F(CombatScreen, ABossesHitPointsAreLayers) {
    struct Case {
        Start kind;
        double left;
        std::string layers;
        double fill;
    };
    // The world boss has 50 layers: 0.37 of its points are 18.5 layers, so the 19th is showing and
    // half full. A level's boss has 2: 0.6 gives 1.2 layers, read as layer 2 at 20 percent, and
    // 0.4 gives 0.8 of the last layer, which bears no number. A full bar stands at 99, not at 100.
    for (const Case& each : {Case{&qyCombatSystem::startWorldBossBattle, 0.37, "19", 50},
                             {&qyCombatSystem::startLevelBattle, 1, "2", 99},
                             {&qyCombatSystem::startLevelBattle, 0.6, "2", 20},
                             {&qyCombatSystem::startLevelBattle, 0.4, "", 80},
                             {&qyCombatSystem::startLevelBattle, 0, "", 0}}) {
        fight(bossFight(), each.kind);
        // Paused before the hit points are set, so that no blow changes them until the bar has
        // been read. The bar follows curHp in a pause too.
        g_CombatSystem->pause();
        enemy(0).curHp = enemy(0).maxHp * each.left;
        player.rest(0.5);
        EXPECT_EQ(player.read("lbBossLayers"), each.layers);
        EXPECT_NEAR(static_cast<Progress*>(Traveller::find("barBossHp"))->percent(), each.fill, 0.01);
    }
    fight();
    EXPECT_FALSE(sees("layerBoss"));
}

TEST_F(CombatScreen, ABossesUltimateIsToldWhileAFingerRestsOnIt) {
    BattleInfo record = bossFight();
    record.EnemyFormation[0].HeroList[0].HeroBaseInfo.TemplateId = 2001;
    fight(record);
    std::string told;
    // The name is there only while the finger rests, so it is collected frame by frame during
    // hold(). An empty string sorts before any other, so std::max keeps the name once it has been
    // read.
    player.afterEachFrame = [&] { told = std::max(told, player.read("lbBossSkillName")); };
    player.hold("btnBossSkill");
    // The hook refers to a local variable and must not outlive it.
    player.afterEachFrame = {};
    EXPECT_EQ(told, enemy(0).bigSkill->skillRecord->name.text);
    player.rest(1.5);
    EXPECT_FALSE(sees("bossSkillDetail"));
}

TEST_F(CombatScreen, BossesGrowByTheKindOfBattle) {
    // Starts a battle of its own for each call and asks for enemy(0) only afterwards, because the
    // view belongs to that new battle.
    const auto scaleIn = [&](Start kind, int templateId) {
        BattleInfo record = bossFight();
        record.EnemyFormation[0].HeroList[0].HeroBaseInfo.TemplateId = templateId;
        fight(record, kind);
        return g_CombatSystem->show()->viewOf(enemy(0))->anim().scaleY();
    };
    EXPECT_FLOAT_EQ(scaleIn(&qyCombatSystem::startLevelBattle, 2), 1.2F);
    EXPECT_FLOAT_EQ(scaleIn(&qyCombatSystem::startLegionWarBossBattle, 2), 1);
    EXPECT_FLOAT_EQ(scaleIn(&qyCombatSystem::startTrial, 601), 2);
    // Looks at the last of the three fights, the trial against 601, so the order of the calls
    // above matters.
    EXPECT_FALSE(sees("btnBossSkill"));
}

TEST_F(CombatScreen, TheBackKeyLeadsFromABossesIntroductionIntoTheFight) {
    g_CombatSystem->combatTalkId = 0;
    // fight() would wait in vain here, because the introduction holds the battle at round 0 until
    // it is closed.
    start(&qyCombatSystem::startLevelBattle, bossFight(),
          Value::record({{"ForceId", 1}, {"LevelId", 10003}, {"LevelType", ELevelType::Normal}}));
    player.waitForWindow("qyShowNewBossWnd");
    player.rest(3);
    EXPECT_EQ(battle().round.getCurRound(), 0);
    player.pressBack();
    waitForRound(1);
    EXPECT_TRUE(sees("layerBoss"));
}

TEST_F(CombatScreen, WhoLetsTheBattleRunIsIntroducedToTheBossInPassing) {
    g_CombatSystem->combatTalkId = 0;
    start(&qyCombatSystem::startLevelBattle, bossFight(),
          Value::record({{"ForceId", 1}, {"LevelId", 10003}, {"LevelType", ELevelType::Normal}}));
    player.waitForWindow("qyShowNewBossWnd");
    // Without auto combat the introduction stays for as long as nobody closes it. Switching auto
    // combat on while it is open is enough to close it and let round 1 begin.
    player.rest(8);
    EXPECT_TRUE(player.seesWindow("qyShowNewBossWnd"));
    g_CombatSystem->setAutoCombat(true);
    waitForRound(1);
    EXPECT_FALSE(player.seesWindow("qyShowNewBossWnd"));
}

// ----------------------------------------------------------------------------------------------- comments

std::vector<std::string> piecesOf(Node& line) {
    std::vector<std::string> pieces;
    for (const NodePtr& piece : line.children()) {
        const auto* label = dynamic_cast<Label*>(piece.get());
        // A line keeps nodes that it does not need at the moment, so empty labels and hidden faces
        // are left out. What remains is what a player sees, in order.
        if (label ? !label->text().empty() : piece->isVisible())
            pieces.push_back(label ? label->text() : "face");
    }
    return pieces;
}

TEST_F(CombatScreen, ACommentShowsItsFacesAndLeavesOtherBracketsAlone) {
    const auto line = make<qyBulletScreenContent>();
    // Only [012] becomes a face. [999] has three digits as well and stays text, so the form alone
    // is not enough. Everything behind the face remains one single piece.
    line->refresh({"[012]好[999][12][abc][color=0xFF0000]"});
    EXPECT_THAT(piecesOf(*line), ElementsAre("face", "好[999][12][abc][color=0xFF0000]"));
    line->refresh({"短"});
    EXPECT_THAT(piecesOf(*line), ElementsAre("短"));
    // The face's node is still there but hidden: a shorter text leaves the nodes in place instead
    // of removing them.
    EXPECT_THAT(line->children(), SizeIs(2));

    // The item begins at 10 and moves pos on by its width. Hero 2001 takes more than 30, while -4
    // yields no picture and leaves pos where it was.
    EXPECT_GT(make<qyBulletScreenItem>(qyBulletScreenItem::Piece{"hero", "2001"}, 10.0F)->pos, 40);
    EXPECT_EQ(make<qyBulletScreenItem>(qyBulletScreenItem::Piece{"hero", "-4"}, 10.0F)->pos, 10);
}

TEST_F(CombatScreen, CommentsComeUntilTheyAreSwitchedOffForGood) {
    const auto flying = [] {
        const Node* layer = Traveller::find("layerBulletList");
        return layer ? std::ranges::count_if(layer->children(), &Node::isVisible) : 0;
    };
    fight();
    EXPECT_THAT(game.sent(MSG_ID::WS_Barrage_Pull_Req),
                ElementsAre(toValue(BarrageTopic{EBarrageDungeonType::Tuitu, kSecondLevel, 2})));
    player.rest(115);
    EXPECT_GE(flying(), 1) << "in the second cycle";
    // Comments have been coming for 115 by now, yet the layer holds at most 12 nodes, so lines
    // that have flown past are used again.
    EXPECT_LE(Traveller::find("layerBulletList")->children().size(), 12U);

    player.tap("btnOpenBulllet");
    // An answer to a pull that arrives after the switch must not bring the comments back.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Barrage_Pull_Ack);
    player.rest(2);
    EXPECT_EQ(flying(), 0);
    fight();
    // The count runs over the whole test. It stays at 1 because the new battle does not ask while
    // comments are off, and rises to 2 when btnSendBulllet is tapped.
    EXPECT_THAT(game.sent(MSG_ID::WS_Barrage_Pull_Req), SizeIs(1));
    player.tap("btnSendBulllet");
    player.rest(0.2);
    EXPECT_THAT(game.sent(MSG_ID::WS_Barrage_Pull_Req), SizeIs(2));
}

/// On the screen.
Rect placeOf(const Node& node, Size size) {
    // Both corners are converted, so scales of the node and its parents are included. The size
    // comes out positive only for nodes that are neither mirrored nor turned.
    const Vec2 from = node.toWorld({}), to = node.toWorld({size.width, size.height});
    return {from, {to.x - from.x, to.y - from.y}};
}
Rect placeOf(std::string_view control) {
    const Node& node = *Traveller::find(control);
    return placeOf(node, node.contentSize());
}
bool overlap(const Rect& one, const Rect& other) {
    // Strict comparisons let neighbours touch: a rectangle from 0 to 10 and one that begins at 10
    // do not overlap.
    return one.origin.x < other.origin.x + other.size.width &&
           other.origin.x < one.origin.x + one.size.width &&
           one.origin.y < other.origin.y + other.size.height &&
           other.origin.y < one.origin.y + one.size.height;
}

std::vector<Rect> visibleComments() {
    constexpr float kLetters = 26;
    std::vector<Rect> places;
    for (const NodePtr& line : Traveller::find("layerBulletList")->children()) {
        if (!line->isVisible()) continue;
        // The cast needs each child of the layer to be a comment line. Its width is asked from the
        // line itself, and the letters are taken as 26 high and centred on the line's own height,
        // hence the shift by half below.
        Rect place = placeOf(*line, {static_cast<qyBulletScreenContent&>(*line).width(), kLetters});
        place.origin.y -= place.size.height / 2;
        places.push_back(place);
    }
    return places;
}

TEST_F(CombatScreen, NoCommentLiesOnAnotherNorOnWhatElseIsToBeRead) {
    std::vector<Barrage> comments;
    // Every seventh comment is long and every third is centred, so 0, 21 and 42 are both. Long and
    // short lines thus meet in either position.
    for (int i = 0; i < 60; ++i)
        comments.push_back(
            {i % 7 ? "这关得动动脑" : "这一句话很长很长很长很长很长很长很长很长很长很长很长很长很长",
             EBarrageFontColorType::White, i % 3 ? EBarrageFontPos::Fixed : EBarrageFontPos::Center});
    fight(bossFight());
    for (const double speed : {COMBAT_SPEED_10, COMBAT_SPEED_20, 4.5}) {
        SCOPED_TRACE(speed);
        g_CombatSystem->setSpeed(speed);
        // The list has to be stored before the event is sent, since the event itself carries no
        // comments.
        g_GameData.store("BarrageList", toValue(comments));
        g_GameEventMgr->sendEvent(qyGameEvent::Event_Barrage_Pull_Ack);
        for (int moment = 0; moment < 60; ++moment) {
            player.rest(0.35);
            const std::vector<Rect> places = visibleComments();
            // The first ten looks, 3.5 in all, may find the strip empty. After that at least one
            // comment has to be visible, or the check for overlaps would pass with nothing to
            // compare.
            EXPECT_THAT(places, SizeIs(testing::Ge(moment < 10 ? 0U : 1U)));
            for (auto one = places.begin(); one != places.end(); ++one)
                EXPECT_TRUE(
                    std::none_of(one + 1, places.end(), [&](auto& other) { return overlap(*one, other); }));
        }
    }
    const Rect strip = placeOf("layerBulletList");
    for (const char* other : {"layerTarget", "lbRound", "layerBoss", "nodeBuffTip"})
        EXPECT_FALSE(overlap(strip, placeOf(other))) << other;
    EXPECT_GT(strip.origin.y, qyHeroView::kCeiling);
}

/// How high the letters of anything that begins so reach in full sight.
float highestText(const Node& tree, std::string_view beginning) {
    float highest = 0;
    const auto* label = dynamic_cast<const Label*>(&tree);
    // Text that is fading is ignored by way of its parent's opacity. The text is compared first,
    // so only a label with a matching beginning needs a parent.
    if (label && label->text().starts_with(beginning) && label->parent()->opacity() == 255)
        highest = label->toWorld({0, label->contentSize().height}).y;
    for (const NodePtr& child : tree.children()) highest = std::max(highest, highestText(*child, beginning));
    return highest;
}

TEST_F(CombatScreen, DamageOnTheTallestBossIsReadBelowItsBar) {
    constexpr int kTallest = 901;
    BattleInfo record = bossFight();
    record.EnemyFormation[0].HeroList[0].HeroBaseInfo.TemplateId = kTallest;
    fight(record, &qyCombatSystem::startWorldBossBattle);
    float highest = 0;
    player.afterEachFrame = [&] {
        highest = std::max(highest, highestText(*g_CombatSystem->show()->scene, "-"));
    };
    player.rest(20);
    player.afterEachFrame = {};
    // highestText() gives 0 when it finds nothing. This lower bound therefore proves that damage
    // was seen at all before the upper one is believed.
    EXPECT_GT(highest, 300);
    EXPECT_LT(highest, placeOf("layerBoss").origin.y);
}

TEST_F(CombatScreen, WithoutCannedCommentsOnlyThePlayersShow) {
    qyBulletScreenTable none;
    EXPECT_EQ(g_BulletScreenTable.getMaxNumByType(EBarrageDungeonType::HeroTrial, 2), 12);
    // Asking for order 99 gives the record with order 1. Both lookups need the filled table and so
    // come before the swap.
    EXPECT_EQ(g_BulletScreenTable.getRecord(EBarrageDungeonType::HeroTrial, 4, 99)->orderId, 1);
    std::swap(g_BulletScreenTable, none);
    fight();
    player.rest(3);
    EXPECT_THAT(Traveller::find("layerBulletList")->children(), IsEmpty());
    // The table is shared with other tests, and none has held its contents since the first swap.
    std::swap(g_BulletScreenTable, none);
}

TEST_F(CombatScreen, ACommentNeedsRankAndWordsAndStaysWhenRefused) {
    const auto beVip = [&](int level) {
        // Sets the player's own copy and the one on the test server's side together, so that both
        // judge a comment by the same rank.
        g_GameData.BaseInfo.VipLevel = game.role().game.BaseInfo.VipLevel = level;
    };
    fight();
    player.tapEach({"btnSendBulllet", "btnColor", "btnRed"});
    EXPECT_EQ(player.toast(), "VIP7才能使用彩色弹幕（VIP8起可发弹幕）");
    beVip(7);
    // Red and the other position are chosen at VIP 7 already. They stay selected through the
    // refusals and are found again in the stored comment at the end.
    player.tapEach({"btnRed", "btnLocation", "btnSend"});
    EXPECT_EQ(player.toast(), "VIP8才能发言");
    beVip(8);
    player.type("inputBox", "  ");
    player.tap("btnSend");
    EXPECT_EQ(player.toast(), "弹幕内容不能为空");

    player.type("inputBox", " 外挂 It ");
    // The server turns down the first attempt: the battle stays paused and the text is kept, so a
    // second tap sends it without typing again.
    game.switches().refuseNext = EErrorCode::NotOffered;
    player.tap("btnSend");
    player.rest(1);
    EXPECT_TRUE(g_CombatSystem->isPaused());
    player.tap("btnSend");
    player.rest(0.5);
    EXPECT_FALSE(g_CombatSystem->isPaused());
    EXPECT_TRUE(player.seesText("<<***** it>>"));

    fight();
    // Blanks at the ends are cut, the banned word becomes five stars and capitals become small.
    // The << >> around the player's own comment belong to the display and are not stored.
    const Barrage kept{"***** it", EBarrageFontColorType::Red, EBarrageFontPos::Center};
    EXPECT_THAT(g_GameData["BarrageList"].items(), ElementsAre(toValue(kept)));
}

// --------------------------------------------------------------------------------------- banners and tips

TEST_F(CombatScreen, OnlyAStudiedFormationShowsThePlayersBannerAndTheFightWaitsForIt) {
    for (const int level : {0, 3}) {
        BattleInfo record = teams("2,2,2,2,2", "2,2,2,2,2");
        for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
            // Both sides stand in the same slots, so the player's missing banner at level 0 is due
            // to the level and not to the places. teams() made five heroes for the five slots.
            for (std::size_t i = 0; const int slot : {8, 2, 4, 5, 6})
                side->front().HeroList[i++].HeroBaseInfo.Index = slot;
        }
        record.SelfFormation[0].TechDetail.Level = level;
        start(&qyCombatSystem::startLevelBattle, record);
        player.waitFor("the banner", [] { return sees("nodeRightShape/spBanner"); });
        player.rest(1.2);
        EXPECT_EQ(sees("nodeLeftShape/spBanner"), level > 0);
        EXPECT_FALSE(sees("hero.1"));
        waitForRound(1);
        EXPECT_EQ(sees("btnMyFormation"), level > 0);
        EXPECT_FALSE(sees("btnEnemyFormation"));
    }
    player.rest(0.5);
    // The loop ended with level 3, so the icon is there to be touched. The finger is put down and
    // lifted in two steps because the tip shows only in between.
    const Vec2 icon = Traveller::middleOf(*player.find("btnMyFormation"));
    engine::Stage::instance().touch(engine::TouchPhase::Began, icon);
    EXPECT_EQ(player.read("formationTip/lbLevel"), "3级");
    engine::Stage::instance().touch(engine::TouchPhase::Ended, icon);
    player.rest(2);
    EXPECT_FALSE(sees("formationTip"));
}

TEST_F(CombatScreen, TipsTellBonusesCountriesAndTheTowersBuffs) {
    BattleInfo record = teams("2001,2001,2001", "2");
    const auto gain = [](EAttrAdditionType kind, double value) {
        return AttributeValue{EAttrType::HP, kind, value}.written();
    };
    const Value gains =
        Value::list({gain(EAttrAdditionType::Percent, 0.155), gain(EAttrAdditionType::Fixed, 120.9)});
    record.SelfFormation[0].BattleAttrList =
        Value::list({Value::record({{"BattleAttrType", 2}, {"AttrList", gains}}),
                     Value::record({{"BattleAttrType", 5}, {"AttrList", gains}})});
    record.SelfFormation[0].BuffList = {g_BuffTable.records()[0].id, g_BuffTable.records()[1].id};
    fight(record, &qyCombatSystem::startPataBattle);
    g_CombatSystem->pause();
    player.tap("btnMyBuff");
    EXPECT_EQ(player.read("own/line.2/lbGains"), "生命+15% 生命+120 ");
    EXPECT_EQ(player.read("enemy/line.2/lbGains"), "无");
    player.pressBack();
    EXPECT_FALSE(sees("own") || player.seesWindow("qyCombatPauseWnd")) << "only the tip closes";
    player.tap("btnMyBuff");
    player.tapEach({"btnTouchBuff", "btnEnemyBuff"});
    player.waitForWindow("qyHeroTagTipWnd");
    EXPECT_TRUE(sees("tabs"));
    showHeroTagTipWnd.hide();
    player.tap("btnBuffList");
    EXPECT_EQ(player.countRows("buffs"), 2);

    g_CombatSystem->screen()->tips.onEnemyBuffTip();
    const auto isLit = [](const char* label) {
        return static_cast<Label*>(Traveller::find(label))->color() == styleColor("green");
    };
    // Three heroes 2001 light the first line on the player's side. The enemy's single hero lights
    // nothing there.
    EXPECT_TRUE(isLit("own/line.1/lbAttack"));
    EXPECT_FALSE(isLit("own/line.2/lbAttack") || isLit("enemy/line.1/lbAttack"));
}

}  // namespace
