#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/data/Value.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/net/WaitingCircle.h"

enum class MessageId : std::uint64_t;

namespace platform {
class HttpClient;
}

/// What a post to the account platform is about; its answer is read accordingly.
enum EPostKind {
    E_QY_MSG_REG = 1,
    E_QY_MSG_LOGIN,
    E_QY_MSG_VISITOR,
    E_QY_MSG_AC_CHECK,
    E_QY_MSG_VERIFY,
    E_QY_MSG_BINDPHONE,
    E_QY_MSG_FINDBACKPWD,
    E_QY_MSG_REFRESH_TOKEN,
    E_QY_MSG_RENEW,  ///< the same for a visitor who takes a name
    E_QY_MSG_AC_UP,
    E_QY_MSG_CHANGEPWD,
    E_QY_REPORT,
};

/// Everything that doesn't go over the game server's connection: messages to the login server and the area
/// server, and signed forms to the account platform and the report endpoint. Bodies and answers carry
/// secrets: none is logged.
class qyHttpMsgHandler {
public:
    /// Gets the body of an answer, or nothing when none arrived.
    using Answered = std::function<void(const std::optional<std::string>& body)>;
    /// Sends a GET, or with a form a POST.
    using Send =
        std::function<void(const std::string& address, const std::optional<std::string>& form, Answered)>;

    explicit qyHttpMsgHandler(Send send) : send_(std::move(send)) {}

    // The player runs one errand at a time at the account platform, one at the login server, and one with
    // each message to the area server: asking for something else ends what is under way.

    /// Appends the message to an address that ends in a query key. `call` is for the answer (`askedWith`).
    void packMsg(const Value& msg, MessageId id, const std::string& address, const Value& call = {});
    /// To the login server.
    void sendMsg(const std::string& address);
    void sendPostMsg(const std::string& address, const std::string& form, EPostKind kind);
    /// Whatever is still answered to what was asked for counts for nothing.
    void forget();
    void forget(MessageId id);
    void update(double dt);

    /// What to do with an answer's Msg.
    std::map<MessageId, std::function<void(const Value& msg)>> answers;
    /// What to do when a message got no answer, or none that can be read, beside telling the player.
    std::function<void()> unanswered;
    /// What to do when the account platform agrees (with the answer's data) or refuses, before its message is
    /// shown.
    std::map<EPostKind, std::function<void(const Value& data)>> agreed;
    std::map<EPostKind, std::function<void()>> refused;

    WaitingCircle circle;

private:
    void tellOutOfReach() const;
    void handlerMsg(const std::string& text);
    void processMsg(MessageId id, const Value& msg);
    void handlerPostMsg(const std::string& text, EPostKind kind);

    using Read = std::function<void(const std::string& text)>;
    struct UnderWay {
        std::string_view errand;
        std::string address;
        std::optional<std::string> form;
        int wait;
        AnswerInHand asked;
    };
    /// Covers the screen until the answer is there.
    void run(std::string_view errand, const std::string& address, const std::optional<std::string>& form,
             const Read& read, AnswerInHand asked = {});
    void take(const std::optional<std::string>& body, const Read& read) const;
    void forgetIf(const std::function<bool(const UnderWay&)>& isOver);

    Send send_;
    std::vector<std::shared_ptr<UnderWay>> underWay_;
};

extern std::unique_ptr<qyHttpMsgHandler> g_HttpMsgHandler;

/// Sends over the network.
qyHttpMsgHandler::Send sendWith(platform::HttpClient& client);
