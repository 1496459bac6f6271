/*
 * Edits the two conditions for joining, a type and a level, with a pair of arrows for each.
 * `refresh` loads the current terms, the arrows change only the local `type_` and `level_`, and
 * confirming sends both. Every value passes through `qyLegionHelp`, which returns the value to
 * keep and its text.
 */
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/legion/qyLegionHelp.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legion/Messages.h"

namespace {

/// Who may join the legion, and whether the leaders want to approve of them.
class qyLegionLimitedWnd : public qyBaseWnd {
public:
    qyLegionLimitedWnd() : qyBaseWnd("legion/join_terms") {}

    void refresh() {
        const qyLegionHandler& legion = *g_Self->kLegionHandler;
        // Without the legion's details the fields keep what they had, at first type 1 and level
        // 20.
        if (!legion.legionDetail) return;
        // `type_` counts one higher than the protocol: a `Confirm` of 0 becomes type 1, and
        // confirming subtracts the one again.
        setType(legion.detail().LegionBaseInfo.Confirm + 1);
        setLevel(legion.detail().LegionBaseInfo.LimitLvl);
    }

private:
    void build() override {
        onTap("btnPrevType", [this] { setType(type_ - 1); });
        onTap("btnNextType", [this] { setType(type_ + 1); });
        onTap("btnPrevLevel", [this] { setLevel(level_ - 1); });
        onTap("btnNextLevel", [this] { setLevel(level_ + 1); });
        // Whoever shows the terms hides this window when they have changed.
        onTap("btnConfirm", [this] { ask::WS_LegionManage_JoinSet_Req(level_, type_ - 1); });
    }

    // The arrows pass the neighbouring number without checking its range. What comes back is
    // stored, not what was asked for, so label and sent value agree at both ends.
    void setType(int type) {
        const qyLegionHelp::Limit limit = qyLegionHelp::getLimitedType(type);
        type_ = limit.value;
        setText("lbType", limit.text);
    }

    // Works like `setType`, so `level_` too may differ from the level passed in.
    void setLevel(int level) {
        const qyLegionHelp::Limit limit = qyLegionHelp::getLimitedLevel(level);
        level_ = limit.value;
        setText("lbJoinLevel", limit.text);
    }

    int type_ = 1;
    int level_ = 20;
};

const RegisterWnd<qyLegionLimitedWnd> registered(showLegionLimitSetWnd);

}  // namespace
