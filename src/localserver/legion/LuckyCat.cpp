/*
 * Runs the reel game from opening over paid further rolls to the award. The whole game lives in
 * the kCat note: open starts it, goOn rolls the remaining reels again for diamonds, and collect
 * ends it and pays out. A game still running when the player leaves the legion is finished as
 * well, and its award joins the others left over.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// Five reels: those that show the hero's head stay, and the more there are, the better the award.
namespace {

using LuckyCat = LegionDetail::LuckyCat;
constexpr int kReels = LuckyCat::kReels, kHead = LuckyCat::kHead;

const Note<LuckyCat> kCat{"LegionLuckyCat"};
// Only the count is renewed. A game left running overnight goes on with its reels and its price.
const OnNewDay newGames{[](Role& role) { kCat.of(role).OpenCount = 0; }};

const LegionSettings::LuckyCat& design() { return m_kLegionBaseCfg.rolling; }

Reply tell(const Role& role) { return Value::record({{"Rolling", toValue(kCat.of(role))}}); }

void roll(LuckyCat& cat, Dice dice) {
    for (std::size_t reel = 0; reel < kReels; ++reel) {
        if (cat.LevelState[reel] == kHead) continue;
        // The rate is a percentage for each reel: with 30, the numbers 1 to 30 of 100 bring the
        // head.
        const bool isHead = std::uniform_int_distribution(1, 100)(dice) <= design().rate.at(reel);
        // A miss draws from 1 to kHead - 1, so it can never show the head by chance.
        cat.LevelState[reel] = isHead ? kHead : std::uniform_int_distribution(1, kHead - 1)(dice);
    }
}

Reply open(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Treasure)) return *refusal;
    LuckyCat& cat = kCat.of(role);
    if (cat.isRunning()) return EErrorCode::IllegalRequest;
    if (cat.OpenCount >= kLegion.of(role).limitOf(ELegionTechType::Treasure))
        return EErrorCode::NoLuckyCatGamesLeft;
    // Everything not named falls back to its default, which clears the reels and ContinueCount of
    // the last game. The old OpenCount is read before the assignment overwrites it.
    cat = {.State = 1, .OpenCount = cat.OpenCount + 1};
    roll(cat, diceFor(request));
    reportDeed(role, Deed::PlayLegionTreasure);
    return tell(role);
}

Reply goOn(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Treasure)) return *refusal;
    LuckyCat& cat = kCat.of(role);
    // With heads on all reels, roll would change nothing, so no diamonds are taken for it.
    if (!cat.isRunning() || cat.heads() == kReels) return EErrorCode::IllegalRequest;
    // The price goes by the rolls already paid for in this game, 0 at the first. The count rises
    // only after payment, so a refused one leaves the price as it was.
    const int price = design().priceAfter(cat.ContinueCount);
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    ++cat.ContinueCount;
    roll(cat, diceFor(request));
    return tell(role);
}

std::vector<Award> finish(LuckyCat& cat) {
    // The heads have to be counted before the reset clears the reels. OpenCount survives it, or
    // each finished game would give back one of the day's games.
    const int heads = cat.heads();
    cat = {.OpenCount = cat.OpenCount};
    return design().awardFor(heads);
}

Reply collect(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Treasure)) return *refusal;
    LuckyCat& cat = kCat.of(role);
    if (!cat.isRunning()) return EErrorCode::IllegalRequest;
    giveAwards(role, finish(cat));
    return tell(role);
}

// Hands the award over in the list instead of giving it directly, and adds nothing when no game is
// running.
const OnLegionLeft collected{"luckyCat", [](Role& role, std::vector<Award>& left) {
                                 if (kCat.of(role).isRunning())
                                     std::ranges::copy(finish(kCat.of(role)), std::back_inserter(left));
                             }};

const OnLegionDetail treasure{[](const Role& role, LegionDetail& detail) { detail.Rolling = kCat.of(role); }};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_RollingOpen_Req, open},
                                                   {MSG_ID::WS_LegionGame_RollingContinue_Req, goOn},
                                                   {MSG_ID::WS_LegionGame_RollingGain_Req, collect}};

}  // namespace
