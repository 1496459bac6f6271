#pragma once
#include <functional>

#include "tables/bag/BagEnums.h"
#include "tables/city/CityEnums.h"
#include "tables/crossserver/CrossServerEnums.h"
#include "tables/hero/HeroEnums.h"
#include "tables/legion/LegionEnums.h"

// What the links of qyLinkHelper do on their way.
namespace linkSteps {

/// A link is its steps. One that answers false has told the player why, and ends the link.
class Step {
public:
    template <std::invocable Action>
    Step(Action action)
        : take_([action] {
              if constexpr (std::same_as<std::invoke_result_t<Action>, bool>) return action();
              action();
              return true;
          }) {}

    bool operator()() const { return take_(); }

private:
    std::function<bool()> take_;
};

template <class Entry, class... Args>
Step show(const Entry& opener, Args... args) {
    return [&opener, args...] { opener(args...); };
}

/// Ends the link, with the reason, while a function is locked.
Step unlocked(EFuncType function);

// Heroes and their equipment.
Step heroDetail(EHeroDetailTab tab = {});
void addHeroExp();
/// The first hero's equipment, else the best in the bag.
Step equipDetail(EEquipForgeTab tab = {});
bool firstLitSoulHall();
void firstGodSkill();

// Challenges.
Step trial(int trialId);
Step worldResource(int nodeId);
void worldTask();
void friendBoss();
bool kingRoad();

// The legion: its town, for members.
bool legion();
bool hasLuckyCat();
bool hasParty();
bool hasBoss();
bool takesDonations();

// Across servers.
bool serversAreJoined();
bool mayHoldOffice();
Step visit(ECSType kind);
void crossServerWar();

// Offers and chat.
bool timedHeroIsOn();
bool firstPackIsOn();
void chatIsSeen();
void chatHorn();

}  // namespace linkSteps
