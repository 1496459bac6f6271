/*
 * Registers windows that need nothing but a layout. Constructing a PlainWnd sets how the class of
 * one opener is created, and the array exists only to run those constructors at start-up.
 */
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/home/Openers.h"
#include "gamelogic/role/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"

namespace {

/// A window without code of its own: all that it does stands in its layout.
struct PlainWnd {
    PlainWnd(const WndEntry& opener, std::string_view layout) {
        // The layout is held as a view, without a copy of its characters, so it must outlive the
        // registration. The string literals below do.
        registerWndClass(opener.wndClass).create = [layout] { return createWnd<qyBaseWnd>(layout); };
    }
};

const PlainWnd registered[] = {
    {showAttrExplainWnd, "common/attr_explain"},
    {showChatpalyerTouchPopTip, "chat/touched_player"},
    {showBagItemInfoWnd, "bag/item_info"},
    {showRuleEquipWuXingWnd, "common/rule_wuxing"},
    {showStuffConvertWnd, "bag/stuff_convert"},
    {showScoreWnd, "home/score"},
    {showSetLockWnd, "role/set_lock"},
    {showWorldLeftResWnd, "world/left_resources"},
    {showTreasureTipWnd, "campaign/treasure_tip"},
};

}  // namespace
