#pragma once
#include "programs/balance/ModelPlayer.h"

/// How somebody raises heroes.
enum class Raises {
    /// By all that is open, as a diligent player does.
    ByEveryWay,
    /// Levels, qualities, stars, skills, equipment and techs, as the tasks ask for.
    ByTheTasks,
    /// The same, but only when a defeat advises it. Else heroes grow by their victories alone.
    AfterDefeats,
};

/// Draws heroes in the tavern, and lines up the best five.
void chooseHeroes(ModelPlayer& player);
/// Raises the five by what the tasks ask for, as far as it goes.
void raiseHeroes(ModelPlayer& player);
/// And by all else that is open.
void raiseByEveryWay(ModelPlayer& player);
