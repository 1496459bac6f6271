#pragma once

enum class ESubRoleInfoType;

/// Tells the distribution channel about the role.
void submitRoleInfoByChannel(ESubRoleInfoType moment);
