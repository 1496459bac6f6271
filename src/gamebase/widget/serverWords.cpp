/*
 * Strips the tags off server texts; headings also lose '\r', get spaces for line breaks and are
 * trimmed.
 */
#include "gamebase/widget/serverWords.h"

#include "gamebase/widget/RichLabel.h"

std::string wordsOf(const ServerText& text, int id) { return RichLabel::plainText(text.marked(id)); }

std::string headingOf(const ServerText& text, int id) {
    std::string words = wordsOf(text, id);
    std::erase(words, '\r');
    std::ranges::replace(words, '\n', ' ');
    return std::string(trimmed(words));
}
