/*
 * Turns battle events into English lines. Each event method formats its text through `log`, which
 * puts the time in front if a clock is set; `add` then folds the line into the hash and hands it
 * to the writer. Wording, number formats and the time are thus part of the sum, and changing them
 * changes it.
 */
#include "battle/BattleLog.h"

#include <fmt/format.h>

#include "battle/Battle.h"

namespace {

// Indexed by the enum's number, as is the next table, so both must keep the order of their enums.
constexpr std::string_view kSideNames[] = {"", "left", "right"};
constexpr std::string_view kResultNames[] = {"hits", "hits critically", "can't hurt", "misses"};
constexpr std::string_view kSkillNames[] = {"the normal attack", "the ultimate", "skill 2", "skill 3",
                                            "skill 4"};

}  // namespace

template <class... Args>
void BattleLog::log(fmt::format_string<Args...> format, Args&&... args) {
    fmt::memory_buffer line;
    // 4500 units of battle time print as 0.50. The same battle sums up differently with and
    // without a clock.
    if (clock_) fmt::format_to(std::back_inserter(line), "{:7.2f}  ", toSeconds(clock_->now()));
    fmt::format_to(std::back_inserter(line), format, std::forward<Args>(args)...);
    add({line.data(), line.size()});
}

void BattleLog::add(std::string_view line) {
    // FNV-1a in 64 bits, where overflow simply wraps. The cast keeps bytes above 127 from being
    // sign-extended where char is signed, which would change the sum.
    for (const char letter : line) hash_ = (hash_ ^ static_cast<unsigned char>(letter)) * 0x100000001b3;
    // Taken and cleared even when nobody writes, so that a remark never sticks to a later line.
    const std::string_view remark = std::exchange(remark_, {});
    if (write_) write_(remark.empty() ? std::string(line) : fmt::format("{}  {}", line, remark));
}

void BattleLog::waveEntered(ForceType side, int wave) {
    log("wave {} of the {} side", wave, kSideNames[static_cast<int>(side)]);
}
void BattleLog::roundBegan(int round) { log("round {}", round); }
void BattleLog::turnBegan(const qyHero& hero) {
    log("{}'s turn, {:.2f} of {:.2f} hit points, {} MP", hero.describe(), hero.curHp, hero.maxHp, hero.curMp);
}
void BattleLog::skillBegan(const qyBaseSkill& skill) {
    log("{} casts {}", skill.hero->describe(), kSkillNames[skill.skillSeqIndex]);
}
void BattleLog::struck(const Hit& hit) {
    const std::string shields = hit.absorbed > 0 ? fmt::format(" ({:.2f} into shields)", hit.absorbed) : "";
    log("{} {} {} with {}: {:.2f}{}{}", hit.attacker.describe(), kResultNames[static_cast<int>(hit.result)],
        hit.target.describe(), kSkillNames[hit.skill.skillSeqIndex], hit.damage, shields,
        hit.killed ? ", dead" : "");
}
void BattleLog::hpChanged(const qyHero& hero, double change, const HpShow& show) {
    // The change still contains what shields took, so that is added back: -120.5 with 50 absorbed
    // shows as -70, since ceil rounds towards the smaller loss.
    log("{}: {:+} hit points, {:.2f} left", hero.describe(), std::ceil(change + show.absorbed), hero.curHp);
}
void BattleLog::mpChanged(const qyHero& hero, double change) {
    log("{}: {:+} MP, {} left", hero.describe(), change, hero.curMp);
}
void BattleLog::buffAdded(const qyBaseBuff& buff) {
    logBuff(buff, fmt::format("is given buff {} ({:.2f}, {:.2f})", buff.buffId(), buff.param1, buff.param2));
}
void BattleLog::buffRemoved(const qyBaseBuff& buff) {
    // Buffs taken off after the end leave no line and don't touch the sum.
    if (!buff.hero->battle.isFinished()) logBuff(buff, fmt::format("loses buff {}", buff.buffId()));
}
void BattleLog::logBuff(const qyBaseBuff& buff, const std::string& what) {
    // Only a view of the record's text, used up by the very next `log`; no other line may come
    // between.
    remark_ = buff.buffRecord->name.text;
    log("{} {}", buff.hero->describe(), what);
}
void BattleLog::died(const qyHero& hero) { log("{} falls", hero.describe()); }
void BattleLog::revived(const qyHero& hero) { log("{} rises again", hero.describe()); }
void BattleLog::finished() { log("the end"); }
