/*
 * Shows one point of the war and leads from there into battles against players or a boss. Answers
 * are kept in the war handler and events make the window draw them, while the one-second tick
 * updates buttons and times, polls the server and decides when to leave. The answer to a fight
 * request first plays a charge on the field and then starts the battle. During the charge
 * isCharging_ holds back redraws, polls and the exits of the tick; hiding the window clears it.
 */
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyTimeLabel.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/trial/Events.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/barPercent.h"
#include "gamelogic/legionwar/EWarRuleTab.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/field/WarField.h"
#include "gamelogic/legionwar/ownWarInfo.h"
#include "gamelogic/legionwar/warPoint.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"

namespace {

enum Text { RedPlayers = 11664, BluePlayers = 11665, Attacks = 11666, NoAttacksLeft = 11669 };

constexpr int kAskedByBattlefield = 8;
/// The player's point is asked for again after so many seconds, and sooner after the player did it.
constexpr double kPollEvery = 10, kPollSooner = 5;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }

/// A button that rests after each use.
class RestingButton {
public:
    // Keeps the window by reference and both names as bare pointers, so the button has to be a
    // member of its window and the names string literals.
    RestingButton(Parts& window, const char* button, const char* label, double seconds)
        : window_(window), button_(button), label_(label), seconds_(seconds) {}

    // Compares the server's clock at each call; the countdown started in rest() only serves the
    // label and the final refresh.
    bool isResting() const { return serverNow() - touched_ < seconds_; }
    void rest() {
        // Set before refresh(), which greys the button by it. A use at 100 with 15 seconds of rest
        // holds until 115.
        touched_ = serverNow();
        window_.countDown(label_, seconds_, [this] { refresh(); });
        refresh();
    }
    void wake() {
        // Puts the last use so far back on the server's clock that no rest is left.
        touched_ = 0;
        refresh();
    }
    // isOffered greys a button that isn't resting. The countdown's callback leaves it at true, so
    // onSecond() has to pass the real state again.
    void refresh(bool isOffered = true) {
        window_.part(button_).setGrey(isResting() || !isOffered);
        window_.setShown(label_, isResting());
    }

private:
    Parts& window_;
    const char* button_;
    const char* label_;
    double seconds_;
    double touched_ = 0;
};

/// The player's point of the legions' war: who is there, who fights whom, and how far each force has taken
/// it.
class qyLegionWarBattleFieldWnd : public qyBaseWnd {
public:
    qyLegionWarBattleFieldWnd() : qyBaseWnd("legionwar/battlefield") {}

    void refresh() {
        constexpr float kEdge = 70;
        part<ScrollView>("scroll").setContentOffset({-kEdge, 0});
        refreshDetail();
    }

    /// Nobody was there: whoever hasn't fought needs no rest.
    void fightRefused() { fight_.wake(); }

    /// Only the button leads back to the map.
    void requestClose(CloseReason reason) override { reason == CloseReason::BackKey ? hide() : onClose(); }

private:
    void build() override {
        part<ScrollView>("scroll").setBounces(false);
        // Needs the built layout, so it can't be made in the constructor. onFrame() and onSecond()
        // use field_ without a check and rely on this.
        field_.emplace(part("middle"));
        onTap("btnFight", [this] { onFight(); });
        onTap("btnRefresh", [this] { onRefresh(); });
        onTap("btnRules", [] { showLegionWarRuleWnd(EWarRuleTab::Attack); });
        using namespace qyGameEvent;
        on(Event_BattleField_Ack, [this] { refreshDetail(); });
        on(Event_LegionWar_FightStart_Ack, [this] { refreshFightStart(); });
        on(Event_War_FightBossStart_Ack, [this] { startBossBattle(); });
        // Only noted here, and only while the window is open; the next onSecond() without a charge
        // acts on it.
        on(Event_LegionWarOccupy_Ack, [this] { isTaken_ = isShow(); });
        on(Event_Trial_FightStart_Ack, [this] { hide(); });
    }

    // --- what it shows

    void refreshDetail() {
        // Answers to earlier polls can still arrive during the charge, and drawing them would
        // disturb the field while it plays.
        if (isCharging_) return;
        fight_.refresh(isAnybodyToFight());
        refresh_.refresh();
        const auto& detail = war().LegionWarPointDetail;
        if (!detail) return hide();
        // The events reach a hidden window too. It must not close the other war windows then, as
        // the player may be looking at them.
        if (isShow()) {
            showLegionWarForceWnd.hide();
            showLegionWarForceMainWnd.hide();
        }
        showOccupation(*detail);
        field_->show(*detail);
        showOwnState();
    }

    void showOccupation(const LegionWarPointDetail& detail) {
        const WarPoint& point = detail.PointTipsInfo.PointBaseInfo;
        const WarPoint::Force red = point.of(kRedForce), blue = point.of(kBlueForce);
        // OccupyPercent is a fraction: 0.4 is drawn as 40, and a full 1 is held at
        // kNeverQuiteFull.
        showHold(part("hold"), std::min(red.OccupyPercent * 100, kNeverQuiteFull),
                 std::min(blue.OccupyPercent * 100, kNeverQuiteFull));
        setText("lbRed", getStringTable(RedPlayers) + std::to_string(red.PlayerCount));
        setText("lbBlue", getStringTable(BluePlayers) + std::to_string(blue.PlayerCount));
    }

    void showOwnState() {
        setText("lbTime", getStringTable(texts::TimeLeft) + qyUtil::timeLeftText(timeLeft()));
        const auto& own = ownWarInfo();
        if (!own) return;
        setText("lbAttacks",
                fmt::format("{}{}/{}", getStringTable(Attacks), own->AttackNum, own->AttackMaxNum));
        setText("lbPower", getStringTable(texts::ActionPower) + std::to_string(own->ActionPower));
    }

    static bool isAnybodyToFight() {
        const auto& detail = war().LegionWarPointDetail;
        const auto isEnemy = [](const auto& player) { return player.ForceId != war().base().ApplyForceId; };
        // False without details. A missing boss is replaced by a default WarBossInfo, so isHere()
        // can be asked either way.
        return detail && (detail->BossInfo.value_or(WarBossInfo()).isHere() ||
                          std::ranges::any_of(detail->PointPlayerList, isEnemy));
    }

    static double timeLeft() { return war().getTimeLeftByState(ELegionWarState::Fighting); }

    void onFrame(double) override { field_->onFrame(); }

    void onSecond() override {
        field_->onSecond();
        // The exits below hide the window, so during a charge the tick ends here and leaves the
        // next step to startBattle().
        if (isCharging_) return;
        // The server's clock, which decides, doesn't run evenly with the countdowns.
        fight_.refresh(isAnybodyToFight());
        refresh_.refresh();
        showOwnState();
        // The map tells who has beaten the player.
        if (isTaken_ || war().LegionWarDetail.BeBackInfo.PointId != 0) return onClose();
        if (timeLeft() <= 0 || isWarDecided()) {
            ask::WS_LegionWar_GetBaseInfo_Req(kAskedByBattlefield);
            ask::WS_LegionWar_ResultInfo_Req();
            return hide();
        }
        if (os_timenow() - lastHeartReqTime_ > kPollEvery) askForPoint(0);
    }

    void askForPoint(double ago) {
        // Dating the request back shortens the wait. At 100 with ago at 5, 95 is stored, and the
        // next poll is due after 105 instead of 110.
        lastHeartReqTime_ = os_timenow() - ago;
        ask::WS_LegionWar_GetPointDetail_Req();
        ask::WS_LegionWar_MapInfo_Req();  // tells when the war is decided
    }

    // --- what the player does

    void onFight() {
        if (fight_.isResting() || isCharging_) return;
        // As long as the own info is missing, the number of attacks can't be checked here and the
        // request goes out.
        if (ownWarInfo() && ownWarInfo()->AttackNum <= 0) return g_Bubble.bubbleInfo(NoAttacksLeft);
        // The rest begins with the request and not with its answer, so a second tap can't send
        // another one. fightRefused() lifts it again.
        fight_.rest();
        ask::WS_LegionWar_FightStart_Req();
    }

    void onRefresh() {
        if (refresh_.isResting()) return;
        refresh_.rest();
        askForPoint(kPollSooner);
    }

    /// Who is impatient gets to the fight at once.
    void onClose() {
        if (isCharging_) return startBattle();
        hide();
        showLegionWarForce();
        ask::WS_LegionWar_GetDetail_Req(true);
    }

    // --- the way into a battle

    void refreshFightStart() {
        const ToldId opponent = war().warFightStartAckData["PlayerId"];
        // isShow() comes first, so a hidden window plays no charge and the battle starts at once.
        // The same happens when charge() returns false.
        isCharging_ = isShow() && field_->charge(opponent, [this] { startBattle(); });
        if (!isCharging_) startBattle();
    }

    void startBattle() { start(&qyCombatSystem::startLegionWarBattle, war().warFightStartAckData); }
    void startBossBattle() {
        start(&qyCombatSystem::startLegionWarBossBattle, war().warFightBossStartAckData);
    }

    // The battle comes as a pointer to a member function, so fights against players and bosses
    // share the same steps.
    void start(void (qyCombatSystem::*battle)(const Value&), const Value& ready) {
        hide();
        // Both the end of the charge and an impatient onClose() lead here. If a battle is already
        // running, the later call stops.
        if (g_CombatSystem->isFighting()) return;
        const auto at = readAs<LegionWarPointDetail>(ready["LegionWarPointDetail"]);
        // The scene has to be set before the battle is started below. A point without a record
        // leaves the scene as it was.
        if (const auto* record = g_WarMapPointTable.getRecord(at.PointTipsInfo.PointBaseInfo.PointId))
            g_CombatSystem->combatSceneId = record->sceneId;
        (*g_CombatSystem.*battle)(ready);
    }

    // A leftover isCharging_ would make refreshDetail() return at once on the next opening, and a
    // leftover isTaken_ would close the window on its first free tick.
    void onHidden() override { isCharging_ = isTaken_ = false; }

    std::optional<WarField> field_;
    RestingButton fight_{*this, "btnFight", "lbFightRest", 15};
    RestingButton refresh_{*this, "btnRefresh", "lbRefreshRest", 10};
    double lastHeartReqTime_ = os_timenow();
    bool isCharging_ = false;
    /// The player's side has taken the point. A fight that begins with the same answer goes first.
    bool isTaken_ = false;
};

const RegisterWnd<qyLegionWarBattleFieldWnd> registered(showLegionWarBattleFieldWnd, warFightRefused);

}  // namespace
