#pragma once
#include "localserver/Accounts.h"
#include "localserver/Role.h"

/// What a new player begins with: config/localServer/newRole.json. The role bears a name and is past the
/// tutorial.
Role newRole(const Account& account);
