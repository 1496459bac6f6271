/*
 * Estimates how much stronger heroes would become through a kind of growth, a piece of equipment
 * or a gem. prospectOf copies the game, lets one function of kRaise act on each fighter in turn
 * within the copy, and measures him before and after. The questions about pieces work on the real
 * game but change only copies of the hero and the piece. Both ways end in worth, which counts a
 * hero's attributes anew.
 */
#include "gamecore/player/hero/prospects.h"

#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "protocol/bag/EquipStrength.h"
#include "protocol/bag/recycle/Inheritance.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/OwnGains.h"
#include "protocol/hero/Training.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroServantTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"

namespace {

// Takes the hero by value: the stored attributes don't know of changes tried out here, so they are
// replaced in the copy before the fight value is taken.
double worth(HeroEntry hero, const GameData& game) {
    hero.HeroAttr = attributesOf(hero.HeroBaseInfo, ownGains(hero, game));
    return fightValueOf(hero);
}

// --- what the player could do for a fighter, in a copy of the game: what one takes, the next lacks ---------

void feed(GameData& game, HeroEntry& hero) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    for (const qyItemRecord* pill : g_ItemTable.getHeroLevelUpItems()) {
        // Rounded up, so that the last pill may overshoot: 950 missing and pills of 200 make 5. At
        // the cap nothing is useful and the pill is skipped.
        const double useful = std::ceil(expToCap(base, game.BaseInfo.Level) / pill->virtualValue);
        ItemEntry* held = useful > 0 ? game.BagItemList.change(pill->id) : nullptr;
        if (!held) continue;
        // Compared as doubles before the cast, so a huge need can't overflow the int.
        const int used = static_cast<int>(std::min<double>(useful, held->Count));
        // Taken from the copied bag, so the next fighter finds only what is left.
        held->Count -= used;
        const auto reached = g_HeroUpgradeTable.getLevelExpAfterAddExp(
            base.Level, base.Exp, used * pill->virtualValue, game.BaseInfo.Level);
        // Stored within the loop, because the need for the next kind of pill is reckoned from
        // here.
        base.Level = reached.level;
        base.Exp = reached.exp;
    }
}

void raiseQuality(GameData&, HeroEntry& hero) {
    // One step at most, judged by the player's real wallet. Nothing is taken from the copy, so
    // several fighters may count on the same materials; prospectOf allows for that.
    if (g_Self->kHeroHandler->getHeroCanJuxingUp(hero)) ++hero.HeroBaseInfo.Quality;
}

void raiseStar(GameData&, HeroEntry& hero) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    const bool isAtTop = base.Star >= g_HeroTable.getOrEmpty(hero.id()).startMax;
    // As with quality, the real wallet is asked and nothing is deducted in the copy.
    if (!isAtTop && g_Self->kWealthHandler->canPay(starCosts(base))) ++base.Star;
}

HeroEntry* strongestFree(GameData& game) {
    const HeroEntry* strongest = nullptr;
    for (const HeroEntry& hero : game.HeroList) {
        // The master is read from the copied list, so a hero given away earlier in the same run is
        // no longer free.
        const bool isFree = hero.PartnerInfo.MasterTid == 0 && !g_Self->kFormation->isInFormation(hero.id());
        if (isFree && (!strongest || hero.HeroBaseInfo.FV > strongest->HeroBaseInfo.FV)) strongest = &hero;
    }
    // The search reads only; change then gives the entry that the caller may write to.
    return strongest ? game.HeroList.change(strongest->id()) : nullptr;
}

void giveEntourage(GameData& game, HeroEntry& hero) {
    const auto* places = g_HeroServantTable.getRecord(hero.id());
    if (!places || !takesPartners(hero.HeroBaseInfo) || qyFunHelper::isLockNoTip(EFuncType::Follower)) return;
    std::vector<int>& partners = hero.PartnerInfo.PartnerList;
    // Gives every place an entry, so that the indexing below stays within the list.
    partners.resize(kPartnerPlaces);
    for (int place = 1; place <= kPartnerPlaces; ++place) {
        if (hero.HeroBaseInfo.Level < places->slots.number(place).attrLevel) continue;
        const HeroEntry* serving = game.HeroList.find(partners[place - 1]);
        HeroEntry* free = strongestFree(game);
        // Only a stronger hero replaces one who serves; with equal values the place stays as it
        // is.
        if (!free || (serving && serving->HeroBaseInfo.FV >= free->HeroBaseInfo.FV)) continue;
        partners[place - 1] = free->id();
        // Marks him as taken, or the next place would choose him again. With 900 and 700 free and
        // two open places, the first gets 900 and the second 700.
        free->PartnerInfo.MasterTid = hero.id();
    }
}

void teach(GameData&, HeroEntry& hero) {
    const auto curve = [](const HeroEntry::Skill& skill) {
        return g_HeroSkillTable.getOrEmpty(skill.SkillId).upgradeId;
    };
    const auto price = [&](const HeroEntry::Skill& skill) {
        return g_HeroSkillUpgradeTable.getHeroSkillLevelUpNeed(curve(skill), skill.Level);
    };
    // Buys the cheapest step each time. With 100 points and steps for 30 and 50, the first goes
    // for 30; if its next step costs 40, that follows, and the 30 points left can't pay the 50. It
    // ends because levels stop at the hero's own.
    while (true) {
        auto open = hero.SkillList | std::views::filter([&](const HeroEntry::Skill& skill) {
                        return skill.Level > 0 && skill.Level < hero.HeroBaseInfo.Level &&
                               !g_HeroSkillUpgradeTable.isHighest(curve(skill), skill.Level);
                    });
        const auto cheapest = std::ranges::min_element(open, {}, price);
        // With no skill open there is no cheapest to read, hence the test for the end first.
        if (cheapest == open.end() || price(*cheapest) > hero.HeroSubInfo.SkillPoint) return;
        // Paid before the level rises, since the price depends on the level.
        hero.HeroSubInfo.SkillPoint -= price(*cheapest);
        ++cheapest->Level;
    }
}

HeroEntry wearing(HeroEntry hero, EEquipType slot, const EquipEntry& piece) {
    // The old piece goes first, so that the slot holds one piece and its numbers don't count
    // twice.
    std::erase_if(hero.EquipList, [slot](const HeroEntry::Worn& each) { return each.EEquipType == slot; });
    hero.EquipList.push_back({slot, piece});
    return hero;
}

/// What the hero could wear there: of each kind the piece that has grown most.
std::vector<const EquipEntry*> piecesInBag(const GameData& game, int heroId, EEquipType slot) {
    // The map sorts the kinds by template id, an order that hasBetterPiece relies on when it
    // searches from the end.
    std::map<int, const EquipEntry*> kinds;
    for (const EquipEntry& piece : game.BagEquipList) {
        if (!g_ItemTable.getOrEmpty(piece.TemplateId).isEquip(slot) || !canWear(heroId, piece.TemplateId))
            continue;
        // A reference into the map: a new kind starts as null and takes its first piece, later
        // ones must have a higher FV.
        const EquipEntry*& best = kinds[piece.TemplateId];
        if (!best || piece.FV > best->FV) best = &piece;
    }
    std::vector<const EquipEntry*> pieces;
    for (const auto& [kind, piece] : kinds) pieces.push_back(piece);
    return pieces;
}

void equip(GameData& game, HeroEntry& hero) {
    for (const EEquipType slot : kEquipSlots) {
        const EquipEntry* best = nullptr;
        // Starting from the present worth means that a piece must bring a real gain. Slots already
        // decided are part of it.
        double most = worth(hero, game);
        for (const EquipEntry* piece : piecesInBag(game, hero.id(), slot)) {
            const double with = worth(wearing(hero, slot, *piece), game);
            if (with <= most) continue;
            best = piece;
            most = with;
        }
        if (!best) continue;
        hero = wearing(hero, slot, *best);
        // Removed only after wearing has copied the piece, because best points into this bag. The
        // next fighter can't take it again.
        game.BagEquipList.remove(EquipEntry::Id(best->id()));
    }
    const double gold = game.Wealth[ECommonAwardType::Gold];
    // Comes after the exchange of pieces, so the gold goes into those now worn. What it costs is
    // missing for the next fighter.
    const Forging forging = forgeAll(hero, game.BaseInfo.Level, gold);
    game.Wealth.set(ECommonAwardType::Gold, gold - forging.gold);
    for (std::size_t i = 0; i < forging.levels.size(); ++i) {
        // The levels follow the order of EquipList, which must not change between forging and this
        // loop.
        EquipEntry& piece = hero.EquipList[i].Equip;
        if (piece.Level == forging.levels[i]) continue;
        piece.Level = forging.levels[i];
        // The numbers of the piece must be counted again for its new level to show in the hero's
        // worth.
        recount(piece);
    }
}

/// The piece with the growth of the worn one; nothing where they can't exchange it.
std::optional<EquipEntry> heirOf(const HeroEntry& hero, EEquipType slot, const EquipEntry& piece) {
    const HeroEntry::Worn* worn = hero.wornAt(slot);
    // An exchange needs a worn piece, the player's level, and two pieces that are alike in being
    // fate equipment or not.
    if (!worn || g_Self->getLevel() < inheritanceLevel() ||
        g_FateTable.isFateEquip(piece.TemplateId) != g_FateTable.isFateEquip(worn->Equip.TemplateId))
        return std::nullopt;
    // Both are copies, so the exchange leaves the real pieces as they are; only the heir is
    // wanted.
    EquipEntry heir = piece, giver = worn->Equip;
    exchangeGrowth(giver, heir, g_Self->getLevel());
    return heir;
}

/// What the hero is worth with that piece: at once, or once it has inherited, if the player can pay for that.
double worthWith(const HeroEntry& hero, EEquipType slot, const EquipEntry& piece) {
    const double atOnce = worth(wearing(hero, slot, piece), g_GameData);
    const int price = inheritanceCost(g_Self->getVipLevel());
    // The money is asked first: who can't pay is judged by the piece as it lies in the bag.
    if (!g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType::Diamond, price)) return atOnce;
    const auto heir = heirOf(hero, slot, piece);
    // The better of both ways counts. If the piece gives 5200 at once and 5600 with the inherited
    // growth, the answer is 5600.
    return heir ? std::max(atOnce, worth(wearing(hero, slot, *heir), g_GameData)) : atOnce;
}

// Indexed by EGrowth.
constexpr void (*kRaise[])(GameData& game, HeroEntry& hero) = {feed,          raiseQuality, raiseStar,
                                                               giveEntourage, teach,        equip};

/// Who gains less doesn't notice it in a battle.
constexpr double kWorthwhile = 0.01;

}  // namespace

Prospect prospectOf(EGrowth growth) {
    Prospect prospect;
    double most = 0, strength = 0;
    // One copy serves all fighters, so those earlier in the formation use up materials before the
    // later ones.
    GameData game = g_GameData;
    for (const int fighter : g_Self->kFormation->getWorkingHeroIds()) {
        HeroEntry* hero = game.HeroList.change(fighter);
        const double before = worth(*hero, game);
        // Works on the copy's entry in place, so the second call to worth sees the result.
        kRaise[static_cast<std::size_t>(growth)](game, *hero);
        const double gain = worth(*hero, game) - before;
        strength += before;
        prospect.gain += gain;
        // The sum takes in every gain, but the hero and level reported belong to the largest one;
        // the first stays among equals.
        if (gain <= most) continue;
        most = gain;
        prospect.hero = hero->id();
        prospect.level = hero->HeroBaseInfo.Level;
    }
    // The materials may be enough for but one.
    if (growth == EGrowth::Quality || growth == EGrowth::Star) prospect.gain = most;
    // Measured against the worth of all fighters together: for a team of 10000, a gain of 99 gives
    // an empty prospect and one of 150 is reported.
    return prospect.gain < strength * kWorthwhile ? Prospect() : prospect;
}

double gainOfWearing(int heroId, EEquipType slot, const EquipEntry& piece) {
    const HeroEntry* owned = g_Self->kHeroHandler->getHeroByTemplateId(heroId);
    if (!owned) return 0;
    // Negative if the piece is weaker than what the hero wears now.
    return worth(wearing(*owned, slot, piece), g_GameData) - worth(*owned, g_GameData);
}

std::optional<double> gainOfInheriting(int heroId, EEquipType slot, const EquipEntry& piece) {
    const HeroEntry* owned = g_Self->kHeroHandler->getHeroByTemplateId(heroId);
    const auto heir = owned ? heirOf(*owned, slot, piece) : std::nullopt;
    // Nothing, rather than 0, where the hero isn't owned or the pieces can't be exchanged. The
    // price isn't considered here, unlike in worthWith.
    return heir ? std::optional(gainOfWearing(heroId, slot, *heir)) : std::nullopt;
}

// Stops at the first piece that helps, which is cheaper than betterPiece when only a yes or no is
// needed.
bool hasBetterPiece(const HeroEntry& hero, EEquipType slot) {
    const double now = worth(hero, g_GameData);
    // Those of the highest quality have the highest numbers, and help most heroes.
    return std::ranges::any_of(piecesInBag(g_GameData, hero.id(), slot) | std::views::reverse,
                               [&](const EquipEntry* piece) { return worthWith(hero, slot, *piece) > now; });
}

const EquipEntry* betterPiece(const HeroEntry& hero, EEquipType slot) {
    // Stays null if nothing beats the present worth. Otherwise it points into the player's bag and
    // holds only while that piece stays there.
    const EquipEntry* best = nullptr;
    double most = worth(hero, g_GameData);
    for (const EquipEntry* piece : piecesInBag(g_GameData, hero.id(), slot)) {
        const double with = worthWith(hero, slot, *piece);
        if (with <= most) continue;
        best = piece;
        most = with;
    }
    return best;
}

double gainOfGem(int heroId, const EquipEntry& piece, int hole, int gem) {
    EquipEntry changed = piece;
    // Holes count from 1, so hole 1 is the first entry; at throws for a hole that the piece
    // doesn't have.
    changed.GemList.at(static_cast<std::size_t>(hole - 1)).TemplateId = gem;
    // Without this the piece would keep the numbers of the old gem.
    recount(changed);
    const EEquipType slot = static_cast<EEquipType>(g_ItemTable.getOrEmpty(piece.TemplateId).subType);
    // Hero 0 stands for a piece by itself, so its own FV is compared. Otherwise the changed piece
    // is set against what the hero wears, which is the gem's gain alone only if he wears this
    // piece.
    return heroId == 0 ? changed.FV - piece.FV : gainOfWearing(heroId, slot, changed);
}
