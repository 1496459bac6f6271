#pragma once
#include <string>
#include <string_view>

/// What differs from one installation to another, from config/client.json: addresses of the servers and the
/// salts that the client shares with them. "" for a name that isn't there.
const std::string& clientSetting(std::string_view name);
