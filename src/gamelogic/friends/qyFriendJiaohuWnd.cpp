#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/RichLabel.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/friends/Friendships.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/common/AwardEnums.h"
#include "tables/friends/FriendSettings.h"

namespace {

enum Text { DoneToday = 10190, You = 11166, Lost = 11168, Won = 11169 };

constexpr int kActions = 6, kLines = 3;
constexpr std::string_view kNameColour = "0x019801";

/// What can be done with a friend, and what was done lately.
class qyFriendJiaohuWnd : public qyBaseWnd {
public:
    qyFriendJiaohuWnd() : qyBaseWnd("friends/interaction") {}

    void refresh(const Value& friendEntry) {
        if (!friendEntry.isRecord()) return;
        frienddata_ = friendEntry;
        showPlayer(part("player"), friendEntry["PlayerBaseInfo"]);
        showFriendship(*this, readAs<Friendship>(friendEntry["FriendsBaseData"]));
        showLog();
        setShown("offer", !isDoneToday());
        onFrame(0);
    }

private:
    /// The bubble that tells what was done flies off first.
    void onFrame(double) override { setShown("lbDone", isDoneToday() && !showFriendBubble.isShown()); }

    void build() override {
        for (int number = 1; number <= kActions; ++number) {
            Parts slot(part(fmt::format("action.{}", number)));
            showAction(slot, qyFriendHandler::getActionInfo(number));
            slot.onTap("btnAction", [this, number] { onAction(number); });
        }
        on(qyGameEvent::Event_UpdateFriendsActionAck, [this] { refresh(current()); });
    }

    static void showAction(Parts& slot, const Value& action) {
        const auto money = readAs<ECommonAwardType>(action["MoneyType"]);
        const bool isDiamonds = money == ECommonAwardType::Diamond;
        slot.part<Button>("btnAction").setTitle(action["desc"].text());
        slot.setText("lbGain", fmt::format("+{}", action["friendly"].integer()));
        slot.setShown("cost", money != ECommonAwardType{});
        slot.setPicture("spMoney",
                        isDiamonds ? "image/common/money_diamond.png" : "image/common/money_gold.png");
        slot.setNumber("lbCost", action["MoneyCount"].number());
    }

    std::int64_t playerId() const { return frienddata_["PlayerBaseInfo"]["PlayerId"].whole(); }
    /// As the friend stands now; nothing when there is no such friend any more.
    const Value& current() const { return g_Self->kFriendHandler->getFriendInfoById(playerId()); }
    bool isDoneToday() const {
        return current().isRecord() && current()["FriendsBaseData"]["ActionCount"].integer() >=
                                           friendSettings()["actionLimit"].integer();
    }

    void onAction(int number) const {
        if (!current().isRecord()) return;
        if (isDoneToday()) return g_Bubble.bubbleInfo(DoneToday);
        g_WsMsgHandler->WS_Friends_Action_Req(playerId(), number);
    }

    // --- the log -----------------------------------------------------------------------------------------

    void showLog() {
        int line = 0;
        for (const Value& entry : frienddata_["ActionList"].items()) {
            const std::string text = lineOf(readAs<FriendAction>(entry));
            if (!text.empty() && line < kLines) log(++line).setRichString(text);
        }
        while (line < kLines) log(++line).setRichString("");
    }
    RichLabel& log(int line) { return part<RichLabel>(fmt::format("log.{}", line)); }

    /// "" for an action that has no words.
    std::string lineOf(const FriendAction& action) const {
        const std::string own = qyUtil::getRichColorString(getStringTable(You), kNameColour);
        const std::string other =
            qyUtil::getRichColorString(frienddata_["PlayerBaseInfo"]["RoleName"].text(), kNameColour);
        const bool isOwn = action.PlayerId == g_Self->getPlayerId();
        const std::string words = actionText(action, isOwn ? own : other, isOwn ? other : own);
        if (words.empty()) return "";
        if (action.ActionType >= kFriendDuel) return words + getStringTable(action.ActionValue ? Won : Lost);
        const double zone = g_Self->kTimeHandler->getTimeZoneDelt();
        return timeAgo(static_cast<double>(action.ActionTm) + zone) + " " + words + gainText(action);
    }

    Value frienddata_;
};

const RegisterWnd<qyFriendJiaohuWnd> registered(showFriendJiohuWnd);

}  // namespace
