#pragma once
#include "base/data/Value.h"

// What a player has reached in the operators' activities is theirs. Everything else is what the file says
// today, so that a mended price reaches everybody.

bool isKindOfActivity(std::string_view kind);

/// Files of earlier versions name what players begin with, which isn't for the operators to say.
void removeProgress(std::string_view kind, Value& activity);

/// Brings what was reached into the activity as the operators have written it.
void takeProgress(std::string_view kind, const Value& reached, Value& activity);

/// Whether nothing else differs. What a service changes besides would be gone with the next sign-in.
bool differsInProgressOnly(std::string_view kind, const Value& one, const Value& other);
