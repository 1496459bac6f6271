#pragma once
#include "engine/Skeleton.h"

using SkeletonPtr = std::shared_ptr<engine::Skeleton>;

/// A figure or effect by its path without extension. Whoever takes it off its parent gives it back: the next
/// to ask for the path gets the same one, as new but for the tracks. Battles come and go without building
/// their figures again.
SkeletonPtr createPooledAnimation(std::string_view path);

/// Forgets all of them. Those on the screen live on there.
void clearSkeletonPoolAnimation();

/// How many have a parent at present.
int countPooledInUse();
