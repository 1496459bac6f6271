#pragma once

#include "protocol/records/GameData.h"
#include "tables/common/Award.h"

struct qyItemRecord;

// What a hero's growth costs, and who can wear what. The screens promise by these rules, and the server keeps
// to them.

constexpr int OPEN_AWAKE_STAR = 5;
constexpr int kSkillBook = 2040201;
constexpr std::array kMainAttributes = {EAttrType::Force, EAttrType::Intelligence, EAttrType::Tili};
constexpr std::array kEquipSlots = {EEquipType::Weapon, EEquipType::Armor, EEquipType::Mount,
                                    EEquipType::Cloak,  EEquipType::Book,  EEquipType::Magic};
constexpr int kPartnerPlaces = 3;

/// The level that heroes of a player can rise to, and the experience that one lacks to it.
int heroLevelCap(int playerLevel);
double expToCap(const HeroEntry::Base& hero, int playerLevel);
/// Of the next star: soul jade, fragments, and what an awakened hero needs besides.
std::vector<Award> starCosts(const HeroEntry::Base& hero);
/// Of the next quality level: materials, then gold.
std::vector<Award> qualityCosts(const HeroEntry::Base& hero);
/// The materials of every star that the hero has reached, summed up.
std::vector<Award> awakeCosts(const HeroEntry::Base& hero);
int pointsOfSkillBook();
/// The books that make up for so many lacking points.
int skillBooksFor(int lackingPoints);
/// The column of the table in which the costs of its levels stand.
EItemQuality upgradeColumnOf(const qyItemRecord& equip);
/// The gold that raises a piece from a level to the next; nothing where the table ends.
std::optional<int> equipLevelCost(int templateId, int level);

/// What raising all that a hero wears comes to.
struct Forging {
    /// Of the pieces afterwards, in the order of the hero's list.
    std::vector<int> levels;
    int raised = 0;
    int gold = 0;
};
/// The lowest piece goes first. It ends at the level, or where the gold does.
Forging forgeAll(const HeroEntry& hero, int toLevel, double gold = std::numeric_limits<double>::infinity());

bool canWear(int heroId, int equipTemplateId);
bool wears(const HeroEntry& hero, int equipTemplateId);
/// Whether either wears something in the slot, and each can wear what the other does.
bool canExchange(const HeroEntry& one, const HeroEntry& other, EEquipType slot);
