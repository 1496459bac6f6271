/*
 * Starts the battles in a table of ways to play and checks that whoever comes has the level, fight
 * value and strength that the player was told of. A row pairs a look with a start. The look often
 * leaves what it saw in the member opponent, from which the start takes the player's id, so the
 * look has to run first. Might and Shown bring a battle wave and a card down to numbers that can
 * be compared. Unless the battle itself uses the opponent up, it is started again after the player
 * has grown, fought elsewhere and been refused, and must bring the same formation.
 */
#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/legionwar/LegionWar.h"
#include "localserver/mine/Mines.h"
#include "localserver/tower/Climb.h"
#include "localserver/world/WorldMap.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tests/localserver/ServerFixture.h"

// Whatever is told of an opponent is what the battle brings, in all ways to play, whatever comes between.
namespace {

/// How much the heroes of a wave hit and bear.
struct Might {
    // Both sums are divided by the wave's Factor, so that waves with different factors can be
    // compared: attributes that add up to 3000 in a wave of factor 2 count as 1500.
    explicit Might(const BattleInfo::Wave& wave) {
        for (const BattleInfo::Hero& hero : wave.HeroList) {
            for (const AttributeValue& attribute : hero.HeroAttr) {
                if (attribute.type == EAttrType::HP) bears += attribute.value / wave.Factor;
                if (attribute.type == EAttrType::PhysicAttack || attribute.type == EAttrType::MagicAttack)
                    hits += attribute.value / wave.Factor;
            }
        }
    }
    // The geometric mean, so that a change in one of the two counts by its root. With hits 100 and
    // bears 400 it is 200; with bears halved to 200 it is about 141, which is why start() divides
    // by the root of life.
    double both() const { return std::sqrt(hits * bears); }

    double hits = 0, bears = 0;
};

/// What is shown of somebody before the battle. A value of 0 isn't shown.
struct Shown {
    int level = 0;
    double fightValue = 0;
};
// Takes the card of a player, whatever part of an answer it comes from; the looks and start() all
// read level and fight value through here.
Shown shown(const Value& player) { return {player["Level"].integer(), player["FV"].number()}; }

/// A kind of battle.
struct Way {
    const char* name;
    ECombatType kind;
    /// How the player learns whom they will meet; empty where only the battle tells it.
    std::function<Shown()> look;
    /// Answers what the server tells as the battle begins.
    std::function<Value()> start;
    // Decides what the test does between two starts. With Fought a whole day passes and the
    // opponent must still be the same, with TheDayEnds the clock stays where it is, and with
    // TheBattleBegins there is no second start.
    enum Until { Fought, TheDayEnds, TheBattleBegins };
    /// How long it is the same opponent. Of those who come with a new day the player is told.
    Until stays = Fought;
    /// With which part of their life others come.
    double life = 1;
};

// The looks and starts share one player and one clock that only moves forward in the test, so a
// way finds whatever the ways before it have left behind.
class MetAsTold : public LocalServerTest {
protected:
    // Ids as the requests take them: kBlank and kFarm are nodes of the world, kPalace and
    // kWorkshop points of the mines, kBossCamp a point of the legion war, kAbroad a server. kRank
    // is a place on the ladder, counted from 1.
    static constexpr int kBlank = 48, kFarm = 20, kPalace = 13, kWorkshop = 8, kBossCamp = 1206, kAbroad = 2,
                         kRank = 48;

    MetAsTold() {
        server->game().start = Start::Veteran;
        enter();
    }

    // Turns "Arena_GetData" into "WS_Arena_GetData_Req" and hands out RetData alone. A refusal
    // isn't reported here; start() and beRefused() tell it by the missing BattleInfo.
    Value answerTo(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_" + request + "_Req", body)["RetData"];
    }
    static Value one(const char* name, const Value& value) { return Value::record({{name, value}}); }
    // Goes on in steps of half an hour and doesn't move at all if the moment is there already. The
    // heartbeat afterwards lets the server act on the new time before anything is asked.
    void waitFor(const std::function<bool()>& isMoment) {
        while (!isMoment()) clock.now += 1800;
        ask("WS_Common_HeartBeat_Req");
    }

    // --- looking -------------------------------------------------------------------------------------------

    Shown lookAtArena() {
        // The whole card is kept, as playerId() needs the id from it when the fight starts. Three
        // ways share this look: the arena, the fight among friends and the one in chat.
        opponent = answerTo("Arena_GetData")["PlayerList"][0]["PlayerFormationInfo"]["PlayerTipsInfo"];
        return shown(opponent);
    }
    /// The layer on which the player stands after some others.
    Shown lookUpTheTower() {
        // From layer 30 upwards the first one that is fought on, since other types of layer have
        // no opponent to show.
        int layer = 30;
        while (g_PataLayerBaseTable.typeOf(layer) != EPataLayerType::Fight) ++layer;
        enterLayer(role(), layer);
        return shown(answerTo("Pata_GetInfo")["PataInfo"]["FightLayerInfo"]["PlayerInfo"]["PlayerBaseInfo"]);
    }
    // Index 1 has to be the one that the expedition's start sends, or two different opponents
    // would be compared.
    Shown lookIntoTombs() {
        return shown(answerTo("Bgz_GetBossInfo", one("Index", 1))["PlayerTipsInfo"]["PlayerTipsInfo"]);
    }
    /// The owner's card, with what the caravan itself tells.
    Shown lookAtCaravan() {
        // Opening a place doesn't bring a caravan each time, so a day passes and the same place is
        // opened anew until one is there. The list is emptied first, so that the caravan at its
        // front is surely a new one.
        for (kWorld.of(role()).HorseCarList.clear(); kWorld.of(role()).HorseCarList.empty();) {
            clock.now += kSecondsADay;
            ask("WS_Common_HeartBeat_Req");
            kWorld.of(role()).BgzInfo = {1};  // else the first find is a clue
            kWorld.of(role()).SpecialList = {kBlank};
            answerTo("WorldSpe_Open", one("NodeId", kBlank));
        }
        // Where the caravan tells a fight value of its own, it replaces the one on the owner's
        // card, for that is what the player sees before robbing it.
        const Value caravan = toValue(kWorld.of(role()).HorseCarList.front());
        opponent = answerTo("Player_Formation", one("PlayerId", caravan["PlayerId"]))["PlayerTipsInfo"];
        if (caravan.has("FV")) opponent.set("FV", caravan["FV"]);
        return shown(opponent);
    }
    Shown lookAtFarm() {
        // The farm is taken out of both lists before it is opened again, so that its entry is a
        // fresh one and the last of ViewNodeList. Only a level is known here, so the fight value
        // stays 0.
        WorldInfo& world = kWorld.of(role());
        eraseAt(world.HoldNodeList, kFarm);
        eraseAt(world.ViewNodeList, kFarm);
        openPlace(role(), kFarm);
        return {.level = world.ViewNodeList.back().NpcLevel};
    }
    // Serves the mines at home and abroad, and waits in both cases until raids are allowed and the
    // server kAbroad isn't protected. Servers are numbered from 1, so server 2 is entry 1 of the
    // list.
    Shown lookAtMine(int serverId) {
        waitFor([&] {
            return isRaidingTime() && mineServers(role())[kAbroad - 1].MineState != EServerMineState::Protect;
        });
        const Value point =
            serverId == kOwnServer
                ? answerTo("MineWar_GetPointData", one("PointId", kWorkshop))
                : answerTo("MineWar_CrossServerPointData", one("PointId", kPalace).set("ServerId", serverId));
        // The part of the answer that lists the holders is found by its IndexList rather than by
        // its name, so one loop reads the answers to both requests.
        for (const auto& [name, detail] : point.members())
            if (detail.has("IndexList")) opponent = detail["IndexList"][0]["PlayerBaseInfo"];
        return shown(opponent);
    }
    // The test lets a day pass before the second start. With more than six days left at the look,
    // the season is still the same one then.
    Shown lookAtChallenge() {
        waitFor([this] { return presentSeason().end - clock.now > 6 * kSecondsADay; });
        opponent = answerTo("CrossServer_CombatPlayerList")["PlayerList"][3]["PlayerBaseInfo"];
        return shown(opponent);
    }
    // Ranks count from 1 and the list from 0, so the one at rank 48 is entry 47. The start sends
    // the same rank along with the player's id.
    Shown lookAtLadder() {
        waitFor([] { return presentSeason().isLadderRace; });
        opponent = answerTo("CrossServer_GetLadderList")["LadderList"][kRank - 1]["PlayerBaseInfo"];
        return shown(opponent);
    }
    Shown lookAtTheBest() {
        opponent = answerTo("CrossServer_GetRankInfo")["RankList"][0]["PlayerBaseInfo"];
        return shown(opponent);
    }
    // The states of the five races are put back before each start, so that the second start finds
    // the same situation as the first.
    Value raceForGrade() {
        enterContest(role()).Detail.SelfBaseInfo.DanRaceList.assign(5, ECrossServerDanRaceState::None);
        return answerTo("CrossServer_DanRaceFightStart", one("SeqId", 1));
    }
    // Takes the first elite level that is open to the player. The number of the force is the
    // level's id without its last four digits: 10003 belongs to force 1. Nothing is won between
    // two starts, so both choose the same level; if none is open, the empty answer makes start()
    // complain.
    Value fightInCampaign() {
        for (const qyForceSetRecord& level : g_ForceSetTable.records()) {
            const LevelChoice choice{level.id / 10000, level.id, ELevelType::Elite};
            if (isLevelOpen(role(), choice)) return answerTo("GameLevel_FightStart", toValue(choice));
        }
        return {};
    }
    // Here opponent isn't a card but the body of the request that starts the fight. The rounds in
    // the campaign come before the question for the bosses, and the first boss in the answer is
    // taken.
    Shown lookAtFriendsBoss() {
        answerTo("GameLevel_SaoDang",
                 one("ForceId", 1).set("LevelId", 10003).set("LevelType", 1).set("Count", 10));
        const Value boss = answerTo("FriendsBoss_GetInfo")["BossInfo"]["BossList"][0];
        opponent = one("BossRoleId", boss["BossRoleId"]).set("LevelIndex", boss["BossDegree"]);
        return {.level = boss["Level"].integer()};
    }
    // Needs a boss in the state Fighting, as the result of the search is used straight away. It is
    // looked up again at each start, so a boss that had changed in between would show as a
    // different formation.
    Value fightLegionBoss() {
        const auto boss = std::ranges::find_if(kBosses.of(role()).Chain, [&](const LegionBosses::Boss& each) {
            return stateOf(role(), each) == ELegionBossState::Fighting;
        });
        return answerTo("LegionBoss_StartFight", one("BossId", boss->BossId));
    }
    // Moves the clock only if the war isn't in its fighting phase, to 700 seconds after the next
    // one begins, and asks for the details so that the server takes notice. Then the points are
    // tried in their order until one of them gives a battle; the empty answer at the end makes
    // start() report that nothing began.
    Value fightInWar(const std::vector<int>& points) {
        if (warCalendar().phase() != ELegionWarState::Fighting) {
            clock.now = nextStartOf(ELegionWarState::Fighting) + 700;
            answerTo("LegionWar_GetDetail");
        }
        for (const int point : points) {
            kLegionWar.of(role()).Self.ToPoint = point;
            const Value started = answerTo("LegionWar_FightStart");
            if (started.has("BattleInfo")) return started;
        }
        return {};
    }

    // The body for starts that need nothing but the id of whoever was looked at. Callers add
    // further fields to it with set().
    Value playerId() const { return one("PlayerId", opponent["PlayerId"]); }

    // --- judging -------------------------------------------------------------------------------------------

    BattleInfo start(const Way& way) {
        // Begins the battle and judges its record by itself, before it is compared with what was
        // told. EnemyBaseInfo and EnemyFormation run side by side, one wave for each player. Where
        // no players are listed, the loop has nothing to judge.
        const Value started = way.start();
        EXPECT_TRUE(started.has("BattleInfo")) << "it doesn't begin";
        if (!started.has("BattleInfo")) return {};
        const auto record = readAs<BattleInfo>(started["BattleInfo"]);
        // Some answers bring a card together with the battle, which has to agree with the record
        // as well, even where there was nothing to look at before.
        if (started.has("PlayerBaseInfo")) isAsShown(record, shown(started["PlayerBaseInfo"]));
        for (std::size_t place = 0; place < record.EnemyBaseInfo.size(); ++place) {
            const BattleInfo::Player& player = record.EnemyBaseInfo[place];
            // Listed enemies must be members of the cast, as the one found is used at once. Their
            // usual formation is the measure for the one they bring.
            const GameData& usual = *findInCast(player.PlayerId);
            if (way.kind == COMBAT_TYPE_PATA) continue;  // the tower lends others the heroes of its layer
            const Might here(record.EnemyFormation[place]), there(waveOf(usual));
            // How strong the opponent is compared with their usual self, leaving lost life aside.
            // In the legion dispute life is 0.5: a full team that bears half as much has 0.71 of
            // its might, and divided by the root of 0.5 that is 1 again. The fight value must have
            // changed by the same share, within two percent.
            const double strength = here.both() / there.both() / std::sqrt(way.life);
            EXPECT_NEAR(player.FV / usual.Formation.FV, strength, strength / 50) << player.RoleName;
            // Whoever comes weaker than usual must hit less by the same share. At strength 0.8 the
            // attacks are 80 percent of the usual, so that the weakness isn't taken from life
            // alone.
            if (strength < 1) EXPECT_NEAR(here.hits / there.hits, strength, strength / 50) << player.RoleName;
        }
        return record;
    }
    // Compares a record with what was told. Fight values may differ by 1, levels not at all.
    static void isAsShown(const BattleInfo& record, const Shown& told) {
        for (const BattleInfo::Player& player : record.EnemyBaseInfo) {
            EXPECT_EQ(player.Level, told.level);
            EXPECT_NEAR(player.FV, told.fightValue, 1);
        }
        // Enemies that aren't players have no card in the record, so the levels of their heroes
        // are compared instead. The fight value plays no part then, which is why some looks return
        // a level alone.
        if (!record.EnemyBaseInfo.empty()) return;
        for (const BattleInfo::Wave& wave : record.EnemyFormation)
            for (const BattleInfo::Hero& hero : wave.HeroList) EXPECT_EQ(hero.HeroBaseInfo.Level, told.level);
    }
    // Both values rise by half, the present and the best one. An opponent picked anew by the
    // player's strength would then be a different one at the second start.
    void grow() {
        for (double* value : {&role().game.Formation.FV, &role().game.Formation.BestFV}) *value *= 1.5;
    }
    // An empty layout must lead to a refusal, and the layout is put back for the second start.
    // That start also shows that a refused attempt hasn't changed who comes.
    void beRefused(const Way& way) {
        const auto layout = std::exchange(role().game.Formation.Layout, {});
        EXPECT_FALSE(way.start().has("BattleInfo")) << "without fighters";
        role().game.Formation.Layout = layout;
    }
    // Takes turns from one way to the next: nine wins in each of the four kinds of fights at the
    // first call, three defeats at the second, and so on. What is noted there must not reach an
    // opponent who has already been told.
    void playElsewhere() {
        wins_ = !wins_;
        for (const char* fights : {"contests", "caravans", "resource points", "legion dispute"})
            for (int fight = 0; fight < (wins_ ? 9 : 3); ++fight) noteForm(role(), fights, wins_);
    }

    ManualServerClock clock;
    // What the last look has seen, mostly a player's card. It stays valid for both starts of a
    // way, until the next look replaces it.
    Value opponent;

private:
    bool wins_ = false;
};

// A new kind of battle needs a row here, or a place among the kinds that are left out. Rows
// without a look are checked only against themselves and against the cast.
TEST_F(MetAsTold, InAllWaysToPlay) {
    const std::vector<Way> ways = {
        // On the first day, for these come and go.
        {"world boss",
         COMBAT_TYPE_WORLDBOSS,
         {},
         [this] { return answerTo("WorldBoss_StartFight"); },
         Way::TheDayEnds},
        {"operators' boss",
         COMBAT_TYPE_GMTIMEFORCE,
         {},
         [this] {
             return answerTo("ActivityGm_ForceFightStart", one("ActId", 311).set("TeamList", Value::list()));
         }},
        {"arena", COMBAT_TYPE_ARENA, [this] { return lookAtArena(); },
         [this] { return answerTo("Arena_FightStart", playerId()); }},
        {"tower", COMBAT_TYPE_PATA, [this] { return lookUpTheTower(); },
         [this] { return answerTo("Pata_FightStart", one("Layer", kTower.of(role()).BaseInfo.Layer)); },
         Way::TheDayEnds},
        {"expedition", COMBAT_TYPE_YUANZHENG, [this] { return lookIntoTombs(); },
         [this] { return answerTo("Bgz_FightStart", one("Index", 1)); }, Way::TheDayEnds},
        {"among friends", COMBAT_TYPE_FRIEND, [this] { return lookAtArena(); },
         [this] { return answerTo("Friends_FightStart", playerId()); }},
        {"in chat", COMBAT_TYPE_CHAT, [this] { return lookAtArena(); },
         [this] { return answerTo("Common_FightStart", playerId()); }},
        {"resource point", COMBAT_TYPE_OCCUPY_PLAYER, [this] { return lookAtFarm(); },
         [this] { return answerTo("WorldRes_FightStart", one("NodeId", kFarm)); }},
        {"caravan", COMBAT_TYPE_RANDROB, [this] { return lookAtCaravan(); },
         [this] { return answerTo("WorldSpe_HCFightStart", one("NodeId", kBlank)); }},
        {"mine", COMBAT_TYPE_MINEWAR, [this] { return lookAtMine(kOwnServer); },
         [this] {
             // Index counts from 1 and means the holder whom the look found as entry 0 of the
             // IndexList.
             return answerTo("MineWar_FightStart", playerId().set("PointId", kWorkshop).set("Index", 1));
         },
         Way::TheDayEnds},
        {"mine of another server", COMBAT_TYPE_MINEWAR, [this] { return lookAtMine(kAbroad); },
         [this] {
             // A raid needs a point at home, so one is written in directly instead of being
             // conquered first.
             kMines.of(role()).BaseInfo.OccupyPointId = 20;
             return answerTo("MineWar_CrossServerFightStart",
                             one("PointId", kPalace).set("ServerId", kAbroad));
         },
         Way::TheDayEnds},
        {"challenge", COMBAT_TYPE_CSCOMBAT, [this] { return lookAtChallenge(); },
         [this] { return answerTo("CrossServer_CombatFightStart", playerId()); }},
        {"match", COMBAT_TYPE_CSMATCH, {}, [this] { return answerTo("CrossServer_MatchFightStart"); }},
        {"race for a grade", COMBAT_TYPE_CSDANRACE, {}, [this] { return raceForGrade(); }},
        {"ladder", COMBAT_TYPE_CSLADDER, [this] { return lookAtLadder(); },
         [this] { return answerTo("CrossServer_LadderFightStart", playerId().set("PlayerRank", kRank)); }},
        {"among servers", COMBAT_TYPE_CSCOMMON, [this] { return lookAtTheBest(); },
         [this] { return answerTo("CrossServer_CommonFightStart", playerId()); }, Way::TheDayEnds},
        {"legion dispute",
         COMBAT_TYPE_LEGIONDISPUTE,
         {},
         [this] { return answerTo("LegionDispute_FightStart"); },
         Way::TheBattleBegins,
         0.5},
        {"campaign", COMBAT_TYPE_LEVEL, {}, [this] { return fightInCampaign(); }, Way::TheDayEnds},
        {"trial",
         COMBAT_TYPE_TRIAL,
         {},
         [this] { return answerTo("Trial_FightStart", one("TrialType", 5).set("Level", 1)); },
         Way::TheDayEnds},
        {"friends' boss", COMBAT_TYPE_FRIENDBOSS, [this] { return lookAtFriendsBoss(); },
         [this] { return answerTo("FriendsBoss_FightStart", opponent); }, Way::TheDayEnds},
        {"legion boss", COMBAT_TYPE_LEGIONBOSS, {}, [this] { return fightLegionBoss(); }},
        {"boss of the legion war",
         COMBAT_TYPE_LEGIONWARBOSS,
         {},
         [this] { return fightInWar({kBossCamp}); },
         Way::TheBattleBegins},
        {"legion war",
         COMBAT_TYPE_LEGIONBATTLE,
         {},
         [this] { return fightInWar({1104, 1205, 1305, 2102, 2103, 2201, 2202, 2301, 2302}); },
         Way::TheBattleBegins},
    };
    // Those that are only looked at again, and those that no server starts.
    std::set<int> kinds = {COMBAT_TYPE_UNKNOWN,        COMBAT_TYPE_ARENARECORD, COMBAT_TYPE_CSCOMMONWOR,
                           COMBAT_TYPE_ARENACOMMONWOR, COMBAT_TYPE_LOCALTEST,   COMBAT_TYPE_OCCUPY_CITY,
                           COMBAT_TYPE_FOFKING};
    for (const Way& way : ways) kinds.insert(way.kind);
    // Kinds are numbered from 0 up to COMBAT_TYPE_FOFKING, so the set is complete when it has one
    // entry more than that number. Kinds that occur in several rows, such as the mines, count once
    // in a set.
    EXPECT_EQ(kinds.size(), COMBAT_TYPE_FOFKING + 1U) << "a kind of battle is missing";
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        // There is one look for both starts: what was told before the first battle has to hold for
        // the second too.
        const Shown told = way.look ? way.look() : Shown();
        const BattleInfo first = start(way);
        if (way.look) isAsShown(first, told);
        if (way.stays == Way::TheBattleBegins) continue;
        grow();
        playElsewhere();
        beRefused(way);
        // Only opponents who stay until they are fought have to outlast a night. The heartbeat
        // gives the server the chance to do whatever a new day brings before the battle starts
        // again.
        if (way.stays == Way::Fought) {
            clock.now += kSecondsADay;
            ask("WS_Common_HeartBeat_Req");
        }
        const BattleInfo later = start(way);
        if (way.look) isAsShown(later, told);
        // The formations are compared as a whole, with heroes and attributes, so even the same
        // player with changed heroes would be noticed.
        EXPECT_TRUE(toValue(later.EnemyFormation) == toValue(first.EnemyFormation))
            << "somebody else has come";
    }
}

}  // namespace
