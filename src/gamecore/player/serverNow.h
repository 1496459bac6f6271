#pragma once

/// The server's time in seconds since 1970: what every countdown, expiry and daily mark is held against.
double serverNow();
/// Seconds since midnight in the server's zone.
double serverTimeOfDay();
