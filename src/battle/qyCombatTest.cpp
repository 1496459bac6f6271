/*
 * Builds battle records from short lists of units. Text goes through readTeam into a Team, and
 * createRecord turns two teams and a seed into a record with one wave on each side, its attributes
 * worked out from each unit's base data. The overload without arguments takes the same path with
 * fixed teams, then drops the attributes and gives the left side a God.
 */
#include "battle/qyCombatTest.h"

#include "protocol/hero/Strength.h"

BattleInfo qyCombatTest::createRecord() {
    BattleInfo record = createRecord({{3106, 1, 20}}, {{3106, 1, 20}, {1001, 7, 1}}, 1234587);
    for (auto* side : {&record.SelfFormation, &record.EnemyFormation}) {
        // With an empty list, qyHero::takeAttributes works the values out from the hero table and
        // the level.
        for (BattleInfo::Hero& hero : side->front().HeroList) hero.HeroAttr.clear();
    }
    BattleInfo::God& god = record.SelfFormation[0].BattleGod;
    god.GodId = 3;
    god.Energy = 100;
    god.Level = god.Star = 1;
    god.Power = god.FV = 1;
    return record;
}

BattleInfo qyCombatTest::createRecord(const Team& left, const Team& right, std::int64_t seed) {
    const auto waveOf = [](const Team& team) {
        BattleInfo::Wave wave;
        for (const Unit& unit : team) {
            BattleInfo::Hero& hero = wave.HeroList.emplace_back();
            BattleInfo::HeroBase& base = hero.HeroBaseInfo;
            base.TemplateId = unit.templateId;
            base.Index = unit.slot;
            base.Level = unit.level;
            base.FV = 1;
            // Comes last, since it works from the base filled in above.
            hero.HeroAttr = attributesOf(base);
        }
        return wave;
    };
    BattleInfo record;
    record.RandomSeed = seed;
    record.SelfFormation.push_back(waveOf(left));
    record.EnemyFormation.push_back(waveOf(right));
    return record;
}

qyCombatTest::Team qyCombatTest::readTeam(std::string_view text) {
    const auto numberAfter = [](std::string_view unit, char mark, int otherwise) {
        const std::size_t place = unit.find(mark);
        // atoi stops at the first character that is no digit, so "9:30" after the '@' gives 9.
        return place == std::string_view::npos ? otherwise
                                               : std::atoi(std::string(unit.substr(place + 1)).c_str());
    };
    Team team;
    while (!text.empty()) {
        const std::string_view unit = text.substr(0, text.find(','));
        // The last unit has no comma behind it, so size + 1 would reach past the end; min stops
        // there.
        text.remove_prefix(std::min(unit.size() + 1, text.size()));
        team.push_back(
            {std::atoi(std::string(unit).c_str()), numberAfter(unit, '@', 0), numberAfter(unit, ':', 20)});
    }
    int free = 1;
    for (Unit& unit : team) {
        const auto isTaken = [&](int slot) {
            return std::any_of(team.begin(), team.end(),
                               [&](const Unit& other) { return other.slot == slot; });
        };
        // Slot 0 means that none was given. "1,2@1,3" ends with slots 2, 1 and 3.
        if (unit.slot) continue;
        while (isTaken(free)) ++free;
        unit.slot = free;
    }
    return team;
}
