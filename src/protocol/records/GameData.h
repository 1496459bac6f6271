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

/// A player's game: what the game login tells, and what later answers change. Client and server keep it
/// alike.
///
///     data.BaseInfo.Level              what is read everywhere has a fixed shape
///     data["BgzInfo"]["CurLevel"]      all else is as the server sent it
///     data.store("BgzInfo", answer)    writes both kinds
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

    // They aren't left to the compiler, which would write them again for each file of the client.
    GameData();
    GameData(const GameData&);
    GameData(GameData&&) noexcept;
    GameData& operator=(const GameData&);
    GameData& operator=(GameData&&) noexcept;
    ~GameData();

    const Value& operator[](std::string_view name) const { return others_[name]; }

    /// Replaces a member whole; nothing empties it. A dot leads into the records without a fixed shape:
    /// "ActivityAct.DailySign".
    void store(std::string_view path, const Value& record);
    /// Replaces each member that the record of a game login has.
    void storeAll(const Value& login);
    /// The record of a game login.
    Value written() const;
    /// Of that record, the members that have changed since a copy was taken.
    Value writtenSince(const GameData& before) const;

private:
    Value others_ = Value::record();
};
