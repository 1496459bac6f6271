/*
 * Compares two states of a player's game, once to name the parts that differ and once to tell the
 * client what became of belongings. Both treat the five owned lists apart from the rest of the
 * game. Neither changes the states that it is given.
 */
#include "localserver/RoleChanges.h"

#include "base/data/readIfTold.h"
#include "localserver/Role.h"
#include "protocol/records/DataChange.h"

namespace {

template <class Entry>
Value changes(const OwnedList<Entry>& before, const OwnedList<Entry>& after) {
    Value lists = Value::record();
    // Equal lists end here, before any entry is looked up.
    if (before == after) return lists;
    for (const Entry& entry : after) {
        const Entry* earlier = before.find(entry.id());
        // The entry is told whole, not as a difference: an item that went from 3 to 5 stands under
        // Update with a Count of 5.
        if (!earlier || !isSame(*earlier, entry))
            lists.member(nameOf(earlier ? &ListChange::Update : &ListChange::New)).push(toValue(entry));
    }
    for (const Entry& entry : before) {
        // What is gone is told by its id alone.
        if (!after.find(entry.id())) lists.member(nameOf(&ListChange::Del)).push(entry.id());
    }
    return lists;
}

}  // namespace

ChangedParts::ChangedParts(const Role& before, const Role& after)
    : notes(!isSame(before.notes, after.notes)),
      notebook(!after.notebook.writtenSince(before.notebook).members().empty()) {
    // Long lists aren't written down for it.
    GameData rest = after.game;
    // Notes the name of a list that differs and puts the earlier one into `rest`, so that
    // `writtenSince` finds no difference there and neither writes the list nor names it a second
    // time.
    const auto compare = [&](std::string_view name, auto list) {
        if (before.game.*list == after.game.*list) return;
        game.emplace_back(name);
        rest.*list = before.game.*list;
    };
    compare("HeroList", &GameData::HeroList);
    compare("BagItemList", &GameData::BagItemList);
    compare("BagEquipList", &GameData::BagEquipList);
    compare("HeroFragList", &GameData::HeroFragList);
    compare("EquipFragList", &GameData::EquipFragList);
    // Must come after all the `compare` calls, since by then `rest` differs from `before.game`
    // only outside these lists.
    const Value others = rest.writtenSince(before.game);
    for (const auto& [name, record] : others.members()) game.push_back(name);
}

void tellChanges(const GameData& before, const GameData& after, Value& answer) {
    // Nothing is let through as well as a record: an answer without data may still gain these
    // members.
    if (!answer.isRecord() && !answer.isNothing()) return;
    Value change = Value::record();
    const auto tell = [&](ListChange DataChange::* group, auto list) {
        const Value lists = changes(before.*list, after.*list);
        if (!lists.empty()) change.set(nameOf(group), lists);
    };
    tell(&DataChange::BagItem, &GameData::BagItemList);
    tell(&DataChange::HeroFrag, &GameData::HeroFragList);
    tell(&DataChange::EquipFrag, &GameData::EquipFragList);
    tell(&DataChange::BagEquip, &GameData::BagEquipList);
    tell(&DataChange::Hero, &GameData::HeroList);

    if (!change.empty()) answer.set(nameOf(&PossessionChange::DataChange), change);
    // Wealth goes along with every DataChange, even if it is the same as before, and is told alone
    // when only it differs.
    if (!change.empty() || !(after.Wealth == before.Wealth))
        answer.set(nameOf(&PossessionChange::Wealth), after.Wealth.written());
}
