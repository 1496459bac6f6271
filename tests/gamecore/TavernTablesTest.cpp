/*
 * Feeds the pool table from text to check the order of its hero preview, and checks the published
 * rates in the loaded tables.
 */
#include <gmock/gmock.h>

#include "base/data/LoadTable.h"
#include "tables/tavern/qyBarPoolTable.h"
#include "tables/tavern/qyBarProbabilityDetailTable.h"
#include "tests/gamecore/DesignData.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

using TavernTables = DesignData;

TEST_F(TavernTables, PreviewEachHeroOnceWithTheRarestOnTop) {
    // Three of rarity S, two of them of Shu; one of A; none of B; and what isn't a hero.
    constexpr int kCaocao = 1001, kGuanYu = 2002, kHuangZhong = 2011, kXiahouYuan = 1006;
    // Neither of these two rows may appear in the preview. The loop then adds heroes, one of them
    // twice.
    std::string text = "captions\nk,k,k,k,k,k,k\n3,21,2020301,1,100,0,\n3,23,99999,1,1,0,\n";
    for (const int hero : {kGuanYu, kXiahouYuan, kCaocao, kGuanYu, kHuangZhong})
        text += fmt::format("3,23,{},1,88,0,\n", hero);
    qyBarPoolTable pool;
    TableLoader(pool).loadText(text, "pool");

    // Zeros fill each group up to a row of three: two heroes take one zero, a single hero takes
    // two. For Shu, 1006 gives way to a zero, and the group of 1001 vanishes without leaving an
    // empty row.
    EXPECT_THAT(pool.getList(), ElementsAre(kGuanYu, kXiahouYuan, 0, kCaocao, 0, 0, kHuangZhong, 0, 0));
    EXPECT_THAT(pool.getList(ECountryType::Shu), ElementsAre(kGuanYu, 0, 0, kHuangZhong, 0, 0));
    EXPECT_THAT(pool.getList(ECountryType::Wu), IsEmpty());
}

TEST_F(TavernTables, PublishTheRatesOfOneCountryAlone) {
    // Makes sure that the loop below has something to look at. A hero's country is the thousands
    // of his id: 2002 / 1000 is 2, for Shu.
    EXPECT_THAT(g_BarProbabilityDetailTable.getRates(EBarTab::Country, ECountryType::Shu), Not(IsEmpty()));
    for (const auto* rate : g_BarProbabilityDetailTable.getRates(EBarTab::Country, ECountryType::Shu))
        EXPECT_EQ(rate->heroId / 1000, 2);
}

}  // namespace
