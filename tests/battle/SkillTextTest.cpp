#include <fmt/format.h>

#include <regex>

#include "battle/buff/kind/MiscBuffs.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/battle/BattleFixture.h"

// Players choose their heroes by what the skills' texts promise.

namespace {

/// What texts make their numbers depend on, the plainest first.
constexpr std::string_view kConditions[] = {
    // clang-format off
    "", "awake", "hp=20", "alone", "fallen=23", "foehp=0", "after=0", "energy=4", "after=3", "after=4",
    "unlucky", "awake unlucky", "awake alone", "fallen", "awake fallen", "awake hp=20", "hp=90", "energy=2",
    "energy=11", "buff=ZUZHOU", "allybuff=ZUZHOU", "foehp=20", "awake foehp=0", "foemp=90", "foebuff=ZUZHOU",
    "awake foebuff=ZUZHOU", "awake foebuff=CANFEI", "foebuff=HUNLUAN", "foebuff=JIANGZHI", "foe=1003",
    "foe=1009", "awake foe=1009", "foe=4001", "foe=1001", "foe=3002", "after=00", "after=22"
    // clang-format on
};

/// A number of a text, and what tells of it in a cast.
struct Promise {
    std::string words;
    std::regex sign;
};

const std::regex kAdded("附加([0-9]+)%伤害");

/// All but what a skill adds to others, which stands in no cast by itself.
std::vector<Promise> promisesIn(const std::string& whole) {
    struct Kind {
        std::regex words;
        double unit;
        std::string sign;
    };
    static const Kind kinds[] = {
        {std::regex("([0-9]+)%伤害"), 0.01, "x"},
        {std::regex("([0-9.]+)%(?:）)?概率"), 10, "\\?"},
        {std::regex("([0-9]+)点(?:）)?怒气"), 1, "mp[+-]"},
        {std::regex("([0-9]+)回合"), 1, ":"},
    };
    const std::string text = std::regex_replace(whole, kAdded, "");
    std::vector<Promise> found;
    for (const Kind& kind : kinds) {
        for (std::sregex_iterator at(text.begin(), text.end(), kind.words), end; at != end; ++at) {
            const std::string number = fmt::format("{:g}", std::stod((*at)[1]) * kind.unit);
            const std::string literal = std::regex_replace(number, std::regex("[.]"), "[.]");
            found.push_back({at->str(), std::regex(kind.sign + literal + "(?![0-9.])")});
        }
    }
    return found;
}

/// All skills of a country's heroes.
template <class Visit>
void eachSkill(int country, Visit visit) {
    loadTables();
    for (const int unit : qySkillSystem::getUnits()) {
        for (int slot = 0; unit / 1000 == country && slot < 5; ++slot) {
            if (const auto* skill = g_HeroSkillTable.getRecord(unit * 10 + slot))
                visit(unit, slot, skill->descBase.text);
        }
    }
}

/// The first slot whose skill isn't cast by itself.
constexpr int kPassive = 3;

/// Under each of the conditions.
void addCasts(std::vector<std::string>& casts, std::string_view caster, std::string_view more = "") {
    for (const std::string_view condition : kConditions)
        casts.push_back(fmt::format("{} {} {}", caster, condition, more));
}

/// A skill is looked for in its own casts, with its siblings unlearnt, who change its numbers; in those of a
/// sibling that it adds to; then in what comes of it later.
std::vector<std::string> castsOfActive(int slot) {
    const auto without = [](std::string learnt) {
        std::string others;
        for (const char each : std::string("01234"))
            others += learnt.find(each) == learnt.npos ? std::string(1, each) : "";
        return "without=" + others;
    };
    const std::string own = std::to_string(slot);
    std::vector<std::string> casts;
    addCasts(casts, own, without(own));
    addCasts(casts, own);
    for (const std::string sibling : {"0", "1", "2"}) {
        if (sibling != own) addCasts(casts, sibling, without(own + sibling));
    }
    for (const std::string sibling : {"0", "1", "2"}) addCasts(casts, sibling, "after=" + own);
    addCasts(casts, own, "rounds=3");
    return casts;
}

/// It joins the casts of others, answers them, or comes when its hero falls; some need compatriots and time.
std::vector<std::string> castsOfPassive(int unit, int slot) {
    const std::string own = std::to_string(slot), alone = slot == kPassive ? "without=4" : "without=3";
    std::vector<std::string> casts;
    for (const std::string_view condition : kConditions) {
        for (const std::string& more : {alone, alone + " rounds=2", std::string()}) {
            for (const std::string& caster : {std::string("0"), std::string("1"), std::string("2"), own})
                casts.push_back(fmt::format("{} {} {}", caster, condition, more));
        }
    }
    for (const char* how :
         {"rounds=9", "hp=0 rounds=9", "hp=1 rounds=9", "foe=2014 rounds=9", "fallen rounds=9"}) {
        for (const std::string& caster : {std::string("1"), std::string("0"), own}) {
            for (const int ally : {1, unit / 1000 * 1000 + 1, unit / 1000 * 1000 + 3})
                casts.push_back(fmt::format("{} {} ally={}", caster, how, ally));
        }
    }
    casts.push_back(own + " without=12");
    return casts;
}

std::vector<std::string> castsOf(int unit, int slot) {
    return slot < kPassive ? castsOfActive(slot) : castsOfPassive(unit, slot);
}

/// The ratio of a cast's first hit, or 0.
double firstRatio(const std::string& outcome) {
    static const std::regex hit(">[a-z0-9]+x([0-9.]+)");
    std::smatch found;
    return std::regex_search(outcome, found, hit) ? std::stod(found[1]) : 0;
}

/// By country, as there are many.
class SkillTexts : public testing::TestWithParam<int> {};
INSTANTIATE_TEST_SUITE_P(Countries, SkillTexts, testing::Range(0, 5));

}  // namespace

TEST_P(SkillTexts, GiveTheNumbersOfTheirCasts) {
    eachSkill(GetParam(), [](int unit, int slot, const std::string& text) {
        std::vector<Promise> open = promisesIn(text);
        for (const std::string& cast : castsOf(unit, slot)) {
            if (open.empty()) return;
            const std::string outcome = outcomeOf(unit, cast);
            std::erase_if(open, [&](const Promise& each) { return std::regex_search(outcome, each.sign); });
        }
        for (const Promise& each : open) {
            ADD_FAILURE() << fmt::format("{} {} {}: no cast has \"{}\" of \"{}\"", unit,
                                         g_HeroTable.getOrEmpty(unit).name.text, slot, each.words, text);
        }
    });
}

/// A cast with the skill has so much more than the same one without it, or its own more than the normal
/// attack.
TEST_P(SkillTexts, TellWhatASkillAddsToOthers) {
    eachSkill(GetParam(), [](int unit, int slot, const std::string& text) {
        std::smatch found;
        if (!std::regex_search(text, found, kAdded)) return;
        const double wanted = std::stod(found[1]) / 100;
        for (const std::string_view condition : kConditions) {
            const auto ratio = [&](int caster, const std::string& more) {
                return firstRatio(outcomeOf(unit, fmt::format("{} {} {}", caster, condition, more)));
            };
            const auto isMore = [&](double with, double without) {
                return std::abs(with - without - wanted) < 0.001;
            };
            if (slot < 3 && isMore(ratio(slot, ""), ratio(0, ""))) return;
            for (int caster = 0; caster < 3; ++caster) {
                if (isMore(ratio(caster, ""), ratio(caster, fmt::format("without={}", slot)))) return;
            }
        }
        ADD_FAILURE() << fmt::format("{} {} {} adds something else: {}", unit,
                                     g_HeroTable.getOrEmpty(unit).name.text, slot, text);
    });
}

/// But not those that it explains itself.
TEST(SkillLabels, AreFollowedByTheStatesThatTheyName) {
    loadTables();
    const auto description = [](int skill) {
        return qyHeroSkillTable::getSkillLabel(1, g_HeroSkillTable.getOrEmpty(skill)).description;
    };
    EXPECT_THAT(description(31'070),
                testing::HasSubstr(g_BuffTable.getOrEmpty(BUFF_TYPE_MISC_CAOZA).description.text));
    EXPECT_THAT(description(31'161), testing::Not(testing::HasSubstr("\n")));
}

/// What the points of a level are added to, as texts call it and as casts sum it up.
const std::map<std::string, std::string> kPoints = {
    {"伤害", "damage"},   {"治疗", "healing"}, {"减伤", "guard"}, {"护盾", "shield"},
    {"生命上限", "life"}, {"削减", "life"},    {"积蓄", "store"}};

/// Their turn comes on no field of these casts, or before the field gives everybody its hit points.
constexpr int kSeldom[] = {10094, 11014, 11044, 11062, 11084, 21124, 31043, 31133, 41074};

std::map<std::string, double> sumsOf(int unit, const std::string& cast) {
    std::map<std::string, double> sums;
    std::istringstream words(outcomeOf(unit, cast + " sums"));
    for (std::string word; words >> word;)
        sums[word.substr(0, word.find('='))] = std::stod(word.substr(word.find('=') + 1));
    return sums;
}

/// Of the first cast in which the skill's level makes a difference, all that grows with it.
std::set<std::string> growsWith(int unit, int slot) {
    std::set<std::string> growing;
    for (const std::string& cast : castsOf(unit, slot)) {
        auto usual = sumsOf(unit, cast);
        for (const auto& [kind, sum] : sumsOf(unit, cast + fmt::format(" raised={}", slot)))
            if (sum > usual[kind] + 1) growing.insert(kind);
        if (!growing.empty()) break;
    }
    return growing;
}

TEST_P(SkillTexts, TellWhatTheirLevelsAddTo) {
    eachSkill(GetParam(), [](int unit, int slot, const std::string& text) {
        const std::string level = g_HeroSkillTable.getOrEmpty(unit * 10 + slot).descLevel.text;
        if (level.empty() || std::ranges::count(kSeldom, unit * 10 + slot)) return;
        const std::set<std::string> growing = growsWith(unit, slot);
        int told = 0;
        for (const auto& [word, kind] : kPoints) {
            if (level.find(word) == level.npos) continue;
            ++told;
            EXPECT_TRUE(growing.contains(kind)) << unit << " " << slot << " " << text << ": " << level
                                                << ", but " << fmt::format("{}", fmt::join(growing, ", "));
        }
        EXPECT_GT(told, 0) << level;
    });
}
