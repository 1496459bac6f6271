#include "localserver/Role.h"

Role::Role(const Value& document) : notes(readAs<RoleNotes>(document["Notes"])) {
    game.storeAll(document["Game"]);
    notebook.readFrom(document["Notebook"]);
}

Value Role::document() const {
    return Value::record(
        {{"Game", game.written()}, {"Notes", toValue(notes)}, {"Notebook", notebook.written()}});
}

Value Role::changesSince(const Role& before) const {
    return Value::record({{"Game", game.writtenSince(before.game)},
                          {"Notes", changedMembers(before.notes, notes)},
                          {"Notebook", notebook.writtenSince(before.notebook)}});
}

void Role::earn(ECommonAwardType currency, double amount) {
    game.Wealth.set(currency, game.Wealth[currency] + amount);
}
