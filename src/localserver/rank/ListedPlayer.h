#pragma once
#include "localserver/Residents.h"

/// A player as lists show them: the card with office and legion.
Value listedPlayer(const Role& role);
Value listedPlayer(const GameData& other);
Value listedPlayer(const Resident& player);
/// The page that shows it of people.
constexpr const char* kListedPlayer = "Player";
/// Anybody, as `role` finds them. Nothing for an id that nobody has.
Value listedPlayer(const Role& role, const ToldId& playerId);
