#pragma once
#include "localserver/Players.h"

/// A server without any other people, for services that are called directly.
struct Nobody : Players {
    Role* find(std::int64_t) override { return nullptr; }
    std::vector<Role*> online() override { return {}; }
    bool isOnline(std::int64_t) const override { return false; }
    std::vector<const Role*> everybody() override { return {}; }
    std::vector<std::int64_t> named(std::string_view, int) override { return {}; }
    std::vector<std::pair<std::int64_t, Value>> shown(std::string_view) override { return {}; }
    Value shownBy(std::int64_t, std::string_view) override { return {}; }
    Role& shared() override { return shared_; }

private:
    Role shared_;
};
