/*
 * Lists the awards its caller hands over, one item icon to a row, and closes on the sure button.
 * The window sends no request itself; it only shows a result that is already known.
 */
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"

namespace {

/// What all resource points together have given.
class qyWorldFastGetResWnd : public qyBaseWnd {
public:
    qyWorldFastGetResWnd() : qyBaseWnd("world/harvest") {}

    void refresh(const std::vector<Award>& awards) {
        list().fill(awards,
                    [](Row& row, const Award& award) { row.part<qyItem>("icon").refreshAward(award); });
    }

private:
    void build() override {
        onTap("btnSure", [this] { hide(); });
    }
};

const RegisterWnd<qyWorldFastGetResWnd> registered(showWorldFastGetResWnd);

}  // namespace
