/*
 * Puts together the text of a rule from numbered entries of the string table. A rule's name leads
 * through kRules to one or more ranges of ids, which textOf walks in the order listed and joins
 * into paragraphs. A name that isn't there is logged and gives an empty string, which callers can
 * test for.
 */
#include "gamelogic/common/ruleText.h"

#include "base/text/qyLanguage.h"
#include "gamebase/channel/qyChannelUtil.h"
#include "gamecore/login/isOnAndroid.h"
#include "platform/Log.h"

namespace {

// Both ends belong to the range, so a single text has the same id twice. Several ranges serve to
// leave out ids or to change their order: "OsRank" puts 11312 and 11313 before 11307.
struct Texts {
    int first;
    int last;
};

/// The interface texts of every rule. Layouts name it at a window's root (rule="Arena"), code at the opener
/// (showRuleWnd("Arena")).
const std::map<std::string, std::vector<Texts>, std::less<>> kRules = {
    {"World", {{11207, 11209}}},
    {"Yuanzheng", {{11210, 11211}, {11213, 11220}}},
    {"DailyFuben_Pata", {{11221, 11222}, {11224, 11225}}},
    {"EquipDecompose", {{11226, 11228}}},
    {"HeroDecompose", {{11229, 11230}}},
    {"GemsDecompose", {{11231, 11234}}},
    {"LegionGame", {{11235, 11237}}},
    {"LegionParty", {{11238, 11241}}},
    {"LegionTrain", {{11242, 11244}}},
    {"LegionBless", {{11245, 11247}}},
    {"LegionBoss", {{11248, 11252}}},
    {"LegionDonate", {{11253, 11256}}},
    {"WarApply", {{15001, 15001}}},
    {"WarForce", {{15003, 15003}}},
    {"WarBattle", {{15002, 15002}}},
    {"TreaSure", {{11257, 11260}}},
    {"HeroSoul", {{11261, 11264}}},
    {"HeroReset", {{11265, 11270}}},
    {"WorldRes", {{11271, 11273}}},
    {"Robber", {{11279, 11283}}},
    {"TimeForce", {{11284, 11288}}},
    {"LegionDispute", {{11289, 11302}}},
    {"OsRank", {{11303, 11304}, {11312, 11313}, {11307, 11311}}},
    {"OsRank_Android", {{11303, 11311}}},
    {"Arena", {{11378, 11383}}},
    {"CrossServer", {{11390, 11397}}},
    {"CrossServerLadder", {{15006, 15006}}},
    {"WorldBoss", {{11413, 11420}}},
    {"MineCross", {{15004, 15004}}},
    {"EquipChuan", {{15005, 15005}}},
    {"LocalTurntable", {{15007, 15007}}},
    {"ArtifactWheel", {{15009, 15009}}},
    {"Subscribe", {{15008, 15008}}},
};

std::string textOf(const std::vector<Texts>& paragraphs) {
    std::string text;
    for (const auto& [first, last] : paragraphs) {
        // "World" yields the texts 11207, 11208 and 11209 with a blank line between them. Nothing
        // is put before the first.
        for (int id = first; id <= last; ++id) text += (text.empty() ? "" : "\n\n") + getStringTable(id);
    }
    return text;
}

}  // namespace

std::string ruleText(std::string_view rule) {
    // Only "OsRank" has a variant for Android. The map's std::less<> lets a string_view be looked
    // up without making a string.
    const auto found = kRules.find(rule == "OsRank" && isOnAndroid() ? "OsRank_Android" : rule);
    if (found != kRules.end()) return textOf(found->second);
    platform::logWarning("{}: {}", getStringTable(11191), rule);
    return {};
}
