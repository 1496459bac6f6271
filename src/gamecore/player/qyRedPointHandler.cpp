/*
 * Works out which marks are lit, by rules that ask the handlers of the player's features.
 * hasRedPoint runs a rule only when the cached answer is empty, so nothing here lights a mark
 * directly: a change empties answers, and the next question finds the new ones. The events in
 * kChanges empty the whole cache, onSecond the kinds in kEverySecond, and refresh a single kind.
 * The rules go through g_Self, which must exist by the time the first mark is asked for.
 */
#include "gamecore/player/qyRedPointHandler.h"

#include "base/event/qyGameEvent.h"
#include "base/event/qyGameEventMgr.h"
#include "gamecore/GameData.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/artifact/Events.h"
#include "gamecore/player/artifact/qyArtiFactHandler.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/god/Events.h"
#include "gamecore/player/god/qyGodHandler.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/mail/Events.h"
#include "gamecore/player/mail/qyMailHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/task/TargetTasks.h"
#include "gamecore/player/task/qyDailyHandler.h"
#include "gamecore/player/task/qyTaskHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamecore/player/tech/Events.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/Events.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/trial/qyHeroTrialBaseTable.h"

namespace {

bool isOpen(EFuncType function) { return !qyFunHelper::isLockNoTip(function); }
bool isOpen(EBuildingType building) { return !qyFunHelper::isBuildingLockNoTip(building); }

// The three gear tabs are tried first; the fragments are asked only when none of them has anything
// to enchant or passes getCanJueXing.
bool canUseEquip() {
    const auto& bag = *g_Self->kBagEquipHandler;
    for (const EEquipBagTab filter : {EEquipBagTab::Weapon, EEquipBagTab::Armor, EEquipBagTab::Magic}) {
        // The cast relies on both enums giving these three tabs the same numbers, so a change to
        // one enum must be made in the other too.
        const auto tab = static_cast<EEquipTab>(filter);
        if (bag.getCanEnchant(tab) || bag.getCanJueXing(tab)) return true;
    }
    return g_Self->kEquipFragHandler->hasFragNotify(EEquipTab::Suipian);
}

/// A fighter or a supporter is missing, and there is a hero for the place.
bool canFillLineUp() {
    const qyFormation& formation = *g_Self->kFormation;
    const int fighters = formation.getWorkingHeroCount();
    // Both limits matter: with 3 heroes owned and 3 working, nobody is left to add, however many
    // places are empty. The supporters are judged apart, by an empty place and a hero without a
    // use.
    return (fighters < g_Self->kHeroHandler->getHeroCount() && fighters < qyFormation::kFighters) ||
           (formation.hasEmptyParter() && !g_Self->kHeroHandler->getNoUseHeros().empty());
}

bool hasHandbookAward() {
    constexpr int kCountries = 4;
    // Countries count from 1, so the last one is included.
    for (int country = 1; country <= kCountries; ++country) {
        if (hasTargetTaskRed(ETargetTaskType::HeroHandBook, country)) return true;
    }
    return false;
}

bool friendsWait() {
    const auto& friends = *g_Self->kFriendHandler;
    // The lock is asked first: while the friends are locked, the mark stays dark whatever waits
    // there.
    return isOpen(EFuncType::Friends) &&
           (friends.hasFriendsApply() || friends.hasFriendPointNotify() || friends.hasFriendsJhNotify());
}

bool trialsWait() {
    const auto canFight = [](const auto& trial) {
        return g_Self->kHeroTrialHandler->hasChallengeNotify(trial.trialId);
    };
    // The building's lock holds back only the fights. A HeroTrial target task lights the mark even
    // while the building is locked.
    return (isOpen(EBuildingType::Trial) && std::ranges::any_of(g_HeroTrialBaseTable.records(), canFight)) ||
           hasTargetTaskRed(ETargetTaskType::HeroTrial);
}

struct Rule {
    ERedPointType kind;
    // A plain function pointer: a rule's lambda can't capture anything and has to reach its data
    // through globals.
    bool (*isLit)();
};
// A kind without an entry here is never lit. The search takes the first match, so a second entry
// for the same kind would have no effect; several reasons for one mark belong in one rule, joined
// by "or".
const Rule kRules[] = {
    {ERedPointType::Hero, [] { return g_Self->kHeroHandler->getAllHeroNotify(); }},
    {ERedPointType::Bag,
     [] {
         const auto& bag = *g_Self->kBagItemHandler;
         return bag.hasBox() || bag.hasGiftCard();
     }},
    {ERedPointType::Equip, canUseEquip},
    {ERedPointType::Formation, canFillLineUp},
    {ERedPointType::GameLevel, [] { return g_Self->kWarPathHandler->hasAvailableAward(); }},
    {ERedPointType::HeroTrial, trialsWait},
    {ERedPointType::Bgz,
     [] { return g_Self->kPataHandler->hasNews() || g_Self->kYuanzhengHandler->hasNews(); }},
    {ERedPointType::Arena,
     [] { return isOpen(EBuildingType::Arena) && g_Self->kArenaHandler->hasArenaCanFight(); }},
    {ERedPointType::World, [] { return g_Self->kWorldHandler->worldhasNotify; }},
    {ERedPointType::Task,
     [] { return g_Self->kTaskHandler->hasFinishTask() || g_Self->kDailyHandler->hasFinishDaily(); }},
    {ERedPointType::Pub, [] { return g_Self->kPubHandler->hasBarGift(); }},
    {ERedPointType::Friend, friendsWait},
    {ERedPointType::Legion, [] { return g_Self->kLegionHandler->hasNotify; }},
    {ERedPointType::Mail, [] { return g_Self->kMailHandler->hasAward(); }},
    {ERedPointType::Chat, [] { return g_Self->kChatHandler->notifyChat && isOpen(EFuncType::Chat); }},
    {ERedPointType::Preview, hasHandbookAward},
    {ERedPointType::Tech,
     [] { return isOpen(EBuildingType::Tech) && g_Self->kTechHandler->hasTechCanUpgrade(); }},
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
         // Either number is enough, so using up one of them leaves the mark lit while the other is
         // above 0.
         return g_GameData.Wealth[ECommonAwardType::DollsMoney] > 0 ||
                g_Self->kHeroTrialHandler->DollsInfo.DollsCount > 0;
     }},
};

// The rules for World, Legion and Chat read plain flags of their handlers. A flag that flips
// without an event in kChanges still reaches its mark after the next onSecond. A new rule that
// depends on time or on such a flag belongs here too.
constexpr ERedPointType kEverySecond[] = {ERedPointType::Pub, ERedPointType::Friend, ERedPointType::Legion,
                                          ERedPointType::World, ERedPointType::Chat};

/// After these, any mark may be another.
constexpr GameEvent kChanges[] = {
    qyGameEvent::Event_Update_Wealth,
    qyGameEvent::Event_Update_BaseInfo,
    qyGameEvent::Event_Update_BagItem,
    qyGameEvent::Event_Update_BagEquip,
    qyGameEvent::Event_Update_FragHero,
    qyGameEvent::Event_Update_FragEquip,
    qyGameEvent::Event_Update_Hero,
    qyGameEvent::Event_Update_Formation,
    qyGameEvent::Event_Update_GodInfo,
    qyGameEvent::Event_Update_Tech,
    qyGameEvent::Event_Update_ForceDetail,
    qyGameEvent::Event_Update_TrialInfo,
    qyGameEvent::Event_Artifact_Upgrade_Ack,
    qyGameEvent::Event_Artifact_UpgradeSet_Ack,
    qyGameEvent::Event_Artifact_Cuilian_Ack,
    qyGameEvent::Event_HeroSoulHall_Ack,
    qyGameEvent::Event_Temple_Upgrade,
    qyGameEvent::Event_TargetTask_Award,
    qyGameEvent::Event_Update_MailList,
    qyGameEvent::Event_Update_Arena,
    qyGameEvent::Event_Task_Ack,
    qyGameEvent::Event_Daily_Ack,
};

}  // namespace

qyRedPointHandler::qyRedPointHandler() {
    for (const GameEvent event : kChanges) {
        // Emptying everything is cheap, because rules run again only for the marks that a screen
        // asks for. No rule may run in this constructor: g_Self is still null while the player's
        // parts are being made.
        g_GameEventMgr->registerEvent(listener_, [this] { refreshAll(); }, event);
    }
}

bool qyRedPointHandler::hasRedPoint(ERedPointType kind) const {
    const auto place = static_cast<std::size_t>(kind);
    // Covers kinds beyond E_MAX, and negative ones too, which become huge when cast to an unsigned
    // type.
    if (place >= answers_.size()) return false;
    // An empty answer means not worked out yet, which differs from a known false. The cache is
    // mutable so that asking can stay const.
    if (!answers_[place]) {
        const auto rule = std::ranges::find(kRules, kind, &Rule::kind);
        // The check for the end comes first, because a kind without a rule has no function to
        // call. Its false is cached like any other answer.
        answers_[place] = rule != std::end(kRules) && rule->isLit();
    }
    return *answers_[place];
}

void qyRedPointHandler::onSecond() {
    // This only forgets the answers; none of the rules runs until hasRedPoint is called.
    for (const ERedPointType kind : kEverySecond) refresh(kind);
}

// Unlike hasRedPoint, at() throws for a kind outside the array.
void qyRedPointHandler::refresh(ERedPointType kind) { answers_.at(static_cast<std::size_t>(kind)).reset(); }
// Stores a known false instead of emptying the answer, so hasRedPoint returns it without running
// the rule. It lasts until the next refresh of the kind or of all; for a kind in kEverySecond,
// that is the next onSecond at the latest.
void qyRedPointHandler::close(ERedPointType kind) { answers_.at(static_cast<std::size_t>(kind)) = false; }
