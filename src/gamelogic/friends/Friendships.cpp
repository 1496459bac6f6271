/*
 * Turns friendship levels, friends' actions and last visits into the texts and bars that friend
 * cards show. The functions keep no state: numbers come from the arguments, the thresholds and
 * wordings from the friend handler and its settings.
 */
#include "gamelogic/friends/Friendships.h"

#include "base/text/TimeText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/barPercent.h"

namespace {

enum Text { Online = 10579, Gained = 11167 };

}  // namespace

// Levels are stored from 0 and shown from 1: a stored 0 reads as level 1 with 2 as the next. At
// the highest level there is no next one, so a full bar and a fixed text replace a fraction such
// as "30/120".
void showFriendship(Parts& card, const Friendship& friendship) {
    const int needed = qyFriendHandler::getFriendlyByLv(friendship.Level);
    const bool isHighest = friendSettings().isHighest(friendship.Level);
    card.setNumber("lbFriendLevel", friendship.Level + 1);
    card.setNumber("lbNextLevel", friendship.Level + 2);
    card.setShown("next", !isHighest);
    card.setText("lbFriendly", isHighest ? getStringTable(texts::HighestLevel)
                                         : fmt::format("{}/{}", friendship.Friendly, needed));
    card.part<Progress>("barFriendly").setPercent(isHighest ? 100 : percentOf(friendship.Friendly, needed));
}

std::string actionText(const FriendAction& action, std::string_view actor, std::string_view target) {
    return formatText(qyFriendHandler::getActionInfo(action.ActionType).action_des, actor, target);
}

std::string gainText(const FriendAction& action) {
    // An action that gained nothing gives an empty text rather than a gain of 0.
    return action.ActionValue == 0 ? "" : formatText(Gained, action.ActionValue);
}

std::string lastSeen(const PlayerInfo& player) {
    // LastTm matters just for players who are not online.
    return player.Online == 1 ? getStringTable(Online) : timeAgo(static_cast<double>(player.LastTm));
}

void showLastSeen(Parts& card, const PlayerInfo& player) {
    card.setText("lbSeen", lastSeen(player));
    card.part("lbSeen").setColor(styleColor(player.Online == 1 ? "green" : "dim"));
}

// A stamp slightly ahead of the server's time counts as just now: 103 at time 100 would give -3
// and becomes 0.
std::string timeAgo(double stamp) { return qyUtil::getPassTimeShort(std::max(serverNow() - stamp, 0.0)); }
