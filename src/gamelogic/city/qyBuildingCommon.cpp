/*
 * Keeps the marks on one building up to date and turns a tap into a visit. The constructor wires
 * the parts and calls refreshMarks, which works out each mark afresh and so can be called
 * repeatedly. A first visit is stored as a setting, which refreshMarks reads back.
 */
#include "gamelogic/city/qyBuildingCommon.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyGameCore.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/BuildingUse.h"
#include "gamelogic/city/lockTips.h"

qyBuildingCommon::qyBuildingCommon(Node& node, const Building& row)
    : Parts(node), config(row), use_(useOf(row.type)) {
    setText("lbBanner", getStringTable(config.name));
    qyUIEffect::createNotifyTagScaleAction(part("newOpen"));
    part<Control>("btnTouch").setMoveTolerance(engine::MOVE_TEST_DELTA);
    onTap("btnTouch", [this] { onTouch(); });
    RedDot::on(part("spriteBanner")).takeTurns("buildings");
    refreshMarks();
}

void qyBuildingCommon::refreshMarks() {
    const bool locked =
        qyFunHelper::isBuildingLockNoTip(config.type) ||
        (!use_.features.empty() && std::ranges::all_of(use_.features, qyFunHelper::isLockNoTip));
    const bool unvisited = use_.isNewAtFirst && qyGameCore::Instance().getConfigValue(visitedKey()) != "1";
    setShown("spriteLock", locked);
    setShown("newOpen", unvisited && !locked);
    // The callbacks are optional, so each is tested before it is called.
    setShown("spriteDouble", use_.hasDoubleDrop && use_.hasDoubleDrop());
    setShown("spriteDiscount", use_.hasDiscount && use_.hasDiscount());
    RedDot::on(part("spriteBanner")).setWanted(news_.isNew(use_.hasNews && use_.hasNews()));
    RedDot::on(part("spriteBanner")).setGrowth(use_.canGrow && use_.canGrow());
}

void qyBuildingCommon::onTouch() {
    // A tap on a locked building ends here, before the visit is stored, so its "newOpen" mark can
    // still appear once it opens.
    if (qyFunHelper::isBuildingLockAndTip(config.type)) return;
    news_.look();
    use_.enter();
    if (!use_.isNewAtFirst) return;
    qyGameCore::Instance().setConfigValue(visitedKey(), 1);
    setShown("newOpen", false);
}

std::string qyBuildingCommon::visitedKey() const {
    // The odd spelling is part of stored settings: changing it would make visited buildings count
    // as new again.
    return ofRole(fmt::format("BuildIngGuide_{}", static_cast<int>(config.type)));
}
