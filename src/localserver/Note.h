#pragma once
#include "localserver/Role.h"

/// Whether the client hears of a note: as the member of the game login's answer that bears its name.
enum class Told { Never, AtLogin };

/// Ends the program as it starts when two notes bear one name.
void registerNote(std::string_view name, Told told, std::function<Value(const Role&)> written);
/// Of all features. A test asks of each what becomes of it when something ends.
std::set<std::string>& noteNames();

/// What a feature keeps of every player: a described struct, or a list of them. It begins with its defaults,
/// is saved with the role and taken back with a refused request.
///
///     const Note<TowerState> kTower{"PataInfo", Told::AtLogin};
///     ++kTower.of(role).Layer;
///
/// Other files reach it by `extern const Note<TowerState> kTower;` in a header. (With its value there, each
/// of them would take a second longer to compile.)
template <class Record>
class Note {
public:
    explicit Note(std::string_view name, Told told = Told::Never)
        : name_(name), kind_(Notebook::kKindOf<Record>) {
        registerNote(name, told, [this](const Role& role) { return toValue(of(role)); });
    }
    Note(const Note&) = delete;

    Record& of(Role& role) const { return *static_cast<Record*>(role.notebook.open(name_, kind_)); }
    const Record& of(const Role& role) const {
        return *static_cast<const Record*>(role.notebook.open(name_, kind_));
    }

private:
    std::string name_;
    const Notebook::Kind& kind_;
};
