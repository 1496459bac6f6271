/*
 * Holds fight value against simulated battles. One test raises each skill of each playable hero
 * and looks for a different course of battle; the other gives grown players gems, pieces and skill
 * levels and expects that what adds fight value changes battles and doesn't cost victories.
 * Changes are made on copies of a role, which must be recounted before they are compared. Battles
 * are repeated with the same seeds, so a difference comes from the change and not from the dice.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Cast.h"
#include "localserver/Dice.h"
#include "localserver/bag/Equipment.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "protocol/bag/EquipStrength.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tests/gamecore/DesignData.h"
#include "tests/gamelogic/GrownPlayer.h"

// Whatever fight value calls stronger is stronger in battles: what raises it changes some, and loses none.
namespace {

/// Something that a player can give to a fighter; false where it doesn't fit.
struct Change {
    std::string name;
    // Changes the hero in place, so callers pass one from a copied role. Where it answers false,
    // the hero is left as it was.
    std::function<bool(HeroEntry& hero)> make;
    /// A rating is held against those of others: it needn't help everybody against everybody.
    bool isRating = false;
};

void addGems(std::vector<Change>& changes) {
    constexpr int kUsual = 3;
    for (const qyItemRecord& gem : g_ItemTable.records()) {
        // One gem level stands for all, which keeps the number of battles down.
        if (gem.type != EItemType::Gem || gemLevelOf(gem.id) != kUsual) continue;
        changes.push_back({gem.name.text,
                           [&gem](HeroEntry& hero) {
                               for (HeroEntry::Worn& worn : hero.EquipList) {
                                   // The gem comes on top of those already worn, without a look
                                   // for a free place, so this change fits every hero. The piece
                                   // is recounted at once because its numbers depend on its gems.
                                   worn.Equip.GemList.push_back({gem.id, gem.gemShape});
                                   recount(worn.Equip);
                               }
                               return true;
                           },
                           gem.mainAttrList[0].AttrType >= EAttrType::Violent});
    }
}

/// Of those that raise the same, one. It comes as far grown as the one in whose place it does.
void addPieces(std::vector<Change>& changes) {
    std::set<std::tuple<EItemQuality, int, std::vector<EAttrType>>> kinds;
    for (const qyItemRecord& item : g_ItemTable.records()) {
        std::vector<EAttrType> raised;
        for (const AttributeBonus& bonus : item.mainAttrList) raised.push_back(bonus.AttrType);
        // The order of the two conditions matters: only equipment gets into the set. The amounts
        // aren't part of the key, so of two pieces with the same quality, kind and attributes the
        // first in the table is taken.
        if (item.type != EItemType::Equip || !kinds.insert({item.quality, item.subType, raised}).second)
            continue;
        changes.push_back({item.name.text, [&item](HeroEntry& hero) {
                               const auto worn = std::ranges::find_if(hero.EquipList, [&](const auto& each) {
                                   return item.isEquip(each.EEquipType);
                               });
                               // Only a piece of the same quality is replaced, so that the
                               // comparison is between kinds and not between qualities.
                               if (worn == hero.EquipList.end() || worn->Equip.Quality != item.quality ||
                                   !canWear(hero.id(), item.id))
                                   return false;
                               // Only the template is exchanged; the rest of the worn piece stays,
                               // and recount then works out its numbers for the new template.
                               worn->Equip.TemplateId = item.id;
                               recount(worn->Equip);
                               return true;
                           }});
    }
}

void addSkills(std::vector<Change>& changes) {
    for (int index = 0; index < 5; ++index) {
        changes.push_back({fmt::format("skill {}", index + 1), [index](HeroEntry& hero) {
                               HeroEntry::Skill& skill = hero.SkillList.at(static_cast<std::size_t>(index));
                               // Throws if the hero has fewer than five skill entries.
                               if (skill.Level <= 0) return false;
                               // A large step, so that its effect has a chance to show: a skill of
                               // level 10 on a hero of level 60 goes to 70.
                               skill.Level += hero.HeroBaseInfo.Level;
                               return true;
                           }});
    }
}

/// Battles of a player against others, each so strong that half of them are lost.
class EvenFights {
public:
    static constexpr int kFights = 20;
    /// What changes little in a fight still moves its dice.
    static constexpr int kLuck = 10;
    static constexpr std::size_t kOpponents = 10;

    explicit EvenFights(const Role& player) : role(player) {
        for (const GameData* other : castLike(role.game, kOpponents)) {
            // The reference holds until the next emplace_back, which may move the records; it is
            // used only within this round.
            BattleInfo& record = records.emplace_back(battleAgainst(role, *other));
            // The search for an even opponent begins between an eighth and eight times the other's
            // own fight value.
            double weakest = other->Formation.FV / 8, strongest = other->Formation.FV * 8;
            for (int step = 0; step < 8; ++step) {
                // Halves the range by ratio, so the first try is the other's own strength. More
                // than 10 victories in 20 mean too weak an opponent and raise the lower bound,
                // otherwise the upper one falls. After eight steps a range of 64 to 1 is down to
                // less than two per cent.
                const double middle = std::sqrt(weakest * strongest);
                record.EnemyFormation = {Rival(*other, middle).wave()};
                // Every second opponent gets the gems. The wave is built anew in each step, so
                // they have to be added each time, before the victories are counted.
                if (records.size() % 2 == 0) wardOffBlows(record.EnemyFormation[0]);
                (won(record) * 2 > kFights ? weakest : strongest) = middle;
            }
        }
    }

    /// Who strikes surely has no use for a surer hand, unless the other evades by gems of their own.
    static void wardOffBlows(BattleInfo::Wave& wave) {
        constexpr double kByGems = 250;
        using enum EAttrType;
        for (BattleInfo::Hero& hero : wave.HeroList)
            for (AttributeValue& attribute : hero.HeroAttr)
                if (attribute.type == Tough || attribute.type == Dodge || attribute.type == Block)
                    attribute.value += kByGems;
    }
    static qyCombatResult fight(BattleInfo& record, int seed) {
        // The seed is written into the caller's record. The same record with the same seed gives
        // the same battle, on which course and changesBattle rely.
        record.RandomSeed = seed;
        return Battle::fight(record, {.combatType = COMBAT_TYPE_ARENA, .autoCombat = true});
    }
    static int won(BattleInfo& record) {
        int count = 0;
        for (int seed = 1; seed <= kFights; ++seed) count += fight(record, seed).isWon();
        return count;
    }

    /// The same battles with other fighters. Fight value itself has a say between players: it stays.
    std::vector<BattleInfo> with(const Role& changed) const {
        std::vector<BattleInfo> all = records;
        // Built against an empty wave, since only the player's own side is wanted.
        const auto heroes = battleAgainst(changed, BattleInfo::Wave()).SelfFormation[0].HeroList;
        for (BattleInfo& record : all) {
            for (std::size_t i = 0; i < heroes.size(); ++i) {
                // Heroes are matched by position, so the changed role must field the same heroes
                // in the same order as the one the records were made from.
                BattleInfo::Hero& hero = record.SelfFormation[0].HeroList[i];
                hero.HeroAttr = heroes[i].HeroAttr;
                hero.SkillList = heroes[i].SkillList;
            }
        }
        return all;
    }
    int victories(const Role& changed) const {
        int count = 0;
        for (BattleInfo& record : with(changed)) count += won(record);
        return count;
    }
    // Lays out damage, healing and blows taken of each fighter as one row of numbers. Two battles
    // count as the same only if all of them are exactly equal, which is a stricter test than who
    // won.
    static std::vector<double> course(BattleInfo& record, int seed) {
        std::vector<double> amounts;
        for (const auto& side : fight(record, seed).resultInfo)
            for (const auto& row : side)
                for (const double amount : {row.damage, row.cure, row.behit}) amounts.push_back(amount);
        return amounts;
    }
    bool changesBattle(const Role& changed) const {
        std::vector<BattleInfo> before = records, after = with(changed);
        // Stops at the first battle that differs. Only a change without any effect costs the full
        // round of all seeds against all opponents.
        for (int seed = 1; seed <= kFights; ++seed)
            for (std::size_t i = 0; i < before.size(); ++i)
                if (course(before[i], seed) != course(after[i], seed)) return true;
        return false;
    }

    Role role;
    std::vector<BattleInfo> records;
};

/// Troops and bosses bear lower numbers.
bool isPlayers(const qyHeroRecord& unit) { return unit.id > 1000 && unit.id < 5000; }

/// A hero among four comrades of its country against somebody as strong.
BattleInfo battleOf(int heroId, int number) {
    constexpr int kLevel = 60, kQualities = 80, kLevelsAStar = 12;
    std::vector<int> comrades;
    for (const qyHeroRecord& other : g_HeroTable.records())
        if (isPlayers(other) && other.id != heroId && other.country == g_HeroTable.getOrEmpty(heroId).country)
            comrades.push_back(other.id);
    std::vector<int> team{heroId};
    // Seeded with the number, so that a battle can be repeated: the same hero and number give the
    // same comrades.
    Dice dice(static_cast<unsigned>(number));
    // Takes fewer than four if the country hasn't that many others.
    std::ranges::sample(comrades, std::back_inserter(team), 4, dice);
    Role role;
    role.game.BaseInfo.Level = kLevel;
    for (const int id : team) {
        HeroEntry hero =
            grownHero(id, kLevel, (qualityAt(id, kLevel) - 1) * kQualities / 100, kLevel / kLevelsAStar);
        for (const EEquipType slot : kEquipSlots) dress(role, hero, slot, 0.5, kLevel);
        role.game.HeroList.put(hero);
    }
    lineUp(role.game, FormationSlots[static_cast<std::size_t>(number) % FormationSlots.size()], team);
    // Must come before the opponent is made, who is scaled to the team's fight value.
    recountHeroes(role);
    const auto others = castNear(kLevel, 20);
    const GameData& other = *others[static_cast<std::size_t>(number) % others.size()];
    BattleInfo record = battleAgainst(role, Rival(other, role.game.Formation.FV));
    record.RandomSeed = number;
    return record;
}

/// Levels that hardly a battle shows add no fight value: `worth = false` in the hero's kit.
TEST_F(DesignData, EachLevelOfASkillThatIsWorthSomethingTellsInBattles) {
    constexpr int kBattles = 60, kEnough = 2;
    for (const qyHeroRecord& hero : g_HeroTable.records()) {
        if (!isPlayers(hero)) continue;
        // Places of skills still to be proven. A place leaves the set when it has told in two
        // battles or needn't be tested; what remains at the end is a failure.
        std::set<std::size_t> untold{0, 1, 2, 3, 4};
        std::array<int, 5> told{};
        for (int number = 1; number <= kBattles && !untold.empty(); ++number) {
            BattleInfo record = battleOf(hero.id, number);
            // A reference into the record itself, so that a level changed below is the one the
            // next battle is fought with.
            auto& skills = std::ranges::find(record.SelfFormation[0].HeroList, hero.id, [](const auto& each) {
                               return each.HeroBaseInfo.TemplateId;
                           })->SkillList;
            std::erase_if(untold, [&](std::size_t place) {
                // Skills that aren't learned or add no fight value with their level have nothing
                // to prove.
                if (place >= skills.size() || skills[place].Level <= 0 ||
                    g_HeroSkillTable.getOrEmpty(skills[place].SkillId).fvGrowth <= 0)
                    return true;
                const auto before = EvenFights::course(record, number);
                // Only this skill goes to level 60 and it is put back afterwards, so the next
                // place is tested against the unchanged battle.
                const int level = std::exchange(skills[place].Level, 60);
                const bool isTold = EvenFights::course(record, number) != before;
                skills[place].Level = level;
                told.at(place) += isTold;
                return told.at(place) >= kEnough;
            });
        }
        for (const std::size_t place : untold)
            ADD_FAILURE() << fmt::format("{}, skill {}: {} of {}", hero.name.text, place + 1, told.at(place),
                                         kBattles);
    }
}

class Worth : public DesignData, public testing::WithParamInterface<int> {
protected:
    static Role grownUp(int days) {
        Role role;
        growUp(role, days);
        return role;
    }
};

TEST_P(Worth, OfWhatIsCalledStrongerTellsInBattles) {
    std::vector<Change> changes;
    addGems(changes);
    addPieces(changes);
    addSkills(changes);
    const Role role = grownUp(GetParam());
    const EvenFights fights(role);
    const int usual = fights.victories(role);
    // Ids rather than pointers, because each change is made on a fresh copy of the role.
    std::vector<int> ids;
    for (const auto& [slot, fighter] : fighters(role.game)) ids.push_back(fighter->id());
    for (const Change& change : changes) {
        // Collects the change for all the heroes it helps, while the copies below carry it for one
        // hero each.
        Role together = role;
        bool helps = false;
        for (const int id : ids) {
            Role one = role;
            if (!change.make(*ownedHero(one, id))) continue;
            recountHeroes(one);
            const double gain = one.game.Formation.FV - role.game.Formation.FV;
            // What fight value doesn't call stronger promises nothing, so it is neither tested nor
            // added to the common role.
            if (gain <= 0) continue;
            helps = true;
            change.make(*ownedHero(together, id));
            EXPECT_TRUE(change.isRating || fights.changesBattle(one))
                << g_HeroTable.getOrEmpty(id).name.text << ", " << change.name << ": " << gain;
        }
        if (!helps) continue;
        // The changes in the loop were made without a recount, so one is due before the battles.
        recountHeroes(together);
        EXPECT_TRUE(fights.changesBattle(together)) << change.name;
        const int now = fights.victories(together);
        // Allows for the dice: with 90 victories before, 80 still pass and 79 fail.
        EXPECT_GE(now, usual - EvenFights::kLuck) << change.name;
    }
}

// Three stages of growth, since which changes fit and what they are worth depends on what the
// heroes wear and have learned by then.
INSTANTIATE_TEST_SUITE_P(Players, Worth, testing::Values(5, 20, 45),
                         [](const auto& info) { return fmt::format("day{}", info.param); });

}  // namespace
