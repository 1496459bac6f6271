#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyEquipQualityTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroFragTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

using enum ECommonAwardType;

/// Of the gold that went into a piece's levels.
constexpr double kShareReturned = 0.8;

Award soulOfHeroFragment(int heroId) {
    return {Soul, 0, g_HeroFragTable.getHunyunNum(g_HeroTable.getOrEmpty(heroId).rarity).value_or(0)};
}

Award soulOfEquipFragment(int templateId) {
    const EItemQuality quality = g_ItemTable.getOrEmpty(templateId).quality;
    return {EquipSoul, 0, g_EquipQualityTable.getOrEmpty(quality).decomposeEquipFrag};
}

/// Takes pairs of template id and count.
std::optional<EErrorCode> meltFragments(Role& role, const Value& pairs, ECommonAwardType kind,
                                        Award (*yieldOfOne)(int)) {
    for (const Value& pair : pairs.items()) {
        const auto stack = readAs<std::vector<int>>(pair);
        if (stack.size() != 2 || stack[1] < 1) return EErrorCode::IllegalRequest;
        if (const auto lack = payCosts(role, {{kind, stack[0], stack[1]}})) return lack;
        const Award one = yieldOfOne(stack[0]);
        role.earn(one.awardType, static_cast<double>(one.awardCount) * stack[1]);
    }
    return std::nullopt;
}

/// Its gems go back into the bag. False for a piece that isn't there.
bool meltPiece(Role& role, const Value& equipId) {
    const EquipEntry* piece = role.game.BagEquipList.find(EquipEntry::idIn(equipId));
    if (!piece) return false;
    double spent = 0;
    for (int level = 1; level < piece->Level; ++level)
        spent += equipLevelCost(piece->TemplateId, level).value_or(0);
    role.earn(Gold, std::floor(spent * kShareReturned));
    role.earn(EquipSoul, g_EquipQualityTable.getOrEmpty(piece->Quality).decomposeEquip);
    for (const EquipEntry::Hole& hole : piece->GemList) {
        if (hole.TemplateId > 0) giveAwards(role, {{Item, hole.TemplateId, 1}});
    }
    reportDeed(role, Deed::DecomposeEquip);
    return role.game.BagEquipList.remove(piece->id());
}

Reply decomposeHeroFragments(const Request& request) {
    const Value& fragments = request.body["FragList"];
    if (fragments.empty()) return EErrorCode::IllegalRequest;
    if (const auto lack = meltFragments(request.role, fragments, HeroFrag, soulOfHeroFragment)) return *lack;
    return Value::record();
}

Reply decomposeEquipment(const Request& request) {
    const Value &pieces = request.body["EquipList"], &fragments = request.body["FragList"];
    if (pieces.empty() && fragments.empty()) return EErrorCode::IllegalRequest;
    for (const Value& id : pieces.items()) {
        if (!meltPiece(request.role, id)) return EErrorCode::NotOwned;
    }
    if (const auto lack = meltFragments(request.role, fragments, EquipFrag, soulOfEquipFragment))
        return *lack;
    return Value::record();
}

Reply resolveOnePiece(const Request& request) {
    if (!meltPiece(request.role, request.body["EquipId"])) return EErrorCode::NotOwned;
    return Value::record();
}

const RegisterServices services{
    {MSG_ID::WS_Equip_ConfirmResolve_Req, resolveOnePiece},
    {MSG_ID::WS_HeroFrag_Decompose_Req, decomposeHeroFragments},
    {MSG_ID::WS_Equip_Decompose_Req, decomposeEquipment},
};

}  // namespace
