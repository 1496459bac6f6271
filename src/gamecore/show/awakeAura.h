#pragma once
#include "tables/hero/qyHeroTable.h"

/// The skeleton of the aura around an awakened hero.
inline std::string_view getAwakeJsonAtlasPath(int templateId) {
    return g_HeroTable.getOrEmpty(templateId).sex == ESexType::Female
               ? "animation/effect/juexing_female/juexing_female"
               : "animation/effect/shandianzi1/shandianzi1";
}
