/*
 * Drives the window where heroes are placed before a fight, by drags and raw touches, and compares
 * the client's formation, the server's saved layout and the requests sent. A drop that changes the
 * line-up is saved at once, and the server has the last word when the answer fails. The same
 * window serves many kinds of battle: its opener decides the enemies shown, the battle scene and
 * the request that the start button sends.
 */
#include "base/data/Json.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/qyWarForceWnd.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/HeroFigure.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "protocol/arena/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/formation/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/records/PlayerLineUp.h"
#include "protocol/trial/Messages.h"
#include "protocol/world/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum ELevelType;
using namespace MSG_ID;
using engine::TouchPhase;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

Value json(std::string_view text) { return readJson(text).value(); }

/// A new player's heroes stand on the slots 2, 4, 5, 6 and 8.
class EmbattleWnd : public InGame {
protected:
    // Fetched anew at each call and reachable while hidden, so enemies can still be read during a
    // battle.
    static qyEmbattleWnd& screen() { return *g_MainScene->wnd<qyEmbattleWnd>(); }
    static Vec2 slot(int number) {
        return Traveller::middleOf(*Traveller::find(fmt::format("left/slot.{}", number)));
    }
    static bool isTaken(int number) { return Traveller::find(fmt::format("left/slot.{}/spStand", number)); }
    static int at(int number) { return g_Self->kFormation->at(number); }
    static void touch(TouchPhase phase, Vec2 place) {
        // Raw touches follow each other faster than a player's taps, and one could otherwise be
        // passed over as a second tap.
        letNextTapCount();
        engine::Stage::instance().touch(phase, place);
    }
    static std::vector<int> enemySlots() {
        std::vector<int> slots;
        for (const Standing& enemy : screen().enemies()) slots.push_back(enemy.slot);
        return slots;
    }

    void move(int from, int to) {
        player.drag(slot(from), slot(to));
        // Leaves time for the save to be answered before anything is compared.
        player.rest(0.2);
    }
    std::size_t saves() const { return game.sent(WS_Formation_Save_Req).size(); }
};

TEST_F(EmbattleWnd, MovesAndSwapsHeroesAndSavesEachTime) {
    showEmbattleLevel(Normal, 1, 10001);
    const int front = at(2), middle = at(5);
    move(2, 1);
    move(1, 5);
    EXPECT_EQ(saves(), 2);
    // Slot n is stored at index n - 1. The first move empties slot 2, the second swaps slots 1 and
    // 5, so index 0 holds the former middle hero, index 1 holds 0 and index 4 the former front
    // hero.
    const std::vector<int>& saved = game.role().game.Formation.Layout;
    EXPECT_THAT((std::array{saved[0], saved[1], saved[4]}), ElementsAre(middle, 0, front));
    EXPECT_TRUE(isTaken(1));
    EXPECT_FALSE(isTaken(2));

    // None of these may save: a drag from an empty slot, one onto its own slot, a tap near the top
    // of a tall figure, and a drop on the enemy's side.
    move(2, 3);
    move(5, 5);
    const Node& tall = *player.find("left/slot.5/body");
    player.tapAt(tall.toWorld({tall.contentSize().width / 2, tall.contentSize().height - 4}));
    player.drag(slot(5), Traveller::middleOf(*player.find("right/slot.5")));
    player.rest(0.2);
    EXPECT_EQ(saves(), 2);
}

TEST_F(EmbattleWnd, TheSidesFaceEachOther) {
    showEmbattleLevel(Normal, 1, 10001);
    // In a figure mirrored in x, the local point -1 lands to the right of the origin; that is what
    // counts as facing right here.
    const auto facesRight = [](const Node& figure) {
        return figure.toWorld({-1, 0}).x > figure.toWorld({}).x;
    };
    EXPECT_TRUE(facesRight(*player.find("left/slot.2/figure")->children().front()));
    EXPECT_TRUE(facesRight(*player.find("inHand")));
    EXPECT_FALSE(facesRight(*player.find("right/slot.2/figure")->children().front()));
}

TEST_F(EmbattleWnd, LiftsAHeroBeyondTwentyPointsAndPutsItBackWhenTheTouchIsLost) {
    HeroEntry awakened = *g_GameData.HeroList.find(at(5));
    // An awakened hero has an aura, which makes it visible from outside whether the hero is in
    // hand.
    awakened.HeroBaseInfo.AwakeLevel = 1;
    g_GameData.HeroList.put(awakened);
    showEmbattleLevel(Normal, 1, 10001);
    const auto& inHand = static_cast<HeroFigure&>(*player.find("inHand"));

    touch(TouchPhase::Began, slot(5));
    // Exactly 20 points isn't enough; 21 lifts the hero. Both are measured from where the touch
    // began.
    touch(TouchPhase::Moved, slot(5) + Vec2{20, 0});
    EXPECT_FALSE(inHand.hasAura());
    touch(TouchPhase::Moved, slot(5) + Vec2{21, 0});
    EXPECT_TRUE(inHand.hasAura());
    EXPECT_FALSE(player.find("spriteFormatinTip"));
    touch(TouchPhase::Moved, slot(3));
    EXPECT_TRUE(player.find("left/slot.3/spriteFormatinTip"));

    // A cancelled touch isn't a drop, even over a free slot, so the hero returns and no save goes
    // out.
    touch(TouchPhase::Cancelled, slot(3));
    player.rest(0.2);
    EXPECT_FALSE(inHand.hasAura());
    EXPECT_FALSE(player.find("spriteFormatinTip"));
    EXPECT_EQ(saves(), 0);
}

TEST_F(EmbattleWnd, ShowsTheServersLineUpWhenASaveFails) {
    showEmbattleLevel(Normal, 1, 10001);
    const int god = g_GameData.GodInfo.GodId;
    // Each mishap strikes the answer to one save. Only the refusal keeps the server from saving;
    // after a lost or incomplete answer the server has the new line-up, and the client must end up
    // showing it.
    const struct {
        void (*mishap)(TestSwitches&);
        bool isSavedAnyway;
    } cases[] = {
        {[](TestSwitches& server) { server.refuseNext = EErrorCode::Unknown; }, false},
        {[](TestSwitches& server) { server.hangUpNext = true; }, true},
        {[](TestSwitches& server) {
             server.replaceNext = R"({"Name":"WS_Formation_Save_Ack","Body":{"RetData":{}}})";
         },
         true},
        {[](TestSwitches& server) { server.replaceNext = R"({"Name":"WS_Formation_Save_Ack","Body":{}})"; },
         true},
    };
    // The refused move from 2 to 1 is undone and tried again. After each saved move the two are
    // swapped, so from names the slot where the hero really stands.
    int from = 2, to = 1;
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        each.mishap(game.switches());
        move(from, to);
        player.rest(9);
        if (each.isSavedAnyway) std::swap(from, to);
        EXPECT_TRUE(isTaken(from));
        EXPECT_FALSE(isTaken(to));
        // An answer without its fields must not wipe the god the player had.
        EXPECT_EQ(g_GameData.GodInfo.GodId, god);
    }
    EXPECT_EQ(saves(), std::size(cases));
}

TEST_F(EmbattleWnd, AnnouncesAStudiedShapeOnlyWhenAMoveFormsIt) {
    // Server and client both get the tech, since the window reads the client's list while the
    // server keeps its own.
    game.role().game.TechList = {{2001, 20}};
    g_Self->kTechHandler->updateTechList(json(R"([{"TechId":2001,"Level":20}])"));
    g_Self->kFormation->replace(2, at(2));
    showEmbattleLevel(Normal, 1, 10001);
    EXPECT_TRUE(player.find("spShape"));
    EXPECT_FALSE(player.find("spBanner"));
    // Breaks the shape, so that the move back forms it anew; a shape that already stood at the
    // opening gets no banner.
    move(2, 1);
    EXPECT_FALSE(player.find("spShape"));
    move(1, 2);
    ASSERT_TRUE(player.find("spBanner"));

    double sum = 0;
    const auto& pieces = player.find("bonuses")->children().front()->children();
    for (const NodePtr& piece : pieces) {
        const std::string& text = static_cast<Label&>(*piece).text();
        // Takes the number behind the plus sign. Without one, find() gives npos, which plus one
        // wraps to 0, and the whole text would be read.
        sum += toNumber(text.substr(text.find('+') + 1));
    }
    EXPECT_THAT(pieces, SizeIs(4));
    EXPECT_EQ(sum, 60);
}

TEST_F(EmbattleWnd, AsksForAFightAtMostEveryThreeSecondsAndOnlyForOneThatMayStart) {
    showEmbattleLevel(Normal, 7, 70001);
    player.tap("btnStart");
    EXPECT_EQ(player.toast(), formatText(10171, 15));

    showEmbattleLevel(Normal, 1, 10002);
    // This tap comes within three seconds of the previous one, which counts although it sent
    // nothing.
    player.tap("btnStart");
    player.rest(3);
    EXPECT_THAT(game.sent(WS_GameLevel_FightStart_Req), IsEmpty());
    player.tap("btnStart");
    // Swallowed by the wait that the tap before it began, so a single request goes out.
    player.tap("btnStart");
    player.rest(3);
    EXPECT_THAT(game.sent(WS_GameLevel_FightStart_Req), SizeIs(1));
    EXPECT_TRUE(player.seesWindow("qyEmbattleWnd")) << "the server refuses a locked level";

    // With nobody in the formation the client itself turns the start down.
    g_Self->kFormation->reset();
    player.tap("btnStart");
    EXPECT_EQ(player.toast(), getStringTable(10170));
}

TEST_F(EmbattleWnd, MakesWayForTheBattleAndLeadsBackToTheChapterAsItWasEntered) {
    // Entered in a way that isn't taken from the level, so the chapter window can show it again
    // only if it was remembered through the battle.
    showWarForce(Normal, 1, EForceEnterWay::FragWay);
    player.tap("level.1");
    player.tap("btnAttack");
    player.tap("btnStart");
    player.waitForWindow("qyCombatWnd");
    EXPECT_FALSE(screen().isShow());
    EXPECT_THAT(enemySlots(), ElementsAre(2));

    g_CombatSystem->quit();
    player.waitForWindow("qyWarForceWnd");
    EXPECT_EQ(g_MainScene->wnd<qyWarForceWnd>()->enterWay, EForceEnterWay::FragWay);
}

TEST_F(EmbattleWnd, SendsEachModesRequestFromItsField) {
    const Value other =
        json(R"({"PlayerTipsInfo":{"PlayerId":77},"HeroList":[{"Index":3,"TemplateId":2001}]})");
    const Value boss = json(R"({"BossRoleId":5,"BossDegree":2,"BossTid":901})");
    // One row for each opener: its arguments, the request expected, the whole body of that
    // request, and the battle scene. The openers are held by reference and must outlive the table.
    const struct {
        const WndEntry& opener;
        WndArgs args;
        MessageId request;
        std::string_view fields;
        int scene;
    } modes[] = {
        {showEmbattleArena, WndArgs(other), WS_Arena_FightStart_Req, R"({"PlayerId":77})",
         COMBAT_SCENE_ARENA},
        {showEmbattleChat, WndArgs(other), WS_Common_FightStart_Req, R"({"PlayerId":77})", 1},
        {showEmbattleLegionMem, WndArgs(other), WS_Friends_FightStart_Req, R"({"PlayerId":77})",
         COMBAT_SCENE_PK_LEGIONMEM},
        {showEmbattleFriendBoss, WndArgs(boss), WS_FriendsBoss_FightStart_Req,
         R"({"BossRoleId":5,"LevelIndex":2})", COMBAT_SCENE_FRIENDBOSS},
        {showEmbattleLegionBoss, WndArgs(4), WS_LegionBoss_StartFight_Req, R"({"BossId":4})",
         COMBAT_SCENE_LEGIONBOSS},
        {showEmbattleYuanzheng, WndArgs(other, 6), WS_Bgz_FightStart_Req, R"({"Index":6})",
         COMBAT_SCENE_YUANZHENG},
        {showEmbattleTrial, WndArgs(5, 2), WS_Trial_FightStart_Req, R"({"TrialType":5,"Level":2})",
         COMBAT_SCENE_TRAIL_LAOJUN},
        {showEmbattleWorldRes, WndArgs(9), WS_WorldRes_FightStart_Req, R"({"NodeId":9})",
         COMBAT_SCENE_WORLD_RES},
        {showEmbattleWorldHorse, WndArgs(8, other), WS_WorldSpe_HCFightStart_Req, R"({"NodeId":8})",
         COMBAT_SCENE_WORLD_HORSE},
        {showEmbattleWorldBoss, WndArgs(901), WS_WorldBoss_StartFight_Req, "{}", COMBAT_SCENE_WORLDBOSS},
    };
    // Opening a level first leaves a talk id of 70001 behind, which each following mode has to
    // clear to 0.
    showEmbattleLevel(Normal, 7, 70001);
    EXPECT_EQ(g_CombatSystem->combatTalkId, 70001);
    for (const auto& mode : modes) {
        SCOPED_TRACE(mode.opener.name);
        g_MainScene->open(mode.opener, mode.args);
        EXPECT_EQ(g_CombatSystem->combatSceneId, mode.scene);
        EXPECT_EQ(g_CombatSystem->combatTalkId, 0);
        player.tap("btnStart");
        // Also lets the three seconds between two starts pass, or the next mode's tap would be
        // ignored.
        player.rest(3);
        EXPECT_THAT(game.sent(mode.request), ElementsAre(json(mode.fields)));
    }
}

TEST_F(EmbattleWnd, ShowsTheFirstFiveOfAnotherPlayerThatCanStandThere) {
    // Slot 10 doesn't exist and the template 999999 is unknown, so neither uses up one of the five
    // places.
    Value heroes = json(R"([{"Index":10,"TemplateId":2001},{"Index":1,"TemplateId":999999}])");
    // The first five in the order given are 9, 8, 7, 3 and 2; 1 and 4 come too late. The window
    // then lists them by slot.
    for (const int place : {9, 8, 7, 3, 2, 1, 4})
        heroes.push(Value::record({{"Index", place}, {"TemplateId", 2001}}));
    showEmbattleArena(readAs<PlayerLineUp>(Value::record({{"HeroList", heroes}})));
    EXPECT_THAT(enemySlots(), ElementsAre(2, 3, 7, 8, 9));
    showEmbattleArena(PlayerLineUp());
    EXPECT_THAT(enemySlots(), IsEmpty());
    showEmbattleTrial(ETrialType::GoldCopy, 1);
    EXPECT_THAT(enemySlots(), ElementsAre(5));
}

TEST_F(EmbattleWnd, MirrorsEveryMoveInTheMirrorTrial) {
    showEmbattleTrial(ETrialType::ImageFight, 1);
    // The heroes stood on 2, 4, 5, 6 and 8, so with 2 moved to 9 the enemy's slots are the same as
    // the player's own.
    move(2, 9);
    EXPECT_THAT(enemySlots(), ElementsAre(4, 5, 6, 8, 9));
}

TEST_F(EmbattleWnd, TakesHelpersOnlyToTheLevelTheyWereChosenFor) {
    // The second helper has no HeadId, and its face is looked up as avatar 0.
    allowWarnings("no avatar 0");
    showEmbattleLevel(Nightmare, 1, 10006);
    screen().setTeam(
        json(R"([{"PlayerBaseInfo":{"PlayerId":8,"HeadId":2001}},{"PlayerBaseInfo":{"PlayerId":7}}])"));
    EXPECT_TRUE(player.find("head.3/face"));
    // The challenge carries just the player ids, in the order chosen; opening another level must
    // empty them.
    EXPECT_EQ(screen().challenge().teamList, json("[8,7]"));
    showEmbattleLevel(Normal, 1, 10001);
    EXPECT_FALSE(player.find("team"));
    EXPECT_EQ(screen().challenge().teamList, json("[]"));
}

TEST_F(EmbattleWnd, ListsTheBlessingsThatHoldWhileTheButtonIsHeld) {
    g_GameData.store("LegionInfo", json(R"({"LegionId":3})"));
    // The first blessing has run out and the second has level 0, so the third alone counts and
    // takes the first line with its 7%.
    g_Self->kLegionHandler->updateLegionDetail(json(R"({"LegionBless":[
        {"AttrType":9,"Level":1,"Addition":5,"EndTm":1},
        {"AttrType":9,"Level":0,"Addition":6,"EndTm":9e9},
        {"AttrType":9,"Level":2,"Addition":7,"EndTm":9e9}]})"));
    showEmbattleLevel(Normal, 1, 10001);
    const Vec2 button = Traveller::middleOf(player.waitForControl("btnSupport"));
    touch(TouchPhase::Began, button);
    EXPECT_THAT(player.read("blessing.1/lbBlessing"), testing::EndsWith("+7%"));
    EXPECT_FALSE(player.find("blessing.2"));
    touch(TouchPhase::Ended, button);
    // The tip needs a while to disappear after the release.
    player.rest(2.5);
    EXPECT_FALSE(player.find("supportTip"));

    // An empty detail stands for a legion whose blessings haven't been told, and holding the
    // button then shows no tip at all.
    g_Self->kLegionHandler->updateLegionDetail({});
    touch(TouchPhase::Began, button);
    EXPECT_FALSE(player.find("supportTip")) << "the blessings aren't known yet";
    touch(TouchPhase::Ended, button);
}

}  // namespace
