#pragma once
#include "gamebase/window/RowList.h"
#include "protocol/records/PaidGoods.h"

/// Shows something for money, or the daily free gift, in a row of the template "goods" of gift/goods. Its
/// button buys or claims it.
void showGoodsCard(Row& card, const PaidGoods& goods);
/// The first awards in the lines of the template "contents" there.
void showContents(Row& card, const std::vector<Award>& awards);
