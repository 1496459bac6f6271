#pragma once
#include "platform/Registered.h"

/// What is looked after whenever an answer has taken its steps: for what many of them may tell, and the game
/// login too. Beside the answers of its feature:
///
///     const AfterAnswers followed = {followMembership};
using AfterAnswers = platform::Registered<void (*)()>;
