/*
 * Collects the answers lost with a connection and makes up for them at the next game login.
 * `catchUp` compares the login's record with the data known so far to find out whether anything
 * was served, then overwrites that data and asks again for what only reads. Gains are shown at
 * once, or kept for the result if a battle is on. The comparison has to come before the
 * overwriting, or no difference would be left to find.
 */
#include "gamelogic/net/catchUp.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/net/WS_SyncData_Ntf.h"
#include "protocol/login/Messages.h"

namespace {

struct LostAnswer {
    MessageId id;
    Value asked;
};
// Filled by `noteLostAnswer` until `catchUp` takes the whole list or `forgetLostAnswers` drops it.
std::vector<LostAnswer> lostAnswers;

/// Stamina grows by itself.
bool hasOtherMoney(const Wealth& wealth) {
    // A difference in either direction counts: 500 known and 450 told is a purchase, 500 and 600 a
    // gain. A currency missing from the record proves nothing and is passed over.
    return std::ranges::any_of(currencies(), [&](const Currency& currency) {
        return currency.type != ECommonAwardType::Tili && wealth.has(currency.type) &&
               wealth[currency.type] != g_GameData.Wealth[currency.type];
    });
}

bool hasPurchases(const Value& vipInfo) { return vipInfo.isTable() && !(vipInfo == g_GameData["VipInfo"]); }

template <class List>
bool differs(const List& known, const Value& told) {
    // What was told is read into the list's type and turned back, so that both sides have the same
    // form when compared. Anything but a list counts as no difference.
    return told.isList() && !(toValue(readAs<List>(told)) == toValue(known));
}

/// Not everything costs money, or brings anything.
bool hasOtherThings(const Value& game) {
    return differs(g_GameData.HeroList, game["HeroList"]) ||
           differs(g_GameData.BagEquipList, game["BagEquipList"]) ||
           readAs<LegionInfo>(game["LegionInfo"]).LegionId != g_Self->kLegionHandler->info().LegionId;
}

/// The end of the battle that brought one celebrates it.
void noteNewGod(const Value& godInfo) { g_Self->kGodHandler->updateGodInfo(godInfo, true); }

void markNewHeroes(const std::vector<Award>& gains) {
    for (const Award& gain : gains) {
        if (gain.awardType == ECommonAwardType::Hero) g_Self->kHeroHandler->isNewHero.insert(gain.awardId);
    }
}

/// The record of the new game login has all that lost answers would have told.
void takeGame(const Value& game) {
    // A login without a game record leaves the known data untouched.
    if (!game.isRecord()) return;
    g_Self->updateBaseInfo(game["BaseInfo"]);
    g_GameData.storeAll(game);
    g_Self->updateGameEnvInfo(game["GameEnvInfo"]);
    // The formation is built from the data that `storeAll` has just replaced, so it can't move
    // above that call.
    g_Self->kFormation->updateServerFormation(toValue(g_GameData.Formation), toValue(g_GameData.GodInfo));
    g_Self->kWarPathHandler->refresh();
    using namespace qyGameEvent;
    // The events go out last, since their listeners may read any of the data updated above.
    for (const GameEvent changed :
         {Event_Update_Wealth, Event_Update_BagItem, Event_Update_BagEquip, Event_Update_Hero,
          Event_Update_GodInfo, Event_Update_ForceDetail, Event_Reconnected, Event_Task_Ack,
          Event_Activity_Ack, Event_GmActivity_Ack})
        g_GameEventMgr->sendEvent(changed);
}

}  // namespace

// The arguments come from `askedWith`, so this must be called while the lost call is the one in
// hand.
void noteLostAnswer(MessageId answer) { lostAnswers.push_back({answer, askedWith()}); }

void forgetLostAnswers() { lostAnswers.clear(); }

void catchUp(const Answer& login) {
    qyDataChange& possessions = *g_Self->kDataChange;
    // Changes still held back are applied first, so that they don't count as gains of the lost
    // answers.
    possessions.applyHeld();
    const auto gains = possessions.gainsIn(login.data);
    // One verdict covers all lost answers: a single difference is enough for each of them to reach
    // `makeUpFor` below, unless a battle is on.
    const bool wasServed = !gains.empty() || hasPurchases(login.data["VipInfo"]) ||
                           hasOtherMoney(readAs<Wealth>(login.data["Wealth"])) || hasOtherThings(login.data);
    noteNewGod(login.data["GodInfo"]);
    takeGame(login.data);
    markNewHeroes(gains);
    // As after the first login: it brings the activities, and what else has changed meanwhile.
    askUnnoticed(MSG_ID::WS_Login_GameComplete_Req);

    // The list is emptied before anything is asked again, so an answer lost from here on belongs
    // to the next catching up.
    const auto lost = std::exchange(lostAnswers, {});
    std::ranges::for_each(lost, askAgainFor, &LostAnswer::id);
    if (!wasServed) return;
    // A battle's result is sent again until it is answered, and that answer has a screen of its own.
    if (g_CombatSystem->isFighting()) return possessions.keepForResult(gains);
    possessions.show(gains);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Diamond);
    for (const LostAnswer& answer : lost) makeUpFor(answer.id, answer.asked);
}
