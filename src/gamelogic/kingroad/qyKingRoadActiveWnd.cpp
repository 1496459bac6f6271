#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/featuredHero.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/kingroad/qyKingRoadLevelTable.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

const Value& road() { return g_Self->kKingRoadHandler->KingRoadAwardInfo; }

/// Sells the king's track, and shows all that lies on both.
class qyKingRoadActiveWnd : public qyBaseWnd {
public:
    qyKingRoadActiveWnd() : qyBaseWnd("kingroad/king_road_active") {}

    void refresh() {
        if (!road().isRecord()) return;
        if (const auto* goods = g_VipShopTable.getRecord(road()["GoodsId"].integer()))
            setText("lbPrice", fmt::format("￥{}", goods->price));
        showFeaturedHero({part("featured").shared_from_this(), "featured"}, road()["HeroId"].integer());
    }

private:
    void build() override {
        list().fill(g_KingRoadLevelTable.getAwardList(), [](Row& row, const Award& award) {
            row.part<qyItem>("icon").refreshAward(award, {.name = false});
        });
        onTap("btnActive", [this] { activate(); });
        on(qyGameEvent::Event_Update_Diamond, [this] {
            hide();
            g_WsMsgHandler->WS_KingRoad_GetBaseInfo_Req();
        });
    }

    void activate() {
        if (!road().isRecord()) return;
        if (road()["KingState"].integer() == 0)
            qyChannelUtil_Pay::onPay(road()["GoodsId"].integer());
        else
            hide();
    }
};

const RegisterWnd<qyKingRoadActiveWnd> registered(showKingRoadActiveWnd);

}  // namespace
