#include "tables/common/DataCheck.h"

#include "platform/Log.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactSkillTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"
#include "tables/bag/qyEquipQualityUpgradeTable.h"
#include "tables/bag/qyEquipSuitTable.h"
#include "tables/bag/qyGemsComposeTable.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/battlepass/qyZhanlingTable.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceStarAwardTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/campaign/qyTreaSureTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/combat/qyAnimationTable.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/common/Currency.h"
#include "tables/common/TableList.h"
#include "tables/common/qyDataConfig.h"
#include "tables/god/qyGodBaseTable.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyFateTable.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"
#include "tables/hero/qyHeroAwakeUpgradeTable.h"
#include "tables/hero/qyHeroKnowledgeTable.h"
#include "tables/hero/qyHeroQualityTable.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroSatisfyTable.h"
#include "tables/hero/qyHeroServantTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroStarUpgradeTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyHeroTagTable.h"
#include "tables/legion/qyLegionBossTable.h"
#include "tables/rank/qyOfficeTable.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/task/qyTargetTaskTable.h"
#include "tables/tech/qyTechTable.h"
#include "tables/tech/qyTechUpgradeTable.h"
#include "tables/tower/qyScoreAwardTable.h"
#include "tables/trial/qyHeroTrialBaseTable.h"
#include "tables/trial/qyHeroTrialBossTable.h"
#include "tables/trial/qyHeroTrialDegreeTable.h"
#include "tables/vip/qyVipShopTable.h"
#include "tables/vip/qyVipTable.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"
#include "tables/welfare/qyActForceAwardTable.h"
#include "tables/welfare/qyActLoginDiamondTable.h"
#include "tables/welfare/qyActRechargeTotalTable.h"
#include "tables/world/qyWorldNodeTable.h"
#include "tables/world/qyWorldNpcTable.h"

namespace {

using Ids = std::vector<int>;

bool isHero(int id) { return g_HeroTable.getRecord(id); }
bool isItem(int id) { return g_ItemTable.getRecord(id); }
bool isSkill(int id) { return g_HeroSkillTable.getRecord(id); }
bool isBuff(int id) { return g_BuffTable.getRecord(id); }
bool isEffect(int id) { return g_EffectTable.getRecord(id); }
bool isBoxSet(int id) { return !g_ItemBoxTable.getRecord(id).empty(); }
bool isChapter(int id) { return g_ForceTable.getRecord(id); }

/// What is wrong with an award, "" for nothing.
std::string faultOf(const Award& award) {
    if (award.isItem()) return isItem(award.awardId) ? "" : fmt::format("no item {}", award.awardId);
    if (award.isHero()) return isHero(award.awardId) ? "" : fmt::format("no hero {}", award.awardId);
    return findCurrency(award.awardType)
               ? ""
               : fmt::format("no kind of award {}", static_cast<int>(award.awardType));
}

/// Walks through a table and remembers what it finds wrong.
template <class Record, class Key>
class Rows {
public:
    Rows(std::vector<std::string>& faults, const char* file, const ListTable<Record>& table, Key Record::*key)
        : faults_(faults), file_(file), table_(table), key_(key) {}

    /// The ids that `idsOf` finds in a row must exist; 0 stands for none.
    Rows& need(const char* what, bool (*exists)(int id), const std::function<Ids(const Record&)>& idsOf) {
        for (const Record& row : table_.records()) {
            for (const int id : idsOf(row)) {
                if (id != 0 && !exists(id)) report(row, fmt::format("no {} {}", what, id));
            }
        }
        return *this;
    }
    Rows& need(const char* what, bool (*exists)(int id), int Record::*member) {
        return need(what, exists, [member](const Record& row) { return Ids{row.*member}; });
    }

    Rows& needAwards(const std::function<std::vector<Award>(const Record&)>& awardsOf) {
        for (const Record& row : table_.records()) {
            for (const Award& award : awardsOf(row)) {
                if (const std::string fault = faultOf(award); !fault.empty()) report(row, fault);
            }
        }
        return *this;
    }

private:
    void report(const Record& row, const std::string& fault) {
        faults_.push_back(fmt::format("config/{}.csv: {}: {}", file_, static_cast<int>(row.*key_), fault));
    }

    std::vector<std::string>& faults_;
    const char* file_;
    const ListTable<Record>& table_;
    Key Record::*key_;
};

template <class Items>
Ids idsOf(const Items& items) {
    return Ids(items.begin(), items.end());
}

template <class Items, class Item>
Ids idsOf(const Items& items, int Item::*id) {
    Ids ids;
    for (const Item& item : items) ids.push_back(item.*id);
    return ids;
}

template <class Lists>
auto joined(const Lists& lists) {
    typename Lists::value_type all;
    for (const auto& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

Ids setsIn(const std::vector<qyItemContent>& contents) {
    Ids sets;
    for (const auto& content : contents) {
        if (!content.award) sets.push_back(content.itemId);
    }
    return sets;
}

void checkHeroes(std::vector<std::string>& faults) {
    const auto isAvatar = [](int id) { return g_AvatarTable.KeyedTable::getRecord(id) != nullptr; };
    Rows(faults, "hero/hero", g_HeroTable, &qyHeroRecord::id)
        .need("avatar", isAvatar, &qyHeroRecord::avatarId)
        .need("skill", isSkill,
              [](const auto& hero) { return idsOf(hero.skills, &qyHeroRecord::Skill::skillId); })
        .need(
            "skill in slot", [](int) { return false; },
            [](const auto& hero) {
                Ids empty;
                std::ranges::copy_if(hero.skillSequence, std::back_inserter(empty),
                                     [&](int slot) { return hero.skills.number(slot + 1).skillId == 0; });
                return empty;
            })
        .need(
            "quality level", [](int id) { return g_HeroQualityTable.getRecord(id) != nullptr; },
            [](const auto& hero) {
                return Ids{hero.quality, hero.qualityMax};
            })
        .need(
            "star", [](int id) { return g_HeroStarUpgradeTable.getRecord(id) != nullptr; },
            [](const auto& hero) {
                return Ids{hero.star, hero.startMax};
            })
        .need("universal fragment", isItem,
              [](const auto& hero) {
                  return Ids{std::max(g_HeroTable.getUniversalFragIdByHeroId(hero.id), 0)};
              })
        .need("label", isBuff, [](const auto& hero) { return idsOf(hero.buff); })
        .need(
            "quality curve", [](int id) { return g_HeroQualityUpgradeTable.getRecord(id, 1) != nullptr; },
            &qyHeroRecord::qualityUpId)
        .need(
            "awakening", [](int id) { return g_HeroAwakeUpgradeTable.getRecord(id, 1) != nullptr; },
            &qyHeroRecord::awakeId);
    Rows(faults, "hero/heroSkill", g_HeroSkillTable, &qyHeroSkillRecord::id)
        .need(
            "upgrade curve", [](int id) { return g_HeroSkillUpgradeTable.getRecord(id, 1) != nullptr; },
            &qyHeroSkillRecord::upgradeId)
        .need("effect", isEffect, [](const auto& skill) {
            return Ids{skill.riseEffectId, skill.riseAttackEffectId, skill.flyEffectId, skill.hitEffectId,
                       skill.targetEffectId};
        });
    Rows(faults, "combat/animation", g_AnimationTable, &qyAnimationRecord::avatarId)
        .need("avatar", isAvatar, &qyAnimationRecord::avatarId);
    Rows(faults, "hero/heroServant", g_HeroServantTable, &qyHeroServantRecord::id)
        .need("hero", isHero, &qyHeroServantRecord::id);
    Rows(faults, "hero/heroSatisfy", g_HeroSatisfyTable, &qyHeroSatisfyRecord::heroType)
        .need(
            "dessert", [](int id) { return g_ItemTable.getOrEmpty(id).isMaterial(EMaterialType::Dessert); },
            &qyHeroSatisfyRecord::dessertList);
    Rows(faults, "hero/heroKnowledge", g_HeroKnowledgeTable, &qyHeroKnowledgeRecord::id)
        .needAwards(&qyHeroKnowledgeRecord::item);
    Rows(faults, "hero/heroTag", g_HeroTagTable, &qyHeroTagRecord::id)
        .need("buff", isBuff, &qyHeroTagRecord::id);
    Rows(faults, "hero/heroQualityUpgrade", g_HeroQualityUpgradeTable, &qyHeroQualityUpgradeRecord::quality)
        .needAwards(&qyHeroQualityUpgradeRecord::item);
    Rows(faults, "hero/heroAwakeUpgrade", g_HeroAwakeUpgradeTable, &qyHeroAwakeUpgradeRecord::awakenId)
        .needAwards(&qyHeroAwakeUpgradeRecord::item);
    Rows(faults, "fateHero or fateEquip", g_FateTable, &qyFateRecord::id)
        .need("hero", isHero, &qyFateRecord::templateId)
        .need(
            "hero or item", [](int id) { return isHero(id) || isItem(id); }, &qyFateRecord::fateCondition);
    Rows(faults, "hero/heroAtlas", g_HeroAtlasTable, &qyHeroAtlasRecord::id)
        .need("hero", isHero, &qyHeroAtlasRecord::tid)
        .needAwards(&qyHeroAtlasRecord::awardList);
    Rows(faults, "hero/heroAtlasRelation", g_HeroAtlasRelationTable, &qyHeroAtlasRelationRecord::id)
        .need(
            "portrait of hero", [](int id) { return g_HeroAtlasTable.getRecordByHero(id) != nullptr; },
            &qyHeroAtlasRelationRecord::tidList)
        .needAwards(&qyHeroAtlasRelationRecord::awardList);
    Rows(faults, "hero/heroSoulHall", g_HeroSoulHallTable, &qyHeroSoulHallRecord::id)
        .need("hero", isHero, [](const auto& hall) { return idsOf(hall.heroId); });
}

void checkItems(std::vector<std::string>& faults) {
    Rows(faults, "bag/item", g_ItemTable, &qyItemRecord::id)
        .need("key", isItem, &qyItemRecord::key)
        .need(
            "suit", [](int id) { return g_EquipSuitTable.getRecord(id) != nullptr; },
            &qyItemRecord::emboitementId)
        .need(
            "upgrade group",
            [](int id) { return g_EquipQualityUpgradeTable.getRecord(id, EItemQuality::White) != nullptr; },
            &qyItemRecord::qualityUpgradeId)
        .need("box set", isBoxSet, [](const auto& item) { return setsIn(item.box); })
        .need("ingredient", isItem, [](const auto& item) {
            Ids ingredients;
            for (const auto& content : item.itemCompose) ingredients.push_back(content.itemId);
            return ingredients;
        });
    Rows(faults, "bag/itemBox", g_ItemBoxTable, &qyItemBoxRecord::id).needAwards([](const auto& content) {
        return std::vector{Award{content.awardType, content.templateId, content.count}};
    });
    Rows(faults, "bag/gemCompose", g_GemsComposeTable, &xkGemsComposeRecord::level)
        .need("gem", isItem, &xkGemsComposeRecord::templateId);
    Rows(faults, "bag/equipQualityUpgrade", g_EquipQualityUpgradeTable, &qyEquipQualityUpgradeRecord::id)
        .needAwards(&qyEquipQualityUpgradeRecord::item);
}

void checkTreasures(std::vector<std::string>& faults) {
    const auto isArtifactSkill = [](int id) { return g_ArtiFactSkillTable.getRecord(id) != nullptr; };
    Rows(faults, "god/godBase", g_GodBaseTable, &qyGodBaseRecord::id)
        .need(
            "god skill", [](int id) { return g_GodSkillTable.getRecord(id) != nullptr; },
            &qyGodBaseRecord::skills)
        .need("chapter", isChapter, &qyGodBaseRecord::open);
    Rows(faults, "artifact/artifact", g_ArtiFactTable, &qyArtiFactRecord::id)
        .need("skill", isArtifactSkill, &qyArtiFactRecord::skillList)
        .need("skill", isArtifactSkill, &qyArtiFactRecord::phaseSkillList)
        .need("item", isItem, &qyArtiFactRecord::templateId);
    Rows(faults, "artifact/artifactSet", g_ArtiFactSetTable, &qyArtiFactSetRecord::id)
        .need(
            "artifact", [](int id) { return g_ArtiFactTable.getRecord(id) != nullptr; },
            &qyArtiFactSetRecord::setList)
        .need("skill", isArtifactSkill, &qyArtiFactSetRecord::skillList)
        .need("skill", isArtifactSkill, &qyArtiFactSetRecord::phaseSkillList);
    Rows(faults, "artifact/artifactSkill", g_ArtiFactSkillTable, &qyArtiFactSkillRecord::id)
        .need("buff", isBuff, &qyArtiFactSkillRecord::buffId);
    Rows(faults, "artifact/artifactUpgrade", g_ArtiFactUpGradeTable, &qyArtiFactUpRecord::lv)
        .needAwards(&qyArtiFactUpRecord::costList);
    Rows(faults, "task/targetTask", g_TargetTaskTable, &qyTargetTaskRecord::id)
        .needAwards(&qyTargetTaskRecord::award);
    Rows(faults, "rank/office", g_OfficeTable, &qyOfficeRecord::officeId)
        .needAwards(&qyOfficeRecord::dailyAward)
        .needAwards(&qyOfficeRecord::bestAward)
        .needAwards(&qyOfficeRecord::award);
    Rows(faults, "tech/tech", g_TechTable, &qyTechRecord::id)
        .need(
            "cost curve", [](int id) { return g_TechUpgradeTable.getRecord(id, 1) != nullptr; },
            &qyTechRecord::upgradeId);
}

void checkCampaign(std::vector<std::string>& faults) {
    const auto ofModes = [](auto qyForceSetMode::*member) {
        return [member](const qyForceSetRecord& level) {
            Ids ids;
            for (const auto& mode : level.modes) {
                if constexpr (std::is_same_v<decltype(mode.*member), const int&>) {
                    ids.push_back(mode.*member);
                } else {
                    ids.insert(ids.end(), (mode.*member).begin(), (mode.*member).end());
                }
            }
            return ids;
        };
    };
    const auto isLevel = [](int id) { return g_ForceSetTable.getRecord(id) != nullptr; };
    Rows(faults, "campaign/force", g_ForceTable, &qyForceRecord::id)
        .need(
            "level in chapter", [](int id) { return g_ForceSetTable.getLastLevelId(id) > 0; },
            &qyForceRecord::id);
    Rows(faults, "campaign/forceSet", g_ForceSetTable, &qyForceSetRecord::id)
        .need("chapter", isChapter, &qyForceSetRecord::forceId)
        .need(
            "scene", [](int id) { return g_DataConfig->isValidSceneId(id); }, &qyForceSetRecord::sceneId)
        .need(
            "drop list", [](int id) { return g_ForceLevelAwardTable.getRecord(id) != nullptr; },
            ofModes(&qyForceSetMode::awardItemList))
        .need(
            "line-up", [](int id) { return g_ForceHeroTable.getRecord(id) != nullptr; },
            ofModes(&qyForceSetMode::heroList));
    Rows(faults, "campaign/forceHero", g_ForceHeroTable, &qyForceHeroRecord::npcID)
        .need("hero", isHero, [](const auto& lineUp) {
            Ids heroes;
            for (const auto& enemy : lineUp.heroList()) heroes.push_back(enemy.templateId);
            return heroes;
        });
    Rows(faults, "campaign/forceAward", g_ForceLevelAwardTable, &qyForceLevelAwardRecord::awardID)
        .needAwards([](const auto& list) {
            std::vector<Award> awards;
            for (const auto& drop : list.awardList())
                awards.push_back({drop.awardType, drop.awardId, drop.awardCount});
            return awards;
        });
    Rows(faults, "campaign/forceStarAward", g_ForceStarAwardTable, &qyForceStarAwardRecord::forceId)
        .need("chapter", isChapter, &qyForceStarAwardRecord::forceId)
        .needAwards([](const auto& box) {
            std::vector<Award> awards;
            for (const auto& mode : box.modes) std::ranges::copy(mode.awards, std::back_inserter(awards));
            return awards;
        });
    Rows(faults, "campaign/forceTreasure", g_TreaSureTable, &qyTreaSureRecord::chapterId)
        .need("level", isLevel, &qyTreaSureRecord::levelId)
        .need("box set", isBoxSet,
              [](const auto& hunt) {
                  return setsIn(joined(std::array{hunt.randAward, hunt.randAward2}));
              })
        .needAwards([](const auto& hunt) { return joined(hunt.boxAward); });
    Rows(faults, "vip/vipShop", g_VipShopTable, &qyVipShopRecord::id).needAwards([](const auto& goods) {
        return goods.awardList;
    });
}

void checkFeatures(std::vector<std::string>& faults) {
    Rows(faults, "city/functionUnlock", g_FunctionUnlockTable, &qyFunctionUnlockRecord::id)
        .need("chapter", isChapter, &qyFunctionUnlockRecord::requireForce)
        // The device remembers waiting notices only up to that feature.
        .need(
            "waiting notice for feature", [](int id) { return id <= static_cast<int>(EFuncType::Follower); },
            [](const auto& function) {
                return Ids{function.showTime == 1 ? static_cast<int>(function.id) : 0};
            });
    Rows(faults, "trial/heroTrialBase", g_HeroTrialBaseTable, &qyHeroTrialBaseRecord::trialId)
        .need("chapter", isChapter, &qyHeroTrialBaseRecord::openForce);
    Rows(faults, "tower/pataScoreAward", g_PataScoreAwardTable, &qyScoreAwardRecord::score)
        .needAwards(&qyScoreAwardRecord::awardList);
    Rows(faults, "tower/bgzScoreAward", g_BgzScoreAwardTable, &qyScoreAwardRecord::score)
        .needAwards(&qyScoreAwardRecord::awardList);
    Rows(faults, "vip/vip", g_VipTable, &qyVipRecord::vipLevel).needAwards(&qyVipRecord::vipGift);
    Rows(faults, "task/dailyTask", g_DailyTaskTable, &qyDailyTaskRecord::type)
        .needAwards([](const auto& task) { return joined(task.award); });
}

void checkOpponents(std::vector<std::string>& faults) {
    Rows(faults, "trial/heroTrialDegree", g_HeroTrialDegreeTable, &qyHeroTrialDegreeRecord::trialId)
        .need(
            "line-up", [](int id) { return g_HeroTrialBossTable.getRecord(id) != nullptr; },
            &qyHeroTrialDegreeRecord::formatId)
        .needAwards(&qyHeroTrialDegreeRecord::awardList);
    Rows(faults, "trial/heroTrialBoss", g_HeroTrialBossTable, &qyHeroTrialBossRecord::formatId)
        .need("hero", isHero, [](const auto& lineUp) {
            return idsOf(lineUp.monsterList, &qyHeroTrialBossRecord::Monster::monsterId);
        });
    Rows(faults, "legion/legionBoss", g_LegionBossTable, &qyLegionBossRecord::id)
        .need("hero", isHero, &qyLegionBossRecord::teampId);
    Rows(faults, "world/worldNode", g_WorldNodeTable, &qyWorldNodeRecord::id)
        .need(
            "defenders", [](int id) { return g_WorldNpcTable.getRecord(id) != nullptr; },
            &qyWorldNodeRecord::npcId)
        .needAwards([](const auto& node) { return std::vector(node.hasOutput() ? 1 : 0, node.resOut); });
    Rows(faults, "world/worldNpc", g_WorldNpcTable, &qyWorldNpcRecord::npcID)
        .need("hero", isHero,
              [](const auto& lineUp) { return idsOf(lineUp.heroList, &qyWorldNpcRecord::Hero::templateId); });
}

void checkActivities(std::vector<std::string>& faults) {
    Rows(faults, "welfare/actCrazyUpgrade", g_ActCrazyUpgradeTable, &qyActCrazyUpgradeRecord::level)
        .needAwards(&qyActCrazyUpgradeRecord::AwardList);
    Rows(faults, "welfare/actRechargeTotal", g_ActRechargeTotalTable, &qyActRechargeTotalRecord::target)
        .needAwards(&qyActRechargeTotalRecord::awardList);
    Rows(faults, "welfare/actLoginDiamond", g_ActLoginDiamondTable, &qyActLoginDiamondRecord::day)
        .needAwards([](const auto& day) { return std::vector{day.award}; });
    Rows(faults, "welfare/actForceAward", g_ActForceAwardTable, &qyActForceAwardRecord::fid)
        .need("chapter", isChapter, &qyActForceAwardRecord::fid)
        .needAwards(&qyActForceAwardRecord::awardList);
    Rows(faults, "activity/sevenDaysLevel", g_SevenDaysLevelTable, &qySevenDaysLevelRecord::level)
        .needAwards(&qySevenDaysLevelRecord::awardLow)
        .needAwards(&qySevenDaysLevelRecord::awardHigh);
    for (const auto& [file, track] : {std::pair{"zhanling/zhanLingBarMoney", &g_ZhanlingBarMoneyTable},
                                      {"zhanling/zhanLingGold", &g_ZhanlingGoldTable},
                                      {"zhanling/zhanLingHeroUpgrade", &g_ZhanlingHeroUpgradeTable},
                                      {"zhanling/zhanLingHeroXilian", &g_ZhanlingHeroXilianTable}}) {
        Rows(faults, file, *track, &qyZhanlingRecord::score)
            .needAwards(&qyZhanlingRecord::lowAward)
            .needAwards(&qyZhanlingRecord::highAward);
    }
}

/// The lists of awards in a settings file, however deep they lie.
void checkSettings(std::vector<std::string>& faults, const std::string& where, const Value& settings) {
    for (const Value& item : settings.items()) checkSettings(faults, where, item);
    for (const auto& [name, member] : settings.members()) {
        if (name != "awardList" && name != "itemList" && name != "levelAward") {
            checkSettings(faults, fmt::format("{}: {}", where, name), member);
            continue;
        }
        for (const Award& award : readAwards(member)) {
            if (const std::string fault = faultOf(award); !fault.empty())
                faults.push_back(fmt::format("{}: {}", where, fault));
        }
    }
}

}  // namespace

std::vector<std::string> checkData() {
    std::vector<std::string> faults;
    const auto before = platform::setLogSink([&](platform::LogLevel level, std::string_view line) {
        if (level >= platform::LogLevel::Warning) faults.emplace_back(line);
    });
    g_DataConfig = std::make_unique<qyDataConfig>();
    checkHeroes(faults);
    checkItems(faults);
    checkTreasures(faults);
    checkCampaign(faults);
    checkFeatures(faults);
    checkOpponents(faults);
    checkActivities(faults);
    checkSettings(faults, "config/common/gameCommon.json", g_DataConfig->m_kCommonCfg);
    checkSettings(faults, "config/tower/bgzCommon.json", g_DataConfig->kBgzCommonTable);
    checkSettings(faults, "config/activity/actWishTurntable.json", g_DataConfig->m_kActWishTurntable);
    platform::setLogSink(before);
    return faults;
}

std::vector<std::string> checkPictures(const std::function<bool(const std::string& path)>& isKnown) {
    std::vector<std::string> faults;
    for (const TableFiles* table : TableFiles::all()) {
        table->loader().forEachText([&](const std::string& text) {
            const bool isPicture = text.ends_with(".png") || text.ends_with(".jpg");
            // A bare name isn't a path yet: the window that shows it knows its folder.
            if (isPicture && text.find('/') != text.npos && !isKnown(text))
                faults.push_back(fmt::format("{}.csv: no such picture: {}", table->path(), text));
        });
    }
    return faults;
}

std::vector<std::string> checkLinks(const std::function<bool(std::string_view key)>& isLink) {
    std::vector<std::string> faults;
    const auto check = [&](const char* file, const auto& table) {
        for (const auto& row : table.records()) {
            if (!row.linkUrl.empty() && !isLink(row.linkUrl))
                faults.push_back(fmt::format("config/{}.csv: no link {}", file, row.linkUrl));
        }
    };
    check("city/functionUnlock", g_FunctionUnlockTable);
    check("task/dailyTask", g_DailyTaskTable);
    check("task/targetTask", g_TargetTaskTable);
    return faults;
}
