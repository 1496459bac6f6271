#pragma once
#include "gamelogic/city/qyMainScene_Hero.h"

/// The people in the street: five places for friends, five for players whom the server recommends. A place
/// keeps the player that it was first given.
class Strollers {
public:
    /// The street's children with the tags 1 to 5 are its doors.
    explicit Strollers(Node& street);
    void onSecond();

private:
    using Places = std::vector<qyMainScene_Hero*>;
    /// Sends one friend and one stranger out, where one is at home.
    void refreshHero();
    /// Where people meet, only who stands highest keeps the name: the others' would lie on it, or on figures.
    void keepNamesApart();

    Places friendAvatar_;
    Places recommendAvatar_;
    int secondsToNextWalk_ = 0;
};
