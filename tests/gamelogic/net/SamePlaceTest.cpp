#include <filesystem>
#include <ranges>

#include "base/data/Json.h"
#include "base/util/qyGameCore.h"
#include "battle/Battle.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/login/SignIn.h"
#include "localserver/mail/Mailbox.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/arena/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/legion/Messages.h"
#include "testbed/Road.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/combat/decideBattle.h"
#include "testbed/home/tapEvent.h"
#include "testbed/legion/visitLegion.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Sight.h"
#include "tests/gamelogic/WayHome.h"
#include "tests/gamelogic/inACopy.h"
#include "tests/localserver/TwoPlayers.h"

// Of those who want the same, one comes later. Just before each step of the player somebody else does what
// the player is about to do. Then windows say what a fresh sign-in reads there, a fight begins with what was
// told last, who is refused learns why, and who has fought to the end gets the mails that the other one gets.
namespace {

using namespace MSG_ID;

constexpr std::string_view kOther = "徐公明";

/// A whole fight without a client.
void fight(Visitor& who, MessageId start, MessageId result, const Value& against, const Value& outcome) {
    const Value begun = who.ask(start, against)["RetData"]["BattleInfo"];
    Value report = outcome;
    for (const auto& [name, value] : against.members()) report.set(name, value);
    if (requestInfo(result).sends("RandomSeed")) report.set("RandomSeed", begun["RandomSeed"]);
    report.set("Sign", qyUtil::fightResultReqSign(report, who.id(), who.ticket["Ticket"].text()));
    const Value answer = who.ask(result, report);
    if (answer.has("RetCode")) throw Lost("The other one's fight is refused");
}

struct SharedPlace {
    std::string name;
    /// From the city to the end; each goes on from the one before.
    std::vector<void (*)(Traveller&)> steps;
    /// By the other one.
    void (*deed)(LocalGame&, Visitor&);
    /// The life that the client knows the boss to have.
    double (*lifeTold)() = nullptr;
    /// Its windows show others at each visit.
    bool isDrawnAnew = false;
};

// --- a friend's boss ---------------------------------------------------------------------------------------

void toFriendsBoss(Traveller& player) {
    tapEvent(player, "btnFriendBoss");
    player.tapRow(kOther);
    player.waitForWindow("qyShowFriendBossWnd");
}
template <int percent>
void strikeFriendsBoss(LocalGame&, Visitor& other) {
    fight(other, WS_FriendsBoss_FightStart_Req, WS_FriendsBoss_FightResult_Req,
          Value::record({{"BossRoleId", other.id()}, {"LevelIndex", 1}}),
          Value::record({{"HpPercent", percent}, {"HurtHp", 1000}}));
}
double lifeOfFriendsBoss() {
    for (const FriendBoss& boss : g_Self->kFriendHandler->bossList)
        if (boss.RoleName == kOther) return boss.HpPercent;
    return 0;
}

// --- the legion's boss -------------------------------------------------------------------------------------

void toLegionsBoss(Traveller& player) {
    visitLegion(player, "boss");
    player.waitForWindow("qyLegionBossWnd");
}
/// The player's comrades are invented, but strike all the same.
void strikeLegionsBoss(LocalGame& game, Visitor& other) {
    takeByOthers(*findBoss(game.role(), g_Self->kLegionHandler->getFightingLegionBoss()->BossId), 30);
    game.role().outdated.insert(WS_LegionBoss_GetInfo_Req);
    other.ask(WS_Common_HeartBeat_Req);
}
double lifeOfLegionsBoss() {
    const auto* boss = g_Self->kLegionHandler->getFightingLegionBoss();
    return boss ? boss->LeftHp : 0;
}

// --- the arena ---------------------------------------------------------------------------------------------

void toArena(Traveller& player) {
    visitBuilding(player, EBuildingType::Arena);
    player.waitForControl("player.3/btnFight");
}
void takePlaceOf(const ToldId& opponent, Visitor& other) {
    kArenaLadder.of(other.role()).Offers = {{opponent, arenaRankOf(other.role(), opponent)}};
    fight(other, WS_Arena_FightStart_Req, WS_Arena_FightResult_Req, Value::record({{"PlayerId", opponent}}),
          Value::record({{"Result", 3}, {"ResultInfo", Value::list({Value::list(), Value::list()})}}));
}
/// Of the third on the player's list, the next further up.
void takePlaceOfOpponent(LocalGame&, Visitor& other) {
    takePlaceOf(g_Self->kArenaHandler->PlayerList.at(2).PlayerFormationInfo.PlayerTipsInfo.PlayerId, other);
}
void beatPlayer(LocalGame& game, Visitor& other) { takePlaceOf(game.role().game.BaseInfo.PlayerId, other); }
void beatFirst(LocalGame& game, Visitor& other) { takePlaceOf(arenaPlaces(game.role()).front(), other); }

void start(Traveller& player) {
    player.tap("btnStart");
    player.waitForWindow("qyCombatWnd");
}

const SharedPlace kPlaces[] = {
    {"FriendsBossHurt",
     {toFriendsBoss, [](Traveller& player) { player.tap("btnFight"); }, start,
      [](Traveller& player) { loseComingBattle(player, "qyFriendBossBalanceWnd"); }},
     strikeFriendsBoss<30>,
     lifeOfFriendsBoss},
    {"FriendsBossBeaten",
     {toFriendsBoss, [](Traveller& player) { player.tap("btnFight"); }, start,
      [](Traveller& player) { loseComingBattle(player, "qyFriendBossBalanceWnd"); }},
     strikeFriendsBoss<100>},
    {"LegionsBoss",
     {toLegionsBoss, [](Traveller& player) { player.tap("btnFight"); },
      [](Traveller& player) {
          player.waitForWindow("qyLegionBossHaloWnd");
          player.tap("btnFight");
      },
      start},
     strikeLegionsBoss,
     lifeOfLegionsBoss},
    {"ArenaFight",
     {toArena, [](Traveller& player) { player.tapEach({"player.3/btnFight", "btnArenaFight"}); }, start,
      [](Traveller& player) {
          winComingBattle(player);
          player.waitFor("a word on the place", [&] { return !player.read("lbOutcome").empty(); }, 3);
      }},
     takePlaceOfOpponent,
     nullptr,
     true},
    {"ArenaSweep",
     {toArena,
      [](Traveller& player) {
          player.tap("player.5/btnSweep");
          player.waitForWindow("qyPataSaoDangAwardWnd", 3);
      }},
     beatPlayer,
     nullptr,
     true},
    {"ArenaWorship",
     {[](Traveller& player) {
          toArena(player);
          player.tap("btnFame");
          player.waitForWindow("qyArenaWorshipWnd");
      },
      [](Traveller& player) {
          player.tap("btnWorship");
          player.waitForWindow("qyAwardWnd", 3);
      }},
     beatFirst,
     nullptr,
     true},
};

/// The device's files stay as they are, whatever a copy of the game does with them.
class DeviceKept {
public:
    DeviceKept() { std::filesystem::copy(device_, kept_, std::filesystem::copy_options::recursive); }
    ~DeviceKept() {
        std::filesystem::remove_all(device_);
        std::filesystem::rename(kept_, device_);
    }

private:
    const std::filesystem::path device_ =
        std::filesystem::path(qyGameCore::Instance().writablePath("any")).parent_path();
    const std::filesystem::path kept_ = device_.string() + "-kept";
};

class SamePlace : public testing::TestWithParam<SharedPlace> {
protected:
    void SetUp() override {
        game.enterGame(Start::Veteran);
        other = std::make_unique<Visitor>(
            game.server(), ticketFor(game.server(), registerAccount(game.server(), "xuhuang"))["Msg"]);
        other->role().game.BaseInfo.RoleName = kOther;
        befriend(game.role(), other->id());
        befriend(other->role(), game.role().game.BaseInfo.PlayerId);
        // Somebody whom the player doesn't meet in the arena yet.
        for (int night = 0; night < 10; ++night) loseAPlace(other->role());
        // Finds a boss.
        other->ask(WS_GameLevel_SaoDang_Req,
                   Value::record({{"ForceId", 1}, {"LevelId", 10003}, {"LevelType", 1}, {"Count", 10}}));
        player.rest(12);
    }

    void take(std::size_t from, std::size_t to) {
        for (std::size_t step = from; step < to; ++step) GetParam().steps[step](player);
    }

    enum class When { AndIsHeardOf, AsTheRequestArrives };
    /// What isn't as it should be when the other one comes first before that step, or before its request; a
    /// line each.
    std::string faultsBefore(std::size_t step, When when) {
        platform::setLogSink([](platform::LogLevel, std::string_view) {});
        std::string faults, said;
        const std::size_t own = mailsOf(game.role()).size(), others = mailsOf(other->role()).size();
        bool isFighting = false, isDone = false;
        double toldBefore = 0;
        player.afterEachFrame = [&] {
            const std::string toast = isDone ? player.toast() : "";
            if (!toast.empty() && !said.ends_with(toast)) said += toast;
            const Battle* battle = g_CombatSystem->battle();
            const bool isBegun = battle && !std::exchange(isFighting, true);
            if (!GetParam().lifeTold) return;
            // News may also have come just behind the answer that began the fight.
            const double told = GetParam().lifeTold(), before = std::exchange(toldBefore, told);
            const double begun = isBegun ? battle->options.bossHpPercent : told;
            if (begun != told && begun != before)
                faults += fmt::format("begins with {} % in place of {}\n", begun, told);
        };
        const auto act = [&] {
            if (!std::exchange(isDone, true)) GetParam().deed(game, *other);
        };
        take(0, step);
        if (when == When::AndIsHeardOf) {
            act();
            player.rest(12);
            if (!GetParam().isDrawnAnew && !g_CombatSystem->isFighting()) faults += lies(step);
        }
        game.lines().beforeRequest = [&](const std::string& text) {
            const auto frame = readFrame(text);
            if (frame && !onlyReads(frame->id) && frame->id != WS_Common_HeartBeat_Req) act();
            return std::vector<std::string>();
        };
        try {
            take(step, GetParam().steps.size());
            player.rest(2);
            const std::string gained = mailsSince(own, game.role());
            if (gained != mailsSince(others, other->role()))
                faults += "gets only these mails: " + gained + "\n";
        } catch (const Lost& lost) {
            if (said.empty()) faults += fmt::format("nobody says why: {}\n", lost.what());
        }
        if (said.find("[4001]") != said.npos) faults += said + "\n";
        return faults;
    }

    /// What the screen says and a fresh sign-in, by the same steps, doesn't.
    std::string lies(std::size_t steps) {
        const Sight shown = readStill(game);
        const DeviceKept kept;
        const std::string fresh = inACopy([&] {
            player.afterEachFrame = nullptr;
            game.restartClient();
            player.waitForWindow("qyServerNoticeWnd");
            travel(player, {"loading"});
            WayHome(player).find();
            take(0, steps);
            player.rest(2);
            Value screen = Value::record();
            for (const auto& [place, text] : readScreen()) screen.set(place, text);
            return writeJson(screen);
        });
        std::string lies;
        const Value told = readJson(fresh).value_or(Value());
        if (told.empty()) return "no fresh sign-in: " + fresh;
        for (const auto& [place, text] : shown)
            if (told.has(place) && told[place] != text)
                lies += fmt::format("{}: {} in place of {}\n", place, text, told[place].text());
        return lies;
    }

    static const std::vector<MailEntry>& mailsOf(const Role& role) { return kMailbox.of(role).MailList; }
    static std::string mailsSince(std::size_t known, const Role& role) {
        std::string titles;
        for (const MailEntry& mail : mailsOf(role) | std::views::drop(known))
            titles += mail.Title.written()["Data"].text() + " ";
        return titles;
    }

    LocalGame game;
    Traveller& player = game.player;
    std::unique_ptr<Visitor> other;
};

TEST_P(SamePlace, WhoComesLaterIsToldWhatIsSo) {
    for (std::size_t step = 1; step < GetParam().steps.size(); ++step)
        for (const When when : {When::AndIsHeardOf, When::AsTheRequestArrives})
            EXPECT_EQ(inACopy([&] { return faultsBefore(step, when); }), "") << "before step " << step;
}

INSTANTIATE_TEST_SUITE_P(Every, SamePlace, testing::ValuesIn(kPlaces),
                         [](const auto& each) { return each.param.name; });

}  // namespace
