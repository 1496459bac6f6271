/*
 * Loads the design data in one pass at construction: first the settings kept as JSON values, then
 * the tables of kTables, then the item sources of the wish turntable, and last the translation of
 * text keys in both. The JSON values stay in the config object, and its getters find entries in
 * them by number through entryOf. A getter that returns a reference points into those values, so
 * the result holds while the object lives and the values stay unchanged. A settings file that
 * fails to load costs a warning and leaves an empty value, and the loading goes on.
 */
#include "gamecore/table/qyDataConfig.h"

#include "gamebase/data/Json.h"
#include "gamebase/text/qyLanguage.h"
#include "gamecore/table/qyAnimationTable.h"
#include "gamecore/table/qyArtiFactQualityTable.h"
#include "gamecore/table/qyArtiFactSetTable.h"
#include "gamecore/table/qyArtiFactSkillTable.h"
#include "gamecore/table/qyArtiFactStarTable.h"
#include "gamecore/table/qyArtiFactTable.h"
#include "gamecore/table/qyArtiFactUpGradeTable.h"
#include "gamecore/table/qyAvatarSoundTable.h"
#include "gamecore/table/qyAvatarTable.h"
#include "gamecore/table/qyBuffTable.h"
#include "gamecore/table/qyBulletScreenTable.h"
#include "gamecore/table/qyEffectTable.h"
#include "gamecore/table/qyEquipCuilianUpgradeTable.h"
#include "gamecore/table/qyEquipHoleTable.h"
#include "gamecore/table/qyEquipQualityTable.h"
#include "gamecore/table/qyEquipQualityUpgradeTable.h"
#include "gamecore/table/qyEquipSuitTable.h"
#include "gamecore/table/qyEquipUpStarTable.h"
#include "gamecore/table/qyEquipUpgradeTable.h"
#include "gamecore/table/qyFateTable.h"
#include "gamecore/table/qyForceHeroTable.h"
#include "gamecore/table/qyForceLevelAwardTable.h"
#include "gamecore/table/qyForceSetTable.h"
#include "gamecore/table/qyForceStarAwardTable.h"
#include "gamecore/table/qyForceTable.h"
#include "gamecore/table/qyFunctionUnlockTable.h"
#include "gamecore/table/qyFvAttrTable.h"
#include "gamecore/table/qyGemsComposeTable.h"
#include "gamecore/table/qyGetWayItemTable.h"
#include "gamecore/table/qyGodBaseTable.h"
#include "gamecore/table/qyGodSkillTable.h"
#include "gamecore/table/qyGodSkillUpgradeTable.h"
#include "gamecore/table/qyGodStarTable.h"
#include "gamecore/table/qyGodUpgradeTable.h"
#include "gamecore/table/qyHeadBorderTable.h"
#include "gamecore/table/qyHeroAtlasRelationTable.h"
#include "gamecore/table/qyHeroAtlasTable.h"
#include "gamecore/table/qyHeroAwakeUpgradeTable.h"
#include "gamecore/table/qyHeroExtraAttrUpgradeTable.h"
#include "gamecore/table/qyHeroFragTable.h"
#include "gamecore/table/qyHeroMainAttrUpgradeTable.h"
#include "gamecore/table/qyHeroQualityTable.h"
#include "gamecore/table/qyHeroQualityUpgradeTable.h"
#include "gamecore/table/qyHeroServantTable.h"
#include "gamecore/table/qyHeroSkillTable.h"
#include "gamecore/table/qyHeroSkillUpgradeTable.h"
#include "gamecore/table/qyHeroSoulHallTable.h"
#include "gamecore/table/qyHeroSoulTable.h"
#include "gamecore/table/qyHeroStarUpgradeTable.h"
#include "gamecore/table/qyHeroTable.h"
#include "gamecore/table/qyHeroTagTable.h"
#include "gamecore/table/qyHeroUpgradeTable.h"
#include "gamecore/table/qyItemBoxTable.h"
#include "gamecore/table/qyItemTable.h"
#include "gamecore/table/qyOfficeTable.h"
#include "gamecore/table/qyPlayerUpgradeTable.h"
#include "gamecore/table/qyTechTable.h"
#include "gamecore/table/qyTechUpgradeTable.h"
#include "gamecore/table/qyTempleTable.h"
#include "gamecore/table/qyTreaSureTable.h"
#include "platform/Files.h"
#include "platform/Log.h"

namespace {

// Ties a table to the path handed to its load. The table is held by reference, so kTables can be
// const while the loops still change the tables. A table may stand in the list more than once, as
// g_FateTable does for heroes and equipment; load and loadTranslate are then called on it once per
// entry.
struct TableFile {
    DataTable& table;
    const char* path;
};

/// Every table and its file. The order of loading is the order in which an item's ways to it are listed; the
/// campaign's drops and line-ups come before its levels.
const std::array kTables = {
    TableFile{g_FvAttrTable, "config/fvAttr"},
    TableFile{g_BulletScreenTable, "config/bulletscreen"},
    TableFile{g_EquipHoleTable, "config/equipHole"},
    TableFile{g_EquipCuilianUpgradeTable, "config/equipCuilianUpgrade"},
    TableFile{g_EquipQualityTable, "config/equipQuality"},
    TableFile{g_EquipUpgradeTable, "config/equipUpgrade"},
    TableFile{g_EquipQualityUpgradeTable, "config/equipQualityUpgrade"},
    TableFile{g_EquipUpStarTable, "config/equipUpStar"},
    TableFile{g_EquipSuitTable, "config/equipSuit"},
    TableFile{g_FateTable, "config/fateHero"},
    TableFile{g_FateTable, "config/fateEquip"},
    TableFile{g_ForceLevelAwardTable, "config/force/forceAward"},
    TableFile{g_ForceStarAwardTable, "config/force/forceStarAward"},
    TableFile{g_ForceHeroTable, "config/force/forceHero"},
    TableFile{g_ForceSetTable, "config/force/forceSet"},
    TableFile{g_ForceTable, "config/force/force"},
    TableFile{g_HeroExtraAttrUpgradeTable, "config/heroExtraAttrUpgrade"},
    TableFile{g_HeroMainAttrUpgradeTable, "config/heroMainAttrUpgrade"},
    TableFile{g_HeroQualityUpgradeTable, "config/heroQualityUpgrade"},
    TableFile{g_HeroQualityTable, "config/heroQuality"},
    TableFile{g_HeroServantTable, "config/heroServant"},
    TableFile{g_HeroSkillTable, "config/heroSkill"},
    TableFile{g_HeroFragTable, "config/heroSoulFrag"},
    TableFile{g_HeroSkillUpgradeTable, "config/heroSkillUpgrade"},
    TableFile{g_HeroStarUpgradeTable, "config/heroStarUpgrade"},
    TableFile{g_HeroAwakeUpgradeTable, "config/heroAwakeUpgrade"},
    TableFile{g_HeroTable, "config/hero"},
    TableFile{g_TempleTable, "config/temple"},
    TableFile{g_AvatarTable, "config/avatar"},
    TableFile{g_AvatarSoundTable, "config/avatarsound"},
    TableFile{g_AnimationTable, "config/animation"},
    TableFile{g_HeroUpgradeTable, "config/heroUpgrade"},
    TableFile{g_ItemTable, "config/item"},
    TableFile{g_TechTable, "config/tech"},
    TableFile{g_TechUpgradeTable, "config/techUpgrade"},
    TableFile{g_PlayerUpgradeTable, "config/playerUpgrade"},
    TableFile{g_GodBaseTable, "config/god/godBase"},
    TableFile{g_GodSkillTable, "config/god/godSkill"},
    TableFile{g_BuffTable, "config/buff"},
    TableFile{g_HeroTagTable, "config/heroTag"},
    TableFile{g_EffectTable, "config/effect"},
    TableFile{g_GodUpgradeTable, "config/god/godUpgrade"},
    TableFile{g_GodStarTable, "config/god/godStar"},
    TableFile{g_GodSkillUpgradeTable, "config/god/godSkillUpgrade"},
    TableFile{g_ItemBoxTable, "config/itemBox"},
    TableFile{g_FunctionUnlockTable, "config/functionUnlock"},
    TableFile{g_TreaSureTable, "config/force/forceTreasure"},
    TableFile{g_HeroSoulHallTable, "config/heroSoulHall"},
    TableFile{g_HeroSoulTable, "config/heroSoul"},
    TableFile{g_GemsComposeTable, "config/gemCompose"},
    TableFile{g_OfficeTable, "config/office"},
    TableFile{g_HeadBorderTable, "config/headBorder"},
    TableFile{g_ArtiFactTable, "config/artifact/artifact"},
    TableFile{g_ArtiFactSetTable, "config/artifact/artifactSet"},
    TableFile{g_ArtiFactSkillTable, "config/artifact/artifactSkill"},
    TableFile{g_ArtiFactQualityTable, "config/artifact/artifactQuality"},
    TableFile{g_ArtiFactUpGradeTable, "config/artifact/artifactUpgrade"},
    TableFile{g_ArtiFactStarTable, "config/artifact/artifactStar"},
    TableFile{g_HeroAtlasTable, "config/heroAtlas"},
    TableFile{g_HeroAtlasRelationTable, "config/heroAtlasRelation"},
};

// Takes a path below config/ without its ending: "scene" reads "config/scene.json". An unreadable
// file and a file that is no JSON both give an empty Value, and the warning tells which of the two
// it was.
Value readSettings(const char* path) {
    const std::string file = fmt::format("config/{}.json", path);
    const auto text = platform::readFile(file);
    if (auto settings = text ? readJson(*text) : std::nullopt) return *settings;
    platform::logWarning("{}: {}", file, text ? "is no JSON" : "no such settings");
    return {};
}

/// The entry of a list whose member has that value, or nothing.
const Value& entryOf(const Value& list, const char* member, int value) {
    // Static, because the function returns a reference and a local value would be gone by the time
    // the caller reads it.
    static const Value nothing;
    // A linear search in which the first match wins, so a second entry with the same number is not
    // reached.
    const auto found =
        std::ranges::find_if(list.items(), [&](const Value& entry) { return entry[member] == Value(value); });
    return found == list.items().end() ? nothing : *found;
}

/// Puts the text in the place of each key and keeps the key beside it.
void translate(Value& list, std::initializer_list<const char*> fields) {
    // Changes the entries in place and must run once per list: a second run would take the
    // translated text for a key and overwrite the real key with it.
    for (Value& entry : list.changeItems()) {
        for (const char* field : fields) {
            // The key is copied out before the field is overwritten. A "name" of "k1" ends as
            // "name_key" holding "k1" and "name" holding the text that getConfigTable gives for
            // "k1".
            const std::string key = entry[field].text();
            entry.set(fmt::format("{}_key", field), key);
            entry.set(field, getConfigTable(key));
        }
    }
}

}  // namespace

// The order of the four steps matters. registerWays reads the turntable that loadSettings fills,
// and it runs after the tables so that the turntable's ways come behind those added during
// loading. loadTranslate needs the records and settings in place, since it rewrites what they
// hold.
qyDataConfig::qyDataConfig() {
    loadSettings();
    for (const auto& [table, path] : kTables) table.load(path);
    registerWays();
    loadTranslate();
}

// These paths leave out "config/" and ".json", which readSettings adds, while the paths in kTables
// carry "config/" themselves. Each value is filled on its own, so one bad file does not keep the
// others from loading.
void qyDataConfig::loadSettings() {
    m_kCommonCfg = readSettings("gameCommon");
    kSceneTable = readSettings("scene");
    kForceBaseTable = readSettings("force/forceBase");
    m_kActWishTurntable = readSettings("actWishTurntable");
    m_kTempleBasetable = readSettings("templeBase");
    kOnlineTable = readSettings("activity/actOnlineBox");
    m_kCombatTalkTable = readSettings("combattalk");
    m_kGuideTalkTable = readSettings("guidetalk");
}

// Const for this object, but it writes to the global g_GetWayItemTable. An award that stands in
// two slots is passed to addItem twice.
void qyDataConfig::registerWays() const {
    for (const Value& slot : m_kActWishTurntable["randSlot"].items()) {
        for (const Award& award : readAwards(slot["itemList"])) {
            g_GetWayItemTable.addItem(EItemGetWayType::GetWay_WishTurn, award);
        }
    }
}

// Tables translate their own records through the function passed to them. The JSON settings have
// no such code, so the lists that hold text keys are named here by hand; a new text field in them
// needs an entry here as well.
void qyDataConfig::loadTranslate() {
    for (const auto& file : kTables) file.table.loadTranslate(getConfigTable);

    // The texts lie three lists deep: battles, the talks of a battle, and the content lines of a
    // talk. Guide talks below are one level flatter, with the lines directly under "talk".
    for (Value& battle : m_kCombatTalkTable.changeItems()) {
        for (Value& talk : battle.member("talk").changeItems())
            translate(talk.member("content"), {"name", "desc"});
    }
    for (Value& lesson : m_kGuideTalkTable.changeItems()) translate(lesson.member("talk"), {"name", "desc"});
    translate(m_kCommonCfg.member("friendsConfig").member("friendsAction"), {"desc", "action_des"});
}

// Gives the whole list of talks for the battle with that id, already translated, with the keys
// kept beside the texts. An unknown id is looked up in the empty value of entryOf.
const Value& qyDataConfig::getCombatTalk(int id) const {
    return entryOf(m_kCombatTalkTable, "id", id)["talk"];
}
// Works like getCombatTalk, on the guide's lessons.
const Value& qyDataConfig::getGuideTalk(int id) const { return entryOf(m_kGuideTalkTable, "id", id)["talk"]; }

bool qyDataConfig::isValidSceneId(int sceneId) const {
    return entryOf(kSceneTable, "id", sceneId).isRecord();
}

// Despite the name, boxId is matched against the "boxid" member and is not a position in the list.
qyDataConfig::OnlineBox qyDataConfig::getOnlineRandBoxByIndex(int boxId) const {
    const Value& box = entryOf(kOnlineTable["randBoxs"], "boxid", boxId);
    // An unknown box yields the shared empty value, which is no record; the caller then gets a
    // default OnlineBox.
    if (!box.isRecord()) return {};
    return {box["icon"].text(), box["randItems"]};
}

// The written number is multiplied by 60, so a "cd" of 5 comes back as 300. Callers must not scale
// it again.
int qyDataConfig::getCdByBoxid(int boxId) const {
    return entryOf(kOnlineTable["randBoxs"], "boxid", boxId)["cd"].integer() * 60;
}
