#pragma once
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"

/// The toast: a short message over whatever is on the screen, which takes the place of the last one.
///
///     g_Bubble.bubbleInfo(10015, rounds);    an interface text, with the values of its placeholders
///     g_Bubble.bubbleInfo(errorText);
class qyBubble {
public:
    /// Waits `delay` seconds first, where that is below 2; shows whole for `hold` seconds.
    void bubbleInfo(std::string_view text, double delay = 0, double hold = 1.5);
    template <class... Values>
    void bubbleInfo(int textId, const Values&... values) {
        bubbleInfo(std::string_view(formatText(textId, values...)));
    }
};
inline qyBubble g_Bubble;
