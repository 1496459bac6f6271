/*
 * Lists the gifts for reaching levels, in the order of the table. The standing record holds the
 * levels whose gifts are taken; a row is open for claiming by comparing the player's level with
 * the gift's, and its button sends that level as the request.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/welfare/qyActivityHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/net/gainedHeroes.h"
#include "gamelogic/welfare/WelfarePage.h"
#include "protocol/welfare/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/welfare/qyActCrazyUpgradeTable.h"

namespace {

constexpr int Title = 10010;

void claim(const qyActCrazyUpgradeRecord& gift) { ask::WS_ActivityAct_CrazyUpgrade_Req(gift.level); }

/// Gifts for reaching levels, some of them twice for the first on the server.
class qyActivityWnd_Upgrade : public WelfarePage {
public:
    explicit qyActivityWnd_Upgrade(qyBaseWnd& window) : WelfarePage(window, "levels") {}

    void refresh() override {
        const auto taken = standing<std::vector<int>>("CrazyUpgrade");
        if (!taken) return;
        const auto& gifts = g_ActCrazyUpgradeTable.records();
        // The taken levels are copied into the lambda, so that it doesn't depend on this call's
        // locals.
        list().set(static_cast<int>(gifts.size()), [taken = *taken](Row& row, int index) {
            const auto& gift = g_ActCrazyUpgradeTable.records()[static_cast<std::size_t>(index)];
            showGift(row, gift, std::ranges::count(taken, gift.level) > 0);
        });
        // The count of taken gifts serves as a position, which is the first untaken one if they
        // are taken in table order: with gifts at 10, 20 and 30 and the first two taken, it is 2,
        // the row of 30. With all taken the list isn't moved.
        const int next = static_cast<int>(taken->size());
        if (next < std::ssize(gifts)) list().startAt(next);
    }

private:
    static void showGift(Row& row, const qyActCrazyUpgradeRecord& gift, bool isTaken) {
        row.setText("lbDesc", levelText(gift.level));
        row.setShown("double", gift.rank100);
        showAwards(row.part("awards"), gift.AwardList, {.name = false, .glow = true});
        row.setClaim("btnGet", claimState(g_Self->getLevel() >= gift.level, isTaken));
        // The reference is kept until the tap, so gift must be the table's own record and not a
        // local copy.
        row.onTap("btnGet", [&gift] { claim(gift); });
    }
};

const WelfareTabs registered = {
    {EActivityType::Upgrade, Title, &qyGiftHandler::hasUpgradeGift, welfarePage<qyActivityWnd_Upgrade>}};

}  // namespace
