#pragma once
#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "gamelogic/state/GameState.h"

/// Owns the frame loop of the game: it measures the frames, switches between the game's states and drives
/// what runs in all of them.
class qyGameStateMachine {
public:
    using Service = std::function<void(double seconds)>;

    qyGameStateMachine();
    ~qyGameStateMachine();

    /// Leaves the current state for none.
    void free();

    void RegisterState(GameStateId id, std::unique_ptr<GameState> state);
    /// Switches at the next update.
    void SetState(GameStateId id);
    /// Switches now: what the new state makes is there when this returns.
    void setStateImmediate(GameStateId id);
    GameStateId getCurrStateId() const { return current_; }

    double getCurTime() const;
    bool isOneSecondPassed() const;

    /// Runs every frame after the current state, in the order in which they were added.
    void addService(Service service) { services_.push_back(std::move(service)); }
    void update();

    void appDidEnterBackground();
    void appWillEnterForeground();

private:
    void measureFrame();
    void switchTo(GameStateId id);
    GameState* state(GameStateId id) const;

    std::array<std::unique_ptr<GameState>, GameState_Max> states_;
    std::vector<Service> services_;
    GameStateId current_ = GameState_Invalid;
    GameStateId next_ = GameState_Invalid;
    double lastTime_ = -1;
    bool inBackground_ = false;
};

extern std::unique_ptr<qyGameStateMachine> g_GameStateMachine;

/// Whether the player is in the game; false, too, while there is no state machine yet.
bool isInGameScene();
