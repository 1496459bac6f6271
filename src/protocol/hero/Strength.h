#pragma once

#include "protocol/records/HeroEntry.h"

/// What something adds to a hero: amounts, and shares of the attribute with all its amounts.
class AttributeGains {
public:
    void add(EAttrType attribute, double amount) { amounts_[attribute] += amount; }
    void addShare(EAttrType attribute, double share) { shares_[attribute] += share; }
    void add(const std::vector<AttributeValue>& attributes);

    double applied(EAttrType attribute, double value) const;

private:
    std::map<EAttrType, double> amounts_;
    std::map<EAttrType, double> shares_;
};

/// Everything that a piece gives: its own attributes, its gems and its extras.
std::vector<AttributeValue> attributesOf(const EquipEntry& equip);
/// The attributes of a hero at its level, quality and star, with these gains. What the three main attributes
/// gain passes on to those that grow out of them.
std::vector<AttributeValue> attributesOf(const HeroEntry::Base& hero, const AttributeGains& gains = {});

/// What attributes are worth to whoever can use all of them. Shares count nothing.
double fightValueOf(const std::vector<AttributeValue>& attributes);
/// To that hero, who strikes with one of the two attacks.
double fightValueOf(const std::vector<AttributeValue>& attributes, int heroId);
/// Of its attributes, and of every level that a skill has risen.
double fightValueOf(const HeroEntry& hero);
