/*
 * Captions without "@" go to the caption lookup; behind "@", an id whose number is above 0 picks
 * the string table.
 */
#include "gamebase/window/layoutText.h"

#include "base/data/Value.h"
#include "base/text/qyLanguage.h"

std::string layoutText(std::string_view caption) {
    if (!caption.starts_with('@')) return getLayoutCaption(caption);
    const std::string_view id = caption.substr(1);
    const int number = static_cast<int>(toNumber(id));
    return number > 0 ? getStringTable(number) : getConfigTable(id);
}
