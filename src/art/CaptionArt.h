#pragma once
#include "art/Subject.h"

// Pictures that are written words: titles, stamps, badges. What they say stands in ui/captions.csv.
namespace art {

bool hasCaption(const std::string& path);
void caption(Painter& painter, const Subject& subject);
Size captionSize(const std::string& path);

}  // namespace art
