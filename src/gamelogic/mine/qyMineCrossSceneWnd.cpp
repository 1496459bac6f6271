/*
 * Shows the map of the mines, the player's attacks and the ways to the other windows. Each opening
 * starts on the player's own server and asks for fresh data, and the events of the answers redraw
 * the map and the texts. Which server is shown is decided by curServerId in the shared mine
 * handler, which other windows change too. Once a second the countdowns are renewed and the start
 * of a new hour is looked for. At the end stand the terms on which one more attack is bought.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/Durations.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/vip/ownVip.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/mine/map/qyMineCrossMap.h"
#include "gamelogic/mine/qyMineCrossDefine.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/common/Messages.h"
#include "protocol/mine/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/rank/RankEnums.h"

namespace {

enum Text {
    NoPlaceHeld = 10290,
    OpensAtLevel = 10701,
    IsOpen = 10858,
    Attacks = 10859,
    RecoversIn = 10860,
    BuyAttack = 10861
};

qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }

/// The number by which players know the server whose map is shown; nothing for one that isn't in the list.
std::optional<int> shownServer() {
    // The list is asked first; the login's server stands in only at home, so another server
    // missing from the list gives nothing rather than a wrong number.
    if (const MineServer* other = mines().getMineWarServerInfoById(mines().curServerId)) return other->SortId;
    const auto& home = g_Login->getCurServer();
    return mines().isAtHome() && home ? std::optional(serverNumber(home->ServerId)) : std::nullopt;
}

/// The map of the war for the mines, from which all else of it is reached.
class qyMineCrossSceneWnd : public qyBaseWnd {
public:
    qyMineCrossSceneWnd() : qyBaseWnd("mine/scene") {}

    void refresh() {
        // The events also arrive while the window is closed, and then nothing is drawn.
        if (!isShow()) return;
        map_->refresh();
        refreshUI();
    }

private:
    void build() override {
        setPicture("spMap", qyMineCrossDefine::getMineCrossResPath() + "minecross_bg.jpg");
        // refresh and onSecond use the map without a test, so it must be made here, before the
        // handlers below can run.
        map_.emplace(part<engine::MapView>("map"));
        onTap("btnServer", [] {
            if (!qyFunHelper::isLockAndTip(EFuncType::CrossServerMineWar)) showMineCrossServerListWnd();
        });
        // The purchase is subject to the terms for WS_MineWar_BuyCount_Req at the end.
        onTapSend(part<Button>("btnPlus"), [] { return request::WS_MineWar_BuyCount(); });
        onTap("btnMyMine", [this] { onMyMine(); });
        onTap("btnBuff", [] { showMineCrossBuffWnd(); });
        onTap("btnLog", [] { showMineCrossLogWnd(); });
        // This button and the next only send a request; no window is opened for them here.
        onTap("btnRecord", [] { ask::WS_Common_RecordList_Req(); });
        onTap("btnRank", [] { ask::WS_Rank_Comm_Req(ERankType::MineWarScore); });
        on(qyGameEvent::Event_MineCrossData_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_MineWarServerData_Ack, [this] { refresh(); });
    }

    void onShown() override {
        // Set before the map is shown, which would otherwise start with the server looked at last.
        mines().curServerId = qyMineCrossHandler::kOwnServer;
        // Noted at opening, so that the first second doesn't count as a new hour.
        hour_ = static_cast<std::int64_t>(serverNow() / kHour);
        map_->doShow();
        ask::WS_MineWar_GetData_Req();
    }

    void onSecond() override {
        map_->onSecond();
        refreshUI();
        followHours();
    }

    /// Servers may be raided at certain hours only, and their map tells of the present one.
    void followHours() {
        const auto hour = static_cast<std::int64_t>(serverNow() / kHour);
        // The hour is stored at home as well, so that going to another server in the middle of an
        // hour doesn't pass for a change.
        const bool isNew = std::exchange(hour_, hour) != hour;
        if (isNew && !mines().isAtHome())
            askUnnoticed(MSG_ID::WS_MineWar_CrossServerData_Req,
                         Value::record({{"ServerId", mines().curServerId}}));
    }

    void refreshUI() {
        // Without a number the former text stays.
        if (const auto number = shownServer()) setText("lbServer", fmt::format("S-{}", *number));
        const auto& war = g_FunctionUnlockTable.getOrEmpty(EFuncType::CrossServerMineWar);
        const bool isOpen = g_Self->getLevel() >= war.requireLevel;
        setText("lbLevel", isOpen ? getStringTable(IsOpen) : formatText(OpensAtLevel, war.requireLevel));
        part("lbLevel").setColor(isOpen ? FONT_COLOR_WHITE : FONT_COLOR_RED);

        const MineWarBaseInfo* own = mines().own();
        // The part is hidden until the player's own data is there, and the texts below, which need
        // it, are left alone.
        setShown("info", own != nullptr);
        setShown("outOfReach", !mines().isAtHome());
        setShown("destroyed", own && own->IsDestroy == 1);
        if (!own) return;
        setText("lbAttacks",
                fmt::format("{}{}/{}", getStringTable(Attacks), own->AttackNum, own->AttackMaxNum));
        // When the moment has passed, 0 is shown until new data comes, not a negative time.
        const double untilNext = std::max(secondsUntil(own->AttackRecoverTm), 0.0);
        // With all attacks in hand, as 5 of 5, there is nothing to recover and the line is hidden.
        setShown("lbRecover", own->AttackNum < own->AttackMaxNum);
        setText("lbRecover", formatText(RecoversIn, qyUtil::getPassTime2(untilNext)));
    }

    void onMyMine() {
        const int held = mines().getMyMineCrossNode();
        if (held == 0) return g_Bubble.bubbleInfo(NoPlaceHeld);
        // The held point lies on the player's own server, so its map must be back before focusNode
        // looks for the point. 0 was sorted out above, as it means that no place is held.
        if (!mines().isAtHome()) {
            mines().curServerId = qyMineCrossHandler::kOwnServer;
            refresh();
        }
        map_->focusNode(held);
    }

    std::int64_t hour_ = 0;
    /// Made with the window.
    std::optional<qyMineCrossMap> map_;
};

const RegisterWnd<qyMineCrossSceneWnd> registered(showMineCrossScene);

std::string whyNoAttack(const Value&) {
    // The two reasons differ: mineBuyNum at 0 means that the player's VIP level allows no purchase
    // at all, while a price of 0 means that no further attack is for sale.
    if (ownVip().mineBuyNum == 0) return formatText(texts::SoldFromVip, g_VipTable.mineBuyOpenVip);
    return tellIf(mines().priceOfAttack() == 0, texts::NoMoreToBuy);
}
// Obstacle, price and offer each ask priceOfAttack anew, so they follow the price of the moment.
const AskFirst terms = {
    {MSG_ID::WS_MineWar_BuyCount_Req,
     {.obstacle = whyNoAttack,
      .price = [](const Value&) { return inDiamonds(mines().priceOfAttack()); },
      .offer = [](const Value&) { return formatText(BuyAttack, mines().priceOfAttack()); }}}};

}  // namespace
