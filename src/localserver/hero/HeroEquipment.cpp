/*
 * Moves equipment between the bag and the heroes, forges what a hero wears, and changes a hero's
 * chosen fate. Pieces travel as copies: takeOff empties a slot and hands back what was in it, and
 * putOn adds it elsewhere, so a move has to take off before it puts on. Checks run before anything
 * moves or is paid for, so a refused request leaves equipment and fate as they were.
 */
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/bag/Equipment.h"
#include "localserver/entryOf.h"
#include "localserver/hero/HeroService.h"
#include "protocol/hero/Fates.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

namespace {

using Piece = std::optional<EquipEntry>;

// The piece is copied before the erase, because worn points into the very list that shrinks. A
// bare slot gives an empty Piece, which putOn ignores, so that an exchange with a bare slot needs
// no case of its own.
Piece takeOff(HeroEntry& hero, EEquipType slot) {
    const HeroEntry::Worn* worn = hero.wornAt(slot);
    Piece piece = worn ? Piece(worn->Equip) : std::nullopt;
    std::erase_if(hero.EquipList, [slot](const HeroEntry::Worn& each) { return each.EEquipType == slot; });
    return piece;
}

// Appends without looking whether the slot is taken. Callers empty it with takeOff first, which
// keeps one piece to a slot.
void putOn(HeroEntry& hero, EEquipType slot, const Piece& piece) {
    if (piece) hero.EquipList.push_back({slot, *piece});
}

/// False, and nothing moves, where there is nothing to exchange or a piece doesn't fit the other hero.
bool exchange(HeroEntry& one, HeroEntry& other, EEquipType slot) {
    if (&one == &other || !canExchange(one, other, slot)) return false;
    // This copy is held back until the other hero's slot is empty too; putting it on earlier would
    // let the next takeOff carry it off again.
    const Piece ofOne = takeOff(one, slot);
    putOn(one, slot, takeOff(other, slot));
    putOn(other, slot, ofOne);
    return true;
}

// The pointer leads into EquipList, so it holds only until that list is changed.
const HeroEntry::Worn* wornPiece(const HeroEntry& hero, const Value& equipId) {
    const auto found = std::ranges::find(hero.EquipList, EquipEntry::idIn(equipId),
                                         [](const HeroEntry::Worn& worn) { return worn.Equip.id(); });
    return found == hero.EquipList.end() ? nullptr : &*found;
}

Reply dress(GameData& game, HeroEntry& hero, const Value& equipId) {
    const EquipEntry* inBag = game.BagEquipList.find(EquipEntry::idIn(equipId));
    if (!inBag) return EErrorCode::NotOwned;
    if (!canWear(hero.id(), inBag->TemplateId)) return EErrorCode::EquipDoesNotFit;
    // A copy, since inBag points to the entry that is about to leave the bag. The slot comes from
    // the item's table record, not from the request.
    const EquipEntry piece = *inBag;
    const auto slot = static_cast<EEquipType>(g_ItemTable.getOrEmpty(piece.TemplateId).subType);
    game.BagEquipList.remove(piece.id());
    // What the hero wore in this slot goes back to the bag before the new piece is put on; a bare
    // slot returns nothing.
    if (const Piece old = takeOff(hero, slot)) game.BagEquipList.put(*old);
    putOn(hero, slot, piece);
    return Value::record();
}

Reply wear(const Request& request) {
    const auto source = readAs<EquipSlot>(request.body["SrcSlot"]);
    const auto target = readAs<EquipSlot>(request.body["DstSlot"]);
    HeroEntry* giver = ownedHero(request.role, source.HeroTid);
    HeroEntry* taker = ownedHero(request.role, target.HeroTid);
    if (source.SlotType == EEquipSlotType::Bag)
        return taker ? dress(request.role.game, *taker, source.EquipId) : EErrorCode::NotOwned;

    const HeroEntry::Worn* worn = giver ? wornPiece(*giver, source.EquipId) : nullptr;
    if (worn && target.SlotType == EEquipSlotType::Bag) {
        // The slot is passed by value, so takeOff may erase the entry that worn points to.
        request.role.game.BagEquipList.put(*takeOff(*giver, worn->EEquipType));
        return Value::record();
    }
    // Either piece can name the slot to exchange. If the giver doesn't wear the source piece, the
    // taker's piece decides, and the giver's slot may then be bare: the piece simply changes over.
    if (!worn && taker) worn = wornPiece(*taker, target.EquipId);
    if (!worn || !giver || !taker) return EErrorCode::NotOwned;
    if (!exchange(*giver, *taker, worn->EEquipType)) return EErrorCode::EquipDoesNotFit;
    return Value::record();
}

/// What doesn't fit the other hero stays where it is.
Reply swapAll(const Request& request) {
    HeroEntry* one = ownedHero(request.role, request.body["SrcHero"].integer());
    HeroEntry* other = ownedHero(request.role, request.body["DstHero"].integer());
    if (!one || !other) return EErrorCode::NotOwned;
    bool moved = false;
    // The |= calls exchange for every slot even after one has succeeded; a || would stop at the
    // first.
    for (const EEquipType slot : kEquipSlots) moved |= exchange(*one, *other, slot);
    if (!moved) return EErrorCode::EquipDoesNotFit;
    return Value::record();
}

/// Up to the player's level, or as far as the gold goes.
Reply raiseAll(const Request& request, HeroEntry& hero, const qyHeroRecord&) {
    Role& role = request.role;
    if (hero.EquipList.empty()) return EErrorCode::NotOwned;
    // The first count leaves the gold out, so that a hero whose pieces can't rise any further is
    // refused for that, and not for a lack of gold.
    if (forgeAll(hero, role.level()).raised == 0) return EErrorCode::HeroAtItsHeight;
    const Forging forging = forgeAll(hero, role.level(), role.game.Wealth[ECommonAwardType::Gold]);
    if (forging.raised == 0) return EErrorCode::NotEnoughGold;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Gold, 0, forging.gold}})) return *lack;
    // Levels match the pieces by their place in EquipList, so that list must keep its order
    // between forgeAll and this loop. Pieces whose level stays the same need no recount.
    for (std::size_t i = 0; i < forging.levels.size(); ++i) {
        EquipEntry& piece = hero.EquipList[i].Equip;
        if (piece.Level == forging.levels[i]) continue;
        piece.Level = forging.levels[i];
        recount(piece);
    }
    reportDeed(role, Deed::UpgradeEquip, forging.raised);
    return Value::record();
}

Reply exchangeFate(const Request& request, HeroEntry& hero, const qyHeroRecord&) {
    const qyFateRecord* fate = g_FateTable.getRecord(request.body["FateIdDes"].integer());
    // The fate must belong to this hero and be of a kind that can be exchanged. The one already
    // chosen is refused, so that nobody pays for no change.
    if (!fate || fate->templateId != hero.id() || fate->fateType == EFateType::Hero ||
        fate->id == chosenFate(hero, fate->fateType))
        return EErrorCode::IllegalRequest;
    if (hero.HeroBaseInfo.Level < fate->unlockLvl) return EErrorCode::HeroLevelTooLow;
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Gold, 0, fate->changeGold}}))
        return *lack;
    entryOf(hero.FateEquipList, &HeroEntry::Fate::EquipType, fate->fateType).FateId = fate->id;
    return Value::record();
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Hero_WearEquip_Req, wear},
    {MSG_ID::WS_Hero_SwapEquip_Req, swapAll},
    {MSG_ID::WS_Hero_FastUpgradeEquip_Req, forHero<raiseAll>},
    {MSG_ID::WS_Hero_ExchangeFate_Req, forHero<exchangeFate>, EFuncType::Fate},
};

}  // namespace
