#include "gamelogic/guide/GuidePath.h"

#include "engine/Stage.h"
#include "gamebase/window/FrameClock.h"
#include "gamebase/window/messagePlace.h"
#include "gamebase/window/passOverSecondTap.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/city/Openers.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/guide/Openers.h"
#include "gamelogic/guide/qyGuideWnd.h"
#include "gamelogic/result/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"

namespace {

/// For a window to open and an answer to come.
constexpr double kMoment = 0.3, kPatience = 0.8;
/// Whoever had to be led back more often than this without a battle or a new lesson gets nowhere.
constexpr int kMostDetours = 10;
constexpr int kMostDefeats = 2, kMostTapsInVain = 2;

/// Gains, successes and fight values show for a while over whatever the player does.
bool fliesBy(const qyBaseWnd* wnd) {
    constexpr const WndEntry* kNews[] = {&showAwardWnd, &showEffectUIPlayWnd, &showFightPowerUpWnd};
    return std::ranges::any_of(kNews, [wnd](const WndEntry* news) { return news->wnd() == wnd; });
}

/// The windows that stay, the uppermost first.
auto standingWindows() {
    return visibleWindows() | std::views::reverse | std::views::filter(std::not_fn(fliesBy));
}

/// Null for the bare city.
qyBaseWnd* uppermost() {
    for (qyBaseWnd* wnd : standingWindows())
        if (wnd != showGuideWnd.wnd()) return wnd;
    return nullptr;
}

qyGuideWnd& finger() {
    auto windows = standingWindows();
    if (windows.empty() || windows.front() != showGuideWnd.wnd()) {
        showGuideWnd.hide();  // it comes to lie above what has opened since
        showGuideWnd();
    }
    return *g_MainScene->wnd<qyGuideWnd>();
}

Node* findControl(const GuideRow& row) {
    if (row.find) return row.find();
    Node* control = row.wnd->wnd()->root().find(row.control);
    return control && control->isVisibleInTree() ? control : nullptr;
}

/// Something that takes all touches has opened over the fairy's words.
bool isTalkCovered() {
    const auto& windows = visibleWindows();
    const auto talk = std::ranges::find(windows, showGuideTalkWnd.wnd());
    return talk != windows.end() && std::any_of(talk + 1, windows.end(), [](const qyBaseWnd* above) {
               return above != showGuideWnd.wnd() && above->isTouchBarrier();
           });
}

bool leadsIntoBattle(const GuideLesson& lesson) {
    return std::ranges::count(lesson.rows, "btnAttack", &GuideRow::control) > 0;
}

/// A pop-up makes way for the fairy, who would hide what it says.
void talkAt(const GuideRow& row) {
    qyBaseWnd* talk = showGuideTalkWnd(row.talk);
    qyBaseWnd* wnd = row.wnd->wnd();
    const bool isPopUp = wnd && wnd != showMain.wnd() && !row.wnd->is(WndEntry::Covers);
    if (isPopUp) wnd->giveWayTo(talk);
}

/// A touch of the control itself, while the finger's window looks away.
void touch(const Node& control) {
    const Size size = control.contentSize();
    Node& above = finger();
    above.setVisible(false);
    letNextTapCount();  // the finger's window may just have come up anew
    engine::Stage::instance().tap(control.toWorld({size.width / 2, size.height / 2}));
    above.setVisible(true);
}

}  // namespace

GuidePath::GuidePath(std::vector<GuideLesson> lessons, std::optional<GuideStepId> next)
    : lessons_(std::move(lessons)), next_(next) {}

void GuidePath::start() {
    ended_.clear();
    restsFromBattles_ = false;
    takeUp(nullptr);
}

void GuidePath::update(double seconds) {
    // Whoever tapped elsewhere just before is led back, and hears them then.
    if (isTalkCovered()) {
        showGuideTalkWnd.hide();
        introduced_ = std::min(introduced_, row_);
    }
    if (showGuideTalkWnd.isShown() || engine::Stage::instance().touchesLocked()) return;
    if (const auto act = std::exchange(tapped_, {})) act();
    if (guildOver) return;
    if (row_ == 0 || (lesson_->isRepeated && !lesson_->isDue())) {
        // What is due next hangs on the answer.
        if (ended_.size() < lessons_.size() && g_WsMsgHandler->circle.isShown()) return;
        takeUp(findDue());
    }
    if (!lesson_) return finish();
    if (!showRow()) lookAround(seconds);
}

void GuidePath::finish() {
    guildOver = true;
    if (next_ && !restsFromBattles_) g_Guide.execGuide(*next_);
}

// --- lessons ----------------------------------------------------------------------------------------------

bool GuidePath::isDue() const { return findDue() != nullptr; }

const GuideLesson* GuidePath::findDue() const {
    const auto due = std::ranges::find_if(lessons_, [this](const GuideLesson& lesson) {
        const bool isOver = ended_.contains(&lesson) || (restsFromBattles_ && leadsIntoBattle(lesson));
        return !isOver && lesson.isDue();
    });
    return due == lessons_.end() ? nullptr : &*due;
}

void GuidePath::takeUp(const GuideLesson* lesson) {
    if (lesson && lesson == lesson_) return;
    lesson_ = lesson;
    row_ = introduced_ = 0;
    astray_ = {};
    defeats_ = 0;
    // Often the last lesson has ended on the way of this one.
    if (lesson_) row_ = rowInSight().value_or(0);
}

void GuidePath::endLesson() {
    if (!lesson_->isRepeated) ended_.insert(lesson_);
    row_ = 0;
    astray_.seconds = 0;
}

/// Nobody is led into the same refusal or defeat again and again.
void GuidePath::giveUpLesson() {
    if (leadsIntoBattle(*lesson_))
        restsFromBattles_ = true;
    else
        ended_.insert(lesson_);
    endLesson();
}

// --- rows -------------------------------------------------------------------------------------------------

/// As soon as touches reach it again; it goes on settling for a while.
bool GuidePath::isThere(const qyBaseWnd* wnd) {
    constexpr double kLongestWayOut = 0.5;
    if (!wnd || wnd == showMain.wnd()) return WndScene::isWndVisible(wnd);
    const bool leaves = wnd->isFading() && g_FrameClock.time - wnd->lastHideTime() < kLongestWayOut;
    return wnd->isShow() && wnd->isVisible() && !leaves;
}

bool GuidePath::isAtRow(const GuideRow& row) const {
    const qyBaseWnd* wnd = row.wnd->wnd();
    return isThere(wnd) && uppermost() == (wnd == showMain.wnd() ? nullptr : wnd) &&
           (!row.isWanted || row.isWanted());
}

bool GuidePath::showRow() {
    const GuideRow& row = lesson_->rows[row_];
    Node* control = isAtRow(row) ? findControl(row) : nullptr;
    if (!control) return false;
    astray_.seconds = 0;
    if (!astray_.tappedRow || *astray_.tappedRow < row_) {
        astray_.tappedRow.reset();
        astray_.tapsInVain = 0;
    }
    if (introduced_ <= row_) {
        introduced_ = row_ + 1;
        if (row.arrive) row.arrive();
        if (row.talk) talkAt(row);
        if (row.arrive || row.talk) return true;
    }
    point(*control, [this, &row, held = control->weak()] {
        if (const auto node = held.lock()) pass(row, *node);
    });
    return true;
}

void GuidePath::pass(const GuideRow& row, const Node& control) {
    finger().setFingerPosition(nullptr);
    astray_.tappedRow = row_++;
    row.act ? row.act() : touch(control);
    if (row.milestone) ask::WS_Common_ProcessTracking_Req(*row.milestone);
    if (row_ >= lesson_->rows.size()) {
        restsFromBattles_ = false;  // who has grown may try again
        return endLesson();
    }
    // Until it points again, its window keeps the player from what has just opened.
    if (lesson_->rows[row_].wnd->isShown()) finger();
}

void GuidePath::point(Node& control, std::function<void()> onTap) {
    qyGuideWnd& wnd = finger();
    const qyBaseWnd* target = uppermost();
    if (target && !wnd.pointsAt(control)) engine::arrange(target->root());  // it may not have been drawn yet
    wnd.setFingerPosition(control.shared_from_this());
    wnd.setTouchFunction([this, onTap = std::move(onTap)] { tapped_ = onTap; });
}

// --- off the way ------------------------------------------------------------------------------------------

void GuidePath::lookAround(double seconds) {
    const bool isInBattle = showCombat.isShown() && !showBalanceWin.isShown() && !showBalanceLose.isShown() &&
                            !isAtRow(lesson_->rows[row_]);
    if (isInBattle) {
        astray_ = {};
        isDefeated_ = false;
    }
    if (!g_WsMsgHandler->isSignedIn()) astray_.detours = 0;  // time without a line isn't the player's fault
    const bool isDefeat = showBalanceLose.isShown() && !std::exchange(isDefeated_, true);
    if (isDefeat && ++defeats_ == kMostDefeats) return giveUpLesson();
    const bool isWaiting = isInBattle || g_WsMsgHandler->circle.isShown();
    // A phone that holds its breath leaves nobody time to find their way.
    constexpr double kLongestFrame = 0.1;
    astray_.seconds = isWaiting ? 0 : astray_.seconds + std::min(seconds, kLongestFrame);
    if (hasLeftByThemselves()) {
        ++row_;
        astray_.seconds = 0;
        return;
    }
    const auto row = rowInSight();
    const bool isAhead = row && *row > row_;
    if (astray_.seconds < (isAhead ? kMoment : kPatience)) return;

    if (isRefused(row)) return giveUpLesson();
    if (row) {
        row_ = *row;
        astray_.seconds = 0;
        detour();
    } else if (isAtRow(lesson_->rows[row_])) {
        ended_.insert(lesson_);
        endLesson();
    } else {
        leadBack();
    }
}

/// The last tap has brought an offer of what lacks, or no more than words, and the same once more. Where
/// nothing is said, it may have got lost on the way.
bool GuidePath::isRefused(std::optional<std::size_t> seen) {
    // The battle may still begin by the last tap.
    if (g_WsMsgHandler->isUndecided(MSG_ID::WS_GameLevel_FightStart_Req)) astray_.tappedRow.reset();
    if (!astray_.tappedRow) return false;
    if (seen) return *seen <= *astray_.tappedRow && isToastShown() && ++astray_.tapsInVain == kMostTapsInVain;
    return uppermost() && !isAtRow(lesson_->rows[row_]);
}

void GuidePath::detour() {
    if (++astray_.detours <= kMostDetours) return;
    ended_.insert(lesson_);
    guildOver = true;
}

/// Nobody need be led out of a window twice.
bool GuidePath::hasLeftByThemselves() const {
    const auto& rows = lesson_->rows;
    return row_ > 0 && row_ + 1 < rows.size() && rows[row_].control == "btnClose" &&
           rows[row_ - 1].wnd == rows[row_].wnd && !isThere(rows[row_].wnd->wnd());
}

/// The first on the window that lies on top.
std::optional<std::size_t> GuidePath::rowInSight() const {
    const auto& rows = lesson_->rows;
    const auto seen =
        std::ranges::find_if(rows, [this](const GuideRow& row) { return isAtRow(row) && findControl(row); });
    return seen == rows.end() ? std::nullopt : std::optional<std::size_t>(seen - rows.begin());
}

void GuidePath::leadBack() {
    qyBaseWnd* wnd = uppermost();
    Control* way = nullptr;
    if (wnd && wnd == showBalanceWin.wnd()) {
        way = wnd->root().find<Control>("btnNext");
        const bool goesOn = leadsIntoBattle(*lesson_) && way->isVisibleInTree();
        if (!goesOn) way = wnd->root().find<Control>("btnReturn");
    } else if (wnd) {
        way = wnd->root().find<Control>("btnClose");
    } else {
        if (!WndScene::isWndVisible(showMain.wnd())) return;  // its panels are still on their way
        ended_.insert(lesson_);
        return endLesson();
    }
    const bool isOpen = way && way->isEnabled() && way->isVisibleInTree() && isThere(wnd);
    if (!isOpen) return showGuideWnd.hide();
    point(*way, [this, held = way->weak()] {
        astray_.seconds = 0;
        detour();
        finger().setFingerPosition(nullptr);
        if (const auto node = held.lock()) touch(*node);
    });
}

GuideStepMaker guidePath(GuideStepId id, std::function<std::vector<GuideLesson>()> lessons,
                         std::optional<GuideStepId> next) {
    return {id, [=] { return std::make_shared<GuidePath>(lessons(), next); }};
}
