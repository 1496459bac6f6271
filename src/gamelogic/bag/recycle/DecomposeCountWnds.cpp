/*
 * Lets the player choose between 1 and the number offered, and passes the result to a callback.
 * One template serves the fragments of equipment and of heroes, which differ in the award kind and
 * in the table that knows their names. refresh() stores the callback and sets the counter; the
 * button goes through requestClose() as well, so the count is handed over in a single place.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Counter.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/ItemEntry.h"
#include "tables/bag/qyItemTable.h"

namespace {

/// How many of a stack of fragments, which may be more than can be offered. A button or a tap outside hands
/// over the number on display, the back key nothing.
template <ECommonAwardType kind, const auto& table>
class FragmentCountWnd : public qyBaseWnd {
public:
    FragmentCountWnd() : qyBaseWnd("bag/recycle/count") {}

    void refresh(FragEntry most, std::function<void(int)> callback) {
        const auto* record = table.getRecord(most.TemplateId);
        // An unknown id or an empty stack closes the window before the new callback is stored, so
        // that callback is not called.
        if (!record || most.Count <= 0) return hide();
        callback_ = std::move(callback);
        setText("lbName", record->name.text);
        // An award of 1 that merely names the fragment for the icon and for the question of how
        // many are owned.
        const Award fragment{kind, most.TemplateId, 1};
        setText("lbOwned",
                getStringTable(texts::Owned) + numberText(g_Self->kWealthHandler->getOwnedCount(fragment)));
        part<qyItem>("icon").refreshAward(fragment, {.name = false, .count = false, .tip = false});
        counter().setRange(1, most.Count);
        counter().setValue(1);
    }

    void requestClose(CloseReason reason) override {
        // Taken out before it is called, so that a second request to close, even one that the
        // callback sets off, finds it empty and reports no second count.
        const auto tell = std::exchange(callback_, {});
        if (tell && reason != CloseReason::BackKey) tell(counter().value());
        hide();
    }

private:
    void build() override {
        onTap("btnSure", [this] { requestClose(CloseReason::Button); });
    }

    Counter& counter() { return part<Counter>("count"); }

    std::function<void(int)> callback_;
};

using qyDecomposeCountSelectWnd = FragmentCountWnd<ECommonAwardType::EquipFrag, g_ItemTable>;
using qyDecomposeHeroCountSelectWnd = FragmentCountWnd<ECommonAwardType::HeroFrag, g_HeroTable>;

const RegisterWnd<qyDecomposeCountSelectWnd> equipment(showDecomposeCountSelcetWnd);
const RegisterWnd<qyDecomposeHeroCountSelectWnd> heroes(showDecomposeHeroCountSelcetWnd);

}  // namespace
