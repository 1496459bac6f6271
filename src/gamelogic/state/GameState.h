#pragma once

enum GameStateId { GameState_Invalid = 0, GameState_Logo, GameState_Login, GameState_Scene, GameState_Max };

/// What the game is doing as a whole. Each state has a scene of its own.
class GameState {
public:
    virtual ~GameState() = default;
    virtual void onEnter() = 0;
    virtual void onExit() = 0;
    /// Once a frame; real seconds since the last one.
    virtual void onUpdate(double /*seconds*/) {}
    virtual void onEnterBackground() {}
    virtual void onEnterForeground() {}
};
