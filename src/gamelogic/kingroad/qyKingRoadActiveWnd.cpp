/*
 * Offers the king's track through the shared offer window: read() joins hero, goods and purchase
 * state from the server with the awards of the level table, and askAgain() requests the base data
 * anew.
 */
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/TrackOfferWnd.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/kingroad/Messages.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"

namespace {

/// Sells the king's track.
class qyKingRoadActiveWnd : public TrackOfferWnd {
    std::optional<Offer> read() const override {
        const auto& road = g_Self->kKingRoadHandler->KingRoadAwardInfo;
        // No offer can be shown before the server has told the awards.
        if (!road) return std::nullopt;
        return Offer{"帝王之路", road->HeroId, road->GoodsId, g_KingRoadLevelTable.getAwardList(),
                     road->isBought()};
    }
    void askAgain() const override { ask::WS_KingRoad_GetBaseInfo_Req(); }
};

const RegisterWnd<qyKingRoadActiveWnd> registered(showKingRoadActiveWnd);

}  // namespace
