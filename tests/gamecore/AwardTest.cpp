/*
 * Checks against the loaded design tables that awards, currencies, heroes and legions resolve to
 * the right names, pictures and colours. Expected values are partly fixed texts and paths and
 * partly read from the same tables, so those follow the data when it changes. Lookups that find
 * nothing are covered too, and must yield a placeholder or an empty path.
 */
#include <gmock/gmock.h>

#include "base/text/qyLanguage.h"
#include "tables/bag/qyItemTable.h"
#include "tables/common/Award.h"
#include "tables/common/Currency.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/gamecore/DesignData.h"

namespace {

using AwardTest = DesignData;

TEST_F(AwardTest, ShowsWhatItIs) {
    const int hero = 2001;
    // Whatever item comes first in the table will do, so the test is not tied to one item id; the
    // table must not be empty.
    const int item = g_ItemTable.records().front().id;
    struct Case {
        Award award;
        std::string name;
        std::string icon;
        int colour;
    };
    // An award holds type, id, count and, if given, a colour that overrides the item's quality, as
    // the 6 does. The id is ignored for gold (77) and artifact money (-1). An unknown item, a book
    // with id 0 and the undefined type 99 share an empty name, the placeholder picture and colour
    // 5.
    const Case cases[] = {
        {{ECommonAwardType::Gold, 77, 5}, "金币", "image/icon/item/item_gold.png", 5},
        {{ECommonAwardType::ArtifactMoney, -1, 5},
         getStringTable(11801),
         "image/icon/item/longjingshi.png",
         5},
        {{ECommonAwardType::HeroFrag, hero, 1},
         g_HeroTable.getRecord(hero)->name,
         qyIconHelper::getHeroIconPath(hero),
         4},
        {{ECommonAwardType::Item, item, 1},
         g_ItemTable.getRecord(item)->name,
         qyIconHelper::getItemIconPath(item),
         static_cast<int>(g_ItemTable.getRecord(item)->quality)},
        {{ECommonAwardType::Item, item, 1, 6},
         g_ItemTable.getRecord(item)->name,
         qyIconHelper::getItemIconPath(item),
         6},
        {{ECommonAwardType::Item, 1, 1}, "", "image/icon/invalid/invald.png", 5},
        {{ECommonAwardType::SkillBook, 0, 1}, "", "image/icon/invalid/invald.png", 5},
        {{ECommonAwardType{99}, 1, 1}, "", "image/icon/invalid/invald.png", 5},
    };
    for (const Case& each : cases) {
        // Names the award type in a failure, since the cases share the same checks.
        SCOPED_TRACE(static_cast<int>(each.award.awardType));
        const auto shown = qyIconHelper::getAwardIconPath(each.award.awardType, each.award.awardId);
        EXPECT_EQ(shown.name, each.name);
        EXPECT_EQ(shown.icon, each.icon);
        EXPECT_EQ(each.award.colour(), each.colour);
    }
}

TEST_F(AwardTest, EveryCurrencyHasItsTexts) {
    for (const Currency& currency : currencies()) {
        // This currency is exempt from the check for texts.
        if (currency.type == ECommonAwardType::Buckle) continue;
        SCOPED_TRACE(static_cast<int>(currency.type));
        EXPECT_NE(getStringTable(currency.name), "");
        // A description of 0 means there is none, and a currency without a sale has no sale text;
        // only what is present must resolve to a text.
        EXPECT_TRUE(!currency.description || getStringTable(currency.description) != "");
        EXPECT_TRUE(!currency.sale || getStringTable(currency.sale->description) != "");
    }
    EXPECT_EQ(qyIconHelper::getExchangeValue(EExchangeType::GemOpenHole).icon,
              "image/common/money_gembook.png");
}

TEST_F(AwardTest, FindsPicturesOfHeroesAndAvatars) {
    // A hero id and the id of that hero's avatar must lead to the same picture.
    EXPECT_EQ(qyIconHelper::getHeroIconPath(2001),
              qyIconHelper::getHeroIconPath(g_HeroTable.getRecord(2001)->avatarId));
    EXPECT_EQ(qyIconHelper::getHeroCountryBgAndText(ECountryType{9}).background2,
              "image/background/bg_qunxiong2.jpg");
    // A legion without any data gives an empty path and not the placeholder picture.
    EXPECT_EQ(qyIconHelper::getLegionIconPath({}), "");
}

}  // namespace
