/*
 * Keeps one table of services by request, filled by `registerService` and read by the lookups.
 */
#include "localserver/Services.h"

namespace {

std::map<MessageId, ServedRequest>& known() {
    // Made on first use, so that registering works from constructors of static objects in whatever
    // order they run.
    static std::map<MessageId, ServedRequest> services;
    return services;
}

}  // namespace

void registerService(const Opening& opening, ServedRequest served) {
    // An opening of the service's own goes before that of its list.
    if (!served.opening) served.opening = opening;
    if (!known().emplace(served.request, served).second)
        throw std::logic_error(fmt::format("{} is served twice", messageName(served.request)));
}

const std::map<MessageId, ServedRequest>& servedRequests() { return known(); }

const ServedRequest* findService(MessageId request) {
    const auto found = known().find(request);
    return found == known().end() ? nullptr : &found->second;
}

Reply acknowledge(const Request&) { return Value::record(); }
