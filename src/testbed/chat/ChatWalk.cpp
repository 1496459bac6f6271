/*
 * Plays through the chat: writing to the world, blowing a horn, talking in private and buying
 * horns. The player's own lines are typed into the windows, while those of others are made up by
 * hear() and reach the client as messages from the server. The checks read both the handler's list
 * of world lines and the text on the screen.
 */
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "protocol/Frame.h"
#include "protocol/chat/Messages.h"
#include "testbed/Walk.h"

namespace {

const std::vector<ChatMessage>& worldLines() { return g_Self->kChatHandler->worldChats; }

// Wraps the words in the frame of a server notice and sends it down the game's line, so the client
// handles it like any other. The time is taken from the latest world line, so there must already
// be one.
void hear(LocalGame& game, EChatType channel, const ToldId& speaker, const std::string& name,
          const std::string& words) {
    const ChatMessage message{.ChatType = channel,
                              .ChatMsg = words,
                              .SenderId = speaker,
                              .SenderName = name,
                              .SenderLevel = 60,
                              .SenderHeadId = 2002,
                              .ChatTm = worldLines().back().ChatTm,
                              .TargetId = g_GameData.BaseInfo.PlayerId};
    game.lines().tell(writeFrame(MSG_ID::WS_Chat_Ntf, Value::record({{"RetData", toValue(message)}})));
}

void answerInPrivate(LocalGame& game, const ToldId& speaker, const std::string& name,
                     const std::string& words) {
    hear(game, EChatType::EPrivate, speaker, name, words);
}

}  // namespace

WALK(chat_channels, Veteran) {
    player.tap("btnChat");
    player.type("nodebottom/inputBox", "桃园结义");
    player.tap("nodebottom/btnFace");
    player.tapRow(20);
    // Taps the spot where tab4 stands, not the control itself; the line sent next still lands in
    // the world chat.
    player.tapAt(player.middleOf(*player.find("tab4")));
    player.tap("nodebottom/btnSend");
    // The face chosen from the list travels as a code beginning with "#0" behind the words.
    CHECK(worldLines().back().ChatMsg.starts_with("桃园结义#0"));
    CHECK(player.seesText("桃园结义"));

    player.tap("btnHorn");
    player.type("panel/inputBox",
                "今晚八点，虎牢关前集合，一起讨伐魔王董卓！联盟兄弟都要到场，不见不散，来者有赏。");
    player.tap("panel/btnSend");
    CHECK(!g_Broadcast->isScrolling());
    player.rest(1.5);
    picture("horn");

    player.tapEach({"tab2", "tab4", "tab1"});
    hear(game, EChatType::EWorld, 950, "Longinus", "Well met, my lord!");
    CHECK(player.seesText("Longinus"));
    player.tapRow("Longinus", "btnTranslate");
    player.pressBack();
    player.tapRow(0, "btnHead");
    player.tap("btnReport");
    CHECK(player.toast().starts_with("举报"));
    player.tapRow(0, "btnHead");
    player.tap("btnPrivateChat");
    player.type("page/inputBox", "久仰大名，今日得见，三生有幸！改日可否一同讨伐虎牢关外的魔王呢？");
    player.tap("page/btnSend");
    CHECK(player.seesText("久仰大名"));
    // The answer has to carry the id of the player whose private chat is open, which the handler
    // knows, to appear in this conversation.
    answerInPrivate(game, g_Self->kChatHandler->curPrivateChatPlayerInfo->playerId, "许都游侠",
                    "幸会，幸会！#003");
    player.rest(4);
    player.type("page/inputBox", "好！");
    player.tap("page/btnSend");
    answerInPrivate(game, 950, "卧龙", "主公可否借一步说话？");
    // The earlier answer must still be on show after the line from speaker 950 has arrived.
    CHECK(player.seesText("幸会"));
    player.rest(1);
    picture("private");
}

WALK(chat_horns, Veteran, [](Role& role) { role.game.Wealth.set(ECommonAwardType::Horn, 0); }) {
    player.tapEach({"btnChat", "btnHorn", "btnPlus", "btnPlus", "btnSure"});
    // The role starts with no horns, so btnHorn leads to buying them: one, raised twice, makes 3.
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::Horn], 3);
    player.tap("btnHorn");
    CHECK_EQ(player.read("hornNum"), "3");
}
