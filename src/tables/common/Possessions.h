#pragma once
#include <string>
#include <vector>

#include "tables/common/Award.h"

// What players get and what is asked of them, over all design data. The checks of the tables and settings
// note both as they come by.

void noteGiven(const Award& award);
void noteAsked(const Award& price);

/// Names what is asked for and can't be had, and what can be had and is good for nothing.
std::vector<std::string> checkPossessions();
