#pragma once
#include "protocol/records/HeroEntry.h"
#include "tables/common/Award.h"

struct qyHeroMainAttrUpgradeRecord;

/// The record's rarity, one higher once awakened.
int aptitudeOf(const HeroEntry::Base& hero);
/// Those of the lowest aptitude have no entourage.
bool takesPartners(const HeroEntry::Base& hero);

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
