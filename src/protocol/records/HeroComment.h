#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// What a player has said about a hero.
struct HeroComment {
    ToldId UUID;
    std::string RoleName;
    /// May hold colour markup and face codes.
    std::string Content;
    int ThumbCnt = 0;
    /// 1 once the player has given it a thumbs-up.
    int hasThumb = 0;

    static constexpr int kWriterVipLevel = 5;
};
BOOST_DESCRIBE_STRUCT(HeroComment, (), (UUID, RoleName, Content, ThumbCnt, hasThumb))
