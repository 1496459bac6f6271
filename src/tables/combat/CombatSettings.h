#pragma once
#include "base/data/entryWith.h"
#include "tables/common/TalkLine.h"

/// A battlefield.
struct BattleScene {
    /// What moves "behind" or in "front" of the fighters: a skeleton, or else a sprite.
    struct Layer {
        std::string json, atlas, sequenceName;
        std::string sprite, spriteMask;
        std::string zorder;
        /// Both, or it stands in the middle of the field.
        Value posX, posY;
        float scale = 1;
    };
    int id = 0;
    std::string bg;
    /// Pictures before the fighters, and their places.
    std::string fg, fg1, fg2;
    float fgPosX = 0, fgPosY = 0, fg1PosX = 0, fg1PosY = 0, fg2PosX = 0, fg2PosY = 0;
    std::vector<Layer> layerList;
};
BOOST_DESCRIBE_STRUCT(BattleScene::Layer, (),
                      (json, atlas, sequenceName, sprite, spriteMask, zorder, posX, posY, scale))
BOOST_DESCRIBE_STRUCT(BattleScene, (),
                      (id, bg, fg, fg1, fg2, fgPosX, fgPosY, fg1PosX, fg1PosY, fg2PosX, fg2PosY, layerList))

extern std::vector<BattleScene> kSceneTable;

inline bool isValidSceneId(int sceneId) {
    return entryWith(kSceneTable, &BattleScene::id, sceneId) != nullptr;
}

/// What is said in a battle.
struct CombatTalk {
    struct Part {
        /// The wave and the round at which it is said.
        int section = 0, triggerRound = 0;
        std::vector<TalkLine> content;
    };
    int id = 0;
    std::vector<Part> talk;
};
BOOST_DESCRIBE_STRUCT(CombatTalk::Part, (), (section, triggerRound, content))
BOOST_DESCRIBE_STRUCT(CombatTalk, (), (id, talk))

extern std::vector<CombatTalk> m_kCombatTalkTable;

/// Null for an unknown one.
inline const CombatTalk* getCombatTalk(int id) { return entryWith(m_kCombatTalkTable, &CombatTalk::id, id); }
