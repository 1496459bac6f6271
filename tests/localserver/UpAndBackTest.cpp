/*
 * Looks for requests by which a role could end up with more than it put in. The fixture lists the
 * served requests that name a hero or a piece, makes a rich role and raises it as far as it goes.
 * Then it puts each request to the raised role and to one that was never raised, and compares what
 * both own. A second test searches for the smallest count that has the same effect as a huge one
 * and compares what the two cost. Roles are copied for each try and handed straight to the
 * services, without a connection.
 */
#include <gmock/gmock.h>

#include "localserver/Dice.h"
#include "localserver/artifact/Artifacts.h"
#include "localserver/bag/Equipment.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/FurnaceYield.h"
#include "protocol/god/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/hero/Training.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"
#include "tests/gamelogic/Possessions.h"
#include "tests/localserver/Nobody.h"
#include "tests/localserver/ServerFixture.h"

// What goes into heroes and pieces of equipment may come back, by a reset, an inheritance or the furnace, but
// never more of it. Every request that names a hero or a piece is tried: which of them raise it, and which
// take that back, is found by itself.
namespace {

using namespace MSG_ID;

/// How far each hero and each piece has been raised.
using Growth = std::map<std::string, std::vector<double>>;

// The numbers of a thing are compared place by place, so their order has to stay the same from one
// call to the next. Pieces go by their own id, which tells two of the same kind apart, and heroes
// by their template.
Growth growthOf(const Role& role) {
    Growth growth;
    for (const EquipEntry& piece : role.game.BagEquipList) {
        std::vector<double>& grown = growth["piece " + piece.EquipId.text()];
        grown = {double(piece.Level), double(piece.CLevel), double(piece.Star), double(piece.Quality)};
        // A filled hole counts as 1 whatever gem is in it. Changing one gem for another is
        // therefore neither growth nor loss.
        for (const EquipEntry::Hole& hole : piece.GemList) grown.push_back(hole.TemplateId != 0);
    }
    for (const HeroEntry& hero : role.game.HeroList) {
        const HeroEntry::Base& base = hero.HeroBaseInfo;
        std::vector<double>& grown = growth[fmt::format("hero {}", base.TemplateId)];
        grown = {double(base.Level), double(base.Quality), double(base.Star), double(base.AwakeLevel),
                 double(hero.WashInfo.Level)};
        for (const HeroEntry::Skill& skill : hero.SkillList) grown.push_back(skill.Level);
        for (const AttributeValue& trained : hero.WashInfo.MAttr) grown.push_back(trained.value);
    }
    return growth;
}

/// Whether something has been lowered, or is gone.
bool isLowered(const Growth& before, const Growth& after) {
    // One number that has fallen is enough, even if others rose: {5, 1} becoming {7, 0} is
    // lowered. Numbers added at the end, such as a new skill, are cut off before comparing, so {5,
    // 1} becoming {5, 1, 1} isn't. Things that are only in the later growth aren't looked at.
    return std::ranges::any_of(before, [&](const auto& thing) {
        const auto now = after.find(thing.first);
        if (now == after.end() || now->second.size() < thing.second.size()) return true;
        return !std::ranges::equal(thing.second, now->second | std::views::take(thing.second.size()),
                                   std::less_equal());
    });
}

/// Experience comes back in other portions than it went, gems in other shapes, and fragments are worth what
/// they melt to.
Possessions worthOf(const Role& role) {
    Possessions worth;
    // Items and equipment fragments are left out here, because the loops below enter them in units
    // that can be compared.
    for (const auto& [thing, count] : possessionsOf(role))
        if (!thing.starts_with("item") && !thing.starts_with("equipment fragment")) worth[thing] = count;
    for (const ItemEntry& stack : role.game.BagItemList) {
        const qyItemRecord& item = g_ItemTable.getOrEmpty(stack.TemplateId);
        const bool isFood =
            item.isMaterial(EMaterialType::HeroExpPill) || item.isMaterial(EMaterialType::EquipCuilian);
        if (item.type == EItemType::Gem)
            worth[fmt::format("gems of level {}", item.subType)] += stack.Count;
        else if (isFood)
            worth[fmt::format("experience {}", item.subType)] += stack.Count * item.virtualValue;
        else
            worth[fmt::format("item {}", item.id)] += stack.Count;
    }
    for (const FragEntry& stack : role.game.EquipFragList)
        worth["EquipSoul"] +=
            yieldOfFragments({ECommonAwardType::EquipFrag, stack.TemplateId, stack.Count}).awardCount;
    return worth;
}

/// Two heroes or two pieces of somebody who lacks nothing. The first may pass on to the second what it has
/// grown.
struct Things {
    // A 0 in the first place means that this is about the pieces.
    std::array<int, 2> heroes{};
    std::array<ToldId, 2> pieces;

    // With the places changed, raise() lifts the one that has received the growth.
    Things turned() const { return {{heroes[1], heroes[0]}, {pieces[1], pieces[0]}}; }
};

struct Asked {
    // The index counts from 1.
    MessageId request;
    /// The place of a skill or a hole.
    int index;
};

std::map<int, std::vector<int>> heroesByAptitude() {
    // Sorted by aptitude, so the last entry holds the heroes with the highest. Within an entry
    // they stand in the order of the table.
    std::map<int, std::vector<int>> heroes;
    for (const qyHeroRecord& hero : g_HeroTable.records())
        if (hero.preShow) heroes[aptitudeOf(newHero(hero.id, 1).HeroBaseInfo)].push_back(hero.id);
    return heroes;
}

/// One for each slot and quality: these decide what growth costs.
std::vector<const qyItemRecord*> kindsOfPieces() {
    std::map<std::pair<int, EItemQuality>, const qyItemRecord*> kinds;
    // emplace keeps the first item of each pair and ignores later ones. The map sorts by slot and
    // then by quality, so neighbours in the result mostly share a slot. The pointers lead into the
    // table itself.
    for (const qyItemRecord& item : g_ItemTable.records())
        if (item.type == EItemType::Equip) kinds.emplace(std::pair(item.subType, item.quality), &item);
    std::vector<const qyItemRecord*> pieces;
    for (const auto& [kind, item] : kinds) pieces.push_back(item);
    return pieces;
}

class UpAndBack : public testing::Test, public FreshServer {
protected:
    UpAndBack() {
        // Accepts a seed whose first draw out of 100 is below 1, which is enough even for a chance
        // of one percent. It is searched for because the standard distribution may draw
        // differently from one library to another.
        const auto isSure = [](int seed) {
            Dice dice(static_cast<unsigned>(seed));
            return std::uniform_real_distribution(0.0, 100.0)(dice) < 1;
        };
        for (luck_.seed = 1; !isSure(*luck_.seed);) ++*luck_.seed;

        constexpr std::string_view kThings[] = {"HeroTid", "TemplateId", "SrcHero",
                                                "SrcSlot", "EquipId",    "EquipList"};
        for (const auto& [request, service] : servedRequests()) {
            const RequestInfo& info = requestInfo(request);
            // A request that sends none of these fields can't say which hero or piece it means, so
            // it is left out.
            if (std::ranges::none_of(kThings, [&](auto field) { return info.sends(field); })) continue;
            // A request with an index is listed once for each place, because each place may rise
            // on its own.
            const int places = info.sends("Index") ? kGemHoles : 1;
            for (int index = 1; index <= places; ++index) all.push_back({request, index});
        }
    }

    /// Of the highest level, who lacks nothing.
    Role richest() {
        // Ten times the food that a single request offers in wordFor().
        constexpr int kPlenty = 100'000'000;
        Role role;
        // The role points to a member of the fixture and must not outlive it.
        role.server = &nobody_;
        role.game.BaseInfo.Level = MAX_ROLE_LEVEL;
        for (const Currency& currency : currencies())
            if (!currency.wealth.empty()) role.game.Wealth.set(currency.type, 1e12);
        for (const qyItemRecord& item : g_ItemTable.records()) {
            if (item.type == EItemType::Equip)
                Role::add(role.game.EquipFragList, item.id, kPlenty);
            else
                Role::add(role.game.BagItemList, item.id, kPlenty);
        }
        for (const qyHeroRecord& hero : g_HeroTable.records())
            if (hero.preShow) Role::add(role.game.HeroFragList, hero.id, kPlenty);
        return role;
    }

    // Fills in what the request sends, both its own arguments and the added fields, except those
    // that stay on this side. Fields that wordFor() doesn't know become 1, so a new request is
    // tried without being entered here.
    static Value bodyOf(const Asked& asked, const Role& role, const Things& things) {
        Value body = Value::record();
        const RequestInfo& info = requestInfo(asked.request);
        for (const auto* fields : {&info.arguments, &info.added})
            for (const std::string_view field : *fields)
                if (!staysHere(field)) body.set(field, wordFor(field, role, things, asked));
        return body;
    }
    // Serves the request on the role itself and says whether it was accepted. Callers that need
    // the old state pass a copy. The request has to be a served one, since the service found is
    // used without a check.
    bool ask(Role& role, MessageId request, const Value& body) {
        return !findService(request)->serve({request, role, body, luck_, nobody_}).refusal;
    }
    bool ask(Role& role, const Things& things, const Asked& asked) {
        return ask(role, asked.request, bodyOf(asked, role, things));
    }

    /// As far as it goes.
    void raise(Role& role, const Things& things) {
        std::vector<Asked> ways = all;
        // Goes round until no way has raised anything in a whole round. One round isn't enough,
        // because one way may open another that was refused before.
        for (bool rises = true; rises;) {
            rises = false;
            std::erase_if(ways, [&](const Asked& way) {
                // Tried on a copy, so a way that raises nothing costs the role nothing.
                Role next = role;
                Growth grown = growthOf(role);
                bool isServed = false, isWayUp = false;
                while ((isServed = ask(next, things, way))) {
                    const Growth now = growthOf(next);
                    // Without this a request that is served but raises nothing could go on for as
                    // long as the riches last.
                    if (now == grown || isLowered(grown, now)) break;
                    grown = now;
                    isWayUp = true;
                }
                if (isWayUp) role = next;
                rises |= isWayUp;
                // Gives up a way that was served and raised nothing. A refused one stays, because
                // it may be open in the next round, and so does one that has just raised
                // something.
                return isServed && !isWayUp;
            });
        }
    }

    // The role that was never raised sets the limit: it has spent nothing, so whoever was raised
    // and then took it back must not own more. Owning less is fine, since growth may cost
    // something for good.
    void tryWaysBack(const Role& role, const Things& things) {
        Role raised = role;
        raise(raised, things);
        for (const Asked& way : all) {
            Role back = raised, straight = role;
            // Most requests end here, either refused or lowering nothing. What is left is a way
            // back, whatever its name.
            if (!ask(back, things, way) || !isLowered(growthOf(raised), growthOf(back))) continue;
            waysBack.insert(way.request);
            // The same request for the one that never grew, so that whatever it yields or costs by
            // itself counts on both sides. Whether it is refused doesn't matter.
            ask(straight, things, way);
            const RequestInfo& info = requestInfo(way.request);
            // Here the growth has moved to the second thing instead of coming back as goods.
            // Raising that one to the full on both sides turns it into a cost: if more had been
            // passed on than was put in, the first role would have more left over.
            if (info.sends("DstHero") || info.sends("DstSlot"))
                for (Role* each : {&back, &straight}) raise(*each, things.turned());
            const Possessions wanted = worthOf(straight);
            for (const auto& [thing, count] : worthOf(back)) {
                const auto most = wanted.find(thing);
                // Something the other role doesn't own at all may not turn up here either, so its
                // limit is 0.
                EXPECT_LE(count, most == wanted.end() ? 0 : most->second)
                    << thing << " after " << messageName(way.request) << " of " << nameOf(role, things);
            }
        }
    }

    std::vector<Asked> all;
    /// Those that have lowered something.
    std::set<MessageId> waysBack;

private:
    static std::string nameOf(const Role& role, const Things& things) {
        if (things.heroes[0]) return g_HeroTable.getOrEmpty(things.heroes[0]).name.text;
        return g_ItemTable.getOrEmpty(role.game.BagEquipList.find(things.pieces[0])->TemplateId).name.text;
    }
    static Value wordFor(std::string_view field, const Role& role, const Things& things, const Asked& asked) {
        constexpr int kMuchFood = 10'000'000;
        const auto slot = [&](int piece) {
            return toValue(EquipSlot{EEquipSlotType::Bag, 0, things.pieces[piece]});
        };
        if (field == "HeroTid" || field == "TemplateId" || field == "SrcHero") return things.heroes[0];
        if (field == "DstHero") return things.heroes[1];
        if (field == "SrcSlot") return slot(0);
        if (field == "DstSlot") return slot(1);
        if (field == "EquipId") return things.pieces[0];
        // Has to stand before the line for other lists, which would match this name too and leave
        // the list empty.
        if (field == "EquipList") return Value::list({things.pieces[0]});
        if (field.ends_with("List")) return Value::list();
        if (field == "Index") return asked.index;
        if (field == "ToLevel") return role.level();
        // Food is offered in bulk, while a count without an item stands for a number of trainings.
        if (field == "Count") return requestInfo(asked.request).sends("ItemTid") ? kMuchFood : kBatchTraining;
        if (field == "ItemTid") return smallest(g_ItemTable.getEquipLevelUpItems());
        if (field == "GemTid") return gemFor(role, things.pieces[0], asked.index);
        return 1;
    }
    static int smallest(const qyItemTable::List& food) {
        // The smallest portions come closest to what is missing. The list must not be empty.
        return (*std::ranges::min_element(food, {}, &qyItemRecord::virtualValue))->id;
    }
    static int gemFor(const Role& role, const ToldId& piece, int hole) {
        const EquipEntry* found = role.game.BagEquipList.find(piece);
        // A piece that isn't held, or a hole it doesn't have, gets gem 0. Holes count from 1,
        // hence the step back by one below.
        if (!found || hole > std::ssize(found->GemList)) return 0;
        const EGemShape shape = (found->GemList.begin() + hole - 1)->GemShape;
        return std::ranges::find_if(g_ItemTable.records(),
                                    [shape](const qyItemRecord& item) {
                                        return item.type == EItemType::Gem && item.gemShape == shape;
                                    })
            ->id;
    }

    /// With which no try fails.
    TestSwitches luck_;
    Nobody nobody_;
};

TEST_F(UpAndBack, NobodyOwnsMoreThanBefore) {
    for (const auto& [aptitude, alike] : heroesByAptitude()) {
        Role role = richest();
        // The first and the last of one aptitude, so that one can pass on to the other. If there
        // is only one, it stands in both places.
        for (const int id : {alike.front(), alike.back()}) {
            HeroEntry hero = newHero(id, 1);
            hero.HeroBaseInfo.AwakeLevel = 1;
            role.game.HeroList.put(hero);
        }
        tryWaysBack(role, {.heroes = {alike.front(), alike.back()}});
    }
    const std::vector<const qyItemRecord*> kinds = kindsOfPieces();
    for (std::size_t kind = 0; kind < kinds.size(); ++kind) {
        Role role = richest();
        Things things;
        for (const std::size_t place : {0, 1}) {
            // Pairs each kind with the next one, and the last with the first.
            const qyItemRecord& item = *kinds[(kind + place) % kinds.size()];
            const EquipEntry piece = newEquip(role, item, EItemQuality::Purple);
            role.game.BagEquipList.put(piece);
            things.pieces[place] = piece.EquipId;
        }
        tryWaysBack(role, things);
    }
    // Keeps the test from passing on nothing: if the requests were refused, no way back would be
    // found and no comparison made.
    EXPECT_THAT(waysBack, testing::IsSupersetOf({WS_Hero_ConfirmReset_Req, WS_Hero_Chuangong_Req,
                                                 WS_Equip_Chuangong_Req, WS_Equip_Decompose_Req}));
}

/// What has come of a request, but for the purse and the bag.
Value outcomeOf(const Role& before, const Role& after) {
    // Leaving out what is paid with lets two counts have the same outcome though they cost
    // differently. That difference is what the test below looks for.
    Value outcome = after.game.writtenSince(before.game);
    for (const char* paid : {"Wealth", "BagItemList", "HeroFragList", "EquipFragList"}) outcome.remove(paid);
    return outcome;
}

TEST_F(UpAndBack, TheLastStepTakesNoMoreThanWasMissing) {
    constexpr int kMany = 10'000'000;
    Role role = richest();
    // The last entry of the sorted map, so a hero of the highest aptitude.
    const int id = heroesByAptitude().rbegin()->second.front();
    HeroEntry hero = newHero(id, 1);
    hero.HeroBaseInfo.Star = qyTempleTable::kOfferStar;
    role.game.HeroList.put(hero);
    const EquipEntry piece = newEquip(role, *kindsOfPieces().front(), EItemQuality::Purple);
    role.game.BagEquipList.put(piece);
    openGods(role);
    role.game.GodInfo.Level = 1;
    listArtifacts(role);

    std::set<MessageId> batches;
    for (const auto& [request, service] : servedRequests()) {
        if (!requestInfo(request).sends("Count") && !requestInfo(request).sends("FragList")) continue;
        // A request takes only its own kind of food. With the others it leaves no outcome and is
        // passed over.
        for (const auto& food : {g_ItemTable.getHeroLevelUpItems(), g_ItemTable.getEquipLevelUpItems(),
                                 g_ItemTable.getGodLevelUpItems()}) {
            const Things things{{id, id}, {piece.EquipId, piece.EquipId}};
            Value body = bodyOf({request, 1}, role, things);
            if (body.has("ItemTid")) body.set("ItemTid", food.front()->id);
            // Each count starts from the same untouched role. A refusal gives that role back, so
            // its outcome is empty.
            const auto askFor = [&](int count) {
                if (body.has("Count")) body.set("Count", count);
                if (body.has("FragList")) body.set("FragList", Value::list({Value::list({id, count})}));
                Role after = role;
                return ask(after, request, body) ? after : role;
            };
            const Role most = askFor(kMany);
            const Value outcome = outcomeOf(role, most);
            if (outcome.empty()) continue;
            // Closes in on the smallest count with the same outcome. Were it 10 at first and 7
            // enough, step 5 would fail, step 2 would lead to 8 and step 1 to 7. A step may be
            // taken more than once because halving rounds down, and the count never falls below 1.
            int enough = kMany;
            for (int step = kMany / 2; step > 0; step /= 2)
                while (enough > step && outcomeOf(role, askFor(enough - step)) == outcome) enough -= step;
            batches.insert(request);
            // Offering far too much must leave the same possessions as offering just enough, so
            // the surplus was not taken.
            EXPECT_EQ(possessionsOf(most), possessionsOf(askFor(enough))) << messageName(request);
        }
    }
    EXPECT_THAT(batches, testing::IsSupersetOf({WS_Hero_Upgrade_Req, WS_Equip_Cuilian_Req, WS_God_Upgrade_Req,
                                                WS_Temple_Upgrade_Req}));
}

}  // namespace
