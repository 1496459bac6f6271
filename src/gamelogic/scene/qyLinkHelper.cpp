#include "gamelogic/scene/qyLinkHelper.h"

#include "engine/Action.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/expedition/qyYuanzhengHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "gamecore/player/trial/qyHeroTrialHandler.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/kingroad/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/tech/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/world/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/qyDataConfig.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/legion/qyLegionTechTable.h"
#include "tables/shop/ShopEnums.h"
#include "tables/tavern/TavernEnums.h"
#include "tables/tech/TechEnums.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

/// A link is its steps. One that answers false has told the player why, and ends the link.
class Step {
public:
    template <std::invocable Action>
    Step(Action action)
        : take_([action] {
              if constexpr (std::same_as<std::invoke_result_t<Action>, bool>) return action();
              action();
              return true;
          }) {}

    bool operator()() const { return take_(); }

private:
    std::function<bool()> take_;
};

template <class Entry, class... Args>
Step show(const Entry& opener, Args... args) {
    return [&opener, args...] { opener(args...); };
}

Step unlocked(EFuncType function) {
    return [function] { return !qyFunHelper::isLockAndTip(function); };
}

template <class... Values>
bool refuse(int text, const Values&... values) {
    g_Bubble.bubbleInfo(text, values...);
    return false;
}

// --- Heroes and their equipment -------------------------------------------------------------------------

/// The first hero of the line-up, 0 for none.
int leader() {
    const auto heroes = g_Self->kHeroHandler->getWorkHeros();
    return heroes.empty() ? 0 : heroes.front()->id();
}

Step heroDetail(EHeroDetailTab tab = {}) {
    return [tab] {
        std::vector<int> lineUp;
        for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) lineUp.push_back(hero->id());
        showHeroDetailWnd(leader(), lineUp, EHeroTabType::Battle, tab);
    };
}

void addHeroExp() { showHeroDetailAddExpWnd(leader()); }

/// The first weapon, else the first armour, else the best piece. Null among none.
const EquipEntry* pieceToShow(const std::vector<const EquipEntry*>& pieces) {
    for (const EEquipType slot : {EEquipType::Weapon, EEquipType::Armor}) {
        for (const EquipEntry* piece : pieces) {
            if (g_ItemTable.getOrEmpty(piece->TemplateId).isEquip(slot)) return piece;
        }
    }
    return pieces.empty() ? nullptr : *std::ranges::max_element(pieces, {}, &EquipEntry::Quality);
}

Step equipDetail(EEquipForgeTab tab = {}) {
    return [tab] {
        std::vector<const EquipEntry*> pieces;
        int wearer = 0;
        for (const HeroEntry* hero : g_Self->kHeroHandler->getWorkHeros()) {
            if (hero->EquipList.empty()) continue;
            for (const HeroEntry::Worn& worn : hero->EquipList) pieces.push_back(&worn.Equip);
            wearer = hero->id();
            break;
        }
        if (!wearer) {
            showBagWnd();
            for (const EquipEntry& piece : g_GameData.BagEquipList) pieces.push_back(&piece);
        }
        if (const EquipEntry* piece = pieceToShow(pieces)) showEquipDetailWnd(*piece, wearer, tab);
    };
}

bool firstLitSoulHall() {
    constexpr int kLightOneFirst = 10019;
    std::set<int> halls;
    for (const auto& hall : g_HeroSoulHallTable.records()) halls.insert(hall.id);
    for (const int hall : halls) {
        if (g_GameData["HeroSoulHallInfo"]["HeroSoulHallList"].entryWith("HallId", hall).isRecord()) {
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

void trials() { g_Self->kHeroTrialHandler->openHeroTrial(); }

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
    return [nodeId] { g_Self->kWorldHandler->openWorldInfoRes(nodeId); };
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

constexpr int kLegionTooLow = 10021;
constexpr int kLegionTooLowForParty = 10022;
constexpr int kLegionTooLowForBoss = 10023;

Step built(ELegionTechType building, int refusal) {
    return [=] {
        const int level = g_LegionTechTable.getOrEmpty(building).unlock;
        return g_Self->kLegionHandler->getLegionLevel() >= level || refuse(refusal, level);
    };
}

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
    const Value& season = g_GameData["CrossServerBaseInfo"]["BaseStateInfo"];
    const Value& self = g_Self->kCrossServerHandler->crossServerSelfDetail;
    if (season["State"].integer() == static_cast<int>(ECrossServerState::Unopen)) {
        const bool isDue = season["StartTm"].number() <= g_Self->kTimeHandler->getServerTime();
        showCSWarHallWnd();
        if (isDue) g_WsMsgHandler->WS_CrossServer_GetData_Req();
    } else if (self.isNothing()) {
        g_WsMsgHandler->WS_CrossServer_GetData_Req();
    } else if (self["SelfBaseInfo"]["FightType"] == Value(ECrossServerFightType::LadderRace)) {
        g_WsMsgHandler->WS_CrossServer_GetData_Req();
        showCSLadderWnd();
    } else {
        g_WsMsgHandler->WS_CrossServer_GetSelfDetail_Req();
    }
}

// --- Offers and chat ------------------------------------------------------------------------------------

bool timedHeroIsOn() {
    constexpr int kNotNow = 10017;
    return !g_GameData["ActivityGm"]["LimitTimeHero"].empty() || refuse(kNotNow);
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

// --- Where the keys lead --------------------------------------------------------------------------------

using Links = std::unordered_map<std::string_view, std::vector<Step>>;

Links makeLinks() {
    using enum EFuncType;
    const Step bag = show(showBagWnd);
    const Step heroes = show(showHeroListWnd);
    const Step world = show(showWorld);
    const Step gods = show(showGodWnd);
    const Step firstChapter = show(showWarForce, ELevelType::Normal, 1, EForceEnterWay::Normal);
    const auto activity = [](EActivityType page) { return show(showActivityWnd, page); };
    const auto exchange = [](EExchangeType kind) { return show(showGoldenTouch, kind); };
    return {
        {"normalLevel", {show(showWarPath, ELevelType::Normal)}},
        {"eliteLevel", {unlocked(EliteLevel), show(showWarPath, ELevelType::Elite)}},
        {"nightmareLevel", {unlocked(NightmareLevel), show(showWarPath, ELevelType::Nightmare)}},
        {"normalSweep", {firstChapter, show(showLevelDialog, ELevelType::Normal, 1, 10003)}},
        {"forceTreasure", {firstChapter, show(showTreasureWnd, 1, ELevelType::Normal)}},
        {"formation", {show(showFormationWnd)}},
        {"daily", {unlocked(DailyTask), show(showTaskWnd, ETaskType::Daily)}},
        {"success", {unlocked(MainTask), show(showTaskWnd, ETaskType::Success)}},

        {"hero", {heroes}},
        {"xilian", {heroes}},
        {"fate", {heroes}},
        {"suicong", {heroes}},
        {"hero_levelup", {heroDetail(), addHeroExp}},
        {"hero_phase", {heroDetail(EHeroDetailTab::Phase)}},
        {"hero_skill", {heroDetail(EHeroDetailTab::Skill)}},
        {"hero_star", {heroDetail(EHeroDetailTab::StarUp)}},
        {"hero_fate", {unlocked(Fate), heroDetail(EHeroDetailTab::Fate)}},
        {"yaollingge", {unlocked(HeroSoul), show(showHeroSoulHall)}},
        {"herosoul_levelup", {unlocked(HeroSoul), firstLitSoulHall}},
        {"pub", {show(showBarWnd)}},
        {"timehero", {timedHeroIsOn, show(showBarWnd, EBarTab::Time)}},

        {"equip", {bag}},
        {"fuling", {bag}},
        {"cuilian", {bag}},
        {"upstars", {bag}},
        {"zhuangbeijinjie", {bag}},
        {"equip_upgrade", {equipDetail(EEquipForgeTab::Upgrade)}},
        {"equip_starup", {equipDetail(EEquipForgeTab::StarUp)}},
        {"equip_compose", {equipDetail(EEquipForgeTab::Compose)}},
        {"equip_cuilian", {equipDetail(EEquipForgeTab::Cuilian)}},
        {"equip_emchant", {equipDetail(EEquipForgeTab::Emchant)}},
        {"equip_fate", {equipDetail()}},
        {"equipDecompose", {unlocked(Smelt), show(showDecomposeList, EDecomposeTab::Equip)}},
        {"bagualu", {unlocked(Smelt), show(showDecomposeList, EDecomposeTab::Equip)}},
        {"heroDecompose", {unlocked(Smelt), show(showDecomposeList)}},
        {"huilu", {show(showDecomposeList, EDecomposeTab::Reset)}},

        {"tech", {unlocked(Tech), show(showTechWnd)}},
        {"tech_formation", {unlocked(Tech), show(showTechWnd, ETechTab::Formation)}},
        {"tech_parter", {unlocked(Tech), show(showTechWnd, ETechTab::Parter)}},
        {"magic", {unlocked(God), gods}},
        {"god_levelup", {unlocked(God), gods, show(showGodLevelUpWnd)}},
        {"god_starup", {unlocked(God), gods, show(showGodStarUpWnd)}},
        {"god_skill", {unlocked(God), gods, firstGodSkill}},

        {"arena", {unlocked(Arena), show(showArenaWnd)}},
        {"trial", {unlocked(Trial), trials}},
        {"trial_1", {unlocked(Trial), trials, trial(1)}},
        {"trial_2", {unlocked(Trial), trials, trial(2)}},
        {"trial_3", {unlocked(Trial), trials, trial(3)}},
        {"trial_4", {unlocked(Trial), trials, trial(4)}},
        {"trial_5", {unlocked(Trial), trials, trial(5)}},
        {"bgz", {[] { g_Self->kYuanzhengHandler->openYuanzheng(); }}},
        {"pata", {[] { g_Self->kPataHandler->openPata(); }}},
        {"kingroad", {kingRoad}},
        {"world", {unlocked(World), world}},
        {"world_resgold", {unlocked(World), world, worldResource(22)}},
        {"world_resgod", {unlocked(World), world, worldResource(21)}},
        {"world_resexp", {unlocked(World), world, worldResource(20)}},
        {"world_task", {unlocked(World), world, worldTask}},
        {"world_boss", {unlocked(World), world, show(showWorldBoss)}},
        {"world_shop", {unlocked(World), world, show(showShopWorldWnd)}},

        {"friend", {unlocked(Friends), [] { g_Self->kFriendHandler->openFriend(); }}},
        {"friend_boss", {unlocked(FriendsBoss), friendBoss}},
        {"friendboss", {unlocked(FriendsBoss), friendBoss}},
        {"chat", {show(showChat)}},
        {"chatgift", {chatIsSeen, unlocked(Chat), chatHorn}},
        {"legion", {unlocked(Legion), legion}},
        {"legion_luckcat",
         {unlocked(Legion), legion, built(ELegionTechType::Treasure, kLegionTooLow),
          show(showLegionLuckyCat)}},
        {"legion_party",
         {unlocked(Legion), legion, built(ELegionTechType::DinnerOpen, kLegionTooLowForParty),
          [] { g_WsMsgHandler->WS_LegionGame_GetDinner_Req(true); }}},
        {"legion_boss",
         {unlocked(Legion), legion, built(ELegionTechType::LegionBoss, kLegionTooLowForBoss),
          show(showLegionBoss)}},
        {"legion_donate",
         {unlocked(Legion), legion, built(ELegionTechType::LegionDonate, kLegionTooLow),
          show(showLegionDonateWnd)}},
        {"minecross", {unlocked(MineWar), visit(ECSType::Minecross), show(showMineCrossScene)}},
        {"office", {serversAreJoined, mayHoldOffice, show(showOfficeWnd)}},
        {"kuafuzhan", {serversAreJoined, unlocked(CrossServer), visit(ECSType::Crossserver), crossServerWar}},

        {"shop", {unlocked(Shop), show(showShopWnd)}},
        {"mysteryshop", {unlocked(Shop), show(showShopWnd, EShopTab::Mystery)}},
        {"arenashop", {unlocked(Shop), show(showShopWnd, EShopTab::Arena)}},
        {"exchangeGold", {exchange(EExchangeType::Gold)}},
        {"exchangeFood", {exchange(EExchangeType::Food)}},
        {"exchangeTili", {exchange(EExchangeType::Tili)}},
        {"exchangeGemOpenHole", {exchange(EExchangeType::GemOpenHole)}},
        {"exchangeSkillBook", {exchange(EExchangeType::SkillBook)}},
        {"vip", {show(showVipBuyWnd)}},
        {"vip_first", {firstPackIsOn, show(showGiftWnd)}},
        {"vipTequan", {show(showVipGift)}},

        {"activity", {show(showActivityWnd)}},
        {"desire", {activity(EActivityType::Desire)}},
        {"luckcat", {activity(EActivityType::LuckCat)}},
        {"tili", {activity(EActivityType::Tili)}},
        {"sign", {activity(EActivityType::Sign)}},
        {"gmactivity", {show(showGmActivityWnd)}},
        {"robber", {show(showRobberWnd)}},
        {"wawaji", {[] { g_WsMsgHandler->WS_Dolls_GetInfo_Req(); }}},

        // Tables may name them; they lead nowhere.
        {"farm", {}},
        {"csworship", {}},
        {"WarPath", {}},  // but for the task window, which goes there by itself
    };
}

const Links& links() {
    static const Links all = makeLinks();
    return all;
}

}  // namespace

bool qyLinkHelper::isLink(std::string_view key) { return links().contains(key); }

void qyLinkHelper::execLink(std::string_view key) {
    const auto link = links().find(key);
    if (link == links().end() || !g_MainScene || !g_Self) return;
    for (const Step& step : link->second) {
        if (!step()) return;
    }
}
