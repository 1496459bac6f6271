/*
 * Lays out the lines of a chat list. Each row holds three variants, for notices, the player's own
 * words and those of others, and showLine picks one and fills it. The bubble is fitted to the
 * words first; the alignment and the translate button then build on the finished size.
 */
#include "gamelogic/chat/chatLines.h"

#include "base/text/TimeText.h"
#include "gamebase/widget/RichLabel.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamelogic/chat/playerText.h"
#include "gamelogic/common/PlayerCard.h"
#include "protocol/common/Messages.h"
#include "tables/formation/FormationEnums.h"

namespace {

constexpr float kNarrowestBubble = 100, kBesideTheWords = 48, kBesideTheBubble = 12;

// A touch on one's own head only gives a hint. For anybody else the formation is requested, marked
// as a friend's or a stranger's, and the touched words go along with the request.
void onHeadTouch(const ChatMessage& message) {
    if (message.SenderId == g_Self->getPlayerId()) return g_Self->tipTouchSelf();
    const bool isFriend = g_Self->kFriendHandler->isFriendByRoleId(message.SenderId);
    ask::WS_Player_Formation_Req(message.SenderId, isFriend ? EFormationTip::Friend : EFormationTip::Stranger,
                                 message.ChatMsg);
}

/// The bubble closes around the words; what is too long for it wraps.
void showWords(Parts& line, const std::string& words) {
    auto& content = line.part<RichLabel>("content");
    content.setRichString(withFaces(words));
    Node& bubble = line.part("spframe");
    // Words that wrap are wider than the box, so the box limits them. With a box of 400, words of
    // 200 give a bubble of 248, words of 900 one of 448, and words of 20 give 68, which is raised
    // to 100.
    const float width = std::min(widthOf(content), content.contentSize().width) + kBesideTheWords;
    bubble.setContentSize({std::max(width, kNarrowestBubble), bubble.contentSize().height});
}

/// The player's own words stand at the right, unless they wrap.
void alignAnswer(Parts& line) {
    auto& content = line.part<RichLabel>("content");
    const Size box = content.contentSize();
    // widthOf measures the words as if on one line, so a width beyond the box means that they
    // wrap.
    content.setBox(box, widthOf(content) > box.width ? engine::HAlign::Left : engine::HAlign::Right,
                   engine::VAlign::Center);
}

// Shifts the time by the player's time zone difference before it is written as hours and minutes.
std::string clockTime(double time) {
    return qyUtil::SprintfHHMM(time + g_Self->kTimeHandler->getTimeZoneDelt());
}

void showSpeaker(Parts& line, const ChatMessage& message) {
    showPlayer(line.root(), toValue(senderOf(message)));
    line.setText("chattm", clockTime(message.ChatTm));
    showWords(line, message.ChatMsg);
}

// Must come after showWords, because the button is placed from the right edge of the fitted
// bubble. Half its own width is added since its position is taken as its middle: with the edge at
// 300 and a button of 40 it stands at 332.
void showTranslateButton(Parts& line, const ChatMessage& message) {
    Node& button = line.part("btnTranslate");
    const Node& bubble = line.part("spframe");
    button.setVisible(isForeign(message.ChatMsg));
    button.setPosition(bubble.boundingBox().right() + kBesideTheBubble + button.contentSize().width / 2,
                       button.position().y);
    line.onTap("btnTranslate", [words = message.ChatMsg] { askForTranslation(E_TRAN_TYPE::CHAT, words); });
}

Parts variant(Row& row, std::string_view name) {
    Node& shown = row.part(name);
    showAlone(shown);
    return Parts(shown);
}

void showLine(Row& row, const ChatMessage& message) {
    if (!message.isPlayers()) {
        Parts notice = variant(row, "notice");
        notice.setText("chattm", clockTime(message.ChatTm));
        return showWords(notice, message.ChatMsg);
    }
    const bool isOwn = message.SenderId == g_Self->getPlayerId();
    Parts line = variant(row, isOwn ? "own" : "players");
    showSpeaker(line, message);
    line.setShown("sphorn", message.IsHorn == 1);
    // In a private talk the head gets no touch. The message is copied into the callback, which may
    // run long after the list was filled.
    if (message.ChatType != EChatType::EPrivate) line.onTap("btnHead", [message] { onHeadTouch(message); });
    isOwn ? alignAnswer(line) : showTranslateButton(line, message);
}

}  // namespace

void showLines(RowList& list, const std::vector<ChatMessage>& lines) {
    list.fill(lines, showLine);
    list.scrollTo(list.count() - 1);
}
