#pragma once
#include "tables/bag/qyGemsComposeTable.h"

// What the decompose centre promises, and the server keeps to.

constexpr int kGemsToCompose = 5;
constexpr int kFastComposeVip = 7;

int gemLevelOf(int templateId);
/// What these gems may be composed to: one gem of the next level for each of their shapes. Those of the
/// highest level make another of it.
std::vector<const xkGemsComposeRecord*> gemsComposedOf(const std::vector<int>& gems);

/// The player level from which heroes and equipment can pass on their growth.
int inheritanceLevel();
/// In diamonds.
int inheritanceCost(int vipLevel);
