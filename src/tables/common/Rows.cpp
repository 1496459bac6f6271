/*
 * Holds the questions that the `Rows` walks ask: whether an id exists, whether an award is sound
 * and whether a text tells a number. The answers come from the global tables, so these must be
 * loaded first. Findings leave as logged warnings, through reportRow() for table rows and
 * needInText() for interface texts, and checkData() gathers them with its log sink.
 */
#include "tables/common/Rows.h"

#include <regex>

#include "base/text/qyLanguage.h"
#include "platform/Log.h"
#include "tables/bag/qyGetWayItemTable.h"
#include "tables/bag/qyItemBoxTable.h"
#include "tables/bag/qyItemTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/combat/qyEffectTable.h"
#include "tables/common/Currency.h"
#include "tables/common/DesignData.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"

bool isHero(int id) { return g_HeroTable.getRecord(id); }
bool isItem(int id) { return g_ItemTable.getRecord(id); }
bool isSkill(int id) { return g_HeroSkillTable.getRecord(id); }
bool isBuff(int id) { return g_BuffTable.getRecord(id); }
bool isEffect(int id) { return g_EffectTable.getRecord(id); }
// Here the lookup yields a collection, so an unknown set shows as empty and not as null.
bool isBoxSet(int id) { return !g_ItemBoxTable.getRecord(id).empty(); }
bool isChapter(int id) { return g_ForceTable.getRecord(id); }
// The qualified name picks the lookup of the base class, whatever the avatar table declares under
// that name.
bool isAvatar(int id) { return g_AvatarTable.KeyedTable::getRecord(id); }
bool hasSource(int id) {
    // Ways entered by addWays() count only once they have run, so ask after that.
    return !g_GetWayItemTable.getWays(id).empty() || !g_ItemTable.getOrEmpty(id).itemCompose.empty();
}

Ids thingsIn(const std::vector<Award>& awards) {
    Ids things;
    for (const Award& award : awards) {
        if (award.isItem() || award.isHero()) things.push_back(award.awardId);
    }
    return things;
}

std::string faultOf(const Award& award) {
    if (award.isItem()) return isItem(award.awardId) ? "" : fmt::format("no item {}", award.awardId);
    if (award.isHero()) return isHero(award.awardId) ? "" : fmt::format("no hero {}", award.awardId);
    // What is neither item nor hero must be a known currency; its id isn't looked at.
    return findCurrency(award.awardType)
               ? ""
               : fmt::format("no kind of award {}", static_cast<int>(award.awardType));
}

Ids setsIn(const std::vector<qyItemContent>& contents) {
    Ids sets;
    for (const auto& content : contents) {
        // Without an award of its own, the entry's `itemId` is the id of another box set.
        if (!content.award) sets.push_back(content.itemId);
    }
    return sets;
}

bool tells(const std::string& text, double number) {
    // Tags in square brackets go first, so that digits inside them don't count: "[ff0000]5%[-]"
    // leaves "5%".
    static const std::regex tag(R"(\[[^\]]*\])"), numbers(R"((\d+(?:\.\d+)?)(万|%)?)");
    const std::string words = std::regex_replace(text, tag, "");
    const std::sregex_iterator first(words.begin(), words.end(), numbers), end;
    // "3万" tells 30000 and "15%" tells 0.15, but not 15. The sign is ignored, so "15%" also tells
    // -0.15. The small tolerance takes up rounding in the multiplication.
    return number == 0 || first == end || std::any_of(first, end, [number](const std::smatch& named) {
               const double unit = named[2] == "万" ? 10000 : named[2] == "%" ? 0.01 : 1;
               return std::abs(std::stod(named[1]) * unit - std::abs(number)) < 1e-9;
           });
}

void needInText(int text, double number) {
    if (!tells(getStringTable(text), number))
        platform::logWarning("interface text {}: \"{}\" doesn't tell {:g}", text, getStringTable(text),
                             number);
}

void reportRow(const void* table, int key, const std::string& fault) {
    std::string files;
    for (const TableFiles* known : platform::Registered<TableFiles>::all()) {
        // Compares addresses, which works because TableFiles::of() and `Rows` both point to the
        // `ListTable` base of the table. A row doesn't know its spreadsheet, so all candidates are
        // named, joined by "or".
        if (known->table != table) continue;
        for (const std::string& name : known->names)
            files += fmt::format("{}config/{}.csv", files.empty() ? "" : " or ", name);
    }
    platform::logWarning("{}: {}: {}", files, key, fault);
}
