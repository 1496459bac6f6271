#pragma once
#include <string>
#include <string_view>

/// How a feature works, in paragraphs: ruleText("Arena"). "" for a rule that there isn't.
std::string ruleText(std::string_view rule);
