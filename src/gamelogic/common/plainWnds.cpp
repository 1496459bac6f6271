#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// A window without code of its own: all that it does stands in its layout.
struct PlainWnd {
    PlainWnd(std::string_view name, std::string_view layout) {
        registerWndClass(name).create = [layout] { return createWnd<qyBaseWnd>(layout); };
    }
};

const PlainWnd registered[] = {
    {"qyAttrExplainWnd", "attr_explain"},
    {"qyRuleEquipWuXingWnd", "rule_wuxing"},
    {"qyWaitMomentWnd", "wait_moment"},
};

}  // namespace
