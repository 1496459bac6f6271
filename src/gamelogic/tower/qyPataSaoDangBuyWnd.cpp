/*
 * Shows one step of a tower sweep, either the offers of a buff layer or the cards of an award
 * layer, as the sweep's Index tells. refresh takes over the sweep, fills the panel for that step
 * and counts the layers of the same kind that are still ahead. That count decides whether the
 * panel's button asks for the next layer of its kind or for the next step of the sweep. The window
 * does not advance by itself: each new step reaches it as another refresh.
 */
#include "base/text/formatText.h"
#include "base/text/texts.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tower/HeldBuffs.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/tower/qyPataWnd_AwardItem.h"
#include "gamelogic/tower/qyPataWnd_BuffItem.h"
#include "protocol/tower/Messages.h"
#include "tables/activity/ActivityEnums.h"
#include "tables/tower/qyPataLayerBaseTable.h"

namespace {

enum Text { BuffLayersLeft = 10831, AwardLayersLeft = 10832 };

/// What the player chooses on the layers that a sweep passes: buffs first, then cards. The tower's own window
/// opens it again after every step.
class qyPataSaoDangBuyWnd : public qyBaseWnd {
public:
    qyPataSaoDangBuyWnd() : qyBaseWnd("tower/tower_sweep"), heldBuffs_(*this) {}

    void refresh(const Value& sweep) {
        sweep_ = readAs<PataInfo::Sweep>(sweep);
        const bool isBrand = sweep_.Index == EPataSaoDangStateType::Brand;
        setShown("buffs", !isBrand);
        setShown("cards", isBrand);
        isBrand ? refreshBrand() : refreshBuyBuff();
    }

private:
    void build() override {
        constexpr auto kMode = EPataStateType::SaoDang;
        // The places count from 1 because they are also the names of the parts, buff.1 to buff.3
        // and card.1 to card.3.
        for (int place = 1; place <= 3; ++place) {
            buffs_.emplace_back(part(fmt::format("buff.{}", place)), kMode);
            cards_.emplace_back(part(fmt::format("card.{}", place)), place, kMode);
        }
        onTap("btnBuffNext", [this] { onBuffNext(); });
        onTapSend(part<Button>("btnAwardNext"), [this] { return nextCards(); });
    }

    // Counts the layers of one type from the given layer up to TodaySaoDangLayer, where today's
    // sweep ends.
    static int layersAhead(EPataLayerType type, int above) {
        const int last = g_Self->kPataHandler->info().BaseInfo.TodaySaoDangLayer;
        return g_PataLayerBaseTable.countBetween(type, above, last);
    }

    void refreshBuyBuff() {
        const PataInfo::Offers& offers = sweep_.BuffLayerInfo;
        showOffers(buffs_, offers.BuyList);
        // The label and the button go by the same number. With 3 the label tells of three more
        // buff layers and the button asks for the next; with 0 the label is empty and the button
        // ends the buffs.
        buffNum_ = layersAhead(EPataLayerType::Buff, offers.Layer);
        setText("lbBuffLayer", formatText(texts::LayerNumber, offers.Layer));
        setText("lbBuffsLeft", buffNum_ > 0 ? formatText(BuffLayersLeft, buffNum_) : "");
        // The buffs already held are read from the handler's BaseInfo, as the sweep passed to
        // refresh brings only the offers.
        heldBuffs_.refresh(g_Self->kPataHandler->info().BaseInfo.BuffList);
    }

    void refreshBrand() {
        const PataInfo::Cards& cards = sweep_.TurnBrandInfo;
        for (qyPataWnd_AwardItem& card : cards_) card.refresh(cards, cards.Layer);
        showAwards(part("preview"), cards.AwardList);
        brandNum_ = layersAhead(EPataLayerType::Award, cards.Layer);
        setText("lbCardLayer", formatText(texts::LayerNumber, cards.Layer));
        setText("lbCardsLeft", brandNum_ > 0 ? formatText(AwardLayersLeft, brandNum_) : "");
        setShown("doubleDrop", g_Self->kGmActivityHandler->getGmActivityDoubleDrop(EActDoubleDropType::Pata));
    }

    void onBuffNext() const {
        if (buffNum_ > 0)
            ask::WS_Pata_SaoDangBuyBuffNext_Req();
        else
            ask::WS_Pata_SaoDangNext_Req();
    }

    // Hands the request over unsent, for onTapSend to deal with, where onBuffNext sends its own.
    // The tower's terms put an obstacle before both of these requests while no card has been
    // turned.
    UnsentRequest nextCards() const {
        return brandNum_ > 0 ? request::WS_Pata_SaoDangTurnBrandNext() : request::WS_Pata_SaoDangNext();
    }

    PataInfo::Sweep sweep_;
    HeldBuffs heldBuffs_;
    std::vector<qyPataWnd_BuffItem> buffs_;
    std::vector<qyPataWnd_AwardItem> cards_;
    // Each count is set when its own panel is filled and read by the button on that panel. The
    // other one may be left from an earlier step, which does no harm while its panel is hidden.
    int buffNum_ = 0;
    int brandNum_ = 0;
};

const RegisterWnd<qyPataSaoDangBuyWnd> registered(showPataSaoDangBuyWnd);

}  // namespace
