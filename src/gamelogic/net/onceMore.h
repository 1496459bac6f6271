#pragma once
#include "gamelogic/net/AskFirst.h"
#include "protocol/OnceMore.h"

/// The terms of "once more for diamonds". The question takes how often it was bought today, how often it can
/// be, and the price; another obstacle goes before `noneLeft`.
Terms onceMore(Terms::Of<OnceMore> offer, int question, int noneLeft, Terms::Of<std::string> obstacle = {});
