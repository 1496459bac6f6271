#pragma once
#include "base/data/Described.h"

/// The battle pass.
struct BattlePassSettings {
    struct Track {
        /// As servers name it.
        std::string key;
        std::string name;
        /// What opens its high awards.
        int goodsId = 0;
    };
    std::vector<Track> tracks;
};
BOOST_DESCRIBE_STRUCT(BattlePassSettings::Track, (), (key, name, goodsId))
BOOST_DESCRIBE_STRUCT(BattlePassSettings, (), (tracks))

extern BattlePassSettings kZhanLingBase;

/// The player level that opens it.
constexpr int kBattlePassLevel = 18;
