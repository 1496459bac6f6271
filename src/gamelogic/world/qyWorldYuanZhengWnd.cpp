/*
 * Lets the player pay food for a clue until the way is found, then leads on to the expedition. The
 * clue in the world handler is the only state: the window, the price and the terms of the bribe
 * request all read it through clue(). A bribe changes nothing here until an update event calls
 * refresh again.
 */
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/vip/ownVip.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"

namespace {

// The ids count up from Unknown, so NoneLeft is 24423.
enum Text { Unknown = 24420, Found, HitRate, NoneLeft };

// Gives a copy, and a default clue as long as there is no world info, so callers need no check.
WorldInfo::BgzClue clue() {
    const auto& world = g_Self->kWorldHandler->worldInfo;
    return world ? world->BgzInfo : WorldInfo::BgzClue{};
}
// The price belongs to the next bribe, so it may change after each one. The window and the
// request's terms share this function and can't differ.
Award priceOfClue() { return {ECommonAwardType::Food, 0, nextBribe(clue()).food}; }

// The VIP level's limit is the number of bribes allowed: with a limit of 5, the fifth still passes
// at a count of 4, and the sixth is refused.
const AskFirst terms = {
    {MSG_ID::WS_WorldSpe_BgzBribe_Req,
     {.obstacle = [](const Value&) { return tellIf(clue().BribeCount >= ownVip().bgzBribery, NoneLeft); },
      .price = [](const Value&) { return std::vector{priceOfClue()}; }}}};

/// A trail to the tombs: for food, somebody may tell the way.
class qyWorldYuanZhengWnd : public qyBaseWnd {
public:
    qyWorldYuanZhengWnd() : qyBaseWnd("world/tomb_clue") {}

    void refresh() {
        // The local variable hides the function of the same name, hence the leading colons.
        const WorldInfo::BgzClue clue = ::clue();
        // Node 0 stands for no clue. As update events come through here too, an open window closes
        // when its clue is gone.
        if (clue.NodeId == 0) return hide();
        setText("lbSay", getStringTable(clue.IsFound ? Found : Unknown));
        setText("lbRate", formatText(HitRate, nextBribe(clue).hitRate));
        part<CostSlot>("price").show(priceOfClue());
        setShown("bribe", !clue.IsFound);
        setShown("btnBribe", !clue.IsFound);
        setShown("btnGo", clue.IsFound);
    }

private:
    void build() override {
        // The node id is read when the request is made, not when the window is built, as the clue
        // may change in between.
        onTapSend(part<Button>("btnBribe"), [] { return request::WS_WorldSpe_BgzBribe(clue().NodeId); });
        onTap("btnGo", [this] {
            hide();
            openYuanzheng();
        });
        onWhileShown({qyGameEvent::Event_UpdateBgzInfo, qyGameEvent::Event_UpdateWorldInfo},
                     [this] { refresh(); });
    }
};

const RegisterWnd<qyWorldYuanZhengWnd> registered(showWorldYuanZheng);

}  // namespace
