/*
 * Two windows in which the player ticks what to melt, heroes' fragments in one and equipment or
 * its fragments in the other. The subclasses supply the offers of each tab and the text on the
 * cards, while TickCardsWnd keeps the choice in chosen_. A touch on a card adds to that list or
 * takes from it, by way of a count window where there is more than one to choose from.
 * showChosen() then brings the bar and the cards' ticks in line with the list. The caller hears of
 * the choice through its callback, once it is confirmed.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/bag/recycle/PickCardsWnd.h"
#include "gamelogic/bag/recycle/PickSlot.h"
#include "gamelogic/hero/HeroCards.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroFragTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { SoulOfOne = 10618 };

/// Cards to tick, up to five, which gather in a bar until the player confirms them.
class TickCardsWnd : public PickCardsWnd {
public:
    struct Kind {
        std::string_view layout;
        int tabs;
        int firstTab;
        // Opens the window that asks for a number, given the fragment with the most that can be
        // chosen and a callback for the answer.
        Opener<void(FragEntry, std::function<void(int)>)> askCount;
        bool barHasTips;
    };
    explicit TickCardsWnd(const Kind& kind) : PickCardsWnd(kind.layout), kind_(kind) {}

    void setSelectdList(Picks selected, OnPicked onPicked) {
        // Set before the tab is selected, because the cards take their ticks from it through
        // decorate().
        chosen_ = std::move(selected);
        onPicked_ = std::move(onPicked);
        selectTab(kind_.firstTab);
        showChosen();
    }

protected:
    void decorate(Row& card, const Pick& offer) override { card.setShown("checked", isSelect(offer)); }

private:
    void build() override {
        bar_ = bindPickSlots(*this);
        for (const auto& slot : bar_) slot->part<Control>("btnPick").setEnabled(kind_.barHasTips);
        onTap("btnConfirm", [this] { onConfirm(); });
        initTab(kind_.tabs);
    }

    // Compares by isSame(), which leaves the count aside: a pick of 12 fragments still ticks the
    // card that offers 40.
    bool isSelect(const Pick& offer) const {
        return std::ranges::any_of(chosen_, [&](const Pick& pick) { return pick.isSame(offer); });
    }

    void onTouch(const Pick& offer) override {
        // Unticking comes before the test for a full bar, so that with five chosen a pick can
        // still be taken out.
        if (std::erase_if(chosen_, [&](const Pick& pick) { return pick.isSame(offer); }) > 0)
            return showChosen();
        if (chosen_.size() >= Pick::kMost) return g_Bubble.bubbleInfo(texts::FiveAtMost);
        // A piece of equipment is offered with a count of 1, so it is added without a question, as
        // a single fragment is.
        if (offer.award.awardCount <= 1) return add(offer, 1);
        askHowMany(offer);
    }

    void askHowMany(const Pick& offer) {
        // The answer may arrive when this window is gone, so it is checked for life before add()
        // touches it. The offer is captured by value for the same reason: the answer must not
        // depend on the card.
        const auto counted = [this, alive = weak(), offer](int count) {
            if (!alive.expired()) add(offer, count);
        };
        giveWayTo(kind_.askCount(FragEntry{offer.award.awardId, offer.award.awardCount}, counted));
    }

    // Works on its own copy of the offer and replaces the count on offer by the chosen one, such
    // as 40 by 12.
    void add(Pick pick, int count) {
        pick.award.awardCount = count;
        chosen_.push_back(std::move(pick));
        showChosen();
    }

    // To be called after every change to chosen_, as neither the bar nor the ticks follow it by
    // themselves.
    void showChosen() {
        setText("lbCount", fmt::format("({}/{})", chosen_.size(), Pick::kMost));
        for (std::size_t place = 0; place < bar_.size(); ++place) {
            if (place < chosen_.size())
                bar_[place]->put(chosen_[place]);
            else
                bar_[place]->empty();
        }
        list().refill();
    }

    void onConfirm() {
        hide();
        // An empty list is handed over too, so unticking everything and confirming clears an
        // earlier choice.
        if (onPicked_) onPicked_(chosen_);
    }

    // A copy, since the subclasses pass a temporary to the constructor.
    Kind kind_;
    Picks chosen_;
    OnPicked onPicked_;
    std::vector<std::unique_ptr<PickSlot>> bar_;
};

/// The fragments of heroes, a tab for each rarity.
class qyHeroDecomposeHeroSelectWnd : public TickCardsWnd {
public:
    // Tabs go by the number of the rarity, which is why S gives how many there are, B the one to
    // open with, and offers() can compare currTab() with a hero's rarity.
    qyHeroDecomposeHeroSelectWnd()
        : TickCardsWnd({"bag/recycle/select_heroes", static_cast<int>(ERarityType::S),
                        static_cast<int>(ERarityType::B), showDecomposeHeroCountSelcetWnd, false}) {}

private:
    Picks offers() const override {
        Picks found;
        for (const FragEntry& held : g_GameData.HeroFragList) {
            const qyHeroRecord* hero = g_HeroTable.getRecord(held.TemplateId);
            if (hero && static_cast<int>(hero->rarity) == currTab() && held.Count > 0)
                found.push_back({{ECommonAwardType::HeroFrag, held.TemplateId, held.Count}});
        }
        // Lowest quality first; heroes of equal quality keep the order of HeroFragList.
        std::ranges::stable_sort(found, {}, [](const Pick& pick) { return heroOf(pick).quality; });
        return found;
    }

    void decorate(Row& card, const Pick& offer) override {
        TickCardsWnd::decorate(card, offer);
        const qyHeroRecord& hero = heroOf(offer);
        const int soul = g_HeroFragTable.getHunyunNum(hero.rarity).value_or(0);
        card.setText("lbName", fmt::format("{} X{}", hero.name.text, offer.award.awardCount));
        card.setText("lbNote", getStringTable(SoulOfOne) + std::to_string(soul));
        card.setPicture("spState", dutyBadge(hero.id));
    }

    static const qyHeroRecord& heroOf(const Pick& pick) { return g_HeroTable.getOrEmpty(pick.award.awardId); }
};

enum class EDecomposeBagTab { Equip = 1, EquipFrag };

/// The bag's equipment, and its fragments.
class qyEquipDecomposeSelectWnd : public TickCardsWnd {
public:
    qyEquipDecomposeSelectWnd()
        : TickCardsWnd(
              {"bag/recycle/select_equipment", kLastTab, kLastTab, showDecomposeCountSelcetWnd, true}) {}

private:
    // Serves both as the number of tabs, 2, and as the tab to open with, so the window starts on
    // the fragments.
    static constexpr int kLastTab = static_cast<int>(EDecomposeBagTab::EquipFrag);

    Picks offers() const override {
        Picks found;
        if (currTab<EDecomposeBagTab>() == EDecomposeBagTab::Equip) {
            // Pick::of() keeps the whole piece in the pick, which lets two pieces of the same
            // template be ticked apart.
            for (const EquipEntry& piece : g_GameData.BagEquipList) found.push_back(Pick::of(piece));
        } else {
            for (const FragEntry& held : g_GameData.EquipFragList)
                found.push_back({{ECommonAwardType::EquipFrag, held.TemplateId, held.Count}});
        }
        return found;
    }

    void decorate(Row& card, const Pick& offer) override {
        TickCardsWnd::decorate(card, offer);
        // A piece keeps the name that the card shows already; fragments get one with their count
        // behind it.
        if (offer.piece) return;
        const qyItemRecord& item = g_ItemTable.getOrEmpty(offer.award.awardId);
        card.setText("lbName", fmt::format("{}X{}", item.name.text, offer.award.awardCount));
    }
};

const RegisterWnd<qyHeroDecomposeHeroSelectWnd> heroes(showHeroDecomposeHeroSelect);
const RegisterWnd<qyEquipDecomposeSelectWnd> equipment(showEquipDecomposeSelect);

}  // namespace
