/*
 * Adds up the chances of single heroes by rarity and shows the sums for three pools. What the
 * heroes leave of 100 percent is shown as the share of things. The present country is read at each
 * refresh, and a new day brings one.
 */
#include "base/event/qyGameEvent.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "tables/tavern/qyBarProbabilityDetailTable.h"

namespace {

constexpr int kSureHero = 23200;

// The rate is already in percent: 1.5 becomes "1.50%".
std::string percent(double rate) { return fmt::format("{:.2f}%", rate); }

/// How often the pools bring heroes of each rarity. The country pool's rates are those of its present
/// country.
class qyBarRateWnd : public qyBaseWnd {
public:
    qyBarRateWnd() : qyBaseWnd("tavern/bar_rate") {}

    void refresh() {
        const BarPool country = qyPubHandler::pool(EBarType::Country).value_or(BarPool{});
        showRates(EBarTab::Normal, {});
        showRates(EBarTab::Friend, {});
        showRates(EBarTab::Country, country.Country);
        setText("lbSureHero", formatText(kSureHero, kDrawsToSureHero));
    }

private:
    /// Another country has its day then.
    void build() override {
        on(qyGameEvent::Event_NewDay, [this] { refresh(); });
    }

    void showRates(EBarTab pool, ECountryType country) {
        std::map<ERarityType, double> rates;
        // Heroes adding up to 1.5 for S, 8 for A and 40 for B leave 50.5 for things. The sum is
        // right only while the table's probabilities are percents of the whole pool.
        double things = 100;
        for (const auto* hero : g_BarProbabilityDetailTable.getRates(pool, country)) {
            rates[hero->rarity] += hero->probability;
            things -= hero->probability;
        }
        const std::string column = fmt::format("pool.{}.", static_cast<int>(pool));
        // A rarity without heroes is created here as 0 by the map and shows as "0.00%".
        setText(column + "lbS", percent(rates[ERarityType::S]));
        setText(column + "lbA", percent(rates[ERarityType::A]));
        setText(column + "lbB", percent(rates[ERarityType::B]));
        setText(column + "lbThings", percent(things));
    }
};

const RegisterWnd<qyBarRateWnd> registered(showBarRateWnd);

}  // namespace
