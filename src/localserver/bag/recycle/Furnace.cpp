/*
 * Melts hero fragments and equipment down into awards. Fragments go through meltFragments, which
 * takes payment before it gives the yield, and bag pieces through meltPiece. The services check
 * for empty requests and report failures as error codes.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/FurnaceYield.h"

namespace {

using enum ECommonAwardType;

/// Takes pairs of template id and count.
std::optional<EErrorCode> meltFragments(Role& role, const Value& pairs, ECommonAwardType kind) {
    for (const Value& pair : pairs.items()) {
        const auto stack = readAs<std::vector<int>>(pair);
        // A count below 1 is refused here, before it can reach payCosts as a zero or negative
        // price.
        if (stack.size() != 2 || stack[1] < 1) return EErrorCode::IllegalRequest;
        const Award fragments{kind, stack[0], stack[1]};
        if (const auto lack = payCosts(role, {fragments})) return lack;
        giveAwards(role, {yieldOfFragments(fragments)});
    }
    return std::nullopt;
}

/// False for a piece that isn't there.
bool meltPiece(Role& role, const Value& equipId) {
    // Only the bag is searched, so a worn piece counts as not owned.
    const EquipEntry* piece = role.game.BagEquipList.find(EquipEntry::idIn(equipId));
    if (!piece) return false;
    // The piece points into the bag list, so its yield has to be worked out before remove takes
    // the entry away.
    giveAwards(role, yieldOfPiece(*piece));
    reportDeed(role, Deed::DecomposeEquip);
    return role.game.BagEquipList.remove(piece->id());
}

Reply decomposeHeroFragments(const Request& request) {
    const Value& fragments = request.body["FragList"];
    if (fragments.empty()) return EErrorCode::IllegalRequest;
    if (const auto lack = meltFragments(request.role, fragments, HeroFrag)) return *lack;
    return Value::record();
}

Reply decomposeEquipment(const Request& request) {
    const Value &pieces = request.body["EquipList"], &fragments = request.body["FragList"];
    if (pieces.empty() && fragments.empty()) return EErrorCode::IllegalRequest;
    for (const Value& id : pieces.items()) {
        if (!meltPiece(request.role, id)) return EErrorCode::NotOwned;
    }
    if (const auto lack = meltFragments(request.role, fragments, EquipFrag)) return *lack;
    // Each melted piece has reported its own deed, but fragments count as one deed together: 2
    // pieces and 3 pairs of fragments make 3 deeds.
    if (!fragments.empty()) reportDeed(request.role, Deed::DecomposeEquip);
    return Value::record();
}

Reply resolveOnePiece(const Request& request) {
    if (!meltPiece(request.role, request.body["EquipId"])) return EErrorCode::NotOwned;
    return Value::record();
}

const RegisterServices<EFuncType::Smelt> services{
    {MSG_ID::WS_Equip_ConfirmResolve_Req, resolveOnePiece},
    {MSG_ID::WS_HeroFrag_Decompose_Req, decomposeHeroFragments},
    {MSG_ID::WS_Equip_Decompose_Req, decomposeEquipment},
};

}  // namespace
