#include "gamebase/window/qyTabWnd.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/gemHoles.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"

namespace {

/// The bag's gems, a tab for each shape. Only those of the hole's shape can be chosen.
class qyEquipDetail_GemsSelectWnd : public qyTabWnd {
public:
    qyEquipDetail_GemsSelectWnd() : qyTabWnd("bag/equipment/gem_select") {}

    void refresh(const Value& gemSlot, int heroTemplateId, const EquipEntry& equip, int index) {
        hole_ = readAs<EquipEntry::Hole>(gemSlot);
        slot_ = slotOf(equip, heroTemplateId);
        holeIndex_ = index;
        selectTab(hole_.GemShape);
    }

private:
    void build() override { initTab(EGemShape::Soli); }

    void doSelectTab() override {
        std::vector<ItemEntry> gems;
        for (const ItemEntry* gem : g_Self->kBagItemHandler->getGemsAtType(currTab<EGemShape>()))
            gems.push_back(*gem);
        list().fill(gems, [this](Row& card, const ItemEntry& gem) { showCard(card, gem); }, false);
    }

    void showCard(Row& card, const ItemEntry& held) {
        const qyItemRecord& gem = g_ItemTable.getOrEmpty(held.TemplateId);
        showHole(card, {gem.id, gem.gemShape});
        card.setText("lbName", gem.name.text);
        card.setNumber("lbCount", held.Count);
        const bool isInHole = gem.id == hole_.TemplateId;
        card.whole<Button>().setEnabled(!isInHole);
        for (const char* picture : {"spFrame", "spIcon"}) card.part(picture).setGrey(isInHole);
        card.onTap([this, &gem] { choose(gem); });
    }

    void choose(const qyItemRecord& gem) {
        if (gem.gemShape != hole_.GemShape) return;
        g_WsMsgHandler->WS_Equip_GemSet_Req(slot_, holeIndex_, gem.id);
        hide();
    }

    EquipEntry::Hole hole_;
    Value slot_;
    int holeIndex_ = 0;
};

const RegisterWnd<qyEquipDetail_GemsSelectWnd> registered(showGemsSelect);

}  // namespace
