/*
 * Holds an action that the caller passes to refresh() and runs it only on yes. No closes the
 * window without running it.
 */
#include "gamelogic/bag/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Warns before five holes of one shape are given up.
class qyEquipXilianYesNoWnd : public qyBaseWnd {
public:
    qyEquipXilianYesNoWnd() : qyBaseWnd("bag/equipment/hole_reroll_warning") {}

    void refresh(std::function<void()> onYes) { onYes_ = std::move(onYes); }

private:
    void build() override {
        onTap("btnNo", [this] { requestClose(CloseReason::Button); });
        onTap("btnYes", [this] {
            // The member is emptied before the call, so a second tap on yes finds nothing to run.
            if (const auto action = std::exchange(onYes_, {})) action();
            hide();
        });
    }

    std::function<void()> onYes_;
};

const RegisterWnd<qyEquipXilianYesNoWnd> registered(showEquipXilianYesNoWnd);

}  // namespace
