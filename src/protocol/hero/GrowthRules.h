#pragma once

#include "protocol/records/GameData.h"
#include "tables/common/Award.h"

struct qyFateRecord;
struct qyHeroMainAttrUpgradeRecord;
struct qyItemRecord;

// What a hero's growth costs and when it holds. The screens promise by these rules, and the server keeps to
// them.

constexpr int OPEN_AWAKE_STAR = 5;
constexpr int kSkillBook = 2040201;
constexpr std::array kMainAttributes = {EAttrType::Force, EAttrType::Intelligence, EAttrType::Tili};
constexpr std::array kEquipSlots = {EEquipType::Weapon, EEquipType::Armor, EEquipType::Mount,
                                    EEquipType::Cloak,  EEquipType::Book,  EEquipType::Magic};
constexpr int kPartnerPlaces = 3;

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

/// The record's rarity, one higher once awakened.
int aptitudeOf(const HeroEntry::Base& hero);

enum class TrainWith { Material = 1, Diamonds = 2 };
/// The count of a training that goes on until the stage is through or the means are spent.
constexpr int kBatchTraining = 10;

/// The stage at which a hero's main attributes are trained. One training raises one attribute.
class Training {
public:
    explicit Training(const HeroEntry& hero);

    const qyHeroMainAttrUpgradeRecord& stage() const { return *stage_; }
    int cap(EAttrType attribute) const { return capAt(attribute, *stage_); }
    int capAt(EAttrType attribute, const qyHeroMainAttrUpgradeRecord& stage) const;
    double missing(const AttributeValue& trained) const;
    bool isThrough() const;

    int gain(TrainWith means) const;
    Award price(TrainWith means) const;
    /// What it takes to bring every attribute to its cap.
    Award batchPrice(TrainWith means) const;
    Award breakThroughPrice() const;

private:
    const HeroEntry& hero_;
    const qyHeroMainAttrUpgradeRecord* stage_;
};

bool canWear(int heroId, int equipTemplateId);
bool wears(const HeroEntry& hero, int equipTemplateId);
/// Whether either wears something in the slot, and each can wear what the other does.
bool canExchange(const HeroEntry& one, const HeroEntry& other, EEquipType slot);
/// Whether the player owns all of its heroes, or its hero wears one of its pieces.
bool isFateMet(const qyFateRecord& fate, const GameData& game);
/// 0 for none.
int chosenFate(const HeroEntry& hero, EFateType kind);
/// The equipment fates that a hero has chosen, then its bonds with other heroes.
std::vector<const qyFateRecord*> fatesOf(const HeroEntry& hero);
