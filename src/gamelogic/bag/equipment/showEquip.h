#pragma once
#include "gamebase/window/Parts.h"
#include "protocol/records/EquipEntry.h"

struct qyItemRecord;

// What the screens that show a piece of equipment share.

/// Null, with a log line, for a template that the item table lacks.
const qyItemRecord* findEquipRecord(int templateId);
/// How requests name a piece: on its hero, or with hero 0 in the bag.
Value slotOf(const EquipEntry& equip, int heroTemplateId);
/// Whether one of the hero's fates names the piece.
bool isFateOf(int heroTemplateId, int equipTemplateId);

/// "12.5%" for 0.125.
std::string percentText(double share);
/// "+70", or "+5%".
std::string bonusText(EAttrAdditionType kind, double value);
/// What the wearer's fight value gains: "+70", "-5" or "不变".
std::string gainText(double gain);
/// Says so by the text, in green, red or, where nothing changes, as what doesn't count.
void showGain(Label& label, int text, double gain);

/// A piece's name with its refine level, in the colour of its quality.
void setEquipName(const EquipEntry& equip, Label& label);
/// The <item> "icon" with the level, and "lbName".
void showEquipHead(Parts& parts, const EquipEntry& equip);
/// Fills the template "tip" of equip_tips.xml.
void showEquipTip(Parts& parts, const EquipEntry& equip, int heroTemplateId);
