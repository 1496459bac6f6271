/*
 * Lets a player improve a piece of equipment: its level, refining, stars and quality, and its
 * holes with their gems. Requests pass through forPiece, which finds the piece, hands a copy to
 * the work and writes it back with fresh attributes if the work does not refuse. A work therefore
 * changes only the copy's fields and need not recount, while payments and returned gems act on the
 * player at once. Where chance is involved, the dice come from the request and are thrown after
 * the payment.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/Services.h"
#include "localserver/bag/Equipment.h"
#include "protocol/bag/EquipRules.h"
#include "protocol/bag/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyEquipUpStarTable.h"
#include "tables/bag/qyItemTable.h"

namespace {

// Added to SLucky after each failed try for a star.
constexpr int kLuckOfAFailure = 20;

/// Serves a request about the piece in its SrcSlot, and counts the piece's attributes anew.
template <Reply (*work)(const Request&, EquipEntry&)>
Reply forPiece(const Request& request) {
    const auto slot = readAs<EquipSlot>(request.body["SrcSlot"]);
    EquipEntry* found = pieceAt(request.role, slot);
    if (!found) return EErrorCode::NotOwned;

    // The work gets a copy, so a refusal leaves the player's piece untouched. This covers the
    // piece alone: what a work takes from the role is not given back. The pointer is used again
    // afterwards, so a work must not move the player's pieces about.
    EquipEntry piece = *found;
    const Reply reply = work(request, piece);
    if (reply.refusal) return reply;
    recount(piece);
    *found = std::move(piece);
    return reply;
}

// --- Levels, refining, stars, quality ---------------------------------------------------------------------

Reply raiseLevel(const Request& request, EquipEntry& piece) {
    const int level = request.body["ToLevel"].integer();
    if (level <= piece.Level) return EErrorCode::IllegalRequest;
    // A piece cannot pass the level of its player. ToLevel is the level to reach, not the number
    // of steps.
    if (level > request.role.level()) return EErrorCode::HeroAtItsHeight;
    if (const auto lack = payCosts(request.role, {equipLevelsCost(piece, level)})) return *lack;
    // The deed counts the levels gained, so it has to be reported before the old level is
    // overwritten.
    reportDeed(request.role, Deed::UpgradeEquip, level - piece.Level);
    piece.Level = level;
    return Value::record();
}

/// Takes no more stones than bring the piece to its own level.
Reply refine(const Request& request, EquipEntry& piece) {
    const qyItemRecord& stone = g_ItemTable.getOrEmpty(request.body["ItemTid"].integer());
    const int count = request.body["Count"].integer();
    if (!stone.isMaterial(EMaterialType::EquipCuilian) || piece.Quality < kLowestForRefining)
        return EErrorCode::IllegalRequest;
    if (piece.CLevel >= piece.Level) return EErrorCode::HeroAtItsHeight;
    const Award one{ECommonAwardType::Item, stone.id, 1};
    // The player must hold all the stones offered, even if fewer are used in the end.
    if (const auto lack = lackOf(request.role, {one}, count)) return *lack;
    const double useful = std::ceil(refiningMissing(piece) / stone.virtualValue);
    // With 250 missing and stones worth 100, 3 are useful: of 10 offered 3 are taken, of 2 offered
    // both. Clamping before the cast also keeps a huge quotient within an int.
    const int used = static_cast<int>(std::clamp<double>(useful, 1, count));
    if (const auto lack = payCosts(request.role, {one}, used)) return *lack;
    const Refining reached = refinedBy(piece, stone.virtualValue * used);
    piece.CLevel = reached.level;
    piece.CExp = reached.exp;
    return Value::record();
}

/// Failures gather luck, and full luck makes the next try sure.
Reply tryForStar(const Request& request, EquipEntry& piece) {
    const auto* star = g_EquipUpStarTable.getRecord(piece.Star);
    if (piece.Quality < kLowestForStars) return EErrorCode::IllegalRequest;
    if (!star || piece.Star >= g_EquipUpStarTable.getMaxLevel()) return EErrorCode::HeroAtItsHeight;
    if (const auto lack = payCosts(request.role, equipStarCosts(*star))) return *lack;
    Dice dice = diceFor(request);
    // The throw lies from 0 up to but not including 100, so a chance of 100 cannot fail and a
    // chance of 0 cannot succeed.
    const bool rises = std::uniform_real_distribution(0.0, 100.0)(dice) < equipStarChance(piece);
    piece.Star += rises;
    // Luck stops at the row's luckyValue: with 50, failures bring it to 20, 40 and 50. Success
    // empties it.
    piece.SLucky = rises ? 0 : std::min(piece.SLucky + kLuckOfAFailure, star->luckyValue);
    // A failed try is an answer and not a refusal; as a refusal, forPiece would throw away the
    // luck just gathered.
    return Value::record({{"Result", rises ? 1 : 0}});
}

Reply raiseQuality(const Request& request, EquipEntry& piece) {
    // No costs means that there is no higher quality. They are worked out while the piece still
    // has its old quality.
    const std::vector<Award> costs = equipQualityCosts(piece);
    if (costs.empty()) return EErrorCode::HeroAtItsHeight;
    if (const auto lack = payCosts(request.role, costs)) return *lack;
    piece.Quality = static_cast<EItemQuality>(static_cast<int>(piece.Quality) + 1);
    return Value::record();
}

// --- Holes and gems ---------------------------------------------------------------------------------------

/// All kinds of hole material count together.
std::optional<EErrorCode> payHoleMaterial(Role& role, int count) {
    for (const qyItemRecord& item : g_ItemTable.records()) {
        const ItemEntry* held = role.game.BagItemList.find(item.id);
        if (!held || !item.isMaterial(EMaterialType::GemOpenHole)) continue;
        // Kinds are used up in the table's order: for 5, with 3 of one kind and 4 of the next, it
        // takes 3 and then 2.
        const int taken = std::min(count, held->Count);
        Role::take(role.game.BagItemList, item.id, taken);
        count -= taken;
    }
    return count > 0 ? std::optional(EErrorCode::NotEnoughItems) : std::nullopt;
}

EGemShape anyShape(Dice& dice) {
    // Shapes are equally likely and run from 1 to Soli, so this relies on the enum having no gaps
    // there; a shape placed after Soli would not be drawn.
    return static_cast<EGemShape>(std::uniform_int_distribution(1, static_cast<int>(EGemShape::Soli))(dice));
}

void returnGem(Role& role, EquipEntry::Hole& hole) {
    // The hole is emptied in the same step in which the gem goes to the bag, so it cannot be
    // returned twice. Empty holes are left alone, and callers need not check.
    if (hole.TemplateId != 0) Role::add(role.game.BagItemList, std::exchange(hole.TemplateId, 0), 1);
}

EquipEntry::Hole* namedHole(const Request& request, EquipEntry& piece) {
    const int index = request.body["Index"].integer();
    // Index counts from 1. The pointer leads into the piece's own list, so it holds only until
    // that list grows or shrinks.
    return index >= 1 && index <= std::ssize(piece.GemList) ? &*(piece.GemList.begin() + index - 1) : nullptr;
}

Reply openHole(const Request& request, EquipEntry& piece) {
    // The row is that of the hole to come: a piece with 2 holes looks up row 3, and a missing row
    // means that there is no room for more.
    const auto* next = g_EquipHoleTable.getRecord(static_cast<int>(piece.GemList.size()) + 1);
    if (!next) return EErrorCode::HeroAtItsHeight;
    if (piece.Quality < kLowestForGems || piece.Level < next->lvl) return EErrorCode::IllegalRequest;
    if (const auto lack = payHoleMaterial(request.role, next->cost)) return *lack;
    Dice dice = diceFor(request);
    piece.GemList.push_back({.GemShape = anyShape(dice)});
    return Value::record();
}

/// Gems that no longer fit go back to the bag.
Reply rerollHoles(const Request& request, EquipEntry& piece) {
    if (piece.GemList.empty()) return EErrorCode::IllegalRequest;
    if (const auto lack = payHoleMaterial(request.role, kHoleRerollCost)) return *lack;
    Dice dice = diceFor(request);
    for (EquipEntry::Hole& hole : piece.GemList) {
        // A throw can bring the same shape again, and then the gem stays in its hole.
        const EGemShape before = std::exchange(hole.GemShape, anyShape(dice));
        if (hole.GemShape != before) returnGem(request.role, hole);
    }
    return Value::record();
}

Reply setGem(const Request& request, EquipEntry& piece) {
    EquipEntry::Hole* hole = namedHole(request, piece);
    const qyItemRecord& gem = g_ItemTable.getOrEmpty(request.body["GemTid"].integer());
    if (!hole || gem.type != EItemType::Gem || gem.gemShape != hole->GemShape)
        return EErrorCode::IllegalRequest;
    // The new gem is paid for before the old one is returned, so the gem in the hole cannot serve
    // as its own replacement, and a lack leaves the old one in place.
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Item, gem.id, 1}})) return *lack;
    returnGem(request.role, *hole);
    hole->TemplateId = gem.id;
    return Value::record();
}

Reply removeGem(const Request& request, EquipEntry& piece) {
    EquipEntry::Hole* hole = namedHole(request, piece);
    if (!hole || hole->TemplateId == 0) return EErrorCode::IllegalRequest;
    returnGem(request.role, *hole);
    return Value::record();
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Equip_Upgrade_Req, forPiece<raiseLevel>},
    {MSG_ID::WS_Equip_Cuilian_Req, forPiece<refine>, EFuncType::Cuilian},
    {MSG_ID::WS_Equip_UpStar_Req, forPiece<tryForStar>, EFuncType::EquipUpStar},
    {MSG_ID::WS_Equip_QualityUpgrade_Req, forPiece<raiseQuality>},
    {MSG_ID::WS_Equip_OpenHole_Req, forPiece<openHole>, EFuncType::GemSet},
    {MSG_ID::WS_Equip_RefreshHole_Req, forPiece<rerollHoles>, EFuncType::GemSet},
    {MSG_ID::WS_Equip_GemSet_Req, forPiece<setGem>, EFuncType::GemSet},
    {MSG_ID::WS_Equip_GemRemove_Req, forPiece<removeGem>, EFuncType::GemSet},
};

}  // namespace
