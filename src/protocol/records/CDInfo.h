#pragma once
#include "base/data/Described.h"

/// What a player has to wait for.
struct CDInfo {
    static constexpr const char* kToldAs = "CDInfo";

    /// When they last spoke in each channel.
    std::int64_t ChatWorldCD = 0, ChatLegionCD = 0, ChatPrivateCD = 0;
    /// Whether they have changed their name, which is free once, and when they may again.
    int ChangeName = 0;
    std::int64_t LastChangeTm = 0;
};
BOOST_DESCRIBE_STRUCT(CDInfo, (), (ChatWorldCD, ChatLegionCD, ChatPrivateCD, ChangeName, LastChangeTm))
