/*
 * Draws one chapter in one difficulty and leads from there to its levels, awards, treasure and
 * neighbouring chapters. gotoForce and turnTo set levelType_ and forceId_, and showChapter redraws
 * everything from those two. Nothing else about the chapter is kept: stars and claimed boxes are
 * read from the handler on each drawing, and again when a chapter update arrives while the window
 * is shown. enterWay remembers where the player came from and decides what closing does.
 */
#include "gamelogic/campaign/qyWarForceWnd.h"

#include "base/text/texts.h"
#include "battle/qyCombatDefine.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/show/qyUIAnimation.h"
#include "gamelogic/campaign/CampaignLevel.h"
#include "gamelogic/campaign/MapMarks.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/campaign/chapterLock.h"
#include "gamelogic/common/scoreBox.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/common/ClaimState.h"

namespace {

const RegisterWnd<qyWarForceWnd> registered(showWarForce);

constexpr int kBoxes = 3;

enum Text { ChapterNumber = 18103, WinEarlierLevels = 18104 };

const qyLevelMode& progressIn(ELevelType levelType) { return g_Self->kWarPathHandler->levelMode(levelType); }

/// The levels zigzag across the field, and the last one stands at its far side.
Vec2 placeOf(std::size_t position, std::size_t levels, Size field) {
    // Each level stands in the middle of its own column: in a field 900 wide, three levels stand
    // at 150, 450 and 750.
    const float across = (static_cast<float>(position) + 0.5F) / static_cast<float>(levels);
    // Counting from the end keeps the last level at depth 1, whatever the number of levels. Three
    // levels give 1, 0, 1 and four give 0, 1, 0, 1; a single level stands at 0.4.
    const float depth = levels == 1 ? 0.4F : (levels - position) % 2 ? 1 : 0;
    return {field.width * across, field.height * depth};
}

bool hasFirstAward(ELevelType levelType, int forceId) {
    // Each difficulty has its own task type with the same number, which is what the cast relies
    // on.
    return hasTargetTaskRed(static_cast<ETargetTaskType>(levelType), 0, forceId);
}

}  // namespace

void qyWarForceWnd::build() {
    onTap("btnMap", [this] { showMap(); });
    onTap("btnPrev", [this] { turnTo(forceId_ - 1); });
    onTap("btnNext", [this] { turnTo(forceId_ + 1); });
    onTap("treaSureTag", [this] { showTreasureWnd(forceId_, levelType_); });
    onTap("btnFirstAward", [this] { showWarforceFirstAward(levelType_, forceId_); });
    // Boxes count from 0 here, to index the list of star counts, but their parts are named from 1.
    for (int box = 0; box < kBoxes; ++box)
        onTap(fmt::format("forceStarAward.{}", box + 1), [this, box] { openStarBox(box); });

    // The conditions read the members whenever they are asked, so the dots need no new setup when
    // the chapter changes.
    redDot("treaSureTag", [this] { return g_Self->kTreaSureHandler->hasRedPoint(forceId_); });
    redDot("btnFirstAward", [this] { return hasFirstAward(levelType_, forceId_); });
    // Whoever was led on has left some behind.
    redDot("btnPrev", [this] { return hasAwardsBetween(g_ForceTable.getMinForceId(), forceId_ - 1); });
    redDot("btnNext", [this] { return hasAwardsBetween(forceId_ + 1, g_ForceTable.getMaxForceId()); });
    onWhileShown(qyGameEvent::Event_Update_ForceDetail, [this] { showChapter(); });
}

void qyWarForceWnd::gotoForce(ELevelType levelType, int forceId, EForceEnterWay way) {
    // The difficulty is settled first because the fallback below looks up progress in it. Values
    // outside the range move to the nearest end, so an unset 0 becomes Normal.
    levelType_ = std::clamp(levelType, ELevelType::Normal, ELevelType::Nightmare);
    // An unknown chapter id leads to the chapter the player has reached in this difficulty.
    forceId_ = g_ForceTable.getRecord(forceId) ? forceId : progressIn(levelType_).curForceId;
    enterWay = way;
    showChapter();
}

void qyWarForceWnd::turnTo(int forceId) {
    // A locked chapter leaves forceId_ as it was, so the window stays on the chapter it shows.
    if (isChapterLockAndTip(levelType_, forceId)) return;
    forceId_ = forceId;
    showChapter();
}

// A player who came from the campaign map goes back to it; otherwise the window just closes.
void qyWarForceWnd::requestClose(CloseReason) { enterWay == EForceEnterWay::Map ? showMap() : hide(); }

bool qyWarForceWnd::hasAwardsBetween(int first, int last) const {
    // On the first chapter the range for the previous button ends before it begins, so the loop
    // does not run and the answer is false. The same holds for the next button on the last
    // chapter.
    for (int chapter = first; chapter <= last; ++chapter)
        if (progressIn(levelType_).hasAnyAward(chapter)) return true;
    return false;
}

void qyWarForceWnd::showMap() {
    hide();
    showWarPath(levelType_, false);
}

void qyWarForceWnd::showChapter() {
    const qyForceRecord& chapter = g_ForceTable.getOrEmpty(forceId_);
    setPicture("bg0", fmt::format("image/background/force_{}.jpg", chapter.bgId));
    setText("lbTitle", chapter.name.text);
    setText("lbChapter", formatText(ChapterNumber, difficultyName(levelType_), forceId_));
    setShown("btnPrev", forceId_ > g_ForceTable.getMinForceId());
    // The way on appears only after this chapter's boss has been beaten in the same difficulty.
    setShown("btnNext",
             forceId_ < g_ForceTable.getMaxForceId() && progressIn(levelType_).isBossLevelPass(forceId_));
    setShown("treaSureTag", g_Self->kTreaSureHandler->isOpen(forceId_));
    showLevels();
    showStarBoxes();
    arrange(root());
}

void qyWarForceWnd::showLevels() {
    auto levels = g_ForceSetTable.getForceLevelRecordList(forceId_);
    // A record's levelType is the hardest difficulty it appears in: a Normal level drops out on
    // Elite, while a Nightmare level stays in all three.
    std::erase_if(levels, [this](const qyForceSetRecord* level) { return level->levelType < levelType_; });
    Node& field = part("field");
    field.removeAllChildren();
    // Carries over whether the previous level was won; the first level has none before it and
    // starts open. Stars of 3, 1, 0, 0 give open, open, open, closed. A level that has stars of
    // its own is open whatever came before.
    bool isOpen = true;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const CampaignLevel level{levelType_, forceId_, levels[i]->id};
        const Vec2 foot = placeOf(i, levels.size(), field.contentSize());
        isOpen = isOpen || level.stars() > 0;
        if (i > 0) addTrail(field, placeOf(i - 1, levels.size(), field.contentSize()), foot, isOpen);
        addLevel(level, foot, isOpen);
        isOpen = level.stars() > 0;
    }
}

void qyWarForceWnd::addLevel(const CampaignLevel& level, Vec2 foot, bool isOpen) {
    const qyForceSetRecord& record = level.record();
    Parts place = addPlace(part("field"), layout()->buildTemplate(record.isGeneral() ? "general" : "outpost"),
                           fmt::format("level.{}", record.numberInChapter()), foot);
    place.setText("lbName", fmt::format("{}-{} {}", forceId_, record.numberInChapter(), record.name.text));
    place.part("sight").setGrey(!isOpen);
    place.setShown("spriteLock", !isOpen);
    place.setShown("next", isOpen && level.stars() == 0);
    if (record.isGeneral())
        showStars(place.part("stars"), level.stars());
    else
        place.setShown("spWon", level.stars() > 0);

    // An outpost that has fallen stands empty; generals can be fought for their stars and drops again.
    if (record.isGeneral() || level.stars() == 0) {
        auto* guard = addNew<qyUIAnimation>(place.part("guard"));
        guard->refreshHeroTemplateId(level.leader());
        guard->setAnimation(ANIMATION_SEQUENCE_IDLE, true, isOpen ? 1 : 0);
    }

    // The level is copied into the handler because the original is a local of the loop in
    // showLevels and is gone by the time of a tap.
    place.whole<Control>().onTap([level, isOpen] {
        if (!isOpen) return g_Bubble.bubbleInfo(WinEarlierLevels);
        showLevelDialog(level.levelType, level.forceId, level.levelId);
    });
}

void qyWarForceWnd::showStarBoxes() {
    const qyLevelMode& progress = progressIn(levelType_);
    const auto stars = progress.getForceStarCount(forceId_);
    setText("lbStars", fmt::format("{}/{}", stars.won, stars.most));
    // The lower bound of 1 avoids a division by zero in a chapter without stars to win.
    part<Progress>("barStars").setPercent(100.0 * stars.won / std::max(stars.most, 1));

    int number = 0;
    for (const int needed : g_ForceSetTable.getNeedStarCount(levelType_, forceId_)) {
        // Boxes follow the order of the star counts, so the layout needs a numbered part for each
        // count, and openStarBox finds the same count by its index.
        Parts box(part(fmt::format("forceStarAward.{}", ++number)));
        showGiftBox(box, fmt::format("image/common/giftbox{}", number), needed,
                    claimState(stars.won >= needed, progress.isGetForceAward(forceId_, needed)));
    }
}

void qyWarForceWnd::openStarBox(int box) {
    // The list must have an entry for each of the kBoxes boxes, as the index is not checked.
    const int needed = g_ForceSetTable.getNeedStarCount(levelType_, forceId_)[box];
    // Only a taken box is turned away. One that is not yet earned still opens the award window.
    if (progressIn(levelType_).isGetForceAward(forceId_, needed)) return g_Bubble.bubbleInfo(texts::Taken);
    showForceAward(levelType_, forceId_, needed);
}
