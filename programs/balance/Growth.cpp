/*
 * Spends what a player owns on stronger heroes, through the same requests that a client sends.
 * chooseHeroes draws, composes and lines up the fighters; raiseHeroes and raiseByEveryWay then
 * spend on those who stand in the formation, so a line-up has to come first. Costs are mostly
 * worked out here from the tables and the player's GameData, and a loop ends when something is
 * lacking or the server refuses. Since accepted requests change GameData, the functions keep ids
 * or copies across them and read the rest again. The lists of WayToGrow offer the same steps one
 * by one, with the function that must be unlocked for each.
 */
#include "programs/balance/Growth.h"

#include "localserver/Costs.h"
#include "localserver/hero/Heroes.h"
#include "protocol/artifact/Messages.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/RecycleRules.h"
#include "protocol/formation/Messages.h"
#include "protocol/god/GodRules.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/shop/Messages.h"
#include "protocol/tavern/Messages.h"
#include "protocol/tech/Messages.h"
#include "protocol/tech/TechRules.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/formation/FormationSlots.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"
#include "tables/tavern/TavernEnums.h"
#include "tables/tech/qyTechTable.h"

namespace {

// How many heroes bestHeroes picks, and among how many the skill books are shared out.
constexpr std::size_t kFighters = 5;

GameData& gameOf(ModelPlayer& player) { return player.role().game; }

Value named(int hero) { return Value::record({{"TemplateId", hero}}); }

// Gives a copy, which doesn't follow later changes: call it again after a request. The hero must
// be owned, as the result of the search is dereferenced unchecked.
HeroEntry heroOf(ModelPlayer& player, int id) { return *gameOf(player).HeroList.find(id); }

// Ids and not pointers, so that the list can be walked while requests change the heroes.
std::vector<int> fieldedHeroes(ModelPlayer& player) {
    std::vector<int> heroes;
    for (const auto& [slot, hero] : fighters(gameOf(player))) heroes.push_back(hero->id());
    return heroes;
}

// Gives 0 for Tili, 1 for Force and 2 for Intelligence. Any other type isn't found and gets 3,
// behind all of them.
int heroDepth(int id) {
    constexpr std::array kFrontToBack = {EHeroType::Tili, EHeroType::Force, EHeroType::Intelligence};
    return static_cast<int>(std::ranges::find(kFrontToBack, g_HeroTable.getOrEmpty(id).heroType) -
                            kFrontToBack.begin());
}

// --- who fights -------------------------------------------------------------------------------------------

void drawHeroes(ModelPlayer& player) {
    // Tells whether the server accepted the draw; the loops below need that to end when it refuses
    // in spite of enough means.
    const auto draw = [&](EBarType pool, int count) {
        return player.ask(MSG_ID::WS_Bar_Draw_Req, Value::record({{"BarType", pool}, {"Count", count}}))
            .has_value();
    };
    // Must stay a reference: the loops below test it again after each draw and have to see what
    // was spent.
    const Wealth& wealth = gameOf(player).Wealth;
    // The free one of the day.
    draw(EBarType::Normal, 1);
    while (wealth[ECommonAwardType::BarCard] >= 10 && draw(EBarType::Friend, 10)) continue;
    while (wealth[ECommonAwardType::BarMoney] >= 10 && draw(EBarType::Normal, 10)) continue;
    // The diamonds that must be at hand for ten draws. At 6000, two rounds at this price leave 640
    // and the loop stops.
    constexpr double kTenDraws = 2680;
    while (wealth[ECommonAwardType::Diamond] >= kTenDraws && draw(EBarType::Normal, 10)) continue;
}

void composeAll(ModelPlayer& player) {
    // Collected first and asked for afterwards, because composing uses up fragments and would
    // change the lists while they are walked.
    std::vector<int> heroes, pieces;
    for (const FragEntry& fragments : gameOf(player).HeroFragList) {
        const int id = fragments.TemplateId;
        // The fragments for the star that the hero starts with. Heroes already owned are passed
        // over, so their fragments are kept for stars.
        const double needed = g_HeroTable.getHeroStarUpNeedFrag(id, g_HeroTable.getOrEmpty(id).star);
        if (!gameOf(player).HeroList.find(id) && fragments.Count >= needed) heroes.push_back(id);
    }
    for (const FragEntry& fragments : gameOf(player).EquipFragList)
        if (fragments.Count >= 20) pieces.push_back(fragments.TemplateId);
    for (const int id : heroes) player.ask(MSG_ID::WS_HeroFrag_Compose_Req, named(id));
    for (const int id : pieces) player.ask(MSG_ID::WS_Equip_Compose_Req, named(id));
}

/// Those who would be worth most at the player's own level. Who fights already has the others' food in them.
std::vector<int> bestHeroes(const GameData& game) {
    // A fighter worth 1000 counts as 1150, so a newcomer must be worth more than that to take the
    // place. This keeps the line-up from changing for a small gain.
    constexpr double kLoyalty = 1.15;
    std::vector<std::pair<double, int>> heroes;
    for (const HeroEntry& hero : game.HeroList) {
        const HeroEntry::Base& base = hero.HeroBaseInfo;
        const qyHeroRecord& record = g_HeroTable.getOrEmpty(hero.id());
        // Compares all heroes as if they had the player's level, so that one who was never raised
        // isn't judged by that. Of what was spent, only the qualities and stars gained over the
        // hero's first ones count.
        const double worth =
            grownHero(hero.id(), game.BaseInfo.Level, base.Quality - record.quality, base.Star - record.star)
                .HeroBaseInfo.FV;
        const bool fights = std::ranges::count(game.Formation.Layout, hero.id()) > 0;
        heroes.emplace_back(worth * (fights ? kLoyalty : 1), hero.id());
    }
    std::ranges::sort(heroes, std::greater());
    std::vector<int> best;
    for (const auto& [worth, id] : heroes | std::views::take(kFighters)) best.push_back(id);
    // The order decides who stands where, as lineUp gives the first hero the first slot. Being
    // stable, the sort keeps the stronger one ahead within a type.
    std::ranges::stable_sort(best, {}, heroDepth);
    return best;
}

void lineUp(ModelPlayer& player, const std::vector<int>& heroes) {
    const GameData& game = gameOf(player);
    // Takes the shape whose tech has the highest level. On a tie the earlier one stays, and a tech
    // at level 0 doesn't count.
    const FormationShape* shape = nullptr;
    int best = 0;
    for (const TechEntry& tech : game.TechList)
        if (findFormationShape(tech.TechId) && tech.Level > best)
            shape = findFormationShape(tech.TechId), best = tech.Level;
    // Without a studied shape the first one in the table gives the slots, and the request names
    // tech 0.
    const auto& slots = (shape ? *shape : FormationSlots.front()).slots;
    std::vector<int> layout(kLineUpSlots, 0);
    // Slots count from 1 and the layout from 0. Heroes 11 and 12 with slots 2 and 5 fill layout[1]
    // and layout[4], and 0 marks the empty places. There must not be more heroes than the shape
    // has slots.
    for (std::size_t i = 0; i < heroes.size(); ++i) layout[slots[i] - 1] = heroes[i];
    // Nothing is sent when everybody already stands in place.
    if (layout == game.Formation.Layout) return;
    player.ask(MSG_ID::WS_Formation_Save_Req, Value::record({{"TechId", shape ? shape->techId : 0},
                                                             {"GodId", game.GodInfo.GodId},
                                                             {"Layout", toValue(layout)}}));
}

// --- heroes -----------------------------------------------------------------------------------------------

void raiseRank(ModelPlayer& player, int id) {
    Role& role = player.role();
    // Fetches the hero anew on each call. The costs below depend on the quality and star reached,
    // so a value kept from before would price the wrong step.
    const auto now = [&] { return heroOf(player, id).HeroBaseInfo; };
    if (now().Level < role.level())
        player.ask(MSG_ID::WS_Hero_FastUpgrade_Req, Value::record({{"HeroTid", id}}));
    // Goes on as long as the next step can be paid and is accepted; the refusal ends it where the
    // costs alone would not.
    while (!lackOf(role, qualityCosts(now())) && player.ask(MSG_ID::WS_Hero_UpgradeQuality_Req, named(id)))
        continue;
    while (!lackOf(role, starCosts(now())) && player.ask(MSG_ID::WS_Hero_UpgradeStar_Req, named(id)))
        continue;
}

/// The lowest first, as far as the points go.
void raiseSkills(ModelPlayer& player, int id) {
    const HeroEntry hero = heroOf(player, id);
    int points = hero.HeroSubInfo.SkillPoint;
    const ItemEntry* books = gameOf(player).BagItemList.find(kSkillBook);
    // Each hero plans with a fifth of the books, so that the first one doesn't use them all up.
    // Twelve books of 10 points each add 24 points here.
    if (books) points += books->Count * pointsOfSkillBook() / static_cast<int>(kFighters);
    // `levels` keeps what the hero has and `wanted` is the plan. The steps are only counted at
    // first and then asked for in one request per skill.
    std::map<int, int> levels, wanted;
    for (const HeroEntry::Skill& skill : hero.SkillList)
        if (skill.SkillId > 0 && skill.Level > 0) levels[skill.Index] = skill.Level;
    wanted = levels;
    // With levels 3 and 5, 35 points and 10 for each step, the first skill goes to 4, 5 and, being
    // first among equals, 6. The 5 points left don't pay for another step, so the plan is 6 and 5.
    while (!wanted.empty()) {
        const auto lowest =
            std::ranges::min_element(wanted, {}, [](const auto& skill) { return skill.second; });
        // Index counts from 1, while the list counts from 0.
        const int curve = g_HeroSkillTable.getOrEmpty(hero.SkillList[lowest->first - 1].SkillId).upgradeId;
        const int price =
            g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(curve, lowest->second, lowest->second + 1);
        // Ends the whole plan and not just this skill: if the lowest can't rise, no other is
        // tried. A price of 0 or less is taken as no further step, and no skill passes the hero's
        // own level.
        if (price <= 0 || price > points || lowest->second >= hero.HeroBaseInfo.Level) break;
        points -= price;
        ++lowest->second;
    }
    for (const auto& [index, level] : wanted)
        if (level > levels[index])
            player.ask(MSG_ID::WS_Hero_UpgradeSkill_Req,
                       Value::record({{"TemplateId", id}, {"Index", index}, {"ToLevel", level}}));
}

/// In each slot the best quality that the hero can wear.
void dress(ModelPlayer& player, int id) {
    for (const EEquipType slot : kEquipSlots) {
        // Read again for each slot, because the request for the slot before may have changed what
        // the hero wears.
        const HeroEntry hero = heroOf(player, id);
        const HeroEntry::Worn* worn = hero.wornAt(slot);
        // An empty slot starts from the lowest value of the comparison, EItemQuality{}, and a
        // piece must be above it to be chosen.
        auto quality = worn ? worn->Equip.Quality : EItemQuality{};
        const EquipEntry* best = nullptr;
        for (const EquipEntry& piece : gameOf(player).BagEquipList) {
            // Only a strictly better quality replaces the choice, so a piece equal to the worn one
            // stays in the bag, and among equals the first wins.
            if (static_cast<EEquipType>(g_ItemTable.getOrEmpty(piece.TemplateId).subType) != slot ||
                piece.Quality <= quality || !canWear(id, piece.TemplateId))
                continue;
            best = &piece;
            quality = piece.Quality;
        }
        if (!best) continue;
        // `best` points into the bag, so both slots are filled in before the request that changes
        // the bag.
        const EquipSlot from{EEquipSlotType::Bag, 0, best->EquipId};
        // Names the piece that is to be replaced, or an empty id if the slot is free.
        const EquipSlot to{EEquipSlotType::Hero, id, worn ? worn->Equip.EquipId : ToldId()};
        player.ask(MSG_ID::WS_Hero_WearEquip_Req,
                   Value::record({{"SrcSlot", toValue(from)}, {"DstSlot", toValue(to)}}));
    }
}

void awaken(ModelPlayer& player, int id) {
    const qyHeroRecord& record = g_HeroTable.getOrEmpty(id);
    const auto universal = player.role().game.BagItemList.find(g_HeroTable.getUniversalFragIdByHeroId(id));
    // The check for more than 0 also guards the division below. With 25 universal fragments and 10
    // for an exchange, two exchanges are asked for.
    if (universal && record.fragment > 0)
        player.ask(MSG_ID::WS_Hero_UniversalFragExchange_Req,
                   Value::record({{"TemplateId", id}, {"Count", universal->Count / record.fragment}}));
    player.ask(MSG_ID::WS_Hero_AwakeUpgrade_Req, named(id));
}

/// A stage each in turn, until the stones are used up.
void train(ModelPlayer& player) {
    const Value terms = Value::record({{"Type", TrainWith::Material}, {"Count", kBatchTraining}});
    // Clears the flag and tests its former value, so a new round starts only if some hero got
    // through a stage in the last one.
    for (bool goesOn = true; std::exchange(goesOn, false);) {
        for (const int id : fieldedHeroes(player)) {
            HeroEntry hero = heroOf(player, id);
            if (!Training(hero).isThrough() &&
                !lackOf(player.role(), {Training(hero).price(TrainWith::Material)})) {
                player.ask(MSG_ID::WS_Hero_Xilian_Req, Value(terms).set("TemplateId", id));
                // The copy from before knows nothing of the training just done; without this line
                // the check below would miss a stage completed by it.
                hero = heroOf(player, id);
            }
            if (Training(hero).isThrough())
                goesOn |= player.ask(MSG_ID::WS_Hero_Tupo_Req, named(id)).has_value();
        }
    }
}

/// The strongest who don't fight serve those who do.
void givePartners(ModelPlayer& player) {
    std::vector<std::pair<double, int>> idle;
    for (const HeroEntry& hero : gameOf(player).HeroList) {
        // Leaves out those who fight and those who already serve another hero.
        if (!std::ranges::count(gameOf(player).Formation.Layout, hero.id()) &&
            hero.PartnerInfo.MasterTid == 0)
            idle.emplace_back(hero.HeroBaseInfo.FV, hero.id());
    }
    // The strongest comes to the back, from where the partners are handed out.
    std::ranges::sort(idle);
    // Places outside and heroes inside, so that every fighter gets a first partner before anyone
    // gets a second.
    for (int place = 1; place <= kPartnerPlaces; ++place) {
        for (const int hero : fieldedHeroes(player)) {
            // Occupied places are left as they are. A partner who is refused stays at the back of
            // the list and is offered to the next hero.
            if (idle.empty() || heroOf(player, hero).PartnerInfo.at(place) != 0) continue;
            if (player.ask(MSG_ID::WS_Hero_PutOnPartner_Req,
                           Value::record({{"Index", place},
                                          {"HeroTemplateId", hero},
                                          {"PartnerTemplateId", idle.back().second}})))
                idle.pop_back();
        }
    }
}

// --- equipment --------------------------------------------------------------------------------------------

struct Piece {
    EquipSlot slot;
    EquipEntry equip;

    // Makes a new record on each call, to which the callers add what their request needs beyond
    // the slot.
    Value terms() const { return Value::record({{"SrcSlot", toValue(slot)}}); }
};

// Copies each piece with the slot to address it by. The list can be kept across requests, but
// levels, stars and gems in it stay as they were when it was made.
std::vector<Piece> wornPieces(ModelPlayer& player) {
    std::vector<Piece> pieces;
    for (const auto& [slot, hero] : fighters(gameOf(player)))
        for (const HeroEntry::Worn& worn : hero->EquipList)
            pieces.push_back({{EEquipSlotType::Hero, hero->id(), worn.Equip.EquipId}, worn.Equip});
    return pieces;
}

/// All pieces to one level, the highest that the gold allows.
void levelEquipment(ModelPlayer& player) {
    std::vector<Piece> pieces = wornPieces(player);
    // Runs parallel to `pieces`: the same index means the same piece, which is how the lowest
    // level finds its item below.
    std::vector<int> wanted;
    for (const Piece& piece : pieces) wanted.push_back(piece.equip.Level);
    double gold = gameOf(player).Wealth[ECommonAwardType::Gold];
    // With levels 4 and 6, 450 gold and 100 for each step, the first piece goes to 5, 6 and 7 and
    // the second to 7. The 50 gold left end it.
    while (!wanted.empty()) {
        const auto lowest = std::ranges::min_element(wanted);
        const int id = pieces[static_cast<std::size_t>(lowest - wanted.begin())].equip.TemplateId;
        const auto price = equipLevelCost(id, *lowest);
        // No price means no further level. As the lowest piece is always next, one that can't rise
        // ends the plan for all.
        if (!price || *price > gold || *lowest >= player.role().level()) break;
        // The gold is only counted down here. It is really spent by the requests below, one for
        // each piece with its final level.
        gold -= *price;
        ++*lowest;
    }
    for (std::size_t i = 0; i < pieces.size(); ++i)
        if (wanted[i] > pieces[i].equip.Level)
            player.ask(MSG_ID::WS_Equip_Upgrade_Req, pieces[i].terms().set("ToLevel", wanted[i]));
}

void refineEquipment(ModelPlayer& player) {
    const std::vector<Piece> pieces = wornPieces(player);
    for (const qyItemRecord* stone : g_ItemTable.getEquipLevelUpItems()) {
        const ItemEntry* held = gameOf(player).BagItemList.find(stone->id);
        // Shares each kind of stone evenly: 17 stones for five pieces give 3 each and leave 2.
        // Counting at least one piece avoids a division by zero when nothing is worn.
        const int each = held ? held->Count / static_cast<int>(std::max<std::size_t>(pieces.size(), 1)) : 0;
        for (const Piece& piece : pieces)
            if (each > 0)
                player.ask(MSG_ID::WS_Equip_Cuilian_Req,
                           piece.terms().set("ItemTid", stone->id).set("Count", each));
    }
}

/// A step each in turn, as long as any can be paid. Nothing stands for what can't rise any more.
using CostsOfPiece = std::vector<Award> (*)(const EquipEntry& piece);
// Goes round until not one request of a whole round was accepted. A single step per piece and
// round spreads the means over all pieces, where finishing one first would use them up.
void raiseEachPiece(ModelPlayer& player, MessageId request, CostsOfPiece costsOf) {
    for (bool goesOn = true; std::exchange(goesOn, false);) {
        // Made anew in every round, since the costs depend on the star, quality or holes that the
        // last round may have changed.
        for (const Piece& piece : wornPieces(player)) {
            const std::vector<Award> costs = costsOf(piece.equip);
            if (!costs.empty() && !lackOf(player.role(), costs))
                goesOn |= player.ask(request, piece.terms()).has_value();
        }
    }
}

std::vector<Award> starCostsOf(const EquipEntry& piece) {
    // Looked up by the star the piece has now. Without a record, or below the lowest quality for
    // stars, the costs are empty and raiseEachPiece passes over it.
    const auto* star = g_EquipUpStarTable.getRecord(piece.Star);
    return star && piece.Quality >= kLowestForStars ? equipStarCosts(*star) : std::vector<Award>();
}

std::vector<Award> holeCostsOf(const EquipEntry& piece) {
    constexpr int kDrill = 2041501;
    // The hole after those already open: a piece with two holes looks for record 3. If there is
    // none, all are open.
    const auto* next = g_EquipHoleTable.getRecord(static_cast<int>(piece.GemList.size()) + 1);
    if (!next || piece.Quality < kLowestForGems || piece.Level < next->lvl) return {};
    return {{ECommonAwardType::Item, kDrill, next->cost}};
}

/// The best gem of the shape that is better than the one in the hole; 0 for none.
int betterGem(const GameData& game, const EquipEntry::Hole& hole) {
    // An empty hole counts as level 0, so any gem of its shape with a higher level will do.
    int best = 0, level = hole.TemplateId ? gemLevelOf(hole.TemplateId) : 0;
    for (const ItemEntry& stack : game.BagItemList) {
        const qyItemRecord& gem = g_ItemTable.getOrEmpty(stack.TemplateId);
        if (gem.type != EItemType::Gem || gem.gemShape != hole.GemShape || gemLevelOf(gem.id) <= level)
            continue;
        // The level to beat rises with each find, so the search ends with the highest one, and the
        // first among equals.
        best = gem.id;
        level = gemLevelOf(gem.id);
    }
    return best;
}

void composeGems(ModelPlayer& player) {
    // From the lowest level up, so that gems made in one pass can be used in the next. The bag is
    // read again for each level.
    for (int level = 1; level < static_cast<int>(EGemType::MaxNum); ++level) {
        std::vector<int> gems;
        // Spreads each stack into single ids, so that different gems of one level can make up a
        // group together.
        for (const ItemEntry& stack : gameOf(player).BagItemList)
            if (g_ItemTable.getOrEmpty(stack.TemplateId).type == EItemType::Gem &&
                gemLevelOf(stack.TemplateId) == level)
                gems.insert(gems.end(), static_cast<std::size_t>(stack.Count), stack.TemplateId);
        // Takes full groups only. If three made a group, eight gems would give two requests and
        // leave two gems.
        for (auto next = gems.begin(); gems.end() - next >= kGemsToCompose; next += kGemsToCompose)
            player.ask(MSG_ID::WS_Bag_GemCompose_Req,
                       Value::record({{"ItemList", toValue(std::vector(next, next + kGemsToCompose))}}));
    }
}

// The order matters: holes are opened first, then gems composed, and only then are the pieces
// read, so that new holes and better gems are both there to be matched.
void setGems(ModelPlayer& player) {
    raiseEachPiece(player, MSG_ID::WS_Equip_OpenHole_Req, holeCostsOf);
    composeGems(player);
    for (const Piece& piece : wornPieces(player)) {
        // Holes count from 0 here and from 1 in the request.
        for (int hole = 0; hole < std::ssize(piece.equip.GemList); ++hole) {
            // Searches the bag as it is now, so that a gem used for an earlier hole isn't planned
            // a second time.
            const int gem = betterGem(gameOf(player), piece.equip.GemList[static_cast<std::size_t>(hole)]);
            if (gem != 0)
                player.ask(MSG_ID::WS_Equip_GemSet_Req,
                           piece.terms().set("Index", hole + 1).set("GemTid", gem));
        }
    }
}

// --- what helps all heroes --------------------------------------------------------------------------------

void study(ModelPlayer& player) {
    for (const qyTechRecord& tech : g_TechTable.records()) {
        const auto& techs = gameOf(player).TechList;
        const auto studied = std::ranges::find(techs, tech.id, &TechEntry::TechId);
        // A tech that isn't in the player's list has not been studied and counts as level 0.
        const int level = studied == techs.end() ? 0 : studied->Level;
        // Read for each tech, because the one before may have eaten up the food. Techs early in
        // the table are thus served first.
        const double food = gameOf(player).Wealth[ECommonAwardType::Food];
        if (techRun(tech, level, player.role().level(), food).level > 0)
            player.ask(MSG_ID::WS_Tech_FastUpgrade_Req, Value::record({{"TechId", tech.id}}));
    }
    // The treasure is raised to its level first and then by stars, until the server refuses one.
    player.ask(MSG_ID::WS_God_FastUpgrade_Req);
    while (player.ask(MSG_ID::WS_God_UpgradeStar_Req)) continue;
}

void raiseGodSkills(ModelPlayer& player) {
    // A copy, since each accepted request changes the player's own list.
    const std::vector<GodInfo::Skill> skills = gameOf(player).GodInfo.SkillList;
    // A skill at level 0 is priced like one at level 1.
    for (const GodInfo::Skill& skill : skills)
        while (!lackOf(player.role(), godSkillCosts(std::max(skill.Level, 1))) &&
               player.ask(MSG_ID::WS_God_UpgradeSkill_Req, Value::record({{"Index", skill.Index}})))
            continue;
}

/// The souls that gold buys, for the countries of those who fight.
void buySouls(ModelPlayer& player) {
    // Taken once, as buying souls doesn't change who fights.
    const std::vector<int> fielded = fieldedHeroes(player);
    for (const qyHeroSoulHallRecord& hall : g_HeroSoulHallTable.records()) {
        if (!std::ranges::any_of(
                fielded, [&](int hero) { return g_HeroTable.getOrEmpty(hero).country == hall.country; }))
            continue;
        // Tries each soul with a gold price at each position, as long as the gold is there.
        // Whether it fits or is already held is left to the server, and a refusal only leads on to
        // the next.
        for (int position = 1; position <= hall.num(); ++position)
            for (const qyHeroSoulRecord& soul : g_HeroSoulTable.records())
                if (soul.price.awardType == ECommonAwardType::Gold && !lackOf(player.role(), {soul.price}))
                    player.ask(MSG_ID::WS_HeroSoul_Buy_Req,
                               Value::record(
                                   {{"HallId", hall.id}, {"Position", position}, {"HeroSoulId", soul.id}}));
    }
}

/// Heroes at the temple's star give their spare fragments.
void offerInTemple(ModelPlayer& player) {
    // Gathered first, because an offer takes fragments out of the list that is being walked.
    std::vector<std::pair<int, int>> spare;
    for (const FragEntry& fragments : gameOf(player).HeroFragList) {
        const HeroEntry* hero = gameOf(player).HeroList.find(fragments.TemplateId);
        // Fragments of heroes who aren't owned or stand below the star are kept, as those heroes
        // can still use them.
        if (hero && hero->HeroBaseInfo.Star >= qyTempleTable::kOfferStar)
            spare.emplace_back(fragments.TemplateId, fragments.Count);
    }
    // FragList is a list of pairs of hero and count. Each request carries a single pair, as the
    // room depends on the hero's type.
    for (const auto& [hero, count] : spare)
        player.ask(MSG_ID::WS_Temple_Upgrade_Req,
                   Value::record({{"RoomType", static_cast<int>(g_HeroTable.getOrEmpty(hero).heroType)},
                                  {"FragList", Value::list({Value::list({hero, count})})}}));
}

void raiseArtifacts(ModelPlayer& player) {
    // A copy, since the upgrades below change the player's artifacts during the loops.
    const std::vector<ArtifactSet> sets = gameOf(player).ArtifactInfo;
    for (const ArtifactSet& set : sets) {
        for (const ArtifactEntry& artifact : set.ArtifactList) {
            // Without a copy of the artifact in the bag its upgrades aren't tried.
            if (!gameOf(player).BagItemList.find(g_ArtiFactTable.getOrEmpty(artifact.Id).templateId))
                continue;
            // One at a time until refused, which uses up all that can be used without working out
            // the costs here.
            const Value once = Value::record({{"Id", artifact.Id}, {"Count", 1}});
            while (player.ask(MSG_ID::WS_Artifact_Upgrade_Req, once)) continue;
            while (player.ask(MSG_ID::WS_Artifact_Cuilian_Req, once)) continue;
        }
        // The set comes after its artifacts, so that it can build on the levels they have just
        // gained.
        while (player.ask(MSG_ID::WS_Artifact_UpgradeSet_Req,
                          Value::record({{"SetId", set.SetId}, {"Count", 1}})))
            continue;
    }
}

/// Their copies come from the wheel. For the first levels one diamond in three goes into souls.
void buyArtifacts(ModelPlayer& player) {
    // The request names how many times to exchange, not the diamonds: 300 at a price of 5 make 60
    // times. Fractions are cut off.
    const auto buy = [&](EExchangeType what, double diamonds, int price) {
        player.ask(
            MSG_ID::WS_Common_DiamondExchange_Req,
            Value::record({{"ExchangeType", what}, {"CountTime", static_cast<int>(diamonds / price)}}));
    };
    // Read once before both purchases, so that the shares come from the same sum. Of 900 diamonds,
    // 300 go into souls and 600 into six coins.
    const double diamonds = gameOf(player).Wealth[ECommonAwardType::Diamond];
    buy(EExchangeType::ArtifactSoul, diamonds / 3, 5);
    buy(EExchangeType::ArtifactWheelCoin, diamonds * 2 / 3, 100);
    while (player.ask(MSG_ID::WS_ActivityAct_ArtifactWheel_Req, Value::record({{"Count", 1}}))) continue;
    // Only after the wheel, whose copies the upgrades look for in the bag.
    raiseArtifacts(player);
}

// Turns a step for one hero into one for all fighters. With the step as a template argument the
// result is a plain function of the player, as the tables below need it.
template <void (*raise)(ModelPlayer& player, int hero)>
void raiseEachHero(ModelPlayer& player) {
    for (const int hero : fieldedHeroes(player)) raise(player, hero);
}

}  // namespace

// The same steps that raiseHeroes takes directly, except for dressing the heroes. Here each can be
// taken and measured by itself.
const std::vector<WayToGrow>& waysOfTheTasks() {
    static const std::vector<WayToGrow> ways = {
        {"qualities and stars", EFuncType{}, raiseEachHero<raiseRank>},
        {"skills", EFuncType{}, raiseEachHero<raiseSkills>},
        {"equipment's levels", EFuncType{}, levelEquipment},
        {"techs, treasure", EFuncType{}, study},
    };
    return ways;
}

// raiseByEveryWay takes these from first to last, so a way further up gets hold of shared means
// such as gold before those below it.
const std::vector<WayToGrow>& otherWaysToGrow() {
    static const std::vector<WayToGrow> ways = {
        {"awakening", EFuncType{}, raiseEachHero<awaken>},
        {"training", EFuncType::HeroRefresh, train},
        {"treasure's skills", EFuncType::God, raiseGodSkills},
        {"gems", EFuncType::GemSet, setGems},
        {"refining", EFuncType::Cuilian, refineEquipment},
        {"equipment's stars", EFuncType::EquipUpStar,
         [](ModelPlayer& player) { raiseEachPiece(player, MSG_ID::WS_Equip_UpStar_Req, starCostsOf); }},
        {"equipment's qualities", EFuncType::Smelt,
         [](ModelPlayer& player) {
             raiseEachPiece(player, MSG_ID::WS_Equip_QualityUpgrade_Req, equipQualityCosts);
         }},
        {"temple", EFuncType::Temple, offerInTemple},
        {"soul halls", EFuncType::HeroSoul, buySouls},
        {"artifacts", EFuncType::Artifact, raiseArtifacts},
        {"partners", EFuncType::Follower, givePartners},
    };
    return ways;
}

// Kept apart from the other ways, so that raiseByEveryWay doesn't take this one and leaves its
// diamonds alone.
const std::vector<WayToGrow>& waysForDiamonds() {
    static const std::vector<WayToGrow> ways = {
        {"artifacts, by the wheel", EFuncType::Artifact, buyArtifacts}};
    return ways;
}

// The level itself is included: with 30 required, a player at 30 may take this way and one at 29
// may not.
bool WayToGrow::isOpenAt(int level) const {
    return level >= g_FunctionUnlockTable.getOrEmpty(opens).requireLevel;
}

// The steps build on each other: draws can bring fragments for composing, and the choice must see
// every hero gained by both.
void chooseHeroes(ModelPlayer& player) {
    drawHeroes(player);
    composeAll(player);
    lineUp(player, bestHeroes(gameOf(player)));
}

// The rank goes first because a hero's level limits the skills. Dressing comes before
// levelEquipment, so that the gold goes into the pieces just put on and not into those they
// replace.
void raiseHeroes(ModelPlayer& player) {
    for (const int hero : fieldedHeroes(player)) {
        raiseRank(player, hero);
        raiseSkills(player, hero);
        dress(player, hero);
    }
    levelEquipment(player);
    study(player);
}

// Ways not yet unlocked at the player's level are passed over. The level is read before each way
// and not once for all.
void raiseByEveryWay(ModelPlayer& player) {
    for (const WayToGrow& way : otherWaysToGrow())
        if (way.isOpenAt(player.role().level())) way.take(player);
}
