/*
 * Brings a role to the top of what the tables offer: levels, stars, equipment, gods, artifacts,
 * friends and legion. finish() runs the other functions in turn, and what they share is the Role
 * that is passed along. The order matters: the levels of role and VIP are set first because later
 * steps take their caps from them, and the heroes are recounted before the line-up is chosen by
 * FV. Ceilings such as the VIP level are read from the tables at run time, so a longer table
 * raises the result by itself.
 */
#pragma once
#include "gamelogic/campaign/MapMarks.h"
#include "localserver/Cast.h"
#include "localserver/NewDay.h"
#include "localserver/Role.h"
#include "localserver/artifact/ArtifactPower.h"
#include "localserver/artifact/Artifacts.h"
#include "localserver/bag/Equipment.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/expedition/Expedition.h"
#include "localserver/friends/Friendships.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Heroes.h"
#include "localserver/hero/Recount.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionBosses.h"
#include "localserver/tower/Climb.h"
#include "localserver/trial/Trials.h"
#include "protocol/god/GodRules.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Training.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/bag/qyEquipCuilianUpgradeTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyForceStarAwardTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/expedition/ExpeditionSettings.h"
#include "tables/formation/FormationSlots.h"
#include "tables/friends/FriendSettings.h"
#include "tables/god/qyGodSkillUpgradeTable.h"
#include "tables/god/qyGodStarTable.h"
#include "tables/god/qyGodUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroUpgradeTable.h"
#include "tables/hero/qyTempleTable.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tower/qyPataLayerBaseTable.h"
#include "tables/trial/TrialEnums.h"
#include "tables/trial/qyHeroTrialBaseTable.h"
#include "tables/vip/qyVipTable.h"

// Makes a role one who has reached the end of everything that has one, and owns plenty.
namespace finished {

constexpr int kPlenty = 99'999;

/// The last number from 1 on for which there is a row.
template <class Has>
int lastWith(const Has& has) {
    // Row 0 is not asked for, and the count ends at the first gap: with rows 1, 2, 3 and 5 the
    // answer is 3, and without a row 1 it is 0. The test must fail at some number, or the loop has
    // no end.
    int last = 0;
    while (has(last + 1)) ++last;
    return last;
}

// An item below Black is made as Black, while a higher one keeps its own quality. The recount
// stands last so that it works on the final Level, Star and CLevel.
inline EquipEntry bestPiece(Role& role, const qyItemRecord& item) {
    EquipEntry piece = newEquip(role, item, std::max(item.quality, EItemQuality::Black));
    piece.Level = MAX_ROLE_LEVEL;
    piece.Star = g_EquipUpStarTable.getMaxLevel();
    // The smaller of two limits counts: if the rows went up to 200 and MAX_ROLE_LEVEL were 120,
    // this would be 120.
    piece.CLevel =
        std::min(lastWith([](int level) { return g_EquipCuilianUpgradeTable.getRecord(level) != nullptr; }),
                 MAX_ROLE_LEVEL);
    recount(piece);
    return piece;
}

inline HeroEntry bestHero(Role& role, const qyHeroRecord& record) {
    constexpr int kHighest = 999;  // as high as there is
    HeroEntry hero = grownHero(record.id, g_HeroUpgradeTable.maxLevel(), kHighest, kHighest);
    // A reference into hero: what is set through it goes into the returned entry, and base.Level
    // is the level that grownHero has given.
    HeroEntry::Base& base = hero.HeroBaseInfo;
    base.Exp = g_HeroUpgradeTable.getHeroUpgradeNeedExp(base.Level);
    if (record.openAwaken) base.AwakeLevel = 1;
    // Entries without a positive SkillId keep their level; the others are drawn up to the level of
    // the hero.
    for (HeroEntry::Skill& skill : hero.SkillList)
        if (skill.SkillId > 0) skill.Level = base.Level;
    hero.HeroSubInfo.SkillPoint = 5'000'000;
    hero.WashInfo.Level = std::max(1, record.tupo);
    // Made from the hero once WashInfo.Level is set, and before the caps are asked for; keep this
    // order.
    const Training training(hero);
    for (auto& trained : hero.WashInfo.MAttr) trained.value = training.cap(trained.type);
    // One piece for each slot, from the last item of the fitting list. A slot for which nothing
    // fits gets no entry, and back() must not be called on an empty list.
    for (const EEquipType slot : kEquipSlots) {
        const auto fitting = g_ItemTable.getNeedShowEquipList(slot, record.heroType);
        if (!fitting.empty()) hero.EquipList.push_back({slot, bestPiece(role, *fitting.back())});
    }
    return hero;
}

// Adds one hero for each record with preShow, and one finished piece for each equipment item.
// Whatever can be counted comes in kPlenty.
inline void own(Role& role) {
    GameData& game = role.game;
    for (const Currency& currency : currencies())
        if (!currency.wealth.empty()) game.Wealth.set(currency.type, 9'999'999);
    // These three come after the loop, which would otherwise overwrite them with 9,999,999. Gold
    // is beyond 4,294,967,295 and so needs more than 32 bits; Food is beyond 2,147,483,647 and so
    // needs more than a signed 32-bit number.
    game.Wealth.set(ECommonAwardType::Gold, 6'543'210'987);
    game.Wealth.set(ECommonAwardType::Food, 3'210'987'654);
    game.Wealth.set(ECommonAwardType::Tili, 4'999);
    for (const qyHeroRecord& hero : g_HeroTable.records()) {
        if (!hero.preShow) continue;
        game.HeroList.put(bestHero(role, hero));
        Role::add(game.HeroFragList, hero.id, kPlenty);
    }
    for (const qyItemRecord& item : g_ItemTable.records()) {
        if (item.type != EItemType::Equip) {
            Role::add(game.BagItemList, item.id, kPlenty);
        } else {
            game.BagEquipList.put(bestPiece(role, item));
            Role::add(game.EquipFragList, item.id, kPlenty);
        }
    }
}

inline void winEverything(Role& role) {
    GameData& game = role.game;
    constexpr ELevelType kDifficulties[] = {ELevelType::Normal, ELevelType::Elite, ELevelType::Nightmare};
    // A level is won at its own difficulty and at those that compare lower, so one whose levelType
    // is Elite gets no stars for a difficulty above Elite.
    for (const qyForceSetRecord& level : g_ForceSetTable.records())
        for (const ELevelType difficulty : kDifficulties)
            if (level.levelType >= difficulty)
                noteStars(role, {level.forceId, level.id, difficulty}, kMostStars);
    // Walks the sections that the role has by now, so it must follow noteStars. The awards are
    // appended without a look at what is there, which presumes a role that has taken none.
    for (ForceSection& section : game.ForceSection)
        for (ForceDetail& detail : section.ForceList)
            for (const int stars : g_ForceSetTable.getNeedStarCount(detail.LevelType, section.ForceId))
                if (stars > 0) detail.StarAwardList.push_back(stars);
    kTower.of(role).BaseInfo.BestLayer = g_PataLayerBaseTable.number();
    for (const qyHeroTrialBaseRecord& trial : g_HeroTrialBaseTable.records())
        for (int degree = 1; degree <= static_cast<int>(ETrialLevel::MaxCount); ++degree)
            noteTrialStars(role, trial.trialId, degree, kMostStars);
    kExpedition.of(role).BestLevel = BgzInfo::kLevels;
    game.TargetTask.clear();
    // One state for each type, with the ids of all its tasks: types 1, 1 and 2 give two states,
    // the first with two ids. insert() may move the list, so its returned iterator replaces the
    // old one.
    for (const qyTargetTaskRecord& task : g_TargetTaskTable.records()) {
        auto state = std::ranges::find(game.TargetTask, task.type, &TargetTaskState::TaskType);
        if (state == game.TargetTask.end()) state = game.TargetTask.insert(state, {task.type});
        state->GetList.push_back(task.id);
    }
}

inline void raiseTreasures(Role& role) {
    openGods(role);
    GodInfo& gods = role.game.GodInfo;
    gods.Star = g_GodStarTable.highest(&qyGodStarRecord::id, 1);
    // Takes its cap from the level of the role, which must therefore be final before this is
    // called.
    gods.Level = godLevelCap(role.level());
    gods.Exp = godExpOf(gods.Level);
    if (gods.GodId == 0 && !gods.GodList.empty()) placeGod(gods, gods.GodList.back());
    recountGods(gods);
    const int highest =
        lastWith([](int level) { return g_GodSkillUpgradeTable.getRecord(level) != nullptr; });
    // Looks at the levels as the first recount left them: a skill at 0 stays there. The second
    // recount then works with the raised ones.
    for (auto& skill : gods.SkillList)
        if (skill.Level > 0) skill.Level = highest;
    recountGods(gods);
}

inline void raiseArtifacts(Role& role) {
    // Comes first because the loop raises only the entries that are in ArtifactInfo by then.
    listArtifacts(role);
    for (ArtifactSet& set : role.game.ArtifactInfo) {
        for (ArtifactEntry& artifact : set.ArtifactList) {
            artifact.Level = g_ArtiFactUpGradeTable.maxLevel();
            artifact.Star = g_ArtiFactStarTable.maxStar();
            artifact.CExp = g_ArtiFactStarTable.getOrEmpty(artifact.Star).upgradeNum;
        }
        set.SetLevel = g_ArtiFactUpGradeTable.maxLevel();
        recount(set);
    }
}

/// All fights of the day are fought.
inline void fight(Role& role) {
    for (TrialInfo::Trial& trial : kTrials.of(role).TrialList)
        trial.FightCount = trialOf(role, trial.TrialType).LimitCount;
    kExpedition.of(role).FightCount = kBgzCommonTable.dayFightCnt;
    for (const qyLegionBossRecord& boss : g_LegionBossTable.records())
        if (LegionBosses::Boss* fought = findBoss(role, boss.id)) fought->LeftHp = 0;
}

/// As many friends as there may be, and the best of them.
inline void makeFriends(Role& role) {
    const int most = g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).friendsNum;
    // The size is read anew for each candidate, so the list stops growing at the limit that the
    // VIP level gives. From then on the rest of the cast is passed over.
    for (const GameData& other : cast())
        if (std::ssize(kFriends.of(role).List) < most) befriend(role, other.BaseInfo.PlayerId);
    for (Friend& one : kFriends.of(role).List) {
        Friendship& friendship = one.FriendsBaseData;
        friendship.Level = lastWith([](int level) { return friendSettings().neededAt(level) > 0; });
        friendship.Friendly = friendSettings().neededAt(friendship.Level);
    }
}

inline void buildLegion(Role& role) {
    // The techs are raised before members are added, because limitOf() is asked for the Member
    // tech further down.
    for (LegionTech& tech : kLegion.of(role).Techs) {
        while (!tech.isHighest()) ++tech.Level;
        tech.Exp = tech.expNeeded();
    }
    Legion& legion = kLegion.of(role);
    // Applicants count as well, so nobody who has asked to join is also entered as a member.
    const auto isIn = [&](const ToldId& id) {
        return std::ranges::count(legion.Members, id, &LegionMember::PlayerId) +
                   std::ranges::count(legion.Applicants, id) >
               0;
    };
    for (const GameData& other : cast()) {
        if (std::ssize(legion.Members) >= legion.limitOf(ELegionTechType::Member)) break;
        if (!isIn(other.BaseInfo.PlayerId)) legion.Members.push_back({.PlayerId = other.BaseInfo.PlayerId});
    }
}

// Needs FV to be up to date. The ids are sorted from the highest FV down and cut to five; with
// only three heroes, resize() would fill the last two places with 0.
inline void lineUpTheBest(Role& role) {
    std::vector<int> best;
    for (const HeroEntry& hero : role.game.HeroList) best.push_back(hero.id());
    std::ranges::sort(best, std::greater{},
                      [&](int id) { return role.game.HeroList.find(id)->HeroBaseInfo.FV; });
    constexpr std::size_t kFighters = 5;
    best.resize(kFighters);
    lineUp(role.game, FormationSlots.front(), best);
}

}  // namespace finished

inline void finish(Role& role) {
    using namespace finished;
    GameData& game = role.game;
    startDay(role);
    game.BaseInfo.Level = MAX_ROLE_LEVEL;
    game.BaseInfo.Exp = 0;
    game.BaseInfo.VipLevel = lastWith([](int level) { return g_VipTable.getRecord(level) != nullptr; });
    own(role);
    winEverything(role);
    raiseTreasures(role);
    raiseArtifacts(role);
    // Cleared first, so that each tech stands in the list once, at its highest level.
    game.TechList.clear();
    for (const qyTechRecord& tech : g_TechTable.records()) game.TechList.push_back({tech.id, tech.maxLvl});
    for (TempleRoom& room : game.TempleInfo) {
        room.Level = g_TempleTable.maxLevel();
        room.Exp = 0;
    }
    makeFriends(role);
    buildLegion(role);
    // Stands behind startDay, winEverything and buildLegion, so that the fights are used up on the
    // day already begun and on the final trials and legion.
    fight(role);
    recountHeroes(role);
    lineUpTheBest(role);
}
