/*
 * Collects stacks of fragments, one per hero and up to a fixed number, and offers them to a temple
 * room for a price in Soul. The choice in chosen_ is what the rest derives from: each change to it
 * ends in updateSelectHero, which redraws the places, the price, the progress bars and the list.
 * Progress shown here is a forecast, worked out from the copy of the room that refresh received.
 */
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/hero/HeroCards.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/hero/qyTempleTable.h"

namespace {

enum Text {
    TooFewStars = 11606,
    PlayerTooLow = 11607,
    NothingChosen = 11608,
    OpensAtLevel = 11609,
    EnoughChosen = 23017
};

/// A hero whose fragments suit the room.
struct Candidate {
    int TemplateId = 0;
    int fragCount = 0;
    bool isMaxStar = false;
};

std::vector<Candidate> getHeroList(int roomType) {
    std::vector<Candidate> candidates;
    for (const HeroEntry& hero : g_GameData.HeroList) {
        const qyHeroRecord* record = g_HeroTable.getRecord(hero.id());
        const int held = g_Self->kHeroFragHandler->getHeroFragCount(hero.id());
        // Heroes without a table record, without fragments, below rarity S or of a type other than
        // the room's are left out. The room number is compared directly with the hero type, so the
        // two numberings must agree.
        if (record && held > 0 && record->rarity >= ERarityType::S &&
            static_cast<int>(record->heroType) == roomType)
            candidates.push_back({hero.id(), held, hero.HeroBaseInfo.Star >= qyTempleTable::kOfferStar});
    }
    // Heroes with enough stars move to the front in their old order. The others remain in the
    // list, but showCandidate disables their cards and says why.
    std::ranges::stable_partition(candidates, &Candidate::isMaxStar);
    return candidates;
}

void showFragments(Parts& card, int heroId, int count) {
    const qyHeroRecord& hero = g_HeroTable.getOrEmpty(heroId);
    card.setPicture("spFrame", qyColor::getHeroFragFrameTex(hero.quality));
    card.setPicture("spHead", qyIconHelper::getHeroIconPath(heroId));
    card.setText("lbName", fmt::format("{}x{}", hero.name.text, count));
}

// Percentage for a bar: 30 of 120 gives 25. The cap at 99.99 keeps a bar from looking full before
// the level is gained, and a level that needs nothing gives 0 instead of a division by zero.
double shareOf(double exp, int needed) { return needed > 0 ? std::clamp(exp / needed * 100, 0.0, 99.99) : 0; }

/// Lets the player choose the fragments to offer to a room of the temple, and shows how far they take it.
class qyHeroTempleSelectWnd : public qyBaseWnd {
public:
    qyHeroTempleSelectWnd() : qyBaseWnd("hero/temple_select") {}

    void refresh(int roomTab, const TempleRoom& room) {
        roomType_ = roomTab;
        room_ = room;
        chosen_.clear();
        setDigits("dgLevel", room.Level);
        list().fill(getHeroList(roomTab),
                    [this](Row& card, const Candidate& hero) { showCandidate(card, hero); });
        updateSelectHero();
    }

private:
    void build() override {
        const auto nothingChosen = [this] { return tellIf(chosen_.empty(), NothingChosen); };
        onTapUnless(part<Button>("btnOffer"), nothingChosen, [this] { onJiSi(); });
        onTapUnless(part<Button>("btnClear"), nothingChosen, [this] {
            chosen_.clear();
            updateSelectHero();
        });
    }

    const qyTempleRecord& level() const { return g_TempleTable.getOrEmpty(room_.Level); }
    bool isChosen(int heroId) const {
        return std::ranges::count(chosen_, heroId, &FragEntry::TemplateId) > 0;
    }
    bool isFull() const { return chosen_.size() >= qyTempleTable::kMostOffered; }

    void showCandidate(Row& card, const Candidate& hero) {
        showFragments(card, hero.TemplateId, hero.fragCount);
        card.setText("lbTooFew", hero.isMaxStar ? "" : getStringTable(TooFewStars));
        card.setPicture("spState", dutyBadge(hero.TemplateId));
        card.setShown("checked", isChosen(hero.TemplateId));
        card.whole<Control>().setEnabled(hero.isMaxStar);
        card.onTap([this, hero] { onTouch(hero); });
    }

    void onTouch(Candidate hero) {
        // The order of these checks matters. The player's level and the room's top level come
        // first; then a hero already chosen is taken out, which must work even when all places are
        // full. Only a new hero is held to the number of places and to what the room can still
        // take. A single fragment is chosen at once, without asking for a number.
        if (g_Self->getLevel() < level().requireLvl)
            return g_Bubble.bubbleInfo(PlayerTooLow, level().requireLvl);
        if (room_.Level >= g_TempleTable.maxLevel()) return g_Bubble.bubbleInfo(texts::HighestLevel);
        if (isChosen(hero.TemplateId)) return unSelectHero(hero.TemplateId);
        if (isFull()) return g_Bubble.bubbleInfo(texts::FiveAtMost);
        const FragEntry most{hero.TemplateId, stillTaken(hero.fragCount)};
        if (most.Count == 0) return g_Bubble.bubbleInfo(EnoughChosen);
        if (most.Count == 1) return selectHero(most);
        askHowMany(most);
    }

    /// Of so many fragments, beside those that are chosen already.
    int stillTaken(int fragments) const {
        // Fragments chosen already count as experience the room has, so each added hero changes
        // the answer for the next. With 500 in the room and 200 from the choice, the table is
        // asked from 700.
        return g_TempleTable.taken({room_.Level, room_.Exp + qyTempleTable::expOf(chosenFragments())},
                                   fragments);
    }
    int chosenFragments() const {
        int total = 0;
        for (const FragEntry& fragments : chosen_) total += fragments.Count;
        return total;
    }

    void askHowMany(const FragEntry& most) {
        // The window that asks for the number may outlive this one, so the weak pointer is tested
        // before this is touched. The answer is clamped to what was offered: with most.Count at 8,
        // an answer of 12 becomes 8 and 0 becomes 1.
        const auto chosen = [this, alive = weak(), most](int count) {
            if (!alive.expired()) selectHero({most.TemplateId, std::clamp(count, 1, most.Count)});
        };
        giveWayTo(showDecomposeHeroCountSelcetWnd(most, chosen));
    }

    void selectHero(const FragEntry& fragments) {
        // Tested here too, because by the time a number comes back the places may be full or the
        // hero chosen. The window is redrawn either way.
        if (!isFull() && !isChosen(fragments.TemplateId)) chosen_.push_back(fragments);
        updateSelectHero();
    }

    void unSelectHero(int heroId) {
        std::erase_if(chosen_, [=](const FragEntry& fragments) { return fragments.TemplateId == heroId; });
        updateSelectHero();
    }

    void updateSelectHero() {
        fillPlaces("chosen.", chosen_, [](Parts& slot, const FragEntry& fragments) {
            showFragments(slot, fragments.TemplateId, fragments.Count);
        });
        const int total = chosenFragments();
        showCost(total);
        if (chosen_.empty())
            showProgress();
        else
            showProgressWith(qyTempleTable::expOf(total));
        // Cards ask isChosen while they are drawn, so the refill has to follow the change to
        // chosen_ for the check marks to be right.
        list().refill();
    }

    void showCost(int fragments) {
        // Below the required player level a notice naming that level replaces the cost; onTouch
        // refuses a choice by the same rule.
        const bool isOpen = g_Self->getLevel() >= level().requireLvl;
        // Kept in a member so that onJiSi checks and sends the very price that is on show.
        price_ = {ECommonAwardType::Soul, 0, static_cast<int>(qyTempleTable::costOf(fragments))};
        part<CostSlot>("price").show(price_);
        setShown("cost", isOpen);
        setShown("lbLevelLimit", !isOpen);
        setText("lbLevelLimit", formatText(OpensAtLevel, level().requireLvl));
    }

    void showProgress() {
        part<Progress>("barNow").setPercent(shareOf(room_.Exp, level().exp));
        part<Progress>("barAfter").setPercent(0);
        setDigits("dgNextLevel", room_.Level + 1);
        setText("lbExp", fmt::format("{}/{}", numberText(room_.Exp), level().exp));
    }

    void showProgressWith(double gain) {
        const auto after = g_TempleTable.rise({room_.Level, room_.Exp + gain}, g_Self->getLevel());
        // Once a level is gained the second bar is full and the text gives only the number of
        // levels, since after.exp then counts towards a different level than needed. Without a
        // gain, 40 of 200 and a gain of 60 give bars of 20 and 50 percent and the text "100/200
        // (+60)".
        const int risen = after.level - room_.Level, needed = level().exp;
        part<Progress>("barNow").setPercent(shareOf(room_.Exp, needed));
        part<Progress>("barAfter").setPercent(risen > 0 ? 100 : shareOf(after.exp, needed));
        setDigits("dgNextLevel", after.level);
        setText("lbExp", risen > 0
                             ? "+" + levelText(risen)
                             : fmt::format("{}/{} (+{})", numberText(after.exp), needed, numberText(gain)));
    }

    void onJiSi() {
        if (!canPayOrOffer({price_})) return;
        // The request carries pairs of hero id and count in the order of choice, such as [[1105,
        // 3], [2105, 8]].
        Value fragList = Value::list();
        for (const FragEntry& fragments : chosen_)
            fragList.push(Value::list({fragments.TemplateId, fragments.Count}));
        send(request::WS_Temple_Upgrade(roomType_, fragList), {{price_}, {}});
        // Closes right after sending. The temple window redraws itself when the upgrade event
        // arrives.
        hide();
    }

    int roomType_ = 0;
    TempleRoom room_;
    std::vector<FragEntry> chosen_;
    Award price_;
};

const RegisterWnd<qyHeroTempleSelectWnd> registered(showHeroTempleSelectWnd);

}  // namespace
