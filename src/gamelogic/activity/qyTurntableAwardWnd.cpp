/*
 * Lists awards under one of two headings: the gains of some turns, with an offer to turn again, or
 * the contents of a box. The number of turns passed in decides which, and zero stands for the box.
 */
#include "base/text/texts.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/activity/turntable.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

enum Text { Once = 11594, TenTimes = 11595 };

/// What some turns brought, or what a box will bring.
class qyTurntableAwardWnd : public qyBaseWnd {
public:
    qyTurntableAwardWnd() : qyBaseWnd("activity/turntable_award") {}

    /// Without turns it is a box.
    void refresh(std::vector<Award> awards, int turns) {
        turns_ = turns;
        list().fill(awards,
                    [](Row& row, const Award& award) { row.part<qyItem>("icon").refreshAward(award); });
        setText("lbTitle", getStringTable(turns == 0 ? texts::BoxPreview : texts::Gained));
        setShown("lbBox", turns == 0);
        setShown("again", turns > 0);
        part<CostSlot>("price").show(turnsPrice(next()));
        part<Button>("btnAgain").setTitle(getStringTable(next() == 1 ? Once : TenTimes));
    }

private:
    void build() override {
        onTap("btnOk", [this] { hide(); });
        onTap("btnAgain", [this] {
            hide();
            turnAgain(next());
        });
    }

    // A single turn offers another single one; anything else offers ten. For a box that also gives
    // ten, but the offer is hidden then.
    int next() const { return turns_ == 1 ? 1 : 10; }

    int turns_ = 0;
};

const RegisterWnd<qyTurntableAwardWnd> registered(showTurntableAwardWnd);

}  // namespace
