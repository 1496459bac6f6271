/*
 * Fields one side's waves one after another and keeps its totals. initHeros clears the field and
 * sets up a wave through fieldWave, fieldHero and bringBuff; gotoNextSection first banks the old
 * wave's damage. heros_ points at the current units, while owned_ keeps those of all waves alive.
 * curSection_ counts from 1, so wave n is waves_[n - 1]. Players and waves are held by reference
 * and must outlive this object.
 */
#include "battle/qyCombatPlayer.h"

#include "battle/Battle.h"
#include "battle/buff/kind/AuraBuffs.h"
#include "platform/Log.h"

namespace {

// Lives as long as the program, since the legend keeps a reference to the God it is given.
const BattleInfo::God kNoGod;

}  // namespace

qyCombatPlayer::qyCombatPlayer(Battle& battle, ForceType side, const std::vector<BattleInfo::Player>& players,
                               const std::vector<BattleInfo::Wave>& waves)
    : legend(battle, side, waves.empty() ? kNoGod : waves.front().BattleGod),
      battle_(battle),
      forceType_(side),
      players_(players),
      waves_(waves),
      waveCount_(static_cast<int>(waves.size())) {}

qyCombatPlayer::~qyCombatPlayer() = default;

void qyCombatPlayer::initHeros(int wave) {
    // Buffs, rules and running skills of the old units must go before the list is cleared, since
    // the units themselves live on in owned_.
    for (qyHero* hero : heros_) {
        battle_.buffs.removeHeroAllBuff(*hero);
        battle_.formula.removeRulesOf(*hero);
        for (const auto& skill : hero->skillList) skill->breakOff();
    }
    heros_.clear();
    curSection_ = wave;
    // A number outside 1 to the count of waves leaves the field empty.
    if (wave >= 1 && wave <= std::ssize(waves_)) fieldWave(waves_[static_cast<std::size_t>(wave - 1)]);
    battle_.listHeros();
}

void qyCombatPlayer::fieldWave(const BattleInfo::Wave& wave) {
    constexpr std::size_t kMostHeros = 5;
    owned_.reserve(owned_.size() + kMostHeros);
    for (const BattleInfo::Hero& entry : wave.HeroList) {
        if (!isFormationSlot(entry.HeroBaseInfo.Index)) continue;
        if (heros_.size() >= kMostHeros || battle_.getHeroOnSlot(forceType_, entry.HeroBaseInfo.Index)) {
            platform::logWarning("No room for hero {} on slot {}", entry.HeroBaseInfo.TemplateId,
                                 entry.HeroBaseInfo.Index);
            continue;
        }
        fieldHero(entry, wave);
    }
    std::ranges::sort(heros_, {}, [](const qyHero* hero) { return hero->getFormationIndex(); });
}

void qyCombatPlayer::fieldHero(const BattleInfo::Hero& entry, const BattleInfo::Wave& wave) {
    const double factor = wave.Factor > 0 ? wave.Factor : 1;
    auto made = qyHero::create(battle_, forceType_, entry, factor);
    if (!made) return;
    qyHero& hero = *owned_.emplace_back(std::move(made));
    heros_.add(&hero);
    if (!players_.empty()) {
        hero.fv = players_.front().FV;
        hero.vip = players_.front().VipLevel;
    }
    for (const int buffId : wave.BuffList) bringBuff(hero, buffId, {});
    for (const auto& triple : wave.ParamsBuffList) {
        if (triple.empty()) continue;
        const auto param = [&](std::size_t place) {
            return triple.size() > place ? triple[place] / factor : 0;
        };
        // The id stays whole and the values are divided: {12, 500, 30} with Factor 10 brings buff
        // 12 with 50 and 3. Missing values count as 0.
        bringBuff(hero, static_cast<int>(triple[0]), std::pair(param(1), param(2)));
    }
}

void qyCombatPlayer::bringBuff(qyHero& hero, int buffId, std::optional<std::pair<double, double>> params) {
    const qyBuffRecord* record = g_BuffTable.getRecord(buffId);
    if (!record) return platform::logWarning("invalid buffId, {}", buffId);
    const auto [param1, param2] = params.value_or(std::pair(record->param1, record->param2));
    battle_.buffs.createBuff(&hero, hero, buffId, param1, param2, record->round);
    // Buffs with values from the wave leave the side's bonuses alone. The others assign and do not
    // add, so five units with the same buff count once.
    if (params) return;
    if (record->buffType == BUFF_TYPE_LI_ZHI) lizhiDamageAdd = param1;
    if (record->buffType == BUFF_TYPE_ZHI_TI) zhitiDamageAdd = param1;
    if (record->buffType == BUFF_TYPE_TI_LI) tiliDamageAdd = param1;
}

void qyCombatPlayer::gotoNextSection() {
    battle_.focus.clearTarget();
    // If isLastSection() says that more follows the last wave, the count restarts at 0 and wave 1
    // is fielded again.
    if (curSection_ >= waveCount_ && !isLastSection()) curSection_ = 0;
    if (curSection_ >= waveCount_) return;
    // Must come before initHeros, which empties the list that this sum reads.
    lastBossStatAccum_ += getCurSectionHitHpStat();
    initHeros(curSection_ + 1);
}

// Never moves the count back, and leaves the units on the field.
void qyCombatPlayer::skipSections() { curSection_ = std::max(curSection_, waveCount_); }

void qyCombatPlayer::clearHeroAddedProperty() {
    // Buffs that waves of the campaign bring along.
    constexpr std::array kWaveBuffs{1, 2, 3, 4, 5, 10, 11, 55, 34, 207, 204};
    for (qyHero* hero : heros_) {
        hero->casting.stop();
        for (const auto& skill : hero->skillList) skill->breakOff();
        hero->returnHome();
        hero->lastQteLeftRound = qyHero::kNoRound;
        hero->lastAttacker = nullptr;
        for (const int buffId : kWaveBuffs) battle_.buffs.removeHeroBuffById(*hero, buffId);
        battle_.buffs.removeHeroAllDebuff(*hero);
        if (battle_.options.isPvP()) battle_.buffs.removeHeroAllBuff(*hero);
    }
}

double qyCombatPlayer::getMaxTotalHp() const {
    double sum = 0;
    for (const qyHero* hero : heros_) sum += hero->maxHp;
    return sum;
}

double qyCombatPlayer::getCurTotalHp() const {
    double sum = 0;
    for (const qyHero* hero : heros_) sum += hero->curHp;
    return sum;
}

int qyCombatPlayer::getCurrHpPercent() const {
    const double most = getMaxTotalHp();
    // Rounds half up, so a living side may show 0: 4 of 1000 gives 0.4 + 0.5, floored to 0.
    return most > 0 ? static_cast<int>(std::floor(getCurTotalHp() / most * 100 + 0.5)) : 0;
}

double qyCombatPlayer::getCurSectionHitHpStat() const {
    double sum = 0;
    for (const qyHero* hero : heros_) sum += hero->damageStat;
    // Rounded per wave: two waves of 10.2 give 11 + 11 = 22, not 21.
    return std::ceil(sum);
}

double qyCombatPlayer::getBigBossHitHpStat() const { return lastBossStatAccum_ + getCurSectionHitHpStat(); }

double qyCombatPlayer::getBigBossCurrHpPercent() const {
    for (const qyHero* hero : heros_) {
        if (hero->isBigBoss()) return hero->getBigBossDamagePercent();
    }
    return 0;
}

double qyCombatPlayer::getTotalFightValue() const {
    double sum = 0;
    for (const auto& wave : waves_) {
        for (const auto& hero : wave.HeroList) sum += hero.HeroBaseInfo.FV;
    }
    return sum;
}

const BattleInfo::Player* qyCombatPlayer::getCurPlayerBaseInfo() const {
    if (players_.empty()) return nullptr;
    // Section 0 counts as the first wave; a wave beyond the list of players falls to the first of
    // them.
    const auto wave = static_cast<std::size_t>(std::max(curSection_, 1));
    return wave <= players_.size() ? &players_[wave - 1] : &players_.front();
}

bool qyCombatPlayer::isOwnTeam() const {
    // The empty case comes first, as getCurPlayerBaseInfo() is null then.
    return players_.empty() || getCurPlayerBaseInfo()->PlayerId == players_.front().PlayerId;
}

const BattleInfo::Wave& qyCombatPlayer::curWave() const {
    static const BattleInfo::Wave none;
    // Section 0 wraps to a huge number and so fails the bounds check below.
    const auto place = static_cast<std::size_t>(curSection_ - 1);
    return place < waves_.size() ? waves_[place] : none;
}
