#include "localserver/Role.h"

Role::Role(const Value& document) : notes(readAs<RoleNotes>(document["Notes"])) {
    game.storeAll(document["Game"]);
    notebook.readFrom(document["Notebook"]);
}

Value Role::document() const {
    return Value::record(
        {{"Game", game.written()}, {"Notes", toValue(notes)}, {"Notebook", notebook.written()}});
}

void Role::earn(ECommonAwardType currency, double amount) {
    game.Wealth.set(currency, game.Wealth[currency] + amount);
}
