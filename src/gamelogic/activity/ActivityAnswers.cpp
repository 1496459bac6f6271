/*
 * Decides what happens when the server answers a request about a timed activity. A table pairs
 * each message with a list of steps that run on the same answer: taking the gain, storing the
 * activities of one kind under "ActivityGm.", and telling the windows through an event. Small
 * builders such as gainOf and after make the lists that many messages share, while messages with a
 * draw, a sound or a bubble spell out their own. State is stored ahead of the event, so a window
 * that reacts to it reads the new values.
 */
#include "base/data/entryWith.h"
#include "base/text/texts.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/activity/Events.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qyDataChange.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/HeldAnswer.h"
#include "gamelogic/net/gainedHeroes.h"
#include "protocol/activity/Messages.h"
#include "protocol/records/CipherBox.h"
#include "protocol/records/Fund.h"
#include "protocol/records/GmGifts.h"
#include "protocol/records/GmSteps.h"
#include "protocol/records/InfiniteGift.h"
#include "protocol/records/ScratchCards.h"
#include "protocol/records/SevenDays.h"
#include "protocol/records/TimeCatcher.h"
#include "protocol/records/TimeForce.h"
#include "tables/activity/qySevenDaysTaskTable.h"

namespace {

using namespace MSG_ID;
using namespace qyGameEvent;

// Follows g_Self on each call, so both the player and the handler must exist by the time a step
// runs.
qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

// Keeps what changeForShow returns, so that the draw's awards are at hand when
// Event_GmTimeHero_Ack goes out two steps later.
void takeTimeHeroDraw(const Answer& answer) { activities().TimeHeroAwardList = changeForShow(answer); }

/// An answer that doesn't tell of a kind leaves it as it was.
AckStep storeKind(const std::string& kind) { return storeGiven({"ActivityGm." + kind}); }

/// What most pages ask for: a gain, and the activities of their kind as they are now.
std::vector<AckStep> gainOf(const std::string& kind) {
    // The event comes last because pages redraw from what the two steps before it have put in
    // place.
    return {change, storeKind(kind), tell(Event_GmActivity_Ack)};
}
// For activities with a record type, whose kToldAs names the kind. Kinds without one pass their
// name as a string.
template <class Activity>
std::vector<AckStep> gainOf() {
    return gainOf(Activity::kToldAs);
}

// Puts one step in front of a finished list: a step a with b and c gives a, b, c. The list is
// taken by value, so the caller's own stays as it was.
std::vector<AckStep> after(AckStep first, std::vector<AckStep> others) {
    others.insert(others.begin(), std::move(first));
    return others;
}

// Differs from gainOf just in the event, as the seven days have one of their own.
std::vector<AckStep> sevenDays() {
    return {change, storeKind(SevenDays::kToldAs), tell(Event_GmSevenDays_Ack)};
}

// Runs before storeKind in its list, so it looks up the day in the activity as it stood before
// this answer.
void takeDayAward(const Answer& answer) {
    const auto logins = readAs<GmSteps>(activities().getInfoByActId("LoginDailySum", answer.asked["ActId"]));
    // The request is read as a Step too, which gives its Day the same type as the entries: a
    // request for day 3 finds the entry whose Day is 3. If there is none, the hero is looked for
    // in an empty list.
    const auto* day = entryWith(logins.DayList, &GmSteps::Step::Day, readAs<GmSteps::Step>(answer.asked).Day);
    changeAndReveal(answer, heroAmong(day ? day->AwardList : std::vector<Award>()));
}

// Adds a bubble when the code was wrong and leaves the rest of the list alone, so the box's new
// state is still stored and told.
void tellWrongCipher(const Answer& answer) {
    constexpr int kWrongCipher = 10061;
    constexpr double kLockRattles = 1.5;
    if (!answer.data["Result"].truth()) g_Bubble.bubbleInfo(getStringTable(kWrongCipher), kLockRattles);
}

// The answer isn't asked for the amount: the task id comes from the request and the experience
// from the local task table. A task that gives 0 shows no bubble.
void tellExperience(const Answer& answer) {
    constexpr int kExperience = 11728;
    const int gained = g_SevenDaysTaskTable.getOrEmpty(answer.asked["TaskId"].integer()).exp;
    if (gained > 0) g_Bubble.bubbleInfo(kExperience, gained);
}

/// For the window that shows them.
template <class Row>
AckStep keep(std::vector<Row> qyGmActivityHandler::* rows, const char* list) {
    // The assignment empties the vector and passes it on as the target, so rows of an earlier draw
    // don't mix with the new ones. The lambda holds the list name as a bare pointer, so pass a
    // literal.
    return [=](const Answer& answer) { readInto(activities().*rows = {}, answer.data[list]); };
}

// Placed after the gain and before the event in the coin's list.
void clinkCoin(const Answer&) { g_Audio.playSound("audio/sound/ui_toubi.mp3"); }

// Must stand above the table: objects at namespace scope in one file are built from top to bottom,
// and the table copies this step while it is built.
const AckStep closeExchange = hide(showItemBatchConfirmWnd);

// The order within a list matters: windows hear of an answer after its data is stored. Lists that
// end in holdBack have no change step of their own. Draws with changeUnshown put their ItemList
// into the handler before the first event, since the windows show it from there. The kind stored
// need not match the message: a theme box updates ItemExchange, a score award updates
// LimitTimeHero, and buying a fund updates both Fund and FundWelfare.
const Acks registered = {
    {WS_ActivityGm_GetData_Ack, {store("ActivityGm", ""), tell(Event_GmActivity_Ack)}},

    {WS_ActivityGm_RechargeDaily_Ack, gainOf("RechargeDaily")},
    {WS_ActivityGm_RechargeDailySum_Ack, gainOf("RechargeDailySum")},
    {WS_ActivityGm_RechargeDailySingle_Ack, gainOf("RechargeDailySingle")},
    {WS_ActivityGm_RechargeSingle_Ack, gainOf("RechargeSingle")},
    {WS_ActivityGm_RechargeSum_Ack, gainOf("RechargeSum")},
    {WS_ActivityGm_ConsumSum_Ack, gainOf("ConsumSum")},
    {WS_ActivityGm_ConsumDailySum_Ack, gainOf("ConsumDailySum")},
    {WS_ActivityGm_GetBarDrawGift_Ack, gainOf("BarDrawGift")},
    {WS_ActivityGm_GetCollectHeroGift_Ack, gainOf("CollectHeroGift")},
    {WS_ActivityGm_LoginDailySum_Ack, {takeDayAward, storeKind("LoginDailySum"), tell(Event_GmActivity_Ack)}},

    {WS_ActivityGm_DailyActive_Ack, gainOf<DailyActive>()},
    {WS_ActivityGm_GetChatHornGift_Ack, gainOf<ChatHornGift>()},
    {WS_ActivityGm_FundBuy_Ack,
     {change, storeKind(Fund::kToldAs), storeKind(FundWelfare::kToldAs), tell(Event_GmActivity_Ack)}},
    {WS_ActivityGm_FundAward_Ack, gainOf<Fund>()},
    {WS_ActivityGm_FundWelfare_Ack, gainOf<FundWelfare>()},

    {WS_ActivityGm_ItemExchange_Ack, after(closeExchange, gainOf("ItemExchange"))},
    {WS_ActivityGm_GetThemeBox_Ack, gainOf("ItemExchange")},
    {WS_ActivityGm_JiZiGet_Ack, after(closeExchange, gainOf("JiZiYouLi"))},
    {WS_ActivityGm_MutualExchange_Ack, after(closeExchange, gainOf("MutualExchange"))},
    {WS_ActivityGm_LimitTimeShop_Ack, after(hide(showGmShopBuyConfirm), gainOf("LimitTimeShop"))},

    {WS_ActivityGm_CipherBox_Ack, after(tellWrongCipher, gainOf<CipherBox>())},
    {WS_ActivityGm_ScratchCard_Ack, gainOf<ScratchCards>()},
    {WS_ActivityGm_ScratchGetAward_Ack, gainOf<ScratchCards>()},
    {WS_ActivityGm_ScratchReset_Ack, gainOf<ScratchCards>()},

    {WS_ActivityGm_InfiniteGiftAward_Ack, {storeKind(InfiniteGift::kToldAs), holdBack(Event_GmActivity_Ack)}},
    {WS_ActivityGm_InfiniteGiftTarget_Ack,
     {change, storeKind(InfiniteGift::kToldAs), tell(Event_InfiniteGiftTarget_Ack)}},

    {WS_ActivityGm_LimitTimeHero_Ack,
     {takeTimeHeroDraw, storeKind("LimitTimeHero"), tell(Event_GmTimeHero_Ack)}},
    {WS_ActivityGm_LimitTimeScore_Ack, gainOf("LimitTimeHero")},

    {WS_ActivityGm_RobTreasure_Ack,
     {changeUnshown, storeKind("RobTreasure"), keep(&qyGmActivityHandler::robTreasureAckData, "ItemList"),
      tell(Event_RobTreasure_Ack), tell(Event_RobHide_Ack), tell(Event_RobRefresh_Ack)}},
    {WS_ActivityGm_GetRobTreasureBox_Ack, {change, storeKind("RobTreasure"), tell(Event_RobTreasureBox_Ack)}},
    {WS_ActivityGm_PrivilegeDraw_Ack,
     {changeUnshown, storeKind("PrivilegeDraw"), keep(&qyGmActivityHandler::privilegeDrawAckData, "ItemList"),
      tell(Event_PrivilegeDraw_Ack), tell(Event_PrivilegeDrawHide_Ack)}},
    {WS_ActivityGm_GetPrivilegeDrawBox_Ack,
     {change, storeKind("PrivilegeDraw"), tell(Event_PrivilegeDrawBox_Ack)}},

    {WS_ActivityGm_LocalTurntable_Ack,
     {storeKind("LocalTurntable"), holdBack(Event_LocalTurntable_Ack, GainsShown::Heroes)}},
    {WS_ActivityGm_GetLocalTurntableBox_Ack,
     {change, storeKind("LocalTurntable"), tell(Event_LocalTurntableBox_Ack)}},
    {WS_ActivityGm_ResetLocalTurntable_Ack,
     {storeKind("LocalTurntable"), tell(Event_ResetLocalTurntable_Ack)}},
    {WS_ActivityGm_LocalTurntableRank_Ack,
     {keep(&qyGmActivityHandler::localTurntableRankAckData, "RankList"), tell(Event_LocalTurntableRank_Ack)}},

    {WS_ActivityGm_LimitTimeCatcherCoin_Ack,
     {change, clinkCoin, storeKind(TimeCatcher::kToldAs), tell(Event_GmLimitTimeCatcherCoin_Ack)}},
    {WS_ActivityGm_LimitTimeCatcherGrab_Ack,
     {storeKind(TimeCatcher::kToldAs), holdBack(Event_GmLimitTimeCatcher_GrabAck)}},
    {WS_ActivityGm_LimitTimeCatcherAward_Ack,
     {change, storeKind(TimeCatcher::kToldAs), tell(Event_GmLimitTimeCatcher_Ack)}},

    {WS_ActivityGm_ForceBuyFight_Ack,
     {change, storeKind(TimeForce::kToldAs), tell(Event_GmActivity_Ack), toast(texts::HasBought)}},
    {WS_ActivityGm_ForceGetAward_Ack, gainOf<TimeForce>()},

    {WS_ActivityGm_SevenDaysGetData_Ack, {storeKind(SevenDays::kToldAs), tell(Event_GmSevenDays_Ack)}},
    {WS_ActivityGm_SevenDaysTaskAward_Ack,
     {change, storeKind(SevenDays::kToldAs), tell(Event_GmSevenDays_Ack), tellExperience}},
    {WS_ActivityGm_SevenDaysLevelAward_Ack, sevenDays()},
    {WS_ActivityGm_SevenDaysScoreAward_Ack, sevenDays()},
    {WS_ActivityGm_SevenDaysBuyLevel_Ack, sevenDays()},
};

// The grab is the one message here with a failure entry. Its normal list is tied to a held answer,
// so a grab that fails ends through loseTimeCatch instead.
const Failures failures = {{WS_ActivityGm_LimitTimeCatcherGrab_Ack, [] { loseTimeCatch(); }}};

}  // namespace
