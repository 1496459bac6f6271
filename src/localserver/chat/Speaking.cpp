/*
 * Takes what players say and passes it on. speak checks and filters the text, takes a horn or a
 * turn, signs the message and hands it to the function that kChannels names, which keeps it and
 * puts notices on the listeners' roles. Private lines also stay with the receiver as unheard until
 * a heartbeat comes late enough to show that the client has them. Players who arrive or change
 * their legion are sent what the channels hold.
 */
#include "base/text/TextCheck.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/HeartBeat.h"
#include "localserver/Note.h"
#include "localserver/Served.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/chat/Channels.h"
#include "localserver/chat/townTalk.h"
#include "localserver/legion/Legion.h"
#include "localserver/rank/Offices.h"
#include "protocol/chat/ChatPause.h"
#include "protocol/chat/Messages.h"
#include "tables/chat/ChatLimits.h"

namespace {

/// A character takes four bytes at most, and a banned one becomes five stars.
constexpr std::size_t kMostBytes = 5 * MAX_CHAT_LEN;

/// What others have written to a player in private and their client may not have yet.
const Note<ChatLines> kUnheard{"UnheardChat"};
/// When it was sent what it may not have.
const Note<std::int64_t> kSent{"UnheardChatSent"};
/// After so long a request can't have been on its way already when that was sent.
constexpr std::int64_t kOnItsWay = 10;

// --- The channels ---------------------------------------------------------------------------------------

int legionOfPlayer(const Role& role) { return kLegion.of(role).LegionId; }

template <class Hears>
void tellOthers(const Request& request, const ChatMessage& message, Hears hears) {
    for (Role* other : request.players.online()) {
        if (other != &request.role && hears(*other))
            other->notices.emplace_back(MSG_ID::WS_Chat_Ntf, toValue(message));
    }
}

std::optional<EErrorCode> speakToWorld(const Request& request, const ChatMessage& message) {
    keepLine(worldLines(request.players), message);
    tellOthers(request, message, [](const Role&) { return true; });
    return {};
}

std::optional<EErrorCode> speakToLegion(const Request& request, const ChatMessage& message) {
    const int legion = legionOfPlayer(request.role);
    // Legion 0 means that the player is in none.
    if (legion == 0) return EErrorCode::NoLegionToHear;
    keepLine(legionLines(request.players, legion), message);
    tellOthers(request, message, [&](const Role& other) { return legionOfPlayer(other) == legion; });
    return {};
}

/// As much as the client keeps of it: so many lines of each friend.
void keepUnheard(ChatLines& lines, const ChatMessage& message) {
    lines.push_back(message);
    // The sender's own oldest line goes first, so a talkative friend doesn't push out what others
    // wrote. With a limit of 20, their 21st line drops their first. The second limit is reached
    // only with more than CHAT_MAX_OBJECT senders.
    if (std::ranges::count(lines, message.SenderId, &ChatMessage::SenderId) > CHAT_MAX_LINE)
        lines.erase(std::ranges::find(lines, message.SenderId, &ChatMessage::SenderId));
    if (lines.size() > CHAT_MAX_LINE * CHAT_MAX_OBJECT) lines.erase(lines.begin());
}

std::optional<EErrorCode> speakInPrivate(const Request& request, const ChatMessage& message) {
    if (findInCast(message.TargetId)) return {};  // they never answer
    Role* target = request.players.find(message.TargetId);
    if (!target || target == &request.role) return EErrorCode::IllegalRequest;
    // Kept whether or not the target is online: tellWhatWasSaid hands it over on arrival.
    keepUnheard(kUnheard.of(*target), message);
    if (request.players.isOnline(message.TargetId)) {
        target->notices.emplace_back(MSG_ID::WS_Chat_Ntf, toValue(message));
        // Starts the wait anew, so that a heartbeat already on its way can't clear this line.
        kSent.of(*target) = serverTime();
    }
    return {};
}

struct Channel {
    EChatType type;
    std::optional<EErrorCode> (*speak)(const Request&, const ChatMessage&);
};
// A channel type that isn't listed can't be spoken in. Each one listed also needs a pause that
// findChatPause knows, since speak follows its result directly.
constexpr Channel kChannels[] = {
    {EChatType::EWorld, speakToWorld},
    {EChatType::ELegion, speakToLegion},
    {EChatType::EPrivate, speakInPrivate},
};

// --- Speaking -------------------------------------------------------------------------------------------

std::optional<EErrorCode> takeTurn(Role& role, const ChatPause& pause) {
    auto waits = readAs<CDInfo>(role.game[CDInfo::kToldAs]);
    // The pause names the member of CDInfo that holds its own last time, so one function serves
    // all the pauses.
    std::int64_t& spoken = waits.*pause.spoken;
    const std::int64_t since = serverTime() - spoken;
    // With a pause of 10 seconds, 9 are too few and 10 are enough. A last time ahead of the clock
    // gives a negative difference and doesn't hold the player up.
    if (since >= 0 && since < pause.seconds()) return EErrorCode::CoolingDown;
    spoken = serverTime();
    // `spoken` refers into a copy, so without storing it back the new time would be lost.
    role.game.store(CDInfo::kToldAs, toValue(waits));
    return {};
}

Reply speak(const Request& request) {
    auto said = readAs<ChatMessage>(request.body);
    const auto* channel = std::ranges::find(kChannels, said.ChatType, &Channel::type);
    // Outside the world channel the horn mark counts for nothing, and the line waits its turn like
    // others.
    const bool isHorn = said.IsHorn == 1 && said.ChatType == EChatType::EWorld;
    if (channel == std::end(kChannels) || said.ChatMsg.size() > kMostBytes) return EErrorCode::IllegalRequest;
    said.ChatMsg = qyUtil::repValidText(said.ChatMsg);
    // Looked at after the filter, since the filtered text is what gets sent.
    if (trimmed(said.ChatMsg).empty()) return EErrorCode::IllegalRequest;
    if (request.role.game.BaseInfo.VipLevel < (isHorn ? kHornVipLevel : kChatVipLevel))
        return EErrorCode::NotOffered;

    // Stands after the checks of text and VIP level, so a line refused by those costs neither horn
    // nor turn.
    const auto refusal = isHorn ? payCosts(request.role, {{ECommonAwardType::Horn, 0, 1}})
                                : takeTurn(request.role, *findChatPause(channel->type));
    if (refusal) return *refusal;
    if (const auto unheard =
            channel->speak(request, signedBy(request.role.game.BaseInfo, kOffice.of(request.role), said)))
        return *unheard;
    if (isHorn) reportDeed(request.role, Deed::SpeakWithHorn);
    return Value::record({{"CDInfo", request.role.game["CDInfo"]}});
}

// --- What was said before -------------------------------------------------------------------------------

/// The newest first, as notices list them.
Value newestFirst(const ChatLines& lines) { return toValue(ChatLines(lines.rbegin(), lines.rend())); }

/// One for each sender, who is told of as in the latest line.
Value conversations(const ChatLines& unheard) {
    Value all = Value::list();
    // Going backwards, the first line met of a sender is their latest and makes the entry. Lines
    // A1, B1, A2 give A with A2 and A1, then B with B1.
    for (const ChatMessage& message : std::views::reverse(unheard)) {
        Value::List& told = all.changeItems();
        auto found = std::ranges::find(told, message.SenderId,
                                       [](const Value& one) { return one["SenderId"].whole(); });
        // insert answers where the new entry stands; until then `found` is the end and can't be
        // followed.
        if (found == told.end()) found = told.insert(found, toValue(message));
        found->member("RecordList").push(toValue(message));
    }
    return all;
}

void tellWhatWasSaid(Role& role, Players& players) {
    // Comes first, so that what the cast has said in the meantime is in the channels before they
    // are read.
    catchUpWithTalk(players);
    const int legion = legionOfPlayer(role);
    const ChatLines& unheard = kUnheard.of(role);
    // These lines go out now, so the wait of the heartbeat counts from here.
    if (!unheard.empty()) kSent.of(role) = serverTime();
    role.notices.emplace_back(
        MSG_ID::WS_ChatRecord_Ntf,
        Value::record(
            {{"ChatWorldRecord", newestFirst(worldLines(players))},
             {"ChatLegionRecord", legion ? newestFirst(legionLines(players, legion)) : Value::list()},
             {"ChatSystemRecord", newestFirst(systemLines(players))},
             {"ChatPrivateRecord", conversations(unheard)}}));
}

const RegisterServices<EFuncType::Chat> services{{MSG_ID::WS_Chat_Send_Req, speak}};
const OnArrival record{tellWhatWasSaid};
/// A client whose heart beats has what it was sent.
const OnHeartBeat heard{[](Role& role) {
    const Role& noted = role;
    // Sent at 100, the lines are cleared by a beat at 110 or later, not by one at 109.
    if (!kUnheard.of(noted).empty() && serverTime() >= kSent.of(noted) + kOnItsWay) kUnheard.of(role).clear();
}};
/// Another legion has talked of other things.
const OnServed moved{[](const Role& before, Role& role, const Value&) {
    // Joining and leaving count as changes too, as no legion is 0.
    if (role.server && legionOfPlayer(before) != legionOfPlayer(role)) tellWhatWasSaid(role, *role.server);
}};

}  // namespace
