#pragma once
#include "localserver/Role.h"
#include "localserver/login/Accounts.h"

/// What a new player begins with: config/localserver/newRole.json. The role bears a name and is past the
/// tutorial.
Role newRole(const Account& account);
