#pragma once
#include "protocol/records/BattleInfo.h"

/// Battles without a server, between units as strong as the game's of their level, with the first quality and
/// star.
class qyCombatTest {
public:
    struct Unit {
        int templateId = 0;
        int slot = 0;
        int level = 20;
    };
    using Team = std::vector<Unit>;

    /// The battle that developers have always tried things with, by the hero table's own attributes.
    static BattleInfo createRecord();
    static BattleInfo createRecord(const Team& left, const Team& right, std::int64_t seed);

    /// Reads "1001,1002@5,7@9:30": template ids, each with a slot and a level if it matters. Units without a
    /// slot take the first ones that are free.
    static Team readTeam(std::string_view text);
};
