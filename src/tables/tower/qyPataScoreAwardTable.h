/*
 * Declares the tower's own instance of the shared score award table.
 */
#pragma once
#include "tables/common/qyScoreAwardTable.h"

extern qyScoreAwardTable g_PataScoreAwardTable;
