#pragma once
#include "programs/balance/ModelPlayer.h"
#include "tables/city/CityEnums.h"

/// How somebody raises heroes.
enum class Raises {
    /// By all that is open, as a diligent player does.
    ByEveryWay,
    /// Levels, qualities, stars, skills, equipment and techs, as the tasks ask for.
    ByTheTasks,
    /// The same, but only when a defeat advises it. Else heroes grow by their victories alone.
    AfterDefeats,
};

/// Puts what the player has into one thing that makes the five stronger.
struct WayToGrow {
    std::string_view name;
    EFuncType opens;
    void (*take)(ModelPlayer& player);

    bool isOpenAt(int level) const;
};
const std::vector<WayToGrow>& waysOfTheTasks();
/// Those that no task asks for, in the order in which they open.
const std::vector<WayToGrow>& otherWaysToGrow();
/// Those for which heroes would have to wait. The model doesn't take them.
const std::vector<WayToGrow>& waysForDiamonds();

/// Draws heroes in the tavern, and lines up the best five.
void chooseHeroes(ModelPlayer& player);
/// Raises the five by what the tasks ask for, as far as it goes.
void raiseHeroes(ModelPlayer& player);
/// And by all else that is open.
void raiseByEveryWay(ModelPlayer& player);
