/*
 * Keeps the state of the world map as the server's answers bring it, and works out which places
 * need the player. `updateWorldInfo` has to come first: it sets `worldInfo`, without which the
 * other updates of the map leave the lists alone. `openGridList` is derived from the open places
 * and the tables, and is rebuilt by `updateWorldInfo` and `updateUnlockInfo`. The queries join the
 * told lists with the tables, and `onSecond` sums them up in `worldhasNotify`. The world boss is
 * kept apart and doesn't depend on `worldInfo`.
 */
#include "gamecore/player/world/qyWorldHandler.h"

#include "base/data/readIfTold.h"
#include "base/event/qyGameEventMgr.h"
#include "base/util/Durations.h"
#include "gamecore/GameData.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamecore/player/world/Events.h"
#include "protocol/Calendar.h"
#include "tables/world/WorldSettings.h"
#include "tables/world/qyWorldGridTable.h"
#include "tables/world/qyWorldTaskTable.h"

void qyWorldHandler::onSecond(double passed) {
    // The old value is the upper bound, so the count never rises here; it must not be negative, or
    // the bounds would cross. The cast drops fractions: 10 less 0.5 becomes 9.
    fastgetResCoolTm = static_cast<int>(std::clamp<double>(fastgetResCoolTm - passed, 0, fastgetResCoolTm));
    // A locked world building silences every hint, whatever waits on the map.
    worldhasNotify = !qyFunHelper::isBuildingLockNoTip(EBuildingType::World) && hasNotify();
}

// --- what answers bring ------------------------------------------------------------------------------------

template <class Entry>
void qyWorldHandler::replaceList(std::vector<Entry> WorldInfo::* list, const Value& with) {
    // The list is replaced whole: entries that the new one lacks are gone.
    if (worldInfo) (*worldInfo).*list = readAs<std::vector<Entry>>(with);
}

// Merges one entry by its `NodeId`. A known one is overwritten whole, so nothing of its old fields
// survives; an unknown one is appended only if the caller asks for `Added`.
template <class Entry>
void qyWorldHandler::put(std::vector<Entry> WorldInfo::* list, const Value& entry, Unknown unknown) {
    if (!worldInfo || !entry.isRecord()) return;
    auto& entries = (*worldInfo).*list;
    const auto read = readAs<Entry>(entry);
    if (Entry* known = entryAt(entries, read.NodeId))
        *known = read;
    else if (unknown == Unknown::Added)
        entries.push_back(read);
}

void qyWorldHandler::updateWorldInfo(const Value& info) {
    if (info.isRecord()) {
        worldInfo = readAs<WorldInfo>(info);
        // Only after `worldInfo` is set, as the rebuild reads it unchecked.
        refreshOpenGrid();
    }
    // Sent even if the answer was no record; listeners then find the old state.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateWorldInfo);
}

void qyWorldHandler::updateUnlockInfo(const Value& unlocked) {
    const int nodeId = unlocked["NodeId"].integer();
    if (worldInfo && nodeId != 0) {
        // Keeps an id from standing twice in the list when the same place is reported again.
        if (!isNodeOpenById(nodeId)) worldInfo->NodeList.push_back(nodeId);
        // The type decides which member of the answer holds the new place's entry and which list
        // takes it.
        switch (readAs<EWorldNodeType>(unlocked["NodeType"])) {
            case EWorldNodeType::ResNode:
                put(&WorldInfo::ViewNodeList, unlocked["WorldViewNode"], Unknown::Added);
                break;
            case EWorldNodeType::TaskNode:
                put(&WorldInfo::TaskList, unlocked["WorldTaskNode"], Unknown::Added);
                break;
            case EWorldNodeType::GodDomain:
                put(&WorldInfo::GodDomainList, unlocked["WorldGodDomainNode"], Unknown::Added);
                break;
            case EWorldNodeType::NullNode:
                if (const int special = unlocked["SpecialNode"].integer())
                    worldInfo->SpecialList.push_back(special);
                break;
            default:
                break;
        }
        // After the id was added above, so that its cells are included.
        refreshOpenGrid();
    }
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UnlockWorldAck);
}

void qyWorldHandler::updateWorldViewNodeList(const Value& nodes) {
    if (nodes.isList()) replaceList(&WorldInfo::ViewNodeList, nodes);
}
void qyWorldHandler::updateWorldHoldNodeList(const Value& nodes) {
    if (nodes.isList()) replaceList(&WorldInfo::HoldNodeList, nodes);
}
void qyWorldHandler::updateWorldViewNode(const Value& node) {
    // News of a place that isn't in the list doesn't bring it in, for instance after
    // `delNodeFromViewNodeList` took it out.
    put(&WorldInfo::ViewNodeList, node, Unknown::Ignored);
}
void qyWorldHandler::updateWorldHoldNode(const Value& node) {
    // Unlike a viewed place, a held one may be new to the list, so it is added.
    put(&WorldInfo::HoldNodeList, node, Unknown::Added);
}
void qyWorldHandler::delNodeFromViewNodeList(int nodeId) {
    if (worldInfo)
        std::erase_if(worldInfo->ViewNodeList, [nodeId](const auto& node) { return node.NodeId == nodeId; });
}
void qyWorldHandler::updateGodDomainNode(const Value& node) {
    put(&WorldInfo::GodDomainList, node, Unknown::Added);
}
void qyWorldHandler::updateWorldTaskInfoById(const Value& task) {
    put(&WorldInfo::TaskList, task, Unknown::Ignored);
}

void qyWorldHandler::updateWorldSpecialInfo(const Value& lists) {
    // The functions called below check this themselves, but `ShopInfo` is written directly.
    if (!worldInfo) return;
    replaceList(&WorldInfo::SpecialList, lists["SpecialList"]);
    updateWorldHorseCarInfo(lists["HorseCarList"]);
    updateWorldFaceInfo(lists["FaceList"]);
    updateWorldBgzInfo(lists["BgzInfo"]);
    worldInfo->ShopInfo = readAs<WorldInfo::Shop>(lists["ShopInfo"]);
    updateWorldAwardBoxInfo(lists["AwardBoxList"]);
}
void qyWorldHandler::updateWorldBgzInfo(const Value& clue) {
    if (worldInfo) worldInfo->BgzInfo = readAs<WorldInfo::BgzClue>(clue);
}
void qyWorldHandler::updateWorldFaceInfo(const Value& games) { replaceList(&WorldInfo::FaceList, games); }
void qyWorldHandler::updateWorldHorseCarInfo(const Value& caravans) {
    replaceList(&WorldInfo::HorseCarList, caravans);
}
void qyWorldHandler::updateWorldAwardBoxInfo(const Value& boxes) {
    replaceList(&WorldInfo::AwardBoxList, boxes);
}
void qyWorldHandler::updateWorldSettleList(const Value& list) {
    if (worldInfo) worldInfo->SettleList = list;
}
void qyWorldHandler::resetWorldShopInfo() {
    // A `NodeId` of 0 marks the merchant as gone; the other fields, `EndTm` among them, keep their
    // values.
    if (worldInfo) worldInfo->ShopInfo.NodeId = 0;
}

void qyWorldHandler::updateWorldBossInfo(const Value& answer) {
    worldBossInfo = readIfTold(answer, &WorldBoss::BossInfo);
}
void qyWorldHandler::updateWorldBossSelfInfo(const Value& answer) {
    worldBossSelfInfo = readIfTold(answer, &WorldBoss::SelfInfo);
}
void qyWorldHandler::updateWorldBossBuffList(const Value& answer) {
    // The list isn't optional, so an answer without one leaves it empty.
    worldBossBuffList = readIfTold(answer, &WorldBoss::BuffList).value_or(std::vector<WorldBoss::Buff>());
}

// --- places ------------------------------------------------------------------------------------------------

void qyWorldHandler::refreshOpenGrid() {
    // Callers make sure that `worldInfo` is set. Clearing first drops the cells of places that are
    // no longer listed.
    openGridList.clear();
    for (const int nodeId : worldInfo->NodeList) {
        if (!g_WorldNodeTable.getRecord(nodeId)) return;
        for (const WorldCell cell : getNodeIndexById(nodeId)) openGridList.insert(cell);
    }
}

bool qyWorldHandler::isNodeOpenById(int nodeId) const {
    return worldInfo && std::ranges::count(worldInfo->NodeList, nodeId) > 0;
}

std::optional<int> qyWorldHandler::getNodeOpenTechLv(int nodeId) {
    const qyWorldNodeRecord* node = g_WorldNodeTable.getRecord(nodeId);
    return node ? std::optional(node->needTechLevel) : std::nullopt;
}

int qyWorldHandler::scoutLevel() {
    constexpr int kScouts = 3001;
    return g_Self->kTechHandler->getStudyedTechLevel(kScouts);
}

int qyWorldHandler::getNextOpenNeedTechlv() {
    // Starts at the answer for "nothing left to open". With scouts at level 5 and places that need
    // 3, 7 and 9, the 3 is skipped and 7 is the result. A need above 100 would also give 100.
    int next = 100;
    for (const auto& node : g_WorldNodeTable.records())
        if (!nodeCanOpen(node.needTechLevel, scoutLevel())) next = std::min(next, node.needTechLevel);
    return next;
}

std::optional<int> qyWorldHandler::getNodeIdByIndex(int x, int y) {
    // Goes through the cells of every place until one matches, so the first in table order wins.
    // For the mere question whether a cell is open, `openGridList` is the quicker way.
    for (const auto& node : g_WorldNodeTable.records())
        if (std::ranges::count(getNodeIndexById(node.id), WorldCell{x, y})) return node.id;
    return std::nullopt;
}

std::vector<WorldCell> qyWorldHandler::getNodeIndexById(int nodeId) {
    std::vector<WorldCell> cells;
    // An unknown place has an empty record and so yields no cells.
    for (const int gridId : g_WorldNodeTable.getOrEmpty(nodeId).gridList) {
        const qyWorldGridRecord* cell = g_WorldGridTable.getRecord(gridId);
        // The size is checked because both coordinates are read by index.
        if (cell && cell->pos.size() == 2) cells.push_back({cell->pos[0], cell->pos[1]});
    }
    return cells;
}

// --- what stands there -------------------------------------------------------------------------------------

std::optional<EWorldNodeOccupyType> qyWorldHandler::getWorldResTypeByNodeId(int nodeId) const {
    // Held is asked first, so a place that stands in both lists counts as held.
    if (getHoldNode(nodeId)) return EWorldNodeOccupyType::E_HOLD;
    if (getViewNode(nodeId)) return EWorldNodeOccupyType::E_LOSE;
    return std::nullopt;
}

qyWorldHandler::Filling qyWorldHandler::getHoldAndFullSecondsByNodeId(int nodeId) const {
    const WorldInfo::HoldNode* node = getHoldNode(nodeId);
    // Also keeps the division below from a zero output.
    if (!node || node->Output <= 0) return {};
    // `Output` is per hour. A store of 1000 at 200 an hour fills in 5 hours, 18000 seconds; if
    // `FullTm` is 3600 seconds away, 14400 have been gathered.
    const double full = g_WorldNodeTable.getOrEmpty(nodeId).maxOut / node->Output * kHour;
    // Once `FullTm` has passed, nothing is left and the store counts as exactly full, never more.
    const double left = std::max(secondsUntil(node->FullTm), 0.0);
    return {std::max(full - left, 0.0), full};
}

double qyWorldHandler::gatheredAt(int nodeId) const {
    const WorldInfo::HoldNode* node = getHoldNode(nodeId);
    // In the example of 14400 seconds at 200 an hour this gives 800.
    return node ? getHoldAndFullSecondsByNodeId(nodeId).held / kHour * node->Output : 0;
}

double qyWorldHandler::getWorldShopLessTimeByNodeId() const {
    return worldInfo ? std::max(secondsUntil(worldInfo->ShopInfo.EndTm), 0.0) : 0;
}

std::vector<int> qyWorldHandler::getWordTaskCanNotSelheroList() const {
    std::vector<int> away;
    if (!worldInfo) return away;
    for (const auto& task : worldInfo->TaskList)
        for (const auto& team : task.TeamList)
            away.insert(away.end(), team.HeroList.begin(), team.HeroList.end());
    return away;
}

bool qyWorldHandler::hasHeroFight() const {
    // Compares only the numbers: with 5 heroes and 5 away none is free. It relies on no hero being
    // listed in two teams. While `worldInfo` is unset none counts as away.
    return std::ssize(g_GameData.HeroList) > std::ssize(getWordTaskCanNotSelheroList());
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyWorldHandler::hasNotify() const {
    return hasNewNodeCanOpen() || hasNotiFyResNode() || hasNotiFyTaskNode() || hasNotiFyWorldBossNode();
}

bool qyWorldHandler::hasNewNodeCanOpen() const {
    // The flag comes first: once it is cleared the hint stays off, even if places could still be
    // opened, and the table isn't searched.
    return needRefreshOpenDlg && std::ranges::any_of(g_WorldNodeTable.records(), [this](const auto& node) {
               return !isNodeOpenById(node.id) && nodeCanOpen(node.needTechLevel, scoutLevel());
           });
}

bool qyWorldHandler::isWaiting(const WorldInfo::HoldNode& node) const {
    // A held point waits once its store is full, not as soon as something can be gathered.
    return static_cast<double>(node.FullTm) <= serverNow();
}

bool qyWorldHandler::hasNotiFyResNode() const {
    // A changed point counts even while `worldInfo` is unset.
    return changeNodeId != 0 ||
           (worldInfo && std::ranges::any_of(worldInfo->HoldNodeList,
                                             [this](const auto& node) { return isWaiting(node); }));
}

bool qyWorldHandler::hasNotiFyResNodeById(int nodeId) const {
    const WorldInfo::HoldNode* held = getHoldNode(nodeId);
    // The test for 0 keeps a `nodeId` of 0 from matching "no change".
    return (changeNodeId != 0 && changeNodeId == nodeId) || (held && isWaiting(*held));
}

bool qyWorldHandler::isWaiting(const WorldInfo::TaskNode& task) const {
    // The task's row is reached through its place; without one there is no team limit to compare,
    // so nothing waits.
    const auto* row = g_WorldTaskTable.getRecord(g_WorldNodeTable.getOrEmpty(task.NodeId).taskId);
    if (!row) return false;
    const auto isBack = [](const auto& team) { return static_cast<double>(team.EndTm) <= serverNow(); };
    // Either a team has come back or another can be sent. With a `maxTeamCnt` of 3, a `DailyCount`
    // of 2 still allows one if a hero is free; 3 doesn't.
    return std::ranges::any_of(task.TeamList, isBack) ||
           (task.DailyCount < row->maxTeamCnt && hasHeroFight());
}

bool qyWorldHandler::hasNotiFyTaskNode() const {
    return worldInfo &&
           std::ranges::any_of(worldInfo->TaskList, [this](const auto& task) { return isWaiting(task); });
}

bool qyWorldHandler::hasNotiFyTaskNodeById(int nodeId) const {
    const WorldInfo::TaskNode* task = getWorldTaskInfoById(nodeId);
    return task && isWaiting(*task);
}

bool qyWorldHandler::hasNotiFyWorldBossNode() const {
    using enum EWorldBossAwardState;
    if (!worldBossSelfInfo || qyFunHelper::isLockNoTip(EFuncType::WorldBoss)) return false;
    const EWorldBossAwardState award = worldBossSelfInfo->AwardState;
    // Ahead of the day and hour, since an award waits outside the hours of the fight too.
    if (award == DeadAndPartInAward || award == OnlyPartInAward) return true;
    const double time = serverTimeOfDay();
    // Both bounds are exclusive: with a start at 12:00, second 43200 is too early and 43201
    // counts. `worldBossInfo` is asked for by itself because `isWorldBossDead` is also false when
    // nothing is known of the boss.
    return isWorldBossDay() && time > m_kWorldBossCfg.startTime.seconds() &&
           time < m_kWorldBossCfg.endTime.seconds() && worldBossSelfInfo->FightCount > 0 && worldBossInfo &&
           !isWorldBossDead();
}

bool qyWorldHandler::isWorldBossDay() {
    // The calendar gets the server's time rounded to a whole number, so the device's own clock
    // setting isn't consulted here.
    return m_kWorldBossCfg.comesOn(serverCalendar().weekdayOf(std::llround(serverNow())));
}
