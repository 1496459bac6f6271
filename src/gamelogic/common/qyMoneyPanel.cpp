/*
 * Builds the strip of currencies a window shows and keeps its amounts in step with the player's
 * wealth. createMoneyPanel makes the panel and registers it for three events, each of which leads
 * to onWealthChanged. Which currency stands in which slot is decided by setMoneyTypeList, in the
 * order of the names it gets. The slots share a single tip: holding one fills and places it,
 * lifting the finger hides it.
 */
#include "gamelogic/common/qyMoneyPanel.h"

#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/window/qyLayout.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamelogic/common/qyMoneyItem.h"
#include "gamelogic/scene/HomeWnd.h"
#include "platform/Log.h"
#include "tables/common/qyIconHelper.h"
#include "tables/vip/qyVipTable.h"

namespace {

constexpr int kSlots = 4;
constexpr int kExchangesLeft = 10823, kMostTili = 10824;

class qyMoneyPanel : public MoneyBar, Parts {
public:
    explicit qyMoneyPanel(qyBaseWnd& owner)
        : Parts(engine::Layout::load("common/money")->build(screenLayout().seenDesign()), "common/money"),
          owner_(owner) {
        addChild(root().shared_from_this());
        setCascadesOpacity(true, true);
        for (int slot = 1; slot <= kSlots; ++slot) {
            auto& item = moneyItemList_.emplace_back(part(fmt::format("money.{}", slot)));
            item.onHold([this, &item](bool held) { held ? showTip(item) : setShown("moneyTips", false); });
        }
        onTap("btnClose", [this] { owner_.requestClose(CloseReason::Button); });
        // This button goes where the window has its own, and in HomeWnd, which gets none.
        if (owner.hasPart("btnClose") || dynamic_cast<HomeWnd*>(&owner)) part("btnClose").remove();
    }

    void setMoneyTypeList(const std::vector<std::string>& kinds) override {
        if (kinds.size() > kSlots) platform::logWarning("A money panel shows {} currencies at most", kSlots);
        auto kind = kinds.begin();
        // Two names fill the first two slots, and the other two get null, which empties them.
        // Names beyond the fourth are dropped after the warning.
        for (qyMoneyItem& item : moneyItemList_)
            item.resetMoneyItem(kind != kinds.end() ? findMoneyKind(*kind++) : nullptr);
        arrange(root());
    }

    void onWealthChanged() override {
        // Amounts count up only while the owner is on show; otherwise they change at once.
        for (qyMoneyItem& item : moneyItemList_) item.onWealthChanged(owner_.isShow());
    }

    void setCovered(bool covered) override { root().setVisible(!covered); }

    bool isInPanel(Vec2 world) const override {
        return std::ranges::any_of(moneyItemList_,
                                   [world](const auto& item) { return item.isInCtrl(world); });
    }

private:
    void showTip(const qyMoneyItem& item) {
        const auto shown = qyIconHelper::getMoneyPanelIconPath(item.moneyType());
        const auto [used, limit] = item.getCountInfo();
        const auto* vip = g_VipTable.getRecord(g_GameData.BaseInfo.VipLevel);
        setPicture("moneyTipIcon", shown.icon);
        setText("moneyName", shown.name);
        setText("moneyDesc", shown.description);
        setText("moneyCount", getStringTable(texts::OwnedNow) + item.fullAmount());
        // Bought 3 times of 10 gives "7/10". The maximum with 0 keeps a count above the limit from
        // showing as negative.
        setText("moneyExchange",
                fmt::format("{}{}/{}", getStringTable(kExchangesLeft), std::max(limit - used, 0), limit));
        setShown("moneyExchange", used != 0 || limit != 0);
        // A VIP level without a record gives null; the 0 written then isn't seen, as the next line
        // hides the text.
        setText("moneyMax", fmt::format("{}{}", getStringTable(kMostTili), vip ? vip->tiliMax : 0));
        setShown("moneyMax", vip && item.moneyType() == ECommonAwardType::Tili);

        // To the left of the finger that holds it.
        Node& tip = part("moneyTips");
        tip.setVisible(true);
        arrange(tip);
        // The slot and the tip need not share a parent, so the point goes from the slot through
        // world coordinates into those of the tip's parent.
        tip.setPosition(tip.parent()->toLocal(item.root().toWorld({kTipOverlap, 0})));
    }

    static constexpr float kTipOverlap = 120;
    qyBaseWnd& owner_;
    // A deque, because the hold handlers keep references to the items: adding at its end leaves
    // earlier elements where they are.
    std::deque<qyMoneyItem> moneyItemList_;
};

}  // namespace

std::shared_ptr<MoneyBar> createMoneyPanel(qyBaseWnd& owner) {
    const auto panel = make<qyMoneyPanel>(owner);
    using namespace qyGameEvent;
    for (const auto event : {Event_Update_Wealth, Event_Update_CapacityInfo, Event_Update_BagItem})
        g_GameEventMgr->registerEvent(panel, [raw = panel.get()] { raw->onWealthChanged(); }, event);
    return panel;
}
