/*
 * Raises a hero's quality, stars, awakening and skills, and turns fragments into heroes. Except
 * for compose, which makes a hero that isn't owned yet, the services run through forHero, which
 * finds the owned hero and its table record first. They follow one order: check the limits, pay,
 * then change the entry. A service added here should keep payment as the last step that can
 * refuse, or a player could pay for nothing.
 */
#include "localserver/Costs.h"
#include "localserver/hero/HeroService.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroSkillUpgradeTable.h"

namespace {

Reply raiseQuality(const Request& request, HeroEntry& hero, const qyHeroRecord& record) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    // The step is looked up by the present quality, so its heroLvl is the level needed to leave
    // that quality. Without a step the hero can't rise.
    const auto* step = g_HeroQualityUpgradeTable.getRecord(record.qualityUpId, base.Quality);
    if (!step || base.Quality >= record.qualityMax) return EErrorCode::HeroAtItsHeight;
    if (base.Level < step->heroLvl) return EErrorCode::HeroLevelTooLow;
    if (const auto lack = payCosts(request.role, qualityCosts(base))) return *lack;
    ++base.Quality;
    // Has to follow the increment, since openSkills compares the skills with the hero's new
    // quality.
    openSkills(hero);
    return Value::record();
}

Reply raiseStar(const Request& request, HeroEntry& hero, const qyHeroRecord& record) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    if (base.Star >= record.startMax) return EErrorCode::HeroAtItsHeight;
    if (const auto lack = payCosts(request.role, starCosts(base))) return *lack;
    ++base.Star;
    return Value::record();
}

Reply awaken(const Request& request, HeroEntry& hero, const qyHeroRecord& record) {
    HeroEntry::Base& base = hero.HeroBaseInfo;
    // Awakening happens once: a hero that is awake is refused just like one whose record doesn't
    // allow it.
    if (base.isAwake() || !record.openAwaken) return EErrorCode::HeroAtItsHeight;
    if (base.Star < OPEN_AWAKE_STAR) return EErrorCode::HeroAwakeStarLimit;
    if (const auto lack = payCosts(request.role, awakeCosts(base))) return *lack;
    base.AwakeLevel = 1;
    return Value::record();
}

/// Books make up for the points that the hero lacks; what the last one leaves over is the hero's.
Reply raiseSkill(const Request& request, HeroEntry& hero, const qyHeroRecord&) {
    const int level = request.body["ToLevel"].integer();
    const auto skill =
        std::ranges::find(hero.SkillList, request.body["Index"].integer(), &HeroEntry::Skill::Index);
    // A skill at level 0 is still closed; it is opened by quality, in openSkills, and can't be
    // raised from here. The wanted level must be above the present one.
    if (skill == hero.SkillList.end() || skill->Level < 1 || level <= skill->Level)
        return EErrorCode::IllegalRequest;
    if (level > hero.HeroBaseInfo.Level) return EErrorCode::HeroLevelTooLow;

    int& points = hero.HeroSubInfo.SkillPoint;
    const int curve = g_HeroSkillTable.getOrEmpty(skill->SkillId).upgradeId;
    // Asks whether the level below the wanted one is already the last. On a curve that ends at 10,
    // a wish for 11 asks about 10 and is refused, while a wish for 10 asks about 9 and goes on.
    if (g_HeroSkillUpgradeTable.isHighest(curve, level - 1)) return EErrorCode::HeroAtItsHeight;
    const int needed = g_HeroSkillUpgradeTable.getHeroSkillNeedPoint(curve, skill->Level, level);
    const int books = skillBooksFor(needed - points);
    if (const auto lack = payCosts(request.role, {{ECommonAwardType::Item, kSkillBook, books}})) return *lack;
    // With 30 points in hand, 250 needed and 100 to a book, 220 are lacking, so three books are
    // paid and 30 + 300 - 250 = 80 points stay with the hero.
    points += books * pointsOfSkillBook() - needed;
    skill->Level = level;
    return Value::record();
}

Reply exchangeUniversalFrags(const Request& request, HeroEntry& hero, const qyHeroRecord& record) {
    const int count = request.body["Count"].integer();
    const Award one{ECommonAwardType::Item, g_HeroTable.getUniversalFragIdByHeroId(hero.id()),
                    record.fragment};
    // A negative id means that no universal fragment stands in for this hero's own.
    if (one.awardId < 0) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(request.role, {one}, count)) return *lack;
    Role::add(request.role.game.HeroFragList, hero.id(), count);
    return Value::record();
}

Reply compose(const Request& request) {
    Role& role = request.role;
    const int id = request.body["TemplateId"].integer();
    const int needed =
        static_cast<int>(g_HeroTable.getHeroStarUpNeedFrag(id, g_HeroTable.getOrEmpty(id).star));
    // A hero without a fragment price can't be composed, and one that is owned would be
    // overwritten or doubled by a new entry.
    if (needed <= 0 || role.game.HeroList.find(id)) return EErrorCode::IllegalRequest;
    if (const auto lack = payCosts(role, {{ECommonAwardType::HeroFrag, id, needed}})) return *lack;
    role.game.HeroList.put(newHero(id, 1));
    return Value::record();
}

const RegisterServices<kAlways> services{
    {MSG_ID::WS_Hero_UpgradeQuality_Req, forHero<raiseQuality>},
    {MSG_ID::WS_Hero_UpgradeStar_Req, forHero<raiseStar>},
    {MSG_ID::WS_Hero_AwakeUpgrade_Req, forHero<awaken>},
    {MSG_ID::WS_Hero_UpgradeSkill_Req, forHero<raiseSkill>},
    {MSG_ID::WS_Hero_UniversalFragExchange_Req, forHero<exchangeUniversalFrags>},
    {MSG_ID::WS_HeroFrag_Compose_Req, compose},
};

}  // namespace
