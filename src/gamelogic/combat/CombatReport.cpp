/*
 * Takes a finished fight to its result window. begin builds one request and sends it, answered
 * notes the server's reply, and update drives the rest by state_: it sends again while no answer
 * has come, and opens the window once one has. state_ only moves forward, so a repeated begin or
 * answered changes nothing. Once retries_ has passed its limit the player is asked to leave, and
 * from then on only a restored line sends the request again.
 */
#include "gamelogic/combat/CombatReport.h"

#include "base/text/qyLanguage.h"
#include "battle/ECombatType.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/show/CombatShow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/combat/resultRequest.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "protocol/common/Messages.h"
#include "tables/guide/GuideEnums.h"

namespace {

/// The winners cheer for so long before the result window covers them.
constexpr double kCheerSeconds = 2;
constexpr double kResendSeconds = 7;
// The request goes out at 0 s and again after about 7, 14 and 21 s. At about 28 s retries_ becomes
// 4, and the player is asked instead.
constexpr int kMostResends = 3;
constexpr int kTextNoAnswer = 10956;
constexpr int kFirstLevel = 10001;

}  // namespace

void CombatReport::begin() {
    if (state_ != State::Talking) return;
    state_ = State::Unanswered;
    request_ = g_WsMsgHandler->complete({combat_.combatData->kind.resultRequest, resultRequest(combat_)});
    send();
    g_Audio.playMusic(combat_.combatResult.isWon() ? AudioDefine::BGM_FIGHT_CHEER_WIN
                                                   : AudioDefine::BGM_FIGHT_CHEER_LOSE);
}

void CombatReport::answered() {
    if (state_ == State::Unanswered) state_ = State::Answered;
}

void CombatReport::send() {
    sinceSent_ = 0;
    hideAll(showGodDetailWnd, showBulletScreen);
    if (combat_.combatData->getLevelId() == kFirstLevel)
        ask::WS_Common_ProcessTracking_Req(EProcessTracking::FirstForceLevelBeforeEnd);
    g_WsMsgHandler->wsPackMsg(request_, combat_.combatData->kind.resultRequest);
}

void CombatReport::update(double seconds) {
    if (state_ == State::Talking) return;
    sinceBegin_ += seconds;
    sinceSent_ += seconds;
    // Exchanged before the branches, so that isBack holds for just the one call in which the line
    // has returned.
    const bool wasSignedIn = std::exchange(wasSignedIn_, g_WsMsgHandler->isSignedIn());
    const bool isBack = wasSignedIn_ && !wasSignedIn;
    if (state_ == State::Unanswered && isBack && retries_ > kMostResends)
        send();  // Whoever has waited for the line gets what they won.
    else if (state_ == State::Unanswered && sinceSent_ > kResendSeconds)
        retry();
    else if (state_ == State::Answered && (combat_.isSkiped || sinceBegin_ >= kCheerSeconds))
        showBalance();
}

void CombatReport::retry() {
    // After the last resend sinceSent_ stays above the limit, so update keeps coming here. Without
    // this return the box would open again each time.
    if (retries_ > kMostResends) return;
    if (++retries_ <= kMostResends) return send();
    // The box can outlive the report. The weak pointer expires with battle_, so a late tap can't
    // quit a later battle.
    const auto leave = [battle = std::weak_ptr(battle_)] {
        if (!battle.expired()) g_CombatSystem->quit();
    };
    g_MessageBox.showYesNo(getStringTable(kTextNoAnswer), leave, leave);
}

void CombatReport::showBalance() {
    // Set first, so that update doesn't come here again. Quitting below may destroy this report,
    // so nothing may follow it.
    state_ = State::Shown;
    const bool hasGivenUp = retries_ > kMostResends;
    if (hasGivenUp) g_MessageBox.hide();
    hideAll(showChat, showBulletScreen);
    combat_.screen()->hideUI();
    combat_.show()->hideHeros();

    const qyCombatData& data = *combat_.combatData;
    const bool won = data.result >= EBattleResult::Win1;
    const WndEntry& opener = won ? *data.kind.wonOpener : *data.kind.lostOpener;
    const bool mayTaunt = won && data.kind.type == COMBAT_TYPE_OCCUPY_PLAYER;
    // Without its window nothing would lead out of the battle.
    if (!g_MainScene->open(opener, mayTaunt ? WndArgs(true) : WndArgs())) combat_.quit();
}
