#pragma once
#include <string_view>

#include "engine/Text.h"

// The look that all windows share, from ui/styles.xml.
namespace engine {

/// One of its text styles ("body", "title"), for labels that code makes.
TextStyle textStyle(std::string_view name);
/// One of its colours ("gold", "good", "bad") or "#rrggbb".
Color styleColor(std::string_view name);

/// The look that a label's tag asks for: below 1000, or without one, the default outline unless the text is
/// nearly black; from 8000 to 8999 the outline and shading of titles; others neither.
TextStyle styleByTag(TextStyle style, int tag);

}  // namespace engine
