/*
 * Turns legion data into the texts, pictures and lists that the legion's windows show. The
 * functions keep no state and work from their arguments and the tables. The log functions look up
 * a text by the entry's type and put the entry's values into it. The two limit functions bring a
 * joining rule into its bounds and return it together with its wording.
 */
#include "gamelogic/legion/qyLegionHelp.h"

#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/RankMark.h"
#include "tables/common/AwardEnums.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/HeroEnums.h"
#include "tables/legion/LegionSettings.h"
#include "tables/legion/qyLegionTechTable.h"

namespace {

enum Text {
    Gold = 10493,
    AnyLevel = 10747,
    HighestLevel = 10748,
    JoinsAtOnce = 10749,
    // The first of a run of texts that follow the numbers of the techs, so the ones after it must
    // keep their order.
    FirstDonateType = 10750,
    GaveDinner = 10763,
    JoinedDinner = 10769,
    JoinedDinnerTwice = 10770
};

// A building with a higher number counts as unknown below. To add one, raise this and provide its
// text and its picture.
constexpr ELegionTechType kLastDonateType = ELegionTechType::Training;

/// Of the interface texts, by what an entry tells of; 0 for what has no line.
template <class Type>
using Lines = std::map<Type, int>;

const Lines<ELegionLogType> kLogLines = {
    {ELegionLogType::Join, 10757},        {ELegionLogType::Quit, 10758},    {ELegionLogType::Kick, 10759},
    {ELegionLogType::Leader, 10760},      {ELegionLogType::Adviser, 10761}, {ELegionLogType::Donate, 10762},
    {ELegionLogType::Dinner, GaveDinner},
};

const Lines<EAttrType> kBlessLines = {
    {EAttrType::HP, 10764},          {EAttrType::PhysicAttack, 10765}, {EAttrType::PhysicDefend, 10766},
    {EAttrType::MagicAttack, 10767}, {EAttrType::MagicDefend, 10768},
};

template <class Type, class... Values>
std::string line(const Lines<Type>& lines, Type type, const Values&... values) {
    // find tells a missing type apart, so it gives an empty text instead of a wrong line.
    // JoinDinner, for one, is not in kLogLines and is worded by getPartyLogDesc.
    const auto found = lines.find(type);
    return found == lines.end() ? "" : formatText(found->second, values...);
}

}  // namespace

void qyLegionHelp::setLegionLvTexture(Label& label, int level) {
    label.setText(formatText(texts::LevelNumber, level));
}

void qyLegionHelp::showListed(Row& row, const ListedLegion& legion) {
    row.part<RankMark>("rank").show(legion.Rank);
    row.setPicture("spIcon", qyIconHelper::getLegionIconPath(legion.IconId));
    row.setText("lbName", legion.LegionName);
    row.setText("lbLevel", levelText(legion.Level));
    row.setText("lbMembers", fmt::format("{}/{}", legion.MemberCount, legion.MaxMemberCount));
}

void qyLegionHelp::setLegionDonateTypeTexture(Sprite* sprite, Label* label, ELegionTechType tech) {
    const int type = static_cast<int>(tech);
    // Both bounds matter, because the number goes into a file name and a text id. Tech 3 gives
    // donate_3.jpg and text 10750 + 3 - 1 = 10752.
    const bool isKnown = type >= 1 && tech <= kLastDonateType;
    if (sprite && isKnown) sprite->setPicture(fmt::format("ui/image/legion/donate/donate_{}.jpg", type));
    if (label) label->setText(isKnown ? getStringTable(FirstDonateType + type - 1) : "");
}

std::vector<const qyLegionTechRecord*> qyLegionHelp::getLegionDonateList() {
    auto techs = g_LegionTechTable.having([](const qyLegionTechRecord& tech) { return tech.upgradeId != 0; });
    // Stable, so techs that open at the same level keep their order from the table: unlock levels
    // 3, 1, 3 become 1, 3, 3 with the former first 3 still ahead.
    std::ranges::stable_sort(techs, {}, &qyLegionTechRecord::unlock);
    return {techs.begin(), techs.end()};
}

int qyLegionHelp::getLegionMaxExp(int level) {
    // Builds a passing record with just the type and the level, so the rule for the needed
    // experience stays in expNeeded alone.
    return LegionDetail::Tech{ELegionTechType::Legion, level}.expNeeded();
}

std::string qyLegionHelp::getLogDesc(const std::optional<LegionLogEntry>& entry) {
    if (!entry) return "nil";
    std::string told = line(kLogLines, entry->Type, entry->RoleName, entry->Value);
    // The currency is added behind the finished line, so the donation text has to end where its
    // name fits. A type other than gold reads as diamonds.
    if (entry->Type == ELegionLogType::Donate)
        told += getStringTable(entry->VType == EMoneyType::Gold ? Gold : texts::Diamond);
    return told;
}

std::string qyLegionHelp::getBlessLogDesc(const std::optional<LegionBlessLogEntry>& entry) {
    if (!entry) return "nil";
    return line(kBlessLines, entry->AttrType, entry->RoleName, entry->Cost, entry->Addition);
}

std::string qyLegionHelp::getPartyLogDesc(const std::optional<LegionLogEntry>& entry) {
    if (!entry) return "nil";
    // Whatever is not JoinDinner is worded as giving a dinner, so pass in entries about dinners
    // only.
    if (entry->Type != ELegionLogType::JoinDinner) return formatText(GaveDinner, entry->RoleName);
    return formatText(entry->Value == 0 ? JoinedDinner : JoinedDinnerTwice, entry->RoleName);
}

qyLegionHelp::Limit qyLegionHelp::getLimitedLevel(std::optional<int> level) {
    // The bounds themselves still read as numbers. Were they 1 and 100, nothing or 0 would give
    // the text for any level with 1, 101 the text for the highest with 100, while 1 and 100 would
    // be named as they are.
    if (!level || *level < LegionSettings::kLowestTerm)
        return {getStringTable(AnyLevel), LegionSettings::kLowestTerm};
    if (*level > LegionSettings::kHighestTerm)
        return {getStringTable(HighestLevel), LegionSettings::kHighestTerm};
    return {formatText(texts::JoinsFromLevel, *level), *level};
}

qyLegionHelp::Limit qyLegionHelp::getLimitedType(int type) {
    // Values outside the two known ones go to the nearer: 0 becomes 1 and 7 becomes 2. The text is
    // chosen from the kept value, so the two agree.
    const int kept = qyUtil::clamp(type, 1, 2);
    return {getStringTable(kept == 1 ? JoinsAtOnce : texts::NeedsApproval), kept};
}
