#include "gamecore/player/qyRedPointHandler.h"

#include "gamebase/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/TargetTasks.h"
#include "gamecore/player/qyArtiFactHandler.h"
#include "gamecore/player/qyBagEquipHandler.h"
#include "gamecore/player/qyBagItemHandler.h"
#include "gamecore/player/qyEquipFragHandler.h"
#include "gamecore/player/qyFormation.h"
#include "gamecore/player/qyFunHelper.h"
#include "gamecore/player/qyGodHandler.h"
#include "gamecore/player/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTechHandler.h"
#include "gamecore/player/qyWarPathHandler.h"

namespace {

bool canUseEquip() {
    const auto& bag = *g_Self->kBagEquipHandler;
    return g_Self->kEquipFragHandler->hasFragNotify(EEquipTab::All) || bag.getCanEnchant(EEquipTab::All) ||
           bag.getCanJueXing(EEquipTab::All);
}

/// A fighter or a supporter is missing, and there is a hero for the place.
bool canFillLineUp() {
    const qyFormation& formation = *g_Self->kFormation;
    const int fighters = formation.getWorkingHeroCount();
    return (fighters < g_Self->kHeroHandler->getHeroCount() && fighters < qyFormation::kFighters) ||
           (formation.hasEmptyParter() && !g_Self->kHeroHandler->getNoUseHeros().empty());
}

bool hasHandbookAward() {
    constexpr int kCountries = 4;
    for (int country = 1; country <= kCountries; ++country) {
        if (hasTargetTaskAward(ETargetTaskType::HeroHandBook, country)) return true;
    }
    return false;
}

struct Rule {
    ERedPointType kind;
    bool (*isLit)();
};
const Rule kRules[] = {
    {ERedPointType::Hero, [] { return g_Self->kHeroHandler->getAllHeroNotify(); }},
    {ERedPointType::Bag,
     [] {
         const auto& bag = *g_Self->kBagItemHandler;
         return bag.hasBox() || bag.hasGiftCard() || bag.hasFashion();
     }},
    {ERedPointType::Equip, canUseEquip},
    {ERedPointType::Formation, canFillLineUp},
    {ERedPointType::GameLevel, [] { return g_Self->kWarPathHandler->hasAvailableAward(); }},
    {ERedPointType::HeroTrial, [] { return hasTargetTaskAward(ETargetTaskType::HeroTrial); }},
    {ERedPointType::Preview, hasHandbookAward},
    {ERedPointType::Tech,
     [] {
         return !qyFunHelper::isBuildingLockNoTip(EBuildingType::Tech) &&
                g_Self->kTechHandler->hasTechCanUpgrade();
     }},
    {ERedPointType::GodLevelUp, [] { return g_Self->kGodHandler->isGodCanLevelUp(); }},
    {ERedPointType::GodStarUp, [] { return g_Self->kGodHandler->isGodCanStarUp(); }},
    {ERedPointType::GodSkillUp, [] { return g_Self->kGodHandler->haveGodSkillCanUp(); }},
    {ERedPointType::ArtiFact,
     [] {
         const auto& artifacts = *g_Self->kArtiFactHandler;
         return artifacts.hasArtiFactUpgrade() || artifacts.hasArtiFactStarUp() ||
                artifacts.hasArtiFactSetUp();
     }},
    {ERedPointType::Wawaji,
     [] {
         return g_GameData.Wealth[ECommonAwardType::DollsMoney] > 0 ||
                g_GameData["DollsInfo"]["DollsCount"].integer() > 0;
     }},
};

/// All that the rules depend on.
constexpr qyGameEvent kChanges[] = {
    qyGameEvent::Event_Update_Wealth,        qyGameEvent::Event_Update_BaseInfo,
    qyGameEvent::Event_Update_BagItem,       qyGameEvent::Event_Update_BagEquip,
    qyGameEvent::Event_Update_FragHero,      qyGameEvent::Event_Update_FragEquip,
    qyGameEvent::Event_Update_Hero,          qyGameEvent::Event_Update_Formation,
    qyGameEvent::Event_Update_GodInfo,       qyGameEvent::Event_Update_Tech,
    qyGameEvent::Event_Update_ForceDetail,   qyGameEvent::Event_Update_TrialInfo,
    qyGameEvent::Event_Artifact_Upgrade_Ack, qyGameEvent::Event_Artifact_UpgradeSet_Ack,
    qyGameEvent::Event_Artifact_Cuilian_Ack, qyGameEvent::Event_HeroSoulHall_Ack,
    qyGameEvent::Event_Temple_Upgrade,       qyGameEvent::Event_TargetTask_Award,
};

}  // namespace

qyRedPointHandler::qyRedPointHandler() {
    for (const qyGameEvent event : kChanges) {
        g_GameEventMgr->registerEvent(
            listener_, [this] { refreshAll(); }, event);
    }
}

bool qyRedPointHandler::hasRedPoint(ERedPointType kind) const {
    const auto place = static_cast<std::size_t>(kind);
    if (place >= answers_.size()) return false;
    if (!answers_[place]) {
        const auto rule = std::ranges::find(kRules, kind, &Rule::kind);
        answers_[place] = rule != std::end(kRules) && rule->isLit();
    }
    return *answers_[place];
}

void qyRedPointHandler::refresh(ERedPointType kind) { answers_.at(static_cast<std::size_t>(kind)).reset(); }
void qyRedPointHandler::close(ERedPointType kind) { answers_.at(static_cast<std::size_t>(kind)) = false; }
