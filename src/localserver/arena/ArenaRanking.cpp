#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/rank/ListedPlayer.h"
#include "tables/arena/ArenaSettings.h"

namespace {

constexpr std::size_t kRanked = 30;

/// How often others have worshipped a player before this one came.
int likesBefore(std::int64_t playerId) { return static_cast<int>(playerId * 7 % 100); }

/// Whom the player worshipped, a name for every time.
const Note<std::vector<std::int64_t>> kLikes{"ArenaLikes"};

Reply ranking(const Request& request) {
    const Role& role = request.role;
    Value ranked = Value::list();
    auto places = arenaPlaces(role);
    places.resize(std::min(kRanked, places.size()));
    for (const std::int64_t id : places) {
        const Resident player = findResident(request.players, id);
        if (!player.game) continue;
        Value entry = listedPlayer(player);
        entry.set("Rank", arenaRankOf(role, id));
        entry.set("LikeCount", likesBefore(id) + std::ranges::count(kLikes.of(role), id));
        ranked.push(entry);
    }
    return Value::record({{"RankList", ranked}});
}

Reply like(const Request& request) {
    Role& role = request.role;
    ArenaInfo& arena = kArena.of(role);
    const std::int64_t best = request.body["PlayerId"].whole();
    if (arena.ArenaBaseInfo.LikeState != 0 || arenaRankOf(role, best) != 1) return EErrorCode::IllegalRequest;
    arena.ArenaBaseInfo.LikeState = 1;
    kLikes.of(role).push_back(best);
    giveAwards(role, readAwards(kArenaBaseTable["likeAwardList"]));
    return Value::record({{"SelfArenaInfo", toValue(arena)}});
}

const RegisterServices services{
    {MSG_ID::WS_Rank_Arena_Req, ranking},
    {MSG_ID::WS_Arena_Like_Req, like},
};

}  // namespace
