/*
 * Looks for requests that win more than they should. takeWalk hooks the lines of a local game, so
 * that a request with a service goes to haggle, which strikes the honest bargain, then the same
 * one respelled on the role it has already changed, then twisted ones on fresh copies. strike
 * counts the role's possessions before and after and sorts the difference into gained and paid,
 * and the checks in haggle compare these. One Twister, seeded by the test's parameter, picks walks
 * and twists alike; it lasts for the whole test, as do the count of tries and the complaints.
 */
#include <set>

#include "base/data/Json.h"
#include "localserver/Services.h"
#include "protocol/Frame.h"
#include "protocol/activity/Messages.h"
#include "protocol/campaign/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/trial/Messages.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/gamelogic/Twister.h"
#include "tests/localserver/Nobody.h"

// Before each request of a walk reaches the server, twisted ones are tried on copies of the role, and what
// they bring and cost is held against the true one's bargain. The walk itself goes on undisturbed, and so
// reaches whatever it can.
namespace {

// Turns whose twisted body is no longer a record count as well, so fewer may reach a service.
constexpr int kTriesARequest = 60;

/// These cost points or one of a day's turns, and may be asked for again.
const std::set<MessageId> kPaidOtherwise = {MSG_ID::WS_ActivityGm_LimitTimeScore_Req,
                                            MSG_ID::WS_Trial_SaoDang_Req};
/// The first draw of each hero, some greetings and a lost battle. Skills that a hero's own points raise, the
/// way back to war by action power and words without a horn are lesser deals.
const std::set<MessageId> kSometimesFree = {
    MSG_ID::WS_ActivityGm_LimitTimeHero_Req, MSG_ID::WS_Friends_Action_Req,
    MSG_ID::WS_GameLevel_FightResult_Req,    MSG_ID::WS_Hero_UpgradeSkill_Req,
    MSG_ID::WS_LegionWar_CancelBackCity_Req, MSG_ID::WS_Chat_Send_Req};

struct Bargain {
    bool isServed = false;
    Possessions gained, paid;

    // A refused bargain has nothing in paid either, so isServed has to be asked too.
    bool isFree() const { return isServed && paid.empty(); }
};

std::string listed(const Possessions& things) {
    std::string list;
    for (const auto& [thing, count] : things) list += fmt::format(" {} {},", count, thing);
    return list.empty() ? " nothing" : list;
}

class Bargains : public testing::TestWithParam<int> {
protected:
    void takeWalk(const Walk& walk) {
        LocalGame game;
        game.switches().prepareRole = walk.prepareRole;
        game.enterGame(walk.from == Walk::From::Veteran ? Start::Veteran : Start::Newcomer);
        // Set after enterGame, so what is sent on entering isn't haggled over.
        game.lines().beforeRequest = [&](const std::string& text) -> std::vector<std::string> {
            const auto frame = readFrame(text);
            if (frame && findService(frame->id)) haggle(game, *frame);
            return {};
        };
        Sightseer sightseer;
        // A walk that throws Lost ends without a failure, and the tries made up to then still
        // count.
        try {
            sightseer.follow(game.player);
            walk.steps(game, sightseer);
        } catch (const Lost&) {
        }
    }

    int tries = 0;
    Twister twister{GetParam()};

private:
    /// Made anew for each try.
    std::optional<Nobody> aloneOn_;

    void haggle(LocalGame& game, const Frame& honest) {
        const Value stored = game.role().document();
        Role role(stored);
        const Bargain fair = strike(game, role, honest);
        if (!fair.isServed) return;
        // The second strike goes to the role that the first has changed. What is handed out once
        // must now be refused, cost something or bring something else.
        Frame again = honest;
        twister.respell(again.body);
        const Bargain second = strike(game, role, again);
        if (fair.isFree() && second.isFree() && !second.gained.empty() && second.gained == fair.gained &&
            !kPaidOtherwise.contains(honest.id))
            complain("is given twice", again, second, fair);

        for (int turn = 0; turn < kTriesARequest && !honest.body.empty(); ++turn) {
            Frame twisted = honest;
            twister.twist(twisted.body);
            if (!twisted.body.isRecord()) continue;
            // A strike changes its role, so each twist starts from the stored document again.
            Role other(stored);
            const Bargain bargain = strike(game, other, twisted);
            if (!bargain.isServed) continue;
            if (!isSound(other)) complain("leaves less than nothing", twisted, bargain, fair);
            // A served request that leaves the document as it was has won nothing, so it may be
            // free.
            if (bargain.isFree() && !fair.isFree() && !kSometimesFree.contains(honest.id) &&
                !(other.document() == stored))
                complain("costs nothing", twisted, bargain, fair);
            // If the true one gives gold for items, a twisted one that brings such items and takes
            // gold has turned the purchase into a sale. One shared kind on either side is enough.
            if (isAmong(bargain.gained, fair.paid) && isAmong(bargain.paid, fair.gained))
                complain("runs backwards", twisted, bargain, fair);
            if (isCheaper(bargain, fair)) complain("is too cheap", twisted, bargain, fair);
        }
    }

    /// The role is left half changed when the request is refused.
    Bargain strike(LocalGame& game, Role& role, const Frame& request) {
        ++tries;
        const Possessions before = possessionsOf(role);
        // This destroys the Nobody of the strike before, so a role's server pointer holds until
        // the next strike, which sets it anew.
        role.server = &aloneOn_.emplace();
        if (findService(request.id)
                ->serve({request.id, role, request.body, game.switches(), *role.server})
                .refusal)
            return {};
        // Starts with what is there afterwards as gained and what was there before as paid; the
        // loop takes the other count from each. Gold that falls from 100 to 70 gives -30 gained,
        // which is dropped below, and 30 paid. A thing that is new isn't in before and keeps its
        // full count.
        Bargain bargain{true, possessionsOf(role), before};
        for (const auto& [thing, count] : before) {
            const double left = bargain.gained[thing];
            bargain.gained[thing] -= count;
            bargain.paid[thing] -= left;
        }
        const auto isNone = [](const auto& thing) { return thing.second <= 0; };
        std::erase_if(bargain.gained, isNone);
        std::erase_if(bargain.paid, isNone);
        return bargain;
    }

    static bool isAmong(const Possessions& some, const Possessions& others) {
        return std::ranges::any_of(some, [&](const auto& thing) { return others.contains(thing.first); });
    }

    /// More of the same for less of the same.
    static bool isCheaper(const Bargain& bargain, const Bargain& fair) {
        // The kinds must match on both sides, whatever their counts, or at() below would throw for
        // a missing one.
        const auto isSame = [](const auto& one, const auto& other) { return one.first == other.first; };
        if (fair.isFree() || !std::ranges::equal(bargain.paid, fair.paid, isSame) ||
            !std::ranges::equal(bargain.gained, fair.gained, isSame))
            return false;
        double most = 0, dearest = 0;
        for (const auto& [thing, count] : fair.gained)
            most = std::max(most, bargain.gained.at(thing) / count);
        for (const auto& [thing, count] : fair.paid)
            dearest = std::max(dearest, bargain.paid.at(thing) / count);
        // The best gain is held against the worst price. With 10 for 100 as the true one, 20 for
        // 150 gives 2 and 1.5, and 1.5 is less than 1.98: too cheap. 20 for 200 gives 2 and 2 and
        // passes.
        return most > 1 && dearest < most * 0.99;
    }

    void complain(std::string_view fault, const Frame& request, const Bargain& bargain, const Bargain& fair) {
        // One message and fault is told once in a test, however many twists show it.
        if (!complaints_.insert(fmt::format("{} {}", messageName(request.id), fault)).second) return;
        ADD_FAILURE() << messageName(request.id) << ' ' << fault << ": "
                      << writeJson(request.body).substr(0, 200) << "\n  brings" << listed(bargain.gained)
                      << " for" << listed(bargain.paid) << "\n  the true one" << listed(fair.gained) << " for"
                      << listed(fair.paid);
    }

    std::set<std::string> complaints_;
};

TEST_P(Bargains, AreNoBetterForTwistedRequests) {
    allowWarnings();
    // The count is looked at between walks, so the last walk may go beyond it. Walks that start
    // elsewhere are passed over and add no tries.
    while (tries < mutationsARun()) {
        const Walk& walk = twister.oneOf(walks());
        if (walk.from == Walk::From::Veteran || walk.from == Walk::From::Newcomer) takeWalk(walk);
    }
}

INSTANTIATE_TEST_SUITE_P(Seed, Bargains, testing::Range(0, kTwisters));

}  // namespace
