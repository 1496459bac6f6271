#pragma once

#include "gamebase/window/Parts.h"

struct qyFateRecord;

/// "物攻+20%"
std::string fateBonusText(const qyFateRecord& fate);

/// Fills the template "fate" of hero/hero_fates: the bonus, lit while it holds, and the names that it asks
/// for. Its button leads to where the piece is found, or to each of the heroes in turn.
void showFate(Parts& cell, const qyFateRecord* fate);
