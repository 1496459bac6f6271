/*
 * Sends what each growth sign asks for, step by step, and checks that no step is refused or
 * weakens a hero who fights, and that the team doesn't win clearly fewer battles afterwards. One
 * function for each sign turns the client's own answers into a list of deeds, and kSigns gives
 * them names. The fixture picks a deed, asks for it, compares the heroes' values and collects the
 * deeds anew. Each sign has its own copy of the game, so none finds the means spent by another.
 * The opponents are chosen once beforehand, so the battles before and after are against the same
 * ones.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "localserver/Cast.h"
#include "localserver/combat/SignedBattle.h"
#include "protocol/Frame.h"
#include "protocol/artifact/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/tech/Messages.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/addAward.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"
#include "tests/gamelogic/GrownPlayer.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/inACopy.h"

// Each sign that says "here you can grow" is followed to the letter, again and again until it goes out.
namespace {

// Stands in Player::days for the ready-made veteran, so 0 can't be used there as a number of days.
constexpr int kVeteran = 0;

// One step that a sign can lead to: a request with its complete body.
struct Deed {
    MessageId request;
    Value body;
};
using Deeds = std::vector<Deed>;

// Copies the entries as they are at the moment of the call, so a list kept for longer goes stale
// once a deed has been answered.
std::vector<HeroEntry> heroes() { return {g_GameData.HeroList.begin(), g_GameData.HeroList.end()}; }

// --- what the signs ask for now ---------------------------------------------------------------------------

Value ofHero(const HeroEntry& hero) { return Value::record({{"TemplateId", hero.id()}}); }

// The sign only says that some skill can rise; which one and how far is worked out here. Each
// skill is reckoned with all of the hero's points, so the deeds are alternatives: after one of
// them the others may no longer be affordable, and the list has to be built again.
void skills(const HeroEntry& hero, Deeds& deeds) {
    if (!g_Self->kHeroHandler->getHeroCanskillUp(hero)) return;
    for (const HeroEntry::Skill& skill : hero.SkillList) {
        const int curve = g_HeroSkillTable.getOrEmpty(skill.SkillId).upgradeId;
        int level = skill.Level;
        // Goes up as far as the points last, but not beyond the hero's own level. With 10 points,
        // a skill at level 3, a cost of 4 for each level and a hero at level 9, the points fall to
        // 6, to 2 and then to -2, so ToLevel is 5.
        for (double points = hero.HeroSubInfo.SkillPoint; level < hero.HeroBaseInfo.Level; ++level) {
            points -= g_HeroSkillUpgradeTable.getHeroSkillLevelUpNeed(curve, level);
            if (points < 0) break;
        }
        if (level > skill.Level)
            deeds.push_back({MSG_ID::WS_Hero_UpgradeSkill_Req,
                             ofHero(hero).set("Index", skill.Index).set("ToLevel", level)});
    }
}

void quality(const HeroEntry& hero, Deeds& deeds) {
    if (g_Self->kHeroHandler->getHeroCanJuxingUp(hero))
        deeds.push_back({MSG_ID::WS_Hero_UpgradeQuality_Req, ofHero(hero)});
}

// The limit comes from the hero's table record. At the limit no deed is made, even if the fragment
// handler says yes.
void star(const HeroEntry& hero, Deeds& deeds) {
    const bool isAtTop = hero.HeroBaseInfo.Star >= g_HeroTable.getOrEmpty(hero.id()).startMax;
    if (!isAtTop && g_Self->kHeroFragHandler->getHeroCanStarUp(hero.id()))
        deeds.push_back({MSG_ID::WS_Hero_UpgradeStar_Req, ofHero(hero)});
}

// The same sign covers two requests. A hero whose training is through gets the Tupo request alone,
// since another batch is only for those who aren't there yet.
void training(const HeroEntry& hero, Deeds& deeds) {
    if (!g_Self->kHeroHandler->getHeroCanXiLian(hero)) return;
    if (Training(hero).isThrough()) return deeds.push_back({MSG_ID::WS_Hero_Tupo_Req, ofHero(hero)});
    deeds.push_back({MSG_ID::WS_Hero_Xilian_Req,
                     ofHero(hero).set("Type", toValue(TrainWith::Material)).set("Count", kBatchTraining)});
}

// Places count from 1. Every place that can take a partner is offered the same strongest free
// hero, so only one of these deeds can be meant at a time.
void partners(const HeroEntry& hero, Deeds& deeds) {
    for (int place = 1; place <= kPartnerPlaces; ++place) {
        if (!g_Self->kHeroHandler->getHeroCanParner(hero, place)) continue;
        // Relies on the yes above to mean that somebody is free, as the answer is used at once.
        const int free = g_Self->kHeroHandler->getStrongestFree(hero.id())->id();
        deeds.push_back(
            {MSG_ID::WS_Hero_PutOnPartner_Req,
             Value::record({{"Index", place}, {"HeroTemplateId", hero.id()}, {"PartnerTemplateId", free}})});
    }
}

// Names each worn piece by slot type, hero and equip id, which is how the requests about pieces
// begin. Those who ask add what their own request needs besides.
template <class Question>
void eachPiece(const HeroEntry& hero, Question question) {
    for (const HeroEntry::Worn& worn : hero.EquipList) {
        const EquipSlot slot{EEquipSlotType::Hero, hero.id(), worn.Equip.EquipId};
        question(worn, Value::record({{"SrcSlot", toValue(slot)}}));
    }
}

// The request names the hero and no piece, so one piece that can rise is enough, and a hero adds
// one deed at most.
void strengthening(const HeroEntry& hero, Deeds& deeds) {
    const auto canRise = [](const HeroEntry::Worn& worn) {
        return g_Self->kHeroHandler->equipCanUpgrade(worn);
    };
    if (std::ranges::any_of(hero.EquipList, canRise))
        deeds.push_back({MSG_ID::WS_Hero_FastUpgradeEquip_Req, ofHero(hero)});
}

void piecesQuality(const HeroEntry& hero, Deeds& deeds) {
    eachPiece(hero, [&](const HeroEntry::Worn& worn, const Value& body) {
        if (g_Self->kBagEquipHandler->getEquipCanJueXing(worn.Equip))
            deeds.push_back({MSG_ID::WS_Equip_QualityUpgrade_Req, body});
    });
}

// For each piece the first stone in the table's order that the bag holds is taken, and the whole
// stack of it: with 12 held, Count is 12. The body comes by value, so what is set on it stays with
// this piece.
void refining(const HeroEntry& hero, Deeds& deeds) {
    eachPiece(hero, [&](const HeroEntry::Worn& worn, Value body) {
        if (!g_Self->kBagEquipHandler->getEquipCanCuilian(worn.Equip)) return;
        for (const auto* stone : g_ItemTable.getEquipLevelUpItems()) {
            if (const ItemEntry* held = g_GameData.BagItemList.find(stone->id))
                return deeds.push_back(
                    {MSG_ID::WS_Equip_Cuilian_Req, body.set("ItemTid", stone->id).set("Count", held->Count)});
        }
    });
}

/// Of the gems that fit, players take one of which the window says that it makes stronger.
void gems(const HeroEntry& hero, Deeds& deeds) {
    eachPiece(hero, [&](const HeroEntry::Worn& worn, Value body) {
        if (!g_Self->kBagEquipHandler->getEquipCanEnchant(worn.Equip)) return;
        // Counts the holes from 1, as the request does. The first gem that gains something ends
        // the work on this piece, so a new hole is asked for only when no gem helps in the open
        // ones.
        int index = 0;
        for (const EquipEntry::Hole& hole : worn.Equip.GemList) {
            ++index;
            for (const ItemEntry* gem : g_Self->kBagItemHandler->getGemsAtType(hole.GemShape)) {
                if (gainOfGem(hero.id(), worn.Equip, index, gem->TemplateId) > 0)
                    return deeds.push_back({MSG_ID::WS_Equip_GemSet_Req,
                                            body.set("Index", index).set("GemTid", gem->TemplateId)});
            }
        }
        // After the loop index is the number of open holes: with 2 open, record 3 is looked up.
        // There is no record beyond the last hole, and otherwise both the piece's level and the
        // items held must suffice.
        const auto* next = g_EquipHoleTable.getRecord(index + 1);
        if (next && next->lvl <= worn.Equip.Level &&
            next->cost <= g_Self->kBagItemHandler->getItemCount(EMaterialType::GemOpenHole))
            deeds.push_back({MSG_ID::WS_Equip_OpenHole_Req, body});
    });
}

// Turns a question about one hero into one about all of them. The function is a template argument,
// so the result is a plain function that fits into Sign::asksFor.
template <void (*ofOne)(const HeroEntry&, Deeds&)>
void ofHeroes(Deeds& deeds) {
    for (const HeroEntry& hero : heroes()) ofOne(hero, deeds);
}

void treasure(Deeds& deeds) {
    const qyGodHandler& gods = *g_Self->kGodHandler;
    if (gods.isGodCanLevelUp()) deeds.push_back({MSG_ID::WS_God_FastUpgrade_Req, Value::record()});
    if (gods.isGodCanStarUp()) deeds.push_back({MSG_ID::WS_God_UpgradeStar_Req, Value::record()});
}

// Each skill that can rise is a deed of its own, told apart by its Index.
void treasureSkills(Deeds& deeds) {
    for (const GodInfo::Skill& skill : g_GameData.GodInfo.SkillList)
        if (g_Self->kGodHandler->isGodSkillCanUp(skill))
            deeds.push_back({MSG_ID::WS_God_UpgradeSkill_Req, Value::record({{"Index", skill.Index}})});
}

void techs(Deeds& deeds) {
    for (const TechEntry& tech : g_GameData.TechList)
        if (g_Self->kTechHandler->canUpgrade(tech.TechId))
            deeds.push_back({MSG_ID::WS_Tech_FastUpgrade_Req, Value::record({{"TechId", tech.TechId}})});
}

// Adds up the costs of one level after another until the sum can't be paid. If two levels can be
// paid together but three can't, the third round returns 2. While there is a next level the answer
// is at least 1, so a sign that is lit without the means still leads to a request whose answer can
// be judged.
int affordableLevels(const ArtifactEntry& artifact) {
    std::vector<Award> costs;
    for (int levels = 0;; ++levels) {
        const auto* next = g_ArtiFactUpGradeTable.getRecord(artifact.Level + levels + 1);
        if (!next) return levels;
        for (const Award& cost : next->costList) addAward(costs, cost);
        // Beside the listed costs a level takes some of the artifact's own item, which goes into
        // the same sum because all the levels draw on one stock.
        addAward(costs, {ECommonAwardType::Item, g_ArtiFactTable.getOrEmpty(artifact.Id).templateId,
                         next->costSelf});
        if (!g_Self->kWealthHandler->canPay(costs)) return std::max(levels, 1);
    }
}

void artifacts(Deeds& deeds) {
    const qyArtiFactHandler& own = *g_Self->kArtiFactHandler;
    for (const ArtifactSet& set : g_GameData.ArtifactInfo) {
        if (own.setCanUpgrade(set))
            deeds.push_back(
                {MSG_ID::WS_Artifact_UpgradeSet_Req, Value::record({{"SetId", set.SetId}, {"Count", 1}})});
        for (const ArtifactEntry& artifact : set.ArtifactList) {
            if (own.canUpgrade(artifact))
                deeds.push_back(
                    {MSG_ID::WS_Artifact_Upgrade_Req,
                     Value::record({{"Id", artifact.Id}, {"Count", affordableLevels(artifact)}})});
            if (!own.canStarUp(artifact)) continue;
            // What is still missing up to the highest star, as the artifact's CExp already counts
            // towards it. It caps the count below.
            const int left =
                qyArtiFactHandler::getStarUpgradeNum(g_ArtiFactStarTable.maxStar()) - artifact.CExp;
            const int price =
                g_ArtiFactQualityTable.getOrEmpty(g_ArtiFactTable.getOrEmpty(artifact.Id).quality)
                    .cuilianCost;
            // With 950 of the money and a price of 100, paid is 9; with 50 it is 0, which the
            // clamp raises to 1 so that a lit sign still leads to a request. std::clamp needs left
            // to be at least 1, so canStarUp must have said no to an artifact that is complete.
            const int paid = static_cast<int>(g_GameData.Wealth[ECommonAwardType::ArtifactMoney]) / price;
            deeds.push_back({MSG_ID::WS_Artifact_Cuilian_Req,
                             Value::record({{"Id", artifact.Id}, {"Count", std::clamp(paid, 1, left)}})});
        }
    }
}

// Asks about every position and quality of each hall. The HeroSoulId is made from the quality
// alone: quality 3 gives 31.
void souls(Deeds& deeds) {
    for (const auto& hall : g_HeroSoulHallTable.records()) {
        for (int position = 1; position <= SoulHall::kPositions; ++position) {
            for (int quality = 1; quality <= SoulHall::kQualities; ++quality) {
                if (g_Self->kHeroSoulHallHandler->hasHeroSoul(hall.id, position, quality))
                    deeds.push_back(
                        {MSG_ID::WS_HeroSoul_Buy_Req, Value::record({{"HallId", hall.id},
                                                                     {"Position", position},
                                                                     {"HeroSoulId", quality * 10 + 1}})});
            }
        }
    }
}

// The sign is about a room, so the heroes whose fragments may go into it are picked here: of the
// room's type, of rarity S or above and with enough stars. Each of them makes a deed of its own.
void temple(Deeds& deeds) {
    for (const TempleRoom& room : g_GameData.TempleInfo) {
        if (!g_Self->kHeroFragHandler->getHeroCanTemple(room.RoomType)) continue;
        for (const HeroEntry& hero : g_GameData.HeroList) {
            const qyHeroRecord& record = g_HeroTable.getOrEmpty(hero.id());
            const bool suits = static_cast<ETempleRoomType>(record.heroType) == room.RoomType &&
                               record.rarity >= ERarityType::S &&
                               hero.HeroBaseInfo.Star >= qyTempleTable::kOfferStar;
            const int paid =
                static_cast<int>(g_GameData.Wealth[ECommonAwardType::Soul] / qyTempleTable::costOf(1));
            // Both the fragments and the souls set a limit: with 80 fragments and souls for 35, 35
            // are offered.
            const int offered = std::min(g_Self->kHeroFragHandler->getHeroFragCount(hero.id()), paid);
            if (!suits || offered == 0) continue;
            // A list of pairs of hero and count, here with a single pair.
            const Value fragments = Value::list({Value::list({hero.id(), offered})});
            deeds.push_back({MSG_ID::WS_Temple_Upgrade_Req,
                             Value::record({{"RoomType", toValue(room.RoomType)}, {"FragList", fragments}})});
        }
    }
}

void newHeroes(Deeds& deeds) {
    const qyHeroFragHandler& fragments = *g_Self->kHeroFragHandler;
    for (const FragEntry& held : fragments.getSortedHeroFragsByType())
        if (fragments.isEnough(held))
            deeds.push_back(
                {MSG_ID::WS_HeroFrag_Compose_Req, Value::record({{"TemplateId", held.TemplateId}})});
}

// A name for the report and a function that appends the deeds asked for now. If it appends
// nothing, the sign is out.
struct Sign {
    std::string_view name;
    void (*asksFor)(Deeds& deeds);
    /// Some of those who fight gain by each step.
    bool helpsInFights = false;
};
// Their order has no bearing on the results, as each is followed from the same starting point.
constexpr Sign kSigns[] = {
    {"skills", ofHeroes<skills>},
    {"quality", ofHeroes<quality>},
    {"stars", ofHeroes<star>},
    {"training", ofHeroes<training>},
    {"followers", ofHeroes<partners>},
    {"strengthening", ofHeroes<strengthening>},
    {"a piece's quality", ofHeroes<piecesQuality>},
    {"refining", ofHeroes<refining>},
    {"gems", ofHeroes<gems>},
    {"the treasure", treasure, true},
    {"the treasure's skills", treasureSkills},
    {"techs", techs},
    {"artifacts", artifacts},
    {"souls", souls, true},
    {"the temple", temple},
    {"new heroes", newHeroes},
};

// --- what comes of it -------------------------------------------------------------------------------------

/// As long as a copy of the game is followed.
constexpr double kAnswer = 0.05;

// Covers only the heroes in the formation, by id, so that two readings can be compared hero by
// hero.
std::map<int, double> fightValues() {
    std::map<int, double> values;
    for (const int id : g_Self->kFormation->getWorkingHeroIds())
        values[id] = g_GameData.HeroList.find(id)->HeroBaseInfo.FV;
    return values;
}

// The fights are counted for each opponent, so with ten of them the victories run from 0 to 200.
constexpr int kFights = 20, kOpponents = 10;
/// What changes nothing in a fight still moves its dice.
constexpr int kLuck = 3;

// The seeds are 1 to kFights every time, so two counts are drawn with the same dice and can be
// compared.
int victories(const Role& role, const BattleInfo::Wave& enemies) {
    int won = 0;
    BattleInfo record = battleAgainst(role, enemies);
    for (int seed = 1; seed <= kFights; ++seed) {
        record.RandomSeed = seed;
        won += Battle::fight(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}).isWon();
    }
    return won;
}

int victories(const Role& role, const std::vector<BattleInfo::Wave>& opponents) {
    int won = 0;
    for (const BattleInfo::Wave& enemies : opponents) won += victories(role, enemies);
    return won;
}

/// Other players, each so strong that half the battles are lost.
std::vector<BattleInfo::Wave> opponentsOf(const Role& role) {
    std::vector<BattleInfo::Wave> opponents;
    for (const GameData* other : castLike(role.game, kOpponents)) {
        // Halves the range of strengths by its geometric mean, which suits bounds that are ratios.
        // For a strength of 1000 they are 125 and 8000, and the first middle is 1000. Eight steps
        // bring the ratio between the bounds from 64 down to about 1.016.
        double weakest = other->Formation.FV / 8, strongest = other->Formation.FV * 8;
        for (int step = 0; step < 8; ++step) {
            const double middle = std::sqrt(weakest * strongest);
            const BattleInfo::Wave equal = Rival(*other, middle).wave();
            // With more than 10 of 20 won the opponent is too weak and the lower bound rises; with
            // 10 or fewer the upper bound falls.
            const int won = victories(role, equal);
            (won * 2 > kFights ? weakest : strongest) = middle;
            // The first step makes room for this opponent and the later ones overwrite it, so the
            // wave of the last step is kept.
            if (step == 0) opponents.push_back(equal);
            opponents.back() = equal;
        }
    }
    return opponents;
}

// Whom a whole run of the signs is made for; the defaults give the veteran with ordinary means.
struct Player {
    int days = kVeteran;
    bool isRich = false;
};

// Items and fragments are added to what the role has, while the three kinds of money are set
// whatever stood there. Equipment is left out.
void enrich(Role& role) {
    for (const qyItemRecord& item : g_ItemTable.records())
        if (item.type != EItemType::Equip) Role::add(role.game.BagItemList, item.id, 60);
    for (const ECommonAwardType money :
         {ECommonAwardType::Gold, ECommonAwardType::Soul, ECommonAwardType::Food})
        role.game.Wealth.set(money, 1e8);
    for (const qyHeroRecord& hero : g_HeroTable.records()) Role::add(role.game.HeroFragList, hero.id, 100);
}

class Signs : public InGame, public testing::WithParamInterface<Player> {
protected:
    void SetUp() override {
        // Has to be set before enterGame, so that the role is ready when the client comes in. It
        // captures nothing, as GetParam() is static. Growing comes first, so the riches are added
        // to the grown role.
        game.switches().prepareRole = [](Role& role) {
            if (GetParam().days != kVeteran) growUp(role, GetParam().days);
            if (GetParam().isRich) enrich(role);
        };
        game.enterGame(GetParam().days == kVeteran ? Start::Veteran : Start::Newcomer);
        // Listens to the answers and keeps the latest RetCode as text; follow() takes any such
        // code for a refusal.
        game.lines().beforeAnswer = [this](const std::string& text) {
            const auto answer = readFrame(text);
            if (answer && answer->body.has("RetCode")) refusal_ = answer->body["RetCode"].text();
            return std::vector<std::string>();
        };
    }

    /// Answers what is wrong with it.
    std::string follow(const Deed& deed, bool mustHelp) {
        // Emptied before asking, so that a code found after the rest belongs to this deed. An
        // answer that took longer than kAnswer would be missed here.
        refusal_.clear();
        const auto had = fightValues();
        g_WsMsgHandler->ask({deed.request, deed.body});
        player.rest(kAnswer);
        std::string wrong;
        if (!refusal_.empty()) wrong += " is refused: " + refusal_;
        const auto have = fightValues();
        // Any difference among the values will do at this point; a loss is looked for separately
        // below.
        if (mustHelp && have == had) wrong += " helps nobody who fights";
        for (const auto& [id, value] : have) {
            // A loss of up to half a point passes. The reading before must have every hero of the
            // reading after, or at() throws, so a deed may not bring anybody new into the
            // formation.
            if (value < had.at(id) - 0.5)
                wrong += fmt::format(" {} {:+.0f}", g_HeroTable.getOrEmpty(id).name.text, value - had.at(id));
        }
        return wrong.empty() ? ""
                             : fmt::format("{} {}{}", messageName(deed.request), writeJson(deed.body), wrong);
    }

    /// Answers what is wrong with it, and how many steps were taken.
    std::pair<std::string, int> followUntilOut(const Sign& sign) {
        // A rich player stops without complaint after 40 steps, as such means last long. For the
        // others a sign that still asks after 600 steps is a fault.
        constexpr int kLongest = 600, kLongestOfRich = 40;
        // Keeps its default seed, so the same deeds are picked in each run and a failure can be
        // repeated.
        std::mt19937 chance;
        int steps = 0;
        // The comma has the list filled before it is tested, and clear() empties it for the next
        // round because the signs only append. Collecting anew is needed since each step changes
        // what is possible.
        for (Deeds deeds; sign.asksFor(deeds), !deeds.empty(); deeds.clear()) {
            if (GetParam().isRich && steps == kLongestOfRich) break;
            if (++steps > kLongest) return {"still lit", steps};
            const std::string wrong = follow(deeds[chance() % deeds.size()], sign.helpsInFights);
            if (!wrong.empty()) return {wrong, steps};
        }
        return {"", steps};
    }

private:
    std::string refusal_;
};

TEST_P(Signs, LeadToWhatMakesStrongerUntilTheyAreOut) {
    const auto enemies = opponentsOf(game.role());
    const int before = victories(game.role(), enemies);
    for (const Sign& sign : kSigns) {
        // A copy hands back only its text, so the empty one means that all is well. The steps
        // taken in it don't reach the next sign.
        EXPECT_EQ(inACopy([&] {
                      const auto [wrong, steps] = followUntilOut(sign);
                      // A fault is reported at once, and for a sign that was never lit there is
                      // nothing to fight over.
                      if (!wrong.empty() || steps == 0) return wrong;
                      const int after = victories(game.role(), enemies);
                      // With 100 victories before, 97 pass and 96 are reported.
                      return after < before - kLuck ? fmt::format("{} won in place of {}", after, before)
                                                    : "";
                  }),
                  "")
            << sign.name;
    }
}

// Gives names such as Day7, RichDay30 and Veteran. GoogleTest wants them to be different from each
// other and free of blanks and signs.
std::string nameOf(const testing::TestParamInfo<Player>& info) {
    const std::string days = info.param.days == kVeteran ? "Veteran" : fmt::format("Day{}", info.param.days);
    return (info.param.isRich ? "Rich" : "") + days;
}

INSTANTIATE_TEST_SUITE_P(Players, Signs,
                         testing::Values(Player{1}, Player{7}, Player{14}, Player{30}, Player{kVeteran},
                                         Player{7, true}, Player{30, true}),
                         nameOf);

}  // namespace
