#include <random>

#include "base/data/Json.h"
#include "engine/Stage.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/Frame.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"

// Walks over lines on which a twisted copy comes before many a message. The true one follows, so that most
// walks get far and bring many windows in front of the rubbish. Where they end doesn't matter: nothing may
// break, nobody may own less than nothing, and the player must be able to leave.
namespace {

constexpr int kRuns = 8;

/// MUTATIONS=100000 makes so many in all.
int mutationsARun() {
    const char* wanted = std::getenv("MUTATIONS");
    return (wanted ? std::atoi(wanted) : 1600) / kRuns;
}

class Twister {
public:
    explicit Twister(int seed) : dice_(static_cast<unsigned>(seed)) {}

    /// Chance in percent.
    bool happens(int chance) { return below(100) < chance; }
    int below(int limit) { return static_cast<int>(dice_() % static_cast<unsigned>(std::max(limit, 1))); }

    /// Goes down into the value and twists something on the way.
    void twist(Value& value) {
        const bool goesOn = value.size() > 0 && !happens(15);
        if (goesOn && value.isRecord()) {
            auto member = value.changeMembers().begin();
            std::advance(member, below(static_cast<int>(value.size())));
            if (happens(10)) return void(value.changeMembers().erase(member));
            return twist(member->second);
        }
        if (goesOn && value.isList()) return twist(value.changeItems()[below(static_cast<int>(value.size()))]);
        value = replaced(value);
    }

private:
    Value replaced(const Value& value) {
        if (value.isList() && !value.empty() && happens(50)) return Value(Value::List(300, value[0]));
        const Value others[] = {Value(),    Value(0),        Value(-1),     Value(value.number() + 1),
                                Value(1e9), Value(-1e15),    Value(99999),  Value(""),
                                Value("x"), Value::record(), Value::list(), Value(std::string(3000, 'w')),
                                Value(0.5), Value(true)};
        return others[below(static_cast<int>(std::size(others)))];
    }

    std::mt19937 dice_;
};

template <class Entry>
bool isCounted(const OwnedList<Entry>& owned) {
    return std::ranges::all_of(owned, [](const Entry& entry) { return entry.Count > 0; });
}

/// Nobody owns less than nothing.
bool isSound(const Role& role) {
    const auto currencies = ::currencies();
    const GameData& game = role.game;
    return std::ranges::all_of(currencies, [&](const Currency& one) { return game.Wealth[one.type] >= 0; }) &&
           isCounted(game.BagItemList) && isCounted(game.HeroFragList) && isCounted(game.EquipFragList) &&
           role.level() >= 1 && role.level() <= MAX_ROLE_LEVEL;
}

class Mutations : public testing::TestWithParam<int> {
protected:
    /// Twists some messages of one side; answers how many.
    int takeWalk(const Walk& walk, bool twistsAnswers) {
        int twisted = 0;
        LocalGame game;
        game.switches().prepareRole = walk.prepareRole;
        game.enterGame(walk.from == Walk::From::Veteran    ? Start::Veteran
                       : walk.from == Walk::From::Beginner ? Start::Beginner
                                                           : Start::Newcomer);
        const DirectLines::Forerunners forerunner = [&](const std::string& text) -> std::vector<std::string> {
            auto frame = readFrame(text);
            if (!frame || !twister_.happens(60)) return {};
            ++twisted;
            last_ = fmt::format("{}: {}", walk.name, text.substr(0, 300));
            Value& body = frame->body;
            twister_.twist(twistsAnswers && body.has("RetData") ? body.member("RetData") : body);
            return {writeFrame(frame->id, body)};
        };
        (twistsAnswers ? game.lines().beforeAnswer : game.lines().beforeRequest) = forerunner;
        Sightseer sightseer;
        try {
            sightseer.follow(game.player);
            walk.steps(game, sightseer);
        } catch (const Lost&) {
        }
        game.lines().beforeAnswer = game.lines().beforeRequest = nullptr;
        EXPECT_TRUE(isSound(game.role())) << last_;
        leave(game);
        return twisted;
    }

    void leave(LocalGame& game) {
        try {
            game.player.waitFor("touches to count again", [] { return !engine::Stage::instance().touchesLocked(); });
            g_GameStateMachine->setStateImmediate(GameState_Login);
            game.player.waitForWindow("qyLoginWnd");
        } catch (const Lost& lost) {
            ADD_FAILURE() << lost.what() << " after " << last_;
        }
    }

    Twister twister_{GetParam()};
    std::string last_;
};

TEST_P(Mutations, BreakNothing) {
    allowWarnings();
    for (int twisted = 0, turn = 0; twisted < mutationsARun(); ++turn) {
        const Walk& walk = walks()[static_cast<std::size_t>(twister_.below(static_cast<int>(walks().size())))];
        if (walk.from != Walk::From::Icon) twisted += takeWalk(walk, turn % 2 == 0);
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, Mutations, testing::Range(0, kRuns));

}  // namespace
