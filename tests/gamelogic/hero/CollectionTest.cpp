/*
 * Tests what a player collects around heroes: the atlas, the comments, the souls, the temple, the
 * handbook, the choice of a hero and the tags. Most tests open a window, act through it and
 * compare what it shows with the client's data in g_GameData, the server's role in game.role() and
 * the requests counted by game.sent(). The switches of the local server make its next answer fail,
 * vanish or change, and prepareRole shapes the role, so it has to be set before the game is
 * entered. Where a rule belongs to the server, requests are sent without the window that would
 * normally hold them back.
 */
#include "base/data/Json.h"
#include "base/event/qyGameEventMgr.h"
#include "base/text/qyLanguage.h"
#include "battle/buff/kind/LabelBuffs.h"
#include "engine/MapView.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/RowList.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/tagViews.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "protocol/Frame.h"
#include "protocol/hero/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"
#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;
using testing::SizeIs;

constexpr int kLiubei = 2001, kGuanyu = 2002, kLiubeisEntry = 26, kLiubeisHall = 20, kCaocaosHall = 11;

// Reads the client's copy of the wealth. After a restart that copy has come from the server anew.
double held(ECommonAwardType currency) { return g_GameData.Wealth[currency]; }

// --- atlas -------------------------------------------------------------------------------------------------

using AtlasTest = InGame;

TEST_F(AtlasTest, AnEntryPaysOnceAndOnlyForAnOwnedHero) {
    const double before = held(ECommonAwardType::Diamond);
    // Of these four requests just the first one pays. The diamonds rise by 50 once, and the list
    // ends up with entry 26 alone.
    for (const int entry : {kLiubeisEntry, kLiubeisEntry, 1, 999}) {
        ask::WS_HeroAtlas_Active_Req(entry);
        player.rest(0.3);
    }
    ask::WS_HeroAtlas_RelationActive_Req(1);
    player.rest(0.3);
    // Restarting makes the client load its data again, so the checks below see what the server
    // kept and not what the window assumed.
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    EXPECT_EQ(held(ECommonAwardType::Diamond), before + 50);
    EXPECT_THAT(g_GameData["HeroAtlas"]["HeroAtlas"].items(), ElementsAre(Value(kLiubeisEntry)));
    EXPECT_THAT(g_GameData["HeroAtlas"]["HeroRelation"].items(), IsEmpty());
}

TEST_F(AtlasTest, EveryPinchStartsFromItsOwnDistanceAndEveryOpeningFromAfar) {
    // The reference is used again after the window has been closed and reopened, so the test
    // relies on the window and its map being kept in between.
    auto& map = showHeroAtlasWnd()->part<engine::MapView>("map");
    const float least = map.zoom();
    player.pinch("map", 1.5F);
    const float zoom = map.zoom();
    EXPECT_GT(zoom, least * 1.1F);
    player.pinch("map", 1.5F);
    // Both pinches spread by 1.5, so both must multiply the zoom by the same factor. A second
    // pinch measured from the distance of the first would give another ratio.
    EXPECT_FLOAT_EQ(map.zoom() / zoom, zoom / least);
    player.tapEach({"btnPlus", "btnPlus"});
    EXPECT_FLOAT_EQ(map.zoom(), 1);

    player.pressBack();
    player.rest(1);
    showHeroAtlasWnd();
    // Reopening drops the zoom of 1 that was reached before and starts from 0.34 again.
    EXPECT_FLOAT_EQ(map.zoom(), 0.34F);
}

TEST_F(AtlasTest, ATapOnTheBarReachesNoPortraitBelow) {
    showHeroAtlasWnd();
    player.rest(1);
    // Taps 27 places along the bar, from x = 410 to 1190. The loop stops at the first detail
    // window, which would otherwise cover the places still to be tapped.
    for (float x = 410; x < 1200; x += 30) {
        player.tapAt({x, 670});
        ASSERT_FALSE(showHeroAtlasDetailWnd.isShown()) << x;
    }
}

TEST_F(AtlasTest, AllPiecesLieOnTheMapAndApart) {
    // Two pieces in the same place would fall together in the set and make it smaller than the two
    // tables together.
    std::set<std::vector<double>> places;
    for (const auto& portrait : g_HeroAtlasTable.records()) places.insert(portrait.position);
    for (const auto& relation : g_HeroAtlasRelationTable.records()) places.insert(relation.position);
    EXPECT_THAT(places,
                SizeIs(g_HeroAtlasTable.records().size() + g_HeroAtlasRelationTable.records().size()));
    for (const auto& place : places)
        EXPECT_TRUE(place[0] > 0 && place[0] < 5000 && place[1] > 0 && place[1] < 3000);
}

// --- comments ----------------------------------------------------------------------------------------------

struct CommentTest : AsVeteran {
    // The window takes its hero from the handler's field, so the field has to be set before the
    // window opens. The rest gives the list time to arrive.
    void openOn(int heroId) {
        g_Self->kHeroHandler->commentHeroTemlatedId = heroId;
        showHeroCommentWnd();
        player.rest(1);
    }
};

TEST_F(CommentTest, ARefusedThumbIsTakenBackAndAnAcceptedOneStays) {
    openOn(kGuanyu);
    const int before = std::stoi(player.readRow(0, "lbThumbs"));
    // The refusal hits the next request alone. The count may rise at the tap, but half a second
    // later it must be back at its old value.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tapRow(0, "btnThumb");
    player.rest(0.5);
    EXPECT_EQ(player.readRow(0, "lbThumbs"), std::to_string(before));

    player.tapRow(0, "btnThumb");
    player.rest(0.5);
    // Opening the comments again fetches them anew, and the thumb must still be known. The third
    // tap is therefore answered with a toast and not sent, which leaves two requests: the refused
    // one and the accepted one.
    openOn(kGuanyu);
    player.tapRow(0, "btnThumb");
    EXPECT_EQ(player.toast(), getStringTable(10195));
    EXPECT_EQ(player.readRow(0, "lbThumbs"), std::to_string(before + 1));
    EXPECT_THAT(game.sent(MSG_ID::WS_HeroComment_Thumb_Req), SizeIs(2));
}

TEST_F(CommentTest, AThumbAndACommentWhoseAnswersGotLostAreSeenAfterwards) {
    // Seconds allowed for the client to notice the lost line, connect again and bring its data up
    // to date.
    constexpr double kReconnects = 3;
    openOn(kGuanyu);
    const int before = std::stoi(player.readRow(0, "lbThumbs"));
    // The server has counted the thumb although its answer never came. After the reconnection the
    // count is one higher, and a second tap sends nothing, so the total stays at one request.
    game.switches().hangUpNext = true;
    player.tapRow(0, "btnThumb");
    player.rest(kReconnects);
    EXPECT_EQ(player.readRow(0, "lbThumbs"), std::to_string(before + 1));
    player.tapRow(0, "btnThumb");
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_HeroComment_Thumb_Req), SizeIs(1));

    const int comments = player.countRows();
    game.switches().hangUpNext = true;
    ask::WS_HeroComment_AddComment_Req(kGuanyu, "义薄云天");
    player.rest(kReconnects);
    EXPECT_EQ(player.countRows(), comments + 1);
}

TEST_F(CommentTest, TheLastHerosCommentsNeverStandUnderAnother) {
    openOn(kGuanyu);
    // What is refused is the request for Liu Bei's comments. The list must then be empty instead
    // of still showing those of Guan Yu.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    openOn(kLiubei);
    EXPECT_EQ(player.countRows(), 0);
}

TEST_F(CommentTest, WritingNeedsVipAndACleanText) {
    openOn(kGuanyu);
    player.tap("btnComment");
    // VIP 4 is refused for its level, whatever the text. At VIP 5 an empty or blank text gives
    // 10128 and one with a quotation mark gives 10129.
    for (const auto& [vip, text, refusal] :
         {std::tuple{4, "好", 10124}, {5, "", 10128}, {5, "  ", 10128}, {5, "a\"b", 10129}}) {
        g_GameData.BaseInfo.VipLevel = vip;
        showHeroCommentWnd.wnd()->part<EditBox>("edComment").setText(text);
        player.tap("btnSend");
        EXPECT_EQ(player.toast(), formatText(refusal, 5));
    }
    EXPECT_THAT(game.sent(MSG_ID::WS_HeroComment_AddComment_Req), IsEmpty());
}

TEST_F(CommentTest, TheLatestStandsRightBelowTheBestLiked) {
    openOn(kGuanyu);
    ask::WS_HeroComment_AddComment_Req(kGuanyu, "义薄云天");
    player.rest(0.5);
    player.pressBack();
    openOn(kGuanyu);
    // Rows count from 0 and the best liked fill rows 0 to 2, so the new comment comes fourth.
    EXPECT_EQ(player.readRow(3, "txtContent"), "义薄云天");
}

TEST_F(CommentTest, AnAnswerWithoutItsCommentAddsNone) {
    openOn(kGuanyu);
    const int before = player.countRows();
    // The answer reports success but carries no comment. Adding a row for it would show an empty
    // one, so the count must not change.
    game.switches().replaceNext =
        writeFrame(MSG_ID::WS_HeroComment_AddComment_Ack, *readJson(R"({"RetData": {"Result": 1}})"));
    ask::WS_HeroComment_AddComment_Req(kGuanyu, "好");
    player.rest(0.5);
    EXPECT_EQ(player.countRows(), before);
}

TEST_F(CommentTest, OnlyTheBareWordsAreTranslated) {
    // Colour tags and the face #012 vanish, and both "\r\n" and "\n" become a single blank. "#1"
    // stays, because a face needs three digits.
    EXPECT_EQ(bareWords("a[color=0xFF00aa]b[/color]#012c\r\nd\ne#1"), "abc d e#1");
    // A face is read from exactly three digits: #003 is face 3, #040 is face 40 and the "1" behind
    // it is plain text. "#12" is too short and stays as it is.
    EXPECT_EQ(withFaces("#003#0401#12"), "[face=3][face=40]1#12");
    EXPECT_EQ(withFaces("#003#000#003"), "[face=3]#000#003") << "a face that there isn't ends them";
    EXPECT_TRUE(isForeign("well met#012"));
    // Digits and faces alone are no foreign language; it takes words, as in the line above.
    EXPECT_FALSE(isForeign("666#012"));
    EXPECT_FALSE(isForeign("VIP都说好")) << "one's own language needs no translation";
    openOn(kGuanyu);
    // The list is put straight into the handler, which is why the event has to be sent by hand
    // before the window shows it.
    g_Self->kHeroHandler->updateHeroCommentList(
        Value::list({Value::record({{"RoleName", "Longinus"}, {"Content", "Strong#012 indeed"}})}));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_HeroComment);
    player.tapRow("Longinus", "btnTranslate");
    player.waitForWindow("qyCommonTransWnd");
    EXPECT_EQ(player.read("lbSource"), "Strong indeed");
    EXPECT_EQ(player.read("lbTranslation"), "确实厉害");
}

// --- souls -------------------------------------------------------------------------------------------------

struct SoulTest : InGame {
    // The role is set up in the constructor because SetUp already enters the game. Level 59 is one
    // short of the 60 that the second tab asks for, and 887 diamonds pay for a soul at 188 but not
    // for the third grade.
    SoulTest() {
        game.switches().prepareRole = [](Role& role) {
            role.game.BaseInfo.Level = 59;
            role.game.Wealth.set(ECommonAwardType::Diamond, 887);
        };
    }
};

TEST_F(SoulTest, BuyingNeedsTheHeroThePriceAndTheLevel) {
    // Each attempt fails for one reason: a hero who isn't owned, a price above 887 diamonds, a
    // level below 60. The client finds all three by itself, so no purchase is sent.
    showHeroSoulList(kCaocaosHall, 1);
    player.tap("grade.1/btnBuy");
    EXPECT_EQ(player.toast(), getStringTable(10215));
    showHeroSoulList(kLiubeisHall, 2);
    player.tap("grade.3/btnBuy");
    EXPECT_EQ(player.toast(), "钻石不足");
    player.tapEach({"btnNo", "tab2"});
    EXPECT_EQ(player.toast(), "玩家达到60级才能点亮");
    EXPECT_EQ(player.read("grade.2/lbMiaoshu"), "法攻 +500");
    EXPECT_THAT(game.sent(MSG_ID::WS_HeroSoul_Buy_Req), IsEmpty());
}

TEST_F(SoulTest, TheServerSellsASoulOnceAndKeepsIt) {
    // The first purchase is the one that succeeds. The others repeat it or change the soul, the
    // position or the hall, and none may cost anything, so 887 - 188 = 699 diamonds remain.
    const std::tuple<int, int, int> purchases[] = {{kLiubeisHall, 2, 12}, {kLiubeisHall, 2, 12},
                                                   {kLiubeisHall, 2, 22}, {kLiubeisHall, 9, 12},
                                                   {kCaocaosHall, 1, 12}, {kLiubeisHall, 1, 13}};
    for (const auto& [hall, position, soul] : purchases) {
        const Value request = Value::record({{"HallId", hall}, {"Position", position}, {"HeroSoulId", soul}});
        // Sending the bare message passes by the checks and the question of the client, so the
        // server has to refuse by its own rules.
        g_WsMsgHandler->wsPackMsg(request, MSG_ID::WS_HeroSoul_Buy_Req);
        player.rest(0.3);
    }
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    EXPECT_EQ(held(ECommonAwardType::Diamond), 887 - 188);
    showHeroSoulView(kLiubeisHall);
    EXPECT_TRUE(player.find("slot.1/lbActivity") && !player.find("slot.2/lbActivity"));
    EXPECT_FALSE(player.find("bonus.2") || player.find("slot.5"));
}

TEST_F(SoulTest, TheRankingIsAskedForAgainOnlyAfterAPurchase) {
    showHeroSoulHall();
    // Returns the number of ranking requests sent so far, not those of this look. A second look
    // that still gives 1 has used the kept ranking, and the purchase raises the total to 2.
    const auto lookAtRanking = [&] {
        player.rest(3);
        player.tap("btnRank");
        player.waitForWindow("qyHeroSoulRankWnd");
        player.pressBack();
        return game.sent(MSG_ID::WS_Rank_Comm_Req).size();
    };
    EXPECT_EQ(lookAtRanking(), 1U);
    EXPECT_EQ(lookAtRanking(), 1U);
    ask::WS_HeroSoul_Buy_Req(kLiubeisHall, 2, 12);
    player.tap("btnYes");
    EXPECT_EQ(lookAtRanking(), 2U);
}

TEST_F(SoulTest, TheGreenArrowLeadsThroughACountrysTabToItsHall) {
    const auto isMarked = [](Node& control) { return RedDot::on(control).isVisible(); };
    showHeroSoulHall();
    player.rest(1.2);
    EXPECT_TRUE(isMarked(*player.find("tab2")));
    // While the tab is closed it carries the mark itself. Once it is open the mark moves to the
    // first hall in its list.
    player.tap("tab2");
    player.rest(1.2);
    EXPECT_FALSE(isMarked(*player.find("tab2")));
    EXPECT_TRUE(isMarked(player.row(0)));
}

/// The first halls of Wei have nobody whom the player owns.
struct DistantSoul : SoulTest {
    DistantSoul() {
        // The capture copies the function of SoulTest before the assignment replaces it. Reading
        // the switch inside the lambda would make it call itself without end.
        game.switches().prepareRole = [prepare = game.switches().prepareRole](Role& role) {
            constexpr int kOfTheLastHall = 1115;
            prepare(role);
            role.game.HeroList.put(newHero(kOfTheLastHall, 1));
            role.game.Formation.Layout[2] = kOfTheLastHall;
        };
    }
};

TEST_F(DistantSoul, IsInSightWhereTheGreenArrowLeads) {
    const auto isMarked = [this] {
        constexpr int kLastHall = 8;
        // A row that the list doesn't hold counts as unmarked, so the test passes only if the list
        // has brought hall 8 forward.
        Row* hall = dynamic_cast<RowList&>(*player.find("list")).rowOf(kLastHall);
        return hall && RedDot::on(hall->root()).isVisible();
    };
    showHeroSoulHall();
    player.rest(1.2);
    EXPECT_TRUE(isMarked());
    // Leaving the tab and coming back must lead to the marked hall again, not just the first
    // opening.
    player.tapEach({"tab2", "tab1"});
    player.rest(1.2);
    EXPECT_TRUE(isMarked());
}

TEST_F(SoulTest, HallsThatAreToldOnlyNowShowAtOnce) {
    ask::WS_HeroSoul_Buy_Req(kLiubeisHall, 2, 12);
    player.tap("btnYes");
    player.rest(2);
    showHeroSoulHall();
    player.tap("tab2");
    player.pressBack();
    player.rest(1);
    // Forgets the halls on the client's side alone, while the server still knows the soul bought
    // above. The window has been open once already, and it must still fill the first row with 1/4
    // when the halls are told again.
    g_GameData.store("HeroSoulHallInfo", {});
    showHeroSoulHall();
    player.rest(1);
    EXPECT_THAT(player.readRow(0, "lbCount"), testing::EndsWith("1/4"));
}

TEST_F(SoulTest, ArrowsEndAtTheOutermostHallsAndAtAGap) {
    // Hall 11 has no neighbour to the left and hall 58 none to the right, so their arrows must not
    // be found at all.
    showHeroSoulView(11);
    EXPECT_FALSE(player.find("btnLeft"));
    showHeroSoulView(58);
    EXPECT_FALSE(player.find("btnRight"));
    player.tapEach({"btnLeft", "btnLeft"});
    EXPECT_EQ(player.read("lbHallName"), "群雄·第9殿");
}

using ClosedHallTest = InGame;

TEST_F(ClosedHallTest, AHallBeyondThePlayersLevelStaysShut) {
    showHeroSoulHall();
    player.rest(1);
    // The refusal comes before the view opens: the toast names level 48 and the hall's window
    // stays closed.
    player.tapRow(0);
    EXPECT_EQ(player.toast(), "达到48级开启");
    EXPECT_FALSE(showHeroSoulView.isShown());
}

// --- temple ------------------------------------------------------------------------------------------------

using TempleTest = AsVeteran;

TEST_F(TempleTest, ARoomRisesAsFarAsThePlayersLevelAndTheTableAllow) {
    // With 130 points and no limit in reach, four levels use up 120 and leave 10. A player of
    // level 19 stops the room at level 2 after 60, and the other 70 are kept. At level 100 the
    // table ends and the surplus is dropped.
    const auto rise = [](int level, double exp, int playerLevel) {
        const auto after = g_TempleTable.rise({level, exp}, playerLevel);
        return std::pair(after.level, after.exp);
    };
    EXPECT_EQ(rise(0, 29, 90), std::pair(0, 29.0));
    EXPECT_EQ(rise(0, 130, 90), std::pair(4, 10.0));
    EXPECT_EQ(rise(0, 130, 19), std::pair(2, 70.0));
    EXPECT_EQ(rise(99, 1e6, 120), std::pair(100, 0.0));
}

TEST_F(TempleTest, AnOfferingWithOneBadPartTakesNothing) {
    // Relies on the veteran owning a hero of the Force type with at least 15 stars, since the
    // result is used without a check.
    const auto donor = std::ranges::find_if(g_GameData.HeroList, [](const HeroEntry& hero) {
        return hero.HeroBaseInfo.Star >= 15 && g_HeroTable.getOrEmpty(hero.id()).heroType == EHeroType::Force;
    });
    const int id = donor->id();
    const double jade = held(ECommonAwardType::Soul);
    // The first part is good in every offer. If the server took the parts one by one, a bad second
    // part would show as missing jade or as points in the room.
    const auto offer = [&](int room, const Value& second) {
        ask::WS_Temple_Upgrade_Req(room, Value::list({Value::list({id, 3}), second}));
        player.rest(0.3);
    };
    // The bad parts are another hero, a negative count that would bring the sum to 0, and a count
    // that makes 401 with the first 3. The last offer names another room for the same hero.
    offer(1, Value::list({kGuanyu, 1}));
    offer(1, Value::list({id, -3}));
    offer(1, Value::list({id, 398}));
    offer(2, Value::list({id, 1}));
    // These two look at the server's role, because the client's copy might just not have heard of
    // a change.
    EXPECT_EQ(game.role().game.Wealth[ECommonAwardType::Soul], jade);
    EXPECT_EQ(game.role().game.TempleInfo[0].Exp, 0);

    // Four fragments in two parts are accepted. They cost 2000 jade and lift the room to level 4;
    // room 1 stands at index 0.
    offer(1, Value::list({id, 1}));
    EXPECT_EQ(held(ECommonAwardType::Soul), jade - 2000);
    EXPECT_EQ(g_GameData.TempleInfo[0].Level, 4);
}

TEST_F(TempleTest, HeroesWithoutStarsEnoughCannotBeChosenAndNothingIsNoOffering) {
    showHeroTempleWnd(1);
    player.tap("btnOffer");
    player.rest(1);
    // The tap on a hero without stars enough chooses nothing, so the offering below is still empty
    // and is refused with its own text.
    player.tapRow(2);
    EXPECT_EQ(player.readRow(2, "lbTooFew"), getStringTable(11606));
    player.tap("panel/btnOffer");
    EXPECT_EQ(player.toast(), getStringTable(11608));
}

TEST_F(TempleTest, AnOfferingOutlastsALongCountAndItsBuffGoesIntoBattle) {
    showHeroTempleWnd(1);
    player.tap("btnOffer");
    player.tapRow(0);
    for (int fragments = 1; fragments < 6; ++fragments) player.tap("btnPlus");
    // The count window stays open for 70 seconds, and the choice made in it must still be good
    // afterwards.
    player.rest(70);
    player.tap("btnSure");
    const auto hasBuff = testing::Contains(ElementsAre(51101, 0.02, 0));
    // Choosing fragments changes nothing yet. The buff joins the server's wave only after the
    // offering itself.
    EXPECT_THAT(waveOf(game.role().game).ParamsBuffList, testing::Not(hasBuff));
    player.tap("panel/btnOffer");
    player.rest(0.3);
    EXPECT_THAT(waveOf(game.role().game).ParamsBuffList, hasBuff);
}

TEST_F(TempleTest, WithoutItsRoomTheWindowCloses) {
    // The rooms are taken away before the window opens, so it finds no data for room 2 and must
    // close by itself.
    g_GameData.TempleInfo.clear();
    showHeroTempleWnd(2);
    player.rest(1);
    EXPECT_FALSE(showHeroTempleWnd.isShown());
}

class LastTempleLevel : public AsVeteran {
protected:
    LastTempleLevel() {
        // Puts the first room one level below the table's end and leaves it short by exactly what
        // kMissing fragments are worth.
        game.switches().prepareRole = [](Role& role) {
            TempleRoom& room = role.game.TempleInfo.front();
            room.Level = g_TempleTable.maxLevel() - 1;
            room.Exp = g_TempleTable.getOrEmpty(room.Level).exp - qyTempleTable::expOf(kMissing);
        };
    }
    static constexpr int kMissing = 30;
};

TEST_F(LastTempleLevel, TakesAsManyFragmentsAsAreShown) {
    // Adds up all fragments of the server's role, so taking them from a wrong hero or taking too
    // many would show alike.
    const auto fragments = [&] {
        int all = 0;
        for (const FragEntry& held : game.role().game.HeroFragList) all += held.Count;
        return all;
    };
    const int before = fragments();
    showHeroTempleWnd(1);
    player.tap("btnOffer");
    player.tapRow(0);
    // The maximum is what the room still needs, 30, and not what the player owns.
    player.tapEach({"btnMax", "btnSure"});
    player.waitForWindow("qyHeroTempleSelectWnd");
    EXPECT_THAT(player.read("chosen.1/lbName"), testing::EndsWith(fmt::format("x{}", kMissing)));
    // The room is already filled by the first choice, so a second hero is turned away before
    // anything is offered.
    player.tapRow(1);
    EXPECT_EQ(player.toast(), getStringTable(23017));
    player.tap("panel/btnOffer");
    player.rest(0.3);
    EXPECT_EQ(fragments(), before - kMissing);
    EXPECT_EQ(player.read("dgLevel"), "100");
}

// --- the handbook ------------------------------------------------------------------------------------------

TEST_F(AsVeteran, AHeroWonInFrontOfTheCollectionsIsInThem) {
    // Looks for a portrait whose hero isn't owned yet. The test relies on there being one that the
    // veteran can compose.
    const auto missing = std::ranges::find_if(g_HeroAtlasTable.records(), [](const auto& portrait) {
        return g_HeroTable.getOrEmpty(portrait.tid).country == ECountryType::Wei &&
               !g_GameData.HeroList.find(portrait.tid);
    });
    // Both windows are open before the hero is won, so both have to follow the change without
    // being opened again.
    showHeroAtlasWnd();
    showHeroHandbookWnd();
    player.rest(1);
    const auto isMarked = [portrait = fmt::format("portrait.{}", missing->id)] {
        return showHeroAtlasWnd.wnd()->part(portrait).find("spNotify")->isVisible();
    };
    const auto owned = [] {
        return std::stoi(showHeroHandbookWnd.wnd()->part<DigitLabel>("dgOwned").text());
    };
    const int before = owned();
    EXPECT_FALSE(isMarked());
    ask::WS_HeroFrag_Compose_Req(missing->tid);
    player.rest(1);
    EXPECT_EQ(owned(), before + 1);
    EXPECT_TRUE(isMarked());
}

// --- choosing a hero, and tags -----------------------------------------------------------------------------

using HeroSelectTest = InGame;

TEST_F(HeroSelectTest, ResettingNeedsLevelTenAndInheritingLeavesOutThoseChosen) {
    // Collects the choices of both windows. Guan Yu stands in it once at the end, which also
    // proves that the refused tap in the first window reported nothing.
    std::vector<int> picked;
    const auto pick = [&](int heroId) { picked.push_back(heroId); };
    selectHeroToReset(pick);
    const int fighters = player.countRows();
    player.tapRow("关羽");
    EXPECT_EQ(player.toast(), getStringTable(10211));

    // Liu Bei is passed as already chosen, so the list is one row shorter than before.
    selectHeroToInherit(pick, std::vector{kLiubei});
    EXPECT_EQ(player.countRows(), fighters - 1);
    player.tapRow("关羽");
    EXPECT_THAT(picked, ElementsAre(kGuanyu));
    EXPECT_FALSE(showHeroSelectWnd.isShown());
}

TEST_F(HeroSelectTest, OnlyTheChoiceThatWasMadeThereClosesIt) {
    selectHeroToSwapEquip(kLiubei);
    // A general change of heroes must leave the window open. The answer to the swap itself closes
    // it.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Hero);
    EXPECT_TRUE(showHeroSelectWnd.isShown());
    ask::WS_Hero_SwapEquip_Req(kLiubei, kLiubei + 1);
    game.lines().tell(writeFrame(MSG_ID::WS_Hero_SwapEquip_Ack, *readJson(R"({"RetData": {}})")));
    player.rest(0.2);
    EXPECT_FALSE(showHeroSelectWnd.isShown());
}

using TagTest = InGame;

TEST_F(TagTest, EachGroupHoldsOneChoiceAndOnlyChangesAreTold) {
    int told = 0;
    showHeroTagWnd()->on(qyGameEvent::Event_Update_HeroTag, [&] { ++told; });
    // Five of the seven taps change something. The first all1 is chosen already and the second
    // tag2.3 repeats the choice. The last all1 clears group 1, so one tag each remains from groups
    // 2 and 3.
    player.tapEach({"all1", "tag2.1", "tag2.3", "tag2.3", "tag3.5", "tag1.2", "all1"});
    EXPECT_THAT(g_Self->kSetHandler->heroTags(), ElementsAre(6203, 6305));
    EXPECT_EQ(told, 5);
}

TEST_F(TagTest, TipsMarkTheStepReachedAndKnowNoEnemyInTheCity) {
    showHeroTagTipWnd();
    ASSERT_GT(player.countRows(), 0);
    // A hidden label may still have the green colour, so a line counts as green only if it is also
    // visible.
    const auto isGreen = [&](int line) {
        const auto& step = *player.row(0).find<Label>(fmt::format("lbStep.{}", line));
        return step.isVisible() && step.color() == FONT_COLOR_GREEN;
    };
    EXPECT_EQ(std::ranges::count_if(std::array{1, 2, 3, 4}, isGreen), 1);
    player.tap("tab2");
    EXPECT_EQ(player.countRows(), 0);
    // Opened with true, the window offers no second tab at all, unlike the empty one above.
    showHeroTagTipWnd(true);
    EXPECT_FALSE(player.find("tab2"));
}

TEST_F(TagTest, LightWhatCountsInBattle) {
    struct Row {
        int tag;
        int fielded;
        std::vector<int> lit;
    };
    showHeroTagDetailWnd(BUFF_TYPE_LABEL_QIBING);
    for (const Row& row : std::initializer_list<Row>{{BUFF_TYPE_LABEL_HAOZHAN, 5, {4}},
                                                     {BUFF_TYPE_LABEL_QIBING, 2, {2}},
                                                     {BUFF_TYPE_LABEL_QIBING, 3, {}},
                                                     {BUFF_TYPE_LABEL_YIZHE, 2, {2, 3}},
                                                     {BUFF_TYPE_LABEL_QIANGKE, 1, {2}}}) {
        Parts& wnd = *showHeroTagDetailWnd.wnd();
        // Repaints the same window for each row, so a line left green by the row before would be
        // found here.
        showTag(wnd, row.tag, row.fielded);
        std::vector<int> lit;
        for (const int line : {1, 2, 3, 4}) {
            const auto& step = wnd.part<Label>(fmt::format("lbStep.{}", line));
            if (step.isVisible() && step.color() == FONT_COLOR_GREEN) lit.push_back(line);
        }
        EXPECT_EQ(lit, row.lit) << row.tag << " with " << row.fielded;
    }
}

}  // namespace
