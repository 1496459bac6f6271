#pragma once
#include "localserver/Hook.h"
#include "localserver/Role.h"
#include "localserver/role/Start.h"

struct Account;

/// A feature's share of every new role, where the defaults of its notes aren't enough.
using OnNewRole = Hook<struct NewRoleMoment, Role&>;
/// What a veteran has on top of that, in the feature's `Veteran….cpp`. Level and VIP come `First`; heroes,
/// bag and campaign `Early`; the line-up is counted after all.
using VeteranShare = Hook<struct VeteranMoment, Role&>;

/// What a new player begins with: config/localserver/newRole.json and the features' shares. A beginner has
/// what beginner.json names in place of that.
Role newRole(const Account& account, Start start, Players* server = nullptr);
