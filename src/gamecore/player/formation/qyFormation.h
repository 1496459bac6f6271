#pragma once
#include "protocol/records/HeroEntry.h"
#include "tables/formation/FormationEnums.h"
#include "tables/hero/HeroEnums.h"

/// The player's line-up: slots 1 to 9 are the cells of the grid, 10 to 12 its supporters for attack, defence
/// and hit points. Screens change it here and save it; the server's answer is taken over again.
class qyFormation {
public:
    static constexpr int kCells = 9;
    static constexpr int kSlots = 12;
    /// So many fighters fill a line-up.
    static constexpr int kFighters = 5;

    /// The hero in a slot, 0 for none.
    int at(int slot) const { return isSlot(slot) ? slots_[slot - 1] : 0; }
    /// The tech of the shape that the fighters stand in, 0 for none.
    int techId = 0;

    // Changing it.
    void remove(int slot) { replaceSlots({{slot, 0}}); }
    void removeHero(int heroId);
    /// Puts a hero there, away from wherever it stood.
    void replace(int slot, int heroId);
    void replaceSlots(const std::map<int, int>& heroes);
    /// Puts a hero into `to` and the one from there into `from`.
    void exchange(int from, int to, int heroId);
    void reset();
    void save() const;
    /// Takes over what the server has saved.
    void updateServerFormation(const Value& formation, const Value& godInfo);
    /// Forgets the changes made to the slots since.
    void restoreSaved();

    // Asking it. Only heroes that the player owns work.
    bool isEmpty() const { return getWorkingHeroCount() == 0; }
    int getWorkingHeroCount() const { return static_cast<int>(getWorkingHeroIds().size()); }
    std::vector<int> getWorkingHeroIds() const;
    bool isWorking(int heroId) const;
    bool isPartner(int heroId) const;
    bool isInFormation(int heroId) const { return heroId > 0 && std::ranges::count(slots_, heroId) > 0; }
    /// The one in the highest cell, 0 for none.
    int getFirstHeroId() const;
    /// The first empty cell from 2 on, of those only that a shape names; 1 when there is none.
    int getEmptyPosIndex() const;
    int getEmptyFormationPosIndex(int shapeTechId) const;
    double getCombatPower() const;

    // The supporters.
    static bool canPartner(int slot);
    bool hasEmptyParter() const { return getEmptyParterCount() > 0; }
    int getEmptyParterCount() const;
    /// What a supporter adds, in words.
    std::string getPartPropertyAdd(EParterAttrType position) const;

    /// The bonus for fighters of one country, 0 to 4.
    int getCountryPropertyAdd() const;
    static int getCountryPropertyCombat(const std::vector<int>& heroIds);

private:
    static bool isSlot(int slot) { return slot >= 1 && slot <= kSlots; }
    void matchShape();

    std::array<int, kSlots> slots_{};
};

/// A formation's name and its two bonuses.
struct FormationDesc {
    std::string name;
    std::string bonus1;
    std::string bonus2;
};
/// Nothing for an unknown one.
std::optional<FormationDesc> getFormationDesc(int techId, int level);
