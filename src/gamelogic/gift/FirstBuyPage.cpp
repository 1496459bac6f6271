/*
 * Offers five packs, one shown at a time, for buying or claiming. packToShow picks a pack on
 * refresh, show marks its tab and remembers it, and showPack draws it. Both buttons act on pack_,
 * the copy made when a pack was last shown, and not on the handler's current record.
 */
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/channel/qyChannelUtil_Pay.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/moneyText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/gift/GiftPage.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/welfare/Messages.h"
#include "tables/vip/qyVipShopTable.h"

namespace {

constexpr int kPacks = 5;

// Numbers run from 1 to kPacks, here and in the names of the tabs.
std::optional<NovicePack> packAt(int number) { return g_Self->kGiftHandler->getNovicePackByIndex(number); }
bool isOpen(const std::optional<NovicePack>& pack) { return pack && pack->isOpen(); }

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
            if (pack_) qyChannelUtil_Pay::onPay(pack_->GoodsId);
        });
        onTap("btnClaim", [this] { claim(); });
    }

    void refresh() override { show(packToShow()); }

private:
    int packToShow() const {
        // A tab from 2 up survives a refresh. From 1 the choice is made anew, so once the first
        // pack is no longer open, the page moves on by itself.
        if (number_ > 1) return number_;
        // A first pack not yet known counts like an open one.
        if (!packAt(1) || isOpen(packAt(1))) return 1;
        for (int number = 2; number <= kPacks; ++number) {
            if (isOpen(packAt(number))) return number;
        }
        // Reached when no later pack is open. With pack 2 done and 3 open the loop returns 3; with
        // all of them done the page settles on 2.
        return 2;
    }

    void show(int number) {
        number_ = number;
        // The other tabs appear once the first pack is known and no longer open.
        setShown("packs", packAt(1) && !isOpen(packAt(1)));
        for (int other = 1; other <= kPacks; ++other)
            part<Button>(fmt::format("pack.{}", other)).setSelected(other == number);
        if (!packAt(number)) return;
        pack_ = packAt(number);
        showPack(*pack_);
    }

    void showPack(const NovicePack& pack) {
        setText("lbTitle", g_VipShopTable.getGoodName(pack.GoodsId));
        setText("lbPrice", moneyText(pack.GoodsId));
        showAwards(part("awards"), pack.AwardList, {.glow = true});
        showHero(pack.AwardList);
        const bool isForSale = pack.State == ClaimState::NotReached;
        // Either the price and btnBuy are shown or btnClaim is, never both; NotReached is the
        // state before the purchase.
        for (const char* control : {"lbPrice", "btnBuy"}) setShown(control, isForSale);
        setShown("btnClaim", !isForSale);
        setClaim("btnClaim", pack.State);
    }

    void showHero(const std::vector<Award>& awards) {
        // The first hero among the awards stands on the pedestal; without one the figure is
        // hidden.
        const auto hero = std::ranges::find_if(awards, &Award::isHero);
        setShown("figure", hero != awards.end());
        if (hero != awards.end()) part<Pedestal>("figure").show(hero->awardId);
    }

    void claim() {
        // Only Waiting sends a request; a tap in another state does nothing.
        if (pack_ && pack_->State == ClaimState::Waiting) ask::WS_ActivityAct_NovicePack_Req(pack_->GoodsId);
    }

    /// 0 until one has been shown.
    int number_ = 0;
    // Empty until a pack with a record has been shown, which is why both buttons check it first.
    std::optional<NovicePack> pack_;
};

const GiftPages registered = {{EGiftType::FirstBuy, giftPage<FirstBuyPage>}};

}  // namespace
