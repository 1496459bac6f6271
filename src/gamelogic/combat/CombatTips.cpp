/*
 * Fills the tips of the battle screen from the running battle. The constructor ties the buttons to
 * their handlers, and the handlers here get a fresh template from open and write their lines into
 * it. All tips share one place inside one node, so opening a tip replaces the last one, and close
 * merely hides that node. The handlers keep this object's address, so it has to stay where it is
 * as long as the buttons can be tapped.
 */
#include "gamelogic/combat/CombatTips.h"

#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamebase/window/RowList.h"
#include "gamelogic/combat/qyBuffLogItem.h"
#include "gamelogic/combat/qyCombatBlessTip.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/tower/qyPataBuffTxt.h"

namespace {

constexpr std::string_view kLayout = "combat/combat_tips";

void showBonuses(Parts& tip, std::string_view column, const qyCombatPlayer& side) {
    Parts lines(tip.part(column));
    for (int kind = 1; kind <= qyBuffLogItem::kKinds; ++kind) {
        qyBuffLogItem line(lines.part(fmt::format("line.{}", kind)));
        // Every kind starts out as having no bonus; a kind without an entry in the side's list
        // keeps that look.
        line.showNone(kind);
        for (const Value& entry : side.getBattleAttrList().items()) {
            if (entry["BattleAttrType"].integer() == kind) line.refresh(entry);
        }
    }
}

}  // namespace

CombatTips::CombatTips(Parts& screen) : screen_(screen) {
    screen_.onTap("btnMyBuff", [this] { onMyBuffTip(); });
    screen_.onTap("btnEnemyBuff", [] { showHeroTagTipWnd(); });
    screen_.onTap("btnBuffList", [this] { onBuffList(); });
    screen_.onTap("btnTouchBuff", [this] { close(); });
}

void CombatTips::refresh() {
    screen_.setShown("nodeBuffTip", !g_FirstCombat.isActive());
    screen_.setShown("btnBuffList", g_CombatSystem->combatType == COMBAT_TYPE_PATA);
    close();
}

void CombatTips::close() { screen_.setShown("tips", false); }

Parts CombatTips::open(std::string_view name) {
    const NodePtr tip = engine::Layout::load(kLayout)->buildTemplate(name);
    tip->setAnchor({0.5F, 0.5F});
    tip->setPosition(0, 0);
    Node& place = screen_.part("tipPlace");
    // Closing leaves the old tip in place, so it has to go before the new one is added.
    place.removeAllChildren();
    place.addChild(tip);
    screen_.setShown("tips", true);
    return {tip, std::string(kLayout)};
}

void CombatTips::onMyBuffTip() {
    Parts tip = open("bonuses");
    showBonuses(tip, "own", g_CombatSystem->battle()->leftPlayer);
    showBonuses(tip, "enemy", g_CombatSystem->battle()->rightPlayer);
}

void CombatTips::onEnemyBuffTip() { qyCombatBlessTip(open("countries")).show(); }

void CombatTips::onBuffList() {
    const auto& waves = g_CombatSystem->battle()->record.SelfFormation;
    // The buffs come from the first wave of the own line-up; a record without waves gives an empty
    // list.
    open("towerBuffs")
        .list("buffs")
        .fill(waves.empty() ? std::vector<int>() : waves.front().BuffList,
              [](Row& row, int buffId) { showPataBuff(row, buffId); });
}
