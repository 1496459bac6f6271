/*
 * Leads a battle from the server's answer to the way back. start builds combatData and then
 * watched_, which holds the running battle, and opens the screen. update plays it frame by frame;
 * when it is finished, enterFinish saves the result and creates the report, and talkOver either
 * begins that report or quits. finish takes down the windows, the report and the battle, but
 * leaves combatData for the result windows. The getters answer with null or an empty list when no
 * battle is on.
 */
#include "gamelogic/combat/qyCombatSystem.h"

#include "base/util/BattleSign.h"
#include "battle/ECombatType.h"
#include "battle/qyCombatTest.h"
#include "engine/Stage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/CombatReport.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/WatchedBattle.h"
#include "gamelogic/combat/combatTalk.h"
#include "gamelogic/combat/optionsFor.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/result/returnToOwnScreen.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/Messages.h"

std::unique_ptr<qyCombatSystem> g_CombatSystem;

namespace {

constexpr int kTextBadRecord = 10043;
constexpr int kTextTooWeakToSkip = 11712;
constexpr double kFastResultPace = 4.5;
/// A longer frame was a hitch or time in the background, and the player would miss what happens in it.
constexpr double kLongestFrame = 0.25;

/// Asks no server and reports to none.
const CombatKind kLocalTest{.type = COMBAT_TYPE_LOCALTEST};
const CombatKinds known = {&kLocalTest};

bool isSignedRecord(const Value& record) {
    // Both sides must have a formation, and the record's Sign must match the one computed from it.
    return !record["SelfFormation"].items().empty() && !record["EnemyFormation"].items().empty() &&
           record["Sign"].text() == qyUtil::fightReqAckSign(record);
}

}  // namespace

qyCombatSystem::qyCombatSystem() = default;

qyCombatSystem::~qyCombatSystem() { finish(); }

// ----------------------------------------------------------------------------------- starting and leaving

bool qyCombatSystem::accepts(const Value& ready) const {
    // A second battle is turned down silently; only a bad record is told to the player.
    if (isFighting()) return false;
    if (isSignedRecord(ready["BattleInfo"])) return true;
    g_Bubble.bubbleInfo(kTextBadRecord);
    return false;
}

bool startsFight(MessageId request) {
    const auto isOf = [=](const auto* kind) { return (*kind)->startRequest == request; };
    // None is shut out first, so a kind without a start request can't match it.
    return request != MessageId::None && std::ranges::any_of(CombatKinds::all(), isOf);
}

void qyCombatSystem::startCombatTest(const Value& ready) { start(kLocalTest, ready); }

void qyCombatSystem::playCombatTest() {
    constexpr int kTestScene = 22;
    combatSceneId = kTestScene;
    combatTalkId = 0;
    startCombatTest(Value::record({{"BattleInfo", toValue(qyCombatTest::createRecord())}}));
}

void qyCombatSystem::start(const CombatKind& kind, const Value& ready) {
    // The old battle goes first: finish still reads the old combatData, which is replaced below.
    finish();
    // Stays on until finish switches it off, so each start needs its finish.
    if (g_Self) g_Self->kDataChange->waitForBattle(true);
    combatType = kind.type;
    if (kind.scene != COMBAT_SCENE_AS_CHOSEN) combatSceneId = kind.scene;
    combatData = std::make_unique<qyCombatData>(kind, ready);
    combatResult = {};
    isSkiped = false;

    // Built on the new combatData and before the screen opens, since the screen reaches the battle
    // through watched_.
    watched_ = std::make_unique<WatchedBattle>(combatSceneId, *combatData, optionsFor(*combatData));
    showCombat();
    createEmbattleWnd.hide();
    g_MessageBox.hide();  // what was asked before would be answered over the battle
    // After the screen, which has put in the player's own choice.
    setAutoCombat(autoCombat_ || kind.ultimates == CombatKind::Auto);
}

void qyCombatSystem::finish() {
    // Makes a repeated call harmless, as start, quit and the destructor all come through here.
    if (!isFighting()) return;
    // The windows go while the battle still exists, because hiding some of them resumes it.
    hideAll(showCombatPause, showCombatFocus, showBulletScreen, showShowNewBossWnd, showCombatTalk,
            showCombat);
    setNormalSpeed();
    report_.reset();
    watched_.reset();
    if (g_Self) g_Self->kDataChange->waitForBattle(false);
    // The exchange clears the mark, so the change is told once. Without a main scene the mark
    // isn't touched.
    if (g_MainScene && std::exchange(combatData->changedFightValue, false)) showFightPowerUpWnd();
}

void qyCombatSystem::quit() {
    finish();
    // Leaving the line-up is the way back when no screen of its own takes the player in.
    if (!returnToOwnScreen()) leaveEmbattle();
}

// ------------------------------------------------------------------------------------- while it is fought

Battle* qyCombatSystem::battle() const { return watched_ ? &watched_->battle : nullptr; }

CombatShow* qyCombatSystem::show() const { return watched_.get(); }

qyCombatWnd* qyCombatSystem::screen() const {
    return watched_ ? static_cast<qyCombatWnd*>(showCombat.wnd()) : nullptr;
}

const HeroList& qyCombatSystem::getHeros(ForceType side) const {
    // A static list, because the caller gets a reference that must outlast this call.
    static const HeroList nobody{};
    return watched_ ? battle()->getHeros(side) : nobody;
}

const qyHero* qyCombatSystem::getBossHero() const { return watched_ ? battle()->getBossHero() : nullptr; }

const qyCombatLegend* qyCombatSystem::getLegend() const {
    if (!watched_) return nullptr;
    const auto isPlayer = [](const std::vector<BattleInfo::Player>& side) {
        return !side.empty() && side.front().PlayerId == g_Self->getPlayerId();
    };
    const BattleInfo& record = battle()->record;
    // The right side is taken only if the player leads it and doesn't lead the left. Someone who
    // leads neither gets the left side's legend.
    const bool standsRight = !isPlayer(record.SelfBaseInfo) && isPlayer(record.EnemyBaseInfo);
    return &battle()->getCombatPlayer(standsRight ? ForceType::Right : ForceType::Left).legend;
}

void qyCombatSystem::update(double seconds) {
    if (!isFighting() || isPaused()) return;
    // After a hitch of 2 seconds the battle moves on by 0.25 and so falls behind the clock instead
    // of jumping.
    seconds = std::min(seconds, kLongestFrame);
    watched_->play(seconds);
    if (!battle()->isFinished()) return;
    // The first frame after the end creates the report, and later frames drive it. A pause holds
    // the report too, through the return above.
    report_ ? report_->update(seconds) : enterFinish();
}

void qyCombatSystem::enterFinish() {
    // Copied out of the battle, which finish destroys while the result is still wanted.
    combatResult = battle()->result;
    isSkiped = battle()->isSkiped;
    combatData->forgotUltimates = battle()->takesTaps() && !autoCombat_ && watched_->hasForgottenUltimates();
    // Must exist before the closing talk, since talkOver does nothing without a report.
    report_ = std::make_unique<CombatReport>(*this);
    setNormalSpeed();
    finishCombatTalk();
}

void qyCombatSystem::talkOver() {
    if (!report_) return;
    // A battle that asks the server for no result has nothing to wait for and is left at once.
    if (combatData->kind.resultRequest == MessageId::None) return quit();
    report_->begin();
}

void qyCombatSystem::resultCame() {
    // An answer that comes after the battle was left finds no report and is dropped.
    if (report_) report_->answered();
}

void qyCombatSystem::onEnterBackground() {
    if (!isFighting() || battle()->state.getCurrStateId() != CombatState_Fight) return;
    screen()->tips.close();  // the back key would close only them
    screen()->onBackspace();
}

// ----------------------------------------------------------------------------------------------- switches

void qyCombatSystem::setSpeed(double factor) {
    speed_ = factor;
    // Choosing a speed ends the fast pace, and this call also applies the new factor.
    setFastResulting(false);
}

void qyCombatSystem::setFastResulting(bool fast) {
    // The rules are told only when the mode turns: combos go off for the fast pace and on again
    // after it.
    if (watched_ && fast != isFastResulting_) battle()->order(BattleOrder::Kind::Combos, !fast);
    isFastResulting_ = fast;
    applyPace();
}

void qyCombatSystem::applyPace() {
    const double pace = isFastResulting_ ? kFastResultPace : speed_;
    // The battle keeps its pace through a pause, so it goes on as fast as before.
    if (watched_) watched_->pump.speed = pace;
    // Windows over a paused battle move as they always do.
    engine::Stage::instance().setTimeScale(isPaused() ? 1 : pace);
}

void qyCombatSystem::setAutoCombat(bool automatic) {
    // Kept even when no battle is on; the order goes out only to a running one.
    autoCombat_ = automatic;
    if (watched_) battle()->order(BattleOrder::Kind::AutoCombat, automatic);
}

bool qyCombatSystem::isPaused() const { return watched_ && watched_->isStopped(); }

void qyCombatSystem::setPaused(bool paused) {
    if (!watched_) return;
    watched_->setStopped(paused);
    // Comes after the stop, because applyPace asks isPaused to choose the stage's time scale.
    applyPace();
}

void qyCombatSystem::skip() {
    if (!watched_ || battle()->state.getCurrStateId() != CombatState_Fight) return;
    // Only a side that is weaker in total fight value is refused; equal sides may skip.
    if (battle()->leftPlayer.getTotalFightValue() < battle()->rightPlayer.getTotalFightValue())
        return g_Bubble.bubbleInfo(kTextTooWeakToSkip);
    battle()->order(BattleOrder::Kind::Skip);
}
