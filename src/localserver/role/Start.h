#pragma once

/// What a new account's role begins as.
enum class Start {
    Newcomer,
    /// Of high level, with every feature open, much of everything and room left to grow.
    Veteran,
};
