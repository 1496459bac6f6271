#pragma once
#include <string>

/// What goods cost in the store, as players read it: "￥6.99". An offer may tell its own price; else the
/// server's list of what it sells does, or our table. The store itself tells prices that nobody here knows.
std::string moneyText(int goodsId, double offered = 0);
