#include "gamebase/window/Parts.h"

#include "platform/Log.h"

void Parts::onTap(std::string_view control, std::function<void()> handler) {
    part<Control>(control).onTap(std::move(handler));
}

Node* Parts::spareFor(std::string_view name) const {
    const auto found = spares_.find(name);
    return found == spares_.end() ? nullptr : found->second.get();
}

Node& Parts::keepSpare(std::string_view name, NodePtr spare) {
    platform::logWarning("The layout of {} has no fitting control '{}'", owner_, name);
    return *(spares_[std::string(name)] = std::move(spare));
}
