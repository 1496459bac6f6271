#include "gamelogic/scene/RegisterWnd.h"

namespace {

// Registrations run before main, so the table must make itself.
std::map<std::string, WndClass, std::less<>>& wndClasses() {
    static std::map<std::string, WndClass, std::less<>> classes;
    return classes;
}

}  // namespace

WndClass& registerWndClass(std::string_view name) { return wndClasses()[std::string(name)]; }

const WndClass* findWndClass(std::string_view name) {
    const auto found = wndClasses().find(name);
    return found == wndClasses().end() ? nullptr : &found->second;
}
