/*
 * Shows the heroes that a pool can bring, three to a column. The tab picks the list of hero ids,
 * and the list widget then has its columns filled by index. Ids are taken in the order of the
 * table, so that order decides who stands together.
 */
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/tavern/qyBarPoolTable.h"

namespace {

constexpr int kInAColumn = 3;

std::vector<int> heroesOf(EBarTab tab) {
    // The cast relies on both enums giving these two pools the same number. The country pool needs
    // the server's word on the present country; without it, or for another tab, the list is empty.
    if (tab == EBarTab::Normal || tab == EBarTab::Friend)
        return barPool(static_cast<EBarType>(tab)).getList();
    const auto country = qyPubHandler::pool(EBarType::Country);
    if (tab != EBarTab::Country || !country) return {};
    return g_BarPoolCountryTable.getList(country->Country);
}

/// The heroes of a pool, in each column one of every rarity.
class qyBarPreviewWnd : public qyBaseWnd {
public:
    qyBarPreviewWnd() : qyBaseWnd("tavern/bar_preview") {}

    void refresh(EBarTab tab) { confirmCreateView(heroesOf(tab)); }

private:
    void confirmCreateView(const std::vector<int>& heroes) {
        // Rounded up: 7 heroes make (7 + 2) / 3 = 3 columns, and the last one shows hero 6 and
        // hides its two other places.
        const int columns = (static_cast<int>(heroes.size()) + kInAColumn - 1) / kInAColumn;
        // The ids are copied into the function, as the vector passed in is a temporary that ends
        // with refresh.
        const auto showColumn = [heroes](Row& column, int index) {
            for (int place = 1; place <= kInAColumn; ++place) {
                const auto hero = static_cast<std::size_t>(index * kInAColumn + place - 1);
                auto& icon = column.part<qyItem>(fmt::format("hero{}", place));
                const int id = hero < heroes.size() ? heroes[hero] : 0;
                icon.setVisible(id != 0);
                if (id != 0) icon.refreshAward({ECommonAwardType::Hero, id, 1}, {.count = false});
            }
        };
        list().set(columns, showColumn);
    }
};

const RegisterWnd<qyBarPreviewWnd> registered(showBarPreviewWnd);

}  // namespace
