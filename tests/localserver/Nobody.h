/*
 * Answers each question about other players with null, false or nothing, so callers of find() must
 * expect null; shared() alone gives something real, a role that lives as long as this object.
 */
#pragma once
#include "localserver/Players.h"

/// A server without any other people, for services that are called directly.
struct Nobody : Players {
    Role* find(const ToldId&) override { return nullptr; }
    std::vector<Role*> online() override { return {}; }
    bool isOnline(const ToldId&) const override { return false; }
    std::vector<const Role*> everybody() override { return {}; }
    std::vector<ToldId> named(std::string_view, int) override { return {}; }
    std::vector<std::pair<ToldId, Value>> shown(std::string_view) override { return {}; }
    Value shownBy(const ToldId&, std::string_view) override { return {}; }
    Role& shared() override { return shared_; }

private:
    Role shared_;
};
