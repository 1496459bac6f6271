#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Touch.h"

namespace engine {

class Node;

/// Offers each touch to the handlers of the scene, uppermost first, and remembers who claimed it.
class TouchDispatcher {
public:
    void send(Node* scene, TouchPhase phase, Vec2 position);
    void sendSecond(std::optional<Vec2> position);
    Vec2 position() const { return touch_.position; }
    void takeOver(const Node& list);
    /// Sends another finger's tap while this touch goes on. False where the tap would meet who has claimed
    /// it.
    bool tapMeanwhile(Vec2 position, const std::function<void()>& tap);
    /// The node of the tree at which a touch there would end, or null.
    static std::shared_ptr<Node> uppermostAt(Node& scene, Vec2 position);

    int lock(std::string_view owner, double longestSeconds);
    void unlock(int id);
    void unlockAll() { locks_.clear(); }
    bool isLocked() const { return !locks_.empty(); }
    /// Ends the locks that lasted too long.
    void passTime(double realSeconds);

private:
    struct Search;
    using Claimers = std::vector<std::weak_ptr<Node>>;
    void offer(Node& scene);
    void move();
    void finish(TouchPhase phase);
    bool stillClaims(const std::weak_ptr<Node>& claimer) const;
    bool tell(const std::weak_ptr<Node>& claimer, TouchPhase phase) const;

    struct Lock {
        int id;
        std::string owner;
        double secondsLeft;
    };
    Touch touch_;
    Claimers claimers_;
    std::vector<Lock> locks_;
    int lastLock_ = 0;
};

}  // namespace engine
