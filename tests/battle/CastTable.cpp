/*
 * Plays one skill cast on a freshly built battlefield and turns what the battle reports into short
 * words, which are matched against those a table row expects. The row's first half goes through
 * Setting, whose switches play, fieldOf and prepare take out one after another. Notes is the
 * battle's view and writes no words until begin names the caster, so whatever happens before the
 * cast under test stays out of them. In the end play hands back the words or, on request, totals,
 * and fits compares them with the row.
 */
#include "tests/battle/CastTable.h"

#include <fmt/format.h>
#include <fnmatch.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "tests/battle/BattleFixture.h"

namespace {

using Words = std::vector<std::string>;

Words wordsOf(std::string_view text) {
    std::istringstream stream{std::string(text)};
    return {std::istream_iterator<std::string>(stream), {}};
}

/// Rows call buffs as the code does, less `BUFF_TYPE_` and a `CONTROL_`, `MISC_` or `PROPERTY_` after it.
const std::map<int, std::string>& buffNames() {
    // Read once per run, from a path relative to the working directory; started elsewhere, the
    // iterator throws because it can't find src/battle.
    static const auto names = [] {
        std::map<int, std::string> found;
        for (const auto& file : std::filesystem::recursive_directory_iterator("src/battle")) {
            std::ifstream source(file.path());
            for (std::string line; std::getline(source, line);) {
                const auto start = line.find("constexpr int BUFF_");
                if (start == std::string::npos) continue;
                // constexpr int <name> = <number>;
                Words words = wordsOf(std::string_view(line).substr(start));
                // The leads are cut in this order, each at most once: BUFF_TYPE_MISC_ZUZHOU loses
                // BUFF_, TYPE_ and MISC_ and is called ZUZHOU.
                for (const std::string_view lead : {"BUFF_", "TYPE_", "CONTROL_", "MISC_", "PROPERTY_"}) {
                    if (words[2].starts_with(lead)) words[2].erase(0, lead.size());
                }
                found[std::stoi(words[4])] = words[2];
            }
        }
        return found;
    }();
    return names;
}

std::string nameOfBuff(int id) { return buffNames().contains(id) ? buffNames().at(id) : std::to_string(id); }

// Searches in order of id, so the lowest wins where two buffs share a short name. An unknown name
// fails the test, but the caller goes on with 0.
int buffNamed(std::string_view name) {
    for (const auto& [id, known] : buffNames()) {
        if (known == name) return id;
    }
    ADD_FAILURE() << "There is no buff " << name;
    return 0;
}

/// By its name or its number.
int unitNamed(std::string_view name) {
    static const auto units = [] {
        std::map<std::string, int, std::less<>> found;
        for (const int id : qySkillSystem::getUnits()) found.emplace(qySkillSystem::getUnitName(id), id);
        return found;
    }();
    const auto unit = units.find(name);
    return unit == units.end() ? std::atoi(std::string(name).c_str()) : unit->second;
}

/// The first half of a row: a slot, switches, and `name=value`.
class Setting {
public:
    // Throws if the text is empty or doesn't start with a number. In "1 awake hp=50" the slot is
    // 1, awake is kept with an empty value and hp with "50"; a name given twice keeps its last
    // value.
    explicit Setting(std::string_view text) {
        const Words words = wordsOf(text);
        slot = std::stoi(words.at(0));
        for (std::size_t i = 1; i < words.size(); ++i) {
            const std::size_t mark = words[i].find('=');
            unread_[words[i].substr(0, mark)] = mark == std::string::npos ? "" : words[i].substr(mark + 1);
        }
    }
    // Whatever nobody took is reported, so a misspelt switch can't pass unnoticed. A new switch
    // therefore has to be taken somewhere before play returns.
    ~Setting() {
        for (const auto& [name, value] : unread_) ADD_FAILURE() << "What is \"" << name << "\"?";
    }

    int slot = 0;
    // Removes the switch, so a second call for it finds nothing. A bare switch gives an empty
    // string, an absent one nullopt: test for presence, not for text.
    std::optional<std::string> take(const std::string& name) {
        auto found = unread_.extract(name);
        return found ? std::optional(found.mapped()) : std::nullopt;
    }
    double number(const std::string& name, double usual) {
        const auto value = take(name);
        return value ? std::stod(*value) : usual;
    }

private:
    std::map<std::string, std::string> unread_;
};

/// Writes down what happens, in the words of a row's second half.
class Notes final : public BattleView {
public:
    Words words;
    /// What has come of it all.
    std::map<std::string, double> sums;

    // From here on each chance drawn is written down and decided without luck: a lucky cast wins
    // whatever is above 0, an unlucky one only what is certain, at 1000 or more. The dice and the
    // rules keep a pointer to this object, so it has to outlive their use by the battle.
    void begin(qyHero& caster, bool isLucky) {
        caster_ = &caster;
        countFromNow(caster);
        caster.battle.loadedDice = [this, isLucky](double perMille) {
            note(fmt::format("?{:.4g}", perMille));
            return perMille >= 1000 || (perMille > 0 && isLucky);
        };
        for (const qyHero* hero : caster.battle.getAllHeros()) {
            caster.battle.formula.addRule(EHitStep::Violent, EHitRole::Attacker, *hero,
                                          [this](double damage, Hit& hit) { return noteHit(hit), damage; });
        }
    }

    /// What it has left on everybody, for the caster's side.
    void sumUp(Battle& battle) {
        for (qyHero* hero : battle.getAllHeros()) {
            // An enemy's modifiers count the other way round: an abs lowered by 50 adds 50 to
            // guard, a defendAbs lowered by 50 adds 50 to damage.
            const double side = hero->forceType == caster_->forceType ? 1 : -1;
            for (const EAttackType kind : {EAttackType::Physic, EAttackType::Magic}) {
                const DamageModifier& of = hero->damageOf(kind);
                sums[side > 0 ? "damage" : "guard"] += side * of.abs;
                sums[side > 0 ? "guard" : "damage"] += side * (of.defendAbs + of.reduce.abs);
            }
            // Taken whole, not as a change: an untouched full field already gives 3 * 100,000 - (4
            // * 100,000 + 200,000) = -300,000. Only the difference between two casts tells
            // something.
            sums["life"] += side * hero->maxHp;
            if (side < 0) continue;
            sums["store"] += hero->accumulator.max;
            sums["damage"] += hero->extraViolentAbs + hero->targetDebuffDamageAddAbs;
            sums["guard"] += hero->pmReduce.abs + hero->roundReduce.abs + hero->physicRoundReduce.abs +
                             hero->sideRoundReduce.abs;
            double shields = 0;
            for (const auto& [buff, name] : buffNames()) shields += hero->shields.get(buff);
            sums["shield"] += shields;
        }
    }

private:
    // Frames count from the caster's latest skill or animation, not from the start of the whole
    // cast, so the numbers may fall within one row.
    void skillBegan(const qyBaseSkill& skill) override { countFromNow(*skill.hero); }
    void animated(const qyHero& hero, std::string_view, bool) override { countFromNow(hero); }
    void sound(std::string_view path) override {
        if (caster_ && path == COMBAT_DEATHATTACK_SOUND) countFromNow(*caster_);
    }
    void missile(const qyHero&, const qyHero& to, const qyBaseSkill&, BattleTime) override {
        note("~" + nameOf(to));
    }
    void missileAt(const qyBaseSkill&, CombatPos, CombatPos, BattleTime) override { note("~"); }
    // noteHit has raised the flag if the blow got as far as the Violent step; one that didn't is
    // written here with a ratio of 0. Either way the flag is down for the next hit.
    void struck(const Hit& hit) override {
        if (!std::exchange(isInHit_, false)) note(fmt::format(">{}x0", nameOf(hit.target)));
    }
    void hpChanged(const qyHero& hero, double change, const HpShow& show) override {
        const bool isOwn = caster_ && hero.forceType == caster_->forceType;
        // An enemy who loses 300 while 200 are absorbed adds 200 + 300 = 500 to damage. On the
        // caster's side a gain goes to healing, and a loss of 300 lowers guard by 300.
        sums[!isOwn ? "damage" : change > 0 ? "healing" : "guard"] += isOwn ? change : show.absorbed - change;
        if (!isInHit_) note(fmt::format("{}hp{:+}", nameOf(hero), change));
    }
    void mpChanged(const qyHero& hero, double change) override {
        if (!isInHit_) note(fmt::format("{}mp{:+}", nameOf(hero), change));
    }
    void buffAdded(const qyBaseBuff& buff) override {
        const std::string strength = buff.param1 != 0 ? fmt::format("({:g})", buff.param1) : "";
        note(fmt::format("{}+{}{}:{}", nameOf(*buff.hero), nameOfBuff(buff.buffId()), strength,
                         buff.givenTurns));
    }
    void buffRemoved(const qyBaseBuff& buff) override {
        note(fmt::format("{}-{}", nameOf(*buff.hero), nameOfBuff(buff.buffId())));
    }

    // Until struck lowers the flag, changes of hit points and MP write no words. A hit in three
    // sections gets /3, a sure critical one an exclamation mark.
    void noteHit(const Hit& hit) {
        isInHit_ = true;
        const int sections = hit.skill.damageSectionCount;
        const bool isSure = hit.skill.mustViolent || hit.skill.isMustViolent(hit.target);
        note(fmt::format(">{}x{:.4g}{}{}", nameOf(hit.target), hit.ratio,
                         sections > 1 ? fmt::format("/{}", sections) : "", isSure ? "!" : ""));
    }
    // Forgetting the last time makes the next word write its frame again, even if no time has
    // passed.
    void countFromNow(const qyHero& hero) {
        if (&hero != caster_) return;
        began_ = hero.battle.clock.now();
        last_ = kNever;
    }
    // Words that fall on one instant share the frame written before the first of them. At 30
    // frames a second, 0.6 seconds after began_ gives @18.
    void note(std::string word) {
        if (!caster_) return;
        const BattleTime now = caster_->battle.clock.now();
        if (std::exchange(last_, now) != now)
            words.push_back(fmt::format("@{:.4g}", toSeconds(now - began_) * 30));
        words.push_back(std::move(word));
    }
    static std::string nameOf(const qyHero& hero) {
        return fmt::format("{}{}", hero.forceType == ForceType::Left ? "a" : "", hero.getFormationIndex());
    }

    const qyHero* caster_ = nullptr;
    BattleTime began_{};
    BattleTime last_ = kNever;
    /// What a hit does to hit points and MP is the formula's business.
    bool isInHit_ = false;
};

BattleInfo fieldOf(int unit, Setting& setting, int raised) {
    const int ally = unitNamed(setting.take("ally").value_or("1"));
    const int foe = unitNamed(setting.take("foe").value_or("1"));
    const std::string foes =
        setting.take("alone") ? fmt::format("{}@1", foe) : fmt::format("{0}@1,{0}@2,{0}@3,{0}@4,{0}@9", foe);
    BattleInfo record = recordOf({fmt::format("{0}@1,{1}@2,{1}@3", unit, ally)}, {foes});
    BattleInfo::Hero& caster = record.SelfFormation[0].HeroList[0];
    caster.HeroBaseInfo.AwakeLevel = setting.take("awake") ? 1 : 0;
    const std::string unlearnt = setting.take("without").value_or("");
    for (int slot = 0; slot < 5; ++slot) {
        // without=24 leaves out slots 2 and 4. For unit 3001 slot 2 holds skill 30012.
        if (unlearnt.find(std::to_string(slot)) == std::string::npos)
            caster.SkillList.push_back({.SkillId = unit * 10 + slot, .Level = slot == raised ? 100 : 1});
    }
    return record;
}

/// Round numbers, and somebody for every rule of aiming.
void prepare(Battle& battle, Setting& setting) {
    const auto on = [&](ForceType side, int slot) { return battle.getHeroOnSlot(side, slot); };
    for (qyHero* hero : battle.getAllHeros()) {
        hero->addBuffMaxHpPoint(100'000 - hero->maxHp);
        hero->maxHp = hero->curHp = 100'000;
        hero->curMp = 30;
        hero->cureExtraPercent = 0;
        hero->physicAttack = hero->magicAttack = {.base = 1000};
    }
    on(ForceType::Left, 2)->curHp = 50'000;
    if (const auto fallen = setting.take("fallen")) {
        for (const char slot : fallen->empty() ? "3" : *fallen) on(ForceType::Left, slot - '0')->curHp = 0;
    }
    // Sets the enemies apart: most hit points in slot 2, most MP in slot 3, fewest hit points in
    // slot 4, no defence in slot 9. With alone those slots are empty, hence the check.
    if (battle.getHeros(ForceType::Right).size() > 1) {
        on(ForceType::Right, 2)->maxHp = on(ForceType::Right, 2)->curHp = 200'000;
        on(ForceType::Right, 3)->curMp = 60;
        on(ForceType::Right, 4)->curHp = 50'000;
        on(ForceType::Right, 9)->physicDefend = on(ForceType::Right, 9)->magicDefend = {};
    }
    qyHero& caster = *on(ForceType::Left, 1);
    caster.lastAttacker = on(ForceType::Right, 1);
    caster.curHp = setting.number("hp", 100) * 1000;
    caster.curMp = setting.number("mp", 30);
    caster.energy.addCount(static_cast<int>(setting.number("energy", 0)));
    if (const auto buff = setting.take("buff")) battle.buffs.createBuff(&caster, caster, buffNamed(*buff));
    if (const auto buff = setting.take("allybuff"))
        battle.buffs.createBuff(on(ForceType::Right, 1), *on(ForceType::Left, 2), buffNamed(*buff));
    const auto foeBuff = setting.take("foebuff");
    const double foeHp = setting.number("foehp", 100);
    const auto foeMp = setting.take("foemp");
    for (qyHero* foe : battle.getHeros(ForceType::Right)) {
        // The share is taken of what each has now, so foehp=50 leaves slot 4 with 25,000. Nobody
        // falls below 1, so even foehp=0 kills no one.
        foe->curHp = std::max(foe->curHp * foeHp / 100, 1.0);
        if (foeMp) foe->curMp = std::stod(*foeMp);
        if (foeBuff) battle.buffs.createBuff(&caster, *foe, buffNamed(*foeBuff));
    }
}

Words play(int unit, std::string_view how) {
    Setting setting(how);
    Notes notes;
    // Notes and records are declared before the battle so that they outlive it. A deque doesn't
    // move its elements when it grows at the end, so the pointers given to the skills stay valid.
    std::deque<qyHeroSkillRecord> records;
    const int raised = static_cast<int>(setting.number("raised", -1));
    Battle battle(fieldOf(unit, setting, raised), {}, notes);
    qyHero* caster = battle.getHeroOnSlot(ForceType::Left, 1);
    qyBaseSkill* skill = caster ? caster->skill(setting.slot) : nullptr;
    if (!skill) return {"no such skill"};
    for (const auto& each : caster->skillList) {
        each->skillRecord = &records.emplace_back(*each->skillRecord);
        records.back().skillBase = each->skillSeqIndex == raised ? 1010 : 10;
        records.back().skillGrowth = 0;
    }
    battle.round.suspended = true;
    while (battle.round.getCurRound() < 1) battle.advance();
    // What the start of the battle set off is played out first, since it could otherwise still
    // change the values that prepare is about to lay down.
    playOut(battle);
    prepare(battle, setting);

    const auto cast = [&](qyBaseSkill& each, bool isCombo) {
        if (each.skillSeqIndex <= 2) caster->curSkill = &each;
        each.execSkill(isCombo);
        playOut(battle);
    };
    // after=20 casts slot 2 and then slot 0, each played out in turn. Both come before
    // notes.begin, so they leave no words and use the battle's own dice.
    for (const char slot : setting.take("after").value_or("")) {
        if (qyBaseSkill* earlier = caster->skill(slot - '0')) cast(*earlier, false);
    }
    const int energyBefore = caster->energy.getCount();
    notes.begin(*caster, !setting.take("unlucky"));
    cast(*skill, setting.take("combo").has_value());
    if (const int rounds = static_cast<int>(setting.number("rounds", 0))) {
        // The last round is played to its end: after a cast in round 1, rounds=2 makes last 3, and
        // the loop stops when round 4 begins or the battle is finished.
        const int last = battle.round.getCurRound() + rounds;
        battle.round.suspended = false;
        while (battle.round.getCurRound() <= last && !battle.isFinished()) battle.advance();
        battle.round.suspended = true;
        playOut(battle);
    }
    EXPECT_EQ(battle.lostCasts, 0);
    if (setting.take("sums")) {
        notes.sumUp(battle);
        notes.words.clear();
        for (const auto& [kind, sum] : notes.sums) notes.words.push_back(fmt::format("{}={:.2f}", kind, sum));
        return notes.words;
    }
    if (const int energy = caster->energy.getCount(); energy != energyBefore)
        notes.words.push_back(fmt::format("e{}", energy));
    return notes.words;
}

/// A row may leave out frames, put `*` for a part of a word, and `...` for any number of words.
bool fits(std::span<const std::string> expected, std::span<const std::string> seen) {
    if (expected.empty()) return seen.empty();
    if (expected[0] == "...")
        return fits(expected.subspan(1), seen) || (!seen.empty() && fits(expected, seen.subspan(1)));
    if (seen.empty()) return false;
    // Has to come before the match, or a pattern such as * would be spent on the frame. The
    // expected word >1x0.7 thus meets the second word of "@18 >1x0.7".
    if (seen[0][0] == '@' && expected[0][0] != '@') return fits(expected, seen.subspan(1));
    // A leading ? marks a drawn chance, but fnmatch would take it for any one character, hence the
    // backslash.
    const std::string pattern = expected[0][0] == '?' ? "\\" + expected[0] : expected[0];
    return fnmatch(pattern.c_str(), seen[0].c_str(), 0) == 0 && fits(expected.subspan(1), seen.subspan(1));
}

}  // namespace

void expectCasts(std::string_view unit, std::initializer_list<CastRow> rows) {
    for (const CastRow& row : rows) {
        const testing::ScopedTrace trace(row.where.file_name(), static_cast<int>(row.where.line()),
                                         std::string(row.cast));
        const Words seen = play(unitNamed(unit), row.cast);
        if (!fits(wordsOf(row.outcome), seen))
            ADD_FAILURE() << fmt::format("expected: {}\n    seen: {}", row.outcome, fmt::join(seen, " "));
    }
}

std::string outcomeOf(int unit, std::string_view cast) {
    return fmt::format("{}", fmt::join(play(unit, cast), " "));
}
