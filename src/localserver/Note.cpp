#include "localserver/Note.h"

#include "localserver/login/LoginAnswer.h"

void registerNote(std::string_view name, Told told, std::function<Value(const Role&)> written) {
    static std::set<std::string> names;
    if (!names.emplace(name).second) throw std::logic_error(fmt::format("Two notes are named {}", name));
    if (told == Told::Never) return;
    const OnLoginAnswer tell{[name = std::string(name), written = std::move(written)](
                                 const Role& role, Value& answer) { answer.set(name, written(role)); },
                             Turn::First};
}
