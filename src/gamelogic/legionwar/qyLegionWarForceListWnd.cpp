/*
 * Fills one list with the legions it is handed for one side of the war; it asks for nothing itself
 * and keeps no state.
 */
#include "base/text/qyLanguage.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warLegion.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kRedLegions = 11674, kBlueLegions = 11675;

/// All legions that have applied to a side of the war.
class qyLegionWarForceListWnd : public qyBaseWnd {
public:
    qyLegionWarForceListWnd() : qyBaseWnd("legionwar/applicants") {}

    void refresh(const std::vector<WarLegion>& legions, int side) {
        // Side 1 gets the red title, any other value the blue one.
        setText("lbTitle", getStringTable(side == 1 ? kRedLegions : kBlueLegions));
        // side is captured by value, so the function doesn't depend on refresh() still running.
        const auto show = [side](Row& row, const WarLegion& legion) { showWarLegion(row, legion, side); };
        list().fill(legions, show);
    }
};

const RegisterWnd<qyLegionWarForceListWnd> registered(showLegionWarForceListWnd);

}  // namespace
