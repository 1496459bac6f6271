#pragma once
#include "base/data/Described.h"

/// A total score whose award was taken.
struct ScoreStep {
    int Score = 0;
};
BOOST_DESCRIBE_STRUCT(ScoreStep, (), (Score))
