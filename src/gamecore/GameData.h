#pragma once
#include "protocol/records/BaseInfo.h"
#include "protocol/records/ForceSection.h"
#include "protocol/records/FormationInfo.h"
#include "protocol/records/GodInfo.h"
#include "protocol/records/GrowthRecords.h"
#include "protocol/records/HeroEntry.h"
#include "protocol/records/ItemEntry.h"
#include "protocol/records/OwnedList.h"
#include "protocol/records/Wealth.h"

/// Everything the game server has told about the player, as it came with the game login and as later answers
/// changed it.
///
///     g_GameData.BaseInfo.Level              what is read everywhere has a fixed shape
///     g_GameData["BgzInfo"]["CurLevel"]      all else is as the server sent it
///     g_GameData.store("BgzInfo", answer)    writes both kinds
struct GameData {
    ::BaseInfo BaseInfo;
    ::CapacityInfo CapacityInfo;
    ::GameEnvInfo GameEnvInfo;
    ::Wealth Wealth;
    OwnedList<HeroEntry> HeroList;
    OwnedList<ItemEntry> BagItemList;
    OwnedList<EquipEntry> BagEquipList;
    OwnedList<FragEntry> HeroFragList;
    OwnedList<FragEntry> EquipFragList;
    FormationInfo Formation;
    ::GodInfo GodInfo;
    std::vector<::ForceSection> ForceSection;
    std::vector<TechEntry> TechList;
    std::vector<ArtifactSet> ArtifactInfo;
    std::vector<TempleRoom> TempleInfo;
    std::vector<TargetTaskState> TargetTask;

    const Value& operator[](std::string_view name) const { return others_[name]; }

    /// Replaces a member whole; nothing empties it. A dot leads into the records without a fixed shape:
    /// "ActivityAct.DailySign".
    void store(std::string_view path, const Value& record);
    /// Replaces each member that the record of a game login has.
    void storeAll(const Value& login);

private:
    Value others_ = Value::record();
};
inline GameData g_GameData;
