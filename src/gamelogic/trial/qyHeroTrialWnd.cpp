/*
 * Drives the trials window from two choices, curIndex_ for the trial and curSubIndex_ for the
 * degree, both counted from 1. refresh() settles them and redraws everything; a tap on a trial
 * redraws from refreshSelect() down, a tap on a degree only from refreshSubSelect(). Fights and
 * sweeps read the two fields when their button is tapped. The target panel stands apart:
 * updateFirstPanel() finds the record that onFirstAward() later claims.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/trial/Events.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/show/qyCombatScene.h"
#include "gamelogic/campaign/MapMarks.h"
#include "gamelogic/common/qyHeroAvatar.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/EmbattleModes.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/trial/Openers.h"
#include "protocol/task/Messages.h"
#include "protocol/trial/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/common/addAward.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/trial/TrialEnums.h"
#include "tables/trial/qyHeroTrialBaseTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/vip/qyVipTable.h"

namespace {

constexpr int kTrials = static_cast<int>(ETrialType::MaxCount);
constexpr int kDegrees = static_cast<int>(ETrialLevel::MaxCount);
/// From here on the strip shows the last degrees.
constexpr int kLaterDegrees = 3;

enum Text {
    SweepNeedsVip = 10217,
    Sweep = 10885,
    NeedsDegreeBefore = 10703,
    Target = 10705,
    FirstDegree = 10706
};

// The names follow one another in the string table: degree 1 is text 10706, degree 3 is 10706 + 3
// - 1 = 10708.
std::string degreeName(int degree) { return getStringTable(FirstDegree + degree - 1); }

/// The five trials of the day, each in six degrees of difficulty: what they give, and the ways to fight and
/// sweep them. Bringing all of them to the next degree earns an award of its own.
class qyHeroTrialWnd : public qyBaseWnd {
public:
    qyHeroTrialWnd()
        : qyBaseWnd("trial/trials"),
          player_(*addNew<qyHeroAvatar>(part("playerFigure"))),
          boss_(*addNew<qyHeroAvatar>(part("bossFigure"))) {
        player_.setMirrored(true);
    }

    void refresh(int trialType) {
        // A trialType of 0 or less means that the caller has no wish, and the first open trial is
        // taken.
        curIndex_ = trialType > 0 ? trialType : firstOpenTrial();
        // Chosen only on the first visit. Later refreshes, which events also set off, keep the
        // degree the player picked.
        if (curSubIndex_ == 0) curSubIndex_ = reachedDegree();
        player_.refreshAvatar(g_GameData.BaseInfo.AvatarId);
        for (int trial = 1; trial <= kTrials; ++trial) showTrial(trial);
        refreshSelect();
        updateFirstPanel();
        setShown("doubleDrop", isDoubled());
    }

private:
    void build() override {
        for (int trial = 1; trial <= kTrials; ++trial) {
            onTap(trialButton(trial), [this, trial] { onTrials(trial); });
            redDot(trialButton(trial), [trial] { return trials().hasChallengeNotify(trial); });
            RedDot::on(part(trialButton(trial))).takeTurns("trials");
        }
        // Both buttons start the same fight; refreshSubSelect() shows one or the other, depending
        // on the stars already won.
        for (const char* fight : {"btnFight", "btnFightAgain"})
            onTapUnless(part<Button>(fight), [this] { return whyNoFight(); }, [this] { onFight(); });
        // The VIP lock goes before the count of fights, so a player who lacks both is told about
        // the VIP level.
        onTapUnless(
            part<Button>("btnSweep"), [this] { return sweepLock().empty() ? whyNoFight() : sweepLock(); },
            [this] { ask::WS_Trial_SaoDang_Req(curIndex_, curSubIndex_); });
        onTap("btnTarget", [this] { onFirstAward(); });
        showEdgeArrows(list(), part("moreLeft"), part("moreRight"));

        // curIndex_ is above 0, so refresh() takes it as a wish and the player stays on the chosen
        // trial.
        on({qyGameEvent::Event_Update_TrialInfo, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
           [this] { refresh(curIndex_); });
        // Claiming the target changes nothing about the trials themselves, so only its panel is
        // redrawn.
        on(qyGameEvent::Event_TargetTask_Award, [this] { updateFirstPanel(); });
    }

    static bool isDoubled() {
        return g_Self->kGmActivityHandler->getGmActivityDoubleDrop(EActDoubleDropType::HeroTrial);
    }
    static qyHeroTrialHandler& trials() { return *g_Self->kHeroTrialHandler; }
    static std::string trialButton(int trial) { return fmt::format("trial.{}", trial); }

    // --- the trials -------------------------------------------------------------------------------------

    int firstOpenTrial() const {
        for (int trial = 1; trial <= kTrials; ++trial) {
            if (qyHeroTrialHandler::getOpenById(trial).open) return trial;
        }
        // With no trial open the choice stays as it was, which is 1 at the start.
        return curIndex_;
    }

    void showTrial(int trial) {
        const auto [isOpen, chapter] = qyHeroTrialHandler::getOpenById(trial);
        Parts button(part(trialButton(trial)));
        button.setText("lbName", g_HeroTrialBaseTable.getOrEmpty(trial).name.text);
        button.setText("lbCount", isOpen ? fightsLeft(trial) : formatText(texts::OpensAfterChapter, chapter));
        button.part("lbCount").setColor(styleColor(isOpen ? "white" : "gray"));
    }

    static std::string fightsLeft(int trial) {
        const auto [left, limit] = trials().getLeftTrialNumByType(trial);
        return fmt::format("{}{}/{}", getStringTable(texts::FightsLeftCaption), left, limit);
    }

    void markSelected(int trial) {
        auto& button = part<Button>(trialButton(trial));
        auto& name = *button.find<Label>("lbName");
        const bool isSelected = trial == curIndex_;
        button.setSelected(isSelected);
        name.setColor(styleColor(qyHeroTrialHandler::getOpenById(trial).open ? "white" : "gray"));
        if (isSelected) name.setGradient(Color{255, 248, 213}, Color{255, 192, 0});
    }

    void refreshSelect() {
        for (int trial = 1; trial <= kTrials; ++trial) markSelected(trial);
        const qyHeroTrialBaseRecord& record = g_HeroTrialBaseTable.getOrEmpty(curIndex_);
        setText("lbTrial", record.name.text);
        setText("lbDesc", record.desc.text);
        setText("lbLeft", fightsLeft(curIndex_));
        // The scene comes from the same line-up mode that the fight uses, so the picture matches
        // the place of the fight. For trials it depends on the type alone, which is why no level
        // is given.
        const Challenge challenge{.battleMode = EMBATTLE_TYPE_TRIAL, .trialType = trialType()};
        setPicture("field", qyCombatScene::backgroundOf(embattleMode(EMBATTLE_TYPE_TRIAL).scene(challenge)));
        boss_.refreshAvatar(g_HeroTrialBossTable.getBossId(degree().lastFormatId()));
        refreshSubSelect();
        // Degrees 1 and 2 leave the strip at its start, later ones move it to 3. A tap on a degree
        // does not come through here.
        list().scrollTo(curSubIndex_ >= kLaterDegrees ? kLaterDegrees : 0);
    }

    void onTrials(int trial) {
        const auto [isOpen, chapter] = qyHeroTrialHandler::getOpenById(trial);
        // A closed trial is turned away before anything is changed, so the former choice stays
        // selected.
        if (!isOpen) return g_Bubble.bubbleInfo(texts::OpensAfterChapter, chapter);
        // Must be set before reachedDegree(), which looks up the progress of curIndex_.
        curIndex_ = trial;
        curSubIndex_ = reachedDegree();
        refreshSelect();
    }

    // --- the degrees of the chosen one ------------------------------------------------------------------

    int reachedDegree() const { return std::max(trials().getTrialCurrDiff(curIndex_), 1); }

    ETrialType trialType() const { return static_cast<ETrialType>(curIndex_); }
    const qyHeroTrialDegreeRecord& degree() const {
        return g_HeroTrialDegreeTable.getOrEmpty(curIndex_, curSubIndex_);
    }

    /// What keeps the player from a degree; "" for nothing.
    std::string lockOf(int degree) const {
        const int level = g_HeroTrialDegreeTable.getOrEmpty(curIndex_, degree).openLevel;
        // The level is tested first, so a player short of both level and stars is told of the
        // level. Degree 1 has none before it and needs only the level; degree 3 also needs all the
        // stars of degree 2.
        if (g_Self->getLevel() < level) return formatText(texts::OpensAtPlayerLevel, level);
        if (degree > 1 && trials().getTrialStars(curIndex_, degree - 1) < kMostStars)
            return getStringTable(NeedsDegreeBefore);
        return {};
    }

    void refreshSubSelect() {
        list().set(kDegrees, [this](Row& row, int index) { showDegree(row, index + 1); });
        // The awards are shown twice over while the double drop runs, in step with the mark that
        // refresh() shows.
        showAwards(part("awards"), timesOver(degree().awardList, isDoubled() ? 2 : 1));
        const std::string lock = lockOf(curSubIndex_);
        // With all stars won, the degree offers another fight and the sweep; before that, only the
        // first fight. A locked degree offers none of the three and shows its reason in lbNeed
        // instead.
        const bool isMastered = trials().getTrialStars(curIndex_, curSubIndex_) >= kMostStars;
        setText("lbNeed", lock);
        setShown("lbNeed", !lock.empty());
        setShown("btnFight", lock.empty() && !isMastered);
        setShown("btnFightAgain", lock.empty() && isMastered);
        setShown("btnSweep", lock.empty() && isMastered);
        // A missing VIP right does not hide the button: its title gives the reason, and the
        // obstacle set in build() stands before the request.
        part<Button>("btnSweep").setTitle(sweepLock().empty() ? getStringTable(Sweep) : sweepLock());
        arrange(root());
    }

    void showDegree(Row& row, int degree) {
        const bool isSelected = degree == curSubIndex_;
        row.setPicture("spDegree", fmt::format("image/trial/degree_{}.png", degree));
        row.part("spDegree").setGrey(!lockOf(degree).empty());
        row.part("spDegree").setScale(isSelected ? 1 : 0.8F);
        row.setText("lbDegree", degreeName(degree));
        showStars(row.part("stars"), trials().getTrialStars(curIndex_, degree));
        row.setShown("frame", isSelected);
        // A locked degree can be chosen too. That is how the player sees its awards and what it
        // still needs.
        row.onTap([this, degree] {
            curSubIndex_ = degree;
            refreshSubSelect();
        });
    }

    // --- fights and sweeps ------------------------------------------------------------------------------

    std::string whyNoFight() const {
        return tellIf(trials().getLeftTrialNumByType(curIndex_).left <= 0, texts::NoTrialsLeft);
    }

    void onFight() {
        // An empty formation has nobody to send, so the player is led to the formation window
        // instead of the line-up.
        if (g_Self->kFormation->isEmpty()) {
            giveWayTo(showFormationWnd());
            return;
        }
        showEmbattleTrial(trialType(), curSubIndex_);
    }

    static std::string sweepLock() {
        const qyVipRecord* vip = g_VipTable.getRecord(g_Self->getVipLevel());
        // Only a record that denies the sweep makes a lock; a VIP level without a record gives ""
        // like one that allows it.
        return vip && !vip->heroTrialSweepbOpen
                   ? formatText(SweepNeedsVip, g_VipTable.minheroTrialSweepOpenlv)
                   : "";
    }

    // --- the award for bringing all trials to the next degree -------------------------------------------

    void updateFirstPanel() {
        const auto targets = g_TargetTaskTable.having(&qyTargetTaskRecord::type, ETargetTaskType::HeroTrial);
        const auto taken =
            std::ranges::count_if(targets, [](const auto* target) { return isTargetTaskTaken(*target); });
        // Relies on the targets being taken in the order of their degrees: with 2 taken, the next
        // is the one whose param2 is 3. Once all six are taken this gives 7, and the panel is
        // hidden.
        const int next = static_cast<int>(taken) + 1;
        setShown("target", next <= kDegrees);
        const auto target =
            std::ranges::find(targets, next, [](const auto* target) { return target->param2; });
        // Set before the return below, so that onFirstAward() does not work with the target of an
        // earlier state.
        targetRecord_ = target == targets.end() ? nullptr : *target;
        if (next > kDegrees) return;
        setText("lbTarget", formatText(Target, degreeName(next)));
        // If the table has no target for this degree, the caption still names it, but the awards
        // are empty and canGetAward() says no.
        showAwards(part("targetAwards"), targetRecord_ ? targetRecord_->award : std::vector<Award>());
        setClaim("btnTarget", claimState(canGetAward(), false));
        arrange(root());
    }

    bool canGetAward() const { return targetRecord_ && isTargetTaskReached(*targetRecord_); }

    void onFirstAward() const {
        if (!targetRecord_) return;
        // Asked again at the tap, so a target not yet reached brings a message and no request.
        if (!canGetAward()) return g_Bubble.bubbleInfo(texts::TargetNotReached);
        ask::WS_TargetTask_Award_Req(targetRecord_->id);
    }

    // Stays at 1 or more, as refresh() would read 0 as no wish.
    int curIndex_ = 1;
    /// 0 before the first visit.
    int curSubIndex_ = 0;
    // The target to claim next, held by pointer and not owned; null if none matches.
    const qyTargetTaskRecord* targetRecord_ = nullptr;
    qyHeroAvatar& player_;
    qyHeroAvatar& boss_;
};

const RegisterWnd<qyHeroTrialWnd> registered(showHeroTrialWnd);

}  // namespace
