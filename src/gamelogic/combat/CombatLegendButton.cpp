#include "gamelogic/combat/CombatLegendButton.h"

#include "battle/Battle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/guide/qyFirstCombat.h"
#include "tables/god/qyGodBaseTable.h"

namespace {

constexpr int kTextNoTreasure = 10144;
constexpr int kTextStrikesByItself = 10145;

const qyCombatLegend& legend() { return *g_CombatSystem->getLegend(); }

const qyGodBaseRecord* godRecord() {
    return legend().isEmpty() ? nullptr : g_GodBaseTable.getRecord(legend().getId());
}

bool legendIsCanTouch() {
    return !g_CombatSystem->isPvPCombatType() && !g_CombatSystem->isPaused() && legend().isCanExec();
}

}  // namespace

CombatLegendButton::CombatLegendButton(Parts& screen)
    : screen_(screen), energy_(screen.part<Progress>("barLegend")), halo_(screen.part("legendHalo")) {
    screen_.onTap("btnLegend", [this] { onLegendTouch(); });
    screen_.onTap("btnLegendDetail", [] {
        if (const qyGodBaseRecord* god = godRecord()) showGodDetailWnd(god);
    });
}

void CombatLegendButton::refresh() {
    const qyGodBaseRecord* god = godRecord();
    screen_.setShown("spriteLegend", god != nullptr);
    if (god) screen_.setPicture("spriteLegend", god->iconPath);
    screen_.setShown("btnLegendDetail", god && !g_FirstCombat.isActive());
    screen_.setShown("legendTrigger", false);
    energy_.jumpTo(0);
    update();
}

void CombatLegendButton::update() {
    energy_.glideTo(legend().getEnergy());
    halo_.setVisible(legendIsCanTouch());
}

void CombatLegendButton::onLegendTouch() {
    if (g_CombatSystem->isPvPCombatType()) return g_Bubble.bubbleInfo(kTextStrikesByItself);
    if (legend().isEmpty()) return g_Bubble.bubbleInfo(kTextNoTreasure);
    if (!legendIsCanTouch()) return;
    g_CombatSystem->battle()->order(BattleOrder::Kind::Legend);
    auto& trigger = screen_.part<Skeleton>("legendTrigger");
    trigger.play("animation", false);
    trigger.run(sequence(engine::showNode(), engine::wait(0.5), engine::hideNode()));
}
