#pragma once
#include "localserver/Dice.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/records/WorldInfo.h"
#include "tables/world/qyWorldNodeTable.h"

/// What the player holds, sees and has found on the world map.
extern const Note<WorldInfo> kWorld;

/// Opens a place, whatever it takes, and answers what the client is told of it.
Value openPlace(Role& role, int nodeId);
bool isOpen(const WorldInfo& world, int nodeId);

/// A resource point of the player's, whose store was emptied so many seconds ago.
WorldInfo::HoldNode heldNode(const Role& role, int nodeId, double secondsAgo = 0);
/// The level of those who defend a resource point against the player. Who wins meets higher ones.
int levelOfDefenders(const Role& role);
/// The fight value with which its owner guards a caravan against the player.
double guardsOf(const Role& role, const GameData& owner, Dice& dice);
/// After a tech has risen or a god domain is opened, the player's resource points yield more. What they have
/// stored stays.
void recountYields(Role& role);

template <class Entry>
void eraseAt(std::vector<Entry>& entries, int nodeId) {
    std::erase_if(entries, [nodeId](const Entry& entry) { return entry.NodeId == nodeId; });
}
