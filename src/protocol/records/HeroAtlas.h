#pragma once
#include "base/data/Described.h"

/// The ids of the active portraits and relations.
struct ActivePortraits {
    static constexpr const char* kToldAs = "HeroAtlas";

    std::vector<int> HeroAtlas;
    std::vector<int> HeroRelation;
};
BOOST_DESCRIBE_STRUCT(ActivePortraits, (), (HeroAtlas, HeroRelation))
