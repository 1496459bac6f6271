/*
 * Offers the souls that fit one position of a hall, with qualities as tabs and grades as rows, and
 * sends the request to buy one. refresh stores the hall and position, on which the hero, the
 * bonuses and the red dots all depend. Buying changes nothing locally: the acknowledgement event
 * brings the redraw that shows the soul as bought. The terms at the end work out the price of a
 * buy request from the request alone.
 */
#include "base/text/texts.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/window/qyTabWnd.h"
#include "gamecore/GameData.h"
#include "gamecore/player/hero/Events.h"
#include "gamecore/player/hero/qyHeroSoulHallHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/heroPoster.h"
#include "gamelogic/net/AskFirst.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroSoulHallTable.h"
#include "tables/hero/qyHeroSoulTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

enum Text { HeroNotOwned = 10215, Light = 23012, NeedsLevel = 23015 };

constexpr int kGrades = 3;

// Quality 1 is green and 4 is gold; anything outside 1 to 4, such as 0, turns red and never
// reaches the array.
Color colorOf(int quality) {
    constexpr std::array colors = {FONT_COLOR_GREEN, FONT_COLOR_BLUE, FONT_COLOR_PURPLE, FONT_COLOR_GOLD};
    return quality >= 1 && quality <= std::ssize(colors) ? colors[static_cast<std::size_t>(quality - 1)]
                                                         : FONT_COLOR_RED;
}

/// The first soul of a quality stands for all of them.
int openLevelOf(int quality) {
    // A quality without souls gives 0, which shows no level limit; bopen refuses such a tab by its
    // own check.
    const auto souls = g_HeroSoulTable.getRecord(quality);
    return souls.empty() ? 0 : souls.front()->openLevel;
}

/// Sells the souls for one position of a hall: a tab for each quality, a row for each grade.
class qyHeroSoulListWnd : public qyTabWnd {
public:
    qyHeroSoulListWnd() : qyTabWnd("hero/soul_list") {}

    // The hall and position must be set before refreshDetail, which reads them for the poster, the
    // rows and the dots.
    void refresh(int hallId, int position) {
        hallId_ = hallId;
        position_ = position;
        showLevelLimits();
        refreshDetail();
    }

private:
    void build() override {
        on(qyGameEvent::Event_HeroSoulHall_Ack, [this] { refreshDetail(); });
        initTab(SoulHall::kQualities);
    }

    int heroId() const { return g_HeroSoulHallTable.getHeroID(hallId_, position_); }
    bool ownsHero() const { return g_GameData.HeroList.find(heroId()); }

    // Decides whether a tab may be selected. A quality without souls is refused silently; one that
    // needs level 60 tells a player of level 45 so and leaves the current tab in place.
    bool bopen(int quality) override {
        if (g_HeroSoulTable.getRecord(quality).empty()) return false;
        // The first tab is there to be seen, even for a player who can't buy yet.
        if (currTab() == 0 || openLevelOf(quality) <= g_Self->getLevel()) return true;
        g_Bubble.bubbleInfo(NeedsLevel, openLevelOf(quality));
        return false;
    }

    void showLevelLimits() {
        for (int quality = 1; quality <= SoulHall::kQualities; ++quality) {
            auto& limit = part<Label>(fmt::format("lbLevelLimit.{}", quality));
            // The label disappears as soon as the level is reached, in step with the test in
            // bopen.
            limit.setVisible(openLevelOf(quality) > g_Self->getLevel());
            limit.setText(formatText(texts::OpensAtPlayerLevel, openLevelOf(quality)));
        }
    }

    void refreshDetail() {
        if (const qyHeroRecord* hero = g_HeroTable.getRecord(heroId())) showHeroPoster(*this, *hero);
        // Called directly because the tab may be the same as before while the position or the
        // bought souls have changed.
        doSelectTab();
        for (int quality = 1; quality <= SoulHall::kQualities; ++quality)
            RedDot::on(part(fmt::format("tab{}", quality)))
                .setGrowth(g_Self->kHeroSoulHallHandler->hasHeroSoul(hallId_, position_, quality));
    }

    void doSelectTab() override {
        const SoulHall hall = g_Self->kHeroSoulHallHandler->getHall(hallId_);
        for (const qyHeroSoulRecord* soul : g_HeroSoulTable.getRecord(currTab())) {
            // There are rows for grades 1 to 3 only, so a soul of another grade is passed over
            // instead of looking for a row that has no place here.
            if (soul->grade >= 1 && soul->grade <= kGrades) showSoul(*soul, hall.holds(position_, soul->id));
        }
    }

    void showSoul(const qyHeroSoulRecord& soul, bool isBought) {
        Parts row(part(fmt::format("grade.{}", soul.grade)));
        row.setText("lbGrade", soul.gradeDesc);
        row.setText("spriteDengjie", soul.qualityDesc.text);
        row.part("spriteDengjie").setColor(colorOf(soul.quality));
        // Both the attribute and its amount depend on the position, so one soul can read
        // differently in two positions of a hall.
        row.setText("lbMiaoshu", getItemPropStr(soul.attributeAt(position_)) + " +" +
                                     numberText(soul.getAddition(position_)));
        row.part<CostSlot>("price").show(soul.price);
        // Grey is for the eye; onBuy checks ownership again and tells the player why nothing is
        // bought.
        row.part("btnBuy").setGrey(!ownsHero());
        // The reference is to a record of the table, so it stays good after the loop that drew the
        // row has ended.
        row.onTap("btnBuy", [this, &soul] { onBuy(soul); });
        row.setShown("nodeBtn", !isBought);
        row.setShown("spriteUse", isBought);
        row.setShown("bought", isBought);
    }

    void onBuy(const qyHeroSoulRecord& soul) {
        // Ownership comes before the price, so a player without the hero isn't led to pay for a
        // soul they can't use. The request goes out only when both checks pass.
        if (!ownsHero()) return g_Bubble.bubbleInfo(HeroNotOwned);
        if (!canPayOrOffer({soul.price})) return;
        ask::WS_HeroSoul_Buy_Req(hallId_, position_, soul.id);
    }

    int hallId_ = 0;
    int position_ = 0;
};

const RegisterWnd<qyHeroSoulListWnd> registered(showHeroSoulList);

// Finds the soul by the id inside the request and not through the window, whose fields may have
// moved on. An unknown id gives an empty price.
std::vector<Award> priceOf(const Value& request) {
    const auto* soul = g_HeroSoulTable.getRecordUseId(request["HeroSoulId"].integer());
    return soul ? std::vector{soul->price} : std::vector<Award>();
}
const AskFirst terms = {{MSG_ID::WS_HeroSoul_Buy_Req,
                         {.price = priceOf, .gain = [](const Value&) { return getStringTable(Light); }}}};

}  // namespace
