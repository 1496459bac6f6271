// What a request costs on a server that has much to keep.
#include <benchmark/benchmark.h>

#include "tests/localserver/TwoPlayers.h"

namespace {

/// The client sends one every ten seconds, and the same thread draws.
void heartBeat(benchmark::State& state) {
    FreshServer at;
    at.server->game().start = Start::Veteran;
    Visitor player(at, "liubei");
    EquipEntry piece = *player.role().game.BagEquipList.begin();
    player.role().game.BagEquipList.clear();
    for (int number = 0; number < state.range(0); ++number) {
        piece.EquipId = 1000000 + number;
        player.role().game.BagEquipList.put(piece);
    }
    for (auto _ : state) player.ask(MSG_ID::WS_Common_HeartBeat_Req);
}
BENCHMARK(heartBeat)->ArgName("pieces")->Arg(0)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// The name that all begin with, among people none of whom has come back since the server began.
void friendSearch(benchmark::State& state) {
    FreshServer at;
    for (int number = 0; number < state.range(0); ++number) Visitor(at, "player" + std::to_string(number));
    const Value ticket = Visitor(at, "liubei").ticket;
    at.server.reset();
    at.server = std::make_unique<LocalServer>(at.folder);
    Visitor player(*at.server, ticket);
    for (auto _ : state) player.ask(MSG_ID::WS_Friends_Search_Req, Value::record({{"RoleName", "主公"}}));
}
BENCHMARK(friendSearch)->ArgName("players")->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
