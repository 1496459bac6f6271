#pragma once
#include "base/data/Value.h"
#include "gamelogic/net/onTheseTerms.h"

enum class EBatchType;

/// What goes and what comes when an offer is taken so many times. An offer of tokens names them as its
/// "TemplateId". `award` is for offers that don't name what they give.
Deal tradeOf(EBatchType mode, const Value& offer, int times, const Value& award);
/// "庆典花灯×50 → 洗髓石×100".
std::string tradeText(const Deal& trade);
