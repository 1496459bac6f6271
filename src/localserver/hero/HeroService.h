#pragma once

#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "tables/hero/qyHeroTable.h"

/// The service of a request whose TemplateId must name a hero of the player.
template <Reply (*serve)(const Request&, HeroEntry&, const qyHeroRecord&)>
Reply forHero(const Request& request) {
    HeroEntry* hero = ownedHero(request.role, request.body["TemplateId"].integer());
    if (!hero) return EErrorCode::NotOwned;
    return serve(request, *hero, g_HeroTable.getOrEmpty(hero->id()));
}
