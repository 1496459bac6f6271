#pragma once
#include <set>

#include "protocol/records/HeroEntry.h"
#include "tables/hero/HeroAttributes.h"

struct qyItemRecord;

/// The player's heroes: lists for the screens, questions about one, and what can be raised now.
class qyHeroHandler {
public:
    using List = std::vector<const HeroEntry*>;

    /// Takes over the whole list; anything else changes nothing.
    void updateHeroList(const Value& heroes);

    // One hero.
    const HeroEntry* getHeroByTemplateId(int templateId) const;
    bool hasHeroByTemplateId(int templateId) const { return getHeroByTemplateId(templateId); }
    /// 1 for a hero that isn't owned.
    int getHeroLevel(int templateId) const;
    int getHeroAvatarId(int templateId) const;
    const HeroEntry::Worn* getHeroEquipByPos(int templateId, EEquipType slot) const;
    std::vector<const HeroEntry::Worn*> getHeroEquips(int templateId) const;
    /// How many pieces of a suit the hero wears.
    int getEmboitement(int templateId, const std::vector<const qyItemRecord*>& suitItems) const;
    bool isEntourage(int templateId) const;

    // Lists, the strongest first. A hero stands in the line-up, serves another one or does nothing.
    List getWorkHeros() const;
    List getEntourageHeros() const;
    List getNoUseHeros() const;
    /// All but those that serve.
    List getSortedHeros() const;
    List getHeroByTabType(EHeroTab tab) const;

    // The collection as a whole.
    int getHeroCount() const;
    int getHasCountryNum(ECountryType country) const;
    int hasHeroCountFullStar() const;
    bool hasHeroToLevel(int trainingStage) const;
    bool hasHeroToStar(int star) const;
    bool hasHeroAwake() const;
    bool hasHeroQuality(int colour) const;
    bool hasEquipToLevel(int level) const;
    bool hasEquipToCLevel(int refineLevel) const;
    bool hasEquipToStar(int star) const;
    /// Whether a piece has five gem holes of one shape.
    bool hasEquipToAttr() const;
    /// Those of the fashions that some hero has.
    std::vector<int> getExitFasionList(const std::vector<int>& fashions) const;

    // What can be raised right now with what the player holds.
    bool getHeroCanskillUp(const HeroEntry& hero) const;
    bool getHeroCanJuxingUp(const HeroEntry& hero) const;  ///< the quality
    bool getHeroCanXiLian(const HeroEntry& hero) const;    ///< the trained attributes
    /// Whether a place of the hero's entourage, 1 to 3, can be filled or improved; and whether any can.
    bool getHeroCanParner(const HeroEntry& hero, int place) const;
    bool getHeroCanParners(const HeroEntry& hero) const;
    /// Of those that neither fight nor serve, but for the master himself; null when all do.
    const HeroEntry* getStrongestFree(int master) const;
    /// Whether one of them could fill an empty place with a fighter. Nothing else gives so much, and it is
    /// free.
    bool hasEmptyPartnerPlace(const HeroEntry& fighter) const;
    bool hasEmptyPartnerPlace() const;
    bool equipCanUpgrade(const HeroEntry::Worn& worn) const;
    bool hasBestEquipCanChange(const HeroEntry& hero, EEquipType slot) const;
    bool heroHasItemCanEquip(const HeroEntry& hero) const;
    bool getHeroEquipNotify(const HeroEntry& hero) const;
    /// The cost column for a piece's levels.
    static EItemQuality getEquipUpgradeQuality(const qyItemRecord& equip);

    bool getHeroNotify(const HeroEntry& hero) const;
    bool getBattleHeroNotify() const;
    bool getEntourageHeroNotify() const;
    bool geUnUseHeroNotify() const;
    bool getUnObtainHeroNotify() const;
    bool getAllHeroNotify() const;

    /// What players say about the hero whose comments are open, the three best liked first.
    Value heroCommentList = Value::list();
    int commentHeroTemlatedId = 0;
    void updateHeroCommentList(const Value& comments) { heroCommentList = comments; }
    /// The player's own new comment goes right behind the best ones.
    void addHeroCommentToList(const Value& comment);
    /// Gives the player's thumbs-up or takes it back. False when that changes nothing.
    bool setCommentThumb(const ToldId& uuid, bool given);

    // What screens leave for each other.
    std::set<int> isNewHero;  ///< gained since the login, and not yet touched in the list
    bool bAutoNext = false;   ///< the campaign goes on to the next level by itself
};

/// What the hero would gain with every level at that star and quality.
HeroGrowth getHeroGrow(const HeroEntry::Base& hero, int star, int quality);
/// A hero's name with its quality's plus, "觉醒·赵云+3".
std::string getHeroName(const HeroEntry::Base& hero);
