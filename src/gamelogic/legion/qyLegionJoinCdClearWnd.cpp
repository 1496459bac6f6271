/*
 * Serves three cases with one window: a wait before joining, a wait before renaming, and the
 * question whether to leave the legion. `refresh` gets the case as `kind`, which decides the
 * visible part, the texts, the price and the request behind the clear button. The two waits count
 * down in `onSecond` and close the window at the end. The prices for clearing are registered
 * separately at the bottom.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/legionCooling.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

namespace {

enum Text { LeftLately = 10743, RenamedLately = 10744 };

/// Ends a time of waiting for diamonds, or asks whether the player wants to leave and begin one.
class qyLegionJoinCdClearWnd : public qyBaseWnd {
public:
    qyLegionJoinCdClearWnd() : qyBaseWnd("legion/cooling") {}

    void refresh(int secondsLeft, int kind) {
        leftTm_ = secondsLeft;
        type_ = kind;
        showAlone(part(kind == Leaving ? "quit" : "countdown"));
        const int price = m_kLegionBaseCfg.clearCDDiamond;
        const int renamePrice = m_kLegionBaseCfg.nameChange.clearCDCostDiamond;
        setNumber("lbHours", m_kLegionBaseCfg.quitCDHour);
        setNumber("lbQuitCost", price);
        // Has to name the same setting as the terms at the end for this kind, or the window would
        // show another price than the one asked for.
        setNumber("lbCost", kind == CoolingToRename ? renamePrice : price);
        setText("lbDesc", getStringTable(kind == CoolingToRename ? RenamedLately : LeftLately));
        setText("lbTime", qyUtil::timeLeftText(leftTm_));
        // Set on every `refresh` and not in `build`, because the request depends on the kind.
        onTap("btnClear", [this, clear = onTheseTerms(requestFor(kind))] {
            hide();
            clear();
        });
    }

private:
    // Everything but renaming falls to the join wait, so the button gets a request even when the
    // window asks about leaving.
    static UnsentRequest requestFor(int kind) {
        return kind == CoolingToRename ? request::WS_Legion_ClearNameChangeCD()
                                       : request::WS_Legion_ClearJoinCD();
    }

    void build() override {
        onTap("btnYes", [this] {
            hide();
            ask::WS_Legion_Quit_Req();
        });
        onTap("btnNo", [this] { hide(); });
    }

    // The time is shown first and lowered afterwards, and zero is never shown: with 2 left the
    // ticks show 2, then 1, and the third hides the window. The question about leaving has no time
    // and stays until it is answered.
    void onSecond() override {
        if (type_ == Leaving) return;
        if (leftTm_ <= 0) return hide();
        setText("lbTime", qyUtil::timeLeftText(leftTm_--));
    }

    int leftTm_ = 0;
    int type_ = CoolingToJoin;
};

const RegisterWnd<qyLegionJoinCdClearWnd> registered(showLegionJoinCdClearWnd);

const AskFirst terms = {
    {MSG_ID::WS_Legion_ClearJoinCD_Req,
     {.price = [](const Value&) { return inDiamonds(m_kLegionBaseCfg.clearCDDiamond); }}},
    {MSG_ID::WS_Legion_ClearNameChangeCD_Req,
     {.price = [](const Value&) { return inDiamonds(m_kLegionBaseCfg.nameChange.clearCDCostDiamond); }}},
};

}  // namespace
