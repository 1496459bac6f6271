/*
 * Shows a boss's health as a stack of coloured bars, along with its mana, name and ultimate skill.
 * refreshBossHud fetches the boss and resets the display; from then on updateBossHp turns the
 * health into a layer and a filling, and calls showLayer only when the layer changes. bossHero_ is
 * shared by these methods and is null when there is no boss, in which case they leave early.
 */
#include "gamelogic/combat/CombatBossBar.h"

#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "battle/laojunStatue.h"
#include "gamebase/widget/heldTip.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroSkillTable.h"

namespace {

/// The unit that sheds a trial's gold is no threat.
constexpr int kStatuesUltimate = 6011;
constexpr int kColours = 5;
constexpr double kFull = 99;

int countLayers(const BattleOptions& options) {
    switch (options.combatType) {
        case COMBAT_TYPE_FRIENDBOSS:
            return options.bossDegree == 2 ? 15 : 10;
        case COMBAT_TYPE_LEGIONBOSS:
        case COMBAT_TYPE_WORLDBOSS:
            return 50;
        case COMBAT_TYPE_GMTIMEFORCE:
            return 10;
        default:
            return 2;
    }
}

std::string pictureOf(int layer) {
    // Layers count from 1, and the five pictures repeat: layer 5 takes x5, layer 6 takes x1 again.
    return fmt::format("image/combat/battleui/boss/progress_x{}.png", (layer - 1) % kColours + 1);
}

// The second skill in the record, so a boss's record must hold at least two.
int ultimateOf(const qyHero& boss) { return boss.heroRecord.skills[1].skillId; }

}  // namespace

CombatBossBar::CombatBossBar(Parts& screen)
    : screen_(screen), hp_(screen.part<Progress>("barBossHp")), mp_(screen.part<Progress>("barBossMp")) {
    showWhileHeld(
        screen_.part<Button>("btnBossSkill"), [this] { onSkillDetailDown(); },
        [this] { screen_.setShown("bossSkillDetail", false); });
}

void CombatBossBar::refreshBossHud() {
    bossHero_ = g_CombatSystem->getBossHero();
    screen_.setShown("bossSkillDetail", false);
    screen_.setShown("layerBoss", bossHero_ && ultimateOf(*bossHero_) != kStatuesUltimate);
    if (!bossHero_) return;
    screen_.setText("lbBossName", bossHero_->heroRecord.name.text);
    screen_.setPicture("spriteBossSkill", qyIconHelper::getSkillIconPath(ultimateOf(*bossHero_)));
    screen_.setShown("btnBossSkill", bossHero_->heroRecord.id != kLaojunStatue);
    // No real layer has the number 0, so the update below is sure to draw the bar anew, even if
    // the last boss stood at the same layer.
    layer_ = 0;
    mp_.jumpTo(0);
    updateBossHp();
}

void CombatBossBar::showUI() {
    if (g_CombatSystem->getBossHero()) screen_.setShown("layerBoss", true);
}

void CombatBossBar::updateBossHp() {
    if (!bossHero_) return;
    mp_.glideTo(bossHero_->getMpPercent());
    const int all = countLayers(bossHero_->battle.options);
    // With 50 layers and 47.3 percent of health left this is 23.65: layer 24 is on top, filled to
    // 65. Health above the maximum counts as full.
    const double layers = bossHero_->isDie() ? 0 : std::min(bossHero_->curHp / bossHero_->maxHp, 1.0) * all;
    // Never below 1, so a dead boss still shows the last layer, emptied.
    const int layer = std::max(static_cast<int>(std::ceil(layers)), 1);
    if (layer != layer_) showLayer(layer);
    // Death empties the bar at once instead of gliding. A full layer comes to 100 and is cut to
    // 99.
    bossHero_->isDie() ? hp_.jumpTo(0) : hp_.glideTo(std::min((layers - (layer - 1)) * 100, kFull));
}

void CombatBossBar::showLayer(int layer) {
    layer_ = layer;
    screen_.part<Progress>("barBossHp").setPicture(pictureOf(layer));
    // The new layer starts full, and the caller then lets it glide down to its value.
    hp_.jumpTo(kFull);
    screen_.setShown("barBossBeneath", layer > 1);
    screen_.setShown("bossLayers", layer > 1);
    // Nothing lies beneath the last layer; pictureOf(0) would name a picture x0, outside the range
    // of 1 to 5.
    if (layer == 1) return;
    screen_.part<Progress>("barBossBeneath").setPicture(pictureOf(layer - 1));
    screen_.setDigits("lbBossLayers", layer);
}

void CombatBossBar::onSkillDetailDown() {
    // The button can be held when no boss is set, and there is no skill to show then.
    if (!bossHero_) return;
    const qyHeroSkillRecord& skill = g_HeroSkillTable.getOrEmpty(ultimateOf(*bossHero_));
    screen_.setShown("bossSkillDetail", true);
    screen_.setPicture("bossSkillDetail.spriteIcon", qyIconHelper::getSkillIconPath(ultimateOf(*bossHero_)));
    screen_.setText("lbBossSkillName", skill.name.text);
    screen_.setText("lbBossSkillDesc", skill.descBase.text);
}
