/*
 * Keeps records by name in two places: described members, converted to their types, and others_
 * for all other names. store picks the place, and written and writtenSince join both into one
 * record.
 */
#include "protocol/records/GameData.h"

// others_ isn't listed, so the writing methods add it themselves. A field missing here would keep
// its default, as store would put its record into others_.
BOOST_DESCRIBE_STRUCT(GameData, (),
                      (BaseInfo, CapacityInfo, GameEnvInfo, Wealth, HeroList, BagItemList, BagEquipList,
                       HeroFragList, EquipFragList, Formation, GodInfo, ForceSection, TechList, ArtifactInfo,
                       TempleInfo, TargetTask))

GameData::GameData() = default;
GameData::GameData(const GameData&) = default;
GameData::GameData(GameData&&) noexcept = default;
GameData& GameData::operator=(const GameData&) = default;
GameData& GameData::operator=(GameData&&) noexcept = default;
GameData::~GameData() = default;

void GameData::store(std::string_view path, const Value& record) {
    bool isShaped = false;
    forEachMember<GameData>([&](auto member) {
        // Only the whole name matches, so a dotted path always goes to others_.
        if (path != member.name) return;
        auto& into = this->*member.pointer;
        into = readAs<std::remove_reference_t<decltype(into)>>(record);
        isShaped = true;
    });
    if (isShaped) return;

    Value* into = &others_;
    // "ActivityAct.DailySign" steps into ActivityAct and leaves "DailySign" as the name to set;
    // without a dot the record goes to the top.
    for (std::size_t dot; (dot = path.find('.')) != path.npos; path.remove_prefix(dot + 1)) {
        into = &into->member(path.substr(0, dot));
    }
    into->set(path, record);
}

void GameData::storeAll(const Value& login) {
    for (const auto& [name, record] : login.members()) store(name, record);
}

Value GameData::written() const {
    Value login = others_;
    forEachMember<GameData>([&](auto member) { login.set(member.name, toValue(this->*member.pointer)); });
    return login;
}

Value GameData::writtenSince(const GameData& before) const {
    Value changed = changedMembers(before, *this);
    for (const auto& [name, record] : others_.members()) {
        if (!(before.others_[name] == record)) changed.set(name, record);
    }
    return changed;
}
