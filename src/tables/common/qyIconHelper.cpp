/*
 * Turns ids and enum values into picture paths, names and descriptions. Most pictures come from a
 * table row through one helper, which falls back to a substitute when the row or its path is
 * missing. Hero pictures take one step more, from the hero's row to its avatar's. Currencies and
 * awards are asked for their own pictures, while countries, hero types and attack types are mapped
 * here in code.
 */
#include "tables/common/qyIconHelper.h"

#include "base/text/qyLanguage.h"
#include "base/util/qyUtil.h"
#include "tables/bag/qyItemTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/common/Award.h"
#include "tables/common/Currency.h"
#include "tables/god/qyGodSkillTable.h"
#include "tables/hero/qyAvatarTable.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/task/qyDailyTaskTable.h"
#include "tables/tech/qyTechTable.h"

namespace {

constexpr const char* kInvalidIcon = "image/icon/invalid/invald.png";

/// A record's picture, or the fallback when there is no record or no picture in it.
template <class Record>
std::string picture(const Record* record, std::string Record::* path, const char* fallback = kInvalidIcon) {
    // The row is tested before its field is read, so callers can pass the result of a lookup
    // without checking it.
    return record && !(record->*path).empty() ? record->*path : fallback;
}

// An id in the hero table leads to that hero's avatar, and any other is taken as an avatar id
// itself. Where a number is in both tables, the hero wins.
const qyAvatarRecord* avatarOf(int id) {
    const auto* hero = g_HeroTable.getRecord(id);
    return g_AvatarTable.getRecord(hero ? hero->avatarId : id);
}

}  // namespace

namespace qyIconHelper {

// A currency without a picture counts as unknown here, and both get an empty name and description.
Shown getMoneyPanelIconPath(EMoneyPanelResType type) {
    const Currency* currency = findCurrency(type);
    if (!currency || currency->moneyPicture.empty()) return {"image/common/invalid.png", "", ""};
    return {currency->moneyIcon(), getStringTable(currency->name), getStringTable(currency->description)};
}

Shown getAwardIconPath(ECommonAwardType type, int id) {
    // A passing award is made just to be asked, so that the answers match those of awards
    // elsewhere.
    const Award award{type, id};
    return {award.icon(), award.name(), ""};
}

Shown getExchangeValue(EExchangeType type) {
    const Currency* currency = findCurrency(type);
    if (!currency) return {kInvalidIcon, "invalid eExchangeType", "invalid eExchangeType"};
    // Name and description are those of the currency's sale, not its own as in the money panel.
    return {currency->moneyIcon(), getStringTable(currency->sale->name),
            getStringTable(currency->sale->description)};
}

std::string getHeroIconPath(int id) { return picture(avatarOf(id), &qyAvatarRecord::headIcon); }
// Lord heads and hero cards have substitutes of their own, so a missing one still shows a picture
// of the same kind.
std::string getPlayerHeadIconPath(int id) {
    return picture(avatarOf(id), &qyAvatarRecord::lordhead, "image/icon/headicon/1.jpg");
}
std::string getHeroCardIconPath(int id) {
    return picture(avatarOf(id), &qyAvatarRecord::iconPath, "animation/uiex/icon/herocard/1.png");
}

std::string getItemIconPath(int templateId) {
    return picture(g_ItemTable.getRecord(templateId), &qyItemRecord::icon);
}
std::string getSkillIconPath(int skillId) {
    return picture(g_HeroSkillTable.getRecord(skillId), &qyHeroSkillRecord::icon);
}
std::string getTechIconPath(int techId) {
    return picture(g_TechTable.getRecord(techId), &qyTechRecord::iconPath);
}
std::string getGodSkillIconPath(int skillId) {
    return picture(g_GodSkillTable.getRecord(skillId), &qyGodSkillRecord::iconPath);
}
std::string getDailyIconPath(int taskType) {
    return picture(g_DailyTaskTable.getRecord(taskType), &qyDailyTaskRecord::icon);
}
std::string getLockIconPath(EFuncType function) {
    return picture(g_FunctionUnlockTable.getRecord(function), &qyFunctionUnlockRecord::icon);
}
// Without a flag there is no substitute picture, so callers must expect an empty path. Flag 3
// gives "image/icon/legion/3.png".
std::string getLegionIconPath(std::optional<int> flag) {
    return flag ? fmt::format("image/icon/legion/{}.png", *flag) : "";
}

// For Wei this gives bg_weiguo.jpg and bg_weiguo2.jpg as backgrounds, type_wei.png as the tag, and
// text 11075 as the name.
Country getHeroCountryBgAndText(ECountryType country) {
    struct Row {
        const char* background;
        int name;
        const char* tag;
    };
    static const std::map<ECountryType, Row> rows = {
        {ECountryType::Wei, {"weiguo", 11075, "wei"}},
        {ECountryType::Shu, {"shuguo", 11076, "shu"}},
        {ECountryType::Wu, {"wuguo", 11077, "wu"}},
        {ECountryType::Qun, {"qunxiong", 11078, "qun"}},
    };
    const auto found = rows.find(country);
    // An unknown country is shown as Qun. The row for Qun must therefore stay in the map, or at()
    // throws.
    const Row& row = found == rows.end() ? rows.at(ECountryType::Qun) : found->second;
    return {fmt::format("image/background/bg_{}.jpg", row.background), getStringTable(row.name),
            fmt::format("image/icon/herotag/type_{}.png", row.tag),
            fmt::format("image/background/bg_{}2.jpg", row.background)};
}

std::string getHeroTypeIconPath(EHeroType type) {
    switch (type) {
        case EHeroType::Force:
            return "image/icon/herotag/type_li.png";
        case EHeroType::Intelligence:
            return "image/icon/herotag/type_zhi.png";
        case EHeroType::Tili:
            return "image/icon/herotag/type_ti.png";
    }
    // Reached only by a number that is none of the three types, such as one cast from data.
    return kInvalidIcon;
}

// Every type but Physic gets the magic picture.
std::string getHeroAttackTypeIconPath(EAttackType type) {
    return type == EAttackType::Physic ? "image/icon/herotag/type_wuli.png"
                                       : "image/icon/herotag/type_fa.png";
}

// The take is drawn anew on each call, so a caller that needs the same sound again must keep the
// path. Both files, ending in _1 and _2, have to exist for each voice.
std::string getHeroSoundPath(std::string_view voice) {
    return fmt::format("audio/sound/voice/{}_{}.mp3", voice, qyUtil::random(1, 2));
}

}  // namespace qyIconHelper
