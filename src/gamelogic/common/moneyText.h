#pragma once
#include <string>

/// A price that is paid in the store, as players read it: "￥6.99". The store tells those that nobody here
/// knows.
std::string moneyText(double price);
/// What goods cost: as the server's list has it, else as the table of what is sold.
double moneyPriceOf(int goodsId);
