#include "gamelogic/scene/RegisterWnd.h"

#include "gamelogic/scene/WndCatalogue.h"
#include "platform/Log.h"

namespace {

// Registrations run before main, so the table must make itself.
std::map<std::string, WndClass, std::less<>>& wndClasses() {
    static std::map<std::string, WndClass, std::less<>> classes;
    return classes;
}

const WndClass::Method* findMethod(const WndEntry& entry) {
    const WndClass* known = findWndClass(entry.wndClass);
    if (!known) return nullptr;
    const auto found = known->methods.find(entry.name);
    return found == known->methods.end() ? nullptr : &found->second;
}

}  // namespace

WndClass& registerWndClass(std::string_view name) {
    if (findWndClass(name)) throw std::logic_error(fmt::format("The window {} is registered twice", name));
    return wndClasses()[std::string(name)];
}

WndClass exchangeWndClass(std::string_view name, WndClass other) {
    return std::exchange(wndClasses()[std::string(name)], std::move(other));
}

const WndClass* findWndClass(std::string_view name) {
    const auto found = wndClasses().find(name);
    return found == wndClasses().end() || !found->second.create ? nullptr : &found->second;
}

bool checkWndArgs(const WndEntry& entry, const WndArgs& args) {
    if (!findWndClass(entry.wndClass)) return true;
    const WndClass::Method* method = findMethod(entry);
    const bool takesNone = entry.callsNothing() && entry.parameters.empty();
    if (method ? method->fits(args) : !takesNone || args.size() == 0) return true;
    platform::logWarning("The arguments don't fit {}({})", entry.name, entry.parameters);
    return false;
}

Value callWnd(qyBaseWnd& wnd, const WndEntry& entry, const WndArgs& args) {
    if (const WndClass::Method* method = findMethod(entry)) return method->call(wnd, args);
    if (!entry.callsNothing()) platform::logWarning("{} isn't registered for {}", entry.wndClass, entry.name);
    return {};
}
