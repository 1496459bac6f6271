/*
 * Reacts to a refusal by the game server according to its code. ErrorCode_Ack reads it into a
 * Refusal, handles a changed mine apart, and else tells the player and notes the code. Then it
 * either ends the session or hands the message to WS_SyncData_Ntf and offers more of what ran
 * short. Answers that nobody awaits skip that toast and the offer, yet can still end the session.
 */
#include "gamelogic/net/ErrorCode_Ack.h"

#include "battle/ECombatType.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/channel/qyChannelUtil_Login.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/combat/qyCombatWnd.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/scene/whereabouts.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/shop/wares.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "gamelogic/vip/Openers.h"
#include "platform/Log.h"
#include "protocol/ErrorNames.h"
#include "protocol/login/Messages.h"
#include "tables/common/AwardEnums.h"

namespace {

constexpr int kMineHasChanged = 10065;

struct Shortage {
    EErrorCode code;
    int question;
    void (*getMore)();
};
constexpr Shortage kShortages[] = {
    {EErrorCode::NotEnoughGold, 10079, [] { showGoldenTouch(EExchangeType::Gold); }},
    {EErrorCode::NotEnoughFood, 10080, [] { showGoldenTouch(EExchangeType::Food); }},
    {EErrorCode::NotEnoughTili, 10081, [] { showGoldenTouch(EExchangeType::Tili); }},
    {EErrorCode::NotEnoughDiamond, 10082, [] { showVipBuyWnd(); }},
};

void leaveChangedMine() {
    g_Bubble.bubbleInfo(kMineHasChanged);
    if (!g_MainScene || !mayOpenNow()) return;
    // A fight elsewhere goes on undisturbed, while one for a mine is quit. In both cases the
    // line-up window below isn't touched.
    if (g_CombatSystem->isFighting()) {
        if (g_CombatSystem->combatType == COMBAT_TYPE_MINEWAR) g_CombatSystem->quit();
        return;
    }
    // Hidden, it only knows the way back from an earlier battle.
    if (createEmbattleWnd.isShown()) createEmbattleWnd.wnd()->requestClose(CloseReason::Event);
}

struct Refusal {
    explicit Refusal(const Value& given)
        : code(fromServer<EErrorCode>(given)), number(given.integer() ? given.integer() : toServer(code)) {}

    // Must stay declared before number, whose initialiser falls back on it when the server's value
    // reads as zero.
    EErrorCode code;
    /// As the server has it.
    int number;
};

/// What we know by name has its text under our own number.
std::string textOf(const Refusal& refusal) {
    const int own = static_cast<int>(refusal.code);
    return getErrorCodeMap(own != 0 ? own : refusal.number);
}

void tell(const Refusal& refusal) {
    const std::string text = fmt::format("{}[{}]", textOf(refusal), refusal.number);
    g_Bubble.bubbleInfo(text);
    platform::logInfo("The game server refuses: {}", text);
}

void backToLogin() {
    AS_ServerSelect_Req(g_Login->selectServerId);
    g_GameStateMachine->setStateImmediate(GameState_Login);
}

void endSession(const Refusal& refusal, void (*leave)()) {
    // Asked before leave, which may change the scene and with it the answer.
    const bool wasPlaying = isInGameScene();
    leave();
    // The toast went with the old scene.
    if (wasPlaying) tell(refusal);
}

void offerMore(EErrorCode code) {
    const auto* shortage = std::ranges::find(kShortages, code, &Shortage::code);
    if (shortage == std::end(kShortages) || !g_MainScene || !mayOpenNow()) return;
    // Gold goes to offerGold while there are wares; without them it falls back to question 10079
    // and the exchange window.
    if (code == EErrorCode::NotEnoughGold && !wares().empty()) return offerGold();
    g_MessageBox.showYesNo(getStringTable(shortage->question), shortage->getMore);
}

}  // namespace

void ErrorCode_Ack(const Value& msg) {
    const Refusal refusal(msg["RetCode"]);
    const EErrorCode code = refusal.code;
    // Returns ahead of tell, as leaveChangedMine shows its own text; lastErrorCode keeps its old
    // value.
    if (code == EErrorCode::MineWarPointDataChanged) return leaveChangedMine();

    if (!isAnswerUnawaited()) tell(refusal);
    g_Login->lastErrorCode = static_cast<int>(code);
    // Comes before the general check below, since a wrong ticket calls the SDK's login instead of
    // backToLogin.
    if (code == EErrorCode::LoginTicketWrong) return endSession(refusal, qyChannelUtil_Login::callsdkLogin);
    // Whoever isn't let in again after a break plays no more, whatever the reason.
    const bool isShutOut = g_WsMsgHandler->lastRecvMsgId == MSG_ID::WS_Login_Game_Ack && isInGameScene();
    if (isShutOut || code == EErrorCode::NotLoginGame || code == EErrorCode::UserKicked)
        return endSession(refusal, backToLogin);
    // Reached when the session goes on. It precedes offerMore, so the offer is made after the
    // message has been handed over.
    WS_SyncData_Ntf(msg);
    if (!isAnswerUnawaited()) offerMore(code);
    if (g_CombatSystem && g_CombatSystem->isFighting()) g_CombatSystem->screen()->refreshPauseButton();
}
