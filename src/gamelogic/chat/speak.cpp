/*
 * Tells whether the player may speak, and completes and sends what is said. sayTyped() checks
 * channel limits, empties the field and hands the words to say(), which stamps the time, adds the
 * line to the chat handler and then sends it. The VIP level and empty input are not tested on that
 * path, so callers ask whyNotSay() first.
 */
#include "gamelogic/chat/speak.h"

#include "base/text/TextCheck.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/chat/ChatLimits.h"

namespace {

enum Text { NeedsVip = 10124, TypeHere = 11091 };

}  // namespace

void say(ChatMessage message) {
    const auto office = told<OfficeInfo>();
    message = saidBy(g_GameData.BaseInfo, office, std::move(message));
    // Done before the message is both shown and sent, so that the two carry the same words.
    message.ChatMsg = qyUtil::repValidText(message.ChatMsg);
    message.ChatTm = serverNow();
    g_Self->kChatHandler->onNewChatNtf(message);
    g_WsMsgHandler->WS_Chat_SendReq(toValue(message));
}

std::string speakingLock(int vipLevel) {
    // Where level 3 is needed, level 2 gets the text and level 3 an empty one.
    return g_Self->getVipLevel() < vipLevel ? formatText(NeedsVip, vipLevel) : "";
}

void invite(engine::EditBox& input) {
    const std::string lock = speakingLock(kChatVipLevel);
    input.setPlaceholder(lock.empty() ? getStringTable(TypeHere) : lock);
}

std::string whyNotSay(const engine::EditBox& input) {
    if (const std::string lock = speakingLock(kChatVipLevel); !lock.empty()) return lock;
    // Nobody would see a message of emoji that no font has.
    const bool showsNothing = engine::Label::measure(trimmed(input.text()), {}).width == 0;
    return showsNothing ? getStringTable(texts::NothingTyped) : "";
}

void sayTyped(EChatType channel, engine::EditBox& input, const ToldId& target) {
    const qyChatHandler& chat = *g_Self->kChatHandler;
    // This and the next two exits leave the input untouched, so the player's words are not lost.
    if (channel == EChatType::EPrivate && target == 0) return;
    if (chat.chatLimit(channel, target)) return;
    if (!chat.isCdEnd(channel)) return g_Bubble.bubbleInfo(texts::SpeaksTooOften);
    // The words are copied into a string of their own before the field is emptied.
    const std::string typed(trimmed(input.text()));
    input.setText("");
    invite(input);
    say({.ChatType = channel, .ChatMsg = typed, .TargetId = target});
}
