/*
 * Shows the places in which other heroes serve this one, and lets the player fill, change or empty
 * them. show fetches the free heroes once and passes that list from place to place, each empty
 * open place taking its first entry as a suggestion. Choosing happens in another window; unloading
 * is requested from here. A hero who serves somebody has no partners of its own, and its places
 * are drawn locked.
 */
#include "base/text/AmountText.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/hero/freeHeroes.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/hero/Openers.h"
#include "platform/Log.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

constexpr int kIsServing = 10207, kShare = 10686, kServes = 10687, kOpensAtLevel = 10688, kWouldGive = 23011;

/// Why an empty place takes nobody; "" when it does.
std::string lockOf(const OwnedHero& hero, const qyHeroServantRecord::Slot& slot) {
    // Serving comes before the level, since no level would open the place while the hero has a
    // master.
    if (const int master = hero.entry.PartnerInfo.MasterTid; master > 0)
        return formatText(kServes, g_HeroTable.getOrEmpty(master).name.text);
    return hero.base.Level < slot.attrLevel ? formatText(kOpensAtLevel, slot.attrLevel) : "";
}

/// An empty place says whom it could take, and each another one: nobody serves twice.
void showPlace(Parts& row, const OwnedHero& hero, int place, const qyHeroServantRecord::Slot& slot,
               std::vector<const HeroEntry*>& candidates) {
    const qyHeroHandler& heroes = *g_Self->kHeroHandler;
    const HeroEntry::Partners& partners = hero.entry.PartnerInfo;
    const HeroEntry* partner =
        partners.MasterTid > 0 ? nullptr : heroes.getHeroByTemplateId(partners.at(place));
    const double fightValue = partner ? partner->HeroBaseInfo.FV : 0;
    const std::string lock = partner ? "" : lockOf(hero, slot);
    const std::string& attribute = getItemPropStr(slot.attrType);

    // percent is a fraction. The rounding is needed because the product may fall just short: 0.29
    // * 100 comes to 28.999... in binary.
    row.setText("lbDescription", formatText(kShare, std::round(slot.percent * 100), attribute));
    const HeroEntry* free = nullptr;
    if (!partner && lock.empty() && !candidates.empty()) {
        // Taken off the shared list, so the next empty place suggests somebody else: with two free
        // heroes and three open places, the third suggests nobody. A filled or locked place takes
        // none.
        free = candidates.front();
        candidates.erase(candidates.begin());
    }
    const auto bonus = [&](double value) {
        // Rounded down: a fight value of 1234 at 0.15 gives 185.
        return attribute + " +" + amountText(std::floor(value * slot.percent));
    };
    // With neither partner nor suggestion the fight value is 0, and so is the bonus shown.
    row.setText("lbBonus", free ? formatText(kWouldGive, g_HeroTable.getOrEmpty(free->id()).name.text,
                                             bonus(free->HeroBaseInfo.FV))
                                : bonus(fightValue));
    row.setText("lbLock", lock);
    row.part("spriteBg").setGrey(!lock.empty());
    // One of three: the partner's icon, the button that chooses, or the lock.
    showAlone(row.part(partner ? "icon" : lock.empty() ? "btnTouch" : "spriteLock"));
    row.setShown("filled", partner != nullptr);
    row.setDigits("bmFightValue", fightValue);
    if (partner) row.part<qyItem>("icon").refreshHero(partner->HeroBaseInfo);
    RedDot::on(row.part("seat")).setGrowth(heroes.getHeroCanParner(hero.entry, place));
}

/// The three heroes who serve this one, each lending a share of its fight value to a main attribute.
class qyHeroDetailWnd_Partner : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    // A light wrapper made anew on each call; build drops it after wiring a button, so no state
    // may be kept in it.
    Parts rowOf(int place) { return Parts(part(fmt::format("place{}", place))); }

    void build() override {
        for (int place = 1; place <= kPartnerPlaces; ++place) {
            rowOf(place).onTap("btnTouch",
                               [this, place] { withHero(&qyHeroDetailWnd_Partner::onTouch, place); });
            rowOf(place).onTap("btnUnload",
                               [this, place] { ask::WS_Hero_PutDownPartner_Req(place, templateId()); });
        }
    }

    void show(const OwnedHero& hero) override {
        // Without a record there are no shares or levels to draw, so the places are hidden and the
        // id is logged.
        const qyHeroServantRecord* record = g_HeroServantTable.getRecord(hero.id());
        setShown("places", record != nullptr);
        if (!record) return platform::logWarning("error hero template id: {}", hero.id());
        std::vector<const HeroEntry*> candidates = freeHeroes(hero.entry.id());
        for (int place = 1; place <= kPartnerPlaces; ++place) {
            Parts row = rowOf(place);
            showPlace(row, hero, place, record->slots.number(place), candidates);
            // A tap on a seated partner leads to the same choice as a tap on an empty place.
            row.part<qyItem>("icon").onTap(
                [this, place] { withHero(&qyHeroDetailWnd_Partner::onTouch, place); });
        }
    }

    void onTouch(const OwnedHero& hero, int place) {
        // A level lock needs no test here, because btnTouch is hidden while the place is locked.
        if (hero.entry.PartnerInfo.MasterTid > 0) return g_Bubble.bubbleInfo(kIsServing);
        selectHeroAsPartner(place, hero.id());
    }
};

}  // namespace

std::unique_ptr<Page> createHeroPartnerDetailPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Partner>(window, "hero/hero_partners", templateId);
}
