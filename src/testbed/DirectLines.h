#pragma once
#include <deque>
#include <random>

#include "gamelogic/state/Client.h"

class LocalServer;

/// How a line treats what the servers send. This one brings everything with the next frame.
struct LineQuality {
    double delay = 0;      ///< seconds
    double jitter = 0;     ///< up to so many more
    double lateShare = 0;  ///< of what takes `lateSeconds`
    double lateSeconds = 5;
    double secondsBetweenCuts = 0;  ///< on average; 0 for none. What is under way gets lost.
    /// Asked when a request has changed the role: whether its answer gets lost, with the connection.
    std::function<bool(MessageId request)> losesAnswerTo = {};
    unsigned seed = 1;
};

/// Joins a client and a local server without sockets.
class DirectLines {
public:
    explicit DirectLines(LocalServer& server) : server_(server) {}

    /// For one client, which mustn't outlive this.
    Lines connect();
    /// Ends the connection to the game server.
    void cut();
    /// As if the game server had sent it.
    void tell(std::string frame);

    using Frames = std::function<std::vector<std::string>(const std::string& frame)>;
    /// What comes just before a frame, from the same side: for tests that feed rubbish.
    Frames beforeRequest, beforeAnswer;
    /// What comes in place of an answer or notice: from a server that isn't ours.
    Frames insteadOfAnswer;
    void setQuality(const LineQuality& quality);
    /// From now on the server has a share of each frame, as in a client with a window: one request, or a
    /// piece of what it does after the answers. Unless this is called, it does all of it at once.
    void serveLater();
    /// While it is set, nothing gets through.
    bool isDown = false;
    /// Every frame that reached the game server.
    std::vector<std::string> sent;
    /// Whether anything is still to arrive.
    bool isUnderWay() const;
    /// Whether anything takes so long that the client no longer covers the screen for it.
    bool isOverdue() const;

private:
    class Connection;
    struct Arrival {
        double sent, due;
        std::function<void()> call;
    };
    void deliver();
    void after(double seconds, std::function<void()> call);
    double newDelay();
    bool happens(double probability);
    /// Nothing where it doesn't matter.
    Value role() const;
    /// Whether the answer to the newest frame gets lost, for it has changed something.
    bool isLost(const Value& before);

    LocalServer& server_;
    Connection* connection_ = nullptr;
    LineQuality quality_;
    std::mt19937 chance_;
    double now_ = 0;
    std::vector<Arrival> underWay_;
    bool isServedLater_ = false;
    std::deque<std::function<void()>> serversWork_;
};
