#include <fmt/format.h>

#include <regex>

#include "tables/combat/qyBuffTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/battle/BattleFixture.h"

// Players choose their heroes by what the skills' texts promise.

namespace {

/// What texts make their numbers depend on, the plainest first.
constexpr std::string_view kConditions[] = {
    // clang-format off
    "", "unlucky", "awake", "awake unlucky", "alone", "awake alone", "fallen", "awake fallen", "fallen=23",
    "hp=20", "awake hp=20", "hp=90", "energy=2", "energy=4", "energy=11", "buff=ZUZHOU", "allybuff=ZUZHOU",
    "foehp=20", "foehp=0", "awake foehp=0", "foemp=90", "foebuff=ZUZHOU", "awake foebuff=ZUZHOU",
    "awake foebuff=CANFEI", "foebuff=HUNLUAN", "foebuff=JIANGZHI", "foe=1003", "foe=1009", "awake foe=1009",
    "foe=4001", "foe=1001", "foe=3002", "after=0", "after=00", "after=22"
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
        {std::regex("([0-9.]+)%\\)?几率"), 10, "\\?"},
        {std::regex("([0-9]+)点\\)?怒气"), 1, "mp[+-]"},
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

/// All skills of heroes whose text has numbers.
template <class Visit>
void eachSkill(int slots, Visit visit) {
    loadTables();
    for (const int unit : qySkillSystem::getUnits()) {
        for (int slot = 0; unit >= 1000 && unit < 20'000 && slot < slots; ++slot) {
            if (const auto* skill = g_HeroSkillTable.getRecord(unit * 10 + slot))
                visit(unit, slot, skill->descBase.text);
        }
    }
}

/// A skill is looked for in its own casts, with its siblings unlearnt, who change its numbers; in those of a
/// sibling that it adds to; then in what comes of it later.
std::vector<std::string> castsOf(int slot) {
    const auto without = [](std::string learnt) {
        std::string others;
        for (const char each : std::string("01234"))
            others += learnt.find(each) == learnt.npos ? std::string(1, each) : "";
        return " without=" + others;
    };
    const std::string own = std::to_string(slot);
    std::vector<std::string> casts;
    const auto add = [&](const std::string& caster, const std::string& more) {
        for (const std::string_view condition : kConditions)
            casts.push_back(fmt::format("{} {}{}", caster, condition, more));
    };
    add(own, without(own));
    add(own, "");
    for (const std::string sibling : {"0", "1", "2"}) {
        if (sibling != own) add(sibling, without(own + sibling));
    }
    for (const std::string sibling : {"0", "1", "2"}) add(sibling, " after=" + own);
    casts.push_back(own + " rounds=1");
    return casts;
}

/// The ratio of a cast's first hit, or 0.
double firstRatio(const std::string& outcome) {
    static const std::regex hit(">[a-z0-9]+x([0-9.]+)");
    std::smatch found;
    return std::regex_search(outcome, found, hit) ? std::stod(found[1]) : 0;
}

}  // namespace

TEST(SkillTexts, GiveTheNumbersOfTheirCasts) {
    eachSkill(3, [](int unit, int slot, const std::string& text) {
        std::vector<Promise> open = promisesIn(text);
        for (const std::string& cast : castsOf(slot)) {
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
TEST(SkillTexts, TellWhatASkillAddsToOthers) {
    eachSkill(5, [](int unit, int slot, const std::string& text) {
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
TEST(SkillTexts, AreFollowedByTheStatesThatTheyName) {
    loadTables();
    const auto description = [](int skill) {
        return qyHeroSkillTable::getSkillLabel(1, g_HeroSkillTable.getOrEmpty(skill)).description;
    };
    EXPECT_THAT(description(31'070),
                testing::HasSubstr(g_BuffTable.getOrEmpty(BUFF_TYPE_MISC_CAOZA).description.text));
    EXPECT_THAT(description(31'161), testing::Not(testing::HasSubstr("\n")));
}
