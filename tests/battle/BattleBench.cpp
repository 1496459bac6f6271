/*
 * Times whole random battles. The 500 records are made before the timed loop, so what counts is
 * setting up and running a battle, and the reported items are battles.
 */
#include <benchmark/benchmark.h>

#include "tests/battle/FightOptions.h"
#include "tests/battle/RandomBattle.h"

namespace {

/// Whole battles of five against five that nobody watches.
void fightBattles(benchmark::State& state) {
    std::vector<BattleInfo> records;
    for (std::int64_t seed = 0; seed < 500; ++seed) records.push_back(randomRecord(seed));
    std::size_t next = 0;
    for (auto _ : state) {
        // Starts over after the last record, however many iterations are asked for.
        const BattleInfo& record = records[next++ % records.size()];
        EagerPlayer player;
        Battle battle(record, randomOptions(record.RandomSeed), player);
        player.battle = &battle;
        battle.run();
        benchmark::DoNotOptimize(battle.result);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(fightBattles)->Unit(benchmark::kMicrosecond);

}  // namespace
