#pragma once
#include <optional>

#include "base/data/Described.h"

/// The same as `readAs` of what a server may not have told; nothing where it hasn't.
template <class Record>
std::optional<Record> readIfTold(const Value& told) {
    return told.isTable() ? std::optional(readAs<Record>(told)) : std::nullopt;
}

/// As a member of a described record is called on the wire.
template <Described Record, class Member>
std::string_view nameOf(Member Record::* wanted) {
    std::string_view name;
    forEachMember<Record>([&](auto member) {
        if constexpr (std::same_as<std::remove_cv_t<decltype(member.pointer)>, Member Record::*>)
            if (member.pointer == wanted) name = member.name;
    });
    return name;
}

/// A single member, which answers tell beside others:
///
///     kArenaHandler->updateArenaCombatInfoData(memberOf(answer.data, &ArenaInfo::ArenaCombatInfo));
template <Described Record, class Member>
const Value& memberOf(const Value& told, Member Record::* wanted) {
    return told[nameOf(wanted)];
}

/// The same, read: as the record has it where it hasn't been told.
template <Described Record, class Member>
Member readMember(const Value& told, Member Record::* wanted) {
    Member into = Record().*wanted;
    if (const Value& found = memberOf(told, wanted); !found.isNothing()) readInto(into, found);
    return into;
}

/// The same: nothing where it hasn't been told.
template <Described Record, class Member>
std::optional<Member> readIfTold(const Value& told, Member Record::* wanted) {
    return readIfTold<Member>(memberOf(told, wanted));
}
