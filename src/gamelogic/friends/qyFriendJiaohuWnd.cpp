/*
 * Shows one friend with the actions open to the player and the latest lines of their log. The
 * window works on its own copy of the friend's entry, which refresh takes and the buttons and log
 * read. A server update makes it look the friend up again by id, and either refresh with the new
 * entry or close. The terms ahead of the class give the obstacle, price and gain of an action's
 * request.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/friends/Messages.h"
#include "tables/common/AwardEnums.h"
#include "tables/friends/FriendSettings.h"

namespace {

enum Text {
    DoneToday = 10190,
    HighestFriendship = 26105,
    Lost = 11168,
    Won = 11169,
    FriendshipEnded = 26104
};

constexpr int kActions = 6, kLines = 3;
constexpr std::string_view kNameColour = "0x019801";

FriendSettings::Action actionOf(const Value& request) {
    return friendSettings().action(request["ActionType"].integer());
}
// The price is a list with one entry, also for a free action, whose count is then 0.
std::vector<Award> priceOf(const Value& request) {
    const FriendSettings::Action action = actionOf(request);
    return {{action.MoneyType, 0, action.MoneyCount}};
}
/// Friends of the highest level still greet each other, for nothing.
std::string whyNot(const Value& request) {
    const FriendEntry* with = g_Self->kFriendHandler->getFriendInfoById(request["PlayerId"]);
    if (!with) return "";
    const Friendship& friendship = with->FriendsBaseData;
    // The daily limit is checked first and wins when both obstacles apply: with a limit of 3, a
    // count of 3 gives DoneToday even at the highest level.
    if (friendship.ActionCount >= friendSettings().actionLimit) return getStringTable(DoneToday);
    return tellIf(friendSettings().isHighest(friendship.Level) && actionOf(request).MoneyCount > 0,
                  HighestFriendship);
}
const AskFirst terms = {
    {MSG_ID::WS_Friends_Action_Req, {.obstacle = whyNot, .price = priceOf, .gain = [](const Value& request) {
                                         return actionOf(request).desc;
                                     }}}};

/// What can be done with a friend, and what was done lately.
class qyFriendJiaohuWnd : public qyBaseWnd {
public:
    qyFriendJiaohuWnd() : qyBaseWnd("friends/interaction") {}

    void refresh(const FriendEntry& entry) {
        friend_ = entry;
        showPlayer(part("player"), friend_.PlayerBaseInfo.told);
        showFriendship(*this, friend_.FriendsBaseData);
        showLog();
        // Friendship can't rise above the highest level, so the gains beside the actions are
        // hidden there.
        const bool canGrow = !friendSettings().isHighest(friend_.FriendsBaseData.Level);
        for (int number = 1; number <= kActions; ++number)
            setShown(fmt::format("action.{}.gain", number), canGrow);
        setShown("offer", !isDoneToday());
        // Sets "lbDone" at once, instead of leaving the old state up until the next frame.
        onFrame(0);
    }

private:
    /// The bubble that tells what was done flies off first.
    void onFrame(double) override { setShown("lbDone", isDoneToday() && !showFriendBubble.isShown()); }
    /// The log says how long ago things were.
    void onSecond() override { showLog(); }

    void build() override {
        for (int number = 1; number <= kActions; ++number) {
            Parts slot(part(fmt::format("action.{}", number)));
            showAction(slot, qyFriendHandler::getActionInfo(number));
            // The id is read at the tap and not here, so buttons wired once follow whichever
            // friend refresh has put into friend_.
            onTapSend(slot.part<Button>("btnAction"),
                      [this, number] { return request::WS_Friends_Action(playerId(), number); });
        }
        onWhileShown({qyGameEvent::Event_UpdateFriendsActionAck, qyGameEvent::Event_UpdateFriendsAck},
                     [this] { showNews(); });
    }

    /// A friend may end the friendship meanwhile.
    void showNews() {
        // The handler's entry replaces the window's copy as a whole, so friendship, log and offer
        // are all drawn from the same state.
        if (const FriendEntry* told = current()) return refresh(FriendEntry(*told));
        hide();
        g_Bubble.bubbleInfo(FriendshipEnded);
    }

    static void showAction(Parts& slot, const FriendSettings::Action& action) {
        const bool isDiamonds = action.MoneyType == ECommonAwardType::Diamond;
        slot.part<Button>("btnAction").setTitle(action.desc);
        slot.setText("lbGain", fmt::format("+{}", action.friendly));
        // The zero value of the money type stands for no cost; the picture and number below are
        // still set, but lie in a hidden node.
        slot.setShown("cost", action.MoneyType != ECommonAwardType{});
        slot.setPicture("spMoney",
                        isDiamonds ? "image/common/money_diamond.png" : "image/common/money_gold.png");
        slot.setNumber("lbCost", action.MoneyCount);
    }

    ToldId playerId() const { return friend_.PlayerBaseInfo.PlayerId; }
    /// As the friend stands now; null when there is no such friend any more.
    const FriendEntry* current() const { return g_Self->kFriendHandler->getFriendInfoById(playerId()); }
    // Asks the handler's entry and not friend_, so the count is the current one even between two
    // refreshes. A friend who is gone counts as not done.
    bool isDoneToday() const {
        const FriendEntry* told = current();
        return told && told->FriendsBaseData.ActionCount >= friendSettings().actionLimit;
    }

    // --- the log -----------------------------------------------------------------------------------------

    void showLog() {
        int line = 0;
        for (const FriendAction& action : friend_.ActionList) {
            const std::string text = lineOf(action);
            // An action without words uses up no line: of five actions with the second one empty,
            // the first, third and fourth fill the three lines and the fifth is passed over.
            if (text.empty() || line == kLines) continue;
            log(++line).setRichString(text);
            log(line).setVisible(true);
        }
        // line now holds how many lines were filled. Those left over are hidden, or they would
        // keep the text of an earlier friend.
        setShown("log", line > 0);
        while (line < kLines) log(++line).setVisible(false);
    }
    RichLabel& log(int line) { return part<RichLabel>(fmt::format("log.{}", line)); }

    /// "" for an action that has no words.
    std::string lineOf(const FriendAction& action) const {
        const std::string own = qyUtil::getRichColorString(getStringTable(texts::You), kNameColour);
        const std::string other = qyUtil::getRichColorString(friend_.PlayerBaseInfo.RoleName, kNameColour);
        // Decides who is the actor and who the target, so the same record reads the right way
        // round for what the player did and for what the friend did.
        const bool isOwn = action.PlayerId == g_Self->getPlayerId();
        const std::string words = actionText(action, isOwn ? own : other, isOwn ? other : own);
        if (words.empty()) return "";
        // Types from kFriendDuel upwards end in the outcome, where any ActionValue but 0 means
        // Won; they get neither a time nor a gain.
        if (action.ActionType >= kFriendDuel) return words + getStringTable(action.ActionValue ? Won : Lost);
        const double zone = g_Self->kTimeHandler->getTimeZoneDelt();
        return timeAgo(static_cast<double>(action.ActionTm) + zone) + " " + words + gainText(action);
    }

    FriendEntry friend_;
};

const RegisterWnd<qyFriendJiaohuWnd> registered(showFriendJiohuWnd);

}  // namespace
