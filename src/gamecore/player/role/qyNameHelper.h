#pragma once
#include <string>

/// Suggests names for new roles.
class qyNameHelper {
public:
    /// "" when the language has no parts of names.
    std::string randomName();

private:
    void load();

    std::vector<std::string> firstName_;
    std::vector<std::string> lastName_;
};
