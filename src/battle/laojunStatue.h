#pragma once

/// The statue of Laojun is a boss that is there to be hit: it doesn't run in, can't be controlled and bears
/// more than other bosses.
constexpr int kLaojunStatue = 601;
