/*
 * Turns a role into a document with the areas Game, Notes and Notebook, and reads it back from
 * them. `changesSince` uses the same names, so its result has the document's shape, cut down to
 * what differs.
 */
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
    Value changes = Value::record();
    const auto add = [&](std::string_view area, const Value& parts) {
        // An area without changes is left out, so an empty record means that nothing differs.
        if (!parts.members().empty()) changes.set(area, parts);
    };
    add("Game", game.writtenSince(before.game));
    add("Notes", changedMembers(before.notes, notes));
    add("Notebook", notebook.writtenSince(before.notebook));
    return changes;
}

void Role::earn(ECommonAwardType currency, double amount) {
    game.Wealth.set(currency, game.Wealth[currency] + amount);
}
