/*
 * Serves the arena's top list and lets a player worship whoever holds first place. The list joins
 * the ladder's places with likes, and the likes sit in a note on the shared role, so that worship
 * by one player shows in what another is told. A worship is therefore written twice: as a count in
 * that note and as a state in the worshipper's own arena record.
 */
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/entryOf.h"
#include "localserver/ownNumber.h"
#include "localserver/rank/ListedPlayer.h"
#include "protocol/arena/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/arena/ArenaSettings.h"

namespace {

constexpr std::size_t kRanked = 30;

/// How often people have worshipped somebody. All of them share it.
struct Worshipped {
    ToldId PlayerId;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(Worshipped, (), (PlayerId, Count))
const Note<std::vector<Worshipped>> kLikes{"ArenaWorship"};

int likesOf(Players& players, const ToldId& playerId) {
    // The base comes from the id alone, and the counted worship goes on top: own number 15 gives
    // 15 * 7 % 100 = 5, so three worships make 8.
    const int before = static_cast<int>(ownNumber(playerId) * 7 % 100);  // by the cast
    const Role& shared = players.shared();
    const auto& all = kLikes.of(shared);
    const auto found = std::ranges::find(all, playerId, &Worshipped::PlayerId);
    return before + (found == all.end() ? 0 : found->Count);
}

Reply ranking(const Request& request) {
    const Role& role = request.role;
    Value ranked = Value::list();
    auto places = arenaPlaces(role);
    places.resize(std::min(kRanked, places.size()));
    for (const ToldId& id : places) {
        Value entry = listedPlayer(role, id);
        // A place with nothing to list is skipped and not filled from below; ranks come from the
        // ladder, so the gap stays visible in them.
        if (entry.isNothing()) continue;
        entry.set("Rank", arenaRankOf(role, id));
        entry.set("LikeCount", likesOf(request.players, id));
        ranked.push(entry);
    }
    return Value::record({{"RankList", ranked}});
}

Reply like(const Request& request) {
    Role& role = request.role;
    ArenaInfo& arena = kArena.of(role);
    const ToldId best = request.body["PlayerId"];
    if (arena.ArenaBaseInfo.LikeState != 0) return EErrorCode::IllegalRequest;
    // The ladder is asked again because first place may have changed hands since the player saw
    // the list. Both refusals come before the first write.
    if (arenaRankOf(role, best) != 1) return EErrorCode::ArenaRankChanged;
    arena.ArenaBaseInfo.LikeState = 1;
    ++entryOf(kLikes.of(request.players.shared()), &Worshipped::PlayerId, best).Count;
    giveAwards(role, kArenaBaseTable.likeAwardList);
    return Value::record({{"SelfArenaInfo", toValue(arena)}});
}

const RegisterServices<EFuncType::Arena> services{
    {MSG_ID::WS_Rank_Arena_Req, ranking, kAlways},
    {MSG_ID::WS_Arena_Like_Req, like},
};

}  // namespace
