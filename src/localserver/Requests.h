#pragma once
#include "localserver/Reply.h"
#include "localserver/Role.h"
#include "localserver/TestSwitches.h"
#include "protocol/Messages.h"

struct Request {
    Role& role;
    const Value& body;
    const TestSwitches& test;
};

/// What the game server does for each request that it knows, family by family. A refused request leaves the
/// role as it was; what changed in a served one is told and saved without further ado.
using Services = std::map<MSG_ID, Reply (*)(const Request&)>;

Services entryServices();
Services profileServices();
Services lineUpServices();
Services heroServices();
Services levelFightServices();
Services chapterServices();
Services activityServices();
Services towerServices();
