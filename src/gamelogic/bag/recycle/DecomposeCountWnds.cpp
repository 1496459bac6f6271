#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Counter.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/ItemEntry.h"
#include "tables/bag/qyItemTable.h"

namespace {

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
        setText("lbName", record->name.text);
        setText("lbOwned", getStringTable(texts::Owned) + std::to_string(held.Count));
        part<qyItem>("icon").refreshAward({kind, held.TemplateId, 1},
                                          {.name = false, .count = false, .tip = false});
        counter().setRange(1, held.Count);
        counter().setValue(1);
    }

    void requestClose(CloseReason reason) override {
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
