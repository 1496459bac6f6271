/*
 * Fills the tab with the hero's descriptions, tags, ten battle attributes and the main attributes
 * with their growth. show asks for the attribute table once and hands it to both lists of rows.
 * Main attributes are split into a base and the share from training and partners, which bonusOf
 * adds up.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/hero/GrowthRows.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/hero/Openers.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/HeroAttributes.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

/// What training and partners add.
double bonusOf(const HeroEntry& hero, EAttrType attribute) {
    double bonus = 0;
    // Both lists are searched to the end, so an attribute that occurs several times is summed.
    for (const auto* added : {&hero.WashInfo.MAttr, &hero.PartnerInfo.PartnerAttr}) {
        for (const AttributeValue& each : *added) bonus += each.type == attribute ? each.value : 0;
    }
    return bonus;
}

/// Who the hero is, and its attributes.
class qyHeroDetailWnd_Detail : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void build() override {
        onTap("btnSkillDes", [] { showAttrExplainWnd(); });
    }

    void show(const OwnedHero& hero) override {
        setText("heroDesc1", hero.record.description.text);
        setText("lbPosition", hero.record.description0.text);
        showTypeAndCountry(*this, hero.record);
        showTags(g_HeroTable.getTagListByHeroId(hero.id()));
        // Passed on by non-const reference because the rows read it with [], which shows an
        // attribute that is not in the table as 0.
        auto values = qyHeroHelper::getHeroAttributeTable(hero.entry);
        showBattleAttributes(hero.record, values);
        showMainAttributes(hero, values);
    }

    void showTags(const std::vector<int>& tags) {
        fillPlaces<Button>("btnTags.", tags, [](Button& button, int tag) {
            button.setPicture(g_HeroTagTable.getHeroTagIconPath(tag));
            button.onTap([tag] { showHeroTagDetailWnd(tag); });
        });
    }

    void showBattleAttributes(const qyHeroRecord& record, std::map<EAttrType, double>& values) {
        using enum EAttrType;
        int number = 0;
        // The order of this list is the order of the rows attribute1 to attribute10; the first is
        // whichever attack the hero uses.
        for (const EAttrType attribute : {attackOf(record), PhysicDefend, Violent, Hit, PierceDamage, HP,
                                          MagicDefend, Tough, Dodge, Block}) {
            const std::string row = fmt::format("attribute{}.", ++number);
            setText(row + "lbCaption", getItemPropStr(attribute) + ":");
            setNumber(row + "lbValue", values[attribute]);
        }
    }

    void showMainAttributes(const OwnedHero& hero, std::map<EAttrType, double>& values) {
        const HeroGrowth growth = getHeroGrow(hero.base, hero.base.Star, hero.base.Quality);
        // Matched with kMainAttributes by index, so the two must keep the same order.
        const std::array growths = {growth.force, growth.intelligence, growth.tili};
        for (std::size_t i = 0; i < kMainAttributes.size(); ++i) {
            const std::string row = fmt::format("main{}.", i + 1);
            const double bonus = bonusOf(hero.entry, kMainAttributes[i]);
            // Rounds to the nearest whole number, and the base is what remains, so the two shown
            // parts still add up to the total: of 200 with a bonus of 15.7, the row shows 184 and
            // +16.
            const double rounded = std::floor(bonus + 0.5);
            setNumber(row + "lbBase", values[kMainAttributes[i]] - rounded);
            setText(row + "lbBonus", bonus > 0 ? " +" + numberText(rounded) : "");
            setText(row + "lbGrowth", growthText(growths[i]));
        }
    }
};

}  // namespace

std::unique_ptr<Page> createHeroDetailDetailPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Detail>(window, "hero/hero_attributes", templateId);
}
