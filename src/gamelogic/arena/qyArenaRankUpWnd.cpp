#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/CountingBand.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Counts from the old place in the arena to the better one that was just won.
class qyArenaRankUpWnd : public CountingBand {
public:
    qyArenaRankUpWnd() : CountingBand("arena/arena_rank_up") {}

    void refresh() {
        const qyArenaHandler& arena = *g_Self->kArenaHandler;
        const int rank = arena.ArenaBaseInfo ? arena.ArenaBaseInfo->Rank : 0;
        count(std::max(arena.oldRank, rank), rank);
    }
};

const RegisterWnd<qyArenaRankUpWnd> registered(showArenaRankUp);

}  // namespace
