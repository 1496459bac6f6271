#pragma once
#include <string_view>

/// The places that tasks, hints and notices may name. Where each leads stands in gamelogic/scene/qyLinkHelper.cpp.
inline constexpr std::string_view kLinkKeys[] = {
    "normalLevel", "eliteLevel", "nightmareLevel", "normalSweep", "forceTreasure", "formation", "daily",
    "success", "hero", "xilian", "fate", "suicong", "hero_levelup", "hero_phase", "hero_skill", "hero_star",
    "hero_fate", "yaollingge", "herosoul_levelup", "pub", "timehero", "equip", "fuling", "cuilian",
    "upstars", "zhuangbeijinjie", "equip_upgrade", "equip_starup", "equip_compose", "equip_cuilian",
    "equip_emchant", "equip_fate", "equipDecompose", "bagualu", "heroDecompose", "huilu", "tech",
    "tech_formation", "tech_parter", "magic", "god_levelup", "god_starup", "god_skill", "arena", "trial",
    "trial_1", "trial_2", "trial_3", "trial_4", "trial_5", "bgz", "pata", "kingroad", "world",
    "world_resgold", "world_resgod", "world_resexp", "world_task", "world_boss", "world_shop", "friend",
    "friend_boss", "friendboss", "chat", "chatgift", "legion", "legion_luckcat", "legion_party",
    "legion_boss", "legion_donate", "minecross", "office", "kuafuzhan", "shop", "mysteryshop", "arenashop",
    "exchangeGold", "exchangeFood", "exchangeTili", "exchangeGemOpenHole", "exchangeSkillBook", "vip",
    "vip_first", "vipTequan", "activity", "desire", "luckcat", "tili", "sign", "gmactivity", "robber",
    "wawaji", "farm", "csworship", "WarPath",
};
