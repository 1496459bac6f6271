/*
 * Keeps a list of registrations for each event and calls their handlers directly from sendEvent.
 * Owners are held weakly, so a registration doesn't keep a window alive. Those of freed owners are
 * swept out whenever their event's list is next registered for or unregistered from.
 */
#include "base/event/qyGameEventMgr.h"

#include "platform/Log.h"

std::unique_ptr<qyGameEventMgr> g_GameEventMgr;

std::unique_ptr<qyGameEventMgr> createGameEventMgr() { return std::make_unique<qyGameEventMgr>(); }

void qyGameEventMgr::registerEvent(const Owner& owner, Handler handler, GameEvent event) {
    if (owner.expired() || !handler) {
        platform::logWarning("An event was registered without an owner or a handler");
        return;
    }
    unregisterEvent(owner, event);
    registrations_[event].push_back(std::make_shared<Registration>(owner, std::move(handler)));
}

void qyGameEventMgr::unregisterEvent(const Owner& owner, GameEvent event) {
    std::erase_if(registrations_[event], [&](const auto& registration) {
        // Compares the owners' control blocks, which also works once an owner is gone.
        const bool same =
            !registration->owner.owner_before(owner) && !owner.owner_before(registration->owner);
        // A sendEvent under way still holds this registration in its copy and learns here to skip
        // it.
        if (same) registration->ended = true;
        return same || registration->owner.expired();
    });
}

void qyGameEventMgr::unregisterAll(const Owner& owner) {
    for (const auto& entry : registrations_) unregisterEvent(owner, entry.first);
}

std::size_t qyGameEventMgr::registrationCount() const {
    std::size_t count = 0;
    for (const auto& entry : registrations_) count += entry.second.size();
    return count;
}

std::vector<GameEvent> qyGameEventMgr::heardEvents() const {
    std::vector<GameEvent> events;
    for (const auto& entry : registrations_) events.push_back(entry.first);
    return events;
}

void qyGameEventMgr::sendEvent(GameEvent event) {
    // A copy, since handlers may change the list while it is walked.
    const Registrations present = registrations_[event];
    for (const auto& registration : present) {
        // Keeps the owner alive until its handler has returned.
        const auto alive = registration->owner.lock();
        if (alive && !registration->ended) registration->handler();
    }
    if (follower_) follower_(event);
}
