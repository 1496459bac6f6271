#pragma once
#include <string>

enum class EBatchType;
class Value;

/// What goes and what comes when an offer is taken so many times: "庆典花灯×50 → 洗髓石×100". An offer of
/// tokens names them as its "TemplateId". `award` is for offers that don't name what they give.
std::string tradeText(EBatchType mode, const Value& offer, int times, const Value& award);
