#pragma once
#include "localserver/ServerTime.h"
#include "protocol/records/ServerLogEntry.h"

// What the server remembers of the past, to tell players who ask for it.

/// Puts an entry before all others of a log, which forgets the oldest.
template <class Entry>
void noteFirst(std::vector<Entry>& log, std::type_identity_t<Entry> entry, std::size_t longest = 50) {
    log.insert(log.begin(), std::move(entry));
    if (log.size() > longest) log.resize(longest);
}

/// Words that the client says in its player's language: their key in the data texts, and the values for what
/// they leave open.
inline Value serverText(std::string key, const Value::List& values = {}) {
    Value text = Value::record({{"Type", "lang"}, {"Data", std::move(key)}});
    if (!values.empty()) text.set("Params", values);
    return text;
}
