/*
 * Fills the panel of one tech with its level, effects and costs, and sends the single or the fast
 * upgrade. `refresh` chooses the tech, which the costs and both buttons then use. The level and
 * the permission to raise it are asked of the handler each time, so nothing here has to be kept in
 * step with it.
 */
#include "gamelogic/tech/qyTechItemDetail.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/tech/techEffect.h"
#include "protocol/tech/Messages.h"
#include "tables/tech/qyTechTable.h"

namespace {

enum Text { NeedsPlayerLevel = 23500 };

int levelOf(const qyTechRecord& tech) { return g_Self->kTechHandler->getStudyedTechLevel(tech.id); }

Award food(int amount) { return {ECommonAwardType::Food, 0, amount}; }

}  // namespace

qyTechItemDetail::qyTechItemDetail(qyBaseWnd& window, Node& panel) : Parts(panel), window_(window) {
    onTap("btnUp", [this] { onLevelUp(); });
    onTap("btnAuto", [this] { onFastLevelUp(); });
}

void qyTechItemDetail::refresh(const qyTechRecord& tech) {
    // Only the address is kept, so the record has to outlive its use by the buttons.
    tech_ = &tech;
    const int level = levelOf(tech);
    const bool hasNext = level < tech.maxLvl;
    const std::string next = techEffect(tech, level + 1);
    setPicture("spIcon", tech.iconPath);
    setText("lbName", tech.name.text);
    setText("lbHistory", tech.history.text);
    setText("lbDescription", tech.description.text);
    setDigits("dgLevel", level);
    setDigits("dgNextLevel", level + 1);
    setText("lbNow", level == 0 ? getStringTable(texts::NotStudied) : techEffect(tech, level));
    setText("lbNext", next);
    for (const char* name : {"arrow", "dgNextLevel"}) setShown(name, hasNext);
    // Both effects hang on the next level's text: if it is empty, the present effect is hidden
    // too.
    setShown("now", !next.empty());
    setShown("next", hasNext && !next.empty());
    showCosts(level);
}

void qyTechItemDetail::showCosts(int level) {
    const bool isRaisable = g_Self->kTechHandler->canUpgradeLevel(tech_->id);
    setShown("raising", isRaisable);
    setShown("lbNeeds", !isRaisable);
    // At the highest level no player level would help, so the label says that instead.
    setText("lbNeeds", level >= tech_->maxLvl ? getStringTable(texts::HighestLevel)
                                              : formatText(NeedsPlayerLevel, playerLevelFor(*tech_, level)));
    const int next = techCost(tech_->id, level);
    part<CostSlot>("price").show(food(next));
    // The fast upgrade isn't shown cheaper than one step: a run price of 0 with a next level at
    // 300 shows 300.
    part<CostSlot>("runPrice")
        .show(food(std::max(g_Self->kTechHandler->getTechMaxUpgradeCost(tech_->id, level).price, next)));
}

// The buttons are bound before the first `refresh`, hence the test of `tech_`. Permission comes
// before the cost, so no food is offered for a tech that can't be raised. The fast upgrade, too,
// asks only for the cost of the next level.
bool qyTechItemDetail::canStudy() {
    return tech_ && g_Self->kTechHandler->canUpgradeLevel(tech_->id) &&
           canPayOrOffer({food(techCost(tech_->id, levelOf(*tech_)))}, &window_);
}

void qyTechItemDetail::onLevelUp() {
    if (canStudy()) ask::WS_Tech_Upgrade_Req(tech_->id);
}

void qyTechItemDetail::onFastLevelUp() {
    if (canStudy()) ask::WS_Tech_FastUpgrade_Req(tech_->id);
}
