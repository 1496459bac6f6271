#pragma once
#include <functional>
#include <string>
#include <string_view>

/// What the player is told of a lost battle.
struct WhyLost {
    /// How it ended: who was left, and which limit decided.
    std::string ending;
    /// What would have helped most; empty where nothing stands out.
    std::string advice;
    /// The button of the defeat window that leads there.
    std::string_view button;
    /// Where it leads if not to the button's usual place.
    std::function<void()> go;
};

/// Of the last battle, which still lies under the window that tells it.
WhyLost whyLost();

/// Somebody owned could take a free place in the line-up.
bool canFieldMore();
