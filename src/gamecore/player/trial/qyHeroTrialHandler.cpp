#include "gamecore/player/trial/qyHeroTrialHandler.h"

#include "base/data/entryWith.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/trial/Events.h"
#include "platform/Log.h"
#include "protocol/records/TrialInfo.h"
#include "tables/trial/TrialEnums.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

using Trial = TrialInfo::Trial;

std::vector<Trial> trials() { return told(&TrialInfo::TrialList); }
Trial trial(int trialId) {
    const auto all = trials();
    const Trial* known = entryWith(all, &Trial::TrialType, trialId);
    return known ? *known : Trial();
}

}  // namespace

bool qyHeroTrialHandler::ifFirstHeroTrial() const {
    return !isTold<TrialInfo>() || std::ranges::any_of(trials(), [](const Trial& each) {
        return each.LimitCount == 0 && getOpenById(each.TrialType).open;
    });
}

qyHeroTrialHandler::Opening qyHeroTrialHandler::getOpenById(int trialId) {
    const auto* record = g_HeroTrialBaseTable.getRecord(trialId);
    if (!record) return {};
    return {g_Self->kWarPathHandler->isBossLevelPass(ELevelType::Normal, record->openForce),
            record->openForce};
}

int qyHeroTrialHandler::getTrialStars(int trialId, int difficultyId) const {
    const Trial known = trial(trialId);
    const auto* won = entryWith(known.LevelList, &TrialInfo::Level::TrailLevel, difficultyId);
    return won ? won->MaxStar : 0;
}

int qyHeroTrialHandler::getTrialCurrDiff(int trialId) const {
    int passed = 0;
    while (passed < static_cast<int>(ETrialLevel::MaxCount) && getTrialStars(trialId, passed + 1) > 0)
        ++passed;
    return passed;
}

qyHeroTrialHandler::Fights qyHeroTrialHandler::getLeftTrialNumByType(int trialId) const {
    const Trial today = trial(trialId);
    return {today.LimitCount - today.FightCount, today.LimitCount};
}

bool qyHeroTrialHandler::hasChallengeNotify(int trialId) const {
    return getLeftTrialNumByType(trialId).left > 0 && getOpenById(trialId).open;
}

void qyHeroTrialHandler::updateAllTrialInfo(const Value& trialInfo) {
    if (!trialInfo.isTable()) return platform::logWarning("invalid allTrialInfo");
    g_GameData.store(TrialInfo::kToldAs, trialInfo);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_TrialInfo);
}

void qyHeroTrialHandler::updateTrialInfo(const Value& trialInfo) {
    if (!trialInfo.isTable()) return platform::logWarning("invalid trialInfo");
    const auto changed = readAs<Trial>(trialInfo);
    auto all = told<TrialInfo>();
    Trial* known = entryWith(all.TrialList, &Trial::TrialType, changed.TrialType);
    if (!known) return platform::logWarning("no match exist trialInfo");
    *known = changed;
    g_GameData.store(TrialInfo::kToldAs, toValue(all));
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_TrialInfo);
}

void qyHeroTrialHandler::updateDollsInfo(const Value& dollsInfo) {
    if (!dollsInfo.isTable()) return platform::logWarning("invalid DollsInfo");
    DollsInfo = readAs<::DollsInfo>(dollsInfo);
    g_Self->kRedPointHandler->refresh(ERedPointType::Wawaji);
}
