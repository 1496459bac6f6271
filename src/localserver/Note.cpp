/*
 * Registers notes by unique name and, for those the client hears of, adds a step to the login
 * answer.
 */
#include "localserver/Note.h"

#include "localserver/login/LoginAnswer.h"

// Made at first use, so constants in any file can register during start-up, whatever their order.
std::set<std::string>& noteNames() {
    static std::set<std::string> names;
    return names;
}

void registerNote(std::string_view name, Told told, std::function<Value(const Role&)> written) {
    if (!noteNames().emplace(name).second)
        throw std::logic_error(fmt::format("Two notes are named {}", name));
    if (told == Told::Never) return;
    const OnLoginAnswer tell{[name = std::string(name), written = std::move(written)](
                                 const Role& role, Value& answer) { answer.set(name, written(role)); },
                             Turn::First};
}
