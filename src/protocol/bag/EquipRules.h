#pragma once

#include "protocol/records/EquipEntry.h"
#include "tables/bag/qyEquipCuilianUpgradeTable.h"
#include "tables/common/Award.h"

struct qyEquipUpStarRecord;

// What growing a piece of equipment costs and brings. The screens promise by these rules, and the server
// keeps to them.

constexpr int kGemHoles = 5;
/// The hole materials that new shapes for all holes take.
constexpr int kHoleRerollCost = 5;
constexpr int kStarStone = 2041701;
constexpr EItemQuality kLowestForGems = EItemQuality::Blue;
constexpr EItemQuality kLowestForRefining = EItemQuality::Purple;
constexpr EItemQuality kLowestForStars = EItemQuality::Purple;

/// The gold of all levels from the piece's own up to another.
Award equipLevelsCost(const EquipEntry& equip, int toLevel);
/// Of one try: stones, then gold.
std::vector<Award> equipStarCosts(const qyEquipUpStarRecord& star);
/// Of the next quality: the piece's own fragments, then up to three more. Nothing where it can't rise.
std::vector<Award> equipQualityCosts(const EquipEntry& equip);

using Refining = qyEquipCuilianUpgradeTable::Progress;
/// Where a piece stands now.
Refining refiningOf(const EquipEntry& equip);
/// Where more experience brings it. It stops at the piece's own level, at most with a full bar.
Refining refinedBy(const EquipEntry& equip, double exp);

/// All the experience that has gone into a piece's refining. Levels take more on better pieces, so this is
/// what passes from one to another.
double refiningWorth(const EquipEntry& equip);
/// What it lacks to the piece's own level.
double refiningMissing(const EquipEntry& equip);
/// Refines the piece anew with so much experience, as far as its own level allows. Answers what is left.
double refineAnew(EquipEntry& equip, double exp);

/// The chance of the next try for a star, in percent: full luck makes it sure.
double equipStarChance(const EquipEntry& equip);

/// Whether a hole, counted from 0, and the next one of the ring hold gems of one shape.
bool isLinkedToNext(const std::vector<EquipEntry::Hole>& holes, int hole);
/// What so many pairs of neighbours add to the main attributes.
int pairBonusPercent(int pairs);
