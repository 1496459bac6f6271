#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "tables/world/WorldSettings.h"

namespace {

constexpr int kTooFewDiamonds = 10078;

int clearCDCost() { return kWorldBaseTable["res"]["clearCDCost"].integer(); }

/// Ends the wait for other defenders of a resource point.
class qyCDClearWnd : public qyBaseWnd {
public:
    qyCDClearWnd() : qyBaseWnd("world/clear_cooldown") {}

    void refresh(int nodeId) {
        nodeId_ = nodeId;
        part<DigitLabel>("lbPrice").setText(std::to_string(clearCDCost()));
    }

private:
    void build() override {
        onTap("btnSure", [this] { onConfirm(); });
        on(qyGameEvent::Event_UpdateNodeInfo, [this] { hide(); });
    }

    void onConfirm() const {
        if (g_GameData.Wealth[ECommonAwardType::Diamond] < clearCDCost())
            return g_Bubble.bubbleInfo(kTooFewDiamonds);
        g_WsMsgHandler->WS_WorldRes_ClearCD_Req(nodeId_);
    }

    int nodeId_ = 1;
};

const RegisterWnd<qyCDClearWnd> registered(showCDClearWnd);

}  // namespace
