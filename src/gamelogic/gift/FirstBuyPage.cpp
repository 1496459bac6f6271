#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/net/gainedHeroes.h"
#include "tables/common/ClaimState.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

constexpr int kPacks = 5;

const Value& packAt(int number) { return g_Self->kGiftHandler->getNovicePackByIndex(number); }
ClaimState stateOf(const Value& pack) { return readAs<ClaimState>(pack["State"]); }
bool isOpen(const Value& pack) { return pack.isTable() && stateOf(pack) != ClaimState::Taken; }

/// The packs for new players. The first stands alone until it has been claimed.
class FirstBuyPage : public GiftPage {
public:
    explicit FirstBuyPage(qyBaseWnd& window) : GiftPage(window, "first_buy") {}

    void build() override {
        for (int number = 1; number <= kPacks; ++number) {
            const std::string tab = fmt::format("pack.{}", number);
            onTap(tab, [this, number] { show(number); });
            redDot(tab, [number] { return g_Self->kGiftHandler->hasNovicePackNotifyByIndex(number); });
        }
        onTap("btnBuy", [this] {
            if (pack_.isTable()) qyChannelUtil_Pay::onPay(pack_["GoodsId"].integer());
        });
        onTap("btnClaim", [this] { claim(); });
    }

    void refresh() override { show(packToShow()); }

private:
    int packToShow() const {
        if (number_ > 1) return number_;
        if (!packAt(1).isTable() || isOpen(packAt(1))) return 1;
        for (int number = 2; number <= kPacks; ++number) {
            if (isOpen(packAt(number))) return number;
        }
        return 2;
    }

    void show(int number) {
        number_ = number;
        setShown("packs", stateOf(packAt(1)) == ClaimState::Taken);
        for (int other = 1; other <= kPacks; ++other)
            part<Button>(fmt::format("pack.{}", other)).setSelected(other == number);
        if (!packAt(number).isTable()) return;
        pack_ = packAt(number);
        showPack();
    }

    void showPack() {
        const int goodsId = pack_["GoodsId"].integer();
        const std::vector<Award> awards = readAwards(pack_["AwardList"]);
        setText("lbTitle", g_VipShopTable.getGoodName(goodsId));
        if (const auto* goods = g_VipShopTable.getRecord(goodsId))
            setText("lbPrice", moneyText(goods->price));
        showAwards(part("awards"), awards, {.glow = true});
        showHero(awards);
        const bool isForSale = stateOf(pack_) == ClaimState::NotReached;
        for (const char* control : {"lbPrice", "btnBuy"}) setShown(control, isForSale);
        setShown("btnClaim", !isForSale);
        setClaim("btnClaim", stateOf(pack_));
    }

    void showHero(const std::vector<Award>& awards) {
        const auto hero = std::ranges::find_if(awards, &Award::isHero);
        setShown("figure", hero != awards.end());
        if (hero != awards.end()) part<Pedestal>("figure").show(hero->awardId);
    }

    void claim() {
        if (stateOf(pack_) != ClaimState::Waiting) return;
        g_WsMsgHandler->WS_ActivityAct_NovicePack_Req(pack_["GoodsId"]);
    }

    /// 0 until one has been shown.
    int number_ = 0;
    Value pack_;
};

const GiftPages registered = {{EGiftType::FirstBuy, giftPage<FirstBuyPage>}};

}  // namespace
