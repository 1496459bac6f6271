#pragma once
#include "base/data/CsvTable.h"
#include "tables/city/CityEnums.h"

/// What opens a feature, and what the player is told about it.
struct qyFunctionUnlockRecord {
    EFuncType id{};
    LocText name;
    /// The chapter whose boss level must be cleared and the player level; 0 for none.
    int requireForce = 0;
    int requireLevel = 0;
    /// 1 when the notice of the new feature waits for the main city.
    int showTime = 0;
    std::string icon;
    LocText functionDesc;
    LocText unlockDesc;
    std::string linkIcon;
    std::string linkUrl;

    /// Whether a notice tells when it opens, and the preview before.
    bool isAnnounced() const {
        return static_cast<int>(id) < 29 || id == EFuncType::Artifact || id == EFuncType::ArtifactStar;
    }
};

/// The features stand in the order of the levels that open them.
class qyFunctionUnlockTable final : public KeyedTable<&qyFunctionUnlockRecord::id> {
    void afterLoad() override;
};
extern qyFunctionUnlockTable g_FunctionUnlockTable;

/// The player level that opens legions; known once the table is loaded.
inline int OPEN_LEGION_LEVEL = 0;
