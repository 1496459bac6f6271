// What a request costs on a server that has much to keep.
#include <benchmark/benchmark.h>

#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/rank/RankEnums.h"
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
    player.ask(MSG_ID::WS_Common_HeartBeat_Req);  // writes them down
    for (auto _ : state) player.ask(MSG_ID::WS_Common_HeartBeat_Req);
}
BENCHMARK(heartBeat)->ArgName("pieces")->Arg(0)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// So many people beside the player, none of whom has come back since the server began.
struct Crowd : FreshServer {
    explicit Crowd(std::int64_t people) {
        for (int number = 0; number <= people; ++number) {
            const Value guest = (*readJson(server->http("/api_lite/visitor_init", {}, "")))["Msg"];
            const Value signedIn = Value::record({{"userid", guest["AccountId"]}, {"token", guest["Token"]}});
            ticket = ticketFor(Value::record({{"data", signedIn}}))["Msg"];
            Visitor(*server, ticket);
        }
        server.reset();
        server = std::make_unique<LocalServer>(folder);
    }
    Value ticket;
};

void amongPeople(benchmark::State& state, MessageId request, const Value& body) {
    static std::map<std::int64_t, Crowd> crowds;
    Crowd& crowd = crowds.try_emplace(state.range(0), state.range(0)).first->second;
    Visitor player(*crowd.server, crowd.ticket);
    for (auto _ : state) player.ask(request, body);
}

/// The name that all begin with.
void friendSearch(benchmark::State& state) {
    amongPeople(state, MSG_ID::WS_Friends_Search_Req, Value::record({{"RoleName", "主公"}}));
}
BENCHMARK(friendSearch)->ArgName("players")->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond);

void ranking(benchmark::State& state) {
    amongPeople(state, MSG_ID::WS_Rank_Comm_Req, Value::record({{"RankType", ERankType::FV}}));
}
BENCHMARK(ranking)->ArgName("players")->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond);

void heroRanking(benchmark::State& state) { amongPeople(state, MSG_ID::WS_Rank_Hero_Req, Value::record()); }
BENCHMARK(heroRanking)->ArgName("players")->Arg(10)->Arg(1000)->Unit(benchmark::kMillisecond);

}  // namespace
