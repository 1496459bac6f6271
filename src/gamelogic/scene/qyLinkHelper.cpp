/*
 * Leads the player to a place in the game by a short key. A table maps each key to a list of
 * steps; execLink takes them in order and stops at the first that answers false, while lockOf asks
 * the same steps what bars the way without taking any. Since both read one list, a lock placed
 * there serves both the walk and the hint. If no step names a lock, lockOf falls back on the
 * function table. The table is built on first use and stays unchanged afterwards.
 */
#include "gamelogic/scene/qyLinkHelper.h"

#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/Openers.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/artifact/Openers.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/campaign/Openers.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/expedition/Openers.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/gift/Openers.h"
#include "gamelogic/god/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/linkSteps.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/shop/Openers.h"
#include "gamelogic/task/Openers.h"
#include "gamelogic/tavern/Openers.h"
#include "gamelogic/tech/Openers.h"
#include "gamelogic/tower/Openers.h"
#include "gamelogic/trial/Openers.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/welfare/Openers.h"
#include "gamelogic/world/Openers.h"
#include "protocol/activity/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/campaign/CampaignEnums.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/shop/ShopEnums.h"
#include "tables/task/TaskEnums.h"
#include "tables/tavern/TavernEnums.h"
#include "tables/tech/TechEnums.h"
#include "tables/welfare/WelfareEnums.h"

namespace {

using namespace linkSteps;

using Links = std::unordered_map<std::string_view, std::vector<Step>>;

// The order within a list is the order on screen: a window must come before what opens upon it.
// For god_levelup, unlocked(God) may end the link, gods opens showGodWnd, and showGodLevelUpWnd
// follows. A check may also stand in the middle: trial_3 runs openHeroTrial before trialIsOpen(3),
// so a player stopped there has already passed that step. The keys are views, so they have to be
// literals or other text that outlives the table. A key entered twice would keep just one of its
// lists, without any warning.
Links makeLinks() {
    using enum EFuncType;
    // Steps used by several links are made once and copied into each list. What show makes holds a
    // reference to the opener and copies of the arguments, so an opener must live as long as the
    // table, and arguments are fixed when the table is built. Such a step can't end a link,
    // because it drops whatever the opener returns. Only a step whose action returns bool, or one
    // built with a lock, can do that.
    const Step bag = show(showBagWnd);
    const Step heroes = show(showHeroListWnd);
    const Step world = show(showWorld);
    const Step gods = show(showGodWnd);
    // normalSweep and forceTreasure both start here and then pass ELevelType::Normal and 1 again
    // to what they open on top. The values have to be changed together, or the upper window would
    // belong to another place than the one beneath.
    const Step firstChapter = show(showWarForce, ELevelType::Normal, 1, EForceEnterWay::Normal);
    // Each call makes a separate step that holds its own page, so links to different pages share
    // nothing but the opener.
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
        {"timehero", {timedHeroIsOn(), show(showBarWnd, EBarTab::Time)}},

        {"equip", {equipDetail(EEquipForgeTab::Upgrade)}},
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
        {"artifact", {unlocked(Artifact), show(showArtifactWnd)}},

        {"arena", {unlocked(Arena), show(showArenaWnd)}},
        {"rank", {unlocked(Rank), [] { ask::WS_Rank_Arena_Req(); }}},
        {"trial", {unlocked(Trial), openHeroTrial}},
        {"trial_1", {unlocked(Trial), openHeroTrial, trialIsOpen(1), show(showHeroTrialWnd, 1)}},
        {"trial_2", {unlocked(Trial), openHeroTrial, trialIsOpen(2), show(showHeroTrialWnd, 2)}},
        {"trial_3", {unlocked(Trial), openHeroTrial, trialIsOpen(3), show(showHeroTrialWnd, 3)}},
        {"trial_4", {unlocked(Trial), openHeroTrial, trialIsOpen(4), show(showHeroTrialWnd, 4)}},
        {"trial_5", {unlocked(Trial), openHeroTrial, trialIsOpen(5), show(showHeroTrialWnd, 5)}},
        {"bgz", {openYuanzheng}},
        {"pata", {openPata}},
        {"kingroad", {kingRoadIsOpen(), kingRoad}},
        {"world", {unlocked(World), world}},
        {"world_resgold", {unlocked(World), world, worldResource(22)}},
        {"world_resgod", {unlocked(World), world, worldResource(21)}},
        {"world_resexp", {unlocked(World), world, worldResource(20)}},
        {"world_task", {unlocked(World), world, worldTask}},
        {"world_boss", {unlocked(WorldBoss), world, show(showWorldBoss)}},
        {"world_shop", {unlocked(World), world, show(showShopWorldWnd)}},

        {"friend", {unlocked(Friends), openFriend}},
        {"friend_boss", {unlocked(FriendsBoss), friendBoss}},
        {"friendboss", {unlocked(FriendsBoss), friendBoss}},
        {"chat", {show(showChat)}},
        {"chatgift", {chatIsSeen, unlocked(Chat), chatHorn}},
        {"legion", {unlocked(Legion), legion}},
        {"legion_luckcat",
         {unlocked(Legion), legion, legionHas(ELegionTechType::Treasure), show(showLegionLuckyCat)}},
        {"legion_party",
         {unlocked(Legion), legion, legionHas(ELegionTechType::DinnerOpen),
          [] { ask::WS_LegionGame_GetDinner_Req(true); }}},
        {"legion_boss",
         {unlocked(Legion), legion, legionHas(ELegionTechType::LegionBoss), show(showLegionBoss)}},
        {"legion_donate",
         {unlocked(Legion), legion, legionHas(ELegionTechType::LegionDonate), show(showLegionDonateWnd)}},
        {"minecross", {unlocked(MineWar), visit(ECSType::Minecross), show(showMineCrossScene)}},
        {"office", {serversAreJoined, mayHoldOffice(), show(showOfficeWnd)}},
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
        {"vip_first", {firstPackIsOn(), show(showGiftWnd)}},
        {"vipTequan", {show(showVipGift)}},

        {"activity", {show(showActivityWnd)}},
        {"desire", {activity(EActivityType::Desire)}},
        {"luckcat", {activity(EActivityType::LuckCat)}},
        {"tili", {activity(EActivityType::Tili)}},
        {"sign", {activity(EActivityType::Sign)}},
        {"gmactivity", {show(showGmActivityWnd)}},
        {"robber", {show(showRobberWnd)}},
        {"wawaji", {[] { ask::WS_Dolls_GetInfo_Req(); }}},

        // Tables may name them; they lead nowhere.
        {"farm", {}},
        {"csworship", {}},
        {"WarPath", {}},  // but for the task window, which goes there by itself
    };
}

// A local static is built at the first call, once even if several threads arrive together. The
// table therefore doesn't depend on the order in which globals of different source files are set
// up.
const Links& links() {
    static const Links all = makeLinks();
    return all;
}

}  // namespace

// Also true for keys whose list is empty, such as "farm", so a known link need not lead anywhere.
// Case counts: "WarPath" is found, "warpath" isn't.
bool qyLinkHelper::isLink(std::string_view key) { return links().contains(key); }

// Steps are asked in the order in which execLink would take them, and the first text that isn't
// empty wins. A step made from a plain action has no lock and gives an empty text, even if the
// action can answer false: for "legion", the function legion may still end the link though it
// names nothing here. An empty result is thus no promise that execLink gets to the end.
std::string qyLinkHelper::lockOf(std::string_view key) {
    const auto link = links().find(key);
    // An unknown key gives the same empty text as an open place; isLink tells the two apart.
    if (link == links().end()) return "";
    for (const Step& step : link->second)
        if (std::string lock = step.lock(); !lock.empty()) return lock;
    // Reached only when no step named a lock, so the text of a step takes precedence over that of
    // the table. Links without steps come here too, and a null function means there is nothing to
    // report.
    const auto* function = qyFunHelper::lockBehindLink(key);
    return function ? function->unlockDesc.text : "";
}

void qyLinkHelper::execLink(std::string_view key) {
    const auto link = links().find(key);
    // Without the scene or the player the link is dropped, not kept for later, so a caller that
    // comes too early has to try again itself.
    if (link == links().end() || !g_MainScene || !g_Self) return;
    for (const Step& step : link->second) {
        // Nothing is undone when a step ends the link: windows opened by the steps before it stay
        // open. With "world_resgold", a false from unlocked(World) stops it before the world is
        // shown, whereas worldResource(22) runs only after that.
        if (!step()) return;
    }
}
