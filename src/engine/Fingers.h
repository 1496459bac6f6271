#pragma once
#include <memory>
#include <vector>

#include "engine/Touch.h"

namespace engine {

class Node;
class TouchDispatcher;

/// Makes one touch at a time of all fingers on the glass, since that is what the game knows. The finger that
/// does something counts:
/// - Taps of two fingers at once count one after the other, the second unless the first has brought up
///   something under it.
/// - A finger that only lies there gives way to the next; it counts again when it starts to move.
/// - While one drags, another may tap elsewhere, as on a stick and a button. On maps two that move pinch.
class Fingers {
public:
    explicit Fingers(TouchDispatcher& touches) : touches_(touches) {}
    void touch(TouchPhase phase, Vec2 place, FingerId id);
    void passTime(double realSeconds);
    bool isAtWork() const;

private:
    enum class Role { Waiting, Acting, Second, Resting };
    struct Finger {
        FingerId id;
        Vec2 start;  ///< where its touch begins
        Vec2 place;
        Vec2 rest;                   ///< where it last lay still
        std::weak_ptr<Node> target;  ///< what it meant to touch
        double restingFor = 0;
        Role role = Role::Waiting;
        bool isLifted = false;
        bool isAtRest() const;
    };
    void press(Vec2 place, FingerId id);
    void move(Finger& finger, Vec2 place);
    void lift(FingerId id, TouchPhase phase);
    bool tapDuringDrag(Vec2 place);
    void joinSecond(Finger& mover);
    void letNextAct();
    void begin(Finger& next);
    static void send(TouchPhase phase, Vec2 place);
    void erase(const Finger& finger);
    Finger* find(FingerId id);
    Finger* find(Role role);

    TouchDispatcher& touches_;
    std::vector<Finger> fingers_;  ///< in the order in which they came
};

}  // namespace engine
