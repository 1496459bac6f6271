#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"

/// Adds to the game login's answer what has to be worked out first. What is only kept is a `Note` that is
/// `Told::AtLogin`.
using OnLoginAnswer = Hook<struct LoginAnswerMoment, const Role&, Value&>;

/// The same for the answer that follows once the player is in the game: the activities and their tasks.
using OnGameComplete = Hook<struct GameCompleteMoment, const Role&, Value&>;

/// All that the client is told of its player on the way in, and again when it asks to catch up.
Value loginAnswer(const Role& role);
/// The server's clock, as answers tell it.
Value gameEnvironment();
