/*
 * Lets a player light the portraits of heroes they own, and relations whose portraits are all lit,
 * each once for its awards. Both requests check their own condition and end in activateOnce. An id
 * in one of the two lists of the kAtlas note is the whole record that its awards are spent.
 */
#include "localserver/Gains.h"
#include "localserver/Note.h"
#include "localserver/Tell.h"
#include "localserver/role/NewRole.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/HeroAtlas.h"
#include "tables/hero/qyHeroAtlasRelationTable.h"
#include "tables/hero/qyHeroAtlasTable.h"

namespace {

const Note<ActivePortraits> kAtlas{ActivePortraits::kToldAs, Told::AtLogin};

// The list must be the one inside the role's kAtlas note, not a copy: the new id has to last, and
// the answer is built from that note.
Reply activateOnce(Role& role, std::vector<int>& active, int id, const std::vector<Award>& awards) {
    if (std::ranges::count(active, id)) return EErrorCode::IllegalRequest;
    active.push_back(id);
    giveAwards(role, awards);
    return answerWith(kAtlas.of(role));
}

Reply activatePortrait(const Request& request) {
    Role& role = request.role;
    const auto* portrait = g_HeroAtlasTable.getRecord(request.body["Id"].integer());
    if (!portrait) return EErrorCode::IllegalRequest;
    if (!role.game.HeroList.find(portrait->tid)) return EErrorCode::NotOwned;
    return activateOnce(role, kAtlas.of(role).HeroAtlas, portrait->id, portrait->awardList);
}

Reply activateRelation(const Request& request) {
    ActivePortraits& atlas = kAtlas.of(request.role);
    const auto* relation = g_HeroAtlasRelationTable.getRecord(request.body["Id"].integer());
    if (!relation) return EErrorCode::IllegalRequest;
    const auto isLit = [&](int heroId) {
        const auto* portrait = g_HeroAtlasTable.getRecordByHero(heroId);
        // A hero without a portrait counts as unlit, so a relation that names one can't be
        // activated.
        return portrait && std::ranges::count(atlas.HeroAtlas, portrait->id) > 0;
    };
    if (!std::ranges::all_of(relation->tidList, isLit)) return EErrorCode::NotOwned;
    return activateOnce(request.role, atlas.HeroRelation, relation->id, relation->awardList);
}

/// Every other portrait still waits.
void lightHalf(Role& role) {
    for (const qyHeroAtlasRecord& portrait : g_HeroAtlasTable.records()) {
        // Takes the even ids among the heroes owned. No awards are given here, and activateOnce
        // will refuse these portraits later.
        if (portrait.id % 2 == 0 && role.game.HeroList.find(portrait.tid))
            kAtlas.of(role).HeroAtlas.push_back(portrait.id);
    }
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_HeroAtlas_Active_Req, activatePortrait},
    {MSG_ID::WS_HeroAtlas_RelationActive_Req, activateRelation},
};
const VeteranShare share{lightHalf};

}  // namespace
