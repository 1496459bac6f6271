#pragma once

/// What a new account's role begins as.
enum class Start {
    /// As players begin: on level 1, without a name, before the story and all guides.
    Beginner,
    /// Past the tutorial, with a name.
    Newcomer,
    /// Of high level, with every feature open, much of everything and room left to grow.
    Veteran,
};
