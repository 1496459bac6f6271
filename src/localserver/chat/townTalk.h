#pragma once
#include "localserver/chat/News.h"

struct Story {
    std::int64_t time = 0;
    News news{};
    Value::List values;
};

/// What is older is only noted in its channel.
constexpr std::int64_t kNewsSeconds = 60;

/// Tells everybody but one.
void tellServer(Players& players, const Story& story, const Role* silent = nullptr);

/// Brings the channels up to this moment: what the cast has said and done since somebody listened last.
void catchUpWithTalk(Players& players);
