/*
 * Sends teams of heroes to the task places of the world map and pays them when they are back.
 * Sending checks the heroes, takes the price and notes the end time; welcoming waits for that
 * time, draws an award and removes the team. A team stays in its task's list until then, and that
 * list is what tells whether a hero is free. The day's limit is counted apart from it in
 * DailyCount.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/SetBack.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "protocol/world/WorldRules.h"
#include "tables/world/qyWorldTaskTable.h"

// Teams of heroes that are away on a task.
namespace {

Value tellNode(const WorldInfo::TaskNode& task) { return Value::record({{"WorldTaskNode", toValue(task)}}); }

// Goes by the lists and not by the end times: heroes who are back but not yet welcomed still count
// as away.
bool isAway(const WorldInfo& world, int hero) {
    for (const auto& task : world.TaskList)
        for (const auto& team : task.TeamList)
            if (std::ranges::count(team.HeroList, hero)) return true;
    return false;
}

/// What keeps these heroes from going together, if anything.
std::optional<EErrorCode> faultOf(const Role& role, const std::vector<int>& heroes, double neededStrength) {
    // The set drops duplicates, so a differing size means that a hero was named twice and would
    // have added strength twice.
    if (heroes.empty() || heroes.size() > kMostTaskHeroes ||
        std::set(heroes.begin(), heroes.end()).size() != heroes.size())
        return EErrorCode::IllegalRequest;
    double strength = 0;
    for (const int id : heroes) {
        const HeroEntry* hero = role.game.HeroList.find(id);
        if (!hero) return EErrorCode::NotOwned;
        if (isAway(kWorld.of(role), id)) return EErrorCode::TeamIsAway;
        strength += hero->HeroBaseInfo.FV;
    }
    // Strength equal to what is needed will do: heroes of 400, 300 and 300 pass where 1000 is
    // asked.
    return strength < neededStrength ? std::optional(EErrorCode::TeamTooWeak) : std::nullopt;
}

Reply sendTeam(const Request& request) {
    Role& role = request.role;
    auto* task = entryAt(kWorld.of(role).TaskList, request.body["NodeId"].integer());
    if (!task) return EErrorCode::WorldPlaceChanged;
    const qyWorldNodeRecord& place = g_WorldNodeTable.getOrEmpty(task->NodeId);
    const auto& row = g_WorldTaskTable.getOrEmpty(place.taskId);
    // Counts the teams sent today, not those still out, so welcoming one home doesn't make room
    // for another.
    if (task->DailyCount >= row.maxTeamCnt) return EErrorCode::NoTeamsLeft;
    const auto heroes = readAs<std::vector<int>>(request.body["HeroList"]);
    if (const auto fault = faultOf(role, heroes, strengthNeededAt(place, kWorld.of(role).NodeList)))
        return *fault;
    const int raises = request.body["Count"].integer();
    if (raises < 0 || raises > mostTaskRaises()) return EErrorCode::IllegalRequest;
    // Paid last, when nothing else can refuse the team any more.
    if (const auto lack = payCosts(role, priceOfTaskTeam(row, raises))) return *lack;

    // needTm is in minutes and EndTm in seconds: 90 minutes add 5400. The raises are kept with the
    // team, since they set its chance of a double award on return.
    task->TeamList.push_back({serverTime() + row.needTm * 60, heroes, raises});
    ++task->DailyCount;
    reportDeed(role, Deed::StartWorldTask);
    return tellNode(*task);
}

const OnSetBack home{[](Role& role) {
    for (auto& task : kWorld.of(role).TaskList) {
        // Holds the key of the task's row, not the node, in spite of its name.
        const int place = g_WorldNodeTable.getOrEmpty(task.NodeId).taskId;
        // The span given is the task's full duration, which is as long as a team sent now would be
        // away.
        for (auto& team : task.TeamList) endPause(team.EndTm, g_WorldTaskTable.getOrEmpty(place).needTm * 60);
    }
}};

Reply welcomeTeam(const Request& request) {
    auto* task = entryAt(kWorld.of(request.role).TaskList, request.body["NodeId"].integer());
    const int number = request.body["Index"].integer();
    // Index counts from 1 within the present list. Removing a team moves those behind it up by
    // one, so an index holds only until the next welcome at this place.
    if (!task || number < 1 || number > std::ssize(task->TeamList)) return EErrorCode::WorldPlaceChanged;
    const auto place = task->TeamList.begin() + number - 1;
    if (place->EndTm > serverTime()) return EErrorCode::TeamIsAway;

    const Value& pool = g_WorldTaskTable.getOrEmpty(g_WorldNodeTable.getOrEmpty(task->NodeId).taskId).award;
    // The fourth entry of an award row is its weight in the draw.
    const auto weightOf = [](const Value& award) { return award[3].number(); };
    Dice dice = diceFor(request);
    if (!pool.empty()) {
        Award award = readAward(drawByWeight(pool.items(), weightOf, dice));
        // The remainder runs from 0 to 99, so a chance of 30 doubles the award for 0 to 29, and
        // one of 100 or more doubles it in any case.
        if (static_cast<int>(dice() % 100) < chanceOfDoubleAward(place->Count)) award.awardCount *= 2;
        giveAwards(request.role, {award});
    }
    // Ends the use of place: the iterator is invalid from here on. A team also goes home and
    // counts as a deed when its task has no awards.
    task->TeamList.erase(place);
    reportDeed(request.role, Deed::FinishWorldTask);
    return tellNode(*task);
}

// Teams still out stay in their lists, and don't count towards the new day's limit.
void beginDay(Role& role) {
    for (auto& task : kWorld.of(role).TaskList) task.DailyCount = 0;
}

const OnNewDay freshTeams{beginDay};
const RegisterServices<EFuncType::World> services{
    {MSG_ID::WS_WorldTask_Start_Req, sendTeam},
    {MSG_ID::WS_WorldTask_Gain_Req, welcomeTeam},
};

}  // namespace
