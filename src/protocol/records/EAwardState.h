#pragma once

/// The `State` of a task, a chest or a pack: whether the player may take its award.
enum class EAwardState { NotReached = 0, Waiting = 1, Taken = 2 };
