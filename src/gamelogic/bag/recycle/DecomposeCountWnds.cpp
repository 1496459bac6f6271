#include "base/text/qyLanguage.h"
#include "gamebase/widget/Counter.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/ItemEntry.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { Owned = 10578 };

/// How many of a stack of fragments. A button or a tap outside hands over the number on display, the back key
/// nothing.
template <ECommonAwardType kind, const auto& table>
class FragmentCountWnd : public qyBaseWnd {
public:
    FragmentCountWnd() : qyBaseWnd("bag/recycle/count") {}

    void refresh(FragEntry held, std::function<void(int)> callback) {
        const auto* record = table.getRecord(held.TemplateId);
        if (!record || held.Count <= 0) return hide();
        callback_ = std::move(callback);
        numAll_ = held.Count;
        setText("lbName", record->name.text);
        setText("lbOwned", getStringTable(Owned) + std::to_string(numAll_));
        part<qyItem>("icon").refreshAward({kind, held.TemplateId, 1},
                                          {.name = false, .count = false, .tip = false});
        counter().setRange(1, numAll_);
        counter().setValue(1);
        refreshNum();
    }

    void requestClose(CloseReason reason) override {
        const auto tell = std::exchange(callback_, {});
        if (tell && reason != CloseReason::BackKey) tell(counter().value());
        hide();
    }

private:
    void build() override {
        setShown("edCount", false);
        counter().onChange([this] { refreshNum(); });
        onTap("btnSure", [this] { requestClose(CloseReason::Button); });
    }

    Counter& counter() { return part<Counter>("count"); }

    void refreshNum() {
        setText("lbChosen", outOf(counter().value(), numAll_));
        part<Progress>("barChosen").setPercent(percentOf(counter().value(), numAll_));
    }

    int numAll_ = 1;
    std::function<void(int)> callback_;
};

using qyDecomposeCountSelectWnd = FragmentCountWnd<ECommonAwardType::EquipFrag, g_ItemTable>;
using qyDecomposeHeroCountSelectWnd = FragmentCountWnd<ECommonAwardType::HeroFrag, g_HeroTable>;

const RegisterWnd<qyDecomposeCountSelectWnd> equipment(showDecomposeCountSelcetWnd);
const RegisterWnd<qyDecomposeHeroCountSelectWnd> heroes(showDecomposeHeroCountSelcetWnd);

}  // namespace
