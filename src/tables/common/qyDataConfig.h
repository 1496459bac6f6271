#pragma once
#include "base/data/Value.h"

/// Brings all design data into memory: made once at start-up, before anything reads a table. The tables fill
/// the globals beside their classes; the settings files, JSON below config, are kept here as they are.
class qyDataConfig {
public:
    qyDataConfig();

    Value m_kCommonCfg;
    /// Scenery layers stand "behind" or in "front" of the fighters.
    Value kSceneTable;
    Value kForceBaseTable;
    Value kBgzCommonTable;
    /// The world map's settings as they were read, and once more with texts in the place of their keys.
    Value kWorldBaseTable;
    Value m_kWorldBaseCfg;
    Value m_kWorldBossCfg;
    Value m_kActWishTurntable;
    Value m_kTempleBasetable;
    Value kOnlineTable;
    Value m_kKingRoadBaseTable;

    /// The conversations of a battle or of the tutorial; nothing for an unknown one.
    const Value& getCombatTalk(int id) const;
    const Value& getGuideTalk(int id) const;
    bool isValidSceneId(int sceneId) const;
    /// The diamonds for more fights on a level that was reset so often today; after the last price it stays.
    int getLevelResetPrice(int resets) const;
    /// A box's picture and what may be in it.
    struct OnlineBox {
        std::string icon;
        Value randItems = Value::list();
    };
    OnlineBox getOnlineRandBoxByIndex(int boxId) const;
    /// The wait for a box in seconds.
    int getCdByBoxid(int boxId) const;

private:
    void loadSettings();
    void loadTranslate();

    Value m_kCombatTalkTable;
    Value m_kGuideTalkTable;
};
inline std::unique_ptr<qyDataConfig> g_DataConfig;
