#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/TrackOfferWnd.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

namespace {

/// Sells the king's track.
class qyKingRoadActiveWnd : public TrackOfferWnd {
    std::optional<Offer> read() const override {
        const Value& road = g_Self->kKingRoadHandler->KingRoadAwardInfo;
        if (!road.isRecord()) return std::nullopt;
        return Offer{"帝王之路", road["HeroId"].integer(), road["GoodsId"].integer(),
                     g_KingRoadLevelTable.getAwardList(), road["KingState"].integer() != 0};
    }
    void askAgain() const override { g_WsMsgHandler->WS_KingRoad_GetBaseInfo_Req(); }
};

const RegisterWnd<qyKingRoadActiveWnd> registered(showKingRoadActiveWnd);

}  // namespace
