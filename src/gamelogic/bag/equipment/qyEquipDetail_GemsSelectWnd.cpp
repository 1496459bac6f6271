/*
 * Lists the gems of the bag by shape and puts the chosen one into a hole. Opening stores the hole,
 * the piece and its wearer, then selects the tab of the hole's shape, which draws the cards
 * against that stored state. Bag changes redraw the current tab while the window is shown. An
 * empty tab offers to open gem pouches from the bag or, failing those, shows where such gems come
 * from.
 */
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/bag/itemRequests.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/bag/Messages.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"

namespace {

enum Text { OpenPouches = 23128, WaysToGems = 23129, Gain = 23133 };

bool isGem(const qyItemBoxRecord* content) {
    return content->awardType == ECommonAwardType::Item &&
           g_ItemTable.getOrEmpty(content->templateId).type == EItemType::Gem;
}

/// Opens at once, and holds nothing but gems.
bool isGemPouch(const ItemEntry& held) {
    const qyItemRecord& item = g_ItemTable.getOrEmpty(held.TemplateId);
    // The test for an empty box is needed, because all_of is true for an empty list and would take
    // such a box for a gem pouch.
    return item.isBox(EBoxType::Normal) && item.key == 0 && !item.box.empty() &&
           std::ranges::all_of(item.box, [](const qyItemContent& content) {
               // One entry with a direct award rules the box out; otherwise everything its item
               // box record lists has to be a gem.
               return !content.award && std::ranges::all_of(g_ItemBoxTable.getRecord(content.itemId), isGem);
           });
}

/// Those that lie unopened in the bag, the first kind of them.
const ItemEntry* gemPouches() {
    // The result points into the bag's own list, or is null if there is none. Use it at once and
    // look again later, as getMore does, since the bag may change in between.
    const auto found = std::ranges::find_if(g_GameData.BagItemList, isGemPouch);
    return found == g_GameData.BagItemList.end() ? nullptr : &*found;
}

/// The bag's gems, a tab for each shape. Only those of the hole's shape can be chosen.
class qyEquipDetail_GemsSelectWnd : public qyTabWnd {
public:
    qyEquipDetail_GemsSelectWnd() : qyTabWnd("bag/equipment/gem_select") {}

    void refresh(const Value& gemSlot, int heroTemplateId, const EquipEntry& equip, int index) {
        // All four members have to be set before selectTab, whose cards compare themselves with
        // hole_ and work out gains from the rest.
        hole_ = readAs<EquipEntry::Hole>(gemSlot);
        equip_ = equip;
        wearer_ = heroTemplateId;
        holeIndex_ = index;
        selectTab(hole_.GemShape);
    }

private:
    void build() override {
        onTap("btnMore", [this] { getMore(); });
        on(qyGameEvent::Event_Update_BagItem, [this] {
            // A hidden window can skip the change, as refresh draws the tab anew when it is
            // opened.
            if (isShow()) doSelectTab();
        });
        initTab(EGemShape::Soli);
    }

    void doSelectTab() override {
        std::vector<ItemEntry> gems;
        for (const ItemEntry* gem : g_Self->kBagItemHandler->getGemsAtType(currTab<EGemShape>()))
            gems.push_back(*gem);
        list().fill(gems, [this](Row& card, const ItemEntry& gem) { showCard(card, gem); });
        list().scrollTo(0);
        const ItemEntry* pouches = gemPouches();
        // Offered only where the shape has no gems. The title tells which of the two ways getMore
        // will take.
        setShown("btnMore", gems.empty());
        part<Button>("btnMore").setTitle(pouches ? formatText(OpenPouches, pouches->Count)
                                                 : getStringTable(WaysToGems));
    }

    void getMore() {
        // Opens the whole stack of the first pouch kind found; nothing is chosen by shape here.
        if (const ItemEntry* pouches = gemPouches())
            return openItems(g_ItemTable.getOrEmpty(pouches->TemplateId), pouches->Count);
        const auto& items = g_ItemTable.records();
        // Any gem of the shape will do to look up its sources, so the first in the table is taken.
        const auto gem =
            std::ranges::find_if(items, [shape = currTab<EGemShape>()](const qyItemRecord& item) {
                return item.type == EItemType::Gem && item.gemShape == shape;
            });
        if (gem != items.end()) openGetWay(gem->id, this);
    }

    void showCard(Row& card, const ItemEntry& held) {
        const qyItemRecord& gem = g_ItemTable.getOrEmpty(held.TemplateId);
        // Draws the gem as if it were set in a hole of its own shape.
        showHole(card, {gem.id, gem.gemShape});
        card.setText("lbName", gem.name.text);
        card.setNumber("lbCount", held.Count);
        // Compares the kind, not the stack, so every card of the gem already in the hole is greyed
        // and disabled.
        const bool isInHole = gem.id == hole_.TemplateId;
        card.whole<Button>().setEnabled(!isInHole);
        for (const char* picture : {"spFrame", "spIcon"}) card.part(picture).setGrey(isInHole);
        showGain(card, gem, !isInHole && gem.gemShape == hole_.GemShape);
        // Refers to the table's record and not to held, which belongs to the list being filled.
        card.onTap([this, &gem] { choose(gem); });
    }

    /// A gem of a higher level may raise what the wearer has less use for.
    void showGain(Row& card, const qyItemRecord& gem, bool fits) {
        card.setShown("lbGain", fits);
        // The leading :: reaches the free function, which the member of the same name would hide.
        if (fits)
            ::showGain(card.part<Label>("lbGain"), Gain, gainOfGem(wearer_, equip_, holeIndex_, gem.id));
    }

    void choose(const qyItemRecord& gem) {
        // Tabs of other shapes can be browsed, but a tap there does nothing.
        if (gem.gemShape != hole_.GemShape) return;
        ask::WS_Equip_GemSet_Req(slotOf(equip_, wearer_), holeIndex_, gem.id);
        hide();
    }

    EquipEntry::Hole hole_;
    // The piece as it was when the window opened; a bag event redraws the cards but doesn't renew
    // it.
    EquipEntry equip_;
    int wearer_ = 0;
    int holeIndex_ = 0;
};

const RegisterWnd<qyEquipDetail_GemsSelectWnd> registered(showGemsSelect);

}  // namespace
