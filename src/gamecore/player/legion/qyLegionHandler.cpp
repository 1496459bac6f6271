#include "gamecore/player/legion/qyLegionHandler.h"

#include "base/event/qyGameEventMgr.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/ActivityRecords.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/legion/Events.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamecore/player/told.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

using enum ELegionTechType;

/// The entry with that value, or null.
template <class Entry, class Id>
const Entry* find(const std::vector<Entry>& entries, const Id& id, auto member) {
    const auto found = std::ranges::find(entries, id, member);
    return found == entries.end() ? nullptr : &*found;
}

}  // namespace

// --- all legions -------------------------------------------------------------------------------------------

void qyLegionHandler::updateLegionListInfo(const Value& page) {
    if (!page.isRecord()) return;
    legionListData = readAs<LegionPage>(page);
    std::ranges::stable_sort(legionListData.LegionList, {}, &ListedLegion::Rank);
    curPage = legionListData.Page;
    const int pageSize = std::max(legionListData.PageSize, 1);
    PageCountMax = (legionListData.LegionCount + pageSize - 1) / pageSize;
}

// --- the own one -------------------------------------------------------------------------------------------

LegionInfo qyLegionHandler::info() const { return told<LegionInfo>(); }

const LegionDetail& qyLegionHandler::detail() const {
    static const LegionDetail none;
    return legionDetail ? *legionDetail : none;
}

const std::vector<LegionPeople::Member>& qyLegionHandler::members() const {
    static const std::vector<LegionPeople::Member> none;
    return legionMemberDetail ? legionMemberDetail->MemberList : none;
}

std::string qyLegionHandler::getLegionName() const {
    return isInLegion() ? detail().LegionBaseInfo.LegionName : getStringTable(texts::None);
}

bool qyLegionHandler::isUnlocked(ELegionTechType building) const {
    return legionDetail && getLegionLevel() >= g_LegionTechTable.getUnlocak(building);
}

const LegionPeople::Member* qyLegionHandler::getMemberData(const ToldId& playerId) const {
    return find(members(), playerId, &LegionPeople::Member::id);
}

int qyLegionHandler::getDonateValue(const ToldId& playerId) const {
    const LegionPeople::Member* member = getMemberData(playerId);
    return member ? member->MemberBaseInfo.Donate : 0;
}

void qyLegionHandler::updateLegionApplyData(const ToldId& playerId) {
    std::erase_if(LegionGetApplyAckData, [playerId](const PlayerInfo& applicant) {
        return playerId == 0 || applicant.PlayerId == playerId;
    });
}

void qyLegionHandler::updateLegionHongbaoDetail(const Value& told) {
    if (!legionDetail || !told.isRecord()) return;
    const auto packet = readAs<LegionDetail::RedPacket>(told);
    auto& packets = legionDetail->LegionHongbao;
    const auto held = std::ranges::find(packets, packet.UUID, &LegionDetail::RedPacket::UUID);
    if (held == packets.end()) return;
    packets.erase(held);
    packets.push_back(packet);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionHongbao_Ack);
}

void qyLegionHandler::updateLegionHongbaoLogList(const Value& list) {
    legionHongbaoLogList = readAs<std::vector<LegionPacketShare>>(list);
    g_GameEventMgr->sendEvent(qyGameEvent::Event_LegionHongbaoLogListAck);
}

// --- its bosses --------------------------------------------------------------------------------------------

LegionInfo::BossFights qyLegionHandler::bossFights() const {
    return info().LegionBoss.value_or(LegionInfo::BossFights{});
}

const LegionDetail::Boss* qyLegionHandler::getLegionBossInfoById(int bossId) const {
    return find(detail().BossInfoList, bossId, &LegionDetail::Boss::BossId);
}

const LegionDetail::Boss* qyLegionHandler::getFightingLegionBoss() const {
    return find(detail().BossInfoList, ELegionBossState::Fighting, &LegionDetail::Boss::State);
}

void qyLegionHandler::updateLegionBossInfoById(const Value& told) {
    const auto boss = readAs<LegionDetail::Boss>(told);
    if (!getLegionBossInfoById(boss.BossId)) return;
    *std::ranges::find(legionDetail->BossInfoList, boss.BossId, &LegionDetail::Boss::BossId) = boss;
}

void qyLegionHandler::updateLegionBossInfoAndBase(const Value& answer) {
    updateLegionBossInfo(answer);
    const Value& fights = answer["BaseInfo"];
    if (isTold<LegionInfo>() && fights.isRecord()) g_GameData.store("LegionInfo.LegionBoss", fights);
}

// --- what waits for the player -----------------------------------------------------------------------------

bool qyLegionHandler::hasNotifyTrain() const {
    return isUnlocked(Training) &&
           std::ranges::any_of(detail().Train, [](const LegionDetail::Training& place) {
               return place.State == ELegionTrainState::Train && secondsUntil(place.EndTm) <= 0;
           });
}

bool qyLegionHandler::canTrain() const {
    const auto canPay = [](const LegionSettings::TrainMode& mode) {
        return g_Self->kWealthHandler->hasEnoughMoney(mode.needMoneyType, mode.needMoney);
    };
    return isUnlocked(Training) &&
           std::ranges::count(detail().Train, ELegionTrainState::Free, &LegionDetail::Training::State) > 0 &&
           std::ranges::any_of(m_kLegionBaseCfg.train.trainMode, canPay);
}

bool qyLegionHandler::hasNotifyRolling() const {
    const auto games = detail().Rolling.value_or(LegionDetail::LuckyCat{});
    return isUnlocked(Treasure) && g_LegionTechTable.getRecord(Treasure) &&
           (getTechLimit(Treasure) > games.OpenCount || games.isRunning());
}

bool qyLegionHandler::hasNotifyWelfare() const { return info().Welfare == 0 && isUnlocked(LegionWelfare); }

bool qyLegionHandler::hasNotifyHongbao() const {
    return info().Hongbao.leftToGain() > 0 &&
           std::ranges::any_of(detail().LegionHongbao, &LegionDetail::RedPacket::isOffered);
}

bool qyLegionHandler::hasBossFight() const {
    const auto fights = info().LegionBoss;
    if (fights && fights->left() == 0) return false;
    return isUnlocked(LegionBoss) && getFightingLegionBoss();
}

bool qyLegionHandler::hasBossAwardGet() const {
    return isUnlocked(LegionBoss) && std::ranges::count(detail().BossInfoList, ClaimState::Waiting,
                                                        &LegionDetail::Boss::AwardState) > 0;
}

bool qyLegionHandler::hasNotifyDispute() const {
    return !g_CLOSECheck && !qyFunHelper::isLockNoTip(EFuncType::LegionDispute) && isTold<LegionInfo>() &&
           legionDetail && qyLegionDisputeHandler::secondsAsNewMember() <= 0 &&
           qyLegionDisputeHandler::base().mayAttack(static_cast<std::int64_t>(serverNow()));
}

bool qyLegionHandler::hasNotifyDinner() const {
    const auto& party = detail().LegionDinner;
    return isUnlocked(DinnerGain) && party && party->OpenState == LegionDetail::Party::State::Open &&
           !party->isTaken();
}

bool qyLegionHandler::hasNotifyLegionWar() const {
    return isTold<LegionInfo>() && legionDetail && g_Self->kLegionWarHandler->hasNotifyLegionWar();
}

void qyLegionHandler::onSecond(double passed) {
    const double secondsLeft = info().LeftTm;
    if (secondsLeft > 0) g_GameData.store("LegionInfo.LeftTm", std::max(secondsLeft - passed, 0.0));
    hasNotify = hasNotifyTrain() || hasNotifyRolling() || hasNotifyWelfare() || hasNotifyHongbao() ||
                hasBossFight() || hasBossAwardGet() || hasNotifyDispute() || hasNotifyDinner();
}
