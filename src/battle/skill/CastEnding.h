#pragma once

class qyBaseSkill;

/// What ends a cast with missiles. One that has sent none ends with its steps.
enum class ECastEnd {
    FirstMissile,
    /// Of all its volleys, and of all that bounce on.
    LastMissile,
    /// Whichever is later.
    StepsAndFirstMissile,
    StepsAndLastMissile,
    /// A step or the skill itself: `endCast`.
    NoMissile,
};

/// How far a cast has come towards its end.
struct CastEnding {
    /// Tells its missiles from those of earlier casts, and from those of skills that are woven in.
    int number = 0;
    const qyBaseSkill* caster = nullptr;
    ECastEnd with = ECastEnd::NoMissile;
    int volleysDue = 0;
    int flying = 0;
    bool hasArrived = false;
    bool stepsAreThrough = false;

    bool isDue() const {
        using enum ECastEnd;
        const bool allLanded = flying == 0 && volleysDue == 0 && (hasArrived || stepsAreThrough);
        const bool firstIsEnough = with == FirstMissile || with == StepsAndFirstMissile;
        return with != NoMissile && (stepsAreThrough || !waitsForSteps(with)) &&
               (allLanded || (firstIsEnough && hasArrived));
    }
    static bool waitsForSteps(ECastEnd end) {
        return end == ECastEnd::StepsAndFirstMissile || end == ECastEnd::StepsAndLastMissile;
    }
};
