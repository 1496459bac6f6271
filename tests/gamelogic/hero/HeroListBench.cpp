// The hero list of a player who owns every hero, with all painted but hardly a pixel filled.
#include <benchmark/benchmark.h>

#include "gamebase/window/qyBaseWnd.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "localserver/TestSwitches.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

// Starts a veteran's game and opens the hero list's third tab. screen is declared before game, so
// it is built first and outlives the game whose frame callback draws on it.
struct Collector {
    Collector() {
        // Set before enterGame, which starts the role. The walk must exist, since the result of
        // find is dereferenced unchecked.
        game.switches().prepareRole =
            std::ranges::find(walks(), "hero_list_of_all", &Walk::name)->prepareRole;
        game.enterGame(Start::Veteran);
        game.player.afterEachFrame = [this] { screen.draw(); };
        game.player.tapEach({"menuHero", "tab3"});
        // Visits every seventh hero here, before the benchmark's timed loop begins.
        for (int hero = 0; hero < heroes(); hero += 7) game.player.row(hero);
    }

    static int heroes() { return static_cast<int>(heroesOf(EHeroTabType::UnUse).size()); }

    OnePixel screen;
    LocalGame game;
};

void openListOfAllHeroes(benchmark::State& state) {
    Collector collector;
    for (auto _ : state) {
        // Hidden first, so that the next line has a window to open again.
        showHeroListWnd.wnd()->hide(false);
        showHeroListWnd();
        selectHeroListTab(static_cast<int>(EHeroTabType::UnUse));
        collector.game.player.rest(Traveller::kFrame);
    }
    state.counters["heroes"] = collector.heroes();
}
BENCHMARK(openListOfAllHeroes)->Iterations(50)->Unit(benchmark::kMillisecond);

/// Every frame brings a new row of cards.
void scrollListOfAllHeroes(benchmark::State& state) {
    Collector collector;
    auto& cards = showHeroListWnd.wnd()->list("list");
    int hero = 0;
    for (auto _ : state) {
        // Wraps at the end: with 100 cards, 98 is followed by 105 % 100 = 5. The list mustn't be
        // empty.
        cards.scrollTo(hero = (hero + 7) % cards.count());
        collector.game.player.rest(Traveller::kFrame);
    }
}
BENCHMARK(scrollListOfAllHeroes)->Iterations(200)->Unit(benchmark::kMillisecond);

}  // namespace
