#pragma once
#include <map>

/// The player's strongest heroes by slot: five in the cells of a formation, the sturdy ones in front, and the
/// next ones on the supporters' slots that are open. An unknown formation is the first one.
std::map<int, int> autoLineUp(int techId);
/// Those who fight now in the cells of that formation, likewise; the other cells are empty.
std::map<int, int> fightersIn(int techId);
