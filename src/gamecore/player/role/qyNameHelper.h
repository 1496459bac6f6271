#pragma once
#include <array>
#include <string>

/// Suggests names for new roles.
class qyNameHelper {
public:
    /// One that suits a lord or a lady. "" when the language has no parts of names.
    std::string randomName(bool isMale);

private:
    void load();

    std::vector<std::string> firstName_;
    /// For ladies and for lords; most are for both.
    std::array<std::vector<std::string>, 2> lastName_;
};
