#pragma once

struct qyFunctionUnlockRecord;

/// Notices of features that have opened. They wait until the player is back in the bare city, and over a
/// restart of the game.
///
///     g_Self->part<NewFunctionQueue>().pushHomeFunShow(function)
class NewFunctionQueue {
public:
    NewFunctionQueue() { readLocalWaitFunShowList(); }
    /// Those that still waited when the game was left.
    void readLocalWaitFunShowList();
    void pushHomeFunShow(const qyFunctionUnlockRecord& function);
    /// Null where nothing waits.
    const qyFunctionUnlockRecord* oldest() const {
        return waitShowNewFunList_.empty() ? nullptr : waitShowNewFunList_.front();
    }
    /// As it is told. It never waits again.
    void popHomeFunShow(const qyFunctionUnlockRecord& function);
    bool wasTold(const qyFunctionUnlockRecord& function) const { return told_.contains(&function); }
    /// Queues what has opened with the player's levels since the last call, be it before a restart.
    void noticeNewLevels();
    /// Every frame: whoever comes back to the city hears the oldest notice, or is offered a gift.
    void checkNewFunction();
    /// Until the next sign-in: what the server has refused may be refused for good.
    void stopOfferingGift() { isGiftRefused_ = true; }

private:
    void offerGift() const;
    static void setNewFunLocalFlag(const qyFunctionUnlockRecord& function, bool isWaiting);

    std::vector<const qyFunctionUnlockRecord*> waitShowNewFunList_;
    std::set<const qyFunctionUnlockRecord*> told_;
    bool lastOnlyMainVisible_ = false;
    bool isGiftRefused_ = false;
    int lastLevel_ = 0;  ///< 0 until it is read from the device
};
