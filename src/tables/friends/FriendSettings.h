#pragma once
#include "base/data/Described.h"
#include "tables/common/AwardEnums.h"

/// How many friends there may be, and what they do for each other.
struct FriendSettings {
    struct Level {
        int level = 0;
        /// What friendship needs to reach the next one.
        int friendly = 0;
    };
    struct Action {
        /// 0 for none.
        int actionType = 0;
        /// What friendship gains by it.
        int friendly = 0;
        ECommonAwardType MoneyType{};
        int MoneyCount = 0;
        /// On its button, and with the names of both in what tells of it.
        std::string desc, action_des;
    };
    std::vector<Level> friendsLevel;
    std::vector<Action> friendsAction;
    /// Each a day.
    int actionLimit = 0, delMax = 0;

    /// 0 beyond the highest level.
    int neededAt(int level) const {
        const auto found = std::ranges::find(friendsLevel, level, &Level::level);
        return found == friendsLevel.end() ? 0 : found->friendly;
    }
    /// From there no friendship grows any further.
    bool isHighest(int level) const { return neededAt(level + 1) == 0; }
    Action action(int type) const {
        const auto found = std::ranges::find(friendsAction, type, &Action::actionType);
        return found == friendsAction.end() ? Action() : *found;
    }
};
BOOST_DESCRIBE_STRUCT(FriendSettings::Level, (), (level, friendly))
BOOST_DESCRIBE_STRUCT(FriendSettings::Action, (),
                      (actionType, friendly, MoneyType, MoneyCount, desc, action_des))
BOOST_DESCRIBE_STRUCT(FriendSettings, (), (friendsLevel, friendsAction, actionLimit, delMax))

const FriendSettings& friendSettings();
