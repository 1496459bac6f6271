/*
 * Sorts incoming lines into the channels' lists or the device's files of private talks, and tracks
 * partners, unread marks and blocked players beside them. At login onLoginChatNtf rebuilds the
 * channels and loads the partners; afterwards onNewChatNtf takes a line, cleans it, stores it by
 * its type and sends an event. Private lines pass through newPrivateChat, which drops those
 * already on the device and saves the rest. Blocking a player also takes them off the partners and
 * clears their unread mark.
 */
#include "gamecore/player/chat/qyChatHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/util/Durations.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/ownKeys.h"
#include "gamecore/player/chat/DeviceFile.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/chat/qyChatHelp.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "platform/Url.h"
#include "platform/Utf8.h"
#include "protocol/chat/ChatPause.h"
#include "tables/chat/ChatLimits.h"

namespace {

constexpr double kOldestSeconds = 8 * kHour;
// From this VIP level on, chatLimit lets the player speak in the world channel and write to
// players who aren't friends.
constexpr int kVipOfStrangers = 2;

using Lines = std::vector<ChatMessage>;

std::string shieldFile() { return platform::percentEncode(ofRole("shielding")) + ".txt"; }
/// Earlier versions had one for all players of the device.
std::string shieldFileToRead() { return hasDeviceFile(shieldFile()) ? shieldFile() : "shielding.txt"; }

bool isOwn(const ChatMessage& message) { return message.SenderId == g_Self->getPlayerId(); }

// Lines of both directions thus land in the same conversation, whoever wrote them.
ToldId partnerOf(const ChatMessage& message) { return isOwn(message) ? message.TargetId : message.SenderId; }

void keep(Lines& lines, const ChatMessage& message) {
    // A full list loses its first line before the new one is added, which relies on lines standing
    // oldest first.
    if (lines.size() >= CHAT_MAX_LINE) lines.erase(lines.begin());
    lines.push_back(message);
}

bool isTooOld(const ChatMessage& message) { return message.ChatTm < serverNow() - kOldestSeconds; }

/// One line of whole characters, and no more of them than a screen can show.
std::string shown(std::string_view said, std::size_t most) {
    // A character takes at most 4 bytes in UTF-8, so for 240 characters the first 960 bytes are
    // enough. A character split by the cut is at least the 241st, and the next step drops it.
    std::u32string characters = platform::decodeUtf8(said.substr(0, 4 * most));
    characters.resize(std::min(characters.size(), most));
    // Carriage returns go altogether, so that one followed by a line feed leaves a single space.
    std::erase(characters, U'\r');
    std::ranges::replace(characters, U'\n', U' ');
    return platform::encodeUtf8(characters);
}

/// Others may have sent anything.
ChatMessage cleaned(ChatMessage message) {
    constexpr std::size_t kLongestLine = 240, kLongestName = 24;
    message.ChatMsg = shown(message.ChatMsg, kLongestLine);
    message.SenderName = shown(message.SenderName, kLongestName);
    return message;
}

/// Notices list the newest first.
Lines oldestFirst(const Value& record) {
    Lines lines;
    for (const Value& said : std::views::reverse(record.items()))
        lines.push_back(cleaned(readAs<ChatMessage>(said)));
    return lines;
}

/// The player's own latest line may still be on its way to the server, which then doesn't tell of it.
void keepOnItsWay(const Lines& before, Lines& told) {
    if (before.empty() || !isOwn(before.back())) return;
    const ChatMessage& latest = before.back();
    // After a minute the line is no longer taken to be under way.
    if (serverNow() - latest.ChatTm > kMinute) return;
    const bool isTold = std::ranges::any_of(
        told, [&](const ChatMessage& line) { return isOwn(line) && line.ChatMsg == latest.ChatMsg; });
    // The line is added only behind lines that aren't newer, which keeps the list in order of
    // time.
    if (!isTold && (told.empty() || told.back().ChatTm <= latest.ChatTm)) keep(told, latest);
}

}  // namespace

qyChatHandler::qyChatHandler()
    : shielding(readAs<std::vector<ShieldedPlayer>>(readDeviceList(shieldFileToRead()))) {
    const auto own = std::ranges::find(transList(), g_eLanguage, &TranslationLanguage::lan);
    defaultTransLan = own == transList().end() ? "en" : own->t_lan;
}

// --- What was said --------------------------------------------------------------------------------------

void qyChatHandler::onLoginChatNtf(const Value& notice) {
    // After a broken connection they are told anew.
    const Lines world = std::exchange(worldChats, {}), legion = std::exchange(cityChats, {});
    // Inserting also leaves out lines that are too old, and in the world channel those of blocked
    // players.
    for (const ChatMessage& said : oldestFirst(notice["ChatWorldRecord"])) insert2WorldChat(said);
    for (const ChatMessage& said : oldestFirst(notice["ChatLegionRecord"])) insert2CityChat(said);
    // Runs after the told lines are in, since it looks among them for the player's latest one.
    keepOnItsWay(world, worldChats);
    keepOnItsWay(legion, cityChats);
    if (cityChats.empty()) notifyChat_legion = false;
    const Lines ofTheGame = oldestFirst(notice["ChatSystemRecord"]);
    // The old system lines stay when the notice brings none.
    if (!ofTheGame.empty()) systemChats.clear();
    for (const ChatMessage& said : ofTheGame) keep(systemChats, said);

    // Has to precede the loop, which adds to the partners and unread marks and saves them: with
    // the lists still empty it would overwrite those on the device.
    loadChatObjList();
    for (const Value& told : notice["ChatPrivateRecord"].items()) {
        // A talk names its sender as a line does.
        const ChatPartner sender = senderOf(cleaned(readAs<ChatMessage>(told)));
        if (sender.playerId == 0 || isShielded(sender.playerId)) continue;
        const Lines lines = oldestFirst(told["RecordList"]);
        if (sender.playerId == g_Self->getPlayerId()) {
            // When a talk names the player as its sender, the target of its oldest line tells
            // whose conversation it is. The lines are stored, but the partner is neither marked
            // unread nor listed.
            if (!lines.empty()) newPrivateChat(lines.front().TargetId, lines);
            continue;
        }
        // Lines that the device already has don't make the partner unread again.
        if (newPrivateChat(sender.playerId, lines)) markUnread(sender.playerId);
        if (!isInObjectList(sender)) addChatObjList(sender);
    }
}

void qyChatHandler::onNewChatNtf(const ChatMessage& message) {
    using namespace qyGameEvent;
    // The flag drops with each new line and is worked out anew by onSecond.
    notifyChat = false;
    chatNtf = cleaned(message);
    if (isShielded(message.SenderId)) return;
    switch (message.ChatType) {
        case EChatType::EWorld:
            if (message.IsHorn == 1) hearHorn(chatNtf);
            insert2WorldChat(chatNtf);
            g_GameEventMgr->sendEvent(Event_Chat_Msg);
            return g_GameEventMgr->sendEvent(Event_Chat_Ntf);
        case EChatType::ESystem:
            keep(systemChats, chatNtf);
            return g_GameEventMgr->sendEvent(Event_Chat_Ntf);
        case EChatType::ELegion:
            insert2CityChat(chatNtf);
            notifyChat_legion = true;
            return g_GameEventMgr->sendEvent(Event_Chat_Ntf);
        case EChatType::EPrivate:
            return g_GameEventMgr->sendEvent(hearInPrivate(chatNtf) ? Event_Chat_NewPrivateMsg
                                                                    : Event_Chat_Ntf);
    }
}

void qyChatHandler::hearHorn(const ChatMessage& message) {
    keep(hornChats, message);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Chat_Horn);
}

bool qyChatHandler::hearInPrivate(const ChatMessage& message) {
    if (!message.isPlayers()) return false;
    // Own lines are stored as well; only what others write goes on to the list of partners and the
    // unread marks.
    newPrivateChat(partnerOf(message), {message});
    if (isOwn(message)) return false;
    // This also renews what is listed of a known partner, so the call does more than ask.
    const bool isNew = !isInObjectList(senderOf(message));
    if (isNew) addChatObjList(senderOf(message));
    markUnread(message.SenderId);
    return isNew;
}

void qyChatHandler::takeBack(const ChatMessage& message) {
    const auto takeFrom = [&](Lines& lines) {
        // The search starts from the latest line; sender and time identify it, not the text.
        const auto found = std::ranges::find_if(std::views::reverse(lines), [&](const ChatMessage& line) {
            return isOwn(line) && line.ChatTm == message.ChatTm;
        });
        // A reverse iterator's base lies one place behind its element, so it is moved on by one
        // first: for the last of 5 lines base() is end(), and after the step it is index 4.
        if (found != lines.rend()) lines.erase(std::next(found).base());
    };
    if (message.ChatType == EChatType::EPrivate) {
        Lines lines = getPrivateChatData(message.TargetId);
        takeFrom(lines);
        qyChatHelp::saveChatInfoTofile(lines, message.TargetId);
    } else {
        takeFrom(message.ChatType == EChatType::ELegion ? cityChats : worldChats);
    }
    chatNtf = message;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Chat_Ntf);
}

void qyChatHandler::insert2WorldChat(const ChatMessage& message) {
    if (!isTooOld(message) && !isShielded(message.SenderId)) keep(worldChats, message);
}

void qyChatHandler::insert2CityChat(const ChatMessage& message) {
    if (!isTooOld(message)) keep(cityChats, message);
}

const std::vector<ChatMessage>& qyChatHandler::getChatDatasByType(EChatType type) const {
    static const Lines none;
    return type == EChatType::EWorld    ? worldChats
           : type == EChatType::ELegion ? cityChats
           : type == EChatType::ESystem ? systemChats
                                        : none;
}

// --- Speaking -------------------------------------------------------------------------------------------

bool qyChatHandler::isCdEnd(EChatType type) const {
    // After a break in the line only the game login tells what was said last.
    const auto atLogin = ifTold<CDInfo>();
    if (!cdInfo && !atLogin) return true;
    const ChatPause* pause = findChatPause(type);
    if (!pause) return false;
    // The client's clock is some seconds behind. What lies further ahead was noted by one that was wrong.
    constexpr double kClocksApart = 60;
    const auto isOver = [pause](const std::optional<CDInfo>& told) {
        // Negative for the past. With a pause of 10 seconds, a line said 12 seconds ago gives -12
        // and the pause is over; one said 5 seconds ago still blocks. A time 30 seconds ahead
        // blocks too, while 90 seconds ahead exceeds the 60 allowed and counts as over.
        const double ahead = secondsUntil(told.value_or(CDInfo()).*pause->spoken);
        return -ahead > static_cast<double>(pause->seconds()) || ahead > kClocksApart;
    };
    // Both pauses must be over, so the source that holds the player back longer decides.
    return isOver(cdInfo) && isOver(atLogin);
}

bool qyChatHandler::chatLimit(EChatType type, const ToldId& target) const {
    constexpr int kVipNeeded = 26001, kNoFriend = 26002;
    if (g_Self->getVipLevel() >= kVipOfStrangers) return false;
    if (type == EChatType::EWorld) {
        g_Bubble.bubbleInfo(kVipNeeded, kVipOfStrangers);
        return true;
    }
    if (type != EChatType::EPrivate || g_Self->kFriendHandler->isFriendByRoleId(target)) return false;
    g_Bubble.bubbleInfo(kNoFriend);
    return true;
}

// --- In private -----------------------------------------------------------------------------------------

bool qyChatHandler::newPrivateChat(const ToldId& partnerId, Lines lines) {
    Lines history = getPrivateChatData(partnerId);
    const auto key = [](const ChatMessage& line) {
        return std::tie(line.SenderId, line.ChatTm, line.ChatMsg);
    };
    std::erase_if(lines,
                  [&](const ChatMessage& line) { return std::ranges::count(history, key(line), key); });
    // Partner id 0 is nobody's, and without a new line the file needn't be written.
    if (partnerId == 0 || lines.empty()) return false;
    for (const ChatMessage& line : lines) keep(history, line);
    qyChatHelp::saveChatInfoTofile(history, partnerId);
    return true;
}

std::vector<ChatMessage> qyChatHandler::getPrivateChatData(const ToldId& partnerId) const {
    return qyChatHelp::getPlayerChatInfo(partnerId);
}

void qyChatHandler::loadChatObjList() {
    chatobjList = qyChatHelp::getChatPlayerList();
    std::erase_if(chatobjList, [this](const ChatPartner& partner) {
        return isShielded(partner.playerId) || partner.playerId == g_Self->getPlayerId();
    });
    // The marks are filtered by the partners loaded above, so the order matters. A mark for
    // somebody who isn't listed would keep notifyChat set with no entry to match it.
    notifyChat_private = qyChatHelp::getUnread();
    std::erase_if(notifyChat_private, [this](const ToldId& senderId) {
        return !std::ranges::count(chatobjList, senderId, &ChatPartner::playerId);
    });
}

void qyChatHandler::addChatObjList(const ChatPartner& partner) {
    if (partner.playerId == g_Self->getPlayerId() || isShielded(partner.playerId)) return;
    // The old entry goes first, so the partner moves to the front and isn't listed twice.
    std::erase_if(chatobjList, [&](const ChatPartner& old) { return old.playerId == partner.playerId; });
    // Makes room for one more: with the limit reached, the partner at the end leaves, and with
    // them the unread mark but not the conversation file.
    while (chatobjList.size() >= CHAT_MAX_OBJECT) {
        delPrivateRecord(chatobjList.back().playerId);
        chatobjList.pop_back();
    }
    chatobjList.insert(chatobjList.begin(), partner);
    qyChatHelp::saveChatPlayerList(chatobjList);
}

void qyChatHandler::delChatObjList(const ToldId& playerId) {
    std::erase_if(chatobjList, [&](const ChatPartner& partner) { return partner.playerId == playerId; });
    // This is a copy of the partner, which the erasing above doesn't touch, so it is cleared here.
    if (curPrivateChatPlayerInfo && curPrivateChatPlayerInfo->playerId == playerId)
        curPrivateChatPlayerInfo.reset();
    delPrivateRecord(playerId);
    qyChatHelp::saveChatPlayerList(chatobjList);
}

/// What the partner has become shows at once, and is saved with the next change of the list.
bool qyChatHandler::isInObjectList(const ChatPartner& sender) {
    const auto known = std::ranges::find(chatobjList, sender.playerId, &ChatPartner::playerId);
    if (known == chatobjList.end()) return false;
    *known = sender;
    return true;
}

// --- What is unread -------------------------------------------------------------------------------------

void qyChatHandler::markUnread(const ToldId& senderId) {
    if (isInPrivateRecord(senderId)) return;
    notifyChat_private.push_back(senderId);
    qyChatHelp::saveUnread(notifyChat_private);
}

bool qyChatHandler::isInPrivateRecord(const ToldId& senderId) const {
    return std::ranges::count(notifyChat_private, senderId) > 0;
}

void qyChatHandler::delPrivateRecord(const ToldId& senderId) {
    if (std::erase(notifyChat_private, senderId) > 0) qyChatHelp::saveUnread(notifyChat_private);
}

void qyChatHandler::onSecond() { notifyChat = notifyChat_legion || !notifyChat_private.empty(); }

// --- Who is blocked -------------------------------------------------------------------------------------

/// In a list of an earlier version another player of this device may have blocked this one.
bool qyChatHandler::isShielded(const ToldId& playerId) const {
    return playerId != g_Self->getPlayerId() &&
           std::ranges::count(shielding, playerId, &ShieldedPlayer::playId) > 0;
}

void qyChatHandler::saveShielding(const ShieldedPlayer& player) {
    if (isShielded(player.playId)) return;
    shielding.insert(shielding.begin(), player);
    // Writes the role's own file, which shieldFileToRead prefers to the shared one from then on.
    writeDeviceList(shieldFile(), toValue(shielding));
    delChatObjList(player.playId);
}

void qyChatHandler::delShielding(const ToldId& playerId) {
    const auto found = std::ranges::find(shielding, playerId, &ShieldedPlayer::playId);
    if (found != shielding.end()) shielding.erase(found);
    // Written even when the list is now empty: with the role's own file missing, the next start
    // would read the shared list again.
    writeDeviceList(shieldFile(), toValue(shielding));
}

// --- Translations ---------------------------------------------------------------------------------------

const std::vector<TranslationLanguage>& qyChatHandler::transList() {
    using enum ELanguageType;
    // Static, so that each call returns the same vector; the constructor compares iterators from
    // separate calls.
    static const std::vector<TranslationLanguage> languages = {
        {"简体中文", zh_cn, "zh"}, {"繁體中文", zh_tw, "cht"}, {"English", en, "en"},
        {"日本語", ja, "jp"},      {"한국인", ko, "kor"},      {"Việt", vi, "vie"},
        {"ไทย", th, "th"},         {"русский язык", ru, "ru"}, {"Filipino", ph, "fil"},
    };
    return languages;
}
