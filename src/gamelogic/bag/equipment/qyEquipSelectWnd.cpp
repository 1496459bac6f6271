/*
 * Shows a grid of the owned and the existing pieces for one slot of a hero, with a detail panel
 * for the selected one. refreshList() rebuilds everything, both at opening and whenever pieces or
 * fragments change, and carries the selection over. The cards and the panel read listEquip_,
 * selected_ and better_, so these must be up to date before the list is filled. Entries hold ids
 * and look the piece up at each use. Wearing sends a request and closes the window.
 */
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyUIEffect.h"
#include "gamecore/player/bag/Events.h"
#include "gamecore/player/bag/qyBagEquipHandler.h"
#include "gamecore/player/bag/qyEquipFragHandler.h"
#include "gamecore/player/hero/prospects.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/equipment/qyEquipSelectedItemDetail.h"
#include "gamelogic/bag/equipment/showEquip.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "protocol/hero/Messages.h"
#include "protocol/records/EquipSlot.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

// The gaps are counted by this, so it has to equal the number of cells that the layout puts in a
// row.
constexpr std::size_t kColumns = 4;

/// A cell of the grid: an owned piece, one of the catalogue, or with template 0 a gap at the end of a row.
struct Entry {
    int templateId = 0;
    std::optional<EquipEntry::Id> owned{};
    // Set on the first cell of the catalogue only, where showCard() turns on the separator.
    bool beginsCatalogue = false;

    /// Null for all but an owned piece.
    const EquipEntry* equip() const {
        return owned ? g_Self->kBagEquipHandler->getItemFromHeroBagByItemId(*owned) : nullptr;
    }
};

/// What a hero could wear in a slot: the bag's pieces, and below them all that exist.
class qyEquipSelectWnd : public qyBaseWnd {
public:
    qyEquipSelectWnd() : qyBaseWnd("bag/equipment/equip_select") {}

    void refresh(int heroTemplateId, EEquipType slot) {
        heroTemplateId_ = heroTemplateId;
        slot_ = slot;
        // Without an old list refreshList() finds no earlier choice, so the selection starts
        // afresh for the new hero and slot.
        listEquip_.clear();
        refreshList();
    }

    /// Wears the selected piece, if the player owns it.
    void onEquipUp() {
        // An empty list has no entry to read, and a catalogue entry has no piece. In both cases
        // nothing is sent and the window stays open.
        const EquipEntry* equip = listEquip_.empty() ? nullptr : entry(selected_).equip();
        if (!equip) return;
        const HeroEntry::Worn* worn = g_Self->kHeroHandler->getHeroEquipByPos(heroTemplateId_, slot_);
        // The target names the piece now worn there, or a default id where the slot is empty. The
        // new piece is named as one in the bag, by hero 0.
        const EquipSlot target{EEquipSlotType::Hero, heroTemplateId_, worn ? worn->Equip.EquipId : ToldId()};
        ask::WS_Hero_WearEquip_Req(slotOf(*equip, 0), toValue(target));
        panelDetail_->hide();
        hide();
    }

private:
    void build() override {
        panelDetail_.emplace(part("panelDetail"));
        onTap("btnWear", [this] { onEquipUp(); });
        list().setEdgeMarkers(nullptr, part("spDown").shared_from_this());
        qyUIEffect::runFadeToAction(part("spDown"));
        on({qyGameEvent::Event_Update_BagEquip, qyGameEvent::Event_Update_FragEquip},
           [this] { refreshList(); });
    }

    const Entry& entry(int index) const { return listEquip_[static_cast<std::size_t>(index)]; }

    /// What the player has chosen stays so as long as it is there. At first it is the piece that helps most,
    /// else the finest.
    void refreshList() {
        // A copy, because the next line replaces the list that it comes from.
        const Entry chosen = listEquip_.empty() ? Entry{} : entry(selected_);
        listEquip_ = getEquipList();
        const HeroEntry* hero = g_Self->kHeroHandler->getHeroByTemplateId(heroTemplateId_);
        const EquipEntry* better = hero ? betterPiece(*hero, slot_) : nullptr;
        better_ = better ? std::optional(better->id()) : std::nullopt;
        // Owned pieces of one template are told apart by id, while catalogue entries have none and
        // match by template. Template 0 is ruled out because the empty default choice would
        // otherwise match a gap.
        auto shown = std::ranges::find_if(listEquip_, [&](const Entry& each) {
            return each.templateId != 0 && each.templateId == chosen.templateId && each.owned == chosen.owned;
        });
        const bool isChosenAnew = shown == listEquip_.end();
        // The check of better_ is needed: an empty one would equal the missing id of the first gap
        // or catalogue entry and select that.
        if (isChosenAnew && better_) shown = std::ranges::find(listEquip_, better_, &Entry::owned);
        selected_ = shown == listEquip_.end() ? 0 : static_cast<int>(shown - listEquip_.begin());
        list().set(static_cast<int>(listEquip_.size()),
                   [this](Row& card, int index) { showCard(card, index); });
        // Scrolls only for a new choice, so that an update leaves the player's place in the list
        // alone.
        if (isChosenAnew) list().startAt(selected_);
        listEquip_.empty() ? panelDetail_->hide() : showSelected();
    }

    std::vector<Entry> getEquipList() const {
        const qyHeroRecord* hero = g_HeroTable.getRecord(heroTemplateId_);
        if (!hero) {
            platform::logWarning("error hero template id: {}", heroTemplateId_);
            return {};
        }
        std::vector<Entry> entries;
        for (const EquipEntry* equip : g_Self->kBagEquipHandler->getBagEquipByPos(slot_, hero->heroType))
            entries.push_back({equip->TemplateId, equip->id()});
        while (entries.size() % kColumns != 0) entries.emplace_back();
        // Taken after the padding. Six owned pieces get two gaps, so the catalogue begins at index
        // 8, on a new row. With none owned there are no gaps and it begins at 0.
        const std::size_t catalogue = entries.size();
        for (const qyItemRecord* item : g_ItemTable.getNeedShowEquipList(slot_, hero->heroType))
            entries.push_back({.templateId = item->id, .beginsCatalogue = entries.size() == catalogue});
        return entries;
    }

    void showCard(Row& card, int index) {
        const Entry& shown = entry(index);
        card.setShown("separator", shown.beginsCatalogue);
        card.setShown("content", shown.templateId != 0);
        if (shown.templateId == 0) return;

        const qyItemRecord& item = g_ItemTable.getOrEmpty(shown.templateId);
        const EquipEntry* equip = shown.equip();
        auto& icon = card.part<qyItem>("cardIcon");
        equip ? icon.refreshEquip(*equip) : showFragments(icon, item.id);
        // The tap keeps the index and not the entry, as the entries are replaced at each refresh.
        icon.onTap([this, index] { select(index); });
        // The piece is asked for first, since a catalogue card has no id and would equal an empty
        // better_, marking the whole catalogue when nothing better is owned.
        RedDot::on(icon).setGrowth(equip && shown.owned == better_);
        card.setText("lbCardName", item.name.text);
        // An owned piece has a quality of its own, which goes before the one in the item table.
        card.part("lbCardName")
            .setColor(qyColor::getItemColor(static_cast<int>(equip ? equip->Quality : item.quality)));
        card.setShown("fate", isFateOf(heroTemplateId_, item.id));
        card.setShown("chosen", index == selected_);
    }

    static void showFragments(qyItem& icon, int templateId) {
        const int held = g_Self->kEquipFragHandler->getEquipFragCount(templateId);
        icon.refreshAward({ECommonAwardType::EquipFrag, templateId, held}, {.name = false});
        // Holding exactly the needed number is enough: where 20 are needed, 20 show the mark and
        // 19 don't.
        icon.setShown("spriteCompose", held >= qyEquipFragHandler::getEquipComposeNeeds(templateId).frags);
    }

    void select(int index) {
        selected_ = index;
        // The cards compare their index with selected_, so it must be set before they are filled
        // again.
        list().refill();
        showSelected();
    }

    void showSelected() {
        const Entry& chosen = entry(selected_);
        if (const EquipEntry* equip = chosen.equip())
            panelDetail_->refreshByEquip(*equip, heroTemplateId_, slot_);
        else
            panelDetail_->refreshByEquipId(chosen.templateId);
    }

    int heroTemplateId_ = 0;
    EEquipType slot_{};
    std::vector<Entry> listEquip_;
    // An index only while the list isn't empty. refreshList() never leaves it on a gap: the search
    // skips them, and index 0 can't be one because gaps only follow owned pieces.
    int selected_ = 0;
    std::optional<EquipEntry::Id> better_;
    // Empty until build(), since the panel is constructed on a node of the window.
    std::optional<qyEquipSelectedItemDetail> panelDetail_;
};

const RegisterWnd<qyEquipSelectWnd> registered(showEquipSelectWnd, wearSelectedEquip);

}  // namespace
