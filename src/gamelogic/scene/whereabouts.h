#pragma once
#include <string_view>

class Value;
struct WndEntry;

// An answer may come when the player has gone on: nothing opens over a battle or a window to which they have
// come since, nor anew what they have closed, and nothing closes that they have opened again. `WndScene` and
// the steps of answers see to it by these.

/// Until it is decided a fight needs no line and no answer, so nobody waits over it for either.
bool isInFight();

/// The windows that are up, each with the number of its opening, and the battle that is on or chosen. The
/// channel notes it with every request.
Value wherePlayerIs();
void noteOpening(std::string_view wndClass);

/// Whether the answer in hand may open that window; without a name, whether it may ask the player something.
bool mayOpenNow(std::string_view wndClass = {});
/// Whether a window hasn't been opened anew since the request went out whose answer is in hand.
bool isAsWhenAsked(const WndEntry& wnd);
/// The same, and it was up then.
bool wasAskedIn(const WndEntry& wnd);
