#pragma once
#include "base/data/CsvTable.h"
#include "tables/campaign/CampaignEnums.h"
#include "tables/campaign/levelId.h"
#include "tables/campaign/qyForceHeroTable.h"
#include "tables/campaign/qyForceLevelAwardTable.h"

/// What a level costs and gives in one difficulty.
struct qyForceSetMode {
    int loginTili = 0;
    int winTili = 0;
    int roleExp = 0;
    int heroExp = 0;
    int heroSP = 0;
    int awardGold = 0;
    /// A drop list, 0 for none.
    int awardItemList = 0;
    /// Line-ups; the last one is shown and fought.
    OneOrMore heroList;
};

/// A level of the campaign. Every third level of a chapter is a general one: it offers the elite difficulty
/// and counts for the chapter's stars. The last one is the chapter's boss level.
struct qyForceSetRecord {
    int id = 0;
    int forceId = 0;
    LocText name;
    bool showBoss = false;
    LocText desc1;
    LocText desc2;
    std::string levelIcon;
    int sceneId = 0;
    /// The highest difficulty that it offers.
    ELevelType levelType{};
    /// By difficulty, normal first.
    Columns<qyForceSetMode, 3> modes;

    const qyForceSetMode& mode(ELevelType level) const;
    int numberInChapter() const { return ::numberInChapter(id); }
    bool isGeneral() const { return numberInChapter() % 3 == 0; }
};

class qyForceSetTable final : public KeyedTable<&qyForceSetRecord::id> {
public:
    const std::string& getRecordName(int levelId) const { return getOrEmpty(levelId).name; }
    /// 0 for a chapter without levels.
    int getLastLevelId(int forceId) const;
    const List& getForceLevelRecordList(int forceId) const;
    /// The star totals that open the chapter's three boxes.
    std::array<int, 3> getNeedStarCount(ELevelType levelType, int forceId) const;
    std::vector<qyForceEnemy> getLevelHeroList(int levelId, ELevelType levelType) const;

    struct Gains {
        std::vector<qyForceDrop> drops;
        int gold = 0;
        int heroExp = 0;
    };
    Gains getLevelAwardItems(int levelId, ELevelType levelType) const;
    /// The stamina for entering, and for a win on top.
    std::pair<int, int> getLoginAndWinTili(int levelId, ELevelType levelType) const;
    /// 1 for a level whose scene doesn't exist.
    int getSceneId(int levelId) const;

private:
    void afterLoad() override;

    /// Every lock test and red point of the campaign asks for a chapter's levels.
    std::unordered_map<int, List> chapters_;
};
extern qyForceSetTable g_ForceSetTable;
