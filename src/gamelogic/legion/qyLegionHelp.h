#pragma once
#include "gamebase/Ui.h"
#include "gamebase/window/RowList.h"
#include "protocol/records/LegionPeople.h"

struct qyLegionTechRecord;

/// What all screens of the legion show alike. Ranks are <rank> controls.
namespace qyLegionHelp {

void setLegionLvTexture(Label& label, int level);
/// What all lists of legions show of each.
void showListed(Row& row, const ListedLegion& legion);

// --- its buildings -----------------------------------------------------------------------------------------
/// The picture and the name of what members donate for. Either control may be null. Another building than
/// those leaves the picture as it was, and has no name.
void setLegionDonateTypeTexture(Sprite* sprite, Label* label, ELegionTechType tech);
/// What members can donate for, in the order in which it opens.
std::vector<const qyLegionTechRecord*> getLegionDonateList();
/// The experience that a legion of that level needs for the next one; 0 where there is no such level.
int getLegionMaxExp(int level);

// --- its logs ----------------------------------------------------------------------------------------------
// "" for what no line tells of, "nil" for no entry at all.
std::string getLogDesc(const std::optional<LegionLogEntry>& entry);
std::string getBlessLogDesc(const std::optional<LegionBlessLogEntry>& entry);
std::string getPartyLogDesc(const std::optional<LegionLogEntry>& entry);

// --- who may join ------------------------------------------------------------------------------------------
/// A setting as it is kept, brought into its bounds, and as it reads.
struct Limit {
    std::string text;
    int value = 0;
};
/// The lowest level of a player; nothing stands for none.
Limit getLimitedLevel(std::optional<int> level);
/// 1: everybody comes in at once, 2: the leaders approve.
Limit getLimitedType(int type);

}  // namespace qyLegionHelp
