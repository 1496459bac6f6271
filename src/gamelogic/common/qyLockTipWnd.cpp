/*
 * Fills the window for one feature: an icon found by the feature itself, and three texts from the
 * table of unlocks.
 */
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

/// Tells what a feature does that isn't open yet, and what opens it.
class qyLockTipWnd : public qyBaseWnd {
public:
    qyLockTipWnd() : qyBaseWnd("common/lock_tip") {}

    void refresh(EFuncType function) {
        setPicture("spriteIcon", qyIconHelper::getLockIconPath(function));
        const auto* record = g_FunctionUnlockTable.getRecord(function);
        // By now the icon is set; without a record the three labels keep what they held.
        if (!record) return;
        setText("lbName", record->name.text);
        setText("lbDesc", record->functionDesc.text);
        setText("lbCondition", record->unlockDesc.text);
    }
};

const RegisterWnd<qyLockTipWnd> registered(showLockTipWnd);

}  // namespace
