#pragma once
#include "battle/Battle.h"
#include "battle/qyCombatTest.h"
#include "battle/skill/qySkillSystem.h"
#include "tables/common/qyDataConfig.h"

/// Loads the design tables once.
inline void loadTables() { static const qyDataConfig tables; }

/// Five units against five out of everybody who has a file, and now and then one who hasn't. Sometimes
/// another wave comes in, or a side brings some buffs along.
inline BattleInfo randomRecord(std::int64_t seed) {
    loadTables();
    BattleDice dice(seed);
    std::vector<int> units = qySkillSystem::getUnits();
    constexpr std::array kCommonFighters{2004, 2009, 2011};
    units.push_back(kCommonFighters[static_cast<std::size_t>(dice.random(0, 2))]);
    const auto team = [&] {
        std::array<int, 9> slots{1, 2, 3, 4, 5, 6, 7, 8, 9};
        qyCombatTest::Team chosen;
        for (std::size_t i = 0; i < 5; ++i) {
            std::swap(slots[i], slots[static_cast<std::size_t>(dice.random(static_cast<int>(i), 8))]);
            const auto unit = static_cast<std::size_t>(dice.random(0, static_cast<int>(units.size()) - 1));
            chosen.push_back({units[unit], slots[i], dice.random(1, 80)});
        }
        return chosen;
    };
    const auto someBuffs = [&] {
        const auto& all = g_BuffTable.records();
        std::vector<int> chosen(3);
        for (int& id : chosen) id = all[static_cast<std::size_t>(dice.random(0, std::ssize(all) - 1))].id;
        return chosen;
    };
    const auto left = team();
    BattleInfo record = qyCombatTest::createRecord(left, team(), seed);
    if (seed % 4 == 0)
        record.EnemyFormation.push_back(qyCombatTest::createRecord({}, team(), seed).EnemyFormation[0]);
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
        BattleInfo::God& god = side->front().BattleGod;
        god.GodId = dice.random(0, 5);
        god.Power = 300;
        god.Energy = 100;
        for (int slot = 1; slot <= 9; ++slot) god.SkillList.push_back({slot, god.GodId * 100 + slot, 1, 0});
    }
    if (seed % 5 == 0) record.SelfFormation[0].BuffList = someBuffs();
    if (seed % 6 == 0) record.EnemyFormation[0].BuffList = someBuffs();
    return record;
}

inline BattleOptions randomOptions(std::int64_t seed) {
    BattleOptions options;
    options.combatType = seed % 2 ? COMBAT_TYPE_ARENA : COMBAT_TYPE_LEVEL;
    options.autoCombat = seed % 3 != 0;
    options.withCombos = seed % 4 != 0;
    return options;
}
