#pragma once
#include "localserver/Players.h"

/// A server without any other people, for services that are called directly.
struct Nobody : Players {
    Role* find(std::int64_t) override { return nullptr; }
    std::vector<Role*> online() override { return {}; }
    std::vector<const Role*> everybody() override { return {}; }
    std::vector<std::int64_t> named(std::string_view, int) override { return {}; }
};
