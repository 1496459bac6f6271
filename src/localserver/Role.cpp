#include "localserver/Role.h"

Role::Role(const Value& document) : notes(readAs<RoleNotes>(document["Notes"])) {
    game.storeAll(document["Game"]);
}

Value Role::document() const { return Value::record({{"Game", game.written()}, {"Notes", toValue(notes)}}); }

void Role::earn(ECommonAwardType currency, double amount) {
    game.Wealth.set(currency, game.Wealth[currency] + amount);
}

bool Role::pay(ECommonAwardType currency, double amount) {
    if (amount < 0 || game.Wealth[currency] < amount) return false;
    earn(currency, -amount);
    return true;
}
