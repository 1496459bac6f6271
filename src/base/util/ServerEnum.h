#pragma once
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enum_to_string.hpp>

#include "base/util/ClientSettings.h"

// Enumerations whose numbers the servers fix. Beside each stands its table in config/client.json:
//
//     constexpr std::string_view serverTable(EPlatformType) { return "platforms"; }
//
// What isn't in that table has the same number on both sides.

/// What the servers call it.
template <class E>
int toServer(E value) {
    const char* name = boost::describe::enum_to_string(value, "");
    return static_cast<int>(serverNumbers(serverTable(value)).of(name, static_cast<int>(value)));
}

/// What a server means, by number or name. E{} for what we have no word for.
template <class E>
E fromServer(const Value& given) {
    E found{};
    const std::string name(serverNumbers(serverTable(found)).nameOf(given.whole()));
    if (boost::describe::enum_from_string(name.c_str(), found)) return found;
    if (boost::describe::enum_from_string(given.text().c_str(), found)) return found;
    const E own = static_cast<E>(given.integer());
    return toServer(own) == given.integer() ? own : E{};
}
