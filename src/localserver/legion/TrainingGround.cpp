#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/SetBack.h"
#include "localserver/hero/Heroes.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/legion/qyLegionTechUpgradeTable.h"

// Heroes train in the legion for some hours, and come back with skill points.
namespace {

struct Training {
    /// The place, from 1.
    int Index = 0;
    int TemplateId = 0;
    std::int64_t EndTm = 0;
    int TrainMode = 0;
};
BOOST_DESCRIBE_STRUCT(Training, (), (Index, TemplateId, EndTm, TrainMode))

const Note<std::vector<Training>> kTrainings{"LegionTraining"};

/// Those that a legion of the highest level has.
int allPlaces() {
    const int upgrades = g_LegionTechTable.getOrEmpty(ELegionTechType::Training).upgradeId;
    int places = 0;
    for (const qyLegionTechUpgradeRecord& level : g_LegionTechUpgradeTable.records()) {
        if (level.id == upgrades) places = std::max(places, level.limit);
    }
    return places;
}

int openPlaces(const Role& role) { return kLegion.of(role).limitOf(ELegionTechType::Training); }

LegionDetail::Training placeOf(const Role& role, int index) {
    using enum ELegionTrainState;
    const auto& trainings = kTrainings.of(role);
    const auto training = std::ranges::find(trainings, index, &Training::Index);
    if (training != trainings.end())
        return {index, training->TemplateId, training->EndTm, training->TrainMode, Train};
    return {.Index = index, .State = index <= openPlaces(role) ? Free : Lock};
}

std::vector<LegionDetail::Training> places(const Role& role) {
    std::vector<LegionDetail::Training> list;
    for (int index = 1; index <= allPlaces(); ++index) list.push_back(placeOf(role, index));
    return list;
}

/// 0 when all are taken.
int freePlace(const Role& role) {
    for (int index = 1; index <= openPlaces(role); ++index) {
        if (!std::ranges::count(kTrainings.of(role), index, &Training::Index)) return index;
    }
    return 0;
}

std::optional<EErrorCode> beginTraining(Role& role, int heroId, const LegionSettings::TrainMode& mode) {
    if (!ownedHero(role, heroId)) return EErrorCode::NotOwned;
    if (std::ranges::count(kTrainings.of(role), heroId, &Training::TemplateId))
        return EErrorCode::HeroInTraining;
    const int place = freePlace(role);
    if (place == 0) return EErrorCode::NoTrainingPlaceFree;
    kTrainings.of(role).push_back({place, heroId, serverTime() + mode.needHour * kHour, mode.modeType});
    return {};
}

LegionSettings::TrainMode modeOf(const Training& training) {
    return m_kLegionBaseCfg.train.mode(training.TrainMode);
}

const OnSetBack trained{[](Role& role) {
    for (Training& training : kTrainings.of(role))
        endPause(training.EndTm, modeOf(training).needHour * kHour);
}};

void end(Role& role, const Training& training) {
    if (HeroEntry* hero = ownedHero(role, training.TemplateId))
        hero->HeroSubInfo.SkillPoint += modeOf(training).point;
}

Reply start(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Training)) return *refusal;
    const auto mode = m_kLegionBaseCfg.train.mode(request.body["TrainMode"].integer());
    const Value::List& heroes = request.body["TemplateList"].items();
    if (mode.modeType == 0 || heroes.empty()) return EErrorCode::IllegalRequest;
    for (const Value& hero : heroes) {
        if (const auto refusal = beginTraining(role, hero.integer(), mode)) return *refusal;
    }
    if (const auto lack = payCosts(role, {mode.price(static_cast<int>(heroes.size()))})) return *lack;
    return Value::record({{"Train", toValue(places(role))}});
}

Reply complete(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::Training)) return *refusal;
    auto& trainings = kTrainings.of(role);
    const auto training = std::ranges::find(trainings, request.body["Index"].integer(), &Training::Index);
    if (training == trainings.end()) return EErrorCode::IllegalRequest;
    if (training->EndTm > serverTime()) return EErrorCode::CoolingDown;
    end(role, *training);
    trainings.erase(training);
    return Value::record({{"Train", toValue(places(role))}});
}

/// Who hasn't trained long enough gets the price back.
const OnLegionLeft goneHome{"training", [](Role& role, std::vector<Award>& left) {
                                for (const Training& training : std::exchange(kTrainings.of(role), {})) {
                                    if (training.EndTm <= serverTime())
                                        end(role, training);
                                    else
                                        left.push_back(modeOf(training).price());
                                }
                            }};
const OnLegionDetail ground{[](const Role& role, LegionDetail& detail) { detail.Train = places(role); }};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_TrainStart_Req, start},
                                                   {MSG_ID::WS_LegionGame_TrainComplete_Req, complete}};

}  // namespace
