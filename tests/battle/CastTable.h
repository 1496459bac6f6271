#pragma once
#include <initializer_list>
#include <source_location>
#include <string>
#include <string_view>

/// One cast on a fixed field and what must come of it, in the words of docs/battle.md:
///
///     {"1 awake", "@18 >1x0.7 ?300 1+CHENMO:2"},
struct CastRow {
    std::string_view cast;
    std::string_view outcome;
    std::source_location where = std::source_location::current();
};

/// Each row is cast on a field of its own by the unit whose file gives it that name, or of that number.
void expectCasts(std::string_view unit, std::initializer_list<CastRow> rows);

/// What comes of a cast, in the same words.
std::string outcomeOf(int unit, std::string_view cast);
