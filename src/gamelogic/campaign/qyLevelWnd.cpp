/*
 * Shows one campaign level and turns the player's taps into fights, sweeps or resets. refresh
 * stores the level, fills in the enemy and the gains, then lets updateSweep decide which buttons
 * are visible. That visibility doubles as state: canAttack reads it back, so updateSweep has to
 * run before a countdown starts. An automatic run travels through the shared bAutoNext flag, which
 * attack writes and the next refresh takes and clears. onSecond counts down to the next attack,
 * and tapping attack or sweep, or hiding the window, stops the count.
 */
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/show/qyCombatPreLoad.h"
#include "gamelogic/campaign/CampaignLevel.h"
#include "gamelogic/campaign/MapMarks.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/common/addAward.h"
#include "tables/common/qyIconHelper.h"
#include "tables/vip/qyVipTable.h"

namespace {

constexpr int kAutoNextSeconds = 5;
// Batch size where fights are not limited; a limited level sweeps whatever fights it has left
// instead.
constexpr int kSweepsOfNormalBatch = 10;
/// Its boss level opens sweeping.
constexpr int kSweepChapter = 2;

enum Text {
    FightsLeft = 10878,
    BatchNeedsVip = 10879,
    BatchNeedsChapter = 10880,
    SweepNeedsEither = 10881,
    BatchNeedsBoth = 10882,
    ResetsLeft = 10883,
    SweepTimes = 10884,
    SweepTenTimes = 11200,
    General = 11435,
    Commander = 11436,
};

/// A level before it is played: who waits there, what it gives and costs. From here the player attacks it,
/// sweeps it or buys more fights; in a run of won levels it attacks by itself.
class qyLevelWnd : public qyBaseWnd {
public:
    // The plain title is read here, before a countdown adds seconds to it, so countDownFrom can
    // always put it back.
    qyLevelWnd() : qyBaseWnd("campaign/level"), attackTitle_(part<Button>("btnAttack").title()) {}

    void refresh(ELevelType levelType, int forceId, int levelId, Value sweepTarget) {
        level_ = {levelType, forceId, levelId};
        sweepTarget_ = std::move(sweepTarget);
        showEnemy();
        showGains();
        updateSweep();
        preloadField();
        // Taking the flag clears it, so a level opened later by hand does not start counting from
        // an old run.
        const bool goesOn = std::exchange(g_Self->kHeroHandler->bAutoNext, false);
        countDownFrom(goesOn && canAttack() ? kAutoNextSeconds : 0);
    }

private:
    void build() override {
        onTap("btnAttack", [this] { attack(false); });
        onTapUnless(part<Button>("btnSweep"), [this] { return sweepLock_; }, [this] { sweep(1); });
        // Locks and batch size are asked for inside lambdas because they change with each
        // updateSweep; values taken here would still be those of an unfilled window.
        onTapUnless(
            part<Button>("btnBatchSweep"), [this] { return batchLock_; }, [this] { sweep(batchSize()); });
        onTapSend(part<Button>("btnReset"), [this] { return level_.reset(); });
        // A new day brings fights too.
        onWhileShown({qyGameEvent::Event_ResetEliteLevel_Ack, qyGameEvent::Event_Update_ForceDetail},
                     [this] { updateSweep(); });
    }

    // --- what it shows ----------------------------------------------------------------------------------

    void showEnemy() {
        const qyForceSetRecord& record = level_.record();
        setText("lbTitle", record.name.text);
        setText("lbDesc1", record.desc1.text);
        setText("lbDesc2", record.desc2.text);
        setPicture("spLeader", qyIconHelper::getHeroCardIconPath(level_.leader()));
        setText("lbLeader", g_HeroTable.getOrEmpty(level_.leader()).name.text);
        setShown("stars", record.isGeneral());  // those of other levels count for nothing
        showStars(part("stars"), level_.stars());

        const bool isCommander = record.numberInChapter() ==
                                 g_ForceSetTable.getNeedStarCount(level_.levelType, level_.forceId).back();
        setShown("tag", record.isGeneral());
        setText("lbTag", getStringTable(isCommander ? Commander : General));
        part("lbTag").setColor(styleColor(isCommander ? "red" : "gold"));
    }

    void showGains() {
        std::vector<Award> drops;
        for (const qyForceDrop& drop :
             g_ForceSetTable.getLevelAwardItems(level_.levelId, level_.levelType).drops)
            drops.push_back({drop.awardType, drop.awardId, drop.awardCount});
        // The cast works only while both enums give the same number to the same difficulty.
        const bool isDoubled = g_Self->kGmActivityHandler->getGmActivityDoubleDrop(
            static_cast<EActDoubleDropType>(level_.levelType));
        showAwards(part("awards"), timesOver(drops, isDoubled ? 2 : 1));
        setShown("doubleDrop", isDoubled);

        // Experience, gold and hero points come straight from the table for this difficulty; the
        // doubling above does not touch them.
        const qyForceSetMode& mode = level_.record().mode(level_.levelType);
        setText("lbRoleExp", fmt::format("+{}", mode.roleExp));
        setText("lbGold", fmt::format("+{}", mode.awardGold));
        setText("lbHeroSP", fmt::format("+{}", mode.heroSP));
        setNumber("lbTili", level_.getNeedTili());
    }

    void updateSweep() {
        // Only a general's level with a limit counts its fights. Once they are used up, the reset
        // button takes the place of the attack button, which also makes canAttack false.
        const bool isCounted = level_.isLimited() && level_.record().isGeneral();
        const bool isUsedUp = isCounted && level_.isUsedUp();
        const bool isMastered = level_.record().isGeneral() && level_.stars() == kMostStars;
        setShown("btnAttack", !isUsedUp);
        setShown("btnReset", isUsedUp);
        setShown("lbFights", isCounted);
        setText("lbFights", formatText(FightsLeft, level_.fightsLeft(), level_.mostFights()));
        // This tests whether a number of resets exists at all, not whether it is above zero, so a
        // known 0 is still shown. The value_or below covers the case with no number.
        setShown("lbResets", isUsedUp && isMastered && level_.resetsLeft());
        setText("lbResets", formatText(ResetsLeft, level_.resetsLeft().value_or(0)));
        offerSweeps(isMastered && !isUsedUp && level_.levelType != ELevelType::Nightmare);
        arrange(root());
    }

    /// The second chapter or a VIP level opens single sweeps; batches take both.
    void offerSweeps(bool offered) {
        const int neededVip = g_VipTable.minlevelSweepOpenlv;
        const bool hasVip = g_Self->getVipLevel() >= neededVip;
        const bool hasChapter = g_Self->kWarPathHandler->isBossLevelPass(ELevelType::Normal, kSweepChapter);
        setShown("btnSweep", offered);
        auto& batch = part<Button>("btnBatchSweep");
        batch.setVisible(offered);
        batch.setTitle(formatText(level_.isLimited() ? SweepTimes : SweepTenTimes, batchSize()));

        // An unlimited level names just what is missing: the VIP level if the chapter is won, the
        // chapter if the VIP level is reached, either of them if both are missing. If nothing is
        // missing the tip goes unused, since the locks below are then empty.
        const Text tip = level_.isLimited() ? BatchNeedsBoth
                         : hasChapter       ? BatchNeedsVip
                         : hasVip           ? BatchNeedsChapter
                                            : SweepNeedsEither;
        // An empty lock means open. batchLock_ must be set first because sweepLock_ copies it.
        // With the VIP level but not the chapter, batchLock_ holds a tip and sweepLock_ is empty,
        // so single sweeps work and batches do not.
        batchLock_ = hasChapter && hasVip ? "" : formatText(tip, neededVip);
        sweepLock_ = hasChapter || hasVip ? "" : batchLock_;
        setShown("lbTip", offered && !batchLock_.empty());
        setText("lbTip", batchLock_);
        setShown("batchPrice", offered && batchLock_.empty());
        // The price covers the whole batch: at 6 for one fight, 3 fights left cost 18, and an
        // unlimited level costs 60.
        part<CostSlot>("batchPrice").show({ECommonAwardType::Tili, 0, level_.getNeedTili() * batchSize()});
    }

    void preloadField() {
        // The window may be refreshed for another level while it still holds a preloader, so the
        // old one goes before the new one is added.
        if (preload_) preload_->remove();
        preload_ = addNew<qyCombatPreLoad>(root());
        preload_->addScene(g_ForceSetTable.getSceneId(level_.levelId));
    }

    // --- what the player does ---------------------------------------------------------------------------

    int batchSize() const { return level_.isLimited() ? level_.fightsLeft() : kSweepsOfNormalBatch; }

    /// Whoever taps chooses their line-up too.
    void attack(bool byItself) {
        // Stopped before the check, so a refused fight does not leave the count running towards
        // another try.
        countDownFrom(0);
        if (!level_.checkFight()) return;
        // A tap writes false here and so ends an automatic run; an attack by countdown writes true
        // and keeps it going into the next refresh.
        g_Self->kHeroHandler->bAutoNext = byItself;
        hide();
        showWarForce.hide();
        showEmbattleLevel(level_.levelType, level_.forceId, level_.levelId);
    }

    void sweep(int count) {
        countDownFrom(0);
        // The window stays open when the sweep is refused, so the player can choose something
        // else.
        if (level_.sweep(count, sweepTarget_)) hide();
    }

    // --- going on by itself -----------------------------------------------------------------------------

    void onHidden() override { countDownFrom(0); }

    void onSecond() override {
        // 0 means no count is running; without this return the count would drop below zero.
        if (autoNextCountdown_ == 0) return;
        countDownFrom(autoNextCountdown_ - 1);
        // From 5, the fifth call reaches 0 and attacks. The button is checked again because an
        // event may have replaced it with the reset button during the count.
        if (autoNextCountdown_ == 0 && canAttack()) attack(true);
    }

    /// 0 ends it.
    void countDownFrom(int seconds) {
        autoNextCountdown_ = seconds;
        part<Button>("btnAttack")
            .setTitle(seconds > 0 ? fmt::format("{}({})", attackTitle_, seconds) : attackTitle_);
    }

    bool canAttack() { return part("btnAttack").isVisible(); }

    const std::string attackTitle_;
    CampaignLevel level_;
    Value sweepTarget_;
    // Tips that explain why a sweep is refused; empty when it is allowed. offerSweeps rewrites
    // both.
    std::string sweepLock_, batchLock_;
    int autoNextCountdown_ = 0;
    qyCombatPreLoad* preload_ = nullptr;
};

const RegisterWnd<qyLevelWnd> registered(showLevelDialog);

}  // namespace
