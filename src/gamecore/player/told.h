#pragma once
#include "base/data/readIfTold.h"
#include "gamecore/GameData.h"
#include "protocol/records/toldName.h"

// What features tell of themselves at the game login, read by its record, which knows the name:
//
//     told<PataInfo>().BaseInfo       the defaults where nothing was told
//     told(&VipInfo::VipShop)         a single member of it
//     ifTold<SeasonInfo>()            nothing where nothing was told
//     told<std::vector<MainTask>>()   what is told as a list

template <class Record>
const Value& toldOf() {
    return g_GameData[toldName<Record>()];
}

template <class Record>
Record told() {
    return readAs<Record>(toldOf<Record>());
}
template <class Record, class Member>
Member told(Member Record::* member) {
    return readMember(toldOf<Record>(), member);
}

template <class Record>
std::optional<Record> ifTold() {
    return readIfTold<Record>(toldOf<Record>());
}
template <class Record, class Member>
std::optional<Member> ifTold(Member Record::* member) {
    return readIfTold(toldOf<Record>(), member);
}

template <class Record>
bool isTold() {
    return toldOf<Record>().isTable();
}
