/*
 * Supplies the steps that links are built from: some check that a feature is open, others take the
 * player to its window or ask the server for its data. A check that fails tells the player why, or
 * shows a window that fits instead. Steps made in advance capture only their parameters and read
 * the player's data when they run, so their answers follow the current state.
 */
#include "gamelogic/scene/linkSteps.h"

#include "base/data/entryWith.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "engine/Action.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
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
#include "protocol/crossserver/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/SoulHall.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/legion/qyLegionTechTable.h"

namespace linkSteps {

namespace {

/// Ends the link with the text that the question answers; nothing where it is open.
Step lock(std::function<std::string()> question) {
    // An empty text means open: the step then passes without a bubble.
    const auto pass = [question] {
        const std::string closed = question();
        if (!closed.empty()) g_Bubble.bubbleInfo(closed);
        return closed.empty();
    };
    // The bare question goes along, so the reason can also be had without showing a bubble.
    return {pass, question};
}

/// Tells from which level on.
Step fromLevel(int (*needed)(), int text) {
    // The limit is a function because it is looked up at each check, not when the step is made.
    // With a limit of 30, level 29 gets the text with 30 in it, and level 30 passes.
    return lock([=] { return g_Self->getLevel() < needed() ? formatText(text, needed()) : ""; });
}

bool canRise(const HeroEntry& hero, EHeroDetailTab page) {
    const qyHeroHandler& heroes = *g_Self->kHeroHandler;
    switch (page) {
        case EHeroDetailTab::Detail:
            // A hero's level is capped by the player's: at player level 40, a hero of level 39 can
            // rise and one of level 40 can't.
            return hero.HeroBaseInfo.Level < g_Self->getLevel();
        case EHeroDetailTab::Phase:
            return heroes.getHeroCanJuxingUp(hero);
        case EHeroDetailTab::StarUp:
            return g_Self->kHeroFragHandler->getHeroCanStarUp(hero.id());
        case EHeroDetailTab::Skill:
            return heroes.getHeroCanskillUp(hero);
        // Pages without a rule raise nobody, so whoRises() falls back to the first of the line-up.
        default:
            return false;
    }
}

/// The first of the line-up whom that page can raise, else its first; 0 without any.
int whoRises(EHeroDetailTab page) {
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    const auto found =
        std::ranges::find_if(heroes, [page](const HeroEntry* hero) { return canRise(*hero, page); });
    if (found != heroes.end()) return (*found)->id();
    return heroes.empty() ? 0 : heroes.front()->id();
}

bool canRise(const EquipEntry& piece, EEquipForgeTab page) {
    const qyBagEquipHandler& bag = *g_Self->kBagEquipHandler;
    switch (page) {
        case EEquipForgeTab::Upgrade:
            return g_Self->kHeroHandler->equipCanUpgrade({.Equip = piece});
        case EEquipForgeTab::Compose:
            return bag.getEquipCanJueXing(piece);
        case EEquipForgeTab::Emchant:
            return bag.getEquipCanEnchant(piece);
        case EEquipForgeTab::Cuilian:
            return bag.getEquipCanCuilian(piece);
        default:
            return false;
    }
}

/// The first weapon, else the first armour, else the best piece. Null among none.
const EquipEntry* pieceToShow(const std::vector<const EquipEntry*>& pieces) {
    // The slot is the outer loop, so a weapon at the end of the list still beats an armour at its
    // start.
    for (const EEquipType slot : {EEquipType::Weapon, EEquipType::Armor}) {
        for (const EquipEntry* piece : pieces) {
            if (g_ItemTable.getOrEmpty(piece->TemplateId).isEquip(slot)) return piece;
        }
    }
    // Among equals the earliest wins: qualities 3, 5, 5 give the second piece.
    return pieces.empty() ? nullptr : *std::ranges::max_element(pieces, {}, &EquipEntry::Quality);
}

struct Equipment {
    /// 0 for the bag.
    int wearer = 0;
    // These point into the player's live data, so they hold only while those lists stay unchanged.
    // Gather them anew for each use.
    std::vector<const EquipEntry*> pieces;
};

std::vector<Equipment> wornByLineUp() {
    std::vector<Equipment> all;
    for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) {
        // Heroes without equipment are left out, so each set in the result has at least one piece.
        // equipDetail() relies on this.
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

}  // namespace

Step unlocked(EFuncType function) {
    // Not built with lock(), because isLockAndTip() shows its own tip; the second function only
    // supplies the text.
    return {[function] { return !qyFunHelper::isLockAndTip(function); },
            [function] {
                return qyFunHelper::isLockNoTip(function)
                           ? g_FunctionUnlockTable.getOrEmpty(function).unlockDesc.text
                           : "";
            }};
}

// --- Heroes and their equipment -------------------------------------------------------------------------

Step heroDetail(EHeroDetailTab tab) {
    return [tab] {
        std::vector<int> lineUp;
        for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) lineUp.push_back(hero->id());
        showHeroDetailWnd(whoRises(tab), lineUp, EHeroTabType::Battle, tab);
    };
}

// Picks the first hero below the player's level, else the first of the line-up, and passes 0 when
// there is none.
void addHeroExp() { showHeroDetailAddExpWnd(whoRises(EHeroDetailTab::Detail)); }

Step equipDetail(EEquipForgeTab tab) {
    // Looks for the best piece to open on this page in two rounds: first one that can rise now,
    // then one that merely meets the gate's quality. Worn equipment comes before the bag. If both
    // rounds fail, it opens the compose page instead and says why.
    return [tab] {
        std::vector<Equipment> all = wornByLineUp();
        const bool isWorn = !all.empty();
        // With nothing worn, the bag is opened first, so the player ends up there even if it is
        // empty.
        if (!isWorn) showBagWnd();
        // The bag must be last: the break below ends the round at it and would otherwise skip worn
        // sets.
        all.push_back(equipmentInBag());
        const auto gate = forgeGate(tab);
        for (const bool mustRise : {true, false}) {
            for (const auto& [wearer, pieces] : all) {
                // If nobody wears anything, the bag is the only set and gets both rounds.
                if (isWorn && wearer == 0 && !mustRise) break;  // from the bag only what can rise
                // A copy, since the full set is needed again for the second round and the
                // fallback.
                std::vector<const EquipEntry*> fit = pieces;
                std::erase_if(fit, [&](const EquipEntry* piece) {
                    // Without a gate, quality doesn't matter. With a lowest quality of 4, a piece
                    // of 3 drops out in both rounds, even if it could rise.
                    return (gate && piece->Quality < gate->lowest) || (mustRise && !canRise(*piece, tab));
                });
                if (const EquipEntry* piece = pieceToShow(fit))
                    return void(showEquipDetailWnd(*piece, wearer, tab));
            }
        }
        // None is good enough yet: this is where they get better.
        const EquipEntry* piece = pieceToShow(all.front().pieces);
        // Null only if nothing is worn and the bag is empty, as worn sets are never empty.
        if (!piece) return;
        showEquipDetailWnd(*piece, all.front().wearer, EEquipForgeTab::Compose);
        // The gate is set whenever this is reached: without one, the second round keeps every
        // piece of the first set and would have returned.
        g_Bubble.bubbleInfo(gate->tooLowText);
    };
}

bool firstLitSoulHall() {
    constexpr int kLightOneFirst = 10019;
    // The set sorts the ids, so the lowest lit hall is shown whatever the order of the table.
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
    g_Bubble.bubbleInfo(kLightOneFirst);
    // False tells that no hall was lit and the overview was shown instead.
    return false;
}

void firstGodSkill() {
    const auto& skills = g_GameData.GodInfo.SkillList;
    // Without any skill, nothing opens.
    if (!skills.empty()) showGodSkillUpWnd(skills.front());
}

// --- Challenges -----------------------------------------------------------------------------------------

Step trialIsOpen(int trialId) {
    return lock([trialId] {
        const auto opening = qyHeroTrialHandler::getOpenById(trialId);
        return opening.open ? "" : formatText(texts::OpensAfterChapter, opening.chapter);
    });
}

Step worldResource(int nodeId) {
    return [nodeId] { openWorldInfoRes(nodeId); };
}

void worldTask() {
    constexpr int kNode = 11;
    showWorldTaskWnd(kNode);
}

// Only sends the request; no window is opened here.
void friendBoss() { ask::WS_FriendsBoss_GetInfo_Req(true); }

Step kingRoadIsOpen() {
    constexpr int kOpensAtLevel = 10024;
    return fromLevel([] { return g_Self->kKingRoadHandler->getLevelLimit(); }, kOpensAtLevel);
}

// While the road is closed, its subject window takes its place.
void kingRoad() { g_Self->kKingRoadHandler->isKingRoadOpen() ? showKingRoadWnd() : showKingRoadSubjectWnd(); }

// --- The legion -----------------------------------------------------------------------------------------

bool legion() {
    // Read once, before a window opens, so the answer matches the window shown.
    const bool isMember = g_Self->kLegionHandler->isInLegion();
    isMember ? showLegionSceneWnd() : showLegionNoWnd();
    return isMember;
}

Step legionHas(ELegionTechType building) {
    return lock([building] {
        constexpr int kTooLowForParty = 10022, kTooLowForBoss = 10023;
        const int text = building == ELegionTechType::DinnerOpen   ? kTooLowForParty
                         : building == ELegionTechType::LegionBoss ? kTooLowForBoss
                                                                   : texts::OpensAtLegionLevel;
        const int level = g_LegionTechTable.getOrEmpty(building).unlock;
        const qyLegionHandler& own = *g_Self->kLegionHandler;
        // Players without a legion pass, as the level says nothing about them; legion() sends them
        // to a window of their own. With an unlock level of 3, a legion of level 2 is stopped and
        // one of level 3 passes.
        return own.isInLegion() && own.getLegionLevel() < level ? formatText(text, level) : "";
    });
}

// --- Across servers -------------------------------------------------------------------------------------

bool serversAreJoined() {
    // One second before the opening still counts as closed; 0 or less is open.
    const bool joined = qyCrossServerHandler::secondsUntilOpening() <= 0;
    if (!joined) showCSOpenWnd();
    return joined;
}

Step mayHoldOffice() {
    constexpr int kOpensAtLevel = 10025;
    return fromLevel([] { return g_FunctionUnlockTable.getOrEmpty(EFuncType::CrossServer).requireLevel; },
                     kOpensAtLevel);
}

Step visit(ECSType kind) {
    // Opens nothing; it only records the kind in the settings handler.
    return [kind] { g_Self->kSetHandler->setCSFirstRedType(kind); };
}

// Chooses by how much is known of the contest. Between seasons the hall is shown, during one the
// ladder or nothing yet, and the server is asked wherever newer data may exist.
void crossServerWar() {
    const qyCrossServerHandler& contest = *g_Self->kCrossServerHandler;
    if (!contest.isSeasonOpen()) {
        // Due when no season is known or its start has been reached. Before a known start, the
        // hall is shown without asking the server.
        const bool isDue = !contest.season() || secondsUntil(contest.season()->StartTm) <= 0;
        showCSWarHallWnd();
        if (isDue) ask::WS_CrossServer_GetData_Req();
    } else if (!contest.crossServerSelfDetail) {
        // The player's own detail hasn't arrived, so it is requested before the fight type below
        // is read.
        ask::WS_CrossServer_GetData_Req();
    } else if (contest.detail().SelfBaseInfo.FightType == ECrossServerFightType::LadderRace) {
        ask::WS_CrossServer_GetData_Req();
        // The ladder opens at once on the data at hand, while the request above is under way.
        showCSLadderWnd();
    } else {
        ask::WS_CrossServer_GetSelfDetail_Req();
    }
}

// --- Offers and chat ------------------------------------------------------------------------------------

Step timedHeroIsOn() {
    constexpr int kNotNow = 10017;
    // An empty list of these activities means that none is on.
    return lock([] { return gmActivities("LimitTimeHero").empty() ? getStringTable(kNotNow) : ""; });
}

Step firstPackIsOn() {
    constexpr int kTaken = 10026;
    return lock([] { return g_Self->kGiftHandler->isNovicePackOpen() ? "" : getStringTable(kTaken); });
}

void chatIsSeen() {
    // Clears the chat notice and its red point without opening the chat.
    g_Self->kChatHandler->notifyChat = false;
    g_Self->kRedPointHandler->refresh(ERedPointType::Chat);
}

void chatHorn() {
    constexpr double kSlideInSeconds = 0.2;
    showGmActivityWnd.hide();
    qyBaseWnd* chat = showChat();
    // Null when no scene could open the chat, so there is nothing to run the actions on.
    if (!chat) return;
    // Drops a wait left by an earlier call, so two calls within 0.2 seconds choose the horn once.
    chat->stopActions();
    // The horn is chosen only after the wait, to give the chat time to slide in.
    chat->run(engine::sequence(engine::wait(kSlideInSeconds), engine::call([] { chooseChatHorn(); })));
}

}  // namespace linkSteps
