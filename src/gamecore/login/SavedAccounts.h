#pragma once
#include <string>
#include <vector>

/// An account that was used on this device, as the sign-in panel offers it.
struct SavedAccount {
    std::string account;
    std::string pwd;
    std::string token;
};

/// The latest five accounts, the last one used first. The file holds their passwords and tokens encrypted.
std::vector<SavedAccount> getLocalAccount();
/// The account's other names go, for a password that was changed would stay wrong there.
void saveLocalAccount(const SavedAccount& entry, const std::vector<std::string>& otherNames = {});
void delLocalAccount(std::string_view account);
