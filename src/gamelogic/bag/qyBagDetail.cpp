/*
 * Fills the panel for one bag entry and wires its buttons. refreshDetail first sets what all
 * entries share and hides the optional controls, then hands over to showEquip, showFragment or
 * showItem, which turn on what their kind needs. The one button btnOpen serves them all through
 * offer, with a caption and action to suit. Actions capture copies of the stack or piece, because
 * they run on a later tap, when the entry that they came from may be gone.
 */
#include "gamelogic/bag/qyBagDetail.h"

#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/qyEquipSubDetail.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/bag/itemTexts.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "platform/Log.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyFateTable.h"

namespace {

enum Text {
    CannotBeSold = 10116,
    HeroIsMissing = 10117,
    Open = 10467,
    Use = 10475,
    FragmentKind = 10478,
    FragmentPurpose = 10479,
    AskSell = 10483,
    AskResolveSet = 10484,
    Warning = 10485,
    ThinkAgain = 10486,
    GoOn = 10487,
    View = 11064,
    NotWornYet = 23100
};

struct KindTexts {
    int name = 0;
    int purpose = 0;
};

int purposeOf(EMaterialType material) {
    using enum EMaterialType;
    constexpr int kFirstPurpose = 11100;
    // The position in this list is added to the first text's id, so HeroSkillBook gives 11100,
    // HeroReset 11105 and OnlySale 11115. The order must therefore follow the text table; an
    // insertion in the middle shifts all the texts after it. A material not listed gives 0, which
    // means no purpose line.
    constexpr std::array inOrderOfTexts = {
        HeroSkillBook, HeroExpPill, HeroXilian, HeroTupo,    HeroQuality, HeroReset, Dessert, EquipCuilian,
        Sweep,         GemOpenHole, Magnifier,  UpStarStone, GodLevel,    GodSkill,  GodStar, OnlySale};
    const auto found = std::ranges::find(inOrderOfTexts, material);
    return found == inOrderOfTexts.end() ? 0
                                         : kFirstPurpose + static_cast<int>(found - inOrderOfTexts.begin());
}

KindTexts textsOf(const qyItemRecord& item) {
    static const std::map<EItemType, KindTexts> others = {{EItemType::Gem, {10472, 10471}},
                                                          {EItemType::Box, {10466, 10465}},
                                                          {EItemType::Key, {10470, 10469}},
                                                          {EItemType::Fashion, {10474, 10473}}};
    constexpr int kMaterial = 10468;
    if (others.contains(item.type)) return others.at(item.type);
    // Every type that is not in the map counts as a material, and its subtype is then read as an
    // EMaterialType.
    return {kMaterial, purposeOf(static_cast<EMaterialType>(item.subType))};
}

std::string gemLine(const qyItemRecord& item, std::size_t line) {
    std::vector<AttributeBonus> bonuses = item.mainAttrList;
    bonuses.insert(bonuses.end(), item.subAttrList.begin(), item.subAttrList.end());
    return item.type == EItemType::Gem && line < bonuses.size() ? bonusText(bonuses[line], " +") : "";
}

void sell(const ItemEntry& stack) {
    if (!g_ItemTable.isItemCanSell(stack.TemplateId)) return g_Bubble.bubbleInfo(CannotBeSold);
    // A stack of several goes to the window that asks for the number; a single piece is settled by
    // a yes/no question here.
    if (stack.Count > 1) {
        showItemCountSelcetWnd(stack, EBagItemOption::E_SALE);
        return;
    }
    g_MessageBox.showYesNo(formatText(AskSell, g_ItemTable.getOrEmpty(stack.TemplateId).name.text),
                           [stack] { sellStacks({stack}); });
}

// The order of the cases matters. A selectable box is previewed whatever its count, and a larger
// stack goes to the count window without a look at the keys here. For a single box, keysHeldFor
// gives nothing if no key is needed; nothing does not equal 0, so such a box is opened right away.
void openStack(const ItemEntry& stack, const qyItemRecord& item) {
    if (item.isBox(EBoxType::Selectable))
        ask::WS_Bag_SelectableBoxPreView_Req(toValue(stack));
    else if (stack.Count > 1)
        showItemCountSelcetWnd(stack, EBagItemOption::E_OPEN);
    else if (keysHeldFor(item) == 0)
        tellLackOfKeys(item);
    else
        openItems(item, 1);
}

void resolve(const EquipEntry& equip) {
    constexpr int kWholeSet = 5;
    // Holds its own copy of the piece, since it may run only after the player has answered the
    // warning.
    const std::function<void()> goOn = [equip] {
        showEquipResolveWnd(toValue(equip), g_ItemTable.getRecord(equip.TemplateId));
    };
    // Only a result of exactly 5 brings up the warning; any other opens the resolve window at
    // once.
    if (qyBagEquipHandler::isAddition(equip.GemList) != kWholeSet) return goOn();
    showMessageNewBoxWnd(getStringTable(AskResolveSet), getStringTable(Warning), {},
                         getStringTable(ThinkAgain), goOn, getStringTable(GoOn));
}

}  // namespace

// The base is rooted at the bag's "detail" part, so names are looked up inside the panel. The
// window itself is kept as well, because only it can give way to another window.
qyBagDetail::qyBagDetail(qyBaseWnd& bag) : Parts(bag.part("detail")), bag_(bag) {
    part<qyItem>("detailIcon").setNeedTip(false);
}

void qyBagDetail::refreshDetail(const BagEntry* entry) {
    setShown("layerDetail", entry != nullptr);
    setShown("layerEmpty", entry == nullptr);
    if (!entry) return;
    const qyItemRecord* record = g_ItemTable.getRecord(entry->stack.TemplateId);
    if (!record) return platform::logWarning("The bag holds an unknown item {}", entry->stack.TemplateId);

    const EquipEntry* equip = entry->equip();
    entry->showOn(part<qyItem>("detailIcon"));
    // A piece of equipment is coloured by its own quality rather than by that of its record.
    showItemName(part<Label>("lbItemName"), *record, equip ? equip->Quality : record->quality);
    for (const auto* control : {"equipFace", "btnResolve"}) setShown(control, equip != nullptr);
    for (const auto* control : {"itemFace", "lbKind"}) setShown(control, equip == nullptr);
    const bool canSell = entry->kind == BagEntry::Kind::Item && g_ItemTable.isItemCanSell(record->id);
    for (const auto* control : {"sellRow", "btnSell"}) setShown(control, canSell);
    // The panel is reused from entry to entry, so these are hidden before the kind's own method
    // shows them again. Without this, a material chosen after a box would keep the box's button
    // and key.
    for (const auto* control : {"btnOpen", "spriteKey", "equipStars"}) setShown(control, false);
    showTimeLimit(entry->stack.TimeLimit);

    if (equip)
        showEquip(*equip);
    else if (entry->kind == BagEntry::Kind::Fragment)
        showFragment(*entry);
    else
        showItem(entry->stack, *record);
}

void qyBagDetail::showEquip(const EquipEntry& equip) {
    part<qyEquipSubDetail>("attributes").refreshDetail(equip);
    part<ScrollView>("equipFace").setBounces(false);
    // Back to the top, or the attributes of the next piece would appear at the place where the
    // last one was scrolled to.
    part<ScrollView>("equipFace").scrollToTop();
    setShown("equipStars", equip.Star > 0);
    part<StarRow>("equipStars").show(equip.Star);
    onTapUnless(
        part<Button>("btnResolve"), [] { return qyFunHelper::lockOf(EFuncType::Smelt); },
        [equip] { resolve(equip); });
    // The bag gives way to the detail window instead of staying open beneath it.
    offer(View, [this, equip] { bag_.giveWayTo(showEquipDetailWnd(equip, 0)); });
}

void qyBagDetail::showItem(const ItemEntry& stack, const qyItemRecord& record) {
    const KindTexts texts = textsOf(record);
    setText("lbKind", getStringTable(texts.name));
    showLine("lbAttr1", gemLine(record, 0));
    showLine("lbAttr2", gemLine(record, 1));
    showLine("lbDesc", record.description.text);
    showLine("lbSubDesc", texts.purpose != 0 ? getStringTable(texts.purpose) : "");
    setNumber("lbSellPrice", g_Self->kBagItemHandler->getItemRealPrice(record.id));
    onTap("btnSell", [stack] { sell(stack); });

    // An item that needs no key finds no record here, and the key's sprite stays hidden.
    if (const qyItemRecord* key = g_ItemTable.getRecord(record.key)) {
        setShown("spriteKey", true);
        // The file is picked by the key's quality: quality 3 gives money_key03.png.
        setPicture("spriteKey", fmt::format("image/common/money_key0{}.png", static_cast<int>(key->quality)));
    }
    // The stack is copied into the action, but the record is held by reference. It comes from the
    // item table, so the table must keep its records in place as long as the button can be tapped.
    if (record.type == EItemType::Box || record.isMaterial(EMaterialType::GiftCard))
        offer(Open, [stack, &record] { openStack(stack, record); });
    if (record.type == EItemType::Fashion)
        offer(Use, [&record] {
            g_Bubble.bubbleInfo(qyBagItemHandler::ownsWearerOf(record) ? NotWornYet : HeroIsMissing);
        });
}

void qyBagDetail::showFragment(const BagEntry& entry) {
    const FragEntry held = entry.stack;
    // The number needed depends on the piece that the fragments make, so it is looked up by
    // template.
    const int fragNum = qyEquipFragHandler::getEquipComposeNeeds(held.TemplateId).frags;
    setText("lbKind", getStringTable(FragmentKind));
    showLine("lbAttr1", getStringTable(texts::Fates) + g_FateTable.getFateName(held.TemplateId));
    showLine("lbAttr2", "");
    showLine("lbDesc", getStringTable(FragmentPurpose));
    showLine("lbSubDesc", getStringTable(texts::FragmentsNeeded) + std::to_string(fragNum));

    // With enough fragments the button composes, and the return keeps the offer below from
    // replacing it. Otherwise the button leads to the places where the fragments are found.
    if (entry.canCompose())
        return offer(texts::Compose, [held] { showFragComposeWnd(held, ELinkType::Equip); });
    offer(texts::WhereToGet, [need = Award{ECommonAwardType::Item, held.TemplateId, 1}] {
        openGetWay(need.awardId, nullptr, need);
    });
}

// An end of 0 means no limit and hides the row. A moment already past is held at zero: 30 seconds
// after the end, the -30 becomes 0 instead of a negative time.
void qyBagDetail::showTimeLimit(double end) {
    setShown("timeLimit", end != 0);
    setText("lbTimeLimit", qyUtil::timeLeftText(std::max(secondsUntil(end), 0.0)));
}

// Empty lines are hidden as well as cleared, so callers can pass an empty text for a line that
// does not apply.
void qyBagDetail::showLine(std::string_view label, std::string_view text) {
    setShown(label, !text.empty());
    setText(label, text);
}

// Nothing else in the panel shows btnOpen, so an entry for which no offer is made has no such
// button.
void qyBagDetail::offer(int caption, std::function<void()> action) {
    setShown("btnOpen", true);
    part<Button>("btnOpen").setTitle(getStringTable(caption));
    onTap("btnOpen", std::move(action));
}
