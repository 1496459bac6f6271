/*
 * Shows one hero in a small window: head, power, skills, equipment, attributes and, while a button
 * is held, the partners. refresh reads the given value into hero_, and the rest draws from there,
 * including the handlers that run later on a hold or a tap. If the caller allows it and the
 * player's level suffices, a button leads on to the hero's detail window.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/heldTip.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "platform/Log.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Training.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/qyHeroServantTable.h"

namespace {

constexpr int kMagicAttack = 10886, kPhysicAttack = 10887;
constexpr int kDetailFromLevel = 6;

/// A hero at a glance, be it the player's own or one of a ranking.
class qyRank_TipSingleWnd : public qyBaseWnd {
public:
    qyRank_TipSingleWnd() : qyBaseWnd("rank/hero_tip") {}

    void refresh(const Value& hero, bool allowAction) {
        // The level compared is the player's, not the hero's: at 5 the button stays hidden, at 6
        // it shows if the caller allows actions.
        setShown("btnDetail", allowAction && g_Self->getLevel() >= kDetailFromLevel);
        setShown("partners", false);
        // Anything but a record closes the window before hero_ is touched.
        if (!hero.isRecord()) return hide();
        hero_ = readAs<HeroEntry>(hero);
        // Null for an id the table does not know. showHero and showAttributes each draw what needs
        // no record first, and stop there if it is null.
        const qyHeroRecord* record = g_HeroTable.getRecord(hero_.id());
        // Only the raw value can tell whether the base info was sent, as hero_ has that field in
        // any case.
        if (hero.has("HeroBaseInfo")) showHero(record);
        showSkills();
        showEquips();
        showAttributes(record);
    }

private:
    void build() override {
        part<qyItem>("head").setNeedTip(false);
        showWhileHeld(
            part<Control>("btnPartner"), [this] { refreshServant(); },
            [this] { setShown("partners", false); });
        onTap("btnDetail", [this] { onTouch(); });
    }

    void showHero(const qyHeroRecord* record) {
        part<qyItem>("head").refreshHero(hero_.HeroBaseInfo);
        setDigits("dgFightValue", hero_.HeroBaseInfo.FV);
        if (!record) return;
        setPicture("spHeroRarity", rarityPicture(aptitudeOf(hero_.HeroBaseInfo)));
        showTypeAndCountry(*this, *record);
        setHeroName(hero_.HeroBaseInfo, part<Label>("lbHeroName"));
    }

    void showSkills() {
        fillPlaces<qyItem>("skill.", hero_.SkillList,
                           [](qyItem& icon, const HeroEntry::Skill& skill) { icon.refreshSkill(skill); });
    }

    void showEquips() {
        std::vector<HeroEntry::Worn> worn = hero_.EquipList;
        // Sorts a copy, so hero_ keeps the order it came in. Pieces of types 3, 1, 2 are handed on
        // as 1, 2, 3, and equal types keep their order.
        std::ranges::stable_sort(worn, {}, &HeroEntry::Worn::EEquipType);
        fillPlaces<qyItem>("equip.", worn,
                           [](qyItem& icon, const auto& slot) { icon.refreshEquip(slot.Equip); });
    }

    void showAttributes(const qyHeroRecord* record) {
        using enum EAttrType;
        auto values = qyHeroHelper::getHeroAttributeTable(hero_);
        setNumber("lbForce", values[Force]);
        setNumber("lbIntelligence", values[Intelligence]);
        setNumber("lbTili", values[Tili]);
        if (!record) return platform::logWarning("error hero template id: {}", hero_.id());

        const bool isMagic = record->attackType == EAttackType::Magic;
        setText("lbAttack", getStringTable(isMagic ? kMagicAttack : kPhysicAttack));
        // The order of the list below decides the places: value.1 is the one attack that fits the
        // hero, value.2 PhysicDefend, and so on up to value.10 for Block.
        int row = 0;
        for (const EAttrType attribute : {isMagic ? MagicAttack : PhysicAttack, PhysicDefend, Violent, Hit,
                                          PierceDamage, HP, MagicDefend, Tough, Dodge, Block})
            setNumber(fmt::format("value.{}", ++row), values[attribute]);
    }

    /// Shows who serves the hero, for as long as the button is held.
    void refreshServant() {
        const qyHeroServantRecord* record = g_HeroServantTable.getRecord(hero_.id());
        if (!record) platform::logWarning("error hero template id: {}", hero_.id());
        bool hasPartner = false;
        for (int place = 1; place <= kPartnerPlaces; ++place) {
            // Without a record each partner counts as 0. That hides all places, brings up
            // lbNoPartner and keeps the null record from being used for its slots.
            const int partner = record ? hero_.PartnerInfo.at(place) : 0;
            setShown(fmt::format("partner.{}", place), partner > 0);
            if (partner > 0) showPartner(place, partner, record->slots.number(place).attrType);
            hasPartner |= partner > 0;
        }
        setShown("lbNoPartner", !hasPartner);
        setShown("partners", true);
    }

    void showPartner(int place, int partner, EAttrType attribute) {
        const std::string name = fmt::format("partner.{}", place);
        setText(name + ".lbPartner", g_HeroTable.getOrEmpty(partner).name.text);
        const auto& gains = hero_.PartnerInfo.PartnerAttr;
        // The slot's attribute picks the gain from the hero's list. A value of 50 reads as the
        // attribute's name and "+50"; with no such gain the label is empty.
        const auto gain = std::ranges::find(gains, attribute, &AttributeValue::type);
        setText(name + ".lbGain",
                gain == gains.end() ? "" : getItemPropStr(attribute) + " +" + numberText(gain->value));
    }

    /// The line-up screen waits behind the hero's own.
    void onTouch() {
        const qyFormation& formation = *g_Self->kFormation;
        // A hero who only serves as a partner counts as fielded too, and so opens among the Battle
        // heroes.
        const bool isFielded = formation.isWorking(hero_.id()) || formation.isPartner(hero_.id());
        const EHeroTabType tab = isFielded ? EHeroTabType::Battle : EHeroTabType::UnUse;
        // The opener can give null, in which case no window is set behind it; the tip closes
        // either way.
        if (qyBaseWnd* detail = showHeroDetailWnd(hero_.id(), heroesOf(tab), tab))
            detail->setPrevWnd(showFormationWnd.wnd());
        hide();
    }

    HeroEntry hero_;
};

const RegisterWnd<qyRank_TipSingleWnd> registered(showRankTipSingleWnd);

}  // namespace
