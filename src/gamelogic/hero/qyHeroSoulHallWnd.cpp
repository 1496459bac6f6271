/*
 * Lists the soul halls of one country per tab, with their heroes, the count of lit souls and red
 * dots where something can be done. On opening it asks the server for fresh data but draws at once
 * from what the handler holds; the acknowledgement then redraws it. A task award redraws it too.
 * Tapping a hall the player's level has opened gives way to the hall view, while a closed one only
 * tells the level needed.
 */
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/childrenOf.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamecore/player/task/Events.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/records/HeroAtlas.h"
#include "protocol/records/Ranks.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/rank/RankEnums.h"

namespace {

enum Text { LitSlots = 11432 };

// Tabs are numbered from 1 to kCountries and cast straight to ECountryType, so the two numberings
// must agree. kCold is the opacity, out of 255, of a flame that doesn't burn.
constexpr int kCountries = 4, kCold = 70;

const qyHeroSoulHallHandler& halls() { return *g_Self->kHeroSoulHallHandler; }

// The level itself is enough: a hall with openLevel 30 opens at 30, not at 31.
bool isOpen(const qyHeroSoulHallRecord& hall) { return hall.openLevel <= g_Self->getLevel(); }

/// What isn't lit is grey.
void showHeroes(Row& card, const qyHeroSoulHallRecord& hall) {
    const SoulHall souls = halls().getHall(hall.id);
    std::vector<Award> heroes;
    std::vector<bool> areLit;
    for (int position = 1; position <= SoulHall::kPositions; ++position) {
        const int heroId = hall.heroId.number(position);
        // An empty position adds to neither list, which keeps them in step: with heroes at
        // positions 1 and 3, the state of position 3 sits at index 1, like its icon.
        if (heroId == 0) continue;
        heroes.push_back({ECommonAwardType::Hero, heroId, 0});
        areLit.push_back(souls.isLit(position));
    }
    Node& icons = card.part("heroes");
    showAwards(icons, heroes, {.name = false, .tip = false});
    icons.setTouchable(false);
    // Icons are matched to states by their order among the children. The loop stops at the shorter
    // of the two, in case there are fewer icons than heroes.
    const auto shown = childrenOf<qyItem>(icons);
    for (std::size_t hero = 0; hero < areLit.size() && hero < shown.size(); ++hero)
        shown[hero]->setGrey(!areLit[hero]);
    // A single soul in any position is enough to light the flame.
    const bool burns = !souls.HeroSoulList.empty();
    card.part("flame").setGrey(!burns);
    card.part("flame").setOpacity(burns ? 255 : kCold);
}

void onRank() {
    // With no ranking at hand it is requested, and this call opens nothing; otherwise the window
    // opens with the ranking already held, without asking again.
    if (rankedPlayers(g_Self->kRankHandler->HeroSoulRankData).empty())
        ask::WS_Rank_Comm_Req(ERankType::HeroSoul);
    else
        showHeroSoulRank();
}

/// The halls of one country at a time.
class qyHeroSoulHallWnd : public qyTabWnd {
public:
    qyHeroSoulHallWnd() : qyTabWnd("hero/soul_hall") {}

    void open() {
        ask::WS_HeroSoul_GetInfo_Req();
        refresh();
    }

private:
    void build() override {
        onTap("btnRank", onRank);
        // The atlas button is there only if the ActivePortraits data has been told.
        setShown("btnHeroAtlas", isTold<ActivePortraits>());
        onTap("btnHeroAtlas", [this] { giveWayTo(showHeroAtlasWnd()); });
        on(qyGameEvent::Event_HeroSoulHall_Ack, [this] { refresh(); });
        on(qyGameEvent::Event_TargetTask_Award, [this] { refresh(); });
        initTab(kCountries);
    }

    void refresh() {
        showHalls();
        refreshNotify();
    }

    ECountryType country() const { return currTab<ECountryType>(); }

    void doSelectTab() override {
        showHalls();
        // Scrolls to one hall before the wanted one, so that its neighbour is seen as well: index
        // 3 scrolls to 2, and index 0 stays at 0.
        list().scrollTo(std::max(nextHall() - 1, 0));
        setPicture("bg0", qyIconHelper::getHeroCountryBgAndText(country()).background);
    }

    void refreshNotify() {
        for (int tab = 1; tab <= kCountries; ++tab)
            RedDot::on(part(fmt::format("tab{}", tab)))
                .setGrowth(halls().hasHeroSoulHallByCountry(static_cast<ECountryType>(tab)));
        RedDot::on(part("btnHeroAtlas")).setWanted(halls().hasHeroAtlasRed());
    }

    void showHalls() {
        list().fill(g_HeroSoulHallTable.getHeroSoulHallList(country()),
                    [this](Row& card, const qyHeroSoulHallRecord* hall) { showHall(card, *hall); });
        // This happens on every redraw, so after an acknowledgement the list moves on to the next
        // hall that has a soul to offer.
        list().startAt(nextHall());
    }

    /// Where the green arrow leads.
    int nextHall() const {
        const auto all = g_HeroSoulHallTable.getHeroSoulHallList(country());
        const auto next =
            std::ranges::find_if(all, [](const auto* hall) { return halls().hasHeroSoul(*hall); });
        // Gives an index from 0. The result 0 means either that the first hall is the one or that
        // no hall qualifies; callers treat both as the top of the list.
        return next == all.end() ? 0 : static_cast<int>(next - all.begin());
    }

    void showHall(Row& card, const qyHeroSoulHallRecord& hall) {
        card.setText("lbName", hall.name.text);
        showHeroes(card, hall);
        // The count and the level needed exclude each other, as both hang on isOpen, so a card
        // shows exactly one of them.
        card.setShown("lbCount", isOpen(hall));
        card.setText("lbCount", fmt::format("{}{}/{}", getStringTable(LitSlots),
                                            halls().getHall(hall.id).HeroSoulList.size(), hall.num()));
        card.setShown("lbOpenLevel", !isOpen(hall));
        card.setText("lbOpenLevel", formatText(texts::OpensAtLevel, hall.openLevel));
        RedDot::on(card.root()).setGrowth(halls().hasHeroSoul(hall));
        // The reference is to the table's record, not to the list of pointers made for the fill,
        // so it outlives that list.
        card.onTap([this, &hall] { enter(hall); });
    }

    void enter(const qyHeroSoulHallRecord& hall) {
        if (!isOpen(hall)) return g_Bubble.bubbleInfo(texts::OpensAtLevel, hall.openLevel);
        giveWayTo(showHeroSoulView(hall.id));
    }
};

const RegisterWnd<qyHeroSoulHallWnd> registered(showHeroSoulHall);

}  // namespace
