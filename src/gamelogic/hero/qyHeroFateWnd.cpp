#include "gamelogic/hero/FateCell.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/hero/qyFateTable.h"

namespace {

/// Every fate of a hero, owned or not: those with equipment first.
class qyHeroFateWnd : public qyBaseWnd {
public:
    qyHeroFateWnd() : qyBaseWnd("hero/hero_fate_list") {}

    void refresh(int templateId) {
        auto fates = g_FateTable.getRecordTemplateId(templateId);
        std::erase_if(fates, [](const qyFateRecord* fate) { return fate->fateType == EFateType::Hero; });
        std::ranges::copy(g_FateTable.getHeroFateRecord(templateId, EFateType::Hero),
                          std::back_inserter(fates));
        list().fill(fates, showFate);
    }

private:
    /// Any tap closes it. A cell's button gets the tap too, and may lead back to the window below this one.
    void build() override {
        auto& touch = part<Control>("btnTouch");
        touch.setSwallowsTouches(false);
        touch.setMoveTolerance(engine::MOVE_TEST_DELTA);
        touch.onTap([this] { run(engine::call([this] { requestClose(CloseReason::OutsideTouch); })); });
    }
};

const RegisterWnd<qyHeroFateWnd> registered(showHeroFateWnd);

}  // namespace
