/*
 * Opens with the given count, or 1 when there is none, and hands the chosen number to the caller
 * after a tap on the sure button.
 */
#include "gamebase/widget/Counter.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Lets the player choose a number, and hands it to the caller.
class qyCountSelectWnd : public qyBaseWnd {
public:
    qyCountSelectWnd() : qyBaseWnd("common/count_select") {}

    void refresh(Value count, WndArgs::Callback onChosen) {
        part<Counter>("count").setValue(count.isNothing() ? 1 : count.integer());
        onTap("btnSure", [this, onChosen = std::move(onChosen)] {
            // A copy of its own, so the call doesn't depend on the handler living on once the
            // window is hidden.
            const auto tell = onChosen;
            hide();
            if (tell) tell(part<Counter>("count").value());
        });
    }
};

const RegisterWnd<qyCountSelectWnd> registered(showCountSelcetWnd);

}  // namespace
