/*
 * Follows three kinds of advice: which hero to improve and how, which piece of equipment an arrow
 * marks, and where the link of a task leads. For growth, a function for each way sends the
 * requests, and prospectOf is asked again after each step until it names no hero. Arrows and links
 * are followed through inACopy, so one trial doesn't change the start of the next. Each trial
 * answers with a text that is empty if all went well.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/told.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "localserver/bag/Equipment.h"
#include "localserver/combat/SignedBattle.h"
#include "protocol/bag/Messages.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "protocol/records/Tasks.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/task/qyMainTaskTable.h"
#include "tests/gamelogic/GrownPlayer.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/inACopy.h"

// What the game advises is followed to the letter, by players who have played for a day, a week, two, and a
// month, and by the veteran.
namespace {

// Shares the test parameter with the numbers of days played, which start at 1, so 0 is free to
// mean the veteran.
constexpr int kVeteran = 0;

// The player must have this hero, as the pointer isn't checked. The reference shows the client's
// present data, so whoever wants to compare with an earlier state has to take a copy.
const HeroEntry& hero(int id) { return *g_Self->kHeroHandler->getHeroByTemplateId(id); }

// --- doing what the board says, as far as it goes
// ------------------------------------------------------------

void raiseLevel(int id) { ask::WS_Hero_FastUpgrade_Req(id); }
void raiseQuality(int id) { ask::WS_Hero_UpgradeQuality_Req(id); }
void raiseStar(int id) { ask::WS_Hero_UpgradeStar_Req(id); }

// Spends the skill points from the first skill on, each as far as it goes, and sends one request
// per skill with the level to reach. With 10 points and prices of 3, 4 and 5 from level 1 on, it
// pays 3 and 4, can't pay 5 with the remaining 3, and asks for level 3.
void raiseSkills(int id) {
    // Kept as a local count, because several requests may go out before the client hears what is
    // left.
    int points = hero(id).HeroSubInfo.SkillPoint;
    for (const HeroEntry::Skill& skill : hero(id).SkillList) {
        const auto price = [&](int level) {
            const int curve = g_HeroSkillTable.getOrEmpty(skill.SkillId).upgradeId;
            return g_HeroSkillUpgradeTable.getHeroSkillLevelUpNeed(curve, level);
        };
        int level = skill.Level;
        // A skill at level 0 is left alone, and none is raised above the hero's own level. The
        // price is that of the step from level to level + 1.
        while (level > 0 && level < hero(id).HeroBaseInfo.Level && price(level) <= points)
            points -= price(level++);
        if (level > skill.Level) ask::WS_Hero_UpgradeSkill_Req(id, skill.Index, level);
    }
}

// Fills the first of the three places that can take a follower and stops there, so one call is one
// step. If no place can, nothing is sent, and the test notices that the hero hasn't grown.
void addFollower(int id) {
    for (int place = 1; place <= 3; ++place)
        if (g_Self->kHeroHandler->getHeroCanParner(hero(id), place))
            return void(
                ask::WS_Hero_PutOnPartner_Req(place, id, g_Self->kHeroHandler->getStrongestFree(id)->id()));
}

void wearAndForge(int id) {
    for (const EEquipType slot : kEquipSlots) {
        const auto pieces =
            g_Self->kBagEquipHandler->getBagEquipByPos(slot, g_HeroTable.getOrEmpty(id).heroType);
        // An empty list must be skipped, since the largest element of nothing can't be
        // dereferenced below.
        if (pieces.empty()) continue;
        const auto gainOf = [&](const EquipEntry* piece) { return gainOfWearing(id, slot, *piece); };
        const EquipEntry& best = **std::ranges::max_element(pieces, {}, gainOf);
        // Even the best piece in the bag may be worse than the one worn, or just as good. Then the
        // slot stays as it is.
        if (gainOf(&best) <= 0) continue;
        const HeroEntry::Worn* worn = hero(id).wornAt(slot);
        // An empty slot has no piece to name, so a default id stands in its place.
        const EquipSlot target{EEquipSlotType::Hero, id, worn ? worn->Equip.EquipId : ToldId()};
        ask::WS_Hero_WearEquip_Req(slotOf(best, 0), toValue(target));
    }
    // Sent after the pieces have been changed, so that the upgrade goes to what the hero wears
    // from now on.
    ask::WS_Hero_FastUpgradeEquip_Req(id);
}

// Ties the growth that prospectOf is asked about to the function that carries the advice out. The
// name only labels failures.
struct Way {
    const char* name;
    EGrowth growth;
    void (*follow)(int hero);
};
// The test goes through these in order. Levels come before skills, which gives raiseSkills more
// room, as it stops at the hero's level.
constexpr Way kWays[] = {
    {"level", EGrowth::Level, raiseLevel},
    {"quality", EGrowth::Quality, raiseQuality},
    {"star", EGrowth::Star, raiseStar},
    {"skills", EGrowth::Skills, raiseSkills},
    {"followers", EGrowth::Partners, addFollower},
    {"equipment", EGrowth::Equipment, wearAndForge},
};

// --- what comes of it
// ----------------------------------------------------------------------------------------

std::map<int, double> fightValues() {
    std::map<int, double> values;
    for (const int id : g_Self->kFormation->getWorkingHeroIds()) values[id] = hero(id).HeroBaseInfo.FV;
    return values;
}

/// In a hundred battles against another player.
int victories(const Role& role, const GameData& other) {
    int won = 0;
    // The record is built once and only its seed changes. Each call uses the seeds 1 to 100, so
    // two calls against the same opponent can be compared.
    BattleInfo record = battleAgainst(role, other);
    for (int seed = 1; seed <= 100; ++seed) {
        record.RandomSeed = seed;
        won += Battle::fight(record, {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true}).isWon();
    }
    return won;
}

class Advice : public InGame, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        if (GetParam() == kVeteran) return game.enterGame(Start::Veteran);
        // Has to be set before the game is entered, as the role is prepared on the way in.
        // GetParam is static, so the lambda needs no capture.
        game.switches().prepareRole = [](Role& role) { growUp(role, GetParam()); };
        game.enterGame();
    }

    // The first row with a visible mark decides. If no row is marked, the answer is false, and
    // followArrow reports that as a failure, too.
    bool isMarkedPieceChosen() {
        for (int index = 0; index < player.countRows(); ++index) {
            const Node* mark = player.row(index).find("cardIcon")->find("redDot");
            if (mark && mark->isVisible()) return player.row(index).find("chosen")->isVisible();
        }
        return false;
    }

    /// Puts on the piece on which the window opens, to which the arrow leads, and has it inherit where the
    /// window advises so. Answers what came otherwise.
    std::string followArrow(int id, EEquipType slot) {
        // A copy, because hero(id) changes once the piece is put on. Both the gain and the piece
        // worn before are taken from it.
        const HeroEntry before = hero(id);
        const auto gain = [&] { return hero(id).HeroBaseInfo.FV - before.HeroBaseInfo.FV; };
        // Reads the number from its sign on, so a text with +120 gives 120 and one with -35 gives
        // -35. A text that ends in 不变 means 0, and any other must contain a sign. A difference of
        // up to 1 is allowed for rounding.
        const auto isTold = [&](const std::string& text) {
            const std::size_t sign = text.find_first_of("+-");
            const double told = text.ends_with("不变") ? 0 : std::stod(text.substr(sign));
            return std::abs(told - gain()) <= 1;
        };
        showEquipSelectWnd(id, slot);
        player.rest(0.1);
        if (!isMarkedPieceChosen()) return "the window opens on another piece than the arrow's";
        // Both texts are read before the piece is put on, while they still describe the choice.
        const std::string worn = player.read("lbEffect"), inherited = player.read("lbInherited");
        wearSelectedEquip();
        player.rest(0.1);
        if (!isTold(worn)) return worn;
        if (!inherited.empty()) {
            // The piece worn before now lies in the bag, hence the 0, and passes its growth to the
            // new one on the hero. The gain is still counted from the start, so the text about
            // inheriting must tell the sum of both steps.
            onTheseTerms(request::WS_Equip_Chuangong(slotOf(before.wornAt(slot)->Equip, 0),
                                                     slotOf(hero(id).wornAt(slot)->Equip, id)))();
            player.rest(0.1);
            if (!isTold(inherited)) return inherited;
        }
        // True texts aren't enough: whoever follows the arrow must end up stronger.
        return gain() > 0 ? "" : "it makes weaker";
    }

    /// Answers how many there are.
    int followArrowsOnEquipment() {
        int arrows = 0;
        for (const int id : g_Self->kFormation->getWorkingHeroIds()) {
            for (const EEquipType slot : kEquipSlots) {
                // Slots without a piece are passed over, as followArrow relies on one being worn
                // when it has the new piece inherit.
                if (!hero(id).wornAt(slot) || !g_Self->kHeroHandler->hasBestEquipCanChange(hero(id), slot))
                    continue;
                ++arrows;
                EXPECT_EQ(inACopy([&] { return followArrow(id, slot); }), "")
                    << getHeroName(hero(id).HeroBaseInfo) << ", slot " << static_cast<int>(slot);
            }
        }
        return arrows;
    }
};

TEST_P(Advice, WhoFollowsTheBoardGrowsUntilItIsSilent) {
    // A copy of the role from before any advice. It fights in the comparison at the end and serves
    // as the opponent, too.
    const Role before = game.role();
    for (const Way& way : kWays) {
        // A prospect whose hero is 0 means that there is no advice left for this way of growing.
        Prospect advised = prospectOf(way.growth);
        for (int steps = 0; advised.hero != 0; ++steps) {
            SCOPED_TRACE(fmt::format("{} of {}, step {}", way.name,
                                     getHeroName(hero(advised.hero).HeroBaseInfo), steps));
            const std::map<int, double> had = fightValues();
            way.follow(advised.hero);
            // Lets the answers come in, as the fight values are read from the client's data.
            player.rest(0.2);
            const std::map<int, double> have = fightValues();
            // No hero in the line-up may lose by a step, and the advised one must truly gain.
            // Otherwise the same advice could come back for ever, which the limit of a hundred
            // steps guards against as well.
            for (const auto& [id, value] : had) EXPECT_GE(have.at(id), value) << id;
            ASSERT_GT(have.at(advised.hero), had.at(advised.hero)) << "it can't be followed";
            ASSERT_LT(steps, 100);
            advised = prospectOf(way.growth);
        }
    }
    // Both counts are against the player's former self: first by that same self, then by the grown
    // role. An equal number of victories is accepted.
    const int usual = victories(before, before.game), now = victories(game.role(), before.game);
    EXPECT_GE(now, usual);
    // The number of arrows is ignored here, because the board's advice on equipment may have left
    // none.
    followArrowsOnEquipment();
}

/// 前往 of each goal that is still open.
TEST_P(Advice, GoalsLeadToAPlaceThatIsOpen) {
    // A set, because several tasks may share a link and each needs to be followed only once.
    std::set<std::string> links;
    for (const DailyTask::Chore& chore : told<DailyTask>().TaskList)
        links.insert(g_DailyTaskTable.getOrEmpty(chore.TaskType).linkUrl);
    for (const MainTask& task : told<std::vector<MainTask>>())
        links.insert(g_MainTaskTable.getOrEmpty(task.TaskId).linkUrl);
    int followed = 0;
    for (const std::string& link : links) {
        // Links that are locked for this player are left out, since only goals within reach must
        // lead somewhere.
        if (link.empty() || link == "WarPath" || !qyLinkHelper::lockOf(link).empty()) continue;
        ++followed;
        // Any toast is a failure, and so is a lock or a screen without a window. Only an open
        // window and no message give the empty text that is expected.
        EXPECT_EQ(inACopy([&] {
                      qyLinkHelper::execLink(link);
                      player.rest(1);
                      if (player.seesWindow("qyLockTipWnd")) return std::string("a lock");
                      return visibleWindows().empty() ? "nowhere: " + player.toast() : player.toast();
                  }),
                  "")
            << link;
    }
    // Keeps the test from passing because nearly all links were skipped: at least four must have
    // been followed.
    EXPECT_GT(followed, 3);
}

/// Two new pieces for each place, of each quality.
void findPieces(Role& role) {
    // Counts per quality and place. A new pair starts at 0, so the first two items see 0 and 1 and
    // are taken, while the third sees 2 and isn't. Other items never reach the counter, as the
    // type is checked first.
    std::map<std::pair<EItemQuality, int>, int> kinds;
    std::vector<const qyItemRecord*> found;
    for (const qyItemRecord& item : g_ItemTable.records())
        if (item.type == EItemType::Equip && kinds[{item.quality, item.subType}]++ < 2)
            found.push_back(&item);
    for (const qyItemRecord* item : found) role.game.BagEquipList.put(newEquip(role, *item, item->quality));
}

class BetterPieces : public Advice {
protected:
    void SetUp() override {
        // Unlike in Advice, the veteran's role is prepared as well: it isn't grown any further but
        // gets the same new pieces.
        game.switches().prepareRole = [](Role& role) {
            if (GetParam() != kVeteran) growUp(role, GetParam());
            findPieces(role);
            // A million diamonds, so that a lack of them doesn't decide whether a piece helps.
            role.game.Wealth.set(ECommonAwardType::Diamond, 1e6);
        };
        game.enterGame(GetParam() == kVeteran ? Start::Veteran : Start::Newcomer);
    }
};

// Here at least one arrow must appear, otherwise the check of the arrows would pass without having
// followed any.
TEST_P(BetterPieces, AreMarkedWhereTheyHelpAndSayWhatTheyDo) { EXPECT_GT(followArrowsOnEquipment(), 0); }

// Gives the tests readable names such as day7. They may hold only letters, digits and underscores,
// and must differ from each other.
std::string nameOf(const testing::TestParamInfo<int>& info) {
    return info.param == kVeteran ? "veteran" : fmt::format("day{}", info.param);
}
INSTANTIATE_TEST_SUITE_P(Players, Advice, testing::Values(1, 7, 14, 30, kVeteran), nameOf);
// BetterPieces needs its own line although it derives from Advice, as gtest instantiates each
// suite by itself. The tests of Advice aren't repeated with the new pieces.
INSTANTIATE_TEST_SUITE_P(Players, BetterPieces, testing::Values(1, 7, 14, 30, kVeteran), nameOf);

}  // namespace
