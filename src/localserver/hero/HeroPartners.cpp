/*
 * Links heroes as master and partner. The link is kept at both ends, as MasterTid in the partner
 * and as an id in the master's PartnerList, so both must change together. Old links are cut
 * through dismiss before putOn writes a new one.
 */
#include "localserver/Services.h"
#include "localserver/hero/Heroes.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

// Clears both ends. The place in the master's list becomes 0 instead of being erased, so that the
// other partners keep their places.
void dismiss(Role& role, int partnerId) {
    HeroEntry* partner = ownedHero(role, partnerId);
    if (!partner) return;
    if (HeroEntry* master = ownedHero(role, std::exchange(partner->PartnerInfo.MasterTid, 0)))
        std::ranges::replace(master->PartnerInfo.PartnerList, partnerId, 0);
}

/// The partner leaves its last master, and its own partners leave it.
Reply putOn(const Request& request) {
    Role& role = request.role;
    const int place = request.body["Index"].integer();
    HeroEntry* master = ownedHero(role, request.body["HeroTemplateId"].integer());
    HeroEntry* partner = ownedHero(role, request.body["PartnerTemplateId"].integer());
    if (!master || !partner) return EErrorCode::NotOwned;
    const auto* places = g_HeroServantTable.getRecord(master->id());
    // A hero that serves can't be a master. Together with the dismissal of the partner's own
    // partners below, this keeps links one step deep.
    if (!places || place < 1 || place > kPartnerPlaces || master == partner ||
        master->PartnerInfo.MasterTid != 0)
        return EErrorCode::IllegalRequest;
    if (master->HeroBaseInfo.Level < places->slots.number(place).attrLevel)
        return EErrorCode::HeroLevelTooLow;
    if (std::ranges::count(role.game.Formation.Layout, partner->id())) return EErrorCode::HeroInLineUp;

    for (int own = 1; own <= kPartnerPlaces; ++own) dismiss(role, partner->PartnerInfo.at(own));
    dismiss(role, partner->id());
    // Whoever held the place must lose its MasterTid before its id is overwritten, or it would go
    // on serving a master that no longer lists it.
    dismiss(role, master->PartnerInfo.at(place));
    // Makes sure that place - 1 exists in a shorter list; added places are 0, which means free.
    master->PartnerInfo.PartnerList.resize(kPartnerPlaces);
    master->PartnerInfo.PartnerList[place - 1] = partner->id();
    partner->PartnerInfo.MasterTid = master->id();
    return Value::record();
}

Reply putDown(const Request& request) {
    const HeroEntry* master = ownedHero(request.role, request.body["HeroTemplateId"].integer());
    const int partner = master ? master->PartnerInfo.at(request.body["Index"].integer()) : 0;
    if (partner == 0) return EErrorCode::NotOwned;
    dismiss(request.role, partner);
    return Value::record();
}

const RegisterServices<EFuncType::Follower> services{
    {MSG_ID::WS_Hero_PutOnPartner_Req, putOn},
    {MSG_ID::WS_Hero_PutDownPartner_Req, putDown},
};

}  // namespace
