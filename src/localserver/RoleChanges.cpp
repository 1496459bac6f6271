#include "localserver/RoleChanges.h"

namespace {

template <class Entry>
Value changes(const OwnedList<Entry>& before, const OwnedList<Entry>& after) {
    Value lists = Value::record();
    if (before == after) return lists;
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

    if (!change.empty()) answer.set("DataChange", change);
    if (!change.empty() || !(after.Wealth == before.Wealth)) answer.set("Wealth", after.Wealth.written());
}
