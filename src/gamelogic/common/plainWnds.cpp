#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// A window without code of its own: all that it does stands in its layout.
struct PlainWnd {
    PlainWnd(std::string_view name, std::string_view layout) {
        registerWndClass(name).create = [layout] { return createWnd<qyBaseWnd>(layout); };
    }
};

const PlainWnd registered[] = {
    {"qyAttrExplainWnd", "common/attr_explain"},
    {"qyRuleEquipWuXingWnd", "common/rule_wuxing"},
    {"qyWaitMomentWnd", "common/wait_moment"},
};

}  // namespace
