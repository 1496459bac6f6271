#pragma once
#include "base/text/ServerText.h"

// For labels, which have one colour.

/// The words alone, with their line breaks.
std::string wordsOf(const ServerText& text, int id = 0);
/// The same on one line.
std::string headingOf(const ServerText& text, int id = 0);
