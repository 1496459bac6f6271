#pragma once
#include "base/data/Value.h"
#include "gamecore/net/WaitingCircle.h"

enum class MessageId : std::uint64_t;
struct UnsentRequest;
/// What the player sees of a request until it is answered. Questions that no tap has asked cover nothing
/// anyway, nor do those that are QUIET (protocol/Messages.h).
enum class Cover { Screen, Nothing };
class GameConnection;
struct Frame;
struct MessageHandlers;

/// The client's one channel to the game server.
///
///     ask::WS_Hero_Upgrade_Req(heroTid, itemTid, count);
///
/// Each request has such a sender in its feature's Messages.h (protocol/Messages.h tells how). Its answer
/// goes to the steps of the same name (gamelogic/net/Acks.h).
class qyWsMsgHandler {
public:
    explicit qyWsMsgHandler(std::unique_ptr<GameConnection> connection);
    ~qyWsMsgHandler();

    /// What the senders do. What costs something goes out only once the player has agreed.
    void ask(const UnsentRequest& request, Cover cover = Cover::Screen);
    void WS_Chat_SendReq(const Value& record);
    /// The player has agreed, or needn't.
    void send(const UnsentRequest& request, Cover cover = Cover::Screen);

    std::string wsUrl;
    /// Sign in to the game as soon as the connection is open.
    bool needLoginReq = false;
    /// The latest heart beat has been answered.
    bool heartPackCheckback = true;
    /// The message whose handler runs or ran last.
    MessageId lastRecvMsgId{};

    void wsConnect();
    bool isConnected() const;
    /// A request with what its `before` step adds, and signed where it must be; nothing when it isn't to go.
    Value complete(const UnsentRequest& request) const;
    /// Connected, and let into the game.
    bool isSignedIn() const { return signedIn_; }
    /// The server may have granted it, though nobody here knows yet: the answer is still to come, or the line
    /// is broken.
    bool isUndecided(MessageId request) const;
    /// Leaves the game server; nothing that was asked for is waited for any more.
    void disconnect();
    void wsPackMsg(const Value& record, MessageId id, Cover cover = Cover::Screen);
    void update(double dt);
    /// Offers the player to connect again.
    void popReconnectWnd();

    /// What the sender of a request was last called with, by the names of its arguments; for an answer's
    /// handler, what the request was called with that it answers.
    const Value& lastCall(MessageId request) const;

    MessageHandlers& handlers() { return *handlers_; }
    WaitingCircle circle;

private:
    /// It waits for as long as the line lives, also when the circle has given the screen back.
    struct Waiting {
        MessageId request;
        int circle;
        std::string text;
        bool isSent;  ///< else it goes out once the game has let us in
        Value call;
        double seconds = 0;
        bool isOfThisFrame = true;
        bool isUnawaited = false;  ///< nobody has tapped for it
    };

    void notePlace(Waiting& request) const;
    bool isAskedByTap() const;
    void onOpened();
    void onReceived(const std::string& text);
    void handle(const Frame& frame);
    const Value& newestCall(MessageId request) const;
    void onClosed(const std::string& reason);
    void onSignedIn();
    /// What waited longest for it.
    std::optional<Waiting> release(MessageId answer);
    bool hasGivenUp(const Waiting& request) const;
    void tellUnanswered();
    void fail(MessageId answer);
    /// False when none was lost.
    bool giveUp(const std::function<bool(const Waiting&)>& isLost);
    void endWayIn();
    void reconnect();
    void keepAlive(double dt);
    bool isPlaying() const;

    std::unique_ptr<GameConnection> connection_;
    std::unique_ptr<MessageHandlers> handlers_;
    std::map<MessageId, Value> lastCalls_;
    /// The request whose answer is being handled.
    std::optional<Waiting> answered_;
    /// A message is being handled, whether it was asked for or not.
    bool isHearing_ = false;
    std::vector<Waiting> waiting_;
    bool hasLeft_ = false;
    bool signedIn_ = false;
    /// The server to which we are on our way, until it lets us in.
    std::optional<std::string> headingFor_;
    int wayIn_ = 0;  ///< its wait in the circle
    double sinceHeartBeat_ = 0;
    double untilReconnect_ = 0;  ///< 0: none planned
    int reconnects_ = 0;
};

extern std::unique_ptr<qyWsMsgHandler> g_WsMsgHandler;
