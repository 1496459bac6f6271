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
    /// A lock tells what opens it, and nothing once it is open.
    Step(std::function<bool()> take, std::function<std::string()> lock)
        : take_(std::move(take)), lock_(std::move(lock)) {}

    bool operator()() const { return take_(); }
    std::string lock() const { return lock_ ? lock_() : ""; }

private:
    std::function<bool()> take_;
    std::function<std::string()> lock_;
};

template <class Entry, class... Args>
Step show(const Entry& opener, Args... args) {
    return [&opener, args...] { opener(args...); };
}

/// Ends the link, with the reason, while a function is locked.
Step unlocked(EFuncType function);

// Heroes of the line-up and their equipment, first those that can be raised on that page.
Step heroDetail(EHeroDetailTab tab = {});
void addHeroExp();
/// Who wears nothing finds the bag's best.
Step equipDetail(EEquipForgeTab tab = {});
bool firstLitSoulHall();
void firstGodSkill();

// Challenges.
Step trialIsOpen(int trialId);
Step worldResource(int nodeId);
void worldTask();
void friendBoss();
Step kingRoadIsOpen();
void kingRoad();

// The legion: its town, for members.
bool legion();
Step legionHas(ELegionTechType building);

// Across servers.
bool serversAreJoined();
Step mayHoldOffice();
Step visit(ECSType kind);
void crossServerWar();

// Offers and chat.
Step timedHeroIsOn();
Step firstPackIsOn();
void chatIsSeen();
void chatHorn();

}  // namespace linkSteps
