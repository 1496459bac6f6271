/*
 * Drives the chat from both ends. Lines are typed and sent through the window like a player's, or
 * handed straight to the handler as if the server had told them; the tests then read the handler's
 * lists, the window's controls and the requests that the game has recorded. Window and tests look
 * at the same handler, the one held by the logged-in player, so whatever a test stores there shows
 * up on screen. What must outlive a session is checked by building a second handler, which can
 * only know what was kept on the device.
 */
#include "base/util/qyGameCore.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/chat/qyChatHelp.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/playerText.h"
#include "localserver/ServerTime.h"
#include "platform/Files.h"
#include "protocol/Frame.h"
#include "protocol/chat/Messages.h"
#include "tables/chat/ChatLimits.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class ChatWndTest : public AsVeteran {
protected:
    static qyChatHandler& chat() { return *g_Self->kChatHandler; }
    // Stamped with the present, so a test that needs an old line has to move ChatTm back itself.
    // Only a private line is addressed to the player; the other channels carry 0 as their target.
    static ChatMessage said(const std::string& words, const ToldId& speaker = 77,
                            EChatType channel = EChatType::EWorld) {
        return {.ChatType = channel,
                .ChatMsg = words,
                .SenderId = speaker,
                .SenderName = "somebody",
                .SenderHeadId = 2002,
                .ChatTm = serverNow(),
                .TargetId = channel == EChatType::EPrivate ? g_Self->getPlayerId() : 0};
    }
    static std::vector<std::string> wordsOf(const std::vector<ChatMessage>& lines) {
        std::vector<std::string> words;
        for (const ChatMessage& line : lines) words.push_back(line.ChatMsg);
        return words;
    }
    /// As the game finds them when it is started anew.
    static std::vector<ToldId> unreadAfterRestart() {
        // The login record is empty, so the unread partners found here can only come from what the
        // first handler stored.
        qyChatHandler anew;
        anew.onLoginChatNtf(Value::record());
        return anew.notifyChat_private;
    }
    // Counts the node itself and everything below it, so a leaf gives 1.
    static int countNodes(const Node& tree) {
        int count = 1;
        for (const NodePtr& child : tree.children()) count += countNodes(*child);
        return count;
    }
    ManualServerClock clock;

    void openChat() {
        showChat();
        player.waitForWindow("qyChatWnd");
        player.rest(1);
    }
    // Works on the box below the public channels; the page for private talks has its own under
    // "page/".
    void type(const std::string& words) {
        player.type("nodebottom/inputBox", words);
        player.tap("nodebottom/btnSend");
    }
};

TEST_F(ChatWndTest, AnOwnLineShowsAtOnceAndIsTakenBackWhenItIsRefused) {
    openChat();
    type("first");
    EXPECT_EQ(chat().worldChats.back().ChatMsg, "first") << "before the server has answered";
    player.rest(1);
    // Only one second has passed, so the client itself refuses. The words must stay in the box,
    // because the tap after the wait sends them without typing them again.
    type("too soon");
    EXPECT_EQ(player.toast(), "发言太频繁，请稍后再试");
    EXPECT_EQ(player.read("nodebottom/inputBox"), "too soon");

    clock.now += 12;
    player.rest(12);
    // The client's own wait is over by now, so the line is shown and sent, and only the server's
    // refusal can take it back.
    game.switches().refuseNext = EErrorCode::CoolingDown;
    player.tap("nodebottom/btnSend");
    player.rest(1);
    EXPECT_EQ(chat().worldChats.back().ChatMsg, "first");
    EXPECT_FALSE(player.seesText("too soon"));
    // These are "first" and the refused "too soon". The attempt made during the wait never left
    // the client.
    EXPECT_THAT(game.sent(MSG_ID::WS_Chat_Send_Req), SizeIs(2));
}

/// The device's clock ran ahead for an evening.
TEST_F(ChatWndTest, ALineFromATimeThatIsStillToComeHoldsNobodyBack) {
    openChat();
    // Stores a last world line that lies the given number of seconds ahead of now, and answers
    // whether the wait after it counts as over.
    const auto mayTalkAfterOneAt = [&](double ahead) {
        g_GameData.store("CDInfo.ChatWorldCD", serverNow() + ahead);
        return chat().isCdEnd(EChatType::EWorld);
    };
    // A day ahead can't be a real last line and is ignored, while three seconds ahead is within
    // what clocks differ by and still holds the player back.
    EXPECT_TRUE(mayTalkAfterOneAt(24 * 3600));
    EXPECT_FALSE(mayTalkAfterOneAt(3)) << "the client's clock is always a little behind the server's";
    EXPECT_FALSE(mayTalkAfterOneAt(-3));
    // Now the handler's own time is the impossible one, and the stored time is three seconds old.
    // Ignoring the first must not lose the second.
    chat().cdInfo = CDInfo{.ChatWorldCD = static_cast<std::int64_t>(serverNow()) + 24 * 3600};
    EXPECT_FALSE(mayTalkAfterOneAt(-3)) << "what was said since counts";
}

TEST_F(ChatWndTest, WhatNobodyCouldSeeIsNotSent) {
    openChat();
    // A blank and an emoji leave nothing to show, so the player is asked for words and no request
    // goes out.
    type(" 😀");
    EXPECT_EQ(player.toast(), "请输入内容");
    EXPECT_THAT(game.sent(MSG_ID::WS_Chat_Send_Req), IsEmpty());
}

TEST_F(ChatWndTest, ALineTypedWhileTheConnectionIsDownStaysWithItsSpeaker) {
    openChat();
    const auto count = [] {
        return std::ranges::count(chat().worldChats, "still there?", &ChatMessage::ChatMsg);
    };
    game.lines().isDown = true;
    // The way is blocked before the cut, so that the client can't be back before the line has been
    // typed.
    game.lines().cut();
    player.rest(0.2);
    player.type("nodebottom/inputBox", "still there?");
    player.tap("nodebottom/btnSend");
    game.lines().isDown = false;
    player.waitFor("the line to go out", [&] { return !game.sent(MSG_ID::WS_Chat_Send_Req).empty(); });
    player.rest(1);
    // Coming back brings a record that replaces the channel's lines. The line must survive that,
    // and it must not be there twice, once as the player's own and once as sent.
    EXPECT_EQ(count(), 1) << "the login's record of the channel doesn't know it yet";

    game.lines().cut();
    player.rest(5);
    EXPECT_EQ(count(), 1) << "now it does";
}

TEST_F(ChatWndTest, ShowsAtOnceWhatWasSaidWhileTheConnectionWasDown) {
    openChat();
    // The record comes as a whole frame while the window is open, so the open list has to follow
    // without being opened again.
    const Value record = Value::record({{"ChatWorldRecord", Value::list({toValue(said("meanwhile"))})}});
    game.lines().tell(writeFrame(MSG_ID::WS_ChatRecord_Ntf, Value::record({{"RetData", record}})));
    player.rest(0.2);
    EXPECT_TRUE(player.seesText("meanwhile"));
}

TEST_F(ChatWndTest, AFaceIsAddedWhereItJustFits) {
    openChat();
    auto& input = *dynamic_cast<EditBox*>(player.find("nodebottom/inputBox"));
    // The limit of 5 counts characters, not bytes: one for the word and four for "#012" just fit.
    // A second face would make nine, so it is left out whole and not cut to a piece of its code.
    input.setText("好");
    for (int times = 0; times < 2; ++times) appendTo(input, faceCode(12), 5);
    EXPECT_EQ(input.text(), "好#012");
}

TEST_F(ChatWndTest, WhatOthersWriteIsOnlyShown) {
    openChat();
    // Format signs, tags that are cut off, out of range or closed twice, broken UTF-8, a line
    // break and a very long word. Each line gets its own frames, so that it is also laid out and
    // not just stored.
    for (const std::string& words :
         {std::string("%s%n%d 100%"), std::string("[color=0xFF"), std::string("[face=99999999999999]#999"),
          std::string("\xFF\xC3 broken"), std::string("line\r\nend"), std::string(100'000, 'W'),
          std::string("[color=0xGG0000]x[/color][/color]")}) {
        chat().onNewChatNtf(said(words));
        player.rest(0.1);
    }
    // A tag without its closing bracket is plain text, so nothing is removed: 9 characters of
    // "[color=0x" and 500,000 more.
    EXPECT_EQ(bareWords("[color=0x" + std::string(500'000, 'F')).size(), 500'009u);
    EXPECT_TRUE(player.seesText("[face=99999999999999]#999"));
    // Third from the end of the seven lines above. The pair of carriage return and line feed
    // becomes a single blank.
    EXPECT_EQ(wordsOf(chat().worldChats)[chat().worldChats.size() - 3], "line end");

    chat().onNewChatNtf(said("before"));
    player.rest(0.1);
    // Measured with a filled list, as the mark for the flood below, which must not add nodes for
    // each line.
    const int nodes = countNodes(*showChat.wnd());
    for (int i = 0; i < 10'000; ++i) {
        ChatMessage horn = said(std::to_string(i));
        // Every odd number is a horn, so 5,000 of the lines go to the horns' list as well, and all
        // of them arrive without a frame in between.
        horn.IsHorn = i % 2;
        chat().onNewChatNtf(horn);
    }
    player.rest(0.1);
    EXPECT_THAT(chat().worldChats, SizeIs(CHAT_MAX_LINE));
    EXPECT_LE(chat().hornChats.size(), CHAT_MAX_LINE);
    EXPECT_LE(countNodes(*showChat.wnd()), nodes + 50);
    EXPECT_TRUE(player.seesText("9999")) << "the newest is in view";
}

TEST_F(ChatWndTest, PrivateTalksStayOnTheDeviceForEachPartner) {
    const auto tell = [](const ToldId& speaker, const std::string& words) {
        chat().onNewChatNtf(said(words, speaker, EChatType::EPrivate));
    };
    tell(901, "one");
    tell(902, "two");
    tell(901, "three");
    // A partner stands here once, however many lines are unread, in the order of the first unread
    // one.
    EXPECT_THAT(chat().notifyChat_private, ElementsAre(901, 902));
    EXPECT_THAT(unreadAfterRestart(), ElementsAre(901, 902));
    // New partners go to the front, so 902 stands before 901, and the third line doesn't move 901
    // up again.
    EXPECT_EQ(chat().chatobjList.front().playerId, 902) << "a known partner stays in place";
    EXPECT_THAT(wordsOf(chat().getPrivateChatData(901)), ElementsAre("one", "three"));

    openChat();
    player.tap("tab3");
    // The tab opens the talk at the front of the list, that of 902. Reading it must also clear the
    // stored mark, or it would be unread again after a restart.
    player.rest(1.5);
    EXPECT_THAT(chat().notifyChat_private, ElementsAre(901)) << "the latest partner's line has been read";
    EXPECT_THAT(unreadAfterRestart(), ElementsAre(901));
    player.type("page/inputBox", "answer");
    player.tap("page/btnSend");
    EXPECT_THAT(wordsOf(chat().getPrivateChatData(902)), ElementsAre("two", "answer"));

    // Deleting takes the partner off the list and passes on to the next one, but leaves the talk's
    // lines where they are.
    player.tap("page/btnDel");
    EXPECT_EQ(chat().curPrivateChatPlayerInfo->playerId, 901);
    EXPECT_THAT(qyChatHelp::getChatPlayerList(), SizeIs(1));
    EXPECT_THAT(chat().getPrivateChatData(902), SizeIs(2)) << "it comes back with the partner";
}

TEST_F(ChatWndTest, ABrokenFileCostsItsTalkAlone) {
    for (const ToldId& speaker : {901, 902}) chat().onNewChatNtf(said("old", speaker, EChatType::EPrivate));
    // Each talk has a file of its own, named after the player and the partner, so damage to one
    // can't reach the other.
    const std::string file = fmt::format("{}_901.txt", g_Self->getPlayerId());
    // A list that breaks off, a record in place of a list, nothing at all, and a list whose
    // entries aren't lines. After each of them the new line must still be taken in.
    for (const char* content : {"[{\"ChatMsg\": \"cut o", "{}", "", "[1, [], \"x\"]"}) {
        platform::writeFile(qyGameCore::Instance().writablePath(file), content);
        chat().onNewChatNtf(said("new", 901, EChatType::EPrivate));
        EXPECT_EQ(wordsOf(chat().getPrivateChatData(901)).back(), "new") << content;
        EXPECT_THAT(wordsOf(chat().getPrivateChatData(902)), ElementsAre("old"));
    }
}

TEST_F(ChatWndTest, NobodyHearsOfABlockedPlayer) {
    chat().onNewChatNtf(said("hello", 901, EChatType::EPrivate));
    // Blocking also works backwards: the unread mark and the partner's entry go with it.
    chat().saveShielding({.playId = 901, .name = "somebody"});
    EXPECT_THAT(chat().notifyChat_private, IsEmpty());
    EXPECT_THAT(chat().chatobjList, IsEmpty());
    // Compared by count, since the login may already have filled the channels.
    const std::size_t lines = chat().worldChats.size(), ofLegion = chat().cityChats.size();
    for (const EChatType channel : {EChatType::EWorld, EChatType::ELegion, EChatType::EPrivate})
        chat().onNewChatNtf(said("again", 901, channel));
    EXPECT_EQ(chat().worldChats.size(), lines);
    EXPECT_EQ(chat().cityChats.size(), ofLegion);
    EXPECT_THAT(chat().notifyChat_private, IsEmpty());

    EXPECT_TRUE(qyChatHandler().isShielded(901)) << "kept on the device";
    chat().delShielding(901);
    chat().onNewChatNtf(said("again", 901));
    EXPECT_EQ(chat().worldChats.size(), lines + 1);
    EXPECT_FALSE(qyChatHandler().isShielded(901));

    const ToldId own = g_Self->getPlayerId();
    // Put straight into the list, past saveShielding. The player's own lines have to be let
    // through even then.
    chat().shielding.push_back({.playId = own});
    chat().onNewChatNtf(said("mine", own));
    EXPECT_EQ(chat().worldChats.back().ChatMsg, "mine") << "whoever else on this device blocked the player";
}

TEST_F(ChatWndTest, ItsBandCallsOutOnlyWhatComesWhileItIsOpen) {
    const auto callOut = [](const std::string& words) {
        ChatMessage horn = said(words);
        horn.IsHorn = 1;
        chat().onNewChatNtf(horn);
    };
    // Neither this horn nor the one sent after the window was closed may be called out later; the
    // band starts with "now".
    callOut("an hour ago");
    openChat();
    player.pressBack();
    player.rest(1);
    callOut("while it was closed");
    openChat();
    player.tap("tab2");
    // Taken while the band is away, because the list has to shrink for it and get back exactly
    // this height.
    const float height = player.find("page/list")->contentSize().height;
    // Both come in the same moment, so the second has to wait its turn: after 1.5 seconds the
    // first is shown, seven seconds later the second, and after seven more the band is gone.
    callOut("now");
    callOut("next");
    player.rest(1.5);
    EXPECT_EQ(player.read("horn/content"), "somebody:now");
    EXPECT_LT(player.find("page/list")->contentSize().height, height) << "it stands above the lines";
    player.rest(7);
    EXPECT_EQ(player.read("horn/content"), "somebody:next");
    player.rest(7);
    EXPECT_EQ(player.find("page/list")->contentSize().height, height);
}

TEST_F(ChatWndTest, ReadsWhatWasSaidBeforeTheLoginAndReplacesItAfterABrokenConnection) {
    // Nine hours old, which is too old for the channel: it is missing from the lines expected
    // below.
    ChatMessage old = said("yesterday");
    old.ChatTm -= 9 * 3600;
    // The outer line names the partner and RecordList holds the talk, the newest line first. The
    // handler has to turn that order round.
    const auto talk = [](const ToldId& speaker) {
        return toValue(said("", speaker))
            .set("RecordList", Value::list({toValue(said("later", speaker, EChatType::EPrivate)),
                                            toValue(said("sooner", speaker, EChatType::EPrivate))}));
    };
    chat().saveShielding({.playId = 902});
    const Value record = Value::record(
        {{"ChatWorldRecord", Value::list({toValue(said("new")), toValue(said("older")), toValue(old)})},
         {"ChatPrivateRecord", Value::list({talk(901), talk(902)})}});
    chat().onLoginChatNtf(record);
    EXPECT_THAT(wordsOf(chat().getPrivateChatData(901)), ElementsAre("sooner", "later"));
    EXPECT_THAT(chat().notifyChat_private, ElementsAre(901)) << "nobody could open a blocked player's talk";
    // The same record once more, as after a new connection: the lines are replaced and not added a
    // second time.
    chat().onLoginChatNtf(record);
    EXPECT_THAT(wordsOf(chat().worldChats), ElementsAre("older", "new"));

    // Here the last line is the player's own, so its sender can't name the partner; TargetId does.
    // The talk must not end up under the player's own id, nor may the answer count as unread.
    ChatMessage answer = said("answer", g_Self->getPlayerId(), EChatType::EPrivate);
    answer.TargetId = 901;
    const Value own = toValue(answer).set("RecordList", Value::list({toValue(answer)}));
    chat().onLoginChatNtf(Value::record({{"ChatPrivateRecord", Value::list({own})}}));
    EXPECT_EQ(chat().getPrivateChatData(901).back().ChatMsg, "answer") << "it belongs to whom it was for";
    EXPECT_THAT(chat().notifyChat_private, ElementsAre(901));
}

TEST_F(ChatWndTest, TheOwnLinesBearTheHornAndAHeadAsAllOthersDo) {
    ChatMessage called = said("called", g_Self->getPlayerId());
    called.IsHorn = 1;
    chat().worldChats = {said("said", g_Self->getPlayerId()), called};
    openChat();
    const auto hasHorn = [this](int line) {
        // A row without the mark and a row that hides it both count as having none.
        const Node* mark = player.row(line).find("own")->find("sphorn");
        return mark && mark->isVisible();
    };
    EXPECT_TRUE(!hasHorn(0) && hasHorn(1));
    player.tapRow(1, "own/head");
    EXPECT_EQ(player.toast(), "不能查看自己");
}

TEST_F(ChatWndTest, ASpeakerIsReportedOnceADayAndBlocked) {
    openChat();
    // Read before anything is tapped, so the checks at the end don't depend on which line comes
    // first by then.
    const ToldId speaker = chat().worldChats.front().SenderId;
    // The same line is reported twice, and the second time the answer is that it has been reported
    // already.
    for (const char* answer : {"举报成功", "已经举报"}) {
        player.tapRow(0, "btnHead");
        player.tap("btnReport");
        player.rest(0.5);
        EXPECT_EQ(player.toast(), answer);
        player.rest(2);
    }
    EXPECT_EQ(game.sent(MSG_ID::WS_Chat_TipOff_Req)[0]["Content"].text(), chat().worldChats.front().ChatMsg);
    player.tapRow(0, "btnHead");
    player.tap("btnBlock");
    EXPECT_FALSE(chat().isShielded(speaker)) << "it asks first";
    player.tapText("确定");
    player.rest(0.5);
    EXPECT_TRUE(chat().isShielded(speaker));
}

}  // namespace
