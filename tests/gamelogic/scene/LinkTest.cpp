/*
 * Follows link keys and checks which windows they ask for, with which arguments, and what is told
 * when the way is closed. A scene that notes openings and a connection that counts messages take
 * the place of the real ones, so no window is built and no server is needed. A test calls play()
 * to load player data, then follow(), which returns the windows of that one link. The last
 * arguments and the toast remain to be read afterwards.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "engine/Stage.h"
#include "gamecore/net/GameConnection.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/scene/Opener.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/world/Openers.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/city/CityEnums.h"
#include "tables/common/DataCheck.h"
#include "tables/common/LinkKeys.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::Each;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Truly;

/// Notes the windows that it is asked for, and opens none.
struct NotingScene : qyMainScene {
    // Returns null for every window, so the code that follows links gets no window to work on.
    // Names pile up in order, while lastArgs keeps the arguments of the latest opening alone.
    qyBaseWnd* open(const WndEntry& opener, const WndArgs& args) override {
        opened.emplace_back(opener.name);
        lastArgs = args;
        return nullptr;
    }
    std::vector<std::string> opened;
    WndArgs lastArgs;
};

struct CountingLine : GameConnection {
    void connect(const std::string&) override {}
    bool isOpen() const override { return true; }
    void send(std::string) override { ++sent; }
    void close() override {}
    int sent = 0;
};

class Links : public PlayerTest {
protected:
    Links() {
        auto connection = std::make_unique<CountingLine>();
        // The pointer is taken before the handler becomes the owner of the connection, since the
        // unique_ptr is empty after the move.
        line = connection.get();
        g_WsMsgHandler = std::make_unique<qyWsMsgHandler>(std::move(connection));
        // Announces the line as open, as a real connection would once it is made.
        line->events.opened();
        engine::Stage::instance().runScene(g_MainScene = scene);
    }
    // Resetting the handler destroys the connection, after which line must not be used. The scene
    // leaves the stage before the global reference to it is dropped.
    ~Links() override {
        g_WsMsgHandler.reset();
        engine::Stage::instance().runScene(nullptr);
        g_MainScene.reset();
    }

    // Enters the game with the given level and a fixed server time. The parameter more holds bare
    // JSON members without outer braces. It must not be empty, because a comma stands before it,
    // and this is why it has a default.
    void play(int level, const std::string& more = R"("CreateTime": 1)") {
        enter(fmt::format(R"({{"BaseInfo": {{"Level": {}}}, "GameEnvInfo": {{"ServTime": 1767225600}}, {}}})",
                          level, more));
    }
    // Sets the message count to zero and empties the list of openings on return, so each call
    // reports on its own link.
    std::vector<std::string> follow(std::string_view key) {
        line->sent = 0;
        qyLinkHelper::execLink(key);
        return std::exchange(scene->opened, {});
    }
    // Reads the first label named lbContent in the scene, or gives an empty text if there is none.
    // The label may stem from an earlier link if the present one told nothing.
    std::string toast() const {
        const auto* label = scene->find<Label>("lbContent");
        return label ? label->text() : "";
    }

    std::shared_ptr<NotingScene> scene = make<NotingScene>();
    CountingLine* line = nullptr;
};

TEST_F(Links, OfTheTablesAreAllKnown) {
    EXPECT_THAT(checkLinks(qyLinkHelper::isLink), IsEmpty());
    EXPECT_THAT(kLinkKeys, Each(Truly(qyLinkHelper::isLink)));
}

TEST_F(Links, StopAtALockAndTellWhy) {
    play(1);
    // A locked feature opens the lock window with the feature as its first argument, instead of
    // the window that the key stands for.
    EXPECT_THAT(follow("equipDecompose"), ElementsAre("showLockTipWnd"));
    EXPECT_EQ(scene->lastArgs.get<EFuncType>(0), EFuncType::Smelt);
    EXPECT_THAT(follow("huilu"), ElementsAre("showDecomposeList"));
    EXPECT_EQ(scene->lastArgs.get<EDecomposeTab>(0), EDecomposeTab::Reset);
    // Two names mean two openings in this order: the force first, then the dialog of a level.
    EXPECT_THAT(follow("normalSweep"), ElementsAre("showWarForce", "showLevelDialog"));
    EXPECT_THAT(follow("magic"), ElementsAre("showGodWnd")) << "the building is open from the first day, too";
    for (const char* key : {"eliteLevel", "pata", "bgz", "friendboss", "world_boss", "legion_party"})
        EXPECT_THAT(follow(key), ElementsAre("showLockTipWnd")) << key;
    for (const char* key : {"", "force", "Arena", "farm"}) EXPECT_THAT(follow(key), IsEmpty()) << key;

    // The flag is cleared even though the link ends at the lock.
    g_Self->kChatHandler->notifyChat = true;
    EXPECT_THAT(follow("chatgift"), ElementsAre("showLockTipWnd"));
    EXPECT_FALSE(g_Self->kChatHandler->notifyChat);

    // These keys open no window at all, so the reason is given as a toast.
    for (const auto& [key, why] : {std::pair{"kingroad", "霸王之业30级开启"},
                                   {"office", "玩家50级开启【官职】"},
                                   {"timehero", "不在玩法开启时间内"},
                                   {"vip_first", "首充大礼包已领取"}}) {
        EXPECT_THAT(follow(key), IsEmpty());
        EXPECT_EQ(toast(), why);
    }

    play(32);
    EXPECT_THAT(follow("world_boss"), ElementsAre("showLockTipWnd")) << "the world itself is open";
    EXPECT_EQ(scene->lastArgs.get<EFuncType>(0), EFuncType::WorldBoss);
}

/// Goals show no way to what is still closed.
TEST_F(Links, TellBeforehandWhatTheyRefuse) {
    for (const int level : {1, 10, 20, 40, 100}) {
        play(level);
        // Toasts from earlier keys are renamed first, so that toast() can find only what the
        // present key tells.
        for (const std::string_view key : kLinkKeys) {
            while (Node* told = scene->find("lbContent")) told->setName("");
            // A key that names its lock beforehand has kept the rule. The others are followed, and
            // must neither end at the lock window nor open nothing and tell why. Opening nothing
            // in silence passes, as with a link that just sends a request.
            if (!qyLinkHelper::lockOf(key).empty()) continue;
            const auto opened = follow(key);
            EXPECT_FALSE(std::ranges::count(opened, "showLockTipWnd") || (opened.empty() && !toast().empty()))
                << key << " at level " << level << ": " << toast();
        }
    }
}

TEST_F(Links, ChooseAPieceOfEquipment) {
    const std::string bag = R"("BagEquipList": [{"EquipId": 1, "TemplateId": 1020401, "Quality": 4},
                                                {"EquipId": 2, "TemplateId": 1020301, "Quality": 5}])";
    // Reads the first two arguments of the latest opening: the piece, and the template id of the
    // hero who wears it, which is 0 for a piece in the bag.
    const auto shown = [this] {
        return std::pair(scene->lastArgs.get<EquipEntry>(0).id(), scene->lastArgs.get<int>(1));
    };
    play(1, bag);
    EXPECT_THAT(follow("equip_upgrade"), ElementsAre("showBagWnd", "showEquipDetailWnd"));
    // Of the two pieces in the bag, the one of quality 5 is taken over that of quality 4.
    EXPECT_EQ(shown(), std::pair(ToldId(2), 0));

    play(
        1,
        bag +
            R"(, "Formation": {"Layout": [2001, 2002]}, "HeroList": [{"HeroBaseInfo": {"TemplateId": 2001, "FV": 9}},
        {"HeroBaseInfo": {"TemplateId": 2002}, "EquipList": [{"EEquipType": 3, "Equip": {"EquipId": 3, "TemplateId": 1020301, "Quality": 6}},
                                                             {"EEquipType": 2, "Equip": {"EquipId": 4, "TemplateId": 1020201}}]}])");
    EXPECT_THAT(follow("equip_starup"), ElementsAre("showEquipDetailWnd"));
    EXPECT_EQ(shown(), std::pair(ToldId(3), 2002)) << "the weapon isn't good enough for stars";
    EXPECT_EQ(scene->lastArgs.get<EEquipForgeTab>(2), EEquipForgeTab::StarUp);
    // This is a copy, so changes to it count only once put() has stored it. The same copy is
    // changed and stored again further down.
    HeroEntry wearer = *g_GameData.HeroList.find(2002);
    for (auto& worn : wearer.EquipList) worn.Equip.Quality = EItemQuality::Blue;
    g_GameData.HeroList.put(wearer);
    EXPECT_THAT(follow("equip_starup"), ElementsAre("showEquipDetailWnd"));
    EXPECT_EQ(shown(), std::pair(ToldId(4), 2002));
    EXPECT_EQ(scene->lastArgs.get<EEquipForgeTab>(2), EEquipForgeTab::Compose) << "none is";
    EXPECT_EQ(toast(), getStringTable(10177));
    follow("equip_upgrade");
    EXPECT_EQ(shown(), std::pair(ToldId(4), 2002));
    // The player and both worn pieces stand at level 2 and there is gold to spend, so it is the
    // level that stops the worn ones. The choice falls back to piece 2 in the bag.
    g_GameData.BaseInfo.Level = 2;
    g_GameData.Wealth.set(ECommonAwardType::Gold, 100000);
    for (auto& worn : wearer.EquipList) worn.Equip.Level = 2;
    g_GameData.HeroList.put(wearer);
    follow("equip_upgrade");
    EXPECT_EQ(shown(), std::pair(ToldId(2), 0)) << "the worn ones can't rise any more";
    EXPECT_THAT(follow("hero_levelup"), ElementsAre("showHeroDetailWnd", "showHeroDetailAddExpWnd"));
    EXPECT_EQ(scene->lastArgs.get<int>(0), 2001);
}

TEST_F(Links, GoAsFarAsThePlayerMay) {
    // The last level of force 6 is done with one star, and no later force is listed.
    play(60,
         fmt::format(R"("TrialInfo": {{}}, "ForceSection": [{{"ForceId": 6, "ForceList": [{{"LevelType": 1,
                            "LevelList": [{{"LevelId": {}, "StarCount": 1}}]}}]}}])",
                     g_ForceSetTable.getLastLevelId(6)));
    EXPECT_THAT(follow("trial_3"), ElementsAre("showHeroTrialWnd", "showHeroTrialWnd"));
    // The trial itself stays closed, so one window opens where trial_3 opens two, and the toast
    // names the chapter that is needed.
    EXPECT_THAT(follow("trial_1"), ElementsAre("showHeroTrialWnd"));
    EXPECT_EQ(toast(), "通关第8普通章节开启");

    EXPECT_THAT(follow("artifact"), ElementsAre("showArtifactWnd"));
    EXPECT_THAT(follow("rank"), IsEmpty());
    EXPECT_EQ(line->sent, 1) << "the answer opens the ranking";

    EXPECT_THAT(follow("legion_boss"), ElementsAre("showLegionNoWnd"));
    // Membership comes from LegionInfo and the level from the detail. At level 2 the lucky cat
    // opens, but the boss needs level 3, so the way ends at the legion scene.
    g_GameData.store("LegionInfo", json(R"({"LegionId": 4})"));
    g_Self->kLegionHandler->updateLegionDetail(json(R"({"LegionBaseInfo": {"Level": 2}})"));
    EXPECT_THAT(follow("legion_luckcat"), ElementsAre("showLegionSceneWnd", "showLegionLuckyCat"));
    EXPECT_THAT(follow("legion_boss"), ElementsAre("showLegionSceneWnd"));
    EXPECT_EQ(qyLinkHelper::lockOf("legion_boss"), toast());
    EXPECT_EQ(toast(), "3级军团开启军团Boss");

    EXPECT_THAT(follow("herosoul_levelup"), ElementsAre("showHeroSoulHall"));
    EXPECT_EQ(toast(), "请先点亮一个将魂");
    // With two halls listed, 12 is opened although 14 comes first.
    g_GameData.store("HeroSoulHallInfo", json(R"({"HeroSoulHallList": [{"HallId": 14}, {"HallId": 12}]})"));
    EXPECT_THAT(follow("herosoul_levelup"), ElementsAre("showHeroSoulView"));
    EXPECT_EQ(scene->lastArgs.get<int>(0), 12);
}

TEST_F(Links, LeadToAPlaceOfTheWorldAsItStands) {
    // The numbers 20 and 21 are written out again in the JSON below and must be changed together
    // with these. 22 appears in neither list, which makes it hidden.
    constexpr int kSeen = 20, kHeld = 21, kHidden = 22, kMerchant = 48;
    play(60);
    qyWorldHandler& world = *g_Self->kWorldHandler;
    const auto openedFor = [&](int nodeId) {
        openWorldInfoRes(nodeId);
        return std::exchange(scene->opened, {});
    };
    EXPECT_THAT(openedFor(kHeld), IsEmpty()) << "the server has yet to tell";
    world.updateWorldInfo(json(fmt::format(
        R"({{"ViewNodeList": [{{"NodeId": 20}}], "HoldNodeList": [{{"NodeId": 21, "FullTm": {}}}]}})",
        serverNow() + 7200)));
    // The place asked for before the data came is kept until now. The first call opens it and uses
    // it up, so the second adds nothing.
    openAwaitedPlace();
    openAwaitedPlace();
    EXPECT_THAT(std::exchange(scene->opened, {}), ElementsAre("showWorldResWnd"));
    EXPECT_THAT(openedFor(kSeen), ElementsAre("showWorldResInfoWnd"));
    EXPECT_THAT(openedFor(kHidden), IsEmpty());

    const Value merchant = Value::record({{"NodeId", kMerchant}, {"SpecialType", 5}});
    // The shop depends on the end time alone here: one second past opens nothing, while 100
    // seconds ahead opens it for the same merchant.
    world.worldInfo->ShopInfo.EndTm = serverNow() - 1;
    openSpecialAck(merchant);
    EXPECT_THAT(scene->opened, IsEmpty()) << "who has left sells nothing";
    world.worldInfo->ShopInfo.EndTm = serverNow() + 100;
    openSpecialAck(merchant);
    EXPECT_THAT(scene->opened, ElementsAre("showShopWorldWnd"));
}

TEST_F(Links, FindTheWayIntoTheWarOfServers) {
    play(60);
    EXPECT_THAT(follow("kuafuzhan"), ElementsAre("showCSWarHallWnd"));
    EXPECT_EQ(line->sent, 1) << "the season should have begun";
    // A state without the player's own detail opens nothing. FightType 2 in that detail then leads
    // to the ladder.
    g_GameData.store("CrossServerBaseInfo", json(R"({"BaseStateInfo": {"State": 1}})"));
    EXPECT_THAT(follow("kuafuzhan"), IsEmpty());
    g_Self->kCrossServerHandler->crossServerSelfDetail =
        readAs<CrossServerDetail>(json(R"({"SelfBaseInfo": {"FightType": 2}})"));
    EXPECT_THAT(follow("kuafuzhan"), ElementsAre("showCSLadderWnd"));

    // Moves the clock back from the 1767225600 set by play(), and both links then lead to the
    // window about the opening.
    g_Self->updateGameEnvInfo(json(R"({"ServTime": 1590000000})"));
    EXPECT_THAT(follow("kuafuzhan"), ElementsAre("showCSOpenWnd"));
    EXPECT_THAT(follow("office"), ElementsAre("showCSOpenWnd"));
}

}  // namespace
