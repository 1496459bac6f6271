#include "localserver/Services.h"

namespace {

std::map<MSG_ID, Service>& known() {
    static std::map<MSG_ID, Service> services;
    return services;
}

}  // namespace

RegisterServices::RegisterServices(std::initializer_list<std::pair<MSG_ID, Service>> services) {
    for (const auto& [request, service] : services) {
        if (!known().emplace(request, service).second)
            throw std::logic_error(fmt::format("{} is served twice", messageName(request)));
    }
}

Service findService(MSG_ID request) {
    const auto found = known().find(request);
    return found == known().end() ? nullptr : found->second;
}

Reply acknowledge(const Request&) { return Value::record(); }
