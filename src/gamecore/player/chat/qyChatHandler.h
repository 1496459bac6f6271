#pragma once
#include "gamecore/player/chat/ChatPartner.h"
#include "gamecore/player/chat/ShieldedPlayer.h"
#include "gamecore/player/chat/Translation.h"
#include "protocol/records/CDInfo.h"

/// What players say to each other, who talks with whom, and who is blocked. Channels live as long as the
/// player is in the game, private chats on the device (qyChatHelp.h).
class qyChatHandler {
public:
    qyChatHandler();

    // --- what was said ------------------------------------------------------------------------------------
    /// The latest lines, oldest first.
    std::vector<ChatMessage> worldChats, cityChats, systemChats;
    /// Lines that were called out with a horn, until the chat window has played them.
    std::vector<ChatMessage> hornChats;
    /// What came last.
    ChatMessage chatNtf;

    /// What the server remembers from before the game login.
    void onLoginChatNtf(const Value& notice);
    /// A line of another player, of the game, or the player's own that is about to be sent.
    void onNewChatNtf(const ChatMessage& message);
    /// The server hasn't taken the player's own line.
    void takeBack(const ChatMessage& message);
    /// Empty for private chats.
    const std::vector<ChatMessage>& getChatDatasByType(EChatType type) const;

    // --- speaking -----------------------------------------------------------------------------------------
    /// When the player spoke last in each channel.
    std::optional<CDInfo> cdInfo;
    bool isCdEnd(EChatType type) const;
    /// True, and says why, when the player may not speak there or to that player.
    bool chatLimit(EChatType type, const ToldId& target = {}) const;

    // --- in private ---------------------------------------------------------------------------------------
    /// The latest first.
    std::vector<ChatPartner> chatobjList;
    std::optional<ChatPartner> curPrivateChatPlayerInfo;
    void addChatObjList(const ChatPartner& partner);
    void delChatObjList(const ToldId& playerId);
    std::vector<ChatMessage> getPrivateChatData(const ToldId& partnerId) const;

    // --- what is unread -----------------------------------------------------------------------------------
    bool notifyChat = false;
    bool notifyChat_legion = false;
    /// Who wrote in private; kept on the device.
    std::vector<ToldId> notifyChat_private;
    bool isInPrivateRecord(const ToldId& senderId) const;
    void delPrivateRecord(const ToldId& senderId);
    void onSecond();

    // --- who is blocked -----------------------------------------------------------------------------------
    /// The latest first. Each role has its own.
    std::vector<ShieldedPlayer> shielding;
    bool isShielded(const ToldId& playerId) const;
    void saveShielding(const ShieldedPlayer& player);
    void delShielding(const ToldId& playerId);

    // --- faces --------------------------------------------------------------------------------------------
    /// Where the face picker writes; with neither, into the channel's input.
    bool isPrivateChatFace = false;
    bool isHornChatFace = false;

    // --- translations -------------------------------------------------------------------------------------
    static const std::vector<TranslationLanguage>& transList();
    /// As the translating service names it.
    std::string defaultTransLan;

private:
    void insert2WorldChat(const ChatMessage& message);
    void insert2CityChat(const ChatMessage& message);
    void hearHorn(const ChatMessage& message);
    /// True when its sender is a new partner.
    bool hearInPrivate(const ChatMessage& message);
    /// False when the device has them all: a server may send lines again whose receipt it isn't sure of.
    bool newPrivateChat(const ToldId& partnerId, std::vector<ChatMessage> lines);
    void loadChatObjList();
    bool isInObjectList(const ChatPartner& sender);
    void markUnread(const ToldId& senderId);
};
