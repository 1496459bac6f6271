#include "tables/common/qyDataConfig.h"

#include "base/data/Json.h"
#include "base/text/qyLanguage.h"
#include "platform/Files.h"
#include "platform/Log.h"
#include "tables/bag/ItemWays.h"
#include "tables/common/TableList.h"

namespace {

Value readSettings(const char* path) {
    const std::string file = fmt::format("config/{}.json", path);
    const auto text = platform::readFile(file);
    if (auto settings = text ? readJson(*text) : std::nullopt) return *settings;
    platform::logWarning("{}: {}", file, text ? "is no JSON" : "no such settings");
    return {};
}

/// Puts the text in the place of each key and keeps the key beside it.
void translate(Value& list, std::initializer_list<const char*> fields) {
    for (Value& entry : list.changeItems()) {
        for (const char* field : fields) {
            const std::string key = entry[field].text();
            entry.set(fmt::format("{}_key", field), key);
            entry.set(field, getConfigTable(key));
        }
    }
}

}  // namespace

qyDataConfig::qyDataConfig() {
    loadSettings();
    for (const TableFiles* table : TableFiles::all()) table->load();
    registerItemWays(*this);
    loadTranslate();
}

void qyDataConfig::loadSettings() {
    m_kCommonCfg = readSettings("common/gameCommon");
    kSceneTable = readSettings("combat/scene");
    kForceBaseTable = readSettings("campaign/forceBase");
    kBgzCommonTable = readSettings("tower/bgzCommon");
    kWorldBaseTable = readSettings("world/worldBase");
    m_kWorldBaseCfg = kWorldBaseTable;
    m_kWorldBossCfg = readSettings("world/worldBossCommon");
    m_kActWishTurntable = readSettings("activity/actWishTurntable");
    m_kTempleBasetable = readSettings("hero/templeBase");
    kOnlineTable = readSettings("welfare/actOnlineBox");
    m_kKingRoadBaseTable = readSettings("kingroad/kingRoadBase");
    m_kCombatTalkTable = readSettings("combat/combattalk");
    m_kGuideTalkTable = readSettings("guide/guidetalk");
}

void qyDataConfig::loadTranslate() {
    for (const TableFiles* table : TableFiles::all()) table->loader().translate(getConfigTable);

    for (Value& battle : m_kCombatTalkTable.changeItems()) {
        for (Value& talk : battle.member("talk").changeItems())
            translate(talk.member("content"), {"name", "desc"});
    }
    for (Value& lesson : m_kGuideTalkTable.changeItems()) translate(lesson.member("talk"), {"name", "desc"});
    translate(m_kCommonCfg.member("friendsConfig").member("friendsAction"), {"desc", "action_des"});
    translate(m_kWorldBossCfg.member("buffList"), {"desc"});
    translate(m_kWorldBaseCfg.member("special").member("list"), {"title", "desc"});
}

const Value& qyDataConfig::getCombatTalk(int id) const {
    return m_kCombatTalkTable.entryWith("id", id)["talk"];
}
const Value& qyDataConfig::getGuideTalk(int id) const {
    return m_kGuideTalkTable.entryWith("id", id)["talk"];
}

bool qyDataConfig::isValidSceneId(int sceneId) const {
    return kSceneTable.entryWith("id", sceneId).isRecord();
}

qyDataConfig::OnlineBox qyDataConfig::getOnlineRandBoxByIndex(int boxId) const {
    const Value& box = kOnlineTable["randBoxs"].entryWith("boxid", boxId);
    if (!box.isRecord()) return {};
    return {box["icon"].text(), box["randItems"]};
}

int qyDataConfig::getLevelResetPrice(int resets) const {
    const Value& prices = kForceBaseTable["resetDiamond"];
    return prices[std::min(resets, static_cast<int>(prices.size()) - 1)].integer();
}

int qyDataConfig::getCdByBoxid(int boxId) const {
    return kOnlineTable["randBoxs"].entryWith("boxid", boxId)["cd"].integer() * 60;
}
