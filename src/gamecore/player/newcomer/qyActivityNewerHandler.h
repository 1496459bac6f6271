#pragma once

/// The second event for newcomers. The first one is the gift handler's.
class qyActivityNewerHandler {
public:
    bool isNewerNextTaskOpen() const;
    double getNewerNextTaskLeftTime() const;
    bool hasNewerNextTaskGift() const { return !firstNewerNextTask; }

    /// The player has looked at it since the login.
    bool firstNewerNextTask = false;
};
