#pragma once

/// A hero who can be had now, for nothing or for what has no other use.
struct Recruit {
    bool (*waits)();
    /// What tells the player of it.
    int text;
    /// Leads there.
    void (*go)();
    bool isDraw = false;
};

/// The first that waits. Null for none.
const Recruit* waitingRecruit();
