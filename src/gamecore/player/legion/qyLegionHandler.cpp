#include "gamecore/player/legion/qyLegionHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "base/text/qyLanguage.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

namespace {

using enum ELegionTechType;

const Value& membership() { return g_GameData["LegionInfo"]; }

std::int64_t idOf(const Value& member) { return member["PlayerBaseInfo"]["PlayerId"].whole(); }

const Value& nothing() {
    static const Value none;
    return none;
}

}  // namespace

// --- all legions -------------------------------------------------------------------------------------------

void qyLegionHandler::updateLegionListInfo(const Value& page) {
    if (!page.isRecord()) return;
    legionListData = page;
    std::ranges::stable_sort(legionListData.member("LegionList").changeItems(), {},
                             [](const Value& legion) { return legion["Rank"].number(); });
    curPage = page["Page"].integer();
    const int pageSize = std::max(page["PageSize"].integer(), 1);
    PageCountMax = (page["LegionCount"].integer() + pageSize - 1) / pageSize;
}

// --- the own one -------------------------------------------------------------------------------------------

LegionInfo qyLegionHandler::info() const { return readAs<LegionInfo>(membership()); }

std::string qyLegionHandler::getLegionName() const {
    constexpr int kNoLegion = 10699;
    return isInLegion() ? legionDetail["LegionBaseInfo"]["LegionName"].text() : getStringTable(kNoLegion);
}

bool qyLegionHandler::isUnlocked(ELegionTechType building) const {
    return legionDetail.isRecord() && getLegionLevel() >= g_LegionTechTable.getUnlocak(building);
}

const Value& qyLegionHandler::tech(ELegionTechType tech) const {
    return legionDetail["LegionTechInfo"]["LegionTech"].entryWith("LegionTechId", static_cast<int>(tech));
}

int qyLegionHandler::getTechExp(ELegionTechType id) const { return tech(id)["Exp"].integer(); }
int qyLegionHandler::getTechLevel(ELegionTechType id) const { return tech(id)["Level"].integer(1); }

int qyLegionHandler::getTechLimit(ELegionTechType id) const {
    return g_LegionTechUpgradeTable.getlimitByIdAndLv(g_LegionTechTable.getOrEmpty(id).upgradeId,
                                                      getTechLevel(id));
}

ELegionTechType qyLegionHandler::getRecommendTech() const {
    return ELegionTechType{legionDetail["LegionTechInfo"]["RecommendTech"].integer(1)};
}

ELegionOffice qyLegionHandler::getOfficeById(std::int64_t playerId) const {
    const Value& managers = legionDetail["ManagerInfo"];
    const auto id = static_cast<double>(playerId);
    if (equals(managers["LeaderId"], id)) return ELegionOffice::Leader;
    return managers["Adviser"].contains(id) ? ELegionOffice::Adviser : ELegionOffice::Member;
}

const Value& qyLegionHandler::getMemberData(std::int64_t playerId) const {
    const Value::List& members = legionMemberDetail["MemberList"].items();
    const auto found = std::ranges::find(members, playerId, idOf);
    return found == members.end() ? nothing() : *found;
}

int qyLegionHandler::getDonateValue(std::int64_t playerId) const {
    return getMemberData(playerId)["MemberBaseInfo"]["Donate"].integer();
}

void qyLegionHandler::replacePart(std::string_view name, const Value& told) {
    if (legionDetail.isRecord() && !told.isNothing()) legionDetail.set(name, told);
}

void qyLegionHandler::updateLegionApplyData(std::int64_t playerId) {
    if (playerId == 0) {
        LegionGetApplyAckData = {};
    } else if (LegionGetApplyAckData.isRecord()) {
        Value::List& applicants = LegionGetApplyAckData.member("LegionApply").changeItems();
        const auto refused = std::ranges::find(
            applicants, playerId, [](const Value& applicant) { return applicant["PlayerId"].whole(); });
        if (refused != applicants.end()) applicants.erase(refused);
    }
}

void qyLegionHandler::updateLegionHongbaoDetail(const Value& packet) {
    if (!legionDetail["LegionHongbao"].isList() || !packet.isRecord()) return;
    Value::List& packets = legionDetail.member("LegionHongbao").changeItems();
    const auto held = std::ranges::find(packets, packet["UUID"].text(),
                                        [](const Value& one) { return one["UUID"].text(); });
    if (held == packets.end()) return;
    packets.erase(held);
    packets.push_back(packet);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionHongbao_Ack);
}

void qyLegionHandler::updateLegionHongbaoLogList(const Value& list) {
    legionHongbaoLogList = list;
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionHongbaoLogListAck);
}

// --- its bosses --------------------------------------------------------------------------------------------

LegionInfo::BossFights qyLegionHandler::bossFights() const {
    return info().LegionBoss.value_or(LegionInfo::BossFights{});
}

const Value& qyLegionHandler::getLegionBossInfoById(int bossId) const {
    return legionDetail["BossInfoList"].entryWith("BossId", bossId);
}

const Value& qyLegionHandler::getFightingLegionBoss() const {
    return legionDetail["BossInfoList"].entryWith("State", static_cast<int>(ELegionBossState::Fighting));
}

void qyLegionHandler::updateLegionBossInfoById(const Value& boss) {
    if (getLegionBossInfoById(boss["BossId"].integer()).isNothing()) return;
    for (Value& held : legionDetail.member("BossInfoList").changeItems()) {
        if (!equals(held["BossId"], boss["BossId"].number())) continue;
        held = boss;
        return;
    }
}

void qyLegionHandler::updateLegionBossInfoAndBase(const Value& answer) {
    updateLegionBossInfo(answer);
    const Value& fights = answer["BaseInfo"];
    if (membership().isRecord() && fights.isRecord()) g_GameData.store("LegionInfo.LegionBoss", fights);
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyLegionHandler::hasNotifyTrain() const {
    return isUnlocked(Training) && anyRow(legionDetail["Train"], [](const Value& place) {
               return equals(place["State"], static_cast<int>(ELegionTrainState::Train)) &&
                      place["EndTm"].number() <= serverNow();
           });
}

bool qyLegionHandler::canTrain() const {
    const auto canPay = [](const Value& mode) {
        return g_Self->kWealthHandler->hasEnoughMoney(ECommonAwardType{mode["needMoneyType"].integer()},
                                                      mode["needMoney"].number());
    };
    return isUnlocked(Training) &&
           anyRowWith(legionDetail["Train"], "State", static_cast<int>(ELegionTrainState::Free)) &&
           anyRow(m_kLegionBaseCfg["train"]["trainMode"], canPay);
}

bool qyLegionHandler::hasNotifyRolling() const {
    const Value& games = legionDetail["Rolling"];
    return isUnlocked(Treasure) && g_LegionTechTable.getRecord(Treasure) &&
           (getTechLimit(Treasure) > games["OpenCount"].integer() || equals(games["State"], 1));
}

bool qyLegionHandler::hasNotifyWelfare() const { return info().Welfare == 0 && isUnlocked(LegionWelfare); }

bool qyLegionHandler::hasNotifyHongbao() const {
    return info().Hongbao.leftToGain() > 0 && anyRow(legionDetail["LegionHongbao"], [](const Value& packet) {
               return equals(packet["State"], 0) && packet["LeftCount"].number() > 0;
           });
}

bool qyLegionHandler::hasBossFight() const {
    const auto fights = info().LegionBoss;
    if (fights && fights->left() == 0) return false;
    return isUnlocked(LegionBoss) && !getFightingLegionBoss().isNothing();
}

bool qyLegionHandler::hasBossAwardGet() const {
    return isUnlocked(LegionBoss) && anyRowWith(legionDetail["BossInfoList"], "AwardState", 1);
}

bool qyLegionHandler::hasNotifyDispute() const {
    return !g_CLOSECheck && !qyFunHelper::isLockNoTip(EFuncType::LegionDispute) && membership().isTable() &&
           legionDetail.isTable() && qyLegionDisputeHandler::secondsAsNewMember() <= 0 &&
           qyLegionDisputeHandler::base().mayAttack(static_cast<std::int64_t>(serverNow()));
}

bool qyLegionHandler::hasNotifyDinner() const {
    const Value& party = legionDetail["LegionDinner"];
    return isUnlocked(DinnerGain) && equals(party["OpenState"], 1) && equals(party["SelfState"], 0);
}

bool qyLegionHandler::hasNotifyLegionWar() const {
    return membership().isTable() && legionDetail.isTable() &&
           g_Self->kLegionWarHandler->hasNotifyLegionWar();
}

void qyLegionHandler::onSecond(double passed) {
    const double secondsLeft = info().LeftTm;
    if (secondsLeft > 0) g_GameData.store("LegionInfo.LeftTm", std::max(secondsLeft - passed, 0.0));
    hasNotify = hasNotifyTrain() || hasNotifyRolling() || hasNotifyWelfare() || hasNotifyHongbao() ||
                hasBossFight() || hasBossAwardGet() || hasNotifyDispute() || hasNotifyDinner();
}
