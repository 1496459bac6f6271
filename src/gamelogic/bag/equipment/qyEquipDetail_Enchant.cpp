/*
 * Manages the gem holes of a piece: opening them in turn, setting gems and rerolling their shapes.
 * Holes are numbered from 1 on the page but lie from 0 in GemList, which holds just the opened
 * ones, so its size tells how far the ring is open. Drawing goes hole by hole and then to the
 * bonuses, while taps only choose the window that asks, picks or explains. The changes themselves
 * come back with a redraw.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/EquipPage.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/common/Openers.h"
#include "protocol/bag/EquipRules.h"
#include "tables/bag/qyEquipHoleTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/qyIconHelper.h"

namespace {

constexpr int kLevelTooLow = 10180, kOutOfTurn = 10181;
constexpr int kBonus = 10630, kPairBonus = 10631, kNoPairs = 10632, kOpensAtLevel = 10633;

// True for an empty hole once the bag has any gem of its shape. For a filled one the first gem of
// the list has to be of a higher level: 5 against 3 counts, 3 against 3 doesn't. This relies on
// getGemsAtType putting the highest first.
bool holdsBetterGem(const EquipEntry::Hole& hole) {
    const auto gems = g_Self->kBagItemHandler->getGemsAtType(hole.GemShape);
    const auto levelOf = [](int gem) { return g_ItemTable.getOrEmpty(gem).subType; };
    return !gems.empty() &&
           (hole.TemplateId == 0 || levelOf(gems.front()->TemplateId) > levelOf(hole.TemplateId));
}

/// A ring of five holes, counted from 1, in which neighbouring gems of one shape strengthen the piece.
class qyEquipDetail_Enchant : public EquipPage {
public:
    qyEquipDetail_Enchant(qyBaseWnd& window, const ShownEquip& shown) : EquipPage(window, "enchant", shown) {}

private:
    void build() override {
        for (int index = 1; index <= kGemHoles; ++index)
            onAction(fmt::format("hole{}.btnHole", index), [this, index] { btnGemOpt(index); });
        onTap("btnWuXing", [] { showRuleEquipWuXingWnd(); });
        onAction("btnXilian", [this] { onXiLian(); });
        for (const char* icon : {"spHeld", "spCost"})
            setPicture(icon, qyIconHelper::getMoneyPanelIconPath(EMoneyPanelResType::GemOpen).icon);
        // The same for all pieces, so setting it once is enough.
        setNumber("lbCost", kHoleRerollCost);
    }

    void show(const qyItemRecord&) override {
        setNumber("lbHeld", heldHoleMaterial());
        // Without an opened hole there is no shape to reroll.
        setShown("reroll", opened() > 0);
        // Lifts the lock that lockXilian of the window puts on the button until the next redraw.
        part<Button>("btnXilian").setEnabled(true);
        processHole();
        showBonuses();
    }

    int opened() const { return static_cast<int>(equip().GemList.size()); }
    // Valid for 1 to opened() only: hole(3) reads GemList[2], so check that the hole is open
    // first.
    const EquipEntry::Hole& hole(int index) const {
        return equip().GemList[static_cast<std::size_t>(index - 1)];
    }
    // The link from this hole to the following one; the last hole is followed by the first.
    // processHole asks it for unopened holes too.
    bool isLinked(int index) const { return isLinkedToNext(equip().GemList, index - 1); }
    static int levelFor(int index) { return g_EquipHoleTable.getOrEmpty(index).lvl; }

    void processHole() {
        bool hasLink = false;
        for (int index = 1; index <= kGemHoles; ++index) {
            Parts cell(part(fmt::format("hole{}", index)));
            const bool isOpen = index <= opened();
            // Caption and light are cleared for every hole, because the functions below set them
            // only in some cases and would leave those of the piece before.
            cell.setText("lbCaption", "");
            cell.setPicture("spLight", "");
            isOpen ? showOpened(cell, index) : showUnopened(cell, index);
            RedDot::on(cell.part("btnHole")).setGrowth(isOpen && holdsBetterGem(hole(index)));
            // Each numbered light belongs to the link after its hole, so highLight5 joins hole 5
            // to hole 1. The sixth lights up as soon as there is any link.
            setShown(fmt::format("highLight{}", index), isLinked(index));
            hasLink |= isLinked(index);
        }
        setShown("highLight6", hasLink);
    }

    void showOpened(Parts& cell, int index) const {
        showHole(cell, hole(index));
        // A hole glows if it is linked on either side. Hole 1 has no hole 0 before it, so it looks
        // at the last one.
        if (isLinked(index) || isLinked(index == 1 ? kGemHoles : index - 1))
            cell.setPicture("spLight", fmt::format("image/equip/equip_gemactivate0{}.png",
                                                   static_cast<int>(hole(index).GemShape)));
    }

    void showUnopened(Parts& cell, int index) const {
        const bool isReached = levelFor(index) <= equip().Level;
        // Holes open strictly in turn. With two open and a level that allows four, hole 3 can be
        // opened, while hole 4 looks closed but has no level caption.
        const bool canOpen = isReached && index == opened() + 1;
        cell.setPicture("spFrame", "");
        // The same cell may have shown an opened hole before, whose frame and mask would otherwise
        // remain.
        cell.part<Sprite>("spIcon").setMask("");
        cell.setPicture("spIcon", fmt::format("image/equip/equip_holestate{}.png", canOpen ? 1 : 0));
        if (!isReached) cell.setText("lbCaption", formatText(kOpensAtLevel, levelFor(index)));
    }

    void showBonuses() {
        // Keyed by whole percent: an addition of 0.1 gives 10 and green. Rounding guards against
        // products that fall just short of the whole number, and a value without an entry leaves
        // the colour alone.
        static const std::map<long, Color> colours = {{0, FONT_COLOR_WHITE},
                                                      {10, FONT_COLOR_GREEN},
                                                      {20, FONT_COLOR_BLUE},
                                                      {30, FONT_COLOR_PURPLE},
                                                      {100, FONT_COLOR_GOLD}};
        const double addition = equip().AttrInfo.Addition;
        setText("lbBonus", getStringTable(kBonus) + percentText(addition));
        if (const auto colour = colours.find(std::lround(addition * 100)); colour != colours.end())
            part("lbBonus").setColor(colour->second);
        const int pairs = qyBagEquipHandler::isAddition(equip().GemList);
        setText("lbPairBonus",
                pairs > 0 ? formatText(kPairBonus, pairBonusPercent(pairs)) : getStringTable(kNoPairs));
    }

    void btnGemOpt(int index) const {
        // The level is checked before the turn. With two holes open and the level reached, tapping
        // hole 4 tells that it is out of turn, hole 3 asks to open, and holes 1 and 2 lead to
        // their gems.
        if (levelFor(index) > equip().Level) return g_Bubble.bubbleInfo(kLevelTooLow);
        if (index > opened() + 1) return g_Bubble.bubbleInfo(kOutOfTurn);
        if (index > opened())
            showXilianYesWnd(EHoleOperation::Open, equip(), heroTemplateId(), index);
        else if (hole(index).TemplateId == 0)
            showGemsSelect(toValue(hole(index)), heroTemplateId(), equip(), index);
        else
            showEquipGemTip(toValue(hole(index)), heroTemplateId(), equip(), index);
    }

    void onXiLian() const {
        // Holds copies, because the confirm window may call it after the page has moved on to
        // another piece.
        const auto reroll = [piece = equip(), hero = heroTemplateId()] { rerollHoles(piece, hero); };
        // Asked first, so that a standing agreement never skips the question for a piece whose gem
        // shapes are all the same.
        if (qyBagEquipHandler::isEquipGemShapeSame(equip()))
            showEquipXilianYesNoWnd(reroll);
        else if (g_Self->kSetHandler->isAgreedForGood(CONFIG_KEY_SETTING_XILIAN_NOTIFY,
                                                      lostByReroll(equip())))
            reroll();
        else
            showXilianYesWnd(EHoleOperation::Reroll, equip(), heroTemplateId());
    }
};

}  // namespace

std::unique_ptr<Page> createEquipDetail_Enchant(qyBaseWnd& window, const ShownEquip& shown) {
    return std::make_unique<qyEquipDetail_Enchant>(window, shown);
}
