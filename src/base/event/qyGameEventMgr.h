#pragma once
#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

enum class GameEvent : std::uint64_t;

/// Lets handlers tell the windows that something changed without knowing them:
///
///     g_GameEventMgr->registerEvent(weak(), [this] { refresh(); }, qyGameEvent::Event_Update_Hero);
///     g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Hero);
///
/// A registration ends with its owner. Change the data first and send last: the handlers run at once.
class qyGameEventMgr {
public:
    using Owner = std::weak_ptr<const void>;
    using Handler = std::function<void()>;

    /// An owner has one handler an event: a second one takes the first one's place.
    void registerEvent(const Owner& owner, Handler handler, GameEvent event);
    void unregisterEvent(const Owner& owner, GameEvent event);
    /// Also lets go of the handlers of owners that are no more.
    void unregisterAll(const Owner& owner = {});
    std::size_t registrationCount() const;
    /// All for which anybody has ever registered.
    std::vector<GameEvent> heardEvents() const;

    /// Runs every handler of the event, then the follower. Handlers may register, unregister, send and free
    /// owners: who is unregistered or freed meanwhile is not called any more, who registers meanwhile is not
    /// called yet.
    void sendEvent(GameEvent event);

    /// Sees every event after its handlers: the tutorial guide.
    void setFollower(std::function<void(GameEvent)> follower) { follower_ = std::move(follower); }

private:
    struct Registration {
        Owner owner;
        Handler handler;
        bool ended = false;
    };
    using Registrations = std::vector<std::shared_ptr<Registration>>;

    std::unordered_map<GameEvent, Registrations> registrations_;
    std::function<void(GameEvent)> follower_;
};

std::unique_ptr<qyGameEventMgr> createGameEventMgr();
extern std::unique_ptr<qyGameEventMgr> g_GameEventMgr;
