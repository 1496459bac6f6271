#include "gamelogic/scene/linkSteps.h"

#include "base/data/entryWith.h"
#include "engine/Action.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/ForgeGate.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/records/SoulHall.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/legion/qyLegionTechTable.h"

namespace linkSteps {

namespace {

template <class... Values>
bool refuse(int text, const Values&... values) {
    g_Bubble.bubbleInfo(text, values...);
    return false;
}

/// The first hero of the line-up, 0 for none.
int leader() {
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    return heroes.empty() ? 0 : heroes.front()->id();
}

/// The first weapon, else the first armour, else the best piece. Null among none.
const EquipEntry* pieceToShow(const std::vector<const EquipEntry*>& pieces) {
    for (const EEquipType slot : {EEquipType::Weapon, EEquipType::Armor}) {
        for (const EquipEntry* piece : pieces) {
            if (g_ItemTable.getOrEmpty(piece->TemplateId).isEquip(slot)) return piece;
        }
    }
    return pieces.empty() ? nullptr : *std::ranges::max_element(pieces, {}, &EquipEntry::Quality);
}

struct Equipment {
    /// 0 for the bag.
    int wearer = 0;
    std::vector<const EquipEntry*> pieces;
};

std::vector<Equipment> wornByLineUp() {
    std::vector<Equipment> all;
    for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) {
        if (hero->EquipList.empty()) continue;
        all.push_back({hero->id()});
        for (const HeroEntry::Worn& worn : hero->EquipList) all.back().pieces.push_back(&worn.Equip);
    }
    return all;
}

Equipment equipmentInBag() {
    Equipment bag;
    for (const EquipEntry& piece : g_GameData.BagEquipList) bag.pieces.push_back(&piece);
    return bag;
}

/// Whether the legion has reached the level at which it can be built.
bool canHave(ELegionTechType building, int refusal) {
    const int level = g_LegionTechTable.getOrEmpty(building).unlock;
    return g_Self->kLegionHandler->getLegionLevel() >= level || refuse(refusal, level);
}

}  // namespace

Step unlocked(EFuncType function) {
    return [function] { return !qyFunHelper::isLockAndTip(function); };
}

// --- Heroes and their equipment -------------------------------------------------------------------------

Step heroDetail(EHeroDetailTab tab) {
    return [tab] {
        std::vector<int> lineUp;
        for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) lineUp.push_back(hero->id());
        showHeroDetailWnd(leader(), lineUp, EHeroTabType::Battle, tab);
    };
}

void addHeroExp() { showHeroDetailAddExpWnd(leader()); }

Step equipDetail(EEquipForgeTab tab) {
    return [tab] {
        std::vector<Equipment> all = wornByLineUp();
        if (all.empty()) {
            showBagWnd();
            all.push_back(equipmentInBag());
        }
        const auto gate = forgeGate(tab);
        for (const auto& [wearer, pieces] : all) {
            std::vector<const EquipEntry*> fit = pieces;
            if (gate)
                std::erase_if(fit, [&](const EquipEntry* piece) { return piece->Quality < gate->lowest; });
            if (const EquipEntry* piece = pieceToShow(fit))
                return void(showEquipDetailWnd(*piece, wearer, tab));
        }
        // None is good enough yet: this is where they get better.
        const EquipEntry* piece = pieceToShow(all.front().pieces);
        if (!piece) return;
        showEquipDetailWnd(*piece, all.front().wearer, EEquipForgeTab::Compose);
        g_Bubble.bubbleInfo(gate->tooLowText);
    };
}

bool firstLitSoulHall() {
    constexpr int kLightOneFirst = 10019;
    std::set<int> halls;
    for (const auto& hall : g_HeroSoulHallTable.records()) halls.insert(hall.id);
    const auto lit = told(&SoulHalls::HeroSoulHallList);
    for (const int hall : halls) {
        if (entryWith(lit, &SoulHall::HallId, hall)) {
            showHeroSoulView(hall);
            return true;
        }
    }
    showHeroSoulHall();
    return refuse(kLightOneFirst);
}

void firstGodSkill() {
    const auto& skills = g_GameData.GodInfo.SkillList;
    if (!skills.empty()) showGodSkillUpWnd(skills.front());
}

// --- Challenges -----------------------------------------------------------------------------------------

Step trial(int trialId) {
    return [trialId] {
        constexpr int kOpensAfterChapter = 10018;
        const auto opening = qyHeroTrialHandler::getOpenById(trialId);
        if (!opening.open) return refuse(kOpensAfterChapter, opening.chapter);
        showHeroTrialWnd(trialId);
        return true;
    };
}

Step worldResource(int nodeId) {
    return [nodeId] { openWorldInfoRes(nodeId); };
}

void worldTask() {
    constexpr int kNode = 11;
    showWorldTaskWnd(kNode);
}

void friendBoss() { g_WsMsgHandler->WS_FriendsBoss_GetInfo_Req(true); }

bool kingRoad() {
    constexpr int kOpensAtLevel = 10024;
    const int level = g_Self->kKingRoadHandler->getLevelLimit();
    if (g_Self->getLevel() < level) return refuse(kOpensAtLevel, level);
    g_Self->kKingRoadHandler->isKingRoadOpen() ? showKingRoadWnd() : showKingRoadSubjectWnd();
    return true;
}

// --- The legion -----------------------------------------------------------------------------------------

bool legion() {
    const bool isMember = g_Self->kLegionHandler->isInLegion();
    isMember ? showLegionSceneWnd() : showLegionNoWnd();
    return isMember;
}

constexpr int kLegionTooLow = 10021, kLegionTooLowForParty = 10022, kLegionTooLowForBoss = 10023;
bool hasLuckyCat() { return canHave(ELegionTechType::Treasure, kLegionTooLow); }
bool hasParty() { return canHave(ELegionTechType::DinnerOpen, kLegionTooLowForParty); }
bool hasBoss() { return canHave(ELegionTechType::LegionBoss, kLegionTooLowForBoss); }
bool takesDonations() { return canHave(ELegionTechType::LegionDonate, kLegionTooLow); }

// --- Across servers -------------------------------------------------------------------------------------

bool serversAreJoined() {
    const bool joined = qyCrossServerHandler::secondsUntilOpening() <= 0;
    if (!joined) showCSOpenWnd();
    return joined;
}

bool mayHoldOffice() {
    constexpr int kOpensAtLevel = 10025;
    const int level = g_FunctionUnlockTable.getOrEmpty(EFuncType::CrossServer).requireLevel;
    return g_Self->getLevel() >= level || refuse(kOpensAtLevel, level);
}

Step visit(ECSType kind) {
    return [kind] { g_Self->kSetHandler->setCSFirstRedType(kind); };
}

void crossServerWar() {
    const qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
    if (!contest.isSeasonOpen()) {
        const bool isDue = !contest.season() || secondsUntil(contest.season()->StartTm) <= 0;
        showCSWarHallWnd();
        if (isDue) g_WsMsgHandler->WS_CrossServer_GetData_Req();
    } else if (!contest.crossServerSelfDetail) {
        g_WsMsgHandler->WS_CrossServer_GetData_Req();
    } else if (contest.detail().SelfBaseInfo.FightType == ECrossServerFightType::LadderRace) {
        g_WsMsgHandler->WS_CrossServer_GetData_Req();
        showCSLadderWnd();
    } else {
        g_WsMsgHandler->WS_CrossServer_GetSelfDetail_Req();
    }
}

// --- Offers and chat ------------------------------------------------------------------------------------

bool timedHeroIsOn() {
    constexpr int kNotNow = 10017;
    return !gmActivities("LimitTimeHero").empty() || refuse(kNotNow);
}

bool firstPackIsOn() {
    constexpr int kTaken = 10026;
    return g_Self->kGiftHandler->isNovicePackOpen() || refuse(kTaken);
}

void chatIsSeen() {
    g_Self->kChatHandler->notifyChat = false;
    g_Self->kRedPointHandler->refresh(ERedPointType::Chat);
}

void chatHorn() {
    constexpr double kSlideInSeconds = 0.2;
    showGmActivityWnd.hide();
    qyBaseWnd* chat = showChat();
    if (!chat) return;
    chat->stopActions();
    chat->run(engine::sequence(engine::wait(kSlideInSeconds), engine::call([] { chooseChatHorn(); })));
}

}  // namespace linkSteps
