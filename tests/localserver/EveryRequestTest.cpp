/*
 * Searches for request bodies that the services accept, then replays them to check rules that cut
 * across all features: gifts run out, prices keep steady, other players stay untouched, locked
 * features refuse. The fixture's constructor does the searching and stores each success together
 * with the role it was sent on; the checks read that store. Some checks work on copies of the
 * role, others go through the live visitors. They share one server clock, so a check within the
 * common loop that moves it has to put it back.
 */
#include "base/data/Json.h"
#include "base/util/Durations.h"
#include "localserver/NewDay.h"
#include "protocol/activity/Messages.h"
#include "protocol/arena/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/featureOf.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/role/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/common/ClaimState.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/localserver/Nobody.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/localserver/Words.h"

// Everything that players may ask for, asked by a veteran in the server's own words. A new service is among
// them by itself.
namespace {

using namespace MSG_ID;

struct Bargain {
    Possessions gained, paid;
};

// Compares in both directions, since a thing may be missing on one side. With 30 of a thing before
// and 50 after, gained holds 20; with 50 before and 30 after, paid holds 20. Both counts are
// therefore positive.
Bargain bargainOf(const Role& before, const Role& after) {
    Bargain bargain;
    Possessions had = possessionsOf(before), has = possessionsOf(after);
    for (const auto& [thing, count] : has)
        if (count > had[thing]) bargain.gained[thing] = count - had[thing];
    for (const auto& [thing, count] : had)
        if (count > has[thing]) bargain.paid[thing] = count - has[thing];
    return bargain;
}

/// What a day doesn't end, though it can be had only so often.
const std::set<MessageId> kLastLonger = {
    // once for all
    WS_ActivityNewer_Discount_Req, WS_Vip_VipGiftBuy_Req, WS_ActivityGm_FundBuy_Req, WS_World_Unlock_Req,
    WS_Common_SetRoleName_Req, WS_Common_ActHeadBorderId_Req, WS_HeroComment_Thumb_Req, WS_Friends_Apply_Req,
    WS_Friends_ApplyPass_Req, WS_Friends_Delete_Req,
    // so many for as long as the activity runs
    WS_ActivityGm_ScratchReset_Req, WS_ActivityGm_ScratchCard_Req, WS_ActivityGm_ItemExchange_Req,
    WS_ActivityGm_JiZiGet_Req, WS_ActivityGm_LimitTimeCatcherCoin_Req, WS_ActivityGm_LimitTimeShop_Req,
    // until what has begun is over or has been taken
    WS_Legion_NameChange_Req, WS_Legion_ClearNameChangeCD_Req, WS_LegionGame_TrainStart_Req,
    WS_WorldBoss_Inspire_Req, WS_LegionGame_RollingOpen_Req, WS_LegionGame_RollingContinue_Req,
    WS_ActivityAct_OnlineBoxRandom_Req,
    // while there are gems
    WS_Bag_FastGemCompose_Req};

/// What gives back bit by bit what was paid before: coins in the claw machine, growth that passes on.
const std::set<MessageId> kPaidBefore = {WS_Dolls_Grab_Req, WS_Equip_Chuangong_Req};

/// Growth costs more with each step, for good.
bool hasGrown(const Role& before, const Role& after) {
    constexpr std::string_view kGrown[] = {"HeroList", "BagEquipList", "GodInfo",
                                           "TechList", "ArtifactInfo", "TempleInfo"};
    const Value changes = after.game.writtenSince(before.game);
    return std::ranges::any_of(kGrown, [&](std::string_view part) { return changes.has(part); });
}

// The changes may list a part with nothing in it, so each listed part is looked into; no listed
// part at all passes too.
bool isAsBefore(const Role& role, const Role& before) {
    const Value changes = role.changesSince(before);
    return std::ranges::all_of(changes.members(), [](const auto& part) { return part.second.empty(); });
}

class EveryRequest : public testing::Test, public FreshServer {
protected:
    /// A request that is served, and the role that it was sent with.
    struct Served {
        Role role;
        Value body;
    };

    // A visitor comes with the start that is set when it is made, so the setting changes between
    // them.
    EveryRequest() {
        server->game().test.seed = 1;
        server->game().start = Start::Veteran;
        veteran.emplace(*this, "liubei");
        server->game().start = Start::Newcomer;
        bystander.emplace(*this, "caocao");
        server->game().start = Start::Beginner;
        beginner.emplace(*this, "guanxing");
        beginner->growsUp = false;
        Role role = veteran->role();
        for (const char* part : {"ActivityAct", "ActivityGm", "VipInfo", "SeasonInfo"}) {
            Value ripe = role.game[part];
            ripen(ripe);
            role.game.store(part, ripe);
        }
        common_.learn(role);
        common_.learn(role.game.written());
        // find takes the front of this list for at least every other try, so the role has to be
        // here before the first search.
        roles_[""].push_back(role);
        // What one request brings about, others build upon.
        for (int round = 0; round < 3; ++round) {
            // Requests already served are skipped, so later rounds go to those that failed before,
            // now with the words and roles that others have left.
            for (const auto& [request, service] : servedRequests()) find(request);
        }
    }

    /// On a copy of the role, of which nobody else hears.
    Reply tryOut(Role& role, MessageId request, const Value& body) {
        // May change the given role, so callers pass a copy they can spare.
        Nobody nobody;
        return findService(request)->serve({request, role, body, server->game().test, nobody});
    }

    // Sends the same body to one role for as long as each time brings something for nothing. Ten
    // gifts and then a refusal leave times at 10 and pass; an eleventh gift makes it 11, which
    // ends the loop and fails unless the request is in kPaidBefore.
    void givesOnlyOnce(MessageId request, const Served& found) {
        constexpr int kMostADay = 10;
        Role role = found.role;
        int times = 0;
        for (bool isGift = true; isGift && times <= kMostADay; times += isGift) {
            const Role before = role;
            const bool isServed = !tryOut(role, request, found.body).refusal;
            const Bargain bargain = bargainOf(before, role);
            isGift = isServed && bargain.paid.empty() && !bargain.gained.empty();
        }
        EXPECT_TRUE(times <= kMostADay || kPaidBefore.contains(request)) << "it gives again and again";
    }

    // Buys three in one request and three singly, both from the same role. If single prices were
    // 10, 20 and 30, the request for three would have to cost 60. Bodies without a count are
    // passed over, and so are pairs in which a purchase was refused.
    void costsTheSameAtOnceAndSingly(MessageId request, const Served& found) {
        constexpr int kTimes = 3;
        for (const char* count : {"Count", "CountTime"}) {
            if (!found.body.has(count)) continue;
            Value one = found.body, several = found.body;
            one.set(count, 1);
            several.set(count, kTimes);
            Role singly = found.role, atOnce = found.role;
            bool isServed = !tryOut(atOnce, request, several).refusal;
            for (int time = 0; time < kTimes; ++time) isServed &= !tryOut(singly, request, one).refusal;
            if (isServed) EXPECT_EQ(bargainOf(found.role, atOnce).paid, bargainOf(found.role, singly).paid);
        }
    }

    /// The device's clock was wrong on an evening, and is right again on the next day: nothing is closed then
    /// that would be open otherwise.
    void isOpenAfterAWrongClock(MessageId request, const Served& found) {
        const std::int64_t noon = serverClock.now;
        // Lives through an evening and the next day with a fresh copy of the role, so that one run
        // can't spoil another. wrongBy shifts only the evening.
        const auto onTheNextDay = [&](std::int64_t wrongBy) {
            Role role = found.role;
            Nobody nobody;
            role.server = &nobody;
            const auto ask = [&](std::int64_t moment) {
                serverClock.now = moment;
                startDay(role);
                noteSeen(role);
                return tryOut(role, request, found.body).refusal.value_or(kServed);
            };
            // What matters is not the answer but what the evening leaves in the role. Wrong by a
            // day, it is asked 32 hours after the start, and the next question at 24 hours finds
            // the clock set back by eight.
            ask(noon + 8 * kHour + wrongBy);
            return ask(noon + kDay);
        };
        // The run with the right clock comes first: a request that is closed the next day anyway
        // proves nothing about a wrong one.
        if (onTheNextDay(0) == kServed)
            for (const std::int64_t wrongBy : {kDay, 30 * kDay})
                EXPECT_EQ(onTheNextDay(wrongBy), kServed) << "wrong by " << wrongBy / kDay << " days";
        serverClock.now = noon;
    }

    /// What gets dearer with each time, or is used up, begins anew with the next day.
    void costsTheSameTomorrow(MessageId request, const Served& found) {
        // Compares tomorrow's price for a role that hasn't asked today with that for one that has
        // asked up to twenty times. If the price climbs from 10 to 50 today, it must be 10 again
        // tomorrow. Gifts and growth are left out.
        constexpr int kOften = 20;
        const std::int64_t noon = serverClock.now;
        const auto priceTomorrow = [&](Role role) -> std::optional<Bargain> {
            serverClock.now = noon + kDay;
            startDay(role);
            noteSeen(role);
            // Comes before the copy that the price is measured from, or the filling would count as
            // a gain.
            fillPurse(role.game);
            const Role before = role;
            const bool isSold = !tryOut(role, request, found.body).refusal;
            serverClock.now = noon;
            return isSold ? std::optional(bargainOf(before, role)) : std::nullopt;
        };
        const auto first = priceTomorrow(found.role);
        const bool isGift = first && first->paid.empty() && !first->gained.empty();
        if (!first || isGift || kLastLonger.contains(request)) return;
        Role customer = found.role;
        for (int time = 0; time < kOften; ++time) {
            fillPurse(customer.game);
            if (tryOut(customer, request, found.body).refusal) break;
        }
        if (hasGrown(found.role, customer)) return;
        const auto later = priceTomorrow(customer);
        ASSERT_TRUE(later) << "it is used up for more than a day";
        EXPECT_EQ(later->paid, first->paid);
    }

    /// The client holds back what would make the server forget a battle, but only in the battle's own part of
    /// the game.
    void leavesBattlesOfOthers(MessageId request, const Served& found) {
        // The noted battle has to belong to another feature than the request, so the arena's own
        // requests are tried against Pata's report and the rest against the arena's.
        const MessageId report = featureOf(request) == featureOf(MSG_ID::WS_Arena_FightResult_Req)
                                     ? MSG_ID::WS_Pata_FightResult_Req
                                     : MSG_ID::WS_Arena_FightResult_Req;
        Role role = found.role;
        role.notes.Fight = {.ReportedBy = std::string(messageName(report))};
        tryOut(role, request, found.body);
        EXPECT_NE(role.notes.Fight.ReportedBy, "");
    }

    /// Whoever isn't named stays as they were, and so does the player after a refusal.
    void leavesOthersAlone(MessageId request, const Served& found) {
        Role& role = veteran->role();
        // Kept aside because the assignment overwrites the whole role, its server included.
        Players* const players = role.server;
        role = found.role;
        role.server = players;
        const Role other = bystander->role();
        const bool isNamed = writeJson(found.body).find(bystander->userId) != std::string::npos;
        veteran->handle(request, found.body);
        if (!isNamed) EXPECT_TRUE(isAsBefore(bystander->role(), other));

        const Role before = role;
        Value nonsense = found.body;
        // Turns each field, lists too, into -1. A body without fields stays the same and is simply
        // asked a second time; if it is served, there is no refusal to check.
        for (auto& [field, word] : nonsense.changeMembers()) word = -1;
        if (!veteran->handle(request, nonsense).has("RetCode")) return;
        EXPECT_TRUE(isAsBefore(role, before)) << "a refusal changes nothing";
    }

    // The body is the one found for the veteran or, failing that, an empty record. LevelLocked is
    // expected for both, so the opening has to be checked before the body's contents.
    void isRefusedBeforeItOpens(MessageId request) {
        const Role before = beginner->role();
        if (findService(request)->opening->isReached(before)) return;
        const Value body = served.contains(request) ? served.at(request).body : Value::record();
        EXPECT_EQ(refusal(beginner->handle(request, body)), EErrorCode::LevelLocked);
        EXPECT_TRUE(isAsBefore(beginner->role(), before));
    }

    // Optional, because the constructor has to choose the start before it makes each of them.
    std::optional<Visitor> veteran, bystander, beginner;
    std::map<MessageId, Served> served;

private:
    /// Whatever can be claimed waits.
    static void ripen(Value& state) {
        // Goes down through lists and records to any depth. A name that ends with State is set
        // only where it holds a plain value; a table of that name is searched like the others.
        if (state.isList())
            for (Value& item : state.changeItems()) ripen(item);
        if (!state.isRecord()) return;
        for (auto& [name, member] : state.changeMembers()) {
            if (name.ends_with("State") && !member.isTable())
                member = ClaimState::Waiting;
            else
                ripen(member);
        }
    }

    // Tries up to forty random bodies and keeps the first that is served. Signed requests are left
    // out.
    void find(MessageId request) {
        constexpr int kTries = 40;
        if (served.contains(request) || requestInfo(request).isSigned) return;
        std::vector<Role>& others = roles_[featureOf(request)];
        for (int tries = 0; tries < kTries; ++tries) {
            // Even tries start from the veteran's prepared role, odd ones from a role that an
            // earlier request of the same feature left behind, if there is one. So a request that
            // needs another before it gets its chance.
            const Role role = others.empty() || tries % 2 == 0 ? roles_[""].front()
                                                               : others[Words::below(others.size(), dice_)];
            const Value body = bodyFor(request, role);
            Role after = role;
            const Reply reply = tryOut(after, request, body);
            if (reply.refusal) continue;
            // The reply's words and the changed role help later searches, but what the checks get
            // is the role from before.
            families_[featureOf(request)].learn(reply.data);
            others.push_back(after);
            served.emplace(request, Served{role, body});
            return;
        }
    }

    /// The words of the offer come first, then those of the request's family.
    Value bodyFor(MessageId request, const Role& role) {
        const std::string_view offer = findService(request)->opening->offer;
        Words own;
        if (const auto dot = offer.find('.'); dot != offer.npos)
            own.learn(role.game[offer.substr(0, dot)][offer.substr(dot + 1)]);
        Value body = Value::record();
        for (const std::string_view field : requestInfo(request).arguments) {
            if (staysHere(field)) continue;
            const bool isList = field.ends_with("List") || field == "BuffId";
            Value list = Value::list();
            for (std::size_t left = 1 + Words::below(3, dice_); isList && left > 0; --left)
                list.push(wordFor(field, own, request));
            body.set(field, isList ? list : wordFor(field, own, request));
        }
        return body;
    }

    // Takes a found word three times out of four and otherwise moves on to the next source. If all
    // three know the field, own gives it in 75 percent of the cases, the family in about 19, the
    // common words in about 5, and a number from 0 to 7 fills the rest.
    Value wordFor(std::string_view field, const Words& own, MessageId request) {
        const Words* family = &families_[featureOf(request)];
        for (const Words* words : {&own, family, &std::as_const(common_)}) {
            const Value* word = words->wordFor(field, dice_);
            if (word && Words::below(4, dice_) > 0) return *word;
        }
        return Words::below(8, dice_);
    }

    // The seed is fixed, so a search can be repeated. One throw more or less shifts all the words
    // after it and may change which requests are served.
    Dice dice_{1};
    Words common_;
    std::map<std::string_view, Words> families_;
    // Sorted by feature, except for the empty name, which holds the prepared role. The keys are
    // views, so the feature names must outlive the map.
    std::map<std::string_view, std::vector<Role>> roles_;
};

/// Logs drop their oldest and mails end. Else a save would grow for as long as somebody plays.
TEST_F(EveryRequest, LetsNothingGrowButWhatIsOwned) {
    constexpr int kHalf = 55;  // a log of fifty lines that gets one a day is full by then
    const std::set<std::string_view> kOwned = {"BagEquipList", "BagItemList", "EquipFragList", "HeroFragList",
                                               "HeroList"};
    const std::set<std::string_view> kSmall = {"Recharges", "HeroComments"};  // forty comments on each hero
    std::map<MessageId, Served> asked = served;
    std::erase_if(asked, [this](const auto& each) {
        Role after = each.second.role;
        tryOut(after, each.first, each.second.body);
        return each.first == WS_Legion_Quit_Req || isAsBefore(after, each.second.role);
    });
    std::map<std::string, std::size_t> atHalf;
    Nobody nobody;
    Role role = veteran->role();
    role.server = &nobody;
    for (int day = 1; day <= 2 * kHalf; ++day) {
        serverClock.now += kDay;
        startDay(role);
        noteSeen(role);
        fillPurse(role.game);
        for (const auto& [request, found] : asked) {
            Role after = role;
            if (!tryOut(after, request, found.body).refusal) role = after;
        }
        role.outdated.clear();
        role.notices.clear();
        if (day % kHalf != 0) continue;
        const Value document = role.document();
        for (const auto& [area, parts] : document.members()) {
            for (const auto& [name, part] : parts.members()) {
                const std::size_t size = writeJson(part).size();
                // On day 55 the size is stored; on day 110 emplace keeps the old one and isFirst
                // is false. A part of 1000 bytes may then have 1300: a tenth more and 200 on top.
                const auto [half, isFirst] = atHalf.emplace(name, size);
                if (!isFirst && !kOwned.contains(name) && !kSmall.contains(name))
                    EXPECT_LE(size, half->second + half->second / 10 + 200) << name;
            }
        }
    }
}

/// Sweeps, coins and free draws are counted by the day.
TEST_F(EveryRequest, KeepsToTheRules) {
    // Guards against a search that finds next to nothing, with which the loop below would pass
    // idly. Of 100 services, more than 60 must be served.
    EXPECT_GT(served.size(), servedRequests().size() * 3 / 5) << "most can be asked in these words";
    for (const auto& [request, found] : served) {
        SCOPED_TRACE(fmt::format("{} {}", messageName(request), writeJson(found.body)));
        givesOnlyOnce(request, found);
        costsTheSameAtOnceAndSingly(request, found);
        leavesOthersAlone(request, found);
        leavesBattlesOfOthers(request, found);
        isOpenAfterAWrongClock(request, found);
        costsTheSameTomorrow(request, found);
    }
    for (const auto& [request, service] : servedRequests()) {
        SCOPED_TRACE(messageName(request));
        isRefusedBeforeItOpens(request);
    }
}

}  // namespace
