/*
 * Runs each chosen walk twice through whatTheNextSees(), once on the device as the first player
 * left it and once on an emptied one, and compares what the second player sees line by line. The
 * first player is a TickingEverything, which changes as many remembered choices as it can; the
 * second is a Noting, which writes down texts and ticks. Clock and random seed are lined up before
 * the second player registers, so that a difference points to something left behind.
 */
#include <filesystem>

#include "base/util/qyGameCore.h"
#include "base/util/qyUtil.h"
#include "engine/Stage.h"
#include "gamecore/login/qyLogin.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "platform/Clock.h"
#include "testbed/Road.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"

// Somebody takes a walk, ticks every box on the way, and ends the game. Who takes the same walk next on this
// device sees and is asked the same as if nobody had been there.
namespace {

constexpr double kPause = 300;

// Visits a node before its children and skips a hidden node with all below it, so only what can be
// on screen is noted or tapped.
void visitEach(Node& node, const std::function<void(Node&)>& visit) {
    if (!node.isVisible()) return;
    visit(node);
    for (const NodePtr& child : node.children()) visitEach(*child, visit);
}

void visitScene(const std::function<void(Node&)>& visit) {
    if (Node* scene = engine::Stage::instance().scene()) visitEach(*scene, visit);
}

/// Taps each box once, and in the settings those that are still ticked. Sound is the device's.
class TickingEverything : public Sightseer {
public:
    static void wantNoQuestions(Traveller& player) {
        showSetDetailWnd();
        player.rest(1);
        tapBoxes(player, [](const TickBox& box) { return box.isTicked() && !isSound(box); });
    }

private:
    // Remembers boxes by name, and insert() reports true only the first time. A box met again on a
    // later window is therefore not tapped back to its old state.
    void onSight(const std::string&) override {
        tapBoxes(player(),
                 [this](const TickBox& box) { return !isSound(box) && tapped_.insert(box.name()).second; });
    }

    static bool isSound(const TickBox& box) { return box.name() == "tkMusic" || box.name() == "tkSound"; }
    // Collects all places before the first tap, because a tap may open or close windows and change
    // the tree that is being visited.
    static void tapBoxes(Traveller& player, const std::function<bool(const TickBox&)>& isWanted) {
        std::vector<Vec2> places;
        visitScene([&](Node& node) {
            const auto* box = dynamic_cast<TickBox*>(&node);
            if (box && isWanted(*box)) places.push_back(Traveller::middleOf(node));
        });
        for (const Vec2 place : places) player.tapAt(place);
    }

    std::set<std::string> tapped_;
};

class Noting : public Sightseer {
public:
    std::vector<std::string> seen;

private:
    // The order of lines matters, as the two lists are compared by position: a heading for the
    // sight, then each visible node's text and tick.
    void onSight(const std::string& name) override {
        seen.push_back("== " + name);
        visitScene([&](Node& node) {
            if (const std::string text = Traveller::textOf(&node); !text.empty())
                seen.push_back(node.name() + " = " + text);
            if (const auto* box = dynamic_cast<TickBox*>(&node); box && box->isTicked())
                seen.push_back(node.name() + " is ticked");
        });
    }
};

/// Where it can't go on, others may still follow.
void takeAsFarAsPossible(const Walk& walk, LocalGame& game, Sightseer& sightseer) {
    sightseer.follow(game.player);
    // Getting lost is noted as a moment like others instead of failing. If both runs get lost at
    // the same point, their lists still agree.
    try {
        walk.steps(game, sightseer);
        game.player.rest(1);
    } catch (const Lost& lost) {
        sightseer.onMoment(lost.what());
    }
    game.player.afterEachFrame = nullptr;
}

std::vector<std::string> whatTheNextSees(const Walk& walk, bool onAnEmptiedDevice) {
    LocalGame game;
    game.switches().prepareRole = walk.prepareRole;
    const bool isVeteran = walk.from == Walk::From::Veteran;
    game.enterGame(isVeteran ? Start::Veteran : Start::Newcomer);
    TickingEverything first;
    takeAsFarAsPossible(walk, game, first);
    // The first player may have ended up outside the city, where there is no main scene to open
    // the settings in.
    if (g_MainScene) TickingEverything::wantNoQuestions(game.player);

    // The client is restarted before its folder is deleted and once more afterwards, so that
    // nothing it had already read survives in memory.
    const std::filesystem::path device = qyGameCore::Instance().writablePath("");
    game.restartClient();
    if (onAnEmptiedDevice) {
        std::filesystem::remove_all(device);
        game.restartClient();
    }
    g_GameStateMachine->setStateImmediate(GameState_Login);
    game.player.rest(0.5);
    // A device that remembers the first player doesn't open the sign-in by itself; that account
    // has to be left first.
    if (!game.player.find("btnFastlogin")) game.player.tapEach({"btnChangeAc", "btnNoted"});
    // Whenever the other one left, with the same luck.
    const double begins = (std::floor(os_timenow() / kPause) + 1) * kPause;
    game.player.waitFor("the next player", [&] { return os_timenow() >= begins; }, kPause + 1);
    g_Login->setAgreeLoginRule(true);  // which the device remembers for all
    qyUtil::seedRandom(1);
    travel(game.player, {"registration", "notice", "loading", "city"});
    Noting next;
    takeAsFarAsPossible(walk, game, next);
    return next.seen;
}

/// TWICE=1 takes all walks.
std::vector<Walk> walksTakenTwice() {
    constexpr std::string_view kAlways[] = {"bag_recycle_equipment", "equipment_gems", "kingroad_season",
                                            "role_settings", "tavern_recruit"};
    std::vector<Walk> chosen = walks();
    // Keeps walks that start in the city, the two kinds of start whatTheNextSees() can prepare.
    // Unless TWICE is set, to whatever value, only the names in kAlways remain.
    std::erase_if(chosen, [&](const Walk& walk) {
        const bool isInTheCity = walk.from == Walk::From::Newcomer || walk.from == Walk::From::Veteran;
        const bool isLuck = walk.name == "legion_red_packets";  // the server's, which the first one has tried
        return !isInTheCity || isLuck || (!std::getenv("TWICE") && !std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

class NextPlayer : public testing::TestWithParam<Walk> {};

TEST_P(NextPlayer, SeesNothingOfTheOneBefore) {
    const auto seen = whatTheNextSees(GetParam(), false), wanted = whatTheNextSees(GetParam(), true);
    // Two empty lists would be equal too, so the walk must have shown something.
    EXPECT_GT(wanted.size(), 10U);
    // Stops at the first difference or at the end of the shorter list. If seen is A, B and wanted
    // is A, B, C, the report reads "nothing" in place of C.
    const auto [other, expected] = std::ranges::mismatch(seen, wanted);
    if (other != seen.end() || expected != wanted.end())
        ADD_FAILURE() << (other == seen.end() ? "nothing" : *other) << "\nin place of\n"
                      << (expected == wanted.end() ? "nothing" : *expected);
}

INSTANTIATE_TEST_SUITE_P(Every, NextPlayer, testing::ValuesIn(walksTakenTwice()),
                         [](const auto& each) { return std::string(each.param.name); });

}  // namespace
