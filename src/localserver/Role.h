#pragma once
#include "protocol/records/GameData.h"

/// A campaign battle that was started and not yet reported.
struct Fight {
    int ForceId = 0;
    /// 0 for no battle.
    int LevelId = 0;
    ELevelType LevelType{};
    std::int64_t RandomSeed = 0;
};
BOOST_DESCRIBE_STRUCT(Fight, (), (ForceId, LevelId, LevelType, RandomSeed))

/// What only the server knows of a player.
struct RoleNotes {
    std::int64_t Day = 0;
    int LastEquipId = 0;
    ::Fight Fight;
    /// What the god's weapon has left over from the last battle.
    double GodEnergy = 0;
    /// The last battle result that was reported, and its answer.
    Value LastResult;
    Value LastAnswer;
};
BOOST_DESCRIBE_STRUCT(RoleNotes, (), (Day, LastEquipId, Fight, GodEnergy, LastResult, LastAnswer))

/// One player's role, kept as one document.
struct Role {
    GameData game;
    RoleNotes notes;

    Role() = default;
    explicit Role(const Value& document);
    Value document() const;

    int level() const { return game.BaseInfo.Level; }

    void earn(ECommonAwardType currency, double amount);
    /// Pays nothing and answers false when there is too little.
    bool pay(ECommonAwardType currency, double amount);

    /// Items and fragments are counted.
    template <class Entry>
    static void add(OwnedList<Entry>& owned, int templateId, int count);
    /// Takes nothing and answers false when there are too few.
    template <class Entry>
    static bool take(OwnedList<Entry>& owned, int templateId, int count);
};

template <class Entry>
void Role::add(OwnedList<Entry>& owned, int templateId, int count) {
    Entry entry;
    if (const Entry* held = owned.find(templateId)) entry = *held;
    entry.TemplateId = templateId;
    entry.Count += count;
    if (count > 0) owned.put(entry);
}

template <class Entry>
bool Role::take(OwnedList<Entry>& owned, int templateId, int count) {
    const Entry* held = owned.find(templateId);
    if (!held || count <= 0 || held->Count < count) return false;
    Entry left = *held;
    left.Count -= count;
    if (left.Count > 0) {
        owned.put(left);
    } else {
        owned.remove(templateId);
    }
    return true;
}
