#pragma once
#include "localserver/Notebook.h"
#include "protocol/Messages.h"
#include "protocol/records/GameData.h"

/// A battle that was started and not yet reported (combat/SignedBattle.h).
struct Fight {
    /// The name of the request that will report it; empty for no battle.
    std::string ReportedBy;
    /// What it is about, as its feature put it: the level, the opponent.
    Value Terms;
    std::int64_t RandomSeed = 0;
    /// On which it began.
    std::int64_t Day = 0;
    /// With which the other player came, if it is against one.
    double OpponentFV = 0;
};
BOOST_DESCRIBE_STRUCT(Fight, (), (ReportedBy, Terms, RandomSeed, Day, OpponentFV))

/// What the server itself notes of a player. A feature has a `Note` of its own instead.
struct RoleNotes {
    std::int64_t Day = 0;
    int LastEquipId = 0;
    ::Fight Fight;
    /// What the battle treasure has left over from the last battle.
    double GodEnergy = 0;
    /// The last battle result that was reported, and its answer.
    Value LastResult;
    Value LastAnswer;
};
BOOST_DESCRIBE_STRUCT(RoleNotes, (), (Day, LastEquipId, Fight, GodEnergy, LastResult, LastAnswer))

class Players;

/// One player's role. Copies are cheap: they share whatever neither side changes.
struct Role {
    GameData game;
    RoleNotes notes;
    Notebook notebook;
    /// Requests that the client is told to send after the answer, as what they read has changed. Not saved.
    std::set<MessageId> outdated;
    /// What a connected client is told after the answer without having asked. Not saved.
    std::vector<std::pair<MessageId, Value>> notices;
    /// Where the other people are; null for a role that isn't being played. Not saved.
    Players* server = nullptr;

    Role() = default;
    explicit Role(const Value& document);
    Value document() const;
    /// Of that document, what has changed since a copy was taken.
    Value changesSince(const Role& before) const;

    int level() const { return game.BaseInfo.Level; }

    void earn(ECommonAwardType currency, double amount);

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
