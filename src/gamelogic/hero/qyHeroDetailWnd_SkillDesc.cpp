/*
 * Draws one skill row and raises its skill by a tap or a hold. skillLevel_ is the level the hero
 * has and currLevel_ the one the press has reached; a hold moves currLevel_ up step by step, and
 * the release sends it as the target level. The tab is told the points for the whole climb, so
 * that it can preview them. New data ends a press without sending, because refresh calls endPress
 * first.
 */
#include "gamelogic/hero/qyHeroDetailWnd_SkillDesc.h"

#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyPopTip.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

// Chosen by the skill's index, which counts from 1; the last two share a text. An index outside 1
// to 5 makes at() throw.
constexpr std::array kKinds = {11134, 11135, 11136, 11137, 11137};
constexpr int kCanOpen = 11437, kNeedsQuality = 10667, kNeedsQualityPlus = 10668;
constexpr int kNeedsLevel = 10669, kTooFewPoints = 10196, kAboveHero = 10197;
constexpr double kHoldDelay = 0.5;

std::string qualityNeeded(int quality) {
    // A quality number splits into a colour and a plus; with a plus of 0 the text without one is
    // taken.
    const auto [colour, plus] = g_HeroQualityTable.exchangeHeroQuality(quality);
    return formatText(plus ? kNeedsQualityPlus : kNeedsQuality, qyColor::getItemColorDesc(colour), plus);
}

/// What keeps a skill from rising, points aside; "" for nothing.
std::string obstacle(const OwnedHero& hero, const qyHeroSkillRecord& skill, int index, int level) {
    const int quality = g_HeroTable.getHeroSkillLockLevel(hero.id(), index);
    // For a skill at level 0 the hero's quality alone decides, not its level.
    if (level == 0) return hero.base.Quality < quality ? qualityNeeded(quality) : "";
    if (g_HeroSkillUpgradeTable.isHighest(skill.upgradeId, level)) return getStringTable(texts::HighestLevel);
    if (level < hero.base.Level) return "";
    // Reached when the skill has caught up with the hero: a skill at level 20 of a hero at 20
    // needs hero level 21.
    return formatText(level >= MAX_ROLE_LEVEL ? texts::HighestLevel : kNeedsLevel, hero.base.Level + 1);
}

}  // namespace

void showSkillHead(Parts& parts, const qyHeroSkillRecord& skill, int index) {
    parts.setPicture("skillIcon", qyIconHelper::getSkillIconPath(skill.id));
    parts.setText("lbName", skill.name.text);
    parts.setText("lbZiDong", getStringTable(kKinds.at(static_cast<std::size_t>(index - 1))));
}

int skillBooksHeld() { return g_Self->kBagItemHandler->getItemCountByTemplateId(kSkillBook); }

qyHeroDetailWnd_SkillDesc::qyHeroDetailWnd_SkillDesc(Node& row, int index, Tab tab)
    : Parts(row), index_(index), tab_(std::move(tab)) {
    // The record is there at a tap, since refresh hides the row while skillRecord_ is null.
    onTap("btnTouch", [this] { tab_.showTips(skillLevel_, *skillRecord_); });
    auto& plus = part<Control>("btnAddUp");
    plus.on(ControlEvent::Down, [this] { onTouchDown(); });
    // Both releases send while isPressed_ is still set, so End, which clears it, has to come after
    // them.
    plus.on(ControlEvent::ReleaseInside, [this] { onUpgrade(); });
    plus.on(ControlEvent::ReleaseOutside, [this] { onUpgrade(); });
    plus.on(ControlEvent::End, [this] { endPress(); });
}

void qyHeroDetailWnd_SkillDesc::refresh(const OwnedHero& hero) {
    endPress();
    templateId_ = hero.id();
    const auto skill = std::ranges::find(hero.entry.SkillList, index_, &HeroEntry::Skill::Index);
    // Null covers both a hero without a skill at this index and an id without a record. The return
    // below also keeps the end iterator from being read.
    skillRecord_ = skill == hero.entry.SkillList.end() ? nullptr : g_HeroSkillTable.getRecord(skill->SkillId);
    root().setVisible(skillRecord_ != nullptr);
    if (!skillRecord_) return;

    currLevel_ = skillLevel_ = skill->Level;
    showSkillHead(*this, *skillRecord_, index_);
    showLevel();
    showState(hero);
}

void qyHeroDetailWnd_SkillDesc::showState(const OwnedHero& hero) {
    const bool isActive = skillLevel_ > 0;
    const std::string needed = obstacle(hero, *skillRecord_, index_, skillLevel_);
    for (const auto* name : {"spriteBg", "skillIcon"}) part(name).setGrey(!isActive);
    setShown("spriteLevel", isActive);
    setShown("spriteUnActive", !isActive);
    // Matters for a skill at level 0: it either can be opened now or is locked, with the reason in
    // lbNeedLevel.
    setText("spriteUnActive", getStringTable(needed.empty() ? kCanOpen : texts::Locked));
    part("spriteUnActive").setColor(needed.empty() ? FONT_COLOR_GREEN : styleColor("dim"));
    setText("lbNeedLevel", needed);
    setShown("raise", needed.empty());
    if (needed.empty() && index_ == 1 && g_PopTip)
        g_PopTip->show(EPopTip::HeroSkill_Up, part("raise"), {53, 100}, -1);
}

void qyHeroDetailWnd_SkillDesc::showLevel() {
    setDigits("lbLevel", currLevel_);
    setNumber("lbSkillNum",
              g_HeroSkillUpgradeTable.getHeroSkillLevelUpNeed(skillRecord_->upgradeId, currLevel_));
}

// Judges the climb from skillLevel_ to the given level as a whole, so a hold from 7 that tries 10
// is measured by the points for all three levels. The hero's own level may be reached but not
// passed, and books may cover missing points. Tells the reason in a bubble, except when the hero
// is gone.
bool qyHeroDetailWnd_SkillDesc::canReachOrTell(int level) const {
    const auto hero = findOwnedHero(templateId_);
    if (!hero) return false;
    const int points =
        g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(skillRecord_->upgradeId, skillLevel_, level);
    // If the level before is the highest, there is no such level to climb to.
    if (g_HeroSkillUpgradeTable.isHighest(skillRecord_->upgradeId, level - 1)) {
        g_Bubble.bubbleInfo(texts::HighestLevel);
        return false;
    }
    const bool isTooHigh = level > hero->base.Level;
    if (!isTooHigh && skillBooksFor(points - hero->entry.HeroSubInfo.SkillPoint) <= skillBooksHeld())
        return true;
    g_Bubble.bubbleInfo(isTooHigh ? kAboveHero : kTooFewPoints);
    return false;
}

void qyHeroDetailWnd_SkillDesc::onTouchDown() {
    using namespace engine;
    endPress();
    // Forgets how far an earlier press had come.
    currLevel_ = skillLevel_;
    isPressed_ = canReachOrTell(skillLevel_ + 1);
    if (!isPressed_) return;
    // A beat lasts 0.2 seconds and raises one level; the first follows after the hold delay, so a
    // short tap takes no step.
    auto beat = sequence(scaleTo(0.05, 1.1F), scaleTo(0.05, 1), call([this] { takeStep(); }), wait(0.1));
    part("btnAddUp").run(sequence(wait(kHoldDelay), forever(std::move(beat))));
}

void qyHeroDetailWnd_SkillDesc::takeStep() {
    // The press ends by itself here, and what was reached before is sent.
    if (!canReachOrTell(currLevel_ + 1)) return letGo();
    ++currLevel_;
    showLevel();
    tab_.previewSpending(
        g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(skillRecord_->upgradeId, skillLevel_, currLevel_));
}

void qyHeroDetailWnd_SkillDesc::onUpgrade() {
    // A tap has not moved currLevel_, so the next level is sent: at level 7 a tap sends 8, a hold
    // of three steps sends 10.
    if (isPressed_ && root().isRunning())
        ask::WS_Hero_UpgradeSkill_Req(templateId_, index_, std::max(currLevel_, skillLevel_ + 1));
}

void qyHeroDetailWnd_SkillDesc::letGo() {
    // Sent first, because endPress clears the flag that onUpgrade tests. Lifting the finger
    // afterwards sends nothing more.
    onUpgrade();
    endPress();
}

void qyHeroDetailWnd_SkillDesc::endPress() {
    isPressed_ = false;
    part("btnAddUp").stopActions();
    // Stopping may fall in the middle of a beat, with the button still enlarged.
    part("btnAddUp").setScale(1);
}
