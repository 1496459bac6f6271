#include "engine/Stage.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/Openers.h"
#include "tests/gamelogic/combat/InBattle.h"

// A tap counts at any moment of a fight, whatever the line does. Nobody here waits until the screen is free.
namespace {

struct Line {
    std::string_view name;
    double delay = 0;
    bool isCut = false;
};
void PrintTo(const Line& line, std::ostream* out) { *out << line.name; }

/// What can be tapped, what shows that the rules allow it, and what comes of it.
struct Control {
    std::string_view name, litBy;
    bool (*hasCounted)();
};

class TapsInFight : public InBattle, public testing::WithParamInterface<Line> {
protected:
    TapsInFight() { allowWarnings("invalid legendSkillIndex"); }
    void SetUp() override { game.enterGame(::Start::Veteran); }

    /// Begins a fight of that kind on that line.
    void begin(const CombatKind& kind) {
        BattleInfo record = longFight();
        record.SelfFormation[0].BattleGod = {
            .GodId = 3, .Level = 1, .Energy = 100, .Power = 1, .SkillList = {}};
        g_CombatSystem->start(kind, Value::record({{"BattleInfo", toValue(record)}}));
        game.lines().setQuality({.delay = GetParam().delay});
        game.lines().isDown = GetParam().isCut;
        if (GetParam().isCut) game.lines().cut();
        waitForRound(1);
    }

    void pass(double seconds) {
        player.comesTrue([] { return false; }, seconds);
    }
    void tap(std::string_view control) {
        const Vec2 place = Traveller::middleOf(*Traveller::find(control));
        for (const auto phase : {engine::TouchPhase::Began, engine::TouchPhase::Ended}) {
            engine::Stage::instance().touch(phase, place);
            pass(0);
        }
    }
};

qyHero& third() { return *g_CombatSystem->battle()->getHeros(ForceType::Left)[2]; }

template <BattleOrder::Kind kind>
bool isOrdered() {
    const auto& orders = g_CombatSystem->battle()->getOrders();
    return !orders.empty() && orders.back().kind == kind;
}

TEST_P(TapsInFight, CountAtAnyMoment) {
    constexpr Control kCard = {"hero.3/btnFrame", "hero.3/halo",
                               [] { return third().curMp < third().maxMp; }};
    constexpr Control kOthers[] = {
        {"btnLegend", "legendHalo", isOrdered<BattleOrder::Kind::Legend>},
        {"btnAuto", "btnAuto", isOrdered<BattleOrder::Kind::AutoCombat>},
        {"btnPause", "btnPause", [] { return g_CombatSystem->isPaused(); }},
    };
    constexpr int kMoments = 50;
    // So long after a touch the game moves on by itself. It is no part of a round, so that each moment is
    // another one.
    constexpr double kBetween = 1.13;
    // Meanwhile an ultimate waits.
    constexpr double kTreasureStrikes = 6;
    for (const CombatKind* const* known : CombatKinds::all()) {
        const CombatKind& kind = **known;
        if (isPvPCombatType(kind.type)) continue;  // there ultimates come by themselves
        SCOPED_TRACE(kind.type);
        begin(kind);
        int cast = 0;
        for (int moment = 0; moment < kMoments; ++moment) {
            third().curMp = third().maxMp;
            pass(0);
            const Control& control = moment % 4 == 3 ? kOthers[moment / 4 % 3] : kCard;
            if (Traveller::find(control.litBy)) {
                tap(control.name);
                EXPECT_TRUE(player.comesTrue(control.hasCounted, kTreasureStrikes))
                    << control.name << " at " << toSeconds(battle().clock.now());
                cast += &control == &kCard;
            }
            showCombatPause.hide();
            g_CombatSystem->resume();
            g_CombatSystem->setAutoCombat(false);
            pass(kBetween);
        }
        EXPECT_GT(cast, kMoments / 3);
        g_CombatSystem->finish();
        game.lines().isDown = false;
    }
}

INSTANTIATE_TEST_SUITE_P(On, TapsInFight,
                         testing::Values(Line{"good"}, Line{"slow", 4}, Line{"cut", 0, true}),
                         [](const auto& each) { return fmt::format("{}Line", each.param.name); });

}  // namespace
