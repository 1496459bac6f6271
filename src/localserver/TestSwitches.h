#pragma once
#include <functional>
#include <optional>
#include <random>
#include <string>

#include "protocol/ErrorCode.h"

struct Role;

/// Lets tests reach what is otherwise hard to hit.
struct TestSwitches {
    /// The seed of every battle and every drop from now on.
    std::optional<int> seed;
    /// Changes each new role before its player first sees it.
    std::function<void(Role&)> prepareRole;
    /// Refuses the game's next request.
    std::optional<EErrorCode> refuseNext;

    // What becomes of the next answer.
    /// Goes out in its place.
    std::optional<std::string> replaceNext;
    /// It gets lost.
    bool dropNext = false;
    /// The connection closes before it is sent.
    bool hangUpNext = false;

    /// Seconds until answers go out, where there are sockets.
    double delay = 0;

    /// What is sent for an answer; nothing when the connection is to close instead.
    std::optional<std::string> spoil(std::string answer) {
        if (std::exchange(hangUpNext, false)) return std::nullopt;
        return std::exchange(replaceNext, std::nullopt).value_or(std::move(answer));
    }
    int newSeed() const { return seed ? *seed : static_cast<int>(std::random_device()() >> 2) + 1; }
};
