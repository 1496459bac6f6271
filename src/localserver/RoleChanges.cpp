#include "localserver/RoleChanges.h"

namespace {

bool isSame(const AttributeValue& one, const AttributeValue& other) {
    return std::tie(one.type, one.addition, one.value) == std::tie(other.type, other.addition, other.value);
}

/// Most entries are as they were: writing them all down to see it took much of each request's time.
template <class T>
bool isSame(const T& one, const T& other) {
    if constexpr (Described<T>) {
        bool all = true;
        forEachMember<T>(
            [&](auto member) { all = all && isSame(one.*member.pointer, other.*member.pointer); });
        return all;
    } else if constexpr (IsVector<T>::value) {
        return std::ranges::equal(one, other, [](const auto& a, const auto& b) { return isSame(a, b); });
    } else {
        return one == other;
    }
}

template <class Entry>
Value changes(const OwnedList<Entry>& before, const OwnedList<Entry>& after) {
    Value lists = Value::record();
    for (const Entry& entry : after) {
        const Entry* earlier = before.find(entry.id());
        if (!earlier || !isSame(*earlier, entry))
            lists.member(earlier ? "Update" : "New").push(toValue(entry));
    }
    for (const Entry& entry : before) {
        if (!after.find(entry.id())) lists.member("Del").push(entry.id());
    }
    return lists;
}

}  // namespace

void tellChanges(const GameData& before, const GameData& after, Value& answer) {
    Value change = Value::record();
    const auto tell = [&](std::string_view group, auto list) {
        const Value lists = changes(before.*list, after.*list);
        if (!lists.empty()) change.set(group, lists);
    };
    tell("BagItem", &GameData::BagItemList);
    tell("HeroFrag", &GameData::HeroFragList);
    tell("EquipFrag", &GameData::EquipFragList);
    tell("BagEquip", &GameData::BagEquipList);
    tell("Hero", &GameData::HeroList);

    const Value wealth = after.Wealth.written();
    if (!change.empty()) answer.set("DataChange", change);
    if (!change.empty() || !(wealth == before.Wealth.written())) answer.set("Wealth", wealth);
}
