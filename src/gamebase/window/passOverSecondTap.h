#pragma once

/// Another tap in the same place doesn't count for a moment. The second of two quick ones would find what the
/// first has put under the finger: another button of the same list, or a question's answer. Where nobody has
/// touched anything for a while, no tap counts anywhere: it was meant for what has just gone by itself.
void passOverSecondTap();
bool isSecondTapPassedOver();
/// Whether nobody has touched anything for so long that what happens now, happens by itself.
bool movesByItself();
/// The next touch isn't a second one, whatever has opened: the game itself makes it.
void letNextTapCount();
