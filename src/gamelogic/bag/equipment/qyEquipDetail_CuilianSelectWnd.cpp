#include "gamelogic/bag/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// Refining takes stones alone, so there is nothing to choose here, and nothing leads here.
class qyEquipDetail_CuilianSelectWnd : public qyBaseWnd {
public:
    qyEquipDetail_CuilianSelectWnd() : qyBaseWnd("bag/equipment/refine_select") {}

    void setSelectdList(const Value& /*selected*/, int /*startIndex*/) {}
};

const RegisterWnd<qyEquipDetail_CuilianSelectWnd> registered(showEquipCuilianSelect);

}  // namespace
