#pragma once
#include "protocol/records/ItemEntry.h"

enum class EBatchType;
struct UnsentRequest;
struct qyItemRecord;

/// No sale brings more gold.
constexpr double kMostGoldASale = 100'000'000;

/// The gold that the stacks sell for.
double sellValueOf(const std::vector<ItemEntry>& stacks);
void sellStacks(const std::vector<ItemEntry>& stacks);
/// Takes an offer that gives things for others or for points so many times.
UnsentRequest takeOffer(EBatchType mode, const Value& actId, const Value& index, int count);
/// Boxes or gift cards.
void openItems(const qyItemRecord& item, int count);
/// How many boxes the keys in the bag open; nothing for a box that needs none.
std::optional<int> keysHeldFor(const qyItemRecord& box);
/// Names the key of which there are too few.
void tellLackOfKeys(const qyItemRecord& box);
