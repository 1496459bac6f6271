#include "gamecore/player/trial/qyHeroTrialHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "platform/Log.h"
#include "tables/trial/TrialEnums.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

const Value& trials() { return g_GameData["TrialInfo"]["TrialList"]; }
const Value& trial(int trialId) { return trials().entryWith("TrialType", trialId); }

}  // namespace

bool qyHeroTrialHandler::ifFirstHeroTrial() const {
    return !g_GameData["TrialInfo"].isTable() ||
           std::ranges::any_of(trials().items(), [](const Value& entry) {
               return entry["LimitCount"].integer() == 0 && getOpenById(entry["TrialType"].integer()).open;
           });
}

qyHeroTrialHandler::Opening qyHeroTrialHandler::getOpenById(int trialId) {
    const auto* record = g_HeroTrialBaseTable.getRecord(trialId);
    if (!record) return {};
    return {g_Self->kWarPathHandler->isBossLevelPass(ELevelType::Normal, record->openForce),
            record->openForce};
}

int qyHeroTrialHandler::getTrialStars(int trialId, int difficultyId) const {
    return trial(trialId)["LevelList"].entryWith("TrailLevel", difficultyId)["MaxStar"].integer();
}

int qyHeroTrialHandler::getTrialCurrDiff(int trialId) const {
    int passed = 0;
    while (passed < static_cast<int>(ETrialLevel::MaxCount) && getTrialStars(trialId, passed + 1) > 0)
        ++passed;
    return passed;
}

qyHeroTrialHandler::Fights qyHeroTrialHandler::getLeftTrialNumByType(int trialId) const {
    const Value& today = trial(trialId);
    const int limit = today["LimitCount"].integer();
    return {limit - today["FightCount"].integer(), limit};
}

bool qyHeroTrialHandler::hasChallengeNotify(int trialId) const {
    return getLeftTrialNumByType(trialId).left > 0 && getOpenById(trialId).open;
}

void qyHeroTrialHandler::updateAllTrialInfo(const Value& trialInfo) {
    if (!trialInfo.isTable()) return platform::logWarning("invalid allTrialInfo");
    g_GameData.store("TrialInfo", trialInfo);
    g_Self->kRedPointHandler->refresh(ERedPointType::HeroTrial);
}

void qyHeroTrialHandler::updateTrialInfo(const Value& trialInfo) {
    if (!trialInfo.isTable()) return platform::logWarning("invalid trialInfo");
    Value list = Value::list();
    for (const Value& other : trials().items()) {
        if (other["TrialType"] != trialInfo["TrialType"]) list.push(other);
    }
    if (list.size() == trials().size()) return platform::logWarning("no match exist trialInfo");
    list.push(trialInfo);
    g_GameData.store("TrialInfo.TrialList", list);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_TrialInfo);
}

void qyHeroTrialHandler::updateDollsInfo(const Value& dollsInfo) {
    if (!dollsInfo.isTable()) return platform::logWarning("invalid DollsInfo");
    DollsInfo = dollsInfo;
    g_Self->kRedPointHandler->refresh(ERedPointType::Wawaji);
}
