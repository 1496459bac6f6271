#include "gamecore/table/qyDataConfig.h"

#include "gamebase/text/qyLanguage.h"
#include "gamecore/table/qyAnimationTable.h"
#include "gamecore/table/qyAvatarTable.h"
#include "gamecore/table/qyBuffTable.h"
#include "gamecore/table/qyHeroSkillTable.h"
#include "gamecore/table/qyHeroTable.h"

namespace {

struct TableFile {
    DataTable& table;
    const char* path;
};

/// Every table, in the order of loading.
const std::array kTables = {
    TableFile{g_HeroSkillTable, "config/heroSkill"}, TableFile{g_HeroTable, "config/hero"},
    TableFile{g_AvatarTable, "config/avatar"},       TableFile{g_BuffTable, "config/buff"},
    TableFile{g_AnimationTable, "config/animation"},
};

}  // namespace

qyDataConfig::qyDataConfig() {
    for (const auto& [table, path] : kTables) table.load(path);
    loadTranslate();
}

void qyDataConfig::loadTranslate() {
    for (const auto& file : kTables) file.table.loadTranslate(getConfigTable);
}
