#pragma once
#include "localserver/Residents.h"

/// A player as lists show them: the card with office and legion.
Value listedPlayer(const Role& role);
Value listedPlayer(const GameData& other);
Value listedPlayer(const Resident& player);
