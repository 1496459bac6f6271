/*
 * Keeps the table that leads from a window class's name to its factory and its callable methods.
 * Registrations fill it before main; afterwards scenes create windows from it, check arguments
 * with checkWndArgs and then deliver them with callWnd.
 */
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
    const auto& methods = wndClassOf(entry.wndClass).methods;
    // Keyed by the entry's name, not the method's, so several openers may lead to one method.
    const auto found = methods.find(entry.name);
    return found == methods.end() ? nullptr : &found->second;
}

}  // namespace

WndClass& registerWndClass(std::string_view name) {
    WndClass& known = wndClasses()[std::string(name)];
    // The factory decides, not the row: a row emptied by exchangeWndClass may be registered again.
    if (known.create) throw std::logic_error(fmt::format("The window {} is registered twice", name));
    return known;
}

void registerWndMethod(WndClass& known, std::string_view name, WndClass::Method method) {
    known.methods[name] = method;
}

WndClass exchangeWndClass(std::string_view name, WndClass other) {
    return std::exchange(wndClasses()[std::string(name)], std::move(other));
}

// Throws std::out_of_range for a name that has no row.
const WndClass& wndClassOf(std::string_view name) { return wndClasses().at(std::string(name)); }

bool checkWndArgs(const WndEntry& entry, const WndArgs& args) {
    const WndClass::Method* method = findMethod(entry);
    const bool takesNone = entry.callsNothing() && entry.parameters.empty();
    // Without a bound method, only an entry for `nothing` that declares no parameters refuses
    // arguments. One that declares some accepts them here unchecked.
    if (method ? method->fits(args) : !takesNone || args.size() == 0) return true;
    platform::logWarning("The arguments don't fit {}({})", entry.name, entry.parameters);
    return false;
}

Value callWnd(qyBaseWnd& wnd, const WndEntry& entry, const WndArgs& args) {
    if (const WndClass::Method* method = findMethod(entry)) return method->call(wnd, args);
    if (!entry.callsNothing()) platform::logWarning("{} isn't registered for {}", entry.wndClass, entry.name);
    return {};
}
