#pragma once
#include "tables/legionwar/LegionWarEnums.h"

/// When the legions' war has its phases, in the server's seconds. There is one war a day, in the evening.
struct WarCalendar {
    std::int64_t ApplyStartTm = 0, ApplyEndTm = 0;
    std::int64_t FightStartTm = 0, FightEndTm = 0;
    std::int64_t NextApplyStartTm = 0;

    /// By the clock alone: a war may be decided before its time is up.
    ELegionWarState phase() const;
};

/// Of the war that is on.
WarCalendar warCalendar();
/// Of the one that began with its applications then.
WarCalendar warCalendar(std::int64_t applyStart);
/// When a phase of that war, or else of the next one, begins. Tests set their clock to it.
std::int64_t nextStartOf(ELegionWarState phase);
