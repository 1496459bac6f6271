#include "localserver/RoleChanges.h"

namespace {

template <class Entry>
Value changes(const OwnedList<Entry>& before, const OwnedList<Entry>& after) {
    Value lists = Value::record();
    for (const Entry& entry : after) {
        const Entry* earlier = before.find(entry.id());
        const Value written = toValue(entry);
        if (earlier && toValue(*earlier) == written) continue;
        lists.member(earlier ? "Update" : "New").push(written);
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
